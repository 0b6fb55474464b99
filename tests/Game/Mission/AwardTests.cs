/*
 * Checks that deeds in a mission are counted for the right award, and that a finished award is
 * saved and announced. The tests play a level, trigger deeds by calling the game objects directly,
 * and read the counters from the quest list of the player's session through CountOf.
 * QuestManager.Count is called directly only where the counting itself is under test.
 */
namespace Velbrand.Tests;

public sealed class AwardTests : IDisposable
{
    private readonly MissionStage stage = new();

    public void Dispose() => stage.Dispose();

    [Fact]
    public void Whatever_he_does_counts_for_its_award()
    {
        stage.Play("Level5", 5);
        stage.SendGuardsAway();
        PlayerControl hero = stage.Mission.playerController!;
        CCCameraController camera = stage.World.FindFirst<CCCameraController>()!;
        (QuesTypes Award, Action Deed)[] deeds =
        [
            (QuesTypes.kHackCamera, () => { camera.PerformArHack(); stage.Wait(camera.GetHackTime() + 0.1f); }),
            (QuesTypes.kHackComputers, () => stage.World.FindFirst<SecurityRoom>()!.OnHackDidComplted(withAnimation: false)),
            (QuesTypes.kBreakSafes, () => stage.World.FindFirst<CollectibleSafe>()!.HandleCallback()),
            (QuesTypes.kBreakGlass, () => stage.World.FindFirst<GlassScattering>()!.TentativeCollisionCheck(1)),
            (QuesTypes.kCollectDoorKey, () => hero.AddKeys(1)),
            (QuesTypes.KCollectCollectibles, () => stage.World.FindFirst<CollectibleObject>()!.FinishCollectAnimation()),
            (QuesTypes.kThrowGrenades, () => Throw(hero, Constants.GRENADE)),
            (QuesTypes.kPlantMines, () => Throw(hero, Constants.CUFFLINK_MINE)),
        ];
        // Each deed must raise its own counter by exactly one. The award stands in both tuples so
        // that a failure says which one it was.
        foreach ((QuesTypes award, Action deed) in deeds)
        {
            int before = CountOf(award);
            deed();
            Assert.Equal((award, before + 1), (award, CountOf(award)));
        }
    }

    [Theory]
    [InlineData(Constants.AUTOMATIC_RIFFLE, QuesTypes.kKillUsingAutomaticRifle)]
    [InlineData(Constants.UMBRELLAGUN, QuesTypes.kKillUmbrellaGun)]
    [InlineData(Constants.SHOE_KNIFE, QuesTypes.kKillShoeKnifeKill)]
    public void A_weapon_counts_only_for_guards_it_killed(string weapon, QuesTypes award)
    {
        stage.Play("Level2", 2);
        stage.Wait(1);
        // Copied into an array before anybody dies, since the condition would otherwise be
        // evaluated again on guards who have changed.
        EnemyPatrol[] guards = stage.Mission.enemyController.enemiesList.Where(static guard => !guard.isEnemyDied).Take(3).ToArray();
        PlayerControl hero = stage.Mission.playerController!;
        // The weapon stays noted as used during all three deaths. Only the first guard dies of a
        // wound from it; the prop and the laser kill the others, so three guards count as killed
        // but one for the weapon.
        hero.usedWeapon = weapon;
        guards[0].CheckAndDie(hero.WoundWith(weapon, 10_000));
        guards[1].HitByShootProp();
        guards[2].PerformLaserDeath();
        Assert.Equal((3, 1), (CountOf(QuesTypes.kKillEnemy), CountOf(award)));
        // Whom the story kills is not the hero's, but dead in the report.
        stage.Mission.enemyController.BlowAllEnemiesInLevel();
        Assert.Equal((3, stage.Mission.GuardsInAll), (CountOf(QuesTypes.kKillEnemy), stage.Mission.enemiesKilled));
    }

    [Fact]
    public void A_finished_award_is_announced_once_and_saved()
    {
        stage.Play("Level2", 2);
        // Twelve panes against a goal of five: the counter has to stop at five instead of running
        // on.
        for (int i = 0; i < 12; i++)
            QuestManager.Count(QuesTypes.kBreakGlass);
        stage.Wait(0.04f);
        QuestModal saved = GameSession.LoadFromFile().questsList.Find(static quest => quest.questType == (int)QuesTypes.kBreakGlass)!;
        // Finishing an award does not collect its reward, so the two flags differ in the saved
        // file.
        Assert.Equal((5, true, false), (saved.currentCount, saved.isCompleted, saved.rewardsCollected));
        // Finishes a second award in a single call, before the first banner has run its course, so
        // the two have to wait for each other.
        QuestManager.Count(QuesTypes.kHackCamera, 3);
        List<string> told = [];
        // Looks every 0.1 seconds for 8 seconds, long enough for both banners. Never more than one
        // may exist at a time, and they must come in the order in which the awards were finished.
        for (int i = 0; i < 80; i++)
        {
            stage.Wait(0.1f);
            foreach (QuestPopUp banner in stage.World.FindAll<QuestPopUp>().Where(banner => !told.Contains(banner.questDescription.Text)))
                told.Add(banner.questDescription.Text);
            Assert.InRange(stage.World.FindAll<QuestPopUp>().Count, 0, 1);
        }
        Assert.Equal(["BREAK 5 PANES OF GLASS.", "HACK 3 CAMERAS."], told);
    }

    /// <summary>
    /// An award that is not yet in the list counts as zero, so the first deed can be compared like
    /// later ones.
    /// </summary>
    private int CountOf(QuesTypes award) => stage.Player.gameSession!.questsList.Find(quest => quest.questType == (int)award)?.currentCount ?? 0;

    /// <summary>
    /// Gives the hero a throwing action aimed at his own position and then triggers the release by
    /// hand, so no animation has to play. The selected weapon decides whether a grenade or a mine
    /// is counted.
    /// </summary>
    private static void Throw(PlayerControl hero, string weapon)
    {
        hero.selectedWeapon = weapon;
        hero.Do(new Throwing(hero, hero.Node.Position));
        hero.ThrowCufflinkMine();
    }
}
