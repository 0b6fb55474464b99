namespace Velbrand;

/// <summary>The bar over a device that can be shot: what is left of it, and for a moment what it has just lost.</summary>
internal sealed class DeviceBar
{
    private const float FullBar = 3;
    private const int FrameOrder = 34, BarOrder = 35, DividerOrder = 36;

    private static readonly Colour usual = new(1, 0.82f, 0.15f), low = new(0.9f, 0.15f, 0.12f), yours = new(0.302f, 0.949f, 0.694f);

    private readonly PictureRenderer fill;
    private readonly Node frame, lossPiece;
    private readonly LossMark loss;
    private readonly float perPoint;

    /// <param name="fill">As long as a full bar; its parent is the frame.</param>
    public DeviceBar(Component owner, Node fill, int health)
    {
        (this.fill, frame) = (fill.GetOrAdd<PictureRenderer>(), fill.Parent!);
        frame.Scale = new(MathF.CopySign(2, frame.Scale.X), 1.5f, 1);
        // Nobody reads a bar from right to left.
        if (frame.WorldScale.X < 0)
            frame.Scale *= new Vector3(-1, 1, 1);
        perPoint = fill.Scale.X / health;
        frame.Get<PictureRenderer>()?.Order = FrameOrder;
        this.fill.Order = BarOrder;
        this.fill.Colour = usual;

        lossPiece = fill.Copy(frame);
        (lossPiece.Name, lossPiece.LocalPosition, lossPiece.Scale) = ("loss", fill.LocalPosition, fill.Scale with { X = 0 });
        lossPiece.Get<PictureRenderer>()!.Colour = Colour.White;
        loss = new LossMark(owner, lossPiece);
        LevelManager.Instance?.PartitionHealthBar(health, frame, DividerOrder);
    }

    public bool IsShown
    {
        set => frame.Active = value;
    }

    /// <summary>It works for the hero now.</summary>
    public void MarkHacked() => fill.Colour = yours;

    public void Show(int health)
    {
        float before = fill.Node.Scale.X, now = Math.Max(0, health) * perPoint;
        fill.Colour = now <= FullBar * GameConstants.LOW_HEALTH_FILL_THRESHOLD + 0.001f ? low : usual;
        fill.Node.Scale = fill.Node.Scale with { X = now };
        if (before <= now)
            return;
        // Two quick hits show both losses.
        loss.Show(before + loss.Width - now);
        lossPiece.Position = lossPiece.Position with { X = fill.Bounds.Max.X };
    }

    public void ForgetLoss() => loss.Forget();
}
