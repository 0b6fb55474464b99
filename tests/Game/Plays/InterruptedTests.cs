/*
 * Brings on a death, a talk, a finished hack or an explosion at an awkward moment of a mission,
 * and checks that the player can go on. The tests open a level directly, set the hero where he is
 * needed and wait with Until for a state of the game. A mission that begins again has another
 * LevelManager, so some tests keep the old one and wait until the instance differs. Dispose looks
 * at the faults of the game, so a test can fail there although its own checks passed.
 */
using Velbrand.Bots;

namespace Velbrand.Tests;

/// <summary>Death comes at any moment, and afterwards everything can be used again.</summary>
public sealed class InterruptedTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new object for each test, so no test finds what another has saved.
    /// </summary>
    private readonly string folder = Directory.CreateTempSubdirectory("velbrand").FullName;
    private readonly PlayedGame game;
    private readonly MenuPlayer menu;

    public InterruptedTests()
    {
        game = new(BuiltContent.All, folder, seed: 1);
        menu = new(game);
    }

    private PlayerControl Hero => game.Hero;

    /// <summary>
    /// Looked up anew at each call, because a retry replaces the mission. It throws when no mission
    /// is running.
    /// </summary>
    private static Clickable? Offered => LevelManager.Instance!.singleActionController!.CurrentClickableObject;

    /// <summary>
    /// The game is closed before its folder is deleted. The check for faults comes last, so that a
    /// failure leaves no folder behind.
    /// </summary>
    public void Dispose()
    {
        game.Dispose();
        Directory.Delete(folder, recursive: true);
        Assert.Empty(game.Faults);
    }

    [Fact]
    public void A_death_between_two_speakers_leaves_a_retry()
    {
        game.Open(game.World.Resources.Load<LevelTable>("Level10")!);
        game.Until(static () => DialogueController.instance is { isHUDActive: true }, 40, "has the controls");
        DialogueController talk = DialogueController.instance!;
        talk.DisplayDialogue(1, disableHUD: true);
        game.Until(() => talk.WayOn is not null, 5, "hears the first speaker");
        // WayOn has to appear and then vanish: that is the gap between the speakers in which he
        // must die.
        game.Until(() => talk.WayOn is null, 20, "sees his box go");
        Die();
        LevelManager lost = game.Mission;
        menu.Press("retryFailureButton");
        // The lost mission can still be the instance for a while, so a visible player alone would
        // not prove a new beginning.
        game.Until(() => LevelManager.Instance is { playerController.Node.IsShown: true } mission && mission != lost, 30, "begins again");
    }

    /// <summary>Guards still stand at the way out. The main menu would play the song of a lost mission.</summary>
    [Fact]
    public void Whoever_has_won_cannot_lose_behind_the_closing_doors()
    {
        game.Open(game.World.Resources.Load<LevelTable>("Level3")!);
        game.Until(static () => DialogueController.instance is { isHUDActive: true }, 40, "has the controls");
        game.Mission.MissionAchieved();
        menu.Press("nextSuccessButton");
        Die();
        // Checked at once, while the hero of the won mission is still there.
        Assert.False(Hero.isDead);
    }

    /// <summary>The retry takes back the hack, and with it the ladder on which he died.</summary>
    [Fact]
    public void A_death_on_a_ladder_that_a_computer_let_down_allows_another_hack()
    {
        game.Open(game.World.Resources.Load<LevelTable>("Level6")!);
        game.Until(static () => DialogueController.instance is { isHUDActive: true }, 40, "has the controls");
        game.Mission.enemyController.DeleteEnemies();
        game.Mission.enemyController.CanEnemiesTargetPlayer();
        Hero.Node.Place = new(404, 71);
        // The checkpoint has to be reached before the hack. A retry then leads back to a computer
        // that is not hacked yet.
        game.Until(() => game.Mission.HasActiveCheckPoint, 5, "is at the checkpoint");
        Hack();
        game.Until(static () => DialogueController.instance is { isHUDActive: true, displaying: false }, 60, "has seen the film");
        Hero.Node.Place = new(392, 71);
        game.Until(static () => Offered is { clickType: ClickableType.kActionLadder }, 10, "stands at the ladder");
        menu.Press("allInOneButton");
        // Long enough to be on the ladder, but not so long that he has left it, as the next line
        // makes sure.
        game.Wait(1.2f);
        Assert.True(Hero.IsInLadder);
        Die();
        menu.Press("retryFailureButton");
        game.Wait(2);
        // This is the check itself: it fails if the computer is not offered again or its hack is
        // not counted.
        Hack();
    }

    /// <summary>The mission goes on until the doors have closed.</summary>
    [Fact]
    public void A_talk_and_a_fight_that_begin_while_the_player_leaves_are_not_heard_in_the_menu()
    {
        game.Open(game.World.Resources.Load<LevelTable>("Level3")!);
        game.Until(static () => DialogueController.instance is { isHUDActive: true, displaying: false }, 40, "has the controls");
        menu.Press("exitButton");
        menu.Press("quitToMenu");
        // The talk begins while he is being asked whether to quit, just before he confirms.
        DialogueController.instance!.DisplayDialogue(1);
        menu.Press("right/button");
        game.Until(static () => DialogueController.instance is { isTyping: true }, 1, "hears somebody");
        Hero.IsPlayerInCombatMode = true;
        game.Until(() => menu.Offers("settings"), 40, "is in the menu");
        Assert.DoesNotContain(game.World.FindAll<SoundSource>(), static source => source is { IsPlaying: true, Clip.Name: UITextTypeWriter.Sound or "music_combat" });
    }

    [Fact]
    public void A_hack_that_ends_behind_the_closing_doors_does_not_count_for_the_mission_that_begins_again()
    {
        game.Open(game.World.Resources.Load<LevelTable>("Level3")!);
        game.Until(static () => DialogueController.instance is { isHUDActive: true, displaying: false }, 40, "has the controls");
        game.Mission.enemyController.DeleteEnemies();
        game.Mission.enemyController.CanEnemiesTargetPlayer();
        Hero.AddFlashDrives(1);
        Hero.Node.Place = new(429, 10);
        game.Until(static () => Offered is { clickType: ClickableType.kActionHackSystem }, 10, "is offered the computer");
        menu.Press("allInOneButton");
        // The bar grows to 1, so this is the time still left. With a hack time of 10 and the bar
        // at 0.92, 0.08 * 10 = 0.8 is below 1.
        game.Until(() => Hero.currentHackingComputer is { healthBar.fillBar.Node.Scale.X: var full } computer && (1 - full) * computer.GetHackTime() < 1, 30, "has nearly hacked it");
        menu.Press("exitButton");
        menu.Press("sheet/restart");
        LevelManager left = game.Mission;
        menu.Press("right/button");
        // Less than one second was left, so 1.2 is enough, and the hack is counted by the mission
        // he is leaving.
        game.Until(() => left.computersHacked == 1, 1.2f, "hacks it");
        game.Until(() => LevelManager.Instance is { mainDriver.isEngageButtonClicked: true } mission && mission != left, 40, "begins again");
        Assert.Equal(0, game.Mission.objectiveController.levelObjectives!.Single(static one => one.objectiveType == ObjectiveType.kSearchLab).completedCount);
    }

    [Fact]
    public void A_base_that_was_to_blow_up_as_the_doors_closed_stands_in_the_mission_that_begins_again()
    {
        game.Open(game.World.Resources.Load<LevelTable>("Level9")!);
        game.Until(static () => DialogueController.instance is { isHUDActive: true, displaying: false }, 40, "has the controls");
        menu.Press("exitButton");
        menu.Press("sheet/restart");
        LevelManager left = game.Mission;
        menu.Press("right/button");
        // Called after he has confirmed the restart, so that the explosion is started by the old
        // mission.
        left.rooms.Single(static computer => computer.levelDestructTrigger).OnHackDidComplted(withAnimation: true);
        game.Until(() => LevelManager.Instance is { mainDriver.isEngageButtonClicked: true } mission && mission != left, 40, "begins again");
        // Gives a late explosion the time to reach the new mission before the check.
        game.Wait(3);
        Assert.False(game.Mission.mainDriver!.isSelfDestructionMode);
    }

    /// <summary>
    /// Works only in a mission where no computer has been hacked yet, as it waits for a count of
    /// exactly 1.
    /// </summary>
    private void Hack()
    {
        Hero.Node.Place = new(409, 71);
        game.Until(static () => Offered is { clickType: ClickableType.kActionHackSystem }, 10, "is offered the computer");
        menu.Press("allInOneButton");
        game.Until(() => game.Mission.computersHacked == 1, 20, "hacks it");
    }

    /// <summary>
    /// Whether he dies is left to CheckAndDie: after a win this same blow must not kill him.
    /// </summary>
    private void Die() => Hero.CheckAndDie(new(5000) { IgnoresArmour = true });
}
