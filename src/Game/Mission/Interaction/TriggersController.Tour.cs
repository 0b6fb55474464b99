/*
 * Ties unlocking to the camera: ShowAndUnlock hands the objects to the tour, and
 * OnCameMoveAnimStart, its callback, starts the timers that unlock their points.
 */
namespace Velbrand;

// The camera shows what a publisher has changed.
public sealed partial class TriggersController
{
    private const float TimeToUnlock = 0.25f;

    private readonly CameraTour tour = new();

    /// <summary>
    /// The list is the publisher's own, not a copy, so a platform removed here is also gone from
    /// later lookups.
    /// </summary>
    private void ShowAndUnlock(List<Node> objects)
    {
        // Platforms are heard before they are seen, and never shown.
        if (objects.FindIndex(static one => one.Get<MovingPlatformAnimationEventDIspatcher>() is not null) is >= 0 and var platform)
            objects.RemoveAt(platform);
        tour.Begin(objects.FindAll(IsShown), OnCameMoveAnimStart, isFast: GameManager.Instance.currentLevelCode != "L1");
        foreach (Node one in objects)
            one.GetBelow<CCCameraController>(hidden: true)?.disableTimerForCamera();
    }

    /// <summary>
    /// Ladders and lasers are kept from the tour only; they stay in the publisher's list.
    /// </summary>
    private static bool IsShown(Node one) => one.Get<LadderStop>() is null && one.Get<OnOffLaseTrap>() is null;

    /// <summary>The camera has arrived.</summary>
    private void OnCameMoveAnimStart(Node one)
    {
        TimeManager time = LevelManager.Instance!.timeManager;
        // PointsOf yields nothing for objects other than doors and computers, so those get no
        // timer.
        foreach (EventSource point in PointsOf(one))
            time.AddTimer(TimeToUnlock, point.DisableTrigger, Node);
        if (OnHackCompleted is null)
            Sound.Play("sfx_tap_computer", volume: 0.5f);
        else
            one.GetBelow<CCCameraController>(hidden: true)?.hackCompleted(null);
    }
}
