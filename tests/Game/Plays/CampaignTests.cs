/*
 * Plays the campaign through the menu's buttons and a Walkthrough, with some shortcuts that set
 * the hero's place or the player's state directly. StartProgram begins the program anew on the
 * same saved files and replaces game, so what a test finds afterwards has come through those
 * files. The tests take the player's belongings, retries or settings before such a restart and
 * compare them after it.
 */
using System.Globalization;
using Velbrand.Bots;

namespace Velbrand.Tests;

/// <summary>The game as a player lives it, from the start of the program to its end and on the next day. He only touches the screen.</summary>
public sealed class CampaignTests : PlayedProgram
{
    /// <summary>
    /// Loaded anew at each use, because game is another one after every StartProgram.
    /// </summary>
    private LevelTable Level1 => game.World.Resources.Load<LevelTable>("Level1")!;

    [Fact]
    public void The_first_mission_opens_the_second_chapter()
    {
        StartProgram();
        WaitForMission();
        // Played to the end, which opens the success screen with the next button.
        new Walkthrough(game, Level1, "quiet", isAlone: true).Play();
        menu.Press("nextSuccessButton");
        menu.Press("awards");
        game.Wait(0.5f);
        // Read right before collecting, so that what the mission itself paid is not counted.
        long intel = Player.intel;
        menu.Press("Achievements_Panel/collectButton");
        Assert.Equal(intel + 30, Player.intel);
        menu.Press("Achievements_Panel/stage/back");

        menu.Press("Chapter2/tapToPlay");
        menu.Press("skipButton");
        Assert.True(menu.Offers("startButton"));

        // The second start shows that the opened chapter has been saved, not merely kept in
        // memory.
        StartProgram();
        menu.Press("Chapter2/tapToPlay");
        menu.Press("startButton");
        WaitForMission();
        Assert.Equal("Level2", GameManager.Instance.CurrentBaseName);
    }

    [Fact]
    public void Whose_program_is_killed_in_his_first_mission_goes_on_at_its_checkpoint()
    {
        StartProgram();
        WaitForMission();
        // The first film must be over before the hero is moved.
        game.Until(() => Player.userInfo is { firstLaunch: false }, 10, "sees the first film");
        game.Hero.Node.Place = new(166, 41);
        game.Until(() => game.Mission.HasActiveCheckPoint, 5, "is at the checkpoint");
        // A power cut: the program gets no chance to save.
        game = null!;
        StartProgram();
        menu.Press("Chapter1/tapToPlay");
        menu.Press("resume");
        WaitForMission();
        // The tolerance allows 165 to 167, as he may settle a little after he is put down.
        Assert.Equal(166, game.Hero.Node.Place.X, 1f);
    }

    [Fact]
    public void Level1_left_at_a_checkpoint_goes_on_there_and_a_defeat_costs_one_retry()
    {
        StartProgram();
        WaitForMission();
        var way = new Walkthrough(game, Level1, "quiet");
        way.Play(() => game.Mission.currentCheckPoint?.Node.Name == "cp4");
        // Taken at the checkpoint and compared after both the resume and the retry.
        var atCheckpoint = Belongings();
        menu.Press("exitButton");
        menu.Press("quitToMenu");
        menu.Press("right/button");
        game.Until(() => menu.Offers("Chapter1/tapToPlay"), 30, "is back in the menu");

        StartProgram();
        menu.Press("Chapter1/tapToPlay");
        // The count as the player reads it, before any resume has used one up.
        int retries = int.Parse(menu.Read("RetryCountText")!, CultureInfo.InvariantCulture);
        menu.Press("resume");
        // The program is started again while the mission is still loading, so this resume does not
        // come to an end.
        game.Until(static () => GameManager.Instance.IsLoading, 5, "sees the doors close");

        // That was no retry yet.
        StartProgram();
        menu.Press("Chapter1/tapToPlay");
        menu.Press("resume");
        WaitForMission();
        game.Wait(3);
        // Two resumes were pressed, but only the one that reached the mission costs: a count of 3
        // has become 2.
        Assert.Equal((atCheckpoint, retries - 1), (Belongings(), Player.gameSession!.LevelRetryCount));
        Assert.InRange(game.Hero.Node.Place.X, 149, 151);

        // Far more damage than he can bear, and armour does not help.
        game.Hero.CheckAndDie(new(5000) { IgnoresArmour = true });
        menu.Press("retryFailureButton");
        game.Wait(3);
        // The defeat costs one more, so 3 would now be 1, and he has the checkpoint's belongings
        // again.
        Assert.Equal((atCheckpoint, retries - 2), (Belongings(), Player.gameSession!.LevelRetryCount));

        // The new walkthrough is told what the first one has done already; otherwise it would
        // begin with steps that lie behind the checkpoint.
        new Walkthrough(game, Level1, "quiet") { Done = way.Done }.Play();
        menu.Press("nextSuccessButton");
        menu.Press("Chapter2/tapToPlay");
        // A finished mission must leave nothing to resume.
        Assert.False(menu.Sees("resumePopUp"));
    }

    [Fact]
    public void What_he_buys_and_sets_is_there_the_next_day()
    {
        StartProgram();
        LetHimHaveComeFar();
        // Chapter 2 hands out the pistol.
        Player.gameSession!.episodeData[0].AllLevels.Add(new() { objectCode = "L2", levelUnlocked = true });
        menu.Press("armory");
        menu.Press("next");
        menu.Press("next");
        menu.Press("Pistol/upgradeButton");
        menu.Press("Armory_Panel/stage/back");

        menu.Press("Chapter1/tapToPlay");
        menu.Press("armoryButton");
        menu.Press("Armory_Panel/stage/back");
        menu.Press("LevelSelectionScreenV2/stage/back");

        menu.Press("settings");
        menu.Press("music/switch");
        menu.Press("aim/button");
        menu.Press("Settings_Panel/stage/back");
        // Taken before the program is dropped, and compared with what the next one reads from the
        // files.
        var means = Means();
        // Fixed numbers make sure that the purchase and both switches took effect; comparing
        // before with after would also pass if nothing had changed.
        Assert.Equal((4880, 2, 8, false, false), means);

        // A power cut: the program gets no chance to save.
        game = null!;
        StartProgram();
        game.Until(() => menu.Offers("settings"), 40, "waits for the menu");
        Assert.Equal(means, Means());
    }

    /// <summary>What the hero carries, and the place of the crate that he pushed.</summary>
    private (string Weapons, int Keys, bool Boots, int Crate) Belongings() =>
        (string.Join(' ', Player.selectedArmories.Select(static weapon => weapon.objectCode).Order()), game.Hero.keysCount, game.Hero.HasJumpBoots,
            (int)game.World.FindAll<MovingBox>().Single(static crate => crate.Node.Name == "crate1").Node.Place.X);

    /// <summary>The player's intel, pistol and settings.</summary>
    private static (long Intel, int? Level, int? Ammunition, bool Music, bool AimsByPulling) Means()
    {
        // Without a pistol the level and the ammunition are null, which fails the comparison with
        // 2 and 8.
        ArmoryModel? pistol = Player.gameSession!.armoryData.GetArmory(Constants.GUN);
        return (Player.intel, pistol?.objectLevel, pistol?.ammoCount, Player.userInfo!.musicOn, GameManager.Instance.IsTrajectoryControlReversed);
    }
}
