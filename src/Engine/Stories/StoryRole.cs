namespace Velbrand.Engine;

/// <summary>A figure, a held thing or any picture that a line puts into a panel, with all that later lines do to it.</summary>
internal sealed class StoryRole
{
    private const float Change = 0.12f, Nearly = StoryTrack.Nearly;

    /// <summary>A pose or clip that a figure takes, seen from one side.</summary>
    private sealed record Posture(StoryLine Line, FigureClip Clip, float Begins, PosePlayer Player, Stance Stance);

    /// <summary>What a line says about looks; later lines add to it.</summary>
    private readonly record struct Look(float At, bool Left, Colour Rim, Colour Shade);

    private static readonly string[] folders = ["Art/figures/", "Art/held/", "Art/stories/", "Art/", ""];

    private readonly StoryLine[] lines;
    private readonly List<Posture> postures = [];
    private readonly StoryMovement movement;
    private readonly StorySwitch seen;
    private readonly Look[] looks;

    public StoryRole(AnimationLibrary library, string code, StoryLine put, IReadOnlyCollection<StoryLine> panel, Action<string> fault)
    {
        Name = put.As ?? put.Put!;
        Sheet = put.Sheet ?? "mid";
        lines = [put, .. panel.Where(l => l.Move == Name).OrderBy(static l => l.At)];
        (movement, seen, looks) = (new(lines), new(Name, panel), ReadLooks(fault));
        // A portrait may have the name of a figure: a name with a folder means the picture.
        if (!put.Put!.Contains('/') && library.Figure(put.Put, code) is { } figure)
            Pose(library, figure, fault);
        else if (FindPicture(library.Pictures, put.Put!, code) is { } picture)
        {
            Parts = [.. picture.Parts.Select(p => $"{Name}/{p.Name}")];
            Scraps = [.. StoryScrap.TakeApart(picture, Name + "/", panel)];
        }
        else
            fault($"there is no picture \"{put.Put}\"");
    }

    /// <summary>What other lines call it.</summary>
    public string Name { get; }

    public string Sheet { get; }

    public bool IsFigure => postures.Count > 0;

    public IEnumerable<Figure> Figures => postures.Select(static p => p.Stance.Figure).Distinct();

    /// <summary>What a picture is made of.</summary>
    public StoryScrap[] Scraps { get; } = [];

    public string[] Parts { get; } = [];

    /// <summary>Finds a picture by the name that lines use, in the size that a cut-scene needs.</summary>
    public static Sprite? FindPicture(PictureIndex pictures, string name, string code) =>
        folders.Select(folder => pictures.Find(folder + name, code)).FirstOrDefault(static found => found is not null);

    public float SeenAt(float time) => time < lines[0].At - Nearly ? 0 : seen.At(time);

    public float SizeAt(float time) => movement.SizeAt(time);

    /// <summary>From its own drawing to the picture of the panel.</summary>
    public Matrix3x2 PlaceAt(float time)
    {
        Matrix3x2 place = movement.At(time, default);
        return LookAt(time).Left ? Matrix3x2.CreateScale(-1, 1) * place : place;
    }

    public Colour RimAt(float time) => LookAt(time).Rim;

    /// <summary>Darkened towards a colour; clear: as it is.</summary>
    public Colour ShadeAt(float time) => LookAt(time).Shade;

    private Look LookAt(float time)
    {
        int i = looks.Length - 1;
        while (i > 0 && looks[i].At > time + Nearly)
            i--;
        return looks[i];
    }

    private Look[] ReadLooks(Action<string> fault)
    {
        Colour Read(string? name, Colour before)
        {
            if (name is null)
                return before;
            if (Colour.TryParse(name, out Colour colour))
                return colour;
            fault($"{Name}: \"{name}\" is no colour");
            return before;
        }
        var list = new List<Look>();
        var look = new Look(0, false, FigureBrush.Moon, Colour.Clear);
        foreach (StoryLine line in lines)
        {
            look = new(line.At, line.Left ?? look.Left, Read(line.Rim, look.Rim), Read(line.Shade, look.Shade));
            list.Add(look);
        }
        return [.. list];
    }

    /// <summary>What a line leaves out stays as the lines before it had it, unless it names a pose of its own.</summary>
    private void Pose(AnimationLibrary library, Figure front, Action<string> fault)
    {
        (Pose fields, float begins, FigureClip? clip) = (new(), 0, null);
        foreach (StoryLine line in lines.Where(l => l == lines[0] || l.HasPose))
        {
            if (line.Pose is not null || clip is null)
            {
                string names = line.Pose ?? "stand";
                (fields, begins) = (new(), line.At);
                clip = library.Clip(names);
                if (clip is null)
                    fault($"{Name}: there is no pose or clip \"{names}\"");
                clip ??= FigureClip.Of(names, new());
            }
            var own = new Pose();
            foreach ((string field, System.Text.Json.JsonElement value) in line.Fields)
                if (!own.Set(field, value))
                    fault($"{Name}: a pose has no field \"{field}\"");
            fields = fields.Over(own);
            Figure figure = clip.View == "" ? front : front.From(clip.View) ?? front;
            postures.Add(new(line, (clip with { Over = fields }).Ready(), begins, new(figure), new(figure)));
        }
    }

    /// <summary>How the figure stands.</summary>
    /// <param name="clock">Runs on while the picture is held: everybody breathes.</param>
    public Stance? StanceAt(float time, float clock)
    {
        int i = postures.Count - 1;
        while (i >= 0 && postures[i].Line.At > time + Nearly)
            i--;
        if (i < 0)
            return null;
        Posture now = postures[i];
        Show(now, time, clock);
        if (i == 0 || postures[i - 1].Stance.Figure != now.Stance.Figure)
            return now.Stance;
        // A new pose is snapped to, or reached softly in a time of its own.
        bool soft = now.Line.Ease == KeyEase.Soft && now.Line.In > Change;
        float part = (time - now.Line.At) / (soft ? now.Line.In!.Value : Change);
        if (part >= 1)
            return now.Stance;
        Show(postures[i - 1], now.Line.At, clock);
        now.Stance.ComeFrom(postures[i - 1].Stance, (soft ? KeyEase.Soft : KeyEase.Snap).At(part));
        return now.Stance;
    }

    private void Show(Posture posture, float time, float clock)
    {
        (FigureClip clip, float run) = (posture.Clip, time - posture.Begins);
        // Steps keep pace with the way.
        if (clip.Speed > 0 && posture.Line.To is not null)
            run = Math.Abs(movement.PlaceAt(time).X - movement.PlaceAt(posture.Line.At).X)
                / (clip.Speed * PictureRenderer.UnitsPerWorld * movement.SizeAt(time));
        posture.Player.Show(clip, run, posture.Stance, 0, PosePlayer.Breath(clock) / 2);
    }
}
