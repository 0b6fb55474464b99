/*
 * Turns the written JSON of a clip into a FigureClip that is ready to play. Read goes through the
 * fields that Fields gathers along the "like" chain, then ReadKeys makes the keys and Finish
 * settles length, end events and checks. Mistakes in a document are mostly reported to Faults, and
 * reading goes on with what is usable.
 */
using System.Text.Json;

namespace Velbrand.Engine;

// How clips of figures are read.
internal sealed partial class PoseLibrary
{
    /// <summary>The fields inherited from the clips that a clip is based on, followed by its own.</summary>
    private IEnumerable<JsonProperty> Fields(string name)
    {
        var line = new List<JsonElement>();
        for (string? next = name; next is not null;)
        {
            // More steps than there are clips means that the chain goes in a circle. What was
            // gathered until then still counts.
            if (!writtenClips.TryGetValue(next, out Written? written) || line.Count == writtenClips.Count)
            {
                Faults.Report(writtenClips[name].File, name, $"there is no clip \"{next}\" to be like");
                break;
            }
            // Put in front, so the most distant base comes first and the clip itself last.
            line.Insert(0, written.Entry);
            next = written.Entry.TryGetProperty("like", out JsonElement like) ? like.GetString() : null;
        }
        // A field is dropped if a nearer clip has it too: with "length" in both base and clip,
        // only that of the clip is read.
        bool IsReplaced(string field, int i) => line.Skip(i + 1).Any(nearer => nearer.TryGetProperty(field, out _));
        return line.SelectMany((entry, i) => entry.EnumerateObject().Where(f => f.Name != "like" && !IsReplaced(f.Name, i)));
    }

    private FigureClip Read(string name)
    {
        string document = writtenClips[name].File;
        var clip = new FigureClip { Name = name, Length = 0, Keys = [] };
        (string ease, string end, Pose under) = ("snap", "", new());
        JsonElement keys = default;
        foreach (JsonProperty field in Fields(name))
        {
            JsonElement value = field.Value;
            switch (field.Name)
            {
                case "keys":
                    // Read only after the loop, because "ease" may come later and is what keys
                    // without their own use.
                    keys = value;
                    break;
                case "length":
                    clip = clip with { Length = value.GetSingle() };
                    break;
                case "loop":
                    // A string makes it a loop of steps, whose turn is twice its length.
                    clip = clip with { Loops = true, Steps = value.ValueKind == JsonValueKind.String };
                    break;
                case "speed" when value.ValueKind == JsonValueKind.Array:
                    // Of an array only the second number counts, as upward speed.
                    clip = clip with { Climbs = true, Speed = value[1].GetSingle() };
                    break;
                case "speed":
                    clip = clip with { Speed = value.GetSingle() };
                    break;
                case "in":
                    clip = clip with { In = value.GetSingle() };
                    break;
                case "still":
                    clip = clip with { Still = true };
                    break;
                case "view":
                    clip = clip with { View = value.GetString()! };
                    break;
                case "looseArm":
                    // The arm that the game turns hides the drawn one whenever it is shown.
                    break;
                case "ease":
                    ease = value.GetString()!;
                    break;
                case "end":
                    end = value.GetString()!;
                    break;
                case "pose":
                    // The named pose goes beneath what is set already, so single fields win over
                    // it wherever "pose" stands among them.
                    under = Named(value, document, name).Over(under);
                    break;
                default:
                    // Any other name is taken as a field of the pose under all keys; Set reports
                    // it if there is none.
                    Set(under, field, document, name);
                    break;
            }
        }
        return Finish(clip with { Under = under }, ReadKeys(document, name, keys, ease), end, document);
    }

    private static FigureClip Finish(FigureClip clip, List<PoseKey> keys, string end, string document)
    {
        if (keys.Count == 0)
        {
            Faults.Report(document, clip.Name, "a clip needs keys");
            // The figure then holds the pose under the keys, as a clip of length 0.
            return FigureClip.Of(clip.Name, clip.Under);
        }
        // Without a length the last key ends the clip: keys at 0, 0.2 and 0.5 make 0.5 seconds.
        if (clip.Length == 0)
            clip = clip with { Length = keys[^1].At };
        // Needs the final length. Without an ease this key adds no moment, only its events; in a
        // loop of steps they come at the end of both steps.
        if (end != "")
            keys.Add(keys[^1] with { At = clip.Length, Ease = null, Events = AnimationDocument.Words(end) });
        AnimationDocument.CheckTimes(document, clip.Name, [.. keys.Select(k => k.At)], clip.Length, clip.Loops);
        // Ready works out moments and events from the fields as they are now, so it has to come
        // last.
        return (clip with { Keys = keys }).Ready();
    }

    /// <summary>
    /// Each key builds on the one before, so the order in the document matters. A clip without
    /// "keys" gives an empty list, which Finish reports.
    /// </summary>
    private List<PoseKey> ReadKeys(string document, string name, JsonElement keys, string usualEase)
    {
        var list = new List<PoseKey>();
        if (keys.ValueKind != JsonValueKind.Array)
            return list;
        Pose last = new(), kept = new();
        // The first key counts as a pose even if it names nothing. A later one with only a time,
        // an ease or an event moves nothing: it gets no ease and only carries its events.
        foreach (JsonElement key in keys.EnumerateArray())
        {
            float at = key.TryGetProperty("at", out JsonElement time) ? time.GetSingle() : 0;
            string place = $"{name} at {Invariant.Text(at)}";
            (string ease, string events, Pose? named, Pose own, bool moves) = (usualEase, "", null, new(), list.Count == 0);
            foreach (JsonProperty field in key.EnumerateObject())
                switch (field.Name)
                {
                    case "at":
                        break;
                    case "ease":
                        ease = field.Value.GetString()!;
                        break;
                    case "event":
                        events = field.Value.GetString()!;
                        break;
                    case "pose":
                        (named, moves) = (Named(field.Value, document, place), true);
                        break;
                    default:
                        Set(own, field, document, place);
                        moves = true;
                        break;
                }
            // A key without a named pose changes only what it names; things and looks stay until a key changes them.
            kept = kept.Over(new() { Looks = own.Looks, Holds = own.Holds });
            // A named pose replaces the pose so far, the key's own fields lie over it, and kept
            // lies on top. So Looks or Holds that an earlier key set itself also win over those of
            // a pose named later.
            last = (named ?? last).Over(own).Over(kept);
            KeyEase way = AnimationDocument.ReadEase(document, place, ease, KeyEase.Snap);
            list.Add(new(at, last, moves ? way : null, AnimationDocument.Words(events)));
        }
        return list;
    }
}
