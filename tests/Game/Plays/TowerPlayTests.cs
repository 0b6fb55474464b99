/*
 * Plays the endless tower from its door in the hideout to the report after the fall, and back
 * again. ComeToDoor starts the program and scrolls to the tower, WaitForRun holds until the hero
 * can be steered, and Fall lets him run untouched until the report appears. The tests build on
 * that order to check the best floor, the starting place, the keys, the pause and the saving of
 * quest steps. The hero and the tower are reached through static instances, which a new run
 * replaces.
 */
namespace Velbrand.Tests;

/// <summary>The endless run as it is reached from the hideout, and the way back there.</summary>
public sealed class TowerPlayTests : PlayedProgram
{
    private const string Door = "tower/panel/sheet/open", Best = "tower/panel/sheet/well/number";

    /// <summary>
    /// Looked up at each use, so after a restart it gives the hero of the new run and not the old
    /// one.
    /// </summary>
    private static QVPlayerControl Hero => LevelManager.Instance!.qvPlayerController!;

    [Fact]
    public void One_tap_leads_up_the_next_once_more_and_then_home_where_the_highest_floor_stands()
    {
        ComeToDoor();
        Assert.Equal("0", menu.Read(Best));
        menu.Press(Door);
        WaitForRun();
        Tower first = Tower.Instance!;
        int reached = Fall();
        // The best was 0 at the door, so the first fall is bound to be a record.
        Assert.Equal("NEW BEST", menu.Read("report/bestCaption"));

        menu.Press("again");
        WaitForRun();
        // A different object shows that the tower was built anew. The counters below must start
        // afresh with it: floor 1 and no enemies killed.
        Assert.NotSame(first, Tower.Instance);
        Assert.Equal((1, 0), (Tower.Instance!.Reached, LevelManager.Instance!.enemiesKilled));
        // The door shows the better of the two runs: after floors 4 and 2 it must still say 4.
        reached = Math.Max(reached, Fall());

        menu.Press("home");
        GoToDoor();
        Assert.Equal(Invariant.Text(reached), menu.Read(Best));
    }

    [Fact]
    public void Whoever_comes_from_chapter_9_begins_on_the_first_floor_not_on_its_roof()
    {
        ComeToDoor();
        // A chapter left over from the campaign must not decide where the run begins, so the
        // hero's height is checked right after the start.
        GameManager.Instance.currentChapterIndex = 9;
        menu.Press(Door);
        WaitForRun();
        Assert.InRange(Hero.Node.Place.Y, 0, 10);
    }

    [Fact]
    public void Each_thumb_has_a_key_and_the_back_key_leads_home_from_the_report()
    {
        ComeToDoor();
        menu.Press(Door);
        WaitForRun();
        Press(Key.D);
        Assert.Equal((true, false), (Hero.isShooting, Hero.IsJumping));
        // The jump checks below demand that he is not shooting, so the shot has to be over first.
        game.Until(static () => !Hero.isShooting, 5, "waits for the end of the shot");
        foreach (Key key in (Key[])[Key.Space, Key.A])
        {
            // A jump starts from the ground. Without this wait the second key could be pressed
            // while he is still in the air from the first.
            game.Until(static () => Hero is { IsGrounded: true, Doing: "Running" }, 20, "runs on");
            Press(key);
            Assert.Equal((false, true), (Hero.isShooting, Hero.IsJumping));
        }

        // In the pause the left thumb would lie on a switch.
        menu.Press("exitButton");
        game.Until(() => menu.Offers("music/switch"), 5, "sees the pause menu");
        // The same key that makes him jump must leave both music and sound switched on here.
        Press(Key.A);
        game.Wait(0.3f);
        Assert.Equal((true, true), (Player.userInfo!.musicOn, Player.userInfo.soundOn));
        game.World.Touches.PressBack();
        game.Until(() => !menu.Sees("music/switch"), 5, "goes on");
        Fall();
        game.World.Touches.PressBack();
        GoToDoor();
    }

    [Fact]
    public void Slow_motion_in_the_first_second_does_not_keep_the_pause_away()
    {
        ComeToDoor();
        menu.Press(Door);
        WaitForRun();
        Press(Key.Space);
        game.Until(static () => GameManager.Instance.timeManager.Pace < 1, 2, "leaps in slow motion");
        // The short limit is the point of the test: loading has to end in time although the leap
        // has slowed the game's pace.
        game.Until(static () => !GameManager.Instance.IsLoading, 1.3f, "can pause");
        game.World.Touches.PressBack();
        game.Until(() => menu.Sees("music/switch"), 1, "sees the pause menu");
    }

    /// <summary>The report and "Restart" in the pause menu lead to the next run, and the power may fail there.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Steps_towards_an_award_are_saved_when_the_run_ends(bool isRestarted)
    {
        ComeToDoor();
        menu.Press(Door);
        WaitForRun();
        QuestManager.Count(QuesTypes.kKillEnemy, 7);
        if (isRestarted)
        {
            // Pause, restart, confirm. This way the run ends without a fall and without a report.
            foreach (string button in (string[])["exitButton", "sheet/restart", "right/button"])
                menu.Press(button);
            game.Wait(0.1f);
        }
        else
        {
            Fall();
        }
        // Read from the file and not from memory, so steps that were only counted but not saved
        // would be missed.
        Assert.Equal(7, GameSession.LoadFromFile().questsList.Find(static quest => quest.questType == (int)QuesTypes.kKillEnemy)?.currentCount);
    }

    private void ComeToDoor()
    {
        StartProgram();
        LetHimHaveComeFar();
        WaitForMenu();
        menu.Press("hideout");
        GoToDoor();
    }

    private void GoToDoor()
    {
        menu.Press("scrollMenu/tower");
        game.Until(() => menu.Offers(Door), 5, "waits for the door of the tower");
    }

    private void WaitForRun()
    {
        // Three things must hold together: the mission is not over, the hero is shown and the
        // camera has gone over to play. The first keeps a finished run from passing for the new
        // one.
        game.Until(static () => LevelManager.Instance is
            { missionCompleted: false, qvPlayerController.Node.IsShown: true, cameraController.currentCameraState: CameraController.CameraState.Gameplay },
            20, "waits for the tower");
        game.Wait(0.5f);
    }

    /// <summary>Nobody lifts a thumb for him.</summary>
    /// <returns>The floor that the report shows.</returns>
    private int Fall()
    {
        // The limit is generous because the length of a run depends on how far he gets by himself.
        game.Until(() => menu.Offers("again"), 180, "waits for his fall");
        int reached = Tower.Instance!.Reached;
        Assert.Equal(Invariant.Text(reached), menu.Read("report/floor"));
        return reached;
    }

    private void Press(Key key)
    {
        game.World.Keys.Press(key);
        game.Wait(0.05f);
        game.World.Keys.Release(key);
        // One more frame lets the game notice the release before the next key comes.
        game.Frame();
    }
}
