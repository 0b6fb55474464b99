/*
 * Builds a popup under its owner at the first Show and reuses it afterwards, hiding it by a timer
 * on the owner.
 */
namespace Velbrand;

/// <summary>Words over a device, for a moment.</summary>
internal sealed class DeviceWords(Component owner, Vector3 place)
{
    private const float Shown = 1.5f;

    private Node? words;

    public void Show()
    {
        // If the template could not be loaded, words stays null and the next Show tries again.
        words ??= Build();
        words?.Active = true;
        // The time starts afresh: shown at 0 and again at 1, the words go at 2.5, not at 1.5.
        owner.CancelLater(Hide);
        owner.Later(Shown, Hide);
    }

    public void Hide() => words?.Active = false;

    private Node? Build()
    {
        if (owner.World.Resources.Load<Template>("Prefabs/Ingame_Prefabs/TextPopUp")?.Build(parent: owner.Node) is not { } made)
            return null;
        made.LocalPosition = place;
        Facing.PutUpright(made);
        return made;
    }
}
