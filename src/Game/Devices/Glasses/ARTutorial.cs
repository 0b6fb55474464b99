namespace Velbrand;

/// <summary>
/// The lesson about the glasses. It hides everything else on the screen, shows their button, and restores everything when the first device is
/// hacked. The steps in between are in MainDriver.GlassesLesson.
/// </summary>
public sealed class ARTutorial : Component
{
    private const float ButtonDelay = 1.5f;

    /// <summary>Hidden during the lesson.</summary>
    public Node[] HUD = [];
    public Node? arButton;

    private static LevelManager? Mission => LevelManager.Instance;

    private static MainDriver? Driver => Mission?.mainDriver;

    /// <summary>
    /// Whether the device that the lesson shows can still be hacked. The player may have put the glasses on in the room before, and has learned it
    /// then; without a device the lesson would never end.
    /// </summary>
    public bool HasTarget => Driver?.CanHackInArMode() is true
        && (World.FindAll<CCCameraController>().Any(static camera => camera is { tutorialCam: true, arHacked: false, isCameraDead: false })
            || World.FindAll<WallTurret>().Any(static gun => gun is { hackTutorialTurret: true, isTurretHacked: false, isTurretDead: false }));

    public void StartTutorial()
    {
        if (Mission is not { mainDriver: { } driver } mission)
            return;
        ShowHud(false);
        driver.allInOneButton.Node.Active = false;
        mission.arTutorialEnabled = true;
        Controls.TakeMoves(this);
        if (mission.playerController is { } hero)
        {
            hero.SetVelocityZero();
            if (hero.isDashing)
                hero.onDashEnd();
        }
        DialogueController.instance?.DisplayDialogue(GameManager.Instance.currentLevelCode == "L2" ? 2 : 5, ping: true);
        Later(ButtonDelay, EnableARButton);
    }

    public void EnableARButton()
    {
        // In the third chapter the player already has the button, and may have been faster.
        Driver?.arTutorialArrow?.Active = !GlassesView.IsOn;
        arButton?.Active = true;
    }

    public void OnTutorialFinished()
    {
        End();
        DialogueController.instance?.DismissDialogue(false);
    }

    /// <summary>The hero is revived at a checkpoint before the lesson: he can move, whatever step he died in.</summary>
    public void ResetTutorial()
    {
        CancelLater(EnableARButton);
        if (Mission is { arTutorialEnabled: true })
            End();
        Driver?.arTutorialArrow?.Active = false;
        Driver?.worldArrow?.Active = false;
        arButton?.Active = GameManager.Instance.gameSessionHandler.levelSession.arButtonStatus;
    }

    private void End()
    {
        ShowHud(true);
        if (Mission is not { mainDriver: { } driver } mission)
            return;
        driver.allInOneButton.Node.Active = true;
        Controls.LetGo(this);
        driver.arTutorialArrow?.Active = false;
        mission.arTutorialEnabled = false;
    }

    private void ShowHud(bool isShown)
    {
        foreach (Node part in HUD)
            part.Active = isShown && !(part == Driver?.playerArmor && Driver is { HasArmour: false });
    }
}
