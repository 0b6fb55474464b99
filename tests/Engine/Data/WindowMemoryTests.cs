namespace Velbrand.Engine.Tests;

public sealed class WindowMemoryTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("velbrand").FullName;

    public WindowMemoryTests() => Preferences.Player = new(new GameFiles(folder));

    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <summary>A maximised window, or one over the whole screen, has another size than the one he gave it.</summary>
    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(false, true)]
    public void The_window_keeps_the_size_that_the_player_gave_it(bool isWhole, bool isMaximised)
    {
        var memory = new WindowMemory();
        memory.Note(new(1100, 700), isWhole: false, isMaximised: false);
        if (isWhole || isMaximised)
            memory.Note(new(1600, 877), isWhole, isMaximised);
        Assert.Equal(new(1100, 700), memory.Size);
        memory.Keep();
        var next = new WindowMemory();
        Assert.Equal((new(1100, 700), isWhole, isMaximised), (next.Size, next.IsWhole, next.IsMaximised));
    }
}
