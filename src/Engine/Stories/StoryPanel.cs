/*
 * Builds one panel from its head line and the lines that follow it, and then answers how it looks
 * at any time counted from its own start. The constructor spreads the scraps of the picture and
 * the roles of the "put" lines over four sheets, turns the camera's moves into three tracks and
 * reports what does not fit. ViewAt, ShakeAt and FlashAt work from the time alone and change
 * nothing, so the same time gives the same answer. Load and Forget deal with the picture pages
 * that the sheets draw from.
 */
using System.Text.Json;

namespace Velbrand.Engine;

/// <summary>A sheet of a panel's picture: the camera shifts and zooms near ones more than far ones.</summary>
internal sealed record StorySheet(string Name, float Shift, float Zoom)
{
    public List<StoryScrap> Scraps { get; } = [];

    /// <summary>
    /// Drawn over the scraps of the same sheet, in the order of their lines.
    /// </summary>
    public List<StoryRole> Roles { get; } = [];
}

/// <summary>A panel of a cut-scene: one picture and the lines that act in it.</summary>
internal sealed class StoryPanel
{
    public const float Width = 1920, Height = 1080;
    private const float ShakeTime = 0.36f, JoltTime = 0.04f, FlashTime = 0.08f, CameraTime = 0.12f, UsualLength = 2;

    private readonly StoryLine[] lines;
    private readonly StoryTrack x, y, zoom;

    /// <summary>
    /// Number is the panel's place in the story and start the end of the panel before. Faults in
    /// names, fields and times are reported, and the panel is built all the same.
    /// </summary>
    public StoryPanel(AnimationLibrary library, string code, StoryLine head, StoryLine[] lines, int number, float start, Action<string> fault)
    {
        this.lines = lines;
        (Name, Number, Start, Length, By) = (head.Panel!, number, start, head.For ?? UsualLength, head.By ?? "cut");
        // Any text makes the panel full. Four numbers are left, top, width and height: [100, 50,
        // 800, 600] reaches from (100, 50) to (900, 650). With anything else it is a page of its
        // own with a margin.
        IsFull = head.Frame.ValueKind == JsonValueKind.String;
        if (head.Frame.ValueKind == JsonValueKind.Array && head.Frame.Deserialize<float[]>() is [var left, var top, var width, var height])
            Inset = new(new(left, top), new(left + width, top + height));

        void Note(string what) => fault($"{Name}: {what}");
        // Gathers every name that a line may move or switch: parts of the picture, roles and their
        // parts.
        var named = new HashSet<string>();
        Sprite? picture = library.Pictures.Find($"Art/stories/{code}/{Name}", code) ?? StoryRole.FindPicture(library.Pictures, Name, code);
        if (picture is null)
            Note("there is no such picture");
        else
        {
            named.UnionWith(picture.Parts.Select(static p => p.Name));
            foreach (StoryScrap scrap in StoryScrap.TakeApart(picture, "", lines))
                Sheet(scrap.Sheet).Scraps.Add(scrap);
        }
        foreach (StoryLine line in lines.Where(static l => l.Put is not null))
        {
            var role = new StoryRole(library, code, line, lines, Note);
            named.UnionWith([role.Name, .. role.Parts]);
            // Only a report: Sheet then puts the role on the middle sheet.
            if (Sheets.All(s => s.Name != role.Sheet))
                Note($"there is no sheet \"{role.Sheet}\"");
            Sheet(role.Sheet).Roles.Add(role);
        }
        // Must come after the roles, since it reads both the names and the sheets.
        Check(head, named, Note);

        // One track for each number of the camera: 0 and 1 are the point it looks at, 2 the zoom.
        // The head gives the start and, with To, a move from time 0 that lasts the whole panel
        // unless In says otherwise. A shorter array leaves the remaining tracks alone: [960, 540]
        // does not touch the zoom.
        StoryTrack Camera(int i, float usual) => new(head.Camera?.Length > i ? head.Camera[i] : usual,
        [
            .. from line in (StoryLine[])[head] where line.To?.Length > i
               select new StoryWay(0, line.In ?? Length, line.Ease ?? KeyEase.Rise, line.To![i]),
            .. from line in lines where line.Camera?.Length > i
               select new StoryWay(line.At, line.In ?? CameraTime, line.Ease ?? KeyEase.Rise, line.Camera![i]),
        ]);
        (x, y, zoom) = (Camera(0, Width / 2), Camera(1, Height / 2), Camera(2, 1));
    }

    public string Name { get; }

