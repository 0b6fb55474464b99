/*
 * Plays two levels with a ladder sign and switches its computer by hand to see which picture the
 * sign shows.
 */
namespace Velbrand.Tests;

/// <summary>What hangs over a ladder that a computer lets down.</summary>
public sealed class LadderSignTests
{
    [Theory]
    [InlineData("Level4", 4)]
    [InlineData("Level6", 6)]
    public void It_shows_that_the_ladder_can_be_climbed_as_long_as_its_computer_is_hacked(string level, int chapter)
    {
        using var stage = new MissionStage();
        stage.Play(level, chapter);
        LadderSign sign = stage.World.FindAll<LadderSign>().Single();
        // Ends on false again, because the sign must also turn back, not only open once.
        foreach (bool isHacked in new[] { false, true, false })
        {
            sign.computer.isHacked = isHacked;
            stage.Wait(0.1f);
            Assert.Equal(isHacked, sign.Node.Find("open")!.Active);
            Assert.Equal(!isHacked, sign.Node.Children.Single(static part => part.Name is "shut" or "locked").Active);
        }
    }
}
