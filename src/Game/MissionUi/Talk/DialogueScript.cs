using System.Text.Json;

namespace Velbrand;

/// <summary>The dialogues of a chapter: content/data/Dialogues.json. The game asks for a dialogue by its number there.</summary>
public static class DialogueScript
{
    private static readonly JsonSerializerOptions form = new()
    {
        PropertyNamingPolicy = JsonNamingPolicy.CamelCase,
        ReadCommentHandling = JsonCommentHandling.Skip,
        AllowTrailingCommas = true,
    };

    /// <param name="level">"L1" to "L10"; other levels have no dialogues.</param>
    public static DialogueLine[][] Of(string level)
    {
        string text = World.Current.Resources.Load<string>("DataFiles/Dialogues") ?? "{}";
        return JsonSerializer.Deserialize<Dictionary<string, DialogueLine[][]>>(text, form)!.GetValueOrDefault(level, []);
    }
}

/// <param name="Who">A face; "none" for a text without one.</param>
/// <param name="Text">Key of the language pack.</param>
/// <param name="Event">Name of the analytics event when the line is shown.</param>
/// <param name="After">Subtitles: seconds until it is shown.</param>
/// <param name="Seconds">Subtitles: how long the line stays.</param>
public sealed record DialogueLine(string Who, string Text, string Event = "", float After = 0, float Seconds = 0);
