namespace Velbrand;

/// <summary>
/// A computer or server that the hero hacks on foot. A tap, or the stick pushed up, brings him to the pad in front of it; he types until the bar
/// is full, and the level changes (see SecurityRoom.Completion).
/// </summary>
public sealed partial class SecurityRoom : Component, IHackable, IRecorded
{
    private const string Computer = "SM_Computer_LVL", Server = "SM_SecurityRoom_LVL";

    // Parts of the computer
    /// <summary>The pad on which the hero stands.</summary>
    public EventSource? eventSource;
    /// <summary>Without a bar one tap is enough.</summary>
    public HealthBar? healthBar;
    public HackIndicator? indicator;
    /// <summary>The picture of the pad.</summary>
    public Node? hackPad;
    /// <summary>Moves when the computer is hacked, instead of the computer itself.</summary>
    public Node? ComputerBase;
    /// <summary>Shown while the hero stands at the locked computer.</summary>
    public Node? lightningBorder;
    /// <summary>Materials of the computer's screens; they blink once it is hacked.</summary>
    public Material[] effectedMaterials = [];
    public bool isServer;
    public bool isComputer = true;
    /// <summary>The hero stands beside the computer, not in front of it.</summary>
    public bool isSideComputer;
    public int hackSourceIndex;
    public int upgradeLevel = 1;

    // State of the computer
    public bool isHacked;
    /// <summary>Locked until the hero brings flash drives; and whether he has them.</summary>
    public bool isDoorLocked, keyRecieved;
    public Node? LevelcomputerMeshReference;
    /// <summary>The pad's icon during a hack.</summary>
    public Clickable? triggerIcon;

    private ARmodePropOutline? propOutliner;
    private SoundSource? audioSource;
    private AudioAttenuation? audioAttenuation;
    private float playerZValue;
    private bool playerInEventSource;

    /// <summary>The hero starts, perhaps a few steps away.</summary>
    public event Action<Node>? OnHackStart;

    /// <summary>Never raised: this computer is not hacked through the glasses.</summary>
    public event Action? OnHacked
    {
        add { }
        remove { }
    }

    /// <summary>The hero stands on the pad: until the computer is hacked it has an outline.</summary>
    public bool PlayerInEventSource
    {
        get => playerInEventSource;
        set
        {
            if (playerInEventSource == value)
                return;
            playerInEventSource = value;
            if (!isHacked)
                propOutliner?.SetSilhouetteActiveForComputer(value);
        }
    }

    private static LevelManager? Mission => LevelManager.Instance;

    private static SoundManager Sounds => SoundManager.Instance;

    private BoxCollider? PadZone => eventSource?.Node.Get<BoxCollider>();

    public override void Created()
    {
        propOutliner = Node.GetAbove<ARmodePropOutline>();
        if (!isComputer)
            return;
        audioSource = Node.GetOrAdd<SoundSource>();
        audioSource.PlaceMix = 0.4f;
        audioAttenuation = Node.GetOrAdd<AudioAttenuation>();
    }

    public override void FirstFrame()
    {
        LevelcomputerMeshReference = FindModel(isServer ? Server : Computer);
        // In a raid, too, it tells the player that there is intel to take.
        ShowCharge("Level3");
        PlayAmbientAudio();
        if (Mission is null)
            return;
        if (eventSource is { } pad)
        {
            pad.OnEventTriggered += OnEventTriggered;
            pad.roomInstance = this;
            pad.SetAnimTriggers(ClickableType.kActionHackSystem);
            pad.triggerIcon?.iconSprite?.Get<PictureRenderer>()?.Order = 51;
        }
        healthBar?.Node.Active = false;
        lightningBorder?.Active = false;
        Paint(Colour.White);
        InputController.OnMoving += OnMoving;
        if (Node.Parent is { Tag: not Tags.RoomBounds } place)
            place.Tag = Tags.Computer;
    }

    public override void Destroyed() => InputController.OnMoving -= OnMoving;

    public bool IsHacked() => isHacked;

    public void ARExitSilhouetteCheck()
    {
        if (!PlayerInEventSource)
            propOutliner?.SetSilhouetteActiveForComputer(false);
    }

    public void EnableFlashKeyLock(ECEnemyWithFlashDriveModal itemLock)
    {
        isDoorLocked = true;
        eventSource?.EnabledTrigger();
        eventSource?.flashLocksList.Add(itemLock);
    }

    public void DisableLock()
    {
        Mission?.NoteForRevive(this);
        isDoorLocked = false;
        eventSource?.DisableTrigger();
    }

    /// <summary>A camera's alarm can be stopped at this computer.</summary>
    public void showHintAnimations() => indicator?.Beat(true);

    public void stopHintAnimations() => indicator?.Beat(false);

    /// <summary>The model of the computer, found by the beginning of its name.</summary>
    private Node? FindModel(string kind, bool withZone = false)
    {
        foreach (Node child in Node.Parent?.Children ?? [])
        {
            if (child.Active && child.Name.Contains(kind, StringComparison.Ordinal) && (!withZone || child.Get<BoxCollider>() is not null))
                return child;
        }
        return null;
    }

    /// <summary>How much intel the computer holds, if it shows that.</summary>
    private void ShowCharge(string level)
    {
        foreach (Node shown in LevelcomputerMeshReference?.Find("SM_IntelCharger")?.Children ?? [])
            shown.Active = shown.Name == level;
    }

    private void PlayAmbientAudio()
    {
        if (audioSource is not { } source || audioAttenuation is not { } reach)
            return;
        Sounds.PlaySoundAmbientLoop(source, "sfx_computer_loop_idle", false, isServer ? 0.9f : 1.15f, 1);
        (reach.maxVolume, reach.zeroDistance) = isServer ? (1, 30) : (0.75f, 20);
    }

    private void Paint(Colour colour)
    {
        foreach (Material material in effectedMaterials)
            material.Colour = colour;
    }
}
