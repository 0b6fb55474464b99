namespace Velbrand.Tests;

[Trait("Speed", "Slow")]
public sealed class WaysTests
{
    /// <summary>Whoever is beaten goes on from a checkpoint, as often as the game lets him.</summary>
    [Theory]
    [MemberData(nameof(LevelAssemblyTests.Layouts), MemberType = typeof(LevelAssemblyTests))]
    public void It_can_be_won_against_its_guards(string name) => QuietWay.Play(name, isAlone: false);
}
