/*
 * Checks that a hack reports its end just once, whether its bar runs alone or belongs to a
 * terminal. Both tests use the bar built in the constructor and count the reports in told through
 * Count.
 */
namespace Velbrand.Tests;

/// <summary>The bar of every hack, and the terminals that have nothing else.</summary>
public sealed class HackBarTests : IDisposable
{
    private readonly MissionStage stage = new();
    private readonly HealthBar bar;
    private int told;

    public HackBarTests() => bar = stage.World.Resources.Load<Template>("Prefabs/Ingame_Prefabs/AR/TimeIndicatorBar")!.Build().Get<HealthBar>()!;

    public void Dispose() => stage.Dispose();

    [Fact]
    public void A_cancelled_hack_starts_from_the_beginning()
    {
        bar.OnEventTriggered += Count;
        bar.ShowLoadingBar(2);
        stage.Wait(1.5f);
        Assert.True(bar.Node.IsShown);
        // 1.5 of 2 seconds have passed, which fills 0.75 of the bar.
        Assert.Equal(0.75f, bar.fillBar!.Node.Scale.X, 0.02f);
        bar.HideLoadingBar();
        Assert.Equal((false, 0), (bar.Node.IsShown, bar.fillBar.Node.Scale.X));

        // Count is added a second time, yet told must end at 1, so the cancelled run may not keep
        // its listener.
        bar.OnEventTriggered += Count;
        bar.ShowLoadingBar(2);
        // A bar that went on from 1.5 would be full after 0.5 and would have reported by now.
        stage.Wait(1.9f);
        Assert.Equal(0, told);
        stage.Wait(2.5f);
        Assert.Equal((1, false), (told, bar.Node.IsShown));
    }

    [Fact]
    public void A_second_tap_on_a_terminal_starts_no_second_hack()
    {
        ComputerHack terminal = new Node("terminal").Add<ComputerHack>();
        terminal.healthBar = bar.Node;
        terminal.OnHackCompleted += Count;
        terminal.OnEventTriggered(terminal.Node);
        stage.Wait(1);
        terminal.OnEventTriggered(terminal.Node);
        // 2.1 seconds after the first tap the hack is done. Had the second tap restarted it, it
        // would last until 3.
        stage.Wait(1.1f);
        Assert.Equal(1, told);
        terminal.OnEventTriggered(terminal.Node);
        stage.Wait(2.1f);
        Assert.Equal(2, told);
    }

    private void Count(Node sender) => told++;
}
