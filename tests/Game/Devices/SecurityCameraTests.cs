/*
 * Checks how the security cameras of Level2 see the hero, call guards, and are hacked, shot and
 * restored after a revive or a retry. The constructor plays the level, sends its guards away and
 * marks the talks and the glasses lesson as already triggered, so that a walk sets off only what a
 * test wants. Tests that need one of them clear its triggered flag again. The hero is moved with
 * stage.Walk, usually first to a place out of sight and then into view, and MeetCalled does this
 * for the camera of the lesson and returns the guard it calls.
 */
namespace Velbrand.Tests;

/// <summary>The cameras of the second level, and the lesson about the glasses.</summary>
public sealed class SecurityCameraTests : IDisposable
{
    private readonly MissionStage stage = new();
    private readonly CCCameraController lessons, archive;

    public SecurityCameraTests()
    {
        stage.Play("Level2", 2);
        stage.SendGuardsAway();
        // A talk that began during a walk would get in the way, so each zone counts as used up
        // until a test clears its flag.
        foreach (DialogueTrigger zone in stage.World.FindAll<DialogueTrigger>())
            zone.triggered = true;
        stage.World.FindFirst<ARTutorialTrigger>()!.triggered = true;
        lessons = stage.World.FindAll<CCCameraController>().First(static camera => camera.tutorialCam);
        archive = stage.World.FindAll<CCCameraController>().First(static camera => !camera.tutorialCam);
    }

    private LevelManager Mission => stage.Mission;

    private MainDriver Driver => Mission.mainDriver!;

    public void Dispose() => stage.Dispose();

    [Fact]
    public void It_calls_two_waves_while_it_sees_the_hero_and_forgets_him_when_he_goes()
    {
        // He comes from outside its view, so that the camera has to notice him anew at 455.
        stage.Walk(new(472, 100));
        stage.Walk(new(455, 100));
        Assert.True(archive.playerDetected);
        Assert.True(Driver.detection.incrementDetectionProgress);
        // No wave has come after 1.3 seconds, the first is there after 1.7, and the second after
        // 3.9.
        Watch(1.3f);
        Assert.Equal(0, Mission.numOfCCTVDetects);
        Watch(0.4f);
        Assert.Equal((1, true), (Mission.numOfCCTVDetects, Driver.alarmsTriggered));
        Watch(2.2f);
        Assert.Equal(2, Mission.numOfCCTVDetects);
        stage.Walk(new(472, 100));
        Assert.Equal((false, false), (archive.playerDetected, Driver.detection.incrementDetectionProgress));
    }

    /// <summary>Guards called by the camera are kept from fighting.</summary>
    private void Watch(float seconds)
    {
        // Small frames let the guards be removed right after each one, before they can begin a
        // fight. 1.3 seconds make about 65 of them.
        for (float passed = 0f; passed < seconds; passed += 0.02f)
        {
            stage.World.Frame(0.02f);
            Mission.enemyController.DeleteEnemies();
        }
    }

    [Fact]
    public void A_floor_in_between_hides_him()
    {
        // The floor is 40 wide around 450 and lies 12 above the hero's height, so it covers him at
        // 455, where the camera sees him in the test before.
        var floor = new Node("floor") { Layer = Layers.Ground, Place = new(450, 112) };
        floor.Add<BoxCollider>().Size = new(40, 1);
        stage.Walk(new(472, 100));
        stage.Walk(new(455, 100));
        Assert.False(archive.playerDetected);
    }

    [Fact]
    public void A_shot_camera_counts_once_and_watches_again_after_a_revive()
    {
        Mission.HasActiveCheckPoint = true;
        Mission.objectiveController.addObjective("", 3, ObjectiveType.DestroyCamera, "", "");
        Objective count = Mission.objectiveController.levelObjectives!.Last();
        archive.OnClickedShootButton(archive.Node);
        // Two deadly hits in a row stand for shots that arrive together. Only the first may count
        // for the objective.
        archive.CheckAndDie(10_000);
        archive.CheckAndDie(10_000);
        Assert.Equal((true, false, 1), (archive.isCameraDead, archive.canTrackPlayer, count.completedCount));

        Mission.ReviveObjectsAfterCheckpoint();
        stage.Walk(new(472, 100));
        stage.Walk(new(455, 100));
        Assert.True(archive.playerDetected);
    }

