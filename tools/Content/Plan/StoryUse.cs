/*
 * Walks through the lines of a cut-scene panel by panel and notes for each picture the largest
 * size it is shown at and the groups its lines name. The constructor adds the panel's own picture,
 * then AddPut adds each picture put into it and what that holds. Add merges repeated uses, and
 * PicturePlan turns the result into orders.
 */
using System.Text.Json;

namespace Velbrand.Content;

/// <summary>Which pictures a cut-scene shows, at what size, and at which groups its lines take them apart.</summary>
internal sealed class StoryUse
{
    private static readonly string[] sheets = ["back", "mid", "over", "front"], switches = ["on", "off", "show", "hide", "beat", "move"];
    private readonly Dictionary<string, (float Size, HashSet<string> Named)> pictures = [];

    public StoryUse(string code, JsonElement story, Drawings drawings, Action<string> fault)
    {
        var lines = story.Need("lines").EnumerateArray().ToList();
        for (int start = 0; start < lines.Count;)
        {
            int end = lines.FindIndex(start + 1, l => l.TryGetProperty("panel", out _)) is var next && next < 0 ? lines.Count : next;
            List<JsonElement> panel = lines[start..end];
            string name = panel[0].Text("panel", "");
            if ((drawings.FindForStory($"stories/{code}/{name}") ?? drawings.FindForStory(name)) is { } picture)
                Add(picture, 1, [.. sheets, .. Named(panel, "")]);
            else
                fault($"stories/{code}.json: there is no picture \"{name}\"");
            foreach (JsonElement put in panel.Where(l => l.TryGetProperty("put", out _)))
                AddPut(panel, put, drawings, what => fault($"stories/{code}.json: {what}"));
            start = end;
        }
    }

    /// <summary>By path: pixels to a unit of the drawing, and the groups that move or are switched.</summary>
    public IReadOnlyDictionary<string, (float Size, HashSet<string> Named)> Pictures => pictures;

    private void AddPut(List<JsonElement> panel, JsonElement put, Drawings drawings, Action<string> fault)
    {
        string name = put.Text("put", "");
        // Lines refer to the picture by this name, so "heli/rotor" means the group "rotor" of what
        // was put as "heli".
        string own = put.Text("as", name);
        // The put line itself is among these, so the list is never empty and Max below cannot
        // fail.
        var acting = panel.Where(l => l.Equals(put) || l.Text("move", "") == own).ToList();
        float size = acting.Max(l => Math.Max(Number(l, "size"), Number(l, "grow")));
        float zoom = panel.SelectMany(l => (string[])["camera", "to"], Zoom).Max();
        // Never below 1 before the zoom: size 0.5 at zoom 1.5 gives 1.5, and growing to 3 gives
        // 4.5. A figure gets an order of its own only above SizeInPlay.
        float scale = Math.Max(size == 0 ? 1 : size, 1) * zoom;
        if (drawings.FindForStory(name) is { } picture)
            Add(picture, scale, Named(panel, own + "/"));
        else
            fault($"there is no picture \"{name}\"");
        // What is held is drawn as large as its holder; a name without a picture is passed over in
        // silence.
        foreach (JsonElement thing in acting.Where(l => l.TryGetProperty("hold", out JsonElement hold) && hold.ValueKind == JsonValueKind.String))
            if (drawings.FindForStory(thing.Text("hold", "")) is { } held)
                Add(held, scale, []);
    }

    private void Add(string picture, float size, IEnumerable<string> named)
    {
        // The tuple is a copy, so it is written back below; sizes 1 and 2.5 leave 2.5, with the
        // groups of both uses.
        var known = pictures.GetValueOrDefault(picture, (0, []));
        known.Named.UnionWith(named);
        pictures[picture] = (Math.Max(known.Size, size), known.Named);
    }

    /// <summary>"lamp heli/rotor": a group of the panel, and one of a picture that was put into it.</summary>
    private static IEnumerable<string> Named(List<JsonElement> panel, string owner) =>
        from line in panel
        from verb in switches
        from name in line.Text(verb, "").Split(' ', StringSplitOptions.RemoveEmptyEntries)
        where owner == "" ? !name.Contains('/') : name.StartsWith(owner)
        select name[owner.Length..];

    private static float Number(JsonElement line, string name) => line.TryGetProperty(name, out JsonElement number) ? number.GetSingle() : 0;

    /// <summary>
    /// The zoom is the third number, so [10, 20, 1.5] gives 1.5 and a shorter list 1. The field
    /// "to" counts only on the line that opens a panel.
    /// </summary>
    private static float Zoom(JsonElement line, string field) =>
        (line.TryGetProperty("panel", out _) || field == "camera") && line.TryGetProperty(field, out JsonElement camera)
        && camera.ValueKind == JsonValueKind.Array && camera.GetArrayLength() > 2 ? camera[2].GetSingle() : 1;
}
