namespace Velbrand;

/// <summary>Fills labels with localised texts, and gives them the typeface a language needs.</summary>
public sealed class TextLocalizer : Localizer<Label>
{
    public CustomFont[] Fonts = [];

    public Label[] TargetText
    {
        get => Targets;
        set => Targets = value;
    }

    /// <summary>The key of the object's own label.</summary>
    public string TargetID
    {
        set
        {
            if (!SelfTarget)
                return;
            TargetKeys[0] = value;
            Refresh();
        }
    }

    public override void Refresh()
    {
        if (Targets.Length != TargetKeys.Length)
            return;
        var language = LocalizationManager.Instance.GetCurrentLanguage();
        if (Array.Find(Fonts, font => font.Language == language) is { } special)
        {
            foreach (var label in Targets)
                special.Apply(label);
        }
        // A label without a key keeps what the game writes into it.
        if (TargetKeys is not [{ Length: > 0 }, ..])
            return;
        for (var i = 0; i < Targets.Length; i++)
            Targets[i].Text = Neutral.Upper(LocalizationManager.Instance.GetText(TargetKeys[i]));
    }
}

/// <summary>The typeface and sizes that texts of one language take.</summary>
public sealed class CustomFont
{
    public string Language = "";
    public string TargetFont = "";
    public int FontSizeMin;
    public int FontSizeMax;

    internal void Apply(Label label)
    {
        label.Font = TargetFont;
        if (FontSizeMin == 0 || FontSizeMax == 0)
            return;
        label.MinSize = FontSizeMin;
        label.Size = FontSizeMax;
    }
}
