/*
 * Checks the course of a mission: what the hero starts with, how guards, ladders and lifts are set
 * up, and what a win, a defeat and a revival change in the mission and in the player's session.
 * Tests load a level with stage.Play, act through the mission's own methods and let time run with
 * Wait. Several walk to (166, 41) in Level1 first, which makes that the checkpoint; whatever
 * happens between that step and CreateNewPlayerFromCheckPoint is what the revival has to undo.
 */
namespace Velbrand.Tests;

/// <summary>How missions begin and end.</summary>
public sealed class LevelManagerTests : IDisposable
{
    private readonly MissionStage stage = new();

    public void Dispose() => stage.Dispose();

    [Fact]
    public void The_first_chapter_starts_unarmed_and_the_others_with_their_own_weapons()
    {
        // A weapon is put in first, so that the empty list below shows that starting the level
        // took it away.
        stage.Player.selectedArmories = [stage.Manager.owDataHolder.GetArmory("o90")!];
        stage.Play("Level1", 1);
        Assert.Empty(stage.Player.selectedArmories);

        stage.Play("Level4", 4);
        Assert.Equal(["o59", "o61", "o88", "o89"], stage.Player.selectedArmories.Select(weapon => weapon.objectCode).Order());
    }

    [Theory]
    [InlineData("Level99")]
    [InlineData("../Level1")]
    public void A_level_that_is_not_there_leads_back_to_the_menu(string layout)
    {
        // Only the layout name is set and the scene is loaded directly, without stage.Play. One
        // name has no layout, the other points out of the folder; both have to end in the menu
        // within 8 seconds.
        stage.Manager.CurrentBaseName = layout;
        stage.World.Scenes.Load(SceneNames.Mission);
        stage.Wait(8);
        Assert.Equal(SceneNames.MainMenu, stage.World.Scenes.Active.Name);
    }

    [Fact]
    public void Guards_who_are_far_away_sleep_until_he_comes_near()
    {
        stage.Play("Level4", 4);
        stage.Wait(1);
        List<EnemyPatrol> guards = stage.Mission.enemyController.enemiesList;
        EnemyPatrol far = guards.MaxBy(guard => Vector2.Distance(guard.Node.Place, stage.Hero.Place))!;
        Assert.False(far.On);
        Assert.Contains(guards, static guard => guard.On);
        // Forty above the guard, so the hero is near him without standing on him.
        stage.Walk(far.Node.Place + new Vector2(0, 40));
        stage.Wait(3);
        Assert.True(far.On);
    }

    [Fact]
    public void Ladders_get_their_foot_and_lifts_their_cabin()
    {
        stage.Play("Level2", 2);
        foreach (LadderController ladder in stage.World.FindAll<LadderController>())
        {
            (Vector2 foot, Vector2 first) = (ladder.ladderStopsList[0].Node.Place, ladder.ladderStopsList[1].Node.Place);
            // The foot belongs straight below the first real stop, 29 lower: a stop at y = 50 has
            // its foot at y = 21.
            Assert.Equal((first.X, first.Y - 29), (foot.X, foot.Y));
        }
        // Equality checks both directions: a lift whose first stop is a staircase has no cabin,
        // and any other lift has one.
        Assert.All(stage.World.FindAll<Elevator>(), static lift => Assert.Equal(lift.stops[0].isStaircase, lift.ElevatorBox is null));
    }

    [Fact]
    public void A_success_opens_the_next_level_and_never_takes_stars_away()
    {
        stage.Play("Level1", 1);
        stage.Mission.objectiveController.levelStars = 2;
        stage.Mission.MissionAchieved();
        stage.Play("Level1", 1);
        stage.Mission.objectiveController.levelStars = 1;
        stage.Mission.MissionAchieved();

        // Single also makes sure that both wins went into one episode. L1 keeps the 2 stars of the
        // first win although the second brought 1, and L2 is unlocked with 0 stars without having
        // been played.
        List<LevelModel> levels = stage.Player.gameSession!.episodeData.Single().AllLevels;
        Assert.Equal([("L1", 2, true), ("L2", 0, true)], levels.Select(level => (level.objectCode, level.stars, level.levelUnlocked)));
        Assert.Equal(1, stage.Player.gameSession.highestLevel);
    }

