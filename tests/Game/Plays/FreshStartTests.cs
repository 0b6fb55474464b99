/*
 * Checks what is kept and what is dropped when a mission left at a checkpoint is followed by
 * another one. ReachCheckpoint makes a state that is easy to recognize: a dead guard, one key and
 * a minute played. The tests then press a list of buttons, given as data, that leads to a new
 * mission, a resume or a question. Saved takes down the stored mission, so that it can be compared
 * after other missions; BeginAgain waits for a new LevelManager, and Leave goes back to the menu.
 */
using Velbrand.Bots;

namespace Velbrand.Tests;

/// <summary>Whatever way a mission begins, it knows nothing of the one before, unless the player goes on with that.</summary>
public sealed class FreshStartTests : PlayedProgram
{
    /// <summary>
    /// The first value says whether he goes by the menu; the rest are the buttons to press in
    /// order.
    /// </summary>
    [Theory]
    [InlineData(false, "exitButton", "sheet/restart", "right/button")]
    [InlineData(false, "replayFailureButton", "right/button")]
    [InlineData(true, "mode", "choice/easy", "left/button", "startButton")]
    [InlineData(true, "hideout", "scrollMenu/map", "map/panel/sheet/open", "levels/L1", "choice/easy", "left/button", "startButton")]
    public void Nothing_of_the_last_mission_gets_into_the_next(bool isFromMenu, params string[] way)
    {
        ReachCheckpoint();
        if (isFromMenu)
        {
            Leave();
            menu.Press("Chapter1/tapToPlay");
            menu.Press("resume");
            WaitForMission();
            Assert.InRange(game.Mission.PlayedSeconds, 30, 60); // without the film
            // The resumed mission must know of the dead guard, or there would be nothing that
            // could leak into the next one.
            Assert.Equal([1], game.Mission.enemyController.deadEnemyIndicesForResume);
            game.Wait(1);
            Leave();
        }
        else if (way[0] == "replayFailureButton")
            game.Hero.CheckAndDie(new(5000) { IgnoresArmour = true });

        BeginAgain(way);

        // The minute before the checkpoint would show here: a mission that had inherited it would
        // be far above 10.
        Assert.InRange(game.Mission.PlayedSeconds, 0, 10);
        Assert.Empty(game.Mission.enemyController.deadEnemyIndicesForResume);
        // The dead guard could also come back by way of the session's list of things done.
        Assert.DoesNotContain(Player.levelSession.interactables, static end => end.type == InteractableType.kEnemy);
        Assert.Equal((false, 0), (game.Mission.HasActiveCheckPoint, game.Hero.keysCount));
    }

    [Fact]
    public void The_chapter_that_he_has_left_waits_while_he_raids_and_runs_up_the_tower()
    {
        ReachCheckpoint();
        Leave();
        (string, long, int) saved = Saved();
        menu.Press("hideout");
        menu.Press("scrollMenu/tower");
        menu.Press("tower/panel/sheet/open");
        // The tower has a player controller of its own, so BeginAgain, which waits for the other
        // one, cannot be used here.
        game.Until(static () => LevelManager.Instance is { qvPlayerController.Node.IsShown: true }, 60, "waits for the run");
        game.Wait(2);
        // Kept to tell the restarted run from this one, which also shows a player.
        LevelManager run = game.Mission;
        menu.Press("exitButton");
        menu.Press("sheet/restart");
        menu.Press("right/button");
        game.Until(() => LevelManager.Instance is { qvPlayerController.Node.IsShown: true } mission && mission != run, 60, "runs again");
        Leave();

        menu.Press("hideout");
        menu.Press("scrollMenu/raids");
        menu.Press("raids/panel/sheet/open");
        menu.Press("startButton");
        WaitForMission();
        // The raid has neither the key nor the checkpoint of the chapter that waits.
        Assert.Equal((0, false), (game.Hero.keysCount, game.Mission.HasActiveCheckPoint));
        game.Wait(2);
        game.Hero.CheckAndDie(new(5000) { IgnoresArmour = true });
        menu.Press("failureBtn/menu");
        game.Until(() => menu.Offers("settings"), 40, "is back in the menu");

        // Two runs and a defeat in a raid have changed neither the stored text nor the seconds nor
        // the count of deaths.
        Assert.Equal(saved, Saved());
        menu.Press("Chapter1/tapToPlay");
        menu.Press("resume");
        WaitForMission();
        // Equal files are not enough; the resumed mission must really give him his key back.
        Assert.Equal(1, game.Hero.keysCount);
    }

