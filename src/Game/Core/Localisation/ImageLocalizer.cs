/*
 * Loads a sprite for each target from the path stored under its key; Localizer calls Refresh on
 * enabling and after a language change.
 */
namespace Velbrand;

/// <summary>Fills images with the pictures that the language pack names.</summary>
public sealed class ImageLocalizer : Localizer<Image>
{
    public Image[] TargetImage
    {
        get => Targets;
        set => Targets = value;
    }

    public override void Refresh()
    {
        if (Targets.Length != TargetKeys.Length)
        {
            Log.Write($"{this}: the numbers of targets and keys should be the same");
            return;
        }
        // Carriage returns are removed because the text serves as a resource path.
        for (int i = 0; i < Targets.Length; i++)
            Targets[i].Sprite = World.Resources.Load<Sprite>(LocalizationManager.Instance.GetText(TargetKeys[i]).Replace("\r", ""));
    }
}
