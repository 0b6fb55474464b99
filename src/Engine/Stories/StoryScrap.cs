namespace Velbrand.Engine;

/// <summary>A piece of a picture that is drawn at once, with the moving parts that it lies in, innermost first.</summary>
internal sealed class StoryScrap
{
    private static readonly Vector2 middle = new(960, 540);

    private readonly record struct MovingPart(Vector2 Pivot, StoryMovement Movement, StorySwitch Switch);

    private readonly MovingPart[] parts;

    private StoryScrap(Sprite sprite, string sheet, MovingPart[] parts) => (Sprite, Sheet, this.parts) = (sprite, sheet, parts);

    public Sprite Sprite { get; }

    /// <summary>The outermost group that it lies in.</summary>
    public string Sheet { get; }

    public float SeenAt(float time)
    {
        float seen = 1;
        foreach (MovingPart part in parts)
            seen *= part.Switch.At(time);
        return seen;
    }

    public Matrix3x2 PlaceAt(float time)
    {
        Matrix3x2 place = Matrix3x2.Identity;
        foreach (MovingPart part in parts)
            place *= part.Movement.At(time, part.Pivot);
        return place;
    }

    /// <summary>All pieces of a picture in drawing order.</summary>
    /// <param name="owner">What lines write before the name of a part: "heli/".</param>
    public static IEnumerable<StoryScrap> TakeApart(Sprite picture, string owner, IReadOnlyCollection<StoryLine> lines)
    {
        if (picture.Parts.Count == 0)
            return [new(picture, "", [])];
        var named = lines.SelectMany(static l => l.Switched.Append(l.Move)).ToHashSet();
        var groups = picture.Parts.Where(static p => p.Name != "").GroupBy(static p => p.Name).ToDictionary(static p => p.Key, static p => p.First());
        return [.. picture.Parts.Where(static p => p.Sprite.Page is not null).Select(Take)];

        StoryScrap Take(SpritePart part)
        {
            var moving = new List<MovingPart>();
            string sheet = "";
            for (SpritePart? at = part; at is not null; at = groups.GetValueOrDefault(at.Parent))
            {
                if (at.Name == "")
                    continue;
                string name = owner + at.Name;
                sheet = at.Name;
                if (named.Contains(name) || at.IsHidden)
                    moving.Add(new(at.Pivot == default ? middle : at.Pivot, new([.. lines.Where(l => l.Move == name)]),
                        new(name, lines, hidden: !named.Contains(name))));
            }
            return new(part.Sprite, sheet, [.. moving]);
        }
    }
}
