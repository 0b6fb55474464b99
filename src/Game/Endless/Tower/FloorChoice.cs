namespace Velbrand;

/// <summary>A segment of a floor and its place.</summary>
public readonly record struct PlacedSegment(TowerSegment Segment, float X);

/// <summary>Puts floors together so that they get harder evenly and do not repeat themselves.</summary>
public sealed class FloorChoice(TowerPlan plan, Random random)
{
    private const int Draws = 60, Most = 4, HeightsBelow = 2;
    private const float FromOwnHeight = 0.7f, DeepGap = 10, Beside = 3;

    /// <summary>Distance from a hole above to a beam: the hero drifts on while he falls, and the player needs time to see the beam.</summary>
    private const float RunUp = 30;

    private PlacedSegment[] before = [];

    /// <param name="record">The highest floor that the player has reached: beginners learn on the first ones.</param>
    public PlacedSegment[] Choose(int floor, int record)
    {
        TowerSegment[] chosen = floor <= plan.Lessons.Length && record <= plan.Lessons.Length
            ? [.. plan.Lessons[floor - 1].Select(id => plan.Segments.First(segment => segment.Id == id))]
            : Draw(floor);
        return before = Place(chosen);
    }

    private TowerSegment[] Draw(int floor)
    {
        TowerHeight height = plan.HeightOf(floor);
        int wanted = height.Danger[Math.Min(floor - height.From, height.Danger.Length - 1)];
        TowerSegment[] own = [.. plan.Segments.Where(segment => segment.Height == height.SegmentsOf)], lower = Lower(height);
        (TowerSegment[] best, int miss) = ([], int.MaxValue);
        for (int i = 0; i < Draws && miss > 0; i++)
        {
            TowerSegment[] draw = DrawOnce(own, lower);
            int far = Math.Abs(draw.Sum(static segment => segment.Danger) - wanted) + draw.Count(WasThere);
            if (far < miss && !HasGapInTheWay(Place(draw)))
                (best, miss) = (draw, far);
        }
        return best;
    }

    private TowerSegment[] DrawOnce(TowerSegment[] own, TowerSegment[] lower)
    {
        List<TowerSegment> draw = [];
        float free = plan.Course.X1 - plan.Course.X0;
        TowerSegment? last = before.LastOrDefault().Segment;
        while (draw.Count < Most)
        {
            bool isOwn = lower.Length == 0 || random.NextSingle() < FromOwnHeight;
            TowerSegment[] fitting = [.. (isOwn ? own : lower).Where(Fits)];
            if (fitting.Length == 0)
                fitting = [.. own.Concat(lower).Where(Fits)];
            if (fitting.Length == 0)
                break;
            draw.Add(last = fitting[random.Next(fitting.Length)]);
            free -= last.Long;
        }
        return [.. draw];

        // The lift's doors open right in front of the first segment: a beam there would be seen too late.
        bool Fits(TowerSegment segment) =>
            segment != last && segment.Long <= free && !draw.Contains(segment) && (draw.Count > 0 || segment["lasers"].Length == 0);
    }

    /// <summary>Segments of the heights below, without those that only teach.</summary>
    private TowerSegment[] Lower(TowerHeight height)
    {
        int number = Array.IndexOf(plan.Heights, height);
        string[] below = [.. plan.Heights[Math.Max(0, number - HeightsBelow)..number].Select(static lower => lower.Id)];
        return [.. plan.Segments.Where(segment => segment.Danger > 0 && segment.Height != height.SegmentsOf && below.Contains(segment.Height))];
    }

    private bool WasThere(TowerSegment segment) => Array.Exists(before, placed => placed.Segment == segment);

    /// <summary>The free length is divided equally before, between and behind the segments.</summary>
    private PlacedSegment[] Place(TowerSegment[] segments)
    {
        float space = (plan.Course.X1 - plan.Course.X0 - segments.Sum(static segment => segment.Long)) / (segments.Length + 1), x = plan.Course.X0;
        var placed = new PlacedSegment[segments.Length];
        for (int i = 0; i < segments.Length; i++)
        {
            placed[i] = new(segments[i], x += space);
            x += segments[i].Long;
        }
        return placed;
    }

    /// <summary>
    /// A fall through two floors would cost the player the time of two for one mistake, and a landing in front of a beam his life. Walls of the
    /// floor below would stand in a hole above them.
    /// </summary>
    private bool HasGapInTheWay(PlacedSegment[] floor)
    {
        foreach ((float x0, float x1, bool isDeep) in floor.SelectMany(Gaps))
            if ((isDeep && before.SelectMany(Gaps).Any(gap => gap.IsDeep && gap.X0 < x1 && gap.X1 > x0))
                || (isDeep && before.SelectMany(Beams).Any(x => x > x0 - Beside && x < x1 + RunUp))
                || before.SelectMany(Walls).Any(x => x > x0 - Beside && x < x1 + Beside))
                return true;
        return false;
    }

    private static IEnumerable<(float X0, float X1, bool IsDeep)> Gaps(PlacedSegment placed) =>
        placed.Segment["gaps"].Select(gap => (placed.X + gap.X0, placed.X + gap.X1, gap.Number("deep") > DeepGap));

    private static IEnumerable<float> Beams(PlacedSegment placed) => placed.Segment["lasers"].Select(beam => placed.X + beam.Numbers("xs")[0]);

    /// <summary>Doors and panes that reach up to the ceiling.</summary>
    private static IEnumerable<float> Walls(PlacedSegment placed) =>
        placed.Segment["doors"].Concat(placed.Segment["glass"]).Select(wall => placed.X + wall.X);
}
