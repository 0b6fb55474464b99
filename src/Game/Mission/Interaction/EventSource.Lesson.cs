/*
 * Takes the hero's moves away and sets the world arrow above the icon when the lesson begins, and
 * undoes both when it ends.
 */
namespace Velbrand;

// The lesson about the glasses stops the hero at a computer.
public sealed partial class EventSource
{
    private static readonly Vector3 AboveIcon = new(0, 7, 0);

    private void BeginLesson()
    {
        if (Mission is not { } mission || hero is null)
            return;
        mission.arTutorialEnabled = true;
        Controls.TakeMoves(this);
        hero.Halt();
        // Checked after the hero is stopped: without an arrow or an icon the lesson still holds
        // him.
        if (mission.mainDriver?.worldArrow is not { } arrow || triggerIcon is not { } icon)
            return;
        arrow.Position = icon.Node.Position + AboveIcon;
        arrow.Active = true;
    }

    private void EndLesson()
    {
        if (Mission is not { } mission)
            return;
        mission.arTutorialEnabled = false;
        mission.mainDriver?.worldArrow?.Active = false;
        Controls.LetGo(this);
    }
}