    [Fact]
    public void A_camera_whose_computer_was_hacked_before_the_checkpoint_stays_off_after_a_retry()
    {
        // The order matters: the hack is part of the checkpoint, the destruction after it is not.
        // The retry brings the camera back, but it must come back hacked and not watching.
        archive.hackCompleted(null);
        Mission.SaveCheckpoint(stage.Hero.Place);
        archive.CheckAndDie(1);
        Mission.CreateNewPlayerFromCheckPoint();
        Assert.False(archive.canTrackPlayer);
    }

    [Fact]
    public void The_bar_of_the_glasses_does_one_camera_at_a_time()
    {
        Mission.cameraController!.EnableARMode();
        stage.Wait(0.7f);
        HackController glasses = Mission.cameraController.Node.Get<HackController>()!;
        // Both are asked for without a frame between them, so the second comes while the first is
        // still running and has to be ignored.
        glasses.hackObject(archive.Node.Parent!);
        glasses.hackObject(lessons.Node.Parent!);
        Assert.Equal((true, false), (archive.arHacked, lessons.arHacked));
        Assert.Single(Mission.hackingObjects);
        // The time comes from the camera itself, with half a second to spare, so the test holds if
        // the hack is made longer.
        stage.Wait(archive.GetHackTime() + 0.5f);
        Assert.Equal((1, 0), (Driver.ArModeHackCount, Mission.hackingObjects.Count));
        stage.Wait(1);
        Assert.Equal(CameraController.CameraState.Gameplay, Mission.cameraController.GetState());
        stage.Walk(new(472, 100));
        stage.Walk(new(455, 100));
        Assert.False(archive.playerDetected);
    }

    [Fact]
    public void A_camera_that_a_grenade_destroys_during_its_hack_costs_no_charge()
    {
        Mission.cameraController!.EnableARMode();
        stage.Wait(0.7f);
        Mission.cameraController.Node.Get<HackController>()!.hackObject(archive.Node.Parent!);
        // The camera is destroyed before its hack can end. The hack count has to stay at 0, and
        // the view still has to return to the game.
        archive.CheckAndDie(10_000);
        stage.Wait(archive.GetHackTime() + 1.5f);
        Assert.Equal((0, CameraController.CameraState.Gameplay), (Driver.ArModeHackCount, Mission.cameraController.GetState()));
    }

    [Fact]
    public void A_revive_in_the_middle_of_the_lesson_gives_everything_back()
    {
        Driver.aRTutorial.isTaught = true;
        ARTutorialTrigger zone = stage.World.FindFirst<ARTutorialTrigger>()!;
        Mission.HasActiveCheckPoint = true;
        // The constructor has used up this zone, so it is made ready again before he walks into
        // it.
        zone.triggered = false;
        stage.Walk(new(298.5f, 40));
        Assert.Equal((true, true, false), (zone.triggered, Mission.arTutorialEnabled, Mission.inputController.canEnableMobility));
        Mission.ReviveObjectsAfterCheckpoint();
        // The zone is ready again, the lesson is off and he may move: each of the three values is
        // the reverse of the check before.
        Assert.Equal((false, false, true), (zone.triggered, Mission.arTutorialEnabled, Mission.inputController.canEnableMobility));
        Assert.True(Driver.profileView.Active);
    }

    /// <summary>The lesson about shooting cameras begins when the guard that the camera has called is dead.</summary>
    /// <param name="x">The checkpoint: before the camera, or behind it, with the guard after the hero.</param>
    [Theory]
    [InlineData(264)]
    [InlineData(360)]
    public void Whoever_dies_before_the_lesson_has_ended_is_taught_after_the_retry(float x)
    {
        // This walk reaches the checkpoint, as the next line confirms. The guard is called only
        // afterwards, so the retry goes back to a time before the lesson.
        stage.Walk(new(264, 41));
        Assert.True(Mission.HasActiveCheckPoint);
        MeetCalled();
        stage.Walk(new(x, 41));
        Mission.LevelFailed();
        // The failure screen, where the player chooses to try again
        stage.Wait(5);
        Mission.CreateNewPlayerFromCheckPoint();
        stage.Wait(1);

        // The camera has to call a guard again after the retry, since the lesson about shooting
        // begins only with that guard's death.
        MeetCalled().Die(default);
        stage.Wait(10);
        Assert.True(lessons.shootIcon!.Node.IsShown);
    }

