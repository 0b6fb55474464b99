/*
 * Turns the JSON of one state into an ObjectClip. Read first takes the settings and the values
 * that stand beside the keys, then each key in document order, and last builds one track for each
 * pair of target and value. The time, ease and way of the moment sit in a shared field, which must
 * be set before ReadTarget runs, because the Add methods stamp it on what they store. Values that
 * do not fit are reported to Faults and left out, and reading goes on.
 */
using System.Text.Json;

namespace Velbrand.Engine;

/// <summary>Reads the keys that a state writes down for objects.</summary>
internal sealed class ObjectClipReader
{
    /// <summary>
    /// Fields only words the fault message; TryRead decides what is accepted, so the two must be
    /// changed together.
    /// </summary>
    private const string Self = "this", Fields = "x, y, z, place, turn, size, colour, alpha, show, sprite";

    private readonly string document;
    /// <summary>
    /// A list is made only together with its first key, so no track is empty and ObjectTrack.End
    /// can read the last key.
    /// </summary>
    private readonly Dictionary<(string Target, ObjectValue Value), List<ObjectKey>> tracks = [];
    private string place = "";
    /// <summary>
    /// What Add stamps on each value: time 0 and a cut for values beside the keys, then whatever
    /// ReadKey sets.
    /// </summary>
    private (float At, KeyEase Ease, float In) key;

    private ObjectClipReader(string document) => this.document = document;

    /// <param name="state">The state, whose name the clip gets.</param>
    public static ObjectClip Read(string document, string state, JsonElement written) => new ObjectClipReader(document).Read(state, written);

    private ObjectClip Read(string state, JsonElement written)
    {
        (float length, bool loops, string end, KeyEase usual) = (0, false, "", KeyEase.Rise);
        var events = new List<ClipEvent>();
        var times = new List<float>();
        (place, key) = (state, (0, KeyEase.Cut, 0));
        foreach (JsonProperty field in written.EnumerateObject())
            switch (field.Name)
            {
                // Without this case these names would be taken for objects by the default below.
                case "keys" or "then" or "held":
                    break;
                case "length":
                    length = field.Value.GetSingle();
                    break;
                case "loop":
                    loops = field.Value.GetBoolean();
                    break;
                case "end":
                    end = field.Value.GetString()!;
                    break;
                // Becomes the default for the keys wherever it stands, as they are read after this
                // loop. Values beside the keys keep their cut.
                case "ease":
                    usual = AnimationDocument.ReadEase(document, state, field.Value.GetString()!, usual);
                    break;
                default:
                    // What stands beside the keys holds from the start.
                    ReadTarget(field);
                    break;
            }
        // Must follow the loop above: ObjectTrack.At walks its keys in list order, so those for
        // time 0 have to be stored first.
        if (written.TryGetProperty("keys", out JsonElement keys))
            foreach (JsonElement one in keys.EnumerateArray())
            {
                ReadKey(state, one, usual, events);
                times.Add(key.At);
            }
        // Keys at 0, 0.5 and 1.2 without a length give 1.2. It is the last key as written, not the
        // latest one.
        if (length == 0 && times.Count > 0)
            length = times[^1];
        // Waits until here because the length, which is the time of these events, may only now be
        // known.
        events.AddRange(AnimationDocument.Words(end).Select(e => ClipEvent.Read(length, e)));
        AnimationDocument.CheckTimes(document, state, [.. times], length, loops);
        return new ObjectClip
        {
            Name = state, Length = length, Loops = loops && length > 0, Events = [.. events],
            Tracks = [.. tracks.Select(static t => new ObjectTrack(t.Key.Target, t.Key.Value, [.. t.Value]))],
        };
    }

    private void ReadKey(string state, JsonElement written, KeyEase usual, List<ClipEvent> events)
    {
        float at = written.TryGetProperty("at", out JsonElement time) ? time.GetSingle() : 0;
        place = $"{state} at {Invariant.Text(at)}";
        // With "at" 1 and "in" 0.3 the value starts to move at 0.7, or at the key before if that
        // is later; 0 uses the whole time since that key.
        float way = written.TryGetProperty("in", out JsonElement seconds) ? seconds.GetSingle() : 0;
        key = (at, written.TryGetProperty("ease", out JsonElement ease)
            ? AnimationDocument.ReadEase(document, place, ease.GetString()!, usual) : usual, way);
        foreach (JsonProperty field in written.EnumerateObject())
            if (field.Name == "event")
                events.AddRange(AnimationDocument.Words(field.Value.GetString()!).Select(e => ClipEvent.Read(at, e)));
            else if (field.Name is not ("at" or "ease" or "in"))
                ReadTarget(field);
    }

