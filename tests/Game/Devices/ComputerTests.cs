/*
 * Plays real levels and follows a SecurityRoom, the computer, through a hack: begun, broken off,
 * completed, undone by a retry or restored in a resumed mission. Open starts the level, clears it
 * of guards and picks the computer by its position. A test then walks the hero there, calls
 * OnEventTriggered and waits for the computer's hack time. Tests about the consequences call
 * OnHackAnimCompleted directly, or HackComputerForRelaunch for a resumed mission. Mission and Hero
 * are read from the stage at each use, because restarts exchange what lies behind them.
 */
namespace Velbrand.Tests;

/// <summary>Computers that the hero hacks on foot.</summary>
public sealed class ComputerTests : IDisposable
{
    private readonly MissionStage stage = new();

    private LevelManager Mission => stage.Mission;

    private PlayerControl Hero => Mission.playerController!;

    public void Dispose() => stage.Dispose();

    /// <summary>
    /// Follows one hack from end to end: the bar appears, the hack is credited and published once,
    /// the gauge changes and the hero returns to his own depth. Then the revive undoes the computer
    /// and the camera that it had switched off.
    /// </summary>
    [Fact]
    public void He_walks_up_types_and_the_level_changes()
    {
        SecurityRoom computer = Open("Level2", 2, 122);
        CCCameraController camera = stage.World.FindAll<CCCameraController>().First(static camera => camera.tutorialCam);
        computer.unlockedObjects.Add(camera.Node);
        computer.OnHackCompleted += camera.hackCompleted;
        (int begun, int published) = (0, 0);
        computer.OnHackStart += _ => begun++;
        computer.OnTriggerPublished += _ => published++;
        Mission.HasActiveCheckPoint = true;
        // The checkpoint that the computer switches on beside the hero would keep the hack.
        stage.World.FindAll<MissionCheckPoint>(hidden: true).ForEach(static checkpoint => checkpoint.finished = true);

        stage.Walk(new(112, 40));
        computer.OnEventTriggered(computer.Node);
        Assert.Equal((false, "Level3"), (computer.healthBar!.Node.Active, Gauge()));
        stage.Wait(0.5f);
        // OnHackStart has been raised twice by now for a single hack, so a handler of it must bear
        // a second call. The bar was still hidden right after the trigger.
        Assert.Equal((2, true), (begun, computer.healthBar.Node.Active));
        stage.Wait(computer.GetHackTime());
        Assert.Equal((true, 1, 1, "Level_Hack"), (computer.isHacked, published, Mission.computersHacked, Gauge()));
        Assert.False(computer.eventSource!.Node.Active);
        stage.Wait(1.5f);
        // The hero types at another depth than he walks at. This checks that he has come back to
        // his own within 0.05.
        Assert.Equal(Hero.playerZvalue, Hero.Node.Position.Z, 0.05f);
        Assert.False(camera.canTrackPlayer);

        Mission.ReviveObjectsAfterCheckpoint();
        Assert.Equal((false, 0, true, true), (computer.isHacked, Mission.computersHacked, computer.eventSource.Node.Active, camera.canTrackPlayer));
        Assert.Equal("Level3", Gauge());

        // Single throws if no look or more than one is active, so each call also proves that the
        // gauge shows exactly one.
        string Gauge() => computer.LevelcomputerMeshReference!.Find("SM_IntelCharger")!.Children.Single(static look => look.Active).Name;
    }

    /// <summary>
    /// Unlocking a camera draws the picture away from the hero. The test samples every 0.02 s until
    /// 4 s after the hack time and allows the centre to move at most half a view height per sample.
    /// A hard cut across the level would exceed that.
    /// </summary>
    [Fact]
    public void The_picture_does_not_jump_between_the_door_and_the_camera_of_a_computer()
    {
        SecurityRoom computer = Open("Level2", 2, 122);
        computer.unlockedObjects.Add(stage.World.FindAll<CCCameraController>().First().Node);
        stage.Walk(new(112, 40));
        computer.OnEventTriggered(computer.Node);
        stage.Wait(1);
        Camera lens = Mission.mainDriver!.mainCamera!;
        for (float time = 0; time < computer.GetHackTime() + 4; time += 0.02f)
        {
            Vector2 before = lens.View.Centre;
            stage.Wait(0.02f);
            // Dividing by the height of the view makes the limit independent of the zoom.
            Assert.InRange(Vector2.Distance(lens.View.Centre, before) / lens.View.Size.Y, 0, 0.5f);
        }
        Assert.True(computer.isHacked);
    }