    [Fact]
    public void Whoever_dies_after_the_lesson_is_not_taught_again()
    {
        stage.Walk(new(264, 41));
        MeetCalled().Die(default);
        stage.Wait(10);
        Assert.True(lessons.shootIcon!.Node.IsShown);
        Mission.LevelFailed();
        // The failure screen, where the player chooses to try again
        stage.Wait(5);
        Mission.CreateNewPlayerFromCheckPoint();
        stage.Wait(1);

        stage.Walk(new(312, 40));
        stage.Walk(new(333, 40));
        Assert.True(lessons.playerDetected);
        // The camera sees him but must not send its guard again, as that guard belongs to the
        // lesson.
        stage.Wait(2);
        Assert.Empty(Mission.enemyController.enemiesList);
    }

    /// <summary>The text only says that one bullet is enough.</summary>
    [Fact]
    public void The_camera_of_the_lesson_is_shot_by_whoever_taps_it_too_and_not_only_its_icon()
    {
        MeetCalled().Die(default);
        // Waits up to 20 seconds, but goes on as soon as the lesson offers the shot.
        for (int i = 0; i < 1000 && !lessons.shootIcon!.Node.IsShown; i++)
            stage.Wait(0.02f);
        // The camera has to be in its final place before ToScreen turns the position into a point
        // to tap.
        Mission.cameraController!.Snap();
        stage.Tap(Driver.mainCamera!.ToScreen(lessons.cameraBoxCollider.Bounds.Centre));
        for (int i = 0; i < 1000 && !lessons.isCameraDead; i++)
            stage.Wait(0.02f);
        Assert.True(lessons.isCameraDead);
    }

    /// <summary>The guard was shot in the middle of a leap that ends where somebody else has something to say.</summary>
    [Fact]
    public void Another_talk_that_cuts_off_the_lesson_does_not_protect_the_camera_for_ever()
    {
        EnemyPatrol called = MeetCalled();
        // The guard may die only after the fight has begun, so this waits for it, up to 10
        // seconds.
        for (int i = 0; i < 500 && !Mission.playerController!.IsPlayerInCombatMode; i++)
            stage.World.Frame(0.02f);
        called.Die(default);
        stage.Wait(0.2f);
        // This talk normally depends on a hacked camera. Without that condition it begins as soon
        // as he walks in, and cuts off the lesson that the guard's death has started.
        DialogueTrigger other = stage.Find("z1").Get<DialogueTrigger>()!;
        (other.triggered, other.hackedCamera) = (false, null);
        stage.Walk(new(354.5f, 40));
        Assert.True(other.triggered);

        stage.Walk(new(312, 40));
        stage.Wait(5);
        stage.Walk(new(333, 40));
        Mission.mainDriver!.weaponSelectionScript!.EquipWeapon(Constants.GUN);
        stage.Wait(1);
        Assert.True(lessons.shootIcon!.Node.IsShown);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_hero_praises_his_glasses_only_if_they_have_blinded_the_camera(bool isHacked)
    {
        // Its link to the hacked camera is left in place here, so the zone has to stay untriggered
        // when the camera was shot instead.
        DialogueTrigger praise = stage.Find("z1").Get<DialogueTrigger>()!;
        praise.triggered = false;
        if (isHacked)
            lessons.SetCamStateToHacked();
        else
            lessons.CheckAndDie(1000);
        stage.Walk(new(354.5f, 40));
        Assert.Equal(isHacked, praise.triggered);
    }

    /// <summary>
    /// Walks into view of the lesson's camera and waits up to 500 frames, 10 seconds, for the guard
    /// it calls. Assert.Single fails if none has come or if there is more than one, so callers can
    /// rely on the guard they get.
    /// </summary>
    private EnemyPatrol MeetCalled()
    {
        stage.Walk(new(312, 40));
        stage.Walk(new(333, 40));
        for (int i = 0; i < 500 && Mission.enemyController.enemiesList.Count == 0; i++)
            stage.World.Frame(0.02f);
        return Assert.Single(Mission.enemyController.enemiesList);
    }
}
