/*
 * Opens single missions directly, without the menus, and checks the moments when something covers
 * the game: the dark at the start, cut scenes, pictures and closed doors. Each test loads a level,
 * waits for the covered moment through the mission's driver, acts by touch, back key or loss of
 * focus, and then looks at the pause menu, the clock or the guards. Several tests also wait until
 * the opposite happens, to show that the danger was real.
 */
using Velbrand.Bots;

namespace Velbrand.Tests;

/// <summary>A mission begins in the dark, and some want to leave at once.</summary>
public sealed class VeilTests : IDisposable
{
    /// <summary>
    /// The test runner makes a new instance for each case, so each has a folder of its own. The
    /// games are disposed at the end of their test, before Dispose deletes it.
    /// </summary>
    private readonly string folder = Directory.CreateTempSubdirectory("velbrand").FullName;

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_pause_menu_opened_in_the_dark_is_visible_and_can_be_closed(bool isAtOtherWindow)
    {
        using var game = new PlayedGame(BuiltContent.All, folder, 1);
        game.Open(game.World.Resources.Load<LevelTable>("Level3")!);
        MainDriver driver = game.Mission.mainDriver!;
        // Both are needed at once: pausing is already allowed while the dark picture still lies
        // over the screen.
        game.Until(() => driver is { CanPause: true, cutsceneBgFadeImage.Node.IsShown: true }, 5, "waits for a menu in the dark");
        if (isAtOtherWindow)
        {
            // Losing the focus is the other way into the pause menu, and it must lift the dark
            // just as the back key does.
            game.World.Tell(Notice.LostFocus);
            game.World.Tell(Notice.GotFocus);
        }
        else
            game.World.Touches.PressBack();
        game.Wait(0.2f);
        Assert.False(driver.cutsceneBgFadeImage.Node.IsShown);

        // A real tap on the middle of the button, so the menu must be within reach and not merely
        // present.
        new Hand(game, 1).Tap(driver.pauseScreen!.Node.Find("sheet/resume")!.Area!);
        Assert.True(driver.pauseScreen.Gone);
        Assert.Equal(1, game.World.Time.Scale);
        Assert.Empty(game.Faults);
    }

    [Fact]
    public void The_back_key_at_the_end_of_a_cut_scene_does_not_pause_the_game_behind_its_last_picture()
    {
        using var game = new PlayedGame(BuiltContent.All, folder, 1);
        game.Open(game.World.Resources.Load<LevelTable>("Level1")!);
        MainDriver driver = game.Mission.mainDriver!;
        game.Until(() => driver.showingCutscene, 10, "sees the film");
        // Waits for the beginning and then for the end. The end alone would already be true before
        // the film starts.
        game.Until(() => !driver.showingCutscene, 60, "has seen the film");
        game.World.Touches.PressBack();
        game.Wait(0.2f);
        // Either time runs on or there is a menu to resume from. Only a stopped clock without a
        // button would leave the player stuck.
        Assert.True(game.World.Time.Scale > 0 || new MenuPlayer(game).Offers("sheet/resume"));
    }

