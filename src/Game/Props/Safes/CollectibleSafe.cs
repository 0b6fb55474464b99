namespace Velbrand;

/// <summary>
/// A safe that the hero opens once, and what it holds for him. A tap, or the stick pushed up, brings him to it; he opens it, takes what is
/// inside, and the dialogue about it follows.
/// </summary>
public sealed partial class CollectibleSafe : Component, IRecorded
{
    private static readonly Vector3 pointPlace = new(3.4f, 4.05f, 0);

    // Parts of the safe
    public EventSource? eventSource;
    /// <summary>The part that moves when the safe opens.</summary>
    public Node? animatableObject;
    /// <summary>The safe is opened from the side.</summary>
    public bool isSideWheelLocker;
    /// <summary>The safe is a chest.</summary>
    public bool isTreauseSafe;
    /// <summary>The safe's number in the level.</summary>
    public int id;
    /// <summary>What the camera looks at after safe 1 was opened.</summary>
    public Node? unlockObject;

    // Contents of the safe
    public int healthReward;
    public List<CollectibleSafeAmmoReward> ammoRewards = [];
    public bool unlocksGun, unlocksKnife, unlocksShoeKnife, unlocksUmbrellaGun, unlocksGrenade, unlocksCufflinkMine, unlocksSleepDart,
        unlocksRifle, unlocksArmor, unlocksARGlass;
    public bool GetDocuments, GetFlashDrives, GetKeys;

    // Consequences of opening it
    /// <summary>Opening the safe wins the mission.</summary>
    public bool levelFinishTrigger;
    public bool secretSafe;
    /// <summary>-1: no dialogue.</summary>
    public int dialogueIndex = -1;
    public bool pingOnDisplay = true;
    public float displayDelay;
    public bool disableHud;
    public float hudAppearDelay;
    public bool darkenScreen;
    public bool showJumpTutorial;
    public Node? jumpHighlight;
    public List<Node> objectsToEnable = [], objectsToDisable = [];

    // State of the safe
    /// <summary>The safe is open.</summary>
    public bool isHacked;
    public TimeManager timeManager = null!;
    public PlayerControl? player;
    /// <summary>Where the hero stood when he was sent to the safe.</summary>
    public float playerXValue;
    public bool showingUnlockedWeapon;
    /// <summary>Shows the reward; handed over to the interface when it does.</summary>
    public Node? treasureSafeAnimation;
    public Vector3 camDefaultPos;
    /// <summary>Names of the rewards, in pairs.</summary>
    public List<string> rewardNames = [];
    public List<long> rewards = [];

    private bool highlighted;
    private SelectionOutline? outline;

    /// <summary>The hero stands in front of the safe.</summary>
    public bool Highlighted
    {
        get => highlighted;
        set
        {
            highlighted = value;
            outline?.Show(value && !isHacked);
        }
    }

    private static LevelManager Mission => LevelManager.Instance!;

    public override void FirstFrame()
    {
        if (LevelManager.Instance is null)
            return;
        MakeFlyOut();
        if (animatableObject is not null)
            outline = new SelectionOutline(animatableObject);
        if (eventSource is { } point)
        {
            point.Node.LocalPosition = pointPlace;
            if (point.triggerIcon is { } icon)
                icon.activatedSprite = icon.deactivatedSprite = World.Resources.Load<Sprite>("Sprites/new Icons/hand_icon");
            point.OnEventTriggered += HandleButtonClick;
            point.safeInstance = this;
            point.SetAnimTriggers(ClickableType.kActionCollectSafe);
        }
        player = Mission.playerController;
        timeManager = Mission.timeManager;
        InputController.OnMoving += OnMoving;
        ForgetArmour();
    }

    public override void Destroyed()
    {
        InputController.OnMoving -= OnMoving;
        eventSource?.OnEventTriggered -= HandleButtonClick;
    }

    public void showJerkEffect()
    {
    }

    public void UpdateAnalytics(string drivenType)
    {
        string name = (GameManager.Instance.gameSessionHandler.currentLevel, id) switch
        {
            ("L1", 1) => "L1_2A01",
            ("L1", 2) => "L1_2A06",
            ("L1", 3) => "L1_2A14",
            _ => "",
        };
        AnalyticsManager.FireAnalyticsEvent(name, new Dictionary<string, object?> { ["drivenType"] = drivenType });
    }

    InteractableType IRecorded.Kind => InteractableType.kCollectibleSafe;

    void IRemembered.Undo() => ResetBox();

    void IRecorded.Redo(InteractableObject end) => OpenPreviousLaunchChest();

    /// <summary>The hero is back at a checkpoint, with what he carried there, and the safe is shut again.</summary>
    public void ResetBox()
    {
        SetOpen(false);
        eventSource?.Node.Active = true;
        isHacked = showingUnlockedWeapon = false;
        // The hero may have died before he was shown what he had found.
        (rewardNames, rewards) = ([], []);
        if (treasureSafeAnimation is null)
            MakeFlyOut();
        ForgetArmour();
        treasureSafeAnimation?.Active = false;
        ShowLinked(isOpened: false);
    }

    /// <summary>The safe was opened before the player left the mission.</summary>
    public void OpenPreviousLaunchChest()
    {
        isHacked = true;
        SetOpen(true);
        HidePoint();
        ShowLinked(isOpened: true);
        if (unlocksArmor)
            Mission.playerController?.AddArmorToPlayer();
    }

    private void ShowLinked(bool isOpened)
    {
        foreach (Node thing in objectsToEnable)
            thing.Active = isOpened;
        foreach (Node thing in objectsToDisable)
            thing.Active = !isOpened;
    }

    private void SetOpen(bool isOpen)
    {
        if (animatableObject?.Get<Animator>() is not { } model)
            return;
        model.On = true;
        model.Set("CloseChest", !isOpen);
        model.Set("OpenChest", isOpen);
    }

    private void HidePoint()
    {
        if (eventSource is not { } point)
            return;
        point.triggerIcon?.Node.Active = false;
        point.hackPadArrow?.Active = false;
        point.Node.Active = false;
    }

    private void MakeFlyOut()
    {
        treasureSafeAnimation = World.Resources.Load<Template>("Prefabs/Effects/CollectionAnimations")?.Build();
        treasureSafeAnimation?.Active = false;
    }

    /// <summary>In the second chapter the hero has no armour before he finds it.</summary>
    private void ForgetArmour()
    {
        if (unlocksArmor && GameManager.Instance.currentChapterIndex == 2)
            Mission.mainDriver?.armorUnlocked = false;
    }
}
