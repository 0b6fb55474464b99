using Velbrand.Bots;

namespace Velbrand.Tests;

/// <summary>Players who do things earlier or later than a level expects, or not at all.</summary>
public sealed class OwnOrderTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("velbrand").FullName;

    /// <summary>Chapter 3: behind the next door the hero says something else, which cuts off the talk about the computer.</summary>
    [Fact]
    public void Whoever_walks_on_at_once_after_the_hack_has_searched_the_laboratory()
    {
        using var game = new PlayedGame(BuiltContent.All, folder, 1);
        LevelTable level = game.World.Resources.Load<LevelTable>("Level3")!;
        game.Open(level);
        new Walkthrough(game, level, "quiet", isAlone: true).Skip("37", new(426, 10));
        Objective search = Array.Find(game.Mission.objectiveController.levelObjectives!, static asked => asked.objectiveType == ObjectiveType.kSearchLab)!;
        var player = new SkilledPlayer(game);
        player.Use(429.3f, ClickableType.kActionHackSystem);
        game.Until(() => game.World.Find("pc_lab")!.GetBelow<SecurityRoom>()!.isHacked, 30, "hacks the computer");
        game.Until(() => game.Hero.CanPlayerMoveUsingJoystick() && game.Mission.inputController.MovementEnabled, 10, "can walk on");
        player.Walk(470);
        game.Wait(20);
        Assert.Equal(1, search.completedCount);
    }

    /// <summary>Chapter 5: the invisible wall behind the glass has to fall with the boss.</summary>
    [Fact]
    public void Whoever_shoots_the_pane_before_the_boss_comes_gets_out_after_the_fight()
    {
        using var game = new PlayedGame(BuiltContent.All, folder, 1);
        LevelTable level = game.World.Resources.Load<LevelTable>("Level5")!;
        game.Open(level);
        GlassScattering pane = game.World.Find("pane_boss")!.GetBelow<GlassScattering>()!;
        var way = new Walkthrough(game, level, "quiet", isAlone: true);
        way.Skip("39", new(124, 190));
        game.Mission.mainDriver!.weaponSelectionScript!.EquipWeapon(Constants.GUN);
        new Hand(game, 7).Tap(game.Mission.mainDriver.mainCamera!.ToScreen(pane.Node.Place + new Vector2(0, 6)));
        game.Until(() => pane.glassBroken, 5, "shoots the pane");
        way.Play();
        Assert.Empty(game.Faults);
    }

    public void Dispose() => Directory.Delete(folder, recursive: true);
}
