namespace Velbrand;

/// <summary>A bar over a character's head: the health left, and at its end, for a moment, the health just lost.</summary>
/// <param name="lost">Null: losses are not marked.</param>
internal sealed class LifeBar(Component owner, PictureRenderer fill, Node? lost, int total)
{
    private static readonly Colour healthy = new(0.306f, 0.949f, 0.706f), hurt = new(1, 0.302f, 0.302f);

    private readonly float full = fill.Node.Scale.X;

    public LossMark? Loss { get; } = lost is null ? null : new LossMark(owner, lost);

    /// <summary>Colour of the bar while there is enough health left.</summary>
    public Colour Usual { get; init; } = healthy;

    public void Show(int left)
    {
        float before = fill.Node.Scale.X, now = total > 0 ? full * Math.Clamp((float)left / total, 0, 1) : 0;
        fill.Node.Scale = fill.Node.Scale with { X = now };
        fill.Colour = now <= full * GameConstants.LOW_HEALTH_FILL_THRESHOLD ? hurt : Usual;
        if (now < before)
            Loss?.ShowAtEndOf(fill, before);
        else
            Loss?.Forget();
    }
}
