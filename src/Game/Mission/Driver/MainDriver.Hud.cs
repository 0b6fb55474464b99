namespace Velbrand;

// Parts of the screen that other code switches or reads, and switches for buttons and animations.
public sealed partial class MainDriver
{
    private const float SmallScreenScale = 1.35f;

    /// <summary>All parts of the controls; dialogues and cut-scenes hide them.</summary>
    public Node HudPanel = null!;
    public Node profileView = null!;
    public Node? weaponOptions, tutorialMock;

    /// <summary>Offers what can be done here and now.</summary>
    public Button allInOneButton = null!;
    /// <summary>The icon on it.</summary>
    public Image allInOneButtonSprite = null!;

    /// <summary>The lesson about aiming: right or wrong.</summary>
    public Image? trajectoryTutorialCheck;
    public Sprite? trajectoryOk, trajectoryWrong;

    public DismissActionType currentDismissAction;

    public void LaunchGame()
    {
        weaponOptions?.Active = true;
        exitButton.Node.Active = true;
        tutorialMock?.Destroy();
    }

    public void DisbaleAllButtons()
    {
        weaponOptions?.Active = false;
        exitButton.Interactable = false;
        Mission?.timeManager.Pause(this);
    }

    public void EnableWeaponSelectionButton()
    {
        if (Session.selectedArmories.Count > 0)
            weaponOptions?.Active = true;
    }

    public void EnableAllActionButton()
    {
        allInOneButton.Node.Active = true;
        EnableAllActionImage(true);
    }

    public void EnableAllActionImage(bool status) => allInOneButton.Node.Get<Image>()?.Colour = Colour.White with { A = status ? 1 : 0 };

    public void EnableHUD() => Manager.gameSessionHandler?.UpdateHud();

    public void UpdateHUD() => EnableHUD();

    /// <summary>The hero falls into the level from above.</summary>
    public void EnablePlayer()
    {
        if (Mission?.playerController?.Node is not { } hero)
            return;
        hero.Active = true;
        hero.MoveLocalTo(new(hero.LocalPosition.X, 110, Depths.Hero), 0.3f);
    }

    public void SetUIForSmallerDevices()
    {
        if (!Utility.IsSmallerDevice())
            return;
        arButton.Node.Scale = profileView.Scale = new(SmallScreenScale);
    }

    /// <summary>Called by the animation of the hero's picture.</summary>
    public void GitterEffectForPlayerProfileHudCompleted() => profileView.Get<Animator>()?.On = false;

    public void UpdateNarrativeContent(string text, Sprite? picture, PopUpDirection direction, DismissActionType actionType) =>
        currentDismissAction = actionType;

    /// <summary>Has no effect, like the next one.</summary>
    public void PvpNextAction()
    {
    }

    public void enableArButton()
    {
    }
}

/// <summary>Where a pop-up of the story is.</summary>
public enum PopUpDirection
{
    None = 0,
    TopLeft = 1,
    BottomLeft = 2,
    BottomRight = 3,
}

/// <summary>What follows when such a pop-up is closed.</summary>
public enum DismissActionType
{
    None = 0,
    Action1 = 1,
    Action2 = 2,
    Action3 = 3,
    Action4 = 4,
    Action5 = 5,
    Action6 = 6,
}
