namespace Velbrand;

public enum CharacterType
{
    kNone = 0,
    kHero = 1,
    /// <summary>Guards and story characters.</summary>
    kEnemy = 2,
    kSentryGun = 3,
}

/// <summary>What a story character does when the hero meets him.</summary>
public enum ActionType
{
    None = 0,
    Death = 1,
    Escape = 2,
    SpawnDog = 3,
}

/// <summary>One character of a level: where he stands, what he carries and how he behaves.</summary>
public sealed class GameCharacter
{
    /// <summary>By this number, his own in the level's table, saved missions know an enemy: an update that adds others does not change it.</summary>
    public int number;
    public CharacterType objectType;
    public EnemyType enemyType;
    public ActionType actionType;
    public Vector3 position;
    /// <summary>For an enemy only the sign of x counts: the direction in which he looks.</summary>
    public Vector3 scale;
    public Vector3 rotation;
    /// <summary>Object template of an enemy or a gun.</summary>
    public string path = "";
    public string name = "";
    public bool patrolDisabled;
    /// <summary>Only active characters are created; the mission brief lists the others too.</summary>
    public bool activeStatus;
    public bool hasKeyCard;
    public bool hasFlashDrive;
    public bool hasRetinaKey;
    /// <summary>0 counts as 1.</summary>
    public int enemyLevel;
    /// <summary>0: the character's template decides.</summary>
    public int enemyHardLevel;
    public bool updateDisabled;

    /// <summary>Dialogue at the character's death, -1 for none. The next six belong to it.</summary>
    public int dialogueIndex = -1;
    /// <summary>The dialogue waits until the hero comes near the body.</summary>
    public bool triggersInProximity;
    public bool ping;
    public float delayTime;
    public bool disableHUD;
    public float hudAppearDelay;
    public bool darkenScreen;

    public int partNumber;
    public AmmoReward? ammoReward;
}

/// <summary>Rounds that a guard drops.</summary>
public sealed class AmmoReward
{
    public int count;
    public string objectCode = "";
}
