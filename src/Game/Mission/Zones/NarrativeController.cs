namespace Velbrand;

/// <summary>The text and picture of a narration.</summary>
public sealed class NarrativeController : Component
{
    public Label? narrativeText;
    public Image? narrativeImage;
}
