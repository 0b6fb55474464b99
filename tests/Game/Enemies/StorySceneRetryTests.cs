/*
 * Plays the scenes of the story figures in "Level9" and "Level10" and checks that death, dashes,
 * hits and guards neither break them off for good nor leave the hero stuck. A test usually clears
 * the guards, puts the hero 32 units away, where no scene starts, and then moves him near.
 * `isDeathSequenceStarted` tells that the scene runs. Its end is `isDead` for the professor, while
 * the villain first shows his `shootButton` and waits to be shot. Most tests get the figure from
 * `LeaveAlone`, which must run before a test adds a guard of its own, since it deletes the
 * enemies.
 */
namespace Velbrand.Tests;

/// <summary>The hero dies in the middle of a story character's scene. After the retry the scene can be played to its end.</summary>
public sealed class StorySceneRetryTests
{
    [Theory]
    [InlineData("Level10", 0.1f)]
    [InlineData("Level10", 2)]
    [InlineData("Level10", 8)]
    [InlineData("Level9", 0.2f)]
    [InlineData("Level9", 3)]
    [InlineData("Level9", 40)]
    public void The_scene_begins_anew(string layout, float seconds)
    {
        // The chapter is the number after "Level": "Level10"[5..] is "10", so chapter 10.
        using var stage = new FieldStage(layout, int.Parse(layout[5..], null));
        stage.Wait(1);
        stage.Mission.enemyController.DeleteEnemies();
        // Looks the figure up at each call, so that the checks after the retry read whichever
        // figure is then in the world and not a reference taken before it.
        NarrativeEnemyBehaviour Figure() => stage.World.FindFirst<NarrativeEnemyBehaviour>()!;
        Vector2 place = Figure().Node.Place;
        bool isVillain = Figure().currentEnemyType == EnemyType.kMordecast;
        void Meet()
        {
            // The villain's scene starts from 20 units away, the professor's only close by, here
            // at 3.
            stage.Put(place - new Vector2(isVillain ? 20 : 3, 0));
            stage.WaitFor(() => Figure().isDeathSequenceStarted);
        }
        stage.Put(place - new Vector2(32, 0));
        // Saved before the meeting and out of the scene's reach. Otherwise the retry would set the
        // hero down where the scene starts at once, and the check that it has not started would
        // fail.
        stage.Mission.SaveCheckpoint(stage.Hero.Node.Place);

        Meet();
        // How far the scene has come when he dies, from its first moments to well into it.
        stage.Wait(seconds);
        stage.Hero.CheckAndDie(new(10000) { IgnoresArmour = true });
        stage.WaitFor(() => stage.Mission.HasFailed, 10);
        // The failure screen, where the player chooses to try again
        stage.Wait(5);
        stage.Mission.CreateNewPlayerFromCheckPoint();
        stage.Wait(1);

        // A flag left over from the first scene would let the second `Meet` return without any new
        // scene having started.
        Assert.False(Figure().isDeathSequenceStarted);
        Meet();
        // The two scenes end differently: the villain lives on until he is shot, so his button
        // counts as the end, and for the professor it is `isDead`.
        stage.WaitFor(() => isVillain ? Figure().shootButton!.Node.IsShown : Figure().isDead, 60);
    }

    [Fact]
    public void Whoever_dashes_away_from_the_villain_can_still_shoot_him()
    {
        using var stage = new FieldStage("Level10", 10);
        NarrativeEnemyBehaviour villain = LeaveAlone(stage);
        Vector2 place = villain.Node.Place;
        stage.Put(place - new Vector2(32, 0));

        // Sets the place directly instead of calling `Put`, which would let 0.2 seconds pass. The
        // dash has to begin before the next frame, so that the scene starts while he is already
        // dashing away.
        stage.Hero.Node.Place = place - new Vector2(12, 0);
        stage.Hero.StartDash(-Vector2.UnitX, place - new Vector2(32, 0));
        stage.WaitFor(() => villain.isDeathSequenceStarted && !stage.Hero.isDashing);

        // He has got beyond the 20 units at which the other test meets the villain, so the button
        // has to work from farther off.
        Assert.True(place.X - stage.Hero.Node.Place.X > 26);
        stage.WaitFor(() => villain.shootButton!.Node.IsShown, 60);
        // The button must stay, not just flash up for a frame.
        stage.Wait(0.5f);
        Assert.True(villain.shootButton!.Node.IsShown);
    }

