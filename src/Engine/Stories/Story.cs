using System.Text.Json;
using System.Text.Json.Serialization;

namespace Velbrand.Engine;

/// <summary>A cut-scene: a page of paper panels that is played live.</summary>
internal sealed class Story
{
    private static readonly JsonSerializerOptions options = new(JsonSerializerDefaults.Web)
    {
        ReadCommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true, Converters = { new JsonStringEnumConverter() },
    };

    /// <summary>The prefix of the picture pages that only this cut-scene uses.</summary>
    private readonly string own;

    private sealed record Script(StoryLine[] Lines);

    /// <param name="file">For messages.</param>
    public Story(AnimationLibrary library, string code, string file, string text)
    {
        StoryLine[] lines = JsonSerializer.Deserialize<Script>(text, options)?.Lines ?? [];
        for (int i = 0; i < lines.Length; i++)
        {
            if (!lines[i].HasVerb)
                Faults.Report(file, $"line {i + 1}", "it says nothing that could be done");
            if (lines[i].Panel is not null)
                Panels.Add(new(library, code, lines[i], [.. lines.Skip(i + 1).TakeWhile(static l => l.Panel is null)], Panels.Count, Length,
                    fault => Faults.Report(file, "", fault)));
        }
        own = $"pictures/{code}.";
        if (Panels.Count == 0)
            throw new InvalidDataException("there is no panel in it");
    }

    public List<StoryPanel> Panels { get; } = [];

    public float Length => Panels.Count == 0 ? 0 : Panels[^1].Start + Panels[^1].Length;

    /// <summary>Gives back the memory of its pictures.</summary>
    public void Release()
    {
        foreach (PicturePage page in Panels.SelectMany(static p => p.Pages).Distinct())
            if (page.File.StartsWith(own, StringComparison.OrdinalIgnoreCase))
                page.Release();
    }

    /// <summary>It will not be drawn soon after all; on any thread.</summary>
    public void Forget()
    {
        foreach (StoryPanel panel in Panels)
            panel.Forget();
    }

    public StoryPanel PanelAt(float time)
    {
        int i = Panels.Count - 1;
        while (i > 0 && Panels[i].Start > time + 0.0001f)
            i--;
        return Panels[i];
    }
}