    [Fact]
    public void The_buttons_appear_with_their_pictures()
    {
        using var game = new PlayedGame(BuiltContent.All, folder, 1);
        game.Open(game.World.Resources.Load<LevelTable>("Raid1")!);
        MainDriver driver = game.Mission.mainDriver!;
        game.Until(() => driver.allInOneButton.Node.IsShown, 10, "waits for the buttons");
        foreach (Node buttons in new[] { driver.allInOneButton.Node, driver.weaponSelectionScript!.Node })
            Assert.DoesNotContain(buttons.GetAllBelow<Image>(), static image => image.Sprite is null);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_pause_menu_does_not_open_behind_a_picture(bool isAtOtherWindow)
    {
        using var game = new PlayedGame(BuiltContent.All, folder, 1);
        game.Open(game.World.Resources.Load<LevelTable>("Raid1")!);
        game.Wait(3);
        MainDriver driver = game.Mission.mainDriver!;
        driver.ShowCutScene("Raid1");
        game.Wait(0.1f);
        Assert.True(driver.showingCutscene);
        if (isAtOtherWindow)
        {
            game.World.Tell(Notice.LostFocus);
            game.World.Tell(Notice.GotFocus);
            // Coming back from the other window does not take the picture away, so this path needs
            // a tap. On the other path the back key does it.
            new Hand(game, 1).Tap(game.World.Screen.Size / 2);
        }
        else
            game.World.Touches.PressBack();
        game.Wait(4);
        // As long as a picture covers the game, nothing hurts the hero.
        Assert.False(driver.showingCutscene);
        // The picture has gone, no pause menu is left behind it and the clock runs at full speed,
        // whichever way was taken.
        Assert.False(driver.cutsceneImage.Node.IsShown);
        Assert.Null(driver.pauseScreen);
        Assert.Equal(1, game.World.Time.Scale);
    }

    [Theory]
    [InlineData(EnemyState.Patrol)]
    [InlineData(EnemyState.Search)]
    public void No_guard_finds_the_hero_while_a_picture_covers_the_game(EnemyState state)
    {
        using var game = new PlayedGame(BuiltContent.All, folder, 1);
        game.Open(game.World.Resources.Load<LevelTable>("Raid1")!);
        game.Wait(3);
        game.Mission.mainDriver!.ShowCutScene("Raid1");
        // Before the great clock, where a guard goes up and down.
        game.Hero.rigidBody.MoveTo(new(116, 70));
        // Puts guard 7 into the state under test, so the case does not depend on what he was doing
        // by chance.
        game.Mission.enemyController.enemiesList.Find(static guard => guard.id == 7)!.SetEnemyState(state);
        game.Wait(15);
        Assert.False(game.Hero.IsPlayerInCombatMode);
        new Hand(game, 1).Tap(game.World.Screen.Size / 2);
        // Proves the first half: once the picture is gone the same guard does find him, so the
        // quiet 15 seconds were not due to a badly chosen spot.
        game.Until(() => game.Hero.IsPlayerInCombatMode, 20, "is found");
    }

    [Fact]
    public void No_dog_finds_the_hero_before_the_doors_have_opened()
    {
        using var game = new PlayedGame(BuiltContent.All, folder, 1);
        game.Open(game.World.Resources.Load<LevelTable>("Level8")!, hard: true);
        game.Until(static () => !GameManager.Instance.IsLoading, 10, "waits for the doors");
        game.Hero.Node.Place = new(941, 71);
        // The checkpoint has to be active before the reload, because the mission is to begin again
        // from there, close to the dog.
        game.Until(() => game.Mission.HasActiveCheckPoint, 5, "is at the checkpoint");
        GameManager.Instance.ReloadGameplayFromSavePoint = true;
        GameManager.Instance.LoadScene(SceneNames.Mission, "Level8", LOADED_LEVEL_TYPE.CAMPAIGN_MANUAL_LEVEL, LoadTime.Mission);
        // On a slow computer the doors stay closed for seconds, until the pictures are there.
        game.World.Screen.IsUpToDate = false;
        game.Until(static () => !GameManager.Instance.sceneSwitcher.IsChanging, 20, "waits for the doors again");
        Assert.False(game.Hero.IsPlayerInCombatMode);
        // The short limit shows that the dog was near all along and only the closed doors held it
        // back.
        game.Until(() => game.Hero.IsPlayerInCombatMode, 2, "is found");
    }

    [Fact]
    public void Whoever_has_looked_at_a_picture_for_long_still_reads_what_he_has_won_and_what_comes_next()
    {
        using var game = new PlayedGame(BuiltContent.All, folder, 1);
        game.Open(game.World.Resources.Load<LevelTable>("Raid1")!);
        game.Wait(3);
        MainDriver driver = game.Mission.mainDriver!;
        game.Hero.rigidBody.MoveTo(new(196, 40));
        game.Until(() => game.World.FindFirst<PVPStarPopUp>() is not null, 10, "is told that he is in");
        // Reports the hack of the server as finished without playing it, which brings up the
        // picture at once.
        Array.Find(game.Mission.rooms, static computer => computer.isServer)!.OnHackAnimCompleted(driver.Node);
        game.Until(() => driver.showingCutscene, 5, "sees the picture");
        // Long enough for a message to run out if its time went on behind the picture. Both the
        // star and the next objective must still appear afterwards.
        game.Wait(15);
        new Hand(game, 1).Tap(game.World.Screen.Size / 2);
        game.Until(() => !driver.showingCutscene, 10, "has seen the picture");
        string won = LocalizationManager.Instance.GetText("raidStarIntel");
        game.Until(() => game.World.FindFirst<PVPStarPopUp>()?.description.Text == won, 5, "reads about the star");
        game.Until(() => driver.objectives.campaignObjectivesPopUp.Active, 5, "reads where to go");
    }

    public void Dispose() => Directory.Delete(folder, recursive: true);
}
