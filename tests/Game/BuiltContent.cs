namespace Velbrand.Tests;

/// <summary>The content as the game loads it. Reading it takes longer than most tests, so all share what the first one has read.</summary>
internal static class BuiltContent
{
    public static GameContent All { get; } = new(ContentFolder.Find());

    public static void AddTo(World world) => All.AddTo(world);
}
