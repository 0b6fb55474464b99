/*
 * Builds the announcement under the canvas above the main driver, fills in its text, and lets
 * timers close and destroy it, so a caller needs only the static Show and keeps no reference.
 */
namespace Velbrand;

/// <summary>Announces a star won in the raid, and closes by itself.</summary>
public sealed class PVPStarPopUp : Component
{
    private const string Template = "Prefabs/Interface/RaidStar";
    /// <summary>
    /// The closing clip starts after 3 and the node goes 1 later, so a longer clip would be cut
    /// off.
    /// </summary>
    private const float ShownFor = 3, CloseTime = 1;

    public Image StarImage = null!;
    public Label description = null!;

    /// <param name="key">The key of the announcement's text.</param>
    public static void Show(string key)
    {
        // Without a level, a driver, a canvas or the prefab, nothing is shown.
        if (LevelManager.Instance?.mainDriver?.Node.GetAbove<Canvas>() is { } canvas
            && World.Current.Resources.Load<Template>(Template)?.Build(parent: canvas.Node).Get<PVPStarPopUp>() is { } popUp)
            popUp.SetUI(LocalizationManager.Instance.GetText(key));
    }

    public override void FirstFrame()
    {
        Node.Get<Animator>()?.Play("MissionCompleteOpen");
        Later(ShownFor, HidePopUp);
    }

    public void HidePopUp()
    {
        Node.Get<Animator>()?.Play("MissionCompleteClose");
        Later(CloseTime, destroyPopUp);
    }

    public void destroyPopUp() => Node.Destroy();

    public void SetUI(string text) => description.Text = text;
}