    public int Number { get; }

    public float Start { get; }

    public float Length { get; }

    /// <summary>How it comes: "cut", "snip", or laid over from "left", "right", "above", "below".</summary>
    public string By { get; }

    /// <summary>Without paper margin.</summary>
    public bool IsFull { get; }

    /// <summary>Where it lies on the page of the panels before it; null: it is a page of its own.</summary>
    public Box? Inset { get; }

    /// <summary>Back to front.</summary>
    public StorySheet[] Sheets { get; } = [new("back", 0.5f, 0.7f), new("mid", 1, 1), new("over", 1, 1), new("front", 2, 1.5f)];

    /// <summary>Everything that it draws lies on these.</summary>
    public IEnumerable<PicturePage> Pages => Sheets
        .SelectMany(static s => s.Scraps.Concat(s.Roles.SelectMany(static r => r.Scraps)).Select(static p => p.Sprite)
            .Concat(s.Roles.SelectMany(static r => r.Figures).SelectMany(static f => f.Sprites)))
        .Select(static s => s.Page).OfType<PicturePage>().Distinct();

    /// <summary>Makes it ready to be drawn; on any thread.</summary>
    public void Load()
    {
        foreach (PicturePage page in Pages)
            page.Unpack();
    }

    public void Forget()
    {
        foreach (PicturePage page in Pages)
            page.Forget();
    }

    /// <summary>From a sheet to the panel, as the camera stands.</summary>
    public Matrix3x2 ViewAt(float time, StorySheet sheet)
    {
        Vector2 middle = new Vector2(Width, Height) / 2;
        // With the camera 200 right of the middle and zoom 2, the back sheet shifts by 100 and
        // scales by 1.7, the front one by 400 and 2.5.
        Vector2 way = (new Vector2(x.At(time), y.At(time)) - middle) * sheet.Shift;
        return Matrix3x2.CreateTranslation(-middle - way) * Matrix3x2.CreateScale(1 + (zoom.At(time) - 1) * sheet.Zoom)
            * Matrix3x2.CreateTranslation(middle);
    }

    public Vector2 ShakeAt(float time)
    {
        // The first shake under way wins; they do not add up.
        foreach (StoryLine line in lines)
            if (line.Shake is { } pixels && line.At <= time && time < line.At + ShakeTime)
            {
                // Fades evenly to nothing. A shake of 20 has a force of 14.4 after 0.1; that is
                // jolt 2, which gives (14.4, 10.1).
                float force = pixels * (1 - (time - line.At) / ShakeTime);
                int jolt = (int)((time - line.At) / JoltTime);
                return new(force * (jolt % 2 == 0 ? 1 : -1), force * (jolt % 3 - 1) * 0.7f);
            }
        return default;
    }

    /// <summary>The colour that covers the panel for a moment; clear: none.</summary>
    public Colour FlashAt(float time)
    {
        // The colour stays at full strength until its time is up. A line whose colour cannot be
        // read is passed over.
        foreach (StoryLine line in lines)
            if (line.Flash is not null && line.At <= time && time < line.At + (line.In ?? FlashTime) && Colour.TryParse(line.Flash, out Colour colour))
                return colour;
        return Colour.Clear;
    }

    /// <summary>What lies on no sheet counts as the middle one.</summary>
    private StorySheet Sheet(string name) => Sheets.FirstOrDefault(s => s.Name == name) ?? Sheets[1];

    /// <summary>
    /// Reports lines that would have no effect or name nothing known; it changes nothing.
    /// </summary>
    private void Check(StoryLine head, HashSet<string> named, Action<string> note)
    {
        var figures = Sheets.SelectMany(static s => s.Roles).Where(static r => r.IsFigure).Select(static r => r.Name).ToHashSet();
        foreach (StoryLine line in lines.Prepend(head))
        {
            // Fields takes in every property that StoryLine does not know, so a misspelt one turns
            // up here too, unless the line is about a figure.
            if (!figures.Contains(line.As ?? line.Put ?? line.Move ?? ""))
                foreach (string field in line.Fields.Keys)
                    note($"a line cannot have \"{field}\"");
            foreach (string name in line.Switched.Append(line.Move ?? "").Where(n => n != "" && !named.Contains(n)))
                note($"nothing is called \"{name}\"");
            // A line right at the end is allowed; the margin absorbs rounding.
            if (line.At > Length + 0.001f)
                note($"the line at {Invariant.Text(line.At)} is after the end ({Invariant.Text(Length)})");
        }
    }
}
