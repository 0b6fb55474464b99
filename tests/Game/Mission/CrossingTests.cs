/*
 * Checks what the hero keeps when the first part of level 7 gives way to the second, and how the
 * truck between them behaves. The tests of what is kept go through Leave, which sets telling
 * numbers, makes the crossing and only then hurts the hero, so the state that was carried over can
 * be told from the live one. Restart comes between two missions where the state has to survive the
 * end of the program. The truck tests walk the hero to it and read its doors or
 * levelSession.crossing, which is set once the crossing is made.
 */
namespace Velbrand.Tests;

/// <summary>From the first part of level 7 into the second.</summary>
public sealed class CrossingTests : IDisposable
{
    private readonly MissionStage stage = new();

    public void Dispose() => stage.Dispose();

    /// <summary>
    /// Read from the current mission on each use, so it follows the stage when Play starts another
    /// one.
    /// </summary>
    private PlayerControl Hero => stage.Mission.playerController!;

    private ArmoryModel Rifle => stage.Player.selectedArmories.Single(static weapon => weapon.objectCode == Constants.AUTOMATIC_RIFFLE);

    [Theory]
    [InlineData(false)]
    [InlineData(true)] // the program ends in between
    public void He_takes_along_what_he_has_and_what_he_has_done(bool isClosed)
    {
        Leave();
        if (isClosed)
            stage.Restart();
        stage.Play("Level7_2", 7);

        // GetPlayerLifes counts the armour too, so it is taken off: 376 - 55 = 321. The hit of
        // 5000 that Leave lands after the crossing must not show here.
        Assert.Equal((321, 55), (Hero.GetPlayerLifes() - Hero.armorPoints, Hero.armorPoints));
        Assert.Equal((3, Constants.AUTOMATIC_RIFFLE), (Rifle.ammoCount, Hero.selectedWeapon));
        LevelManager mission = stage.Mission;
        Assert.Equal((4, 2, 1, 100), (mission.enemiesKilled, mission.stealthKills, mission.playerDeathCount, mission.mainDriver!.collectedIntel));
        // Leave moves gamePlayTime back by 60, and that time has to count on in the second part.
        // The spare second is for what the test itself takes.
        Assert.InRange(mission.levelCompletionTime, 60, 61);
        Assert.Equal(1, mission.objectiveController.levelObjectives!.Single(static one => one.objectiveType == ObjectiveType.kGatherIntel).completedCount);
        Assert.True(mission.mainDriver.alarmsTriggered);
    }

    [Fact]
    public void The_second_part_begins_with_a_checkpoint_and_ends_there()
    {
        Leave();
        stage.Play("Level7_2", 7);
        Vector2 start = stage.Hero.Place;
        // Five units away, so that standing at the start again proves a return and not that he
        // never moved.
        stage.Walk(start + new Vector2(5, 0));
        stage.Mission.LevelFailed();
        stage.Mission.CreateNewPlayerFromCheckPoint();
        Assert.Equal(start, stage.Hero.Place);
        int hint = stage.Mission.objectiveController.currentObjectiveIndex;

        stage.Restart();
        stage.Play("Level7_2", 7, isResumed: true);
        Assert.Equal(start, stage.Hero.Place);
        // Both numbers were set in the first part, so the checkpoint of the second has to hold
        // them as well.
        Assert.Equal((4, 100), (stage.Mission.enemiesKilled, stage.Mission.mainDriver!.collectedIntel));
        Assert.Equal(hint, stage.Mission.objectiveController.currentObjectiveIndex);
    }

    [Fact]
    public void The_second_part_begins_where_it_does_even_if_the_place_in_the_file_is_damaged()
    {
        Leave();
        stage.Play("Level7_2", 7);
        Vector2 start = stage.Hero.Place;
        // The spoilt place is written before the restart, so the resumed mission meets -900 in the
        // file and has to find the start without it.
        stage.Player.levelSession.place.Y = -900;
        ReloadLevelSession.SaveToFile(stage.Player.levelSession);
        stage.Restart();
        stage.Play("Level7_2", 7, isResumed: true);
        Assert.Equal(0, Vector2.Distance(start, stage.Hero.Place), 0.5f);
    }

