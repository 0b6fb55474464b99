/*
 * Checks that WindowMemory restores the size and state of the game window and picks a fitting
 * first size. Note takes what the window reports, Keep stores it in Preferences.Player, and a new
 * WindowMemory reads it from there.
 */
namespace Velbrand.Engine.Tests;

public sealed class WindowMemoryTests : IDisposable
{
    private static readonly Vector2 room = new(1920, 1040);

    private readonly string folder = Directory.CreateTempSubdirectory("velbrand").FullName;

    /// <summary>
    /// Preferences.Player is static, so each test points it to an empty folder of its own.
    /// </summary>
    public WindowMemoryTests() => Preferences.Player = new(new GameFiles(folder));

    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <summary>A maximised window, or one over the whole screen, has another size than the one he gave it.</summary>
    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(false, true)]
    public void The_window_keeps_the_size_that_the_player_gave_it(bool isWhole, bool isMaximised)
    {
        var memory = new WindowMemory(room);
        memory.Note(new(1100, 700), isWhole: false, isMaximised: false);
        if (isWhole || isMaximised)
            memory.Note(new(1600, 877), isWhole, isMaximised);
        Assert.Equal(new(1100, 700), memory.Size);
        memory.Keep();
        var next = new WindowMemory(room);
        Assert.Equal((new(1100, 700), isWhole, isMaximised), (next.Size, next.IsWhole, next.IsMaximised));
    }

    /// <summary>
    /// Two thirds of 5120 × 1440 would be far too wide, so the height of 960 decides and 16:9 gives
    /// 1706. Small displays, and one of unknown size, get 1280 × 720.
    /// </summary>
    [Theory]
    [InlineData(1920, 1040, 1280, 720)]
    [InlineData(1366, 728, 1280, 720)]
    [InlineData(3840, 2160, 2560, 1440)]
    [InlineData(5120, 1440, 1706, 960)]
    [InlineData(float.PositiveInfinity, float.PositiveInfinity, 1280, 720)]
    public void The_first_window_suits_the_display(float width, float height, int firstWidth, int firstHeight)
    {
        Vector2 size = new WindowMemory(new(width, height)).Size;
        Assert.Equal((firstWidth, firstHeight), ((int)size.X, (int)size.Y));
    }
}
