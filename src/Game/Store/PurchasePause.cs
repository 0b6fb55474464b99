namespace Velbrand;

/// <summary>A double click buys once; a second purchase needs another tap a moment later.</summary>
internal sealed class PurchasePause
{
    private const float DoubleClick = 0.5f;

    private double end;

    public bool IsOver => World.Current.Time.RealNow >= end;

    /// <summary>Called after each purchase.</summary>
    public void Begin() => end = World.Current.Time.RealNow + DoubleClick;
}