    [Theory]
    [InlineData(2, "Chapter2/tapToPlay", "startButton", "right/button")] // he is warned
    [InlineData(1, "mode", "choice/easy", "left/button", "startButton")]
    [InlineData(1, "Chapter1/tapToPlay", "sheet/restart", "startButton")]
    public void The_chapter_that_he_has_left_waits_while_he_begins_another_one_or_the_same_again(int chapter, params string[] way)
    {
        ReachCheckpoint();
        // Makes chapter 2 available before he returns to the menu, since one of the cases begins
        // it.
        PlayedGame.MarkReached(2);
        Leave();
        (string, long, int) saved = Saved();
        // The carousel counts from 0, so chapter 2 is turned to with 1.
        menu.TurnTo(game.World.FindFirst<CarouselScroll>()!, chapter - 1);
        BeginAgain(way);
        game.Until(() => menu.Offers("exitButton"), 120, "has seen the film");
        // The new mission is restarted, lost and retried as well, because each of these could
        // write over the stored one.
        BeginAgain("exitButton", "sheet/restart", "right/button");
        game.Hero.CheckAndDie(new(5000) { IgnoresArmour = true });
        BeginAgain("retryFailureButton");
        Assert.Equal(saved, Saved());
    }

    /// <summary>
    /// The last button is the right one of the question, which goes on; the left one, used in other
    /// tests, begins anew.
    /// </summary>
    [Theory]
    [InlineData("mode", "choice/easy", "right/button")]
    [InlineData("hideout", "scrollMenu/map", "map/panel/sheet/open", "levels/L1", "choice/easy", "right/button")]
    public void Whichever_way_he_comes_to_the_chapter_that_he_has_left_he_can_go_on(params string[] way)
    {
        ReachCheckpoint();
        Leave();
        BeginAgain(way);
        // The checkpoint and the key are those of ReachCheckpoint; a mission begun anew has
        // neither.
        Assert.Equal((true, 1), (game.Mission.HasActiveCheckPoint, game.Hero.keysCount));
    }

    /// <summary>"Play again" is next to "Retry from checkpoint", and "Restart" means the same to many who pause.</summary>
    [Theory]
    [InlineData(true, "replayFailureButton")]
    [InlineData(false, "exitButton", "sheet/restart")]
    public void Whoever_begins_anew_is_warned_and_can_still_go_on_at_his_checkpoint(bool isDead, params string[] way)
    {
        ReachCheckpoint();
        if (isDead)
            game.Hero.CheckAndDie(new(5000) { IgnoresArmour = true });
        foreach (string button in way)
            menu.Press(button);
        // He must be told before anything is lost, in whichever of the two ways he has come.
        Assert.Contains("YOUR CHECKPOINT IN CHAPTER 1 WILL BE LOST", menu.Read("panel/message"));
        BeginAgain("right/button");
        game.Until(() => menu.Offers("exitButton"), 120, "has seen the film");
        // He leaves the new mission before reaching a checkpoint in it, so the old one must still
        // be there to resume.
        Leave();
        BeginAgain("Chapter1/tapToPlay", "resume");
        Assert.Equal((true, 1), (game.Mission.HasActiveCheckPoint, game.Hero.keysCount));
    }

