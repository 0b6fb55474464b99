namespace Velbrand.Tests;

[Trait("Speed", "Slow")]
public sealed class WaysTests
{
    /// <summary>After a defeat the player goes on from a checkpoint, as often as the game allows it.</summary>
    [Theory]
    [MemberData(nameof(LevelAssemblyTests.Layouts), MemberType = typeof(LevelAssemblyTests))]
    public void It_can_be_won_against_its_guards(string name) => QuietWay.Play(name, isAlone: false);
}
