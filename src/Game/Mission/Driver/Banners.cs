namespace Velbrand;

/// <summary>Words across the whole screen: the hero was detected, he has reached a checkpoint or found something, the mission has failed.</summary>
public sealed class Banners : HudPart
{
    private const float FoldTime = 0.5f, DetectedStays = 1;

    /// <summary>Whoever is lost and found again within this time is not startled twice.</summary>
    private const float DetectionRings = 2;

    /// <summary>How much higher a note hangs while nobody speaks.</summary>
    private const float SpeechHeight = 162;

    /// <summary>From the upper edge of the window to the middle of a banner that hangs right below whoever speaks.</summary>
    private const float BelowSpeech = 572;

    private const float SizeBelowSpeech = 0.72f;

    private static readonly Vector3 folded = new(0, 0, 1);

    private static readonly Vector2 besideReport = new(20, -6);

    /// <summary>How far to the right the note hangs in the tower: a somersault takes the hero up to its height.</summary>
    private static readonly Vector2 aheadOfRunner = new(150, 0);

    private readonly Queue<string> finds = [];

    public Node playerDetectedText = null!, MissionFailedText = null!;

    private Tween? detection;
    private Vector2? detectedAt;
    private double detectionRingsUntil;
    private QuestPopUp? note, checkpointNote;
    private Vector2 noteAt;

    /// <summary>Checkpoints, finds, awards and stars of a raid are announced one at a time, none over the close-up of a blow, and none unseen.</summary>
    internal bool MustWait => playerDetectedText.Active || World.FindAll<QuestPopUp>().Count > 0 || World.FindAll<PVPStarPopUp>().Count > 0
        || Mission?.playerController is { deed: Blow or Recovering } || Driver.IsGameHidden;

    /// <summary>A fight begins.</summary>
    internal void ShowDetected()
    {
        if (playerDetectedText.Active)
            return;
        if (World.Time.RealNow >= detectionRingsUntil)
        {
            Sound.Play("sfx_detected");
            detectionRingsUntil = World.Time.RealNow + DetectionRings;
        }
        Driver.EnableRedAlertForCanvas();
        PutAwayNews();
        HangDetected();
        // The fight needs the room.
        detection = playerDetectedText.ScaleTo(new(1, 0, 1), FoldTime).After(DetectedStays);
        Unfold(playerDetectedText).Then(detection);
    }

    internal void HangDetected()
    {
        bool isTalk = Dialogues is { displaying: true };
        Area banner = playerDetectedText.Area!;
        Vector2 place = detectedAt ??= banner.AnchoredPosition;
        // In a high window there is room below the speaker anyway. Any lower, the banner would cover the icon over the guard.
        banner.AnchoredPosition = isTalk ? place with { Y = MathF.Min(place.Y, Node.Area!.Height / 2 - BelowSpeech) } : place;
        // Otherwise the note would lie over the icon of the next door: it hangs high, or small right below who speaks.
        if (note is { Gone: false, Node: { Area: { } area } hung })
        {
            area.AnchoredPosition = isTalk ? noteAt : noteAt + new Vector2(0, SpeechHeight);
            hung.Scale = isTalk ? new(SizeBelowSpeech) : Vector3.One;
        }
    }

    internal void HideDetected()
    {
        detection?.Destroy();
        Fold(playerDetectedText);
    }

    /// <summary>Whoever dies as he gets to a checkpoint reads only the worse news.</summary>
    internal Tween ShowFailure()
    {
        CancelLater(ShowCheckPointPopUp);
        return Unfold(MissionFailedText);
    }

    internal void HideFailure() => Fold(MissionFailedText);

    public void ShowCheckPointPopUp()
    {
        if (MustWait)
        {
            Later(FoldTime, ShowCheckPointPopUp);
            return;
        }
        checkpointNote = HangNote();
        checkpointNote?.ShowQuestPopUp(Invariant.Upper(LocalizationManager.Instance.GetText("TL44")), "", "");
        SoundManager.Instance.PlayUISound("sfx_checkpoint_reached", uiSourceIndex: 2);
    }

    /// <summary>Says what the hero has found for the player's collection.</summary>
    internal void ShowFind(string collectible)
    {
        finds.Enqueue(collectible);
        TellOfFinds();
    }

    private void TellOfFinds()
    {
        CancelLater(TellOfFinds);
        if (finds.Count == 0)
            return;
        if (!MustWait && Dialogues is not { displaying: true })
        {
            string find = finds.Dequeue();
            QuestPopUp? found = HangNote();
            found?.ShowFind(find);
            found?.ShowQuestPopUp(LocalizationManager.Instance.GetText(find), "", "");
        }
        Later(FoldTime, TellOfFinds);
    }

    /// <summary>A fight, a close-up or a defeat needs the room of a checkpoint's note and of a raid's star.</summary>
    internal void PutAwayNews()
    {
        checkpointNote?.Node.Destroy();
        World.FindFirst<PVPStarPopUp>()?.destroyPopUp();
    }

    internal QuestPopUp? HangNote()
    {
        QuestPopUp? hung = QuestPopUp.Build(Node);
        if (hung?.Node.Area is not { } area)
            return hung;
        if (Mission is { missionCompleted: true })
        {
            (area.Spot, area.At) = (Spot.BottomLeft, besideReport);
            return hung;
        }
        if (Mission is { qvPlayerController: not null })
            area.AnchoredPosition += aheadOfRunner;
        (note, noteAt) = (hung, area.AnchoredPosition);
        HangDetected();
        return hung;
    }

    private static Tween Unfold(Node banner)
    {
        banner.Scale = folded;
        banner.Active = true;
        return banner.ScaleTo(Vector3.One, FoldTime);
    }

    private static void Fold(Node banner)
    {
        banner.Scale = folded;
        banner.Active = false;
    }
}
