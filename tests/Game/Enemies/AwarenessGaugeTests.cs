/*
 * Follows the gauge of a single guard from ShowModeIndicator, which takes its length in seconds,
 * until its node is hidden. The constructor stands the guard on a floor; each test sets his state
 * before it shows the gauge, then waits to either side of the moment that matters.
 */
namespace Velbrand.Tests;

/// <summary>The gauge over a guard who has noticed something.</summary>
public sealed class AwarenessGaugeTests : IDisposable
{
    private readonly GuardStage stage = new();
    private readonly EnemyPatrol guard;

    public AwarenessGaugeTests()
    {
        stage.Floor(0, 300);
        guard = stage.Guard(100, left: true);
    }

    public void Dispose() => stage.Dispose();

    private EnemyModeIndicator Gauge => guard.modeIndicator!;

    [Fact]
    public void It_fills_shows_its_mark_and_goes()
    {
        guard.currentState = EnemyState.Alert;
        guard.ShowModeIndicator(1, false);
        stage.Wait(0.5f);
        // Half of one second fills half the bar. The last argument is a number of decimal places,
        // so 0.52 passes and 0.6 does not.
        Assert.Equal(0.5f, Gauge.GreenBar.Material.Fill, 1);
        stage.Wait(0.7f);
        Assert.True(Gauge.ExclamtionMark!.Active);
        stage.Wait(0.5f);
        Assert.False(Gauge.Node.Active);
    }

    [Fact]
    public void One_that_ran_out_does_not_take_the_next_one_with_it()
    {
        guard.currentState = EnemyState.Aware;
        guard.ShowModeIndicator(0.2f, false);
        stage.Wait(0.5f);
        guard.ShowModeIndicator(3, false);
        stage.Wait(1);
        // The first gauge ended long ago, but the second has run only one of its three seconds.
        Assert.True(Gauge.Node.Active);
    }

    [Fact]
    public void The_logic_pause_holds_it()
    {
        guard.currentState = EnemyState.Search;
        guard.ShowModeIndicator(0.5f, false);
        stage.Mission.timeManager.Pause(this);
        stage.Wait(1);
        Assert.True(Gauge.Node.Active);
        stage.Mission.timeManager.Resume(this);
        // The second under the pause must not count, so the gauge still needs up to its whole 0.5
        // seconds from here.
        stage.Wait(0.6f);
        Assert.False(Gauge.Node.Active);
    }
}
