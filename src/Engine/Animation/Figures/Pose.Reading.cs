/*
 * Turns the JSON fields of a pose into its members, one field per call to Set. Limb fields are
 * tried first, then single bones, then the fixed names in SetRest; false comes back when none
 * match. Calls add up on the same pose, so their order counts: a limb field wipes what was said
 * about that limb before, while a bone field after it refines it.
 */
using System.Text.Json;

namespace Velbrand.Engine;

// The fields of a pose in documents.
internal sealed partial class Pose
{
    /// <summary>Takes over one field of a document; false = it is not a field of a pose.</summary>
    public bool Set(string field, JsonElement value)
    {
        if (field == "body")
            SetTurns(body, value);
        else if (Limb.All.FirstOrDefault(l => l.Turns == field) is { } turned)
        {
            // Drops the limb's place too, and a short list leaves no old angles behind: [20] turns
            // the upper bone and the other two stay null.
            Free(turned);
            SetTurns([turned.Upper, turned.Lower, turned.End], value);
        }
        else if (Limb.All.FirstOrDefault(l => l.Places == field) is { } placed)
        {
            Free(placed);
            // Text in place of a list lets the far hand go; which text it is does not matter.
            if (value.ValueKind == JsonValueKind.String)
                FreeHand = true;
            else
                Places[placed.Index] = new(value[0].GetSingle(), At(value, 1) ?? 0, At(value, 2));
        }
        else if (Bone.Find(field) is >= 0 and var bone)
            Angles[bone] = value.GetSingle();
        else
            return SetRest(field, value);
        return true;
    }

    private bool SetRest(string field, JsonElement value)
    {
        switch (field)
        {
            // Without a second number the height stays null, not 0: Stance.Take rests a figure
            // with no placed feet on the ground only then, unless Grounded says so.
            case "hip":
                (HipX, HipY) = (value[0].GetSingle(), At(value, 1));
                break;
            case "turn":
                Turn = value.GetSingle();
                break;
            case "aim":
                Aim = value.GetSingle();
                break;
            case "shift":
                Shift = new(value[0].GetSingle(), At(value, 1) ?? 0);
                break;
            case "apart":
                Apart = new(value[0].GetSingle(), value[1].GetSingle());
                break;
            // CloseHands gives the near hand the first word and the far hand the last, so a single
            // word serves both.
            case "hands":
                Hands = value.GetString()!.Split(' ');
                break;
            case "face":
                Looks[Bone.Head] = value.GetString();
                break;
            case "look":
                foreach (JsonProperty look in value.EnumerateObject())
                    Looks[Bone.Find(look.Name)] = look.Value.GetString();
                break;
            case "hold" when value.ValueKind == JsonValueKind.String:
                Holds[Bone.HandFront] = value.GetString();
                break;
            // Only the key "B" means the far hand; any other key sets the near one.
            case "hold":
                foreach (JsonProperty thing in value.EnumerateObject())
                    Holds[thing.Name == "B" ? Bone.HandBack : Bone.HandFront] = thing.Value.GetString();
                break;
            default:
                return false;
        }
        return true;
    }

    private static float? At(JsonElement list, int index) => index < list.GetArrayLength() ? list[index].GetSingle() : null;

    /// <summary>
    /// Goes by the length of the list, so [5, 10] for the body leaves the head as it was. The list
    /// must not be longer than the bones.
    /// </summary>
    private void SetTurns(int[] bones, JsonElement angles)
    {
        for (int i = 0; i < angles.GetArrayLength(); i++)
            Angles[bones[i]] = angles[i].GetSingle();
    }
}
