namespace Velbrand;

/// <summary>Fills texts from the language pack, and gives them the typeface a language needs.</summary>
public abstract class TextLocalizer<T> : Localizer<T> where T : Component
{
    public CustomFont[] Fonts = [];
    /// <summary>Without it the texts are shown as the language pack gives them, which is in capitals, too.</summary>
    public bool capitalize = true;

    public T[] TargetText
    {
        get => Targets;
        set => Targets = value;
    }

    /// <summary>The key of the object's own text.</summary>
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
        string language = LocalizationManager.Instance.GetCurrentLanguage();
        if (Array.Find(Fonts, font => font.Language == language) is { } special)
        {
            foreach (T target in Targets)
                SetFont(target, special);
        }
        // A text without a key keeps what the game writes into it.
        if (TargetKeys is not [{ Length: > 0 }, ..])
            return;
        for (int i = 0; i < Targets.Length; i++)
        {
            string text = LocalizationManager.Instance.GetText(TargetKeys[i]);
            SetText(Targets[i], capitalize ? Invariant.Upper(text) : text);
        }
    }

    protected abstract void SetText(T target, string text);

    protected abstract void SetFont(T target, CustomFont font);
}

/// <summary>Localises labels of the interface.</summary>
public sealed class TextLocalizer : TextLocalizer<Label>
{
    protected override void SetText(Label target, string text) => target.Text = text;

    protected override void SetFont(Label target, CustomFont font)
    {
        target.Font = font.TargetFont;
        if (font is { FontSizeMin: 0 } or { FontSizeMax: 0 })
            return;
        target.MinSize = font.FontSizeMin;
        target.Size = font.FontSizeMax;
    }
}

/// <summary>Localises texts that stand in the world.</summary>
public sealed class TextMeshLocalizer : TextLocalizer<WorldText>
{
    protected override void SetText(WorldText target, string text) => target.Text = text;

    protected override void SetFont(WorldText target, CustomFont font) => target.Font = font.TargetFont;
}

/// <summary>The typeface and sizes that texts of one language take.</summary>
public sealed class CustomFont
{
    public string Language = "";
    public string TargetFont = "";
    public int FontSizeMin;
    public int FontSizeMax;
}