    [Fact]
    public void A_hero_who_has_lost_cannot_win_until_he_is_revived()
    {
        stage.Play("Level1", 1);
        stage.Walk(new Vector2(166, 41));
        stage.Mission.LevelFailed();
        stage.Mission.MissionAchieved();
        Assert.Empty(stage.Player.gameSession!.episodeData);

        // Moves him off the checkpoint; otherwise the place checked after the revival could simply
        // be where he already stood.
        stage.Walk(new Vector2(200, 60));
        // Read after the defeat, so the one retry that is missing later was spent by the revival
        // itself.
        int retries = stage.Player.gameSession.LevelRetryCount;
        stage.Mission.CreateNewPlayerFromCheckPoint();
        Assert.Equal((new Vector2(166, 41), retries - 1), (stage.Hero.Place, stage.Player.gameSession.LevelRetryCount));
        stage.Mission.MissionAchieved();
        Assert.NotEmpty(stage.Player.gameSession.episodeData);
    }

    [Fact]
    public void Revived_he_hears_the_level_again_and_no_more_of_his_defeat()
    {
        stage.World.Clips = new(ContentFolder.Find());
        _ = AudioSources.Instance; // from now on each scene brings its sounds
        stage.Play("Level2", 2);
        stage.Mission.mainDriver!.PlayLevelSounds();
        // Taken once the level sounds have been started, so the revival returns to a moment at
        // which they belong to the scene.
        stage.Mission.TakeSnapshot();
        stage.Wait(2);
        string[] before = Loops();
        // The expected names come first in Superset: these three loops must be playing, and others
        // may play too.
        Assert.Superset(new HashSet<string> { "music_gameplay", "sfx_computer_loop_idle", "sfx_factory_ambience" }, before.ToHashSet());
        stage.Mission.mainDriver.ShowMissionFailed();
        stage.Wait(1);
        Assert.Equal((0, true), (Loops().Length, AudioSources.Instance.uiAudio[2].IsPlaying));
        stage.Mission.CreateNewPlayerFromCheckPoint();
        stage.Wait(2);
        Assert.Equal(before, Loops());
        Assert.False(AudioSources.Instance.uiAudio[2].IsPlaying);

        // Lists the clips that loop and are playing right now. The ordinal sort lets two results
        // be compared item by item, and a clip that plays twice is listed twice.
        string[] Loops() => [.. stage.World.FindAll<SoundSource>().Where(static source => source is { Loop: true, IsPlaying: true })
            .Select(static source => source.Clip!.Name).Order(StringComparer.Ordinal)];
    }

    [Fact]
    public void A_hero_who_falls_out_of_the_world_may_try_again()
    {
        stage.Play("Level1", 1);
        stage.SendGuardsAway();
        var checkpoint = new Vector2(166, 41);
        stage.Walk(checkpoint);
        stage.ReleaseHero();
        stage.Walk(new Vector2(166, -15));
        stage.Wait(1);
        Assert.True(stage.Mission.missionCompleted);
        // The lower bound matters as well: once the mission is lost he must not go on falling
        // without end.
        Assert.InRange(stage.Hero.Place.Y, -40, -15);

        stage.Mission.CreateNewPlayerFromCheckPoint();
        stage.Wait(1);
        Assert.Equal(checkpoint.X, stage.Hero.Place.X, 0.5f);
        // A second of game time has passed since the revival, so he may have settled a little
        // around the checkpoint's height of 41.
        Assert.InRange(stage.Hero.Place.Y, 39, 42);
    }

    [Fact]
    public void What_was_achieved_after_the_checkpoint_has_to_be_done_again()
    {
        stage.Play("Level1", 1);
        ObjectiveController objectives = stage.Mission.objectiveController;
        Objective kills = objectives.levelObjectives!.Single(static objective => objective.objectiveType == ObjectiveType.StealthKill);
        // With a total of 2, the kill before the checkpoint leaves the objective open and the one
        // after it completes it and earns the star.
        kills.totalCount = 2;
        objectives.UpdateObjective(ObjectiveType.StealthKill);
        // No guard dies in this test, so the mission's own counter is kept in step with the
        // objective by hand.
        stage.Mission.stealthKills = 1;
        stage.Walk(new Vector2(166, 41));
        objectives.UpdateObjective(ObjectiveType.StealthKill);
        stage.Mission.stealthKills = 2;
        Assert.Equal((2, 1), (kills.completedCount, objectives.levelStars));

        stage.Mission.CreateNewPlayerFromCheckPoint();
        // Back to the checkpoint: the objective falls from 2 to 1, the star it had earned is taken
        // away, and the kill counter falls from 2 to 1. No time passes before the check.
        Assert.Equal((1, 0, 1), (kills.completedCount, objectives.levelStars, stage.Mission.stealthKills));
    }