    private void ReadTarget(JsonProperty written)
    {
        if (written.Value.ValueKind != JsonValueKind.Object)
        {
            Faults.Report(document, place, $"\"{written.Name}\" should be a child object with what changes: {{ \"x\": 2 }}");
            return;
        }
        // "lamp, door" gives both objects all the fields, and "this" becomes the empty path of the
        // animator's own object.
        foreach (string name in written.Name.Split(',', StringSplitOptions.TrimEntries))
            foreach (JsonProperty field in written.Value.EnumerateObject())
                if (!TryRead(name == Self ? "" : name, field.Name, field.Value))
                    Faults.Report(document, place, $"{name} cannot have \"{field.Name}\": {field.Value.GetRawText()}; there is {Fields}");
    }

    /// <summary>
    /// The kind of the JSON value picks the meaning: "turn": 90 sets Turn alone, while a list fills
    /// TurnX, TurnY and Turn in that order. A picture's path travels in the key beside a number of
    /// 0. Whatever matches no arm returns false, and ReadTarget reports it.
    /// </summary>
    private bool TryRead(string target, string field, JsonElement value) => (field, value.ValueKind) switch
    {
        ("x", JsonValueKind.Number) => Add(target, ObjectValue.X, value),
        ("y", JsonValueKind.Number) => Add(target, ObjectValue.Y, value),
        ("z", JsonValueKind.Number) => Add(target, ObjectValue.Z, value),
        ("turn", JsonValueKind.Number) => Add(target, ObjectValue.Turn, value),
        ("alpha", JsonValueKind.Number) => Add(target, ObjectValue.Alpha, value),
        ("size", JsonValueKind.Number) => Add(target, ObjectValue.Width, value) && Add(target, ObjectValue.Height, value),
        ("place", JsonValueKind.Array) => AddAll(target, ObjectValue.X, value),
        ("turn", JsonValueKind.Array) => AddAll(target, ObjectValue.TurnX, value),
        ("size", JsonValueKind.Array) => AddAll(target, ObjectValue.Width, value),
        ("show", JsonValueKind.True or JsonValueKind.False) => Add(target, ObjectValue.Shown, value.GetBoolean() ? 1 : 0, KeyEase.Cut),
        ("sprite", JsonValueKind.String) => Add(target, ObjectValue.Sprite, 0, KeyEase.Cut, value.GetString()),
        ("colour", JsonValueKind.String) => AddColour(target, value.GetString()!),
        _ => false,
    };

    /// <summary>
    /// Stores each channel as a track of its own. Alpha gets a key only if it was written:
    /// "#ff8800" has 7 characters and leaves it alone, "#ff880080" has 9 and sets it.
    /// </summary>
    private bool AddColour(string target, string written)
    {
        if (!Colour.TryParse(written, out Colour colour))
            return false;
        Add(target, ObjectValue.Red, colour.R, key.Ease);
        Add(target, ObjectValue.Green, colour.G, key.Ease);
        Add(target, ObjectValue.Blue, colour.B, key.Ease);
        // "red" says nothing about alpha, "red 0.5" does.
        bool hasAlpha = written[0] == '#' ? written.Length > 7 : written.Contains(' ');
        return !hasAlpha || Add(target, ObjectValue.Alpha, colour.A, key.Ease);
    }

    private bool AddAll(string target, ObjectValue first, JsonElement values)
    {
        int count = values.GetArrayLength();
        // Sizes stop at two because Red follows Height in ObjectValue. Checked before anything is
        // stored, so a list of the wrong length leaves no keys behind.
        if (count < 2 || count > (first == ObjectValue.Width ? 2 : 3))
            return false;
        // Counts on the order of ObjectValue: X, Y, Z and TurnX, TurnY, Turn and Width, Height
        // must stay neighbours. "place": [2, 5] sets X to 2 and Y to 5 and leaves Z without a key.
        for (int i = 0; i < count; i++)
            Add(target, first + i, values[i]);
        return true;
    }

    private bool Add(string target, ObjectValue what, JsonElement number) => Add(target, what, number.GetSingle(), key.Ease);

    /// <summary>
    /// Returns true in all cases so that it can stand as an arm of TryRead. Keys are appended
    /// unsorted; of two at the same time the later one wins in ObjectTrack.
    /// </summary>
    private bool Add(string target, ObjectValue what, float value, KeyEase ease, string? sprite = null)
    {
        if (!tracks.TryGetValue((target, what), out List<ObjectKey>? keys))
            tracks[(target, what)] = keys = [];
        keys.Add(new(key.At, value, ease, key.In, sprite));
        return true;
    }
}