    [Fact]
    public void Whoever_dashes_past_the_villain_turns_round_to_him()
    {
        using var stage = new FieldStage("Level10", 10);
        NarrativeEnemyBehaviour villain = LeaveAlone(stage);
        Vector2 place = villain.Node.Place;
        stage.Put(place - new Vector2(32, 0));

        stage.Hero.Node.Place = place - new Vector2(12, 0);
        // From 12 units left of the villain to 8 units right of him, so the scene starts on one
        // side and he ends on the other.
        stage.Hero.StartDash(Vector2.UnitX, place + new Vector2(8, 0));
        stage.WaitFor(() => villain.isDeathSequenceStarted && !stage.Hero.isDashing);

        Assert.True(stage.Hero.Node.Place.X > place.X);
        stage.Wait(1);
        // The hero now stands to the right, so facing each other means that the villain looks
        // right and the hero left.
        Assert.Equal((true, false), (villain.IsFacingRight, stage.Hero.IsFacingRight));
    }

    /// <summary>"Then shoot", says the villain.</summary>
    [Theory]
    [InlineData("icon", 0.04f)]
    [InlineData("himself", 0.04f)]
    [InlineData("himself", 0.35f)]
    [InlineData("button", 0.04f)]
    public void The_villain_is_shot_by_whatever_shoots_a_guard(string tapped, float seconds)
    {
        using var stage = new MissionStage();
        stage.Play("Level10", 10);
        stage.ReleaseHero();
        stage.SendGuardsAway();
        NarrativeEnemyBehaviour villain = stage.World.FindFirst<NarrativeEnemyBehaviour>()!;
        stage.Walk(villain.Node.Place - new Vector2(20, 0));
        stage.Mission.cameraController!.Snap();
        // At most 3000 steps of 0.02 seconds, which is 60 seconds. Running out does not fail here;
        // the last assertion decides.
        for (int i = 0; i < 3000 && !villain.shootButton!.Node.IsShown; i++)
            stage.Wait(0.02f);

        MainDriver driver = stage.Mission.mainDriver!;
        // The button is tapped as an area of its own. Icon and villain are places in the world
        // that the camera turns into screen points, and only these taps last `seconds`.
        if (tapped == "button")
            stage.Tap(driver.allInOneButton.Node.Get<Area>()!);
        else
            stage.Tap(driver.mainCamera!.ToScreen(tapped == "icon" ? villain.shootButton!.Node.Place : villain.Node.Place + new Vector2(0, 3)), seconds);
        for (int i = 0; i < 500 && !villain.isDead; i++)
            stage.Wait(0.02f);
        Assert.True(villain.isDead);
    }

    [Fact]
    public void A_last_bullet_does_not_keep_the_hero_from_the_professor()
    {
        using var stage = new FieldStage("Level9", 9);
        NarrativeEnemyBehaviour professor = LeaveAlone(stage);
        stage.Put(professor.Node.Place - new Vector2(3, 0));
        stage.WaitFor(() => professor.isDeathSequenceStarted);

        // A hit he survives, but which makes him stagger in the middle of the scene.
        stage.Hero.CheckAndDie(new(10) { Staggers = true });

        stage.WaitFor(() => professor.isDead, 60);
        // The scene has ended, and it must also have given the controls back despite the stagger.
        Assert.True(stage.Hero.CanPlayerMoveUsingJoystick());
    }

