/*
 * Opens animation documents and checks the eases and key times in them. Mistakes go to
 * Faults.Report with file and place, and the caller carries on with false or a usual value.
 */
using System.Text.Json;

namespace Velbrand.Engine;

/// <summary>What all documents of animation have in common.</summary>
internal static class AnimationDocument
{
    public static bool TryParse(string file, string text, out JsonElement root)
    {
        root = default;
        try
        {
            using JsonDocument document = JsonTree.Open(text);
            // The clone outlives the document, which is disposed on leaving the try block.
            root = document.RootElement.Clone();
            if (root.ValueKind == JsonValueKind.Object)
                return true;
            Faults.Report(file, "", "the document must be an object { … }");
        }
        catch (JsonException fault)
        {
            Faults.Report(file, "", fault.Message);
        }
        return false;
    }

    public static string[] Words(string text) => text.Split(' ', StringSplitOptions.RemoveEmptyEntries);

    public static KeyEase ReadEase(string file, string place, string written, KeyEase usual)
    {
        // Enum.TryParse also takes numbers, so "2" is refused by its first digit. Empty text fails
        // the parse, so written[0] is not reached.
        if (Enum.TryParse(written, true, out KeyEase ease) && !char.IsDigit(written[0]))
            return ease;
        Faults.Report(file, place, $"unknown ease \"{written}\"; expected one of: {KeyEases.Names}");
        return usual;
    }

    public static void CheckTimes(string file, string place, float[] times, float length, bool loops)
    {
        const float nearly = 0.0001f;
        // Comparing the last key is enough while the keys are in order, which the loop below
        // checks; equal times pass there.
        if (times.Length > 0 && times[^1] > length + nearly)
            Faults.Report(file, place, $"the key at {Invariant.Text(times[^1])} is after the end ({Invariant.Text(length)})");
        for (int i = 1; i < times.Length; i++)
            if (times[i] < times[i - 1])
                Faults.Report(file, place, $"the key at {Invariant.Text(times[i])} must stand before the one at {Invariant.Text(times[i - 1])}");
        if (loops && length <= 0)
            Faults.Report(file, place, "a loop needs a length");
    }
}
