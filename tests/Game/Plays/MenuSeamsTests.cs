using Velbrand.Bots;

namespace Velbrand.Tests;

/// <summary>Two presses meet on a screen, and the player can go on: a small part of what `Seams menus` tries.</summary>
public sealed class MenuSeamsTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("velbrand").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void After_two_quick_presses_on_a_screen_the_player_finds_back_and_owns_the_same()
    {
        List<string> faults = [];
        var seams = new MenuSeams(BuiltContent.All, folder);
        seams.Faulted += faults.Add;
        seams.Play("mode,settings,store,raids,wheel,won-menu", firstSeed: 1, evenings: 6);
        Assert.Empty(faults);
    }
}
