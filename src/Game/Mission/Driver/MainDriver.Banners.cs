namespace Velbrand;

// Words across the whole screen: the hero was detected, the mission has failed.
public sealed partial class MainDriver
{
    private const float BannerTime = 0.5f, DetectedStays = 1, FailureStays = 1.75f;

    /// <summary>Whoever is lost and found again within this time is not startled twice.</summary>
    private const float DetectionRings = 2;

    /// <summary>How much lower the banner hangs while somebody speaks.</summary>
    private const float SpeechHeight = 162;

    private static readonly Vector3 folded = new(0, 0, 1);

    public Node playerDetectedText = null!;
    public Node MissionFailedText = null!;
    public Node? CombatPanel;

    private Tween? folding;
    private Vector2? detectedAt;
    private double detectionRingsUntil;

    /// <summary>A fight begins.</summary>
    public void ShowPlayerDetectedText()
    {
        if (playerDetectedText.Active)
            return;
        if (World.Time.RealNow >= detectionRingsUntil)
        {
            Sound.Play("sfx_detected");
            detectionRingsUntil = World.Time.RealNow + DetectionRings;
        }
        EnableRedAlertForCanvas();
        CombatPanel?.Active = true;
        PutAwayCheckPointPopUp();
        HangDetectedText();
        // The fight needs the room.
        folding = playerDetectedText.ScaleTo(new(1, 0, 1), BannerTime).After(DetectedStays);
        Unfold(playerDetectedText).Then(folding);
    }

    /// <summary>Also called when somebody begins or stops speaking above it.</summary>
    public void HangDetectedText()
    {
        Area banner = playerDetectedText.Area!;
        Vector2 place = detectedAt ??= banner.AnchoredPosition;
        banner.AnchoredPosition = Dialogues is { displaying: true } ? place - new Vector2(0, SpeechHeight) : place;
    }

    public void DisablePlayerDetectedText()
    {
        folding?.Destroy();
        Fold(playerDetectedText);
        CombatPanel?.Active = false;
    }

    public void DisableRedAlertAndDetectedText()
    {
        DisablePlayerDetectedText();
        DisableRedAlertForCanvas();
    }

    /// <summary>The mission is lost: the banner comes first, the failure screen follows.</summary>
    public void ShowMissionFailed()
    {
        films.BreakOff();
        PutAwayCheckPointPopUp();
        HideSlideAtOnce();
        detection.CameraDetectionProgressbar.Active = false;
        Dialogues?.DismissControlScreen();
        Unfold(MissionFailedText).Then(() =>
        {
            Mission?.environmentalObjectsHandler.RememberLoops();
            SoundManager.Instance.StopAllSound();
            Mission?.environmentalObjectsHandler.HandlePause();
            SoundManager.Instance.PlayUISound("music_lose", uiSourceIndex: 2);
            Later(FailureStays, ShowMissionFailedScreen);
        });
    }

    public void ShowMissionFailedScreen()
    {
        Fold(MissionFailedText);
        Mission?.LevelFailed(new() { ["intel"] = Invariant.Text(collectedIntel), ["xp"] = Invariant.Text(collectedXp) });
    }

    private static Tween Unfold(Node banner)
    {
        banner.Scale = folded;
        banner.Active = true;
        return banner.ScaleTo(Vector3.One, BannerTime);
    }

    private static void Fold(Node banner)
    {
        banner.Scale = folded;
        banner.Active = false;
    }
}
