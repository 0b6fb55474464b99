/*
 * Plays out a lost mission in two stages. ShowMissionFailed clears the screen and starts the
 * banner; the follow-up of the banner starts the music and a timer, and the timer leads to
 * ShowMissionFailedScreen, which hands the result to the mission.
 */
namespace Velbrand;

// The mission is lost.
public sealed partial class MainDriver
{
    private const float FailureStays = 1.75f;

    /// <summary>The banner comes first, the failure screen follows.</summary>
    public void ShowMissionFailed()
    {
        films.BreakOff();
        banners.PutAwayNews();
        objectives.HideAtOnce();
        detection.CameraDetectionProgressbar.Active = false;
        Dialogues?.DismissControlScreen();
        // Music and timer start in the follow-up, so the 1.75 counts from there and not from the
        // call.
        banners.ShowFailure().Then(() =>
        {
            PlaySongOfDefeat();
            Later(FailureStays, ShowMissionFailedScreen);
        });
    }

    /// <summary>Nothing else of the mission is heard any more.</summary>
    internal void PlaySongOfDefeat()
    {
        // The loops are remembered before everything is stopped, while they can still be found
        // playing.
        Mission?.environmentalObjectsHandler.RememberLoops();
        SoundManager.Instance.StopAllSound();
        Mission?.environmentalObjectsHandler.HandlePause();
        // Comes after StopAllSound, which would otherwise cut off this song too.
        SoundManager.Instance.PlayUISound("music_lose", uiSourceIndex: 2);
    }

    public void ShowMissionFailedScreen()
    {
        banners.HideFailure();
        Mission?.LevelFailed(new() { ["intel"] = Invariant.Text(collectedIntel), ["xp"] = Invariant.Text(collectedXp) });
    }
}
