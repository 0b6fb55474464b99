/*
 * Turns the JSON text of a controller into an AnimationController. Read goes through the states
 * one by one; ReadState makes each from the tree of choices that ReadChoice builds recursively,
 * and a state that cannot be read is reported and left out. Names of floats and bools become
 * numbers on the way, shared by all states through one dictionary. That dictionary and the live
 * names go on to the controller, so a reader serves one Read.
 */
using System.Text.Json;

namespace Velbrand.Engine;

/// <summary>Reads one "*.controller.json".</summary>
internal sealed class ControllerReader(string document, PoseLibrary poses)
{
    /// <summary>
    /// Numbers run from 0 in the order the names first turn up; ClipChoice.Pick uses them as
    /// indexes.
    /// </summary>
    private readonly Dictionary<string, int> floats = [];
    private readonly HashSet<string> live = [];
    /// <summary>
    /// Kept as written, so that a choice can refer to a state that comes later in the document.
    /// </summary>
    private JsonElement states;

    /// <summary>null: there is nothing in it that can be played.</summary>
    public AnimationController? Read(string name, string text)
    {
        if (!AnimationDocument.TryParse(document, text, out JsonElement root))
            return null;
        if (!root.TryGetProperty("states", out JsonElement written) || written.ValueKind != JsonValueKind.Object)
        {
            Faults.Report(document, "", "\"states\": { … } is missing");
            return null;
        }
        states = written;
        // Must come before the states, because ReadState looks into these names for IsLive.
        if (root.TryGetProperty("live", out JsonElement names))
            live.UnionWith(names.EnumerateArray().Select(static n => n.GetString()!));

        var known = new Dictionary<string, AnimationState>();
        foreach (JsonProperty state in written.EnumerateObject())
            if (ReadState(state) is { } read)
                known[state.Name] = read;
        if (known.Count == 0)
            return null;

        // Unknown or null names are reported and lead to the first state; there is one, since an
        // empty set has returned above.
        AnimationState Find(string? state)
        {
            if (state is not null && known.TryGetValue(state, out AnimationState? found))
                return found;
            Faults.Report(document, "", $"there is no state \"{state}\"");
            return known.Values.First();
        }
        AnimationState home = Find(root.TryGetProperty("home", out JsonElement first) ? first.GetString() : null);
        // Bools take their numbers from the same row as floats, so a state can choose by either.
        var bools = root.TryGetProperty("bools", out JsonElement switches)
            ? switches.EnumerateObject().Select(b => (b.Name, Number(b.Name), Find(b.Value.GetString()))).ToArray() : [];
        // Only the report of Find counts here; the states keep the names as written.
        foreach (AnimationState state in known.Values)
            foreach (string? then in state.What.Leaves.Select(static c => c.Then).Append(state.Then).Distinct())
                if (then is not (null or AnimationController.Stay))
                    Find(then);
        return new(name, home, known, bools, floats, live);
    }

    private int Number(string name)
    {
        // Count is read before the entry is added: the first name gets 0, the second 1.
        if (!floats.TryGetValue(name, out int number))
            floats[name] = number = floats.Count;
        return number;
    }

    private AnimationState? ReadState(JsonProperty written)
    {
        try
        {
            ClipChoice what = ReadChoice(written.Value, written.Name);
            // Reading the choice has already numbered its floats, so IsLive below can look them
            // up.
            int[] asked = [.. what.Floats];
            bool Has(string field, out JsonElement value)
            {
                value = default;
                return written.Value.ValueKind == JsonValueKind.Object && written.Value.TryGetProperty(field, out value);
            }
            // The first leaf speaks for the whole state.
            bool movesObjects = what.Leaves.First().Clip is ObjectClip;
            return new()
            {
                Name = written.Name,
                What = what,
                Floats = asked,
                IsLive = floats.Any(f => asked.Contains(f.Value) && live.Contains(f.Key)),
                // A door stays open, a figure goes on with what it does.
                Then = Has("then", out JsonElement then) ? then.GetString() : movesObjects ? AnimationController.Stay : null,
                IsHeld = Has("held", out JsonElement held) && held.GetBoolean(),
            };
        }
        catch (Exception fault) when (fault is InvalidOperationException or KeyNotFoundException or IndexOutOfRangeException or FormatException)
        {
            Faults.Report(document, written.Name, $"cannot be read: {fault.Message}");
            return null;
        }
    }

    private ClipChoice ReadChoice(JsonElement written, string place)
    {
        if (written.ValueKind == JsonValueKind.String)
        {
            // "run@30" gives the clip "run" and an aim of 30.
            string[] name = written.GetString()!.Split('@');
            // "CloseAnim": "closeAnim" does the same as the other state.
            if (!poses.HasClip(name[0]) && states.TryGetProperty(name[0], out JsonElement other) && other.ValueKind == JsonValueKind.Object)
                return ReadChoice(other, place);
            return new() { Clip = poses.Clip(name[0], document, place), Aim = name.Length > 1 ? Invariant.Float(name[1]) : 0 };
        }
        if (written.TryGetProperty("clip", out JsonElement one))
        {
            ClipChoice plain = ReadChoice(one, place);
            return new() { Clip = plain.Clip, Aim = plain.Aim, Then = ThenOf(written) };
        }
        if (!written.TryGetProperty("by", out JsonElement by))
            return new() { Clip = ObjectClipReader.Read(document, place, written), Then = ThenOf(written) };

        int number = Number(by.GetString()!);
        var values = new List<(float From, ClipChoice What)>();
        foreach (JsonProperty value in written.EnumerateObject())
            if (Invariant.TryFloat(value.Name, out float from))
                values.Add((from, ReadChoice(value.Value, $"{place} {value.Name}")));
        // Pick would look at entry -1 of an empty list.
        if (values.Count == 0)
            throw new FormatException($"nothing is chosen by \"{by}\": write \"0\": …, \"1\": …");
        // Pick searches from the end, so the order must rise: with 0, 1 and 5, a value of 3 takes
        // the entry for 1.
        return new() { By = number, Values = [.. values.OrderBy(static v => v.From)] };
    }

    private static string? ThenOf(JsonElement written) => written.TryGetProperty("then", out JsonElement then) ? then.GetString() : null;
}
