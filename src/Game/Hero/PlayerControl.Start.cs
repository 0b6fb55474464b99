/*
 * Sets the hero up in his first frame: he registers with the mission, gets health, armour and
 * boots according to the level, and then has his used ammunition counted. A mission resumed from a
 * save point skips SetUpHealth, because the restored values would be overwritten.
 */
namespace Velbrand;

// How the hero begins a mission.
public sealed partial class PlayerControl
{
    /// <summary>Health of a beginner in the first chapter.</summary>
    private const int FirstHealth = 300;

    private static bool IsFirstLesson => Player.currentLevel == "L1" && !Game.hardLevelSelected;

    /// <summary>The developer's switch: nothing hurts the hero, and shots cost nothing.</summary>
    internal static bool HasFreeHand => Player.userInfo is { cheatStatus: true };

    public override void FirstFrame()
    {
        // A controller that is already registered stays; without a mission nothing happens.
        Mission?.playerController ??= this;
        // A resumed mission restores the hero's health itself.
        if (!Game.ReloadGameplayFromSavePoint)
            SetUpHealth();
        enableCombatTimer = !IsFirstLesson;
        HeroParent = Node.Parent;
        if (Player.selectedArmories is null or [])
            UpdateHandActionIconInHud();
        reviveAvailable = Game.levelStates.LevelType == LOADED_LEVEL_TYPE.CAMPAIGN_MANUAL_LEVEL;
        UpadateUsedAmmoCountForLevel();
    }

    private void SetUpHealth()
    {
        MainDriver? driver = Mission?.mainDriver;
        // Without master values totalLives keeps the value it had.
        totalLives = Game.owDataHolder.masterValues?.playerHealth ?? totalLives;
        lifes = Game.extenedGamePlayLevel ? Game.lv7PlayerHealth : totalLives;
        shootLearned = true;
        if (Player.currentLevel == "L1")
        {
            if (IsFirstLesson)
            {
                // Replaces only the current health; totalLives keeps the value chosen above.
                lifes = FirstHealth;
                HasJumpBoots = shootLearned = false;
            }
            driver?.playerArmor?.Active = false;
        }
        else if (Player.currentLevel == "L2")
        {
            armorPoints = 0;
            HasJumpBoots = true;
            // The right side runs only if both the driver and its playerArmor exist. Without
            // playerArmor, armorUnlocked keeps its value.
            driver?.playerArmor?.Active = driver.armorUnlocked = false;
        }
        else
        {
            // The extended game brings its own armour. Otherwise the level data decides, and a
            // missing entry means 0.
            armorPoints = Game.extenedGamePlayLevel ? Game.lv7PlayerArmor : LevelDataOf(Constants.ARMOR)?.damage ?? 0;
            AddArmorToPlayer();
            driver?.armorUnlocked = true;
        }
        // Comes last, when lifes, totalLives and armorPoints have their starting values.
        Health.SetUpBar();
    }
}
