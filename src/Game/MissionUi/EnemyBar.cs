namespace Velbrand;

/// <summary>The bar over a guard or a device: the health left, and at its end, for a moment, the health just lost.</summary>
/// <param name="fill">A child of the frame.</param>
internal sealed class EnemyBar(Component owner, PictureRenderer fill, Node? lost)
{
    private const float Full = 3;
    private const int FrameOrder = 34, BarOrder = 35, DividerOrder = 36;

    private static readonly Colour usual = new(1, 0.82f, 0.15f), low = new(0.9f, 0.15f, 0.12f), yours = new(0.302f, 0.949f, 0.694f);

    private readonly Node frame = fill.Node.Parent!;
    private float perPoint;

    public LossMark? Loss { get; } = lost is null ? null : new LossMark(owner, lost);

    public bool IsShown
    {
        set => frame.Active = value;
    }

    /// <summary>The bar of a device has no part that shows a loss.</summary>
    public static EnemyBar OverDevice(Component device, Node fill, int health)
    {
        Node lost = fill.Copy(fill.Parent);
        (lost.Name, lost.LocalPosition, lost.Scale) = ("loss", fill.LocalPosition, fill.Scale with { X = 0 });
        lost.Get<PictureRenderer>()!.Colour = Colour.White;
        var bar = new EnemyBar(device, fill.GetOrAdd<PictureRenderer>(), lost);
        bar.Begin(health);
        Facing.PutUpright(bar.frame);
        return bar;
    }

    /// <param name="health">The health of a full bar from now on.</param>
    public void Begin(int health)
    {
        bool isDivided = perPoint > 0;
        perPoint = Full / Math.Max(1, health);
        frame.Scale = new(MathF.CopySign(2, frame.Scale.X), 1.5f, 1);
        fill.Node.Scale = new(Full, 1, 1);
        fill.Colour = usual;
        frame.Get<PictureRenderer>()?.Order = FrameOrder;
        fill.Order = BarOrder;
        lost?.Get<PictureRenderer>()?.Order = BarOrder;
        if (!isDivided)
            LevelManager.Instance?.PartitionHealthBar(health, frame, DividerOrder);
    }

    /// <summary>The device works for the hero now.</summary>
    public void MarkHacked() => fill.Colour = yours;

    public void Show(int health)
    {
        float before = fill.Node.Scale.X, now = Math.Max(0, health) * perPoint;
        fill.Colour = now <= Full * GameConstants.LOW_HEALTH_FILL_THRESHOLD + 0.001f ? low : usual;
        fill.Node.Scale = fill.Node.Scale with { X = now };
        if (now < before)
            Loss?.ShowAtEndOf(fill, before);
    }
}