    [Fact]
    public void The_system_that_the_mission_is_about_wins_it()
    {
        SecurityRoom computer = Open("Level2", 2, 122);
        computer.isMainSystem = true;
        // The new objective is the last in the list, which is why the check reads it with [^1].
        Mission.objectiveController.addObjective("", 1, ObjectiveType.HackMainSystem, "", "");
        stage.Walk(new(117.3f, 40));
        computer.OnEventTriggered(computer.Node);
        stage.Wait(computer.GetHackTime() + 1);
        Assert.Equal((1, true), (Mission.objectiveController.levelObjectives![^1].completedCount, Mission.missionCompleted));
    }

    /// <summary>
    /// Both attempts are checked half a second before a full hack time. Had the first left any real
    /// progress behind, the second would be finished at that point.
    /// </summary>
    [Fact]
    public void An_interrupted_hack_starts_from_the_beginning()
    {
        SecurityRoom computer = Open("Level2", 2, 122);
        stage.Walk(new(117.3f, 40));
        computer.OnEventTriggered(computer.Node);
        stage.Wait(computer.GetHackTime() - 0.5f);
        Hero.StopHack();
        stage.Wait(1.5f);
        Assert.Equal((false, false, false), (computer.isHacked, Hero.isPlayerHacking, computer.healthBar!.Node.Active));
        computer.OnEventTriggered(computer.Node);
        stage.Wait(computer.GetHackTime() - 0.5f);
        Assert.False(computer.isHacked);
        // Half a second of this completes the hack, the other half is margin.
        stage.Wait(1);
        Assert.True(computer.isHacked);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Hit_while_he_types_or_off_in_a_leap_on_his_way_back_he_is_not_left_in_the_background(bool leaps)
    {
        SecurityRoom computer = Open("Level2", 2, 122);
        stage.Walk(new(117.3f, 40));
        computer.OnEventTriggered(computer.Node);
        stage.Wait(1);
        // Makes sure that he really stands in the background, more than 5 behind his walking
        // depth. Otherwise the last check would prove nothing.
        Assert.True(Hero.Node.Position.Z > Hero.playerZvalue + 5);
        if (leaps)
        {
            Hero.StopHack();
            // After 0.1 s he is still on his way back, so the leap cuts the return short, as the
            // staggering hit in the other case cuts the typing short.
            stage.Wait(0.1f);
            Hero.StartJump(new(10, 20), default, null, 20, 0);
        }
        else
            Hero.CheckAndDie(new(10) { Staggers = true });
        stage.Wait(2);
        // No tolerance here: he must be exactly at his walking depth, since a small offset would
        // stay with him.
        Assert.Equal(Hero.playerZvalue, Hero.Node.Position.Z);
    }

    /// <summary>
    /// Without a drive the hack does not begin. With three, the first start takes one and leaves
    /// two, and a new start after an interruption takes no more.
    /// </summary>
    [Fact]
    public void It_takes_the_flash_drives_once()
    {
        SecurityRoom computer = Open("Level3", 3, 434);
        stage.Wait(0.6f);
        stage.Walk(new(429.3f, 10));
        computer.OnEventTriggered(computer.Node);
        Assert.False(computer.healthBar!.Node.Active);

        // He gets the drives while he is away, because it is his arrival at the computer that sets
        // keyRecieved.
        stage.Walk(new(415, 10));
        Hero.flashDrivesCount = 3;
        stage.Walk(new(429.3f, 10));
        Assert.True(computer.keyRecieved);
        computer.OnEventTriggered(computer.Node);
        stage.Wait(0.5f);
        Assert.Equal((2, true), (Hero.flashDrivesCount, computer.healthBar.Node.Active));
        Hero.StopHack();
        stage.Wait(1);
        computer.OnEventTriggered(computer.Node);
        Assert.Equal(2, Hero.flashDrivesCount);
    }

    /// <summary>
    /// The second computer is locked until the first is hacked. Both ways of completing the first
    /// must unlock it: a hack in play and the restoring of a resumed mission.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void One_that_waits_for_another_cannot_be_hacked_before(bool isResumed)
    {
        SecurityRoom first = Open("Level2", 2, 122);
        SecurityRoom second = stage.World.FindAll<SecurityRoom>().Find(computer => computer != first)!;
        stage.Wait(0.6f);
        Mission.unlockTriggersController.AddEventTrigger(first.Node, second.Node, lockTrigger: true);
        stage.Walk(second.eventSource!.Node.Place);
        Assert.Equal((false, false), CanBeHacked());

        if (isResumed)
            first.HackComputerForRelaunch();
        else
            first.OnHackAnimCompleted(first.Node);
        stage.Wait(6);
        Assert.Equal((true, true), CanBeHacked());

        (bool IsOffered, bool Begins) CanBeHacked()
        {
            // The icon is read before the attempt, because the attempt may itself change what is
            // shown.
            bool isOffered = second.eventSource.triggerIcon!.Node.IsShown;
            second.OnEventTriggered(second.Node);
            stage.Wait(1);
            return (isOffered, second.healthBar!.Node.Active);
        }
    }

    [Fact]
    public void A_resumed_mission_finds_the_way_out_of_a_base_that_blows_itself_up()
    {
        SecurityRoom computer = Open("Level9", 9, 252);
        Node exit = stage.World.Find("LevelFinishTrigger")!.Find("LevelFinish")!;
        Assert.False(exit.Active);
        // The computer's intel is only credited when the mission is won.
        long intel = Mission.mainDriver!.collectedIntel + 50;
        computer.HackComputerForRelaunch();
        // Restoring opens the exit and credits the 50 at once, but must not start the
        // self-destruction again.
        Assert.Equal((true, true, intel, false), (exit.Active, computer.isHacked, Mission.mainDriver.collectedIntel, Mission.mainDriver.isSelfDestructionMode));
    }

    [Fact]
    public void A_retry_takes_back_the_intel_of_a_hack_once()
    {
        SecurityRoom computer = Open("Level2", 2, 122);
        Mission.SaveCheckpoint(stage.Hero.Place);
        computer.OnHackAnimCompleted(computer.Node);
        Assert.Equal(50, Mission.mainDriver!.collectedIntel);
        // The checkpoint was saved at 0 and the hack adds 50. If the second retry subtracted
        // again, the sum would be -50.
        for (int retry = 0; retry < 2; retry++)
        {
            Mission.CreateNewPlayerFromCheckPoint();
            Assert.Equal(0, Mission.mainDriver.collectedIntel);
        }
    }

    /// <summary>The hero dies before the film that the computer started, and hacks it once more.</summary>
    [Fact]
    public void A_film_that_never_came_opens_nothing()
    {
        SecurityRoom computer = Open("Level6", 6, 414);
        int published = 0;
        computer.OnTriggerPublished += _ => published++;
        Mission.SaveCheckpoint(stage.Hero.Place);
        computer.OnHackAnimCompleted(computer.Node);
        // The damage is far above his health and passes his armour, so he surely dies before the
        // film has come.
        Hero.CheckAndDie(new(9999) { IgnoresArmour = true });
        stage.Wait(4);
        Mission.CreateNewPlayerFromCheckPoint();
        computer.OnHackAnimCompleted(computer.Node);
        stage.Wait(3);
        Mission.mainDriver!.SkipVideoAction();
        stage.Wait(3);
        // The hack was completed twice but its film ran once. Something left waiting from the
        // first life would publish a second time.
        Assert.Equal(1, published);
    }

    [Fact]
    public void The_clock_that_a_computer_starts_loses_the_mission()
    {
        SecurityRoom computer = Open("Level4", 4, 374);
        computer.OnHackAnimCompleted(computer.Node);
        Label clock = Mission.mainDriver!.levelCountdown!;
        Assert.True(clock.Node.IsShown);
        Assert.True(Mission.timeManager.ContainsTimerForIndex(Mission.LevelFailed));
        stage.Wait(1);
        // One second after the start the label must begin with the limit less one, followed by a
        // colon.
        Assert.StartsWith($"{computer.levelEndTimer - 1:0}:", clock.Text);

        // A restart leaves the computer behind: it once took the controls away in the next mission.
        LevelManager left = Mission;
        stage.Play("Level4", 4);
        // Two method references are equal only if they have the same target. Asking for
        // LevelFailed of the old manager therefore finds a timer left by the old mission, not one
        // of the new.
        Assert.False(Mission.timeManager.ContainsTimerForIndex(left.LevelFailed));
    }

    /// <summary>The clock runs while they talk. Then a good player needs 32 seconds over the ground, with both fights, and a beginner twice that.</summary>
    [Fact]
    public void The_clock_leaves_a_slow_reader_time_for_the_longest_way_out()
    {
        SecurityRoom computer = Open("Level4", 4, 374);
        computer.OnHackAnimCompleted(computer.Node);
        stage.Wait(1);
        // Waits until the HUD is back after the talk, for 19 s at most, and the clock runs on
        // meanwhile.
        for (int second = 1; second < 20 && !DialogueController.instance!.isHUDActive; second++)
            stage.Wait(1);
        // The first two characters are read as seconds, and at least 64 must be left.
        Assert.True(int.Parse(Mission.mainDriver!.levelCountdown!.Text[..2]) >= 2 * 32);
    }

    /// <summary>
    /// Expects the exact x of a computer in that level; First throws if none stands there. Guards
    /// leave before the hero is released, so that no fight disturbs the hack.
    /// </summary>
    private SecurityRoom Open(string level, int chapter, float x)
    {
        stage.Play(level, chapter);
        stage.SendGuardsAway();
        stage.ReleaseHero();
        return stage.World.FindAll<SecurityRoom>().First(computer => computer.Node.Place.X == x);
    }
}
