namespace Velbrand;

/// <summary>What a quest counts; the numbers stand in saves and in the names of pictures.</summary>
public enum QuesTypes
{
    kGatherIntel = 1,
    kCompletedFirstChapter,
    kCollectAllStarsInChapter1,
    kComplteLevelInHardMode,
    kKillEnemyInStealth,
    kKillEnemy,
    KCollectCollectibles,
    kKillByHackingSentryGun,
    kHackCamera,
    kDummy,
    kHackComputers,
    kBreakSafes,
    kKillUsingAutomaticRifle,
    kThrowGrenades,
    kPlantMines,
    kUpgradeGun,
    kBreakGlass,
    kCollectDoorKey,
    kGatherIntel1300,
    kKillShoeKnifeKill,
    kKillUmbrellaGun,
}