    [Fact]
    public void No_other_chapter_begins_with_what_he_had()
    {
        Leave();
        stage.Play("Level8", 8);
        // Level 8 gives him the health of the master values, not the 321 that Leave set.
        Assert.Equal(stage.Manager.owDataHolder.masterValues!.playerHealth, Hero.GetPlayerLifes() - Hero.armorPoints);
    }

    [Fact]
    public void A_restart_while_the_truck_starts_stays_in_the_first_part()
    {
        stage.Play("Level7_1", 7);
        // The restart has to come first: the truck's late call to LoadExtendedLevel then finds a
        // mission that is starting over, and must record no crossing.
        stage.Manager.RestartMission();
        stage.Mission.LoadExtendedLevel();
        Assert.Null(stage.Player.levelSession.crossing);
    }

    [Fact]
    public void Whoever_walks_up_to_the_truck_gets_in_and_its_doors_shut()
    {
        stage.Play("Level7_1", 7);
        stage.SendGuardsAway();
        Node door = stage.World.Find("truck_portal")!.Find("door_left")!;
        // A Vector3 is copied by value, so this keeps the open position while the door turns.
        Vector3 open = door.LocalRotation;
        stage.Walk(new(698, 11));
        stage.Wait(1.2f);
        Assert.True(Hero.playerInsiderElevator);
        Assert.NotEqual(open, door.LocalRotation);

        // Something still kills him: for his next try it stands open.
        Kill();
        stage.Wait(0.2f);
        Assert.Equal(open, door.LocalRotation);
    }

    [Fact]
    public void The_truck_waits_for_a_hero_who_died_as_it_started()
    {
        stage.Play("Level7_1", 7);
        stage.SendGuardsAway();
        // The checkpoint lies 58 units before the truck, so the new hero has to walk up to it
        // again.
        stage.Mission.SaveCheckpoint(new(640, 10));
        var truck = new Vector2(698, 11);
        stage.Walk(truck);
        stage.Wait(1.7f);
        // The controls are gone, which shows that the truck had begun to start before he is
        // killed.
        Assert.False(DialogueController.instance!.isHUDActive);
        Kill();
        stage.Wait(1);
        stage.Mission.CreateNewPlayerFromCheckPoint();
        stage.Walk(truck);
        stage.Wait(2.5f);
        Assert.NotNull(stage.Player.levelSession.crossing);
    }

    /// <summary>In the first part there is an office with a computer, too, and whoever was sent there found no card.</summary>
    [Fact]
    public void The_mentor_asks_for_the_cards_only_where_they_are()
    {
        stage.Play("Level7_1", 7);
        // With the stealth kill done, the next objective shows what the mentor would ask for: in
        // this part the alarm, not the cards.
        stage.Mission.objectiveController.UpdateObjective(ObjectiveType.StealthKill);
        Assert.Equal(ObjectiveType.DonotTriggerAlarm, stage.Mission.objectiveController.Next!.objectiveType);

        stage.Play("Level7_2", 7);
        Assert.Equal(ObjectiveType.kGatherIntel, stage.Mission.objectiveController.Next!.objectiveType);
    }

    /// <summary>Now and then, his armour lets a hit miss him.</summary>
    private void Kill()
    {
        // One hit may miss, so it strikes until he is dead. It returns only if he can die.
        while (!Hero.isDead)
            Hero.CheckAndDie(new(5000) { IgnoresArmour = true });
    }

    /// <summary>
    /// Plays the first part up to the crossing, with values that a fresh mission would hardly show
    /// by chance. All of them must be set before LoadExtendedLevel, which takes them along; what
    /// happens to the hero after it must not count.
    /// </summary>
    private void Leave()
    {
        stage.Play("Level7_1", 7);
        LevelManager mission = stage.Mission;
        (Hero.lifes, Hero.armorPoints) = (321, 55);
        (Rifle.ammoCount, Rifle.usedAmmoCount) = (3, 9);
        (mission.enemiesKilled, mission.stealthKills, mission.playerDeathCount, mission.mainDriver!.collectedIntel) = (4, 2, 1, 100);
        mission.mainDriver.weaponSelectionScript!.EquipWeapon(Constants.AUTOMATIC_RIFFLE);
        mission.gamePlayTime -= 60;
        mission.mainDriver.alarmsTriggered = true;
        mission.objectiveController.UpdateObjective(ObjectiveType.kGatherIntel);
        mission.LoadExtendedLevel();
        // A guard has shot at him before the doors were closed.
        Hero.CheckAndDie(new(5000));
    }
}
