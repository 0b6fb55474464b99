/*
 * Hides and shows the point's icon through handlers that Attend hooks up and StopAttending takes
 * off. The handlers that show it ask playerOnCol first, as the hero may be elsewhere when the
 * event comes. BeginLesson and EndLesson bracket the lesson with the mission's flag, the world
 * arrow and the hold on the controls.
 */
namespace Velbrand;

// What keeps the hero from using anything: pauses, fights, the view through the glasses, the lesson about them.
public sealed partial class EventSource
{
    private static readonly Vector3 AboveIcon = new(0, 7, 0);

    private void Attend()
    {
        hero?.OnEnterCombatMode += HideIcon;
        hero?.OnExitCombatMode += FightIsOver;
        view?.OnEnterARMode += HideIcon;
        view?.OnExitARMode += GlassesAreOff;
        time?.OnPause += TimeStops;
        time?.OnResume += TimeGoesOn;
    }

    /// <summary>
    /// Must mirror Attend: a handler left out here would still be called by its event. Removing one
    /// that was never added does nothing.
    /// </summary>
    private void StopAttending()
    {
        hero?.OnEnterCombatMode -= HideIcon;
        hero?.OnExitCombatMode -= FightIsOver;
        view?.OnEnterARMode -= HideIcon;
        view?.OnExitARMode -= GlassesAreOff;
        time?.OnPause -= TimeStops;
        time?.OnResume -= TimeGoesOn;
    }

    private void TimeStops()
    {
        if (playerOnCol)
            HideIcon();
    }

    private void TimeGoesOn()
    {
        if (playerOnCol && hero is { IsPlayerInCombatMode: false })
            ShowIcon();
    }

    private void FightIsOver()
    {
        if (playerOnCol && hero is { isDead: false } && !CheckForMovingBox())
            ShowIcon();
    }

    private void GlassesAreOff()
    {
        if (playerOnCol && hero is { IsPlayerInCombatMode: false })
            ShowIcon();
    }

    private void BeginLesson()
    {
        if (Mission is not { } mission || hero is null)
            return;
        mission.arTutorialEnabled = true;
        Controls.TakeMoves(this);
        hero.Halt();
        // Without an arrow or icon the lesson still runs, as the flag, the controls and the halt
        // are already set.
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
