/*
 * Hands each listed level and raid to QuietWay with isAlone set, to check that its way can be
 * walked without the guards.
 */
namespace Velbrand.Tests;

/// <summary>The guards have the day off, the boss has not.</summary>
[Trait("Speed", "Slow")]
public sealed class EmptyHouseTests
{
    /// <summary>
    /// Every layout is a test case of its own, so a failure names the one that cannot be walked.
    /// </summary>
    [Theory]
    [InlineData("Level2")]
    [InlineData("Level3")]
    [InlineData("Level4")]
    [InlineData("Level5")]
    [InlineData("Level6")]
    [InlineData("Level7_1")]
    [InlineData("Level7_2")]
    [InlineData("Level8")]
    [InlineData("Level9")]
    [InlineData("Raid1")]
    [InlineData("Raid2")]
    [InlineData("Raid3")]
    public void It_can_be_walked_to_its_end(string name) => QuietWay.Play(name, isAlone: true);
}
