/*
 * Pins what happens when handlers are removed during a raise: First removes itself and Second, yet
 * Second still hears that raise, and only Third is left for the next one.
 */
namespace Velbrand.Engine.Tests;

public sealed class SignalTests
{
    private readonly Signal signal = new();
    private readonly List<int> heard = [];

    [Fact]
    public void A_handler_removed_while_the_signal_is_raised_is_called_once_more()
    {
        signal.Add(First);
        signal.Add(Second);
        signal.Add(Third);
        signal.Raise();
        Assert.Equal([1, 2, 3], heard);
        signal.Raise();
        Assert.Equal([1, 2, 3, 3], heard);
    }

    private void First()
    {
        heard.Add(1);
        signal.Remove(First);
        signal.Remove(Second);
    }

    private void Second() => heard.Add(2);

    private void Third() => heard.Add(3);
}
