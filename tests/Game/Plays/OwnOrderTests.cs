using Velbrand.Bots;

namespace Velbrand.Tests;

/// <summary>Players who do things earlier or later than a level expects, or not at all.</summary>
public sealed class OwnOrderTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("velbrand").FullName;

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
