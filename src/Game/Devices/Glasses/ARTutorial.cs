namespace Velbrand;

/// <summary>
/// The lesson about the glasses. It hides everything else on the screen, shows their button, and restores everything when the first device is
/// hacked.
/// </summary>
public sealed class ARTutorial : HudPart
{
    private const float ButtonDelay = 1.5f;

    /// <summary>Above the device.</summary>
    private static readonly Vector3 arrowOffset = new(0, 6, 0);

    /// <summary>This mission teaches the glasses.</summary>
    public bool isTaught;

    /// <summary>Hidden during the lesson.</summary>
    public Node[] HUD = [];
    public Node? arButton, arTutorialArrow;

    /// <summary>The player may take the glasses off.</summary>
    private bool isHackDone;

    /// <summary>While a lesson runs.</summary>
    public static ARTutorial? Running => Mission is { arTutorialEnabled: true, mainDriver.aRTutorial: { } lesson } ? lesson : null;

    /// <summary>The device that the lesson shows; null once it can no longer be hacked.</summary>
    internal Component? Target =>
        (Component?)World.FindAll<CCCameraController>().Find(static camera => camera is { tutorialCam: true, arHacked: false, isCameraDead: false })
        ?? World.FindAll<WallTurret>().Find(static gun => gun is { hackTutorialTurret: true, isTurretHacked: false, isTurretDead: false });

    /// <summary>During the lesson nothing else is hacked: the charge would be missing for its target.</summary>
    internal static bool Allows(Component device) => Running is not { Target: { } target } || target == device;

    /// <summary>
    /// The player may have put the glasses on in the room before, and has learned it then; without a device the lesson would never end.
    /// </summary>
    public bool HasTarget => Driver?.CanHackInArMode() is true && Target is not null;

    public void StartTutorial()
    {
        if (Mission is not { } mission)
            return;
        ShowHud(false);
        Driver.allInOneButton.Node.Active = false;
        mission.arTutorialEnabled = true;
        Controls.TakeMoves(this);
        if (mission.playerController is { } hero)
        {
            hero.SetVelocityZero();
            if (hero.isDashing)
                hero.onDashEnd();
        }
        Dialogues?.DisplayDialogue(Manager.currentLevelCode == "L2" ? 2 : 5, ping: true);
        Later(ButtonDelay, EnableARButton);
    }

    public void EnableARButton()
    {
        // In the third chapter the player already has the button, and may have been faster.
        arTutorialArrow?.Active = !GlassesView.IsOn;
        arButton?.Active = true;
    }

    public void ShowArrowOnARTutorialTarget(Vector3 pos)
    {
        arTutorialArrow?.Active = false;
        Driver.worldArrow?.Active = true;
        Driver.worldArrow?.Position = pos + arrowOffset;
    }

    /// <summary>The player is busy with the target.</summary>
    internal void HideArrow() => Driver.worldArrow?.Active = false;

    /// <summary>The target of the lesson has been hacked.</summary>
    public void ARTutorialOnHacked()
    {
        HideArrow();
        GoOnAfterDialogue(OfferWayBack);
    }

    /// <summary>The button was tapped during the lesson. Returns whether the tap counts.</summary>
    internal bool GoOn()
    {
        if (!GlassesView.IsOn)
        {
            GoOnAfterDialogue(LookForTarget);
            return true;
        }
        if (isHackDone)
            OnTutorialFinished();
        return isHackDone;
    }

    /// <summary>
    /// A guard has found the hero, who would be defenceless without his stick, or the device of the lesson is broken. The hero has the glasses
    /// all the same: he may not come back to this place.
    /// </summary>
    internal void GiveWay()
    {
        CancelLater(EnableARButton);
        arButton?.Active = true;
        End();
        // Until the device was hacked, he could not take the glasses off.
        Driver.SetArButtonInteractable(true);
        HideArrow();
        Dialogues?.DismissDialogue(false);
    }

    public void OnTutorialFinished()
    {
        End();
        Dialogues?.DismissDialogue(false);
    }

    /// <summary>The hero is revived at a checkpoint before the lesson: he can move, whatever step he died in.</summary>
    public void ResetTutorial()
    {
        CancelLater(EnableARButton);
        if (Mission is { arTutorialEnabled: true })
            End();
        arTutorialArrow?.Active = false;
        Driver.worldArrow?.Active = false;
        arButton?.Active = Session.levelSession.arButtonStatus;
    }

    /// <summary>The step comes when the dialogue has gone: at once if the player has read it to its end.</summary>
    private static void GoOnAfterDialogue(DialogueController.Callback step)
    {
        if (Dialogues is not { displaying: true } talk)
        {
            step();
            return;
        }
        talk.DialogueEndAction += step;
        talk.DismissDialogue(false);
    }

    private void LookForTarget()
    {
        Dialogues?.DialogueEndAction -= LookForTarget;
        Driver.allInOneButton.Node.Active = true;
        Driver.SetArButtonInteractable(false);
        isHackDone = false;
        arTutorialArrow?.Active = false;
    }

    private void OfferWayBack()
    {
        Dialogues?.DialogueEndAction -= OfferWayBack;
        Driver.SetArButtonInteractable(true);
        isHackDone = true;
        Driver.EnableArButtonAfterHack();
    }

    private void End()
    {
        ShowHud(true);
        Driver.allInOneButton.Node.Active = true;
        Controls.LetGo(this);
        arTutorialArrow?.Active = false;
        Mission?.arTutorialEnabled = false;
    }

    private void ShowHud(bool isShown)
    {
        foreach (Node part in HUD)
            part.Active = isShown && !(part == Driver.playerArmor && !Driver.HasArmour);
    }
}
