using System.Text.Json;
using System.Text.Json.Serialization;

namespace Velbrand;

/// <summary>The dialogues of a chapter: content/data/Dialogues.json. The game asks for a dialogue by its number there.</summary>
public static class DialogueScript
{
    private const string File = "data/Dialogues.json";

    private static readonly JsonSerializerOptions form = new()
    {
        PropertyNamingPolicy = JsonNamingPolicy.CamelCase,
        ReadCommentHandling = JsonCommentHandling.Skip,
        AllowTrailingCommas = true,
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
        RespectRequiredConstructorParameters = true,
    };

    /// <summary>When the document cannot be read, the mission begins without a word.</summary>
    /// <param name="level">"L1" to "L10"; other levels have no dialogues.</param>
    public static DialogueLine[][] Of(string level)
    {
        string text = World.Current.Resources.Load<string>("DataFiles/Dialogues") ?? "{}";
        try
        {
            return JsonSerializer.Deserialize<Dictionary<string, DialogueLine[][]>>(text, form)!.GetValueOrDefault(level, []);
        }
        catch (JsonException wrong)
        {
            Faults.Report(File, $"line {wrong.LineNumber + 1}", wrong.Message);
            return [];
        }
    }

    /// <summary>Shows who speaks. Somebody without a face would be a white square.</summary>
    internal static void ShowFace(Image picture, string speaker)
    {
        picture.Sprite = picture.World.Resources.Load<Sprite>($"InGame/Faces/{speaker}");
        picture.On = picture.Sprite is not null;
        if (!picture.On && speaker != "none")
            Faults.Report(File, "", $"nobody has drawn the face of \"{speaker}\"");
    }
}

/// <param name="Who">A face; "none" for a text without one.</param>
/// <param name="Text">Key of the language pack.</param>
/// <param name="Event">Name of the analytics event when the line is shown.</param>
/// <param name="After">Subtitles: seconds until it is shown.</param>
/// <param name="Seconds">Subtitles: how long the line stays.</param>
public sealed record DialogueLine(string Who, string Text, string Event = "", float After = 0, float Seconds = 0);