    [Fact]
    public void A_guard_killed_quietly_once_more_after_a_retry_counts_on_the_panel_too()
    {
        stage.Play("Level1", 1);
        stage.Wait(0.5f);
        EnemyPatrol guard = stage.Mission.enemyController.enemiesList.Find(static guard => guard.id == 3)!;
        stage.Walk(new Vector2(166, 41));
        guard.Die(new() { IsQuiet = true });
        stage.Mission.CreateNewPlayerFromCheckPoint();
        stage.Wait(0.5f);
        // The same guard object is used before and after the retry, so the revival has to bring
        // this one back to life and not merely put another in his place.
        Assert.False(guard.isEnemyDied);
        guard.Die(new() { IsQuiet = true });
        // He was killed twice, but the retry took back the first kill, so the panel says 1 and not
        // 2.
        Assert.Equal("1/2", stage.Mission.mainDriver!.objectives.dalmerHint2.Text);
    }

    [Fact]
    public void The_panel_counts_each_quiet_kill_at_once_and_no_more_than_it_asks_for()
    {
        stage.Play("Level3", 3);
        stage.Wait(1);
        // ToArray picks the six guards at once, so the list may change as they die. The Select is
        // lazy: each guard dies only when the assertion below asks for the next text, which is
        // read right after the kill with no time passing.
        IEnumerable<string> counts = stage.Mission.enemyController.enemiesList.Take(6).ToArray().Select(guard =>
        {
            guard.Die(new() { IsQuiet = true });
            return stage.Mission.mainDriver!.objectives.dalmerHint2.Text;
        });
        Assert.Equal(["1/5", "2/5", "3/5", "4/5", "5/5", "5/5"], counts);
    }

    [Fact]
    public void He_comes_back_into_a_room_that_he_can_see()
    {
        stage.Play("Level3", 3);
        stage.SendGuardsAway();
        MissionCheckPoint checkpoint = stage.World.FindAll<MissionCheckPoint>().First(static point => !point.indicator);
        stage.Walk(checkpoint.Node.Place);
        DarkRoomBehaviour room = stage.World.RoomAt(stage.Hero.Place)!.Node.Get<DarkRoomBehaviour>()!;
        stage.Wait(2);
        // The room has to be lit before the defeat, or the same check at the end would prove
        // nothing about the revival.
        Assert.False(room.IsDarkRoomEnabled());

        stage.Mission.LevelFailed();
        stage.Wait(4);
        stage.Mission.CreateNewPlayerFromCheckPoint();
        stage.Wait(2);
        Assert.False(room.IsDarkRoomEnabled());
    }

    [Fact]
    public void What_he_found_learned_and_heard_after_the_checkpoint_is_gone_with_his_defeat()
    {
        stage.Play("Level1", 1);
        stage.Walk(new Vector2(166, 41));
        PlayerControl hero = stage.Mission.playerController!;
        MainDriver driver = stage.Mission.mainDriver!;
        stage.Player.selectedArmories.Add(stage.Manager.owDataHolder.GetArmory(Constants.KNIFE)!);
        driver.weaponSelectionScript!.AddNewWeapon(Constants.KNIFE);
        stage.Mission.objectiveController.UpdateObjective(stage.Mission.objectiveController.levelObjectives![0].objectiveType);
        stage.Wait(1.5f);
        string later = driver.objectives.dalmerHint.Text;
        Assert.Equal(WeaponType.Knife, hero.weaponType);
        DialogueController.instance!.DisplayDialogue(2);

        // The hit equals the life he has left, just enough to kill him. The dialogue must close in
        // the same call, before any time passes.
        hero.CheckAndDie(new(hero.GetPlayerLifes()));
        Assert.False(DialogueController.instance.displaying);
        stage.Wait(4);
        stage.Mission.CreateNewPlayerFromCheckPoint();
        Assert.Equal((WeaponType.HandAction, "GoToIdle"), (hero.weaponType, hero.Animator.State));
        Assert.NotEqual(later, driver.objectives.dalmerHint.Text);
    }

    /// <summary>
    /// A full part is 150. A health of exactly 150 gets no mark, since none is set at the end of
    /// the bar; 151 gets one at 150/151, and 450 gets two, at 1/3 and 2/3.
    /// </summary>
    [Theory]
    [InlineData(150, new float[] { })]
    [InlineData(151, new[] { 150f / 151 })]
    [InlineData(300, new[] { 0.5f })]
    [InlineData(450, new[] { 1f / 3, 2f / 3 })]
    public void Health_bars_are_divided_after_each_full_part(float health, float[] shares)
    {
        stage.Play("Level1", 1);
        var bar = new Node("bar");
        stage.Mission.PartitionHealthBar(health, bar, 33);
        // Turns each position back into a share of the bar, which starts at x = -1.23 and is 2.43
        // wide. A mark at -0.015 gives 1.215 / 2.43 = 0.5, as expected for a health of 300.
        Assert.Equal(shares, bar.Children.Select(mark => MathF.Round((mark.LocalPosition.X + 1.23f) / 2.43f, 5)), (a, b) => MathF.Abs(a - b) < 1e-4f);
    }
}