    /// <summary>A robotic arm reaches him on his way to the knots, or while he opens them.</summary>
    [Theory]
    [InlineData(0.1f)]
    [InlineData(1)]
    public void Whoever_is_struck_down_beside_the_professor_begins_anew(float after)
    {
        using var stage = new FieldStage("Level9", 9);
        NarrativeEnemyBehaviour professor = LeaveAlone(stage);
        stage.Put(professor.Node.Place - new Vector2(3, 0));
        stage.WaitFor(() => stage.Hero.deed is Untying);
        stage.Wait(after);
        // Makes sure that the blow below still falls while he is untying; otherwise the test would
        // prove nothing.
        Assert.IsType<Untying>(stage.Hero.deed);

        EnemyPatrol guard = LoneGuard.Put(stage.Mission, professor.Node.Place + new Vector2(14, 0), template: "Thessin");
        // The blow is called directly, so it does not depend on when the guard would strike. The
        // guard dies right after it and cannot disturb the second attempt.
        stage.Hero.PunchedByThessinRoboticArm(guard, stage.Hero.Node.Position, 0);
        stage.Hero.GetUpWithDelay(1);
        guard.Die(default);

        stage.WaitFor(() => professor.isDead, 60);
        // `isDead` alone is not enough: the hero must be able to walk again too, within ten
        // seconds.
        stage.WaitFor(() => stage.Hero.CanPlayerMoveUsingJoystick(), 10);
    }

    [Fact]
    public void Whoever_runs_on_to_a_checkpoint_has_found_the_professor()
    {
        using var stage = new FieldStage("Level9", 9);
        NarrativeEnemyBehaviour professor = LeaveAlone(stage);
        stage.Put(professor.Node.Place - new Vector2(3, 0));
        stage.WaitFor(() => professor.isDead, 60);

        // `Put` lets 0.2 seconds pass, enough for the checkpoint to notice him.
        stage.Put(stage.World.FindAll<MissionCheckPoint>().Find(static point => point.Node.Name == "cp6")!.Node.Place);
        Assert.True(stage.Mission.HasActiveCheckPoint);
        stage.Wait(20);
        stage.Mission.CreateNewPlayerFromCheckPoint();

        // Read after the retry, so the rescue must have outlasted the return to the checkpoint.
        // `Single` also fails if the level has no such objective or several.
        Objective found = stage.Mission.objectiveController.levelObjectives!.Single(static one => one.objectiveType == ObjectiveType.kRescueProfessor);
        Assert.True(found.IsDone);
    }

    [Fact]
    public void A_guard_who_gives_up_his_search_does_not_silence_the_professors_scene()
    {
        using var stage = new FieldStage("Level9", 9);
        NarrativeEnemyBehaviour professor = LeaveAlone(stage);
        // He stands in the empty field, far from the professor, so he can affect the scene only
        // through what they share, such as the music.
        EnemyPatrol guard = stage.Guard(20);
        stage.Put(professor.Node.Place - new Vector2(32, 0));
        guard.SetEnemyState(EnemyState.Search);
        // Uses up part of the search beforehand, so that its end falls into the scene.
        stage.Wait(6);
        stage.Put(professor.Node.Place - new Vector2(3, 0));

        stage.WaitFor(() => guard.currentState == EnemyState.NormalWalk, 15);

        // Confirms that the scene is still running when the guard gives up; only then does the
        // check of the music mean anything.
        Assert.True(professor.isDeathSequenceStarted && !professor.isDead);
        Assert.True(AudioSources.Instance.music[2].IsPlaying);
    }

    /// <summary>Without the guards nothing disturbs the figure's scene.</summary>
    private static NarrativeEnemyBehaviour LeaveAlone(FieldStage stage)
    {
        // The enemies are deleted only after the mission has run for a second. The figure is not
        // deleted with them, as the search afterwards still finds it.
        stage.Wait(1);
        stage.Mission.enemyController.DeleteEnemies();
        return stage.World.FindFirst<NarrativeEnemyBehaviour>()!;
    }
}
