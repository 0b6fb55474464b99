namespace Velbrand;

/// <summary>The numbers of one guard: from his template, his kind, the level's table and the catalogue of guards.</summary>
public sealed class EnemyProperties : Component
{
    private const string Guards = "oc9";
    private const float LowHealth = 0.3f;
    private const float SearchWithoutEntry = 10;

    public float walkSpeed;
    public float primaryScopeRange, secondaryScopeRange, tertiaryScope;
    public int lives;
    /// <summary>Row of the catalogue, from 1.</summary>
    public int enemyLevel = 1;
    /// <summary>Chance from 0 to 1 that a shot goes astray.</summary>
    public float shootMissPrecision;
    /// <summary>Seconds for which the guard misses, or is stunned.</summary>
    public float missDuration, stunDuration;
    /// <summary>Seconds until the guard may stop on his way.</summary>
    public float minRandomTimer, maxRandomTimer;
    /// <summary>The guard stops if a random number from 1 to 9 is above the first and not above the second.</summary>
    public int minRandomNumber, maxRandomNumber;
    public EnemyType currentEnemyType;
    public bool hasKeyCard, hasFlashDrive, hasRetinaKey;
    public AmmoReward? ammoReward;
    public float searchModeTime;
    public string objectCode = "";
    public int playerDamage, kickDamage;
    /// <summary>How close behind the guard the hero must be to kill him quietly.</summary>
    public float stealthOffset = 6;
    /// <summary>Noise multiplies the length of a search by this.</summary>
    public float searchTimerFactor = 1;

    internal GuardKind Kind => GuardKinds.Of(currentEnemyType);

    private static OWDataHolder Catalogue => GameManager.Instance.owDataHolder;

    private UpgradeInfoModal? Row => Catalogue.GetUpgradeInfoForEntity(Guards, objectCode, enemyLevel);

    public override void Created()
    {
        (primaryScopeRange, secondaryScopeRange, tertiaryScope) = Kind.Sight;
        shootMissPrecision = 0;
        walkSpeed *= 1 + 0.6f * World.Current.Random.NextSingle();
        objectCode = Kind.Code;
        stealthOffset = Kind.QuietReach;
        searchModeTime = Catalogue.GetSearchTimeForEnemyWithObjectCode(objectCode);
        if (searchModeTime <= 0)
            searchModeTime = SearchWithoutEntry;
        kickDamage = GameManager.Instance.hardLevelSelected
            ? Catalogue.GetHardModeKickDamageForEnemyWithObjectCode(objectCode)
            : Catalogue.GetKickDamageForEnemyWithObjectCode(objectCode);
    }

    /// <summary>Full health and damage for the guard's level.</summary>
    public void GetEnemyInfo()
    {
        if (Row is not { } row)
        {
            Log.Write($"{Node.Name}: the catalogue has no guard \"{objectCode}\"");
            (lives, playerDamage) = (1, 0);
            return;
        }
        bool lastStand = Kind.IsBoss && GameManager.Instance.currentLevelCode == "L10";
        lives = lastStand ? 2 * row.health : row.health;
        playerDamage = row.damage;
    }

    /// <summary>At or below this health the guard walks with a stoop.</summary>
    public int GetLowHealthVaue() => (int)(GetHealthValue() * LowHealth);

    /// <summary>At or below this health the boss flees.</summary>
    public int GetEscapeHealthValue() => GetLowHealthVaue();

    public int GetHealthValue() => Row?.health ?? 1;
}
