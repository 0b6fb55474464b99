namespace Velbrand;

/// <summary>Whoever double-clicks, or taps on until he sees what he has bought, buys once; a second purchase needs another tap a moment later.</summary>
internal sealed class PurchasePause
{
    private double end;

    /// <summary>Called after each purchase.</summary>
    public void Begin() => end = World.Current.Time.SeenNow + Interface.DoubleClick;

    /// <summary>Whether this tap may buy. One that comes too soon begins the pause anew.</summary>
    public bool Allows()
    {
        bool isOver = World.Current.Time.SeenNow >= end;
        if (!isOver)
            Begin();
        return isOver;
    }
}
