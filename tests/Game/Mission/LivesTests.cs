/*
 * Checks that the life bar drops at once while damageTakenBar stays behind for a moment and then
 * slides down to it.
 */
namespace Velbrand.Tests;

public sealed class LivesTests : IDisposable
{
    private readonly MissionStage stage = new();

    public void Dispose() => stage.Dispose();

    [Fact]
    public void What_a_hit_took_stays_marked_for_a_moment()
    {
        stage.Play("Level3", 3);
        Lives bar = stage.Mission.mainDriver!.lives!;
        bar.UpdatePlayerLife(0.8f);
        stage.Wait(0.5f);
        bar.UpdatePlayerLife(0.3f);
        stage.Wait(0.7f);
        // Still 1 and not 0.8: the second hit came before the mark had begun to move.
        Assert.Equal((0.3f, 1), (bar.lifesProgressBar.Fill, bar.damageTakenBar.Fill));
        Assert.Equal(bar.lowFill, bar.lifesProgressBar.Sprite);
        stage.Wait(0.35f);
        Assert.InRange(bar.damageTakenBar.Fill, 0.4f, 0.6f);
        stage.Wait(0.25f);
        Assert.Equal(0.3f, bar.damageTakenBar.Fill, 0.01f);
        stage.Wait(1.1f);
        Assert.Equal(0.3f, bar.damageTakenBar.Fill);

        // A gain needs no mark, so both bars jump to 0.9 together.
        bar.UpdatePlayerLife(0.9f);
        Assert.Equal((0.9f, bar.usualFill), (bar.damageTakenBar.Fill, bar.lifesProgressBar.Sprite));
    }
}
