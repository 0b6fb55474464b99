namespace Velbrand;

/// <summary>A safe that the hero opens once, and what it holds for him.</summary>
public sealed partial class CollectibleSafe : Component
{
    // What it consists of
    public EventSource? eventSource;
    /// <summary>What moves when it opens.</summary>
    public Node? animatableObject;
    /// <summary>Opened from the side.</summary>
    public bool isSideWheelLocker;
    /// <summary>A chest.</summary>
    public bool isTreauseSafe;
    /// <summary>Its number in the level.</summary>
    public int id;
    /// <summary>What the camera looks at after safe 1 was opened.</summary>
    public Node? unlockObject;

    // What it holds
    public int healthReward;
    public List<CollectibleSafeAmmoReward> ammoRewards = [];
    public bool unlocksGun, unlocksKnife, unlocksShoeKnife, unlocksUmbrellaGun, unlocksGrenade, unlocksCufflinkMine, unlocksSleepDart,
        unlocksRifle, unlocksArmor, unlocksARGlass;
    public bool GetDocuments, GetFlashDrives, GetKeys;

    // What it sets going
    /// <summary>Opening it wins the mission.</summary>
    public bool levelFinishTrigger;
    public bool secretSafe;
    /// <summary>-1 = nobody says anything.</summary>
    public int dialogueIndex = -1;
    public bool pingOnDisplay = true;
    public float displayDelay;
    public bool disableHud;
    public float hudAppearDelay;
    public bool darkenScreen;
    public bool showJumpTutorial;
    public Node? jumpHighlight;
    public List<Node> objectsToEnable = [], objectsToDisable = [];

    // How it stands
    /// <summary>It is open.</summary>
    public bool isHacked;
    public bool showingUnlockedWeapon;
}