    [Fact]
    public void Whoever_taps_play_again_instead_of_retry_still_has_his_checkpoint()
    {
        ReachCheckpoint();
        game.Hero.CheckAndDie(new(5000) { IgnoresArmour = true });
        menu.Press("replayFailureButton");
        // The left button turns the question down and leads back to the defeat, where retry is
        // still on offer.
        menu.Press("left/button");
        menu.Press("retryFailureButton");
        game.Wait(2);
        // Alive and with his key, so the retry has used the checkpoint.
        Assert.Equal((false, 1), (game.Hero.isDead, game.Hero.keysCount));
    }

    /// <summary>
    /// The first value is the button that must be on offer again after the back key; the rest lead
    /// to the question.
    /// </summary>
    [Theory]
    [InlineData("Chapter1/tapToPlay", "mode", "choice/easy")]
    [InlineData("levels/L1", "hideout", "scrollMenu/map", "map/panel/sheet/open", "levels/L1", "choice/easy")]
    public void The_back_key_leads_from_the_question_to_where_he_chose_the_chapter(string from, params string[] way)
    {
        ReachCheckpoint();
        Leave();
        foreach (string button in way)
            menu.Press(button);
        game.Wait(1);
        game.World.Touches.PressBack();
        game.Wait(2);
        // The start button must be gone too, or the back key would have led forward into the
        // chapter's page.
        Assert.Equal((true, false), (menu.Offers(from), menu.Offers("startButton")));
    }

    [Fact]
    public void Whoever_chooses_hard_reads_that_the_mission_he_has_left_is_a_normal_one()
    {
        ReachCheckpoint();
        CampaignLevels.Level("L1")!.levelRating = "B";
        Leave();
        menu.Press("mode");
        menu.Press("choice/hard");
        // The title names the mode of the mission that waits and not the one he has just chosen.
        Assert.Equal("RESUME · NORMAL", GameManager.Instance.uiManager.alertController.CurrentAlert!.Get<AlertView>()!.titleText.Text);
    }

    /// <summary>A minute later, with a guard dead and a key in his pocket.</summary>
    private void ReachCheckpoint()
    {
        StartProgram();
        LetHimHaveComeFar();
        menu.Press("Chapter1/tapToPlay");
        menu.Press("startButton");
        WaitForMission();
        // The list is filled after the mission has opened, and Single would throw on an empty one.
        game.Until(static () => LevelManager.Instance!.enemyController.enemiesList.Count > 0, 5, "sees a guard");
        game.Mission.enemyController.enemiesList.Single(static guard => guard.id == 1).Die(default);
        // Set before the checkpoint, so that it is stored there and a resume can be told by it.
        game.Hero.keysCount = 1;
        // Puts the played time well above the 10 seconds that a fresh mission may show.
        game.Wait(60);
        game.Hero.Node.Place = new(166, 41);
        // Tests may leave or die only after this, as there is nothing to go on with before.
        game.Until(() => game.Mission.HasActiveCheckPoint, 5, "is at the checkpoint");
    }

    private void BeginAgain(params string[] way)
    {
        // Remembered before the first button; it may be null when he comes from the menu, and then
        // any mission counts as new.
        LevelManager? last = LevelManager.Instance;
        foreach (string button in way)
            menu.Press(button);
        // The old manager can still be there with its hero in view, so a different one is asked
        // for.
        game.Until(() => LevelManager.Instance is { playerController.Node.IsShown: true } mission && mission != last, 60, "begins anew");
    }

    /// <summary>
    /// The stored mission, its seconds and the player's deaths in one value that can be compared; a
    /// missing file counts as empty text.
    /// </summary>
    private static (string Mission, long Seconds, int Deaths) Saved() =>
        (GameFiles.Persistent.ReadText(SavedFiles.Mission) ?? "", ReloadLevelSession.PlayedSeconds, Player.gameSession!.playerDeathCount);

    private void Leave()
    {
        menu.Press("exitButton");
        menu.Press("quitToMenu");
        menu.Press("right/button");
        // The settings button stands for a menu that can be used again, so callers may press the
        // next button at once.
        game.Until(() => menu.Offers("settings"), 40, "is back in the menu");
    }
}
