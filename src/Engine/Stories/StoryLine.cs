using System.Text.Json;
using System.Text.Json.Serialization;

namespace Velbrand.Engine;

/// <summary>One line of a cut-scene's document. Which verb it carries says what it does.</summary>
internal sealed class StoryLine
{
    // Verbs.
    public string? Panel { get; set; }

    public string? Put { get; set; }

    public string? Move { get; set; }

    public string? On { get; set; }

    public string? Off { get; set; }

    public string? Show { get; set; }

    public string? Hide { get; set; }

    public string? Beat { get; set; }

    public string? Flash { get; set; }

    public float? Shake { get; set; }

    /// <summary>On a line of its own, a move of the camera; in a panel, where it begins.</summary>
    public float[]? Camera { get; set; }

    // When and how fast.
    public float At { get; set; }

    public float? In { get; set; }

    public float? For { get; set; }

    public float? Every { get; set; }

    public KeyEase? Ease { get; set; }

    // Panels.
    public string? By { get; set; }

    public JsonElement Frame { get; set; }

    // Things.
    public string? As { get; set; }

    public string? Sheet { get; set; }

    public float[]? Place { get; set; }

    public float[]? To { get; set; }

    public float? Size { get; set; }

    public float? Grow { get; set; }

    public float? Turn { get; set; }

    public float? Spin { get; set; }

    public bool? Left { get; set; }

    public string? Rim { get; set; }

    public string? Shade { get; set; }

    public string? Pose { get; set; }

    /// <summary>Fields of a pose.</summary>
    [JsonExtensionData]
    public Dictionary<string, JsonElement> Fields { get; set; } = [];

    /// <summary>The lights and parts that it switches.</summary>
    [JsonIgnore]
    public string[] Switched => (On ?? Off ?? Show ?? Hide ?? Beat)?.Split(' ', StringSplitOptions.RemoveEmptyEntries) ?? [];

    [JsonIgnore]
    public bool HasVerb => (Panel ?? Put ?? Move ?? On ?? Off ?? Show ?? Hide ?? Beat ?? Flash) is not null || Shake is not null || Camera is not null;

    [JsonIgnore]
    public bool HasPose => Pose is not null || Fields.Count > 0;
}
