namespace Velbrand;

/// <summary>The bar over a device that can be shot: what is left of it, and for a moment what it has just lost.</summary>
internal sealed class DeviceBar
{
    private const float LossShown = 0.8f, LossFade = 1.5f, FullBar = 3;
    private const int FrameOrder = 34, BarOrder = 35, DividerOrder = 36;

    private static readonly Colour usual = new(1, 0.82f, 0.15f), low = new(0.9f, 0.15f, 0.12f), yours = new(0.302f, 0.949f, 0.694f);

    private readonly Component owner;
    private readonly PictureRenderer fill;
    private readonly Node frame, loss;
    private readonly float perPoint;
    private Routine? fading;

    /// <param name="fill">As long as a full bar; its parent is the frame.</param>
    public DeviceBar(Component owner, Node fill, int health)
    {
        (this.owner, this.fill, frame) = (owner, fill.GetOrAdd<PictureRenderer>(), fill.Parent!);
        frame.Scale = new(MathF.CopySign(2, frame.Scale.X), 1.5f, 1);
        // Nobody reads a bar from right to left.
        if (frame.WorldScale.X < 0)
            frame.Scale *= new Vector3(-1, 1, 1);
        perPoint = fill.Scale.X / health;
        frame.Get<PictureRenderer>()?.Order = FrameOrder;
        this.fill.Order = BarOrder;
        this.fill.Colour = usual;

        loss = fill.Copy(frame);
        (loss.Name, loss.LocalPosition, loss.Scale) = ("loss", fill.LocalPosition, fill.Scale with { X = 0 });
        loss.Get<PictureRenderer>()!.Colour = Colour.White;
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
        StopFading();
        float before = fill.Node.Scale.X, now = Math.Max(0, health) * perPoint;
        fill.Colour = now <= FullBar * GameConstants.LOW_HEALTH_FILL_THRESHOLD + 0.001f ? low : usual;
        fill.Node.Scale = fill.Node.Scale with { X = now };
        if (before <= now)
            return;
        // Two quick hits show both losses.
        Stretch(before + loss.Scale.X - now);
        loss.Position = loss.Position with { X = fill.Bounds.Max.X };
        if (owner.Node.IsShown)
            owner.Later(LossShown, HideLoss);
        else
            Stretch(0);
    }

    public void ForgetLoss()
    {
        StopFading();
        Stretch(0);
    }

    private void HideLoss()
    {
        if (owner.Node.IsShown)
            fading = owner.StartRoutine(Fade());
        else
            ForgetLoss();
    }

    private IEnumerator<Wait> Fade()
    {
        for (float time = 0; time < LossFade; time += owner.World.Time.Delta)
        {
            Stretch(loss.Scale.X * (1 - time / LossFade));
            yield return Wait.Frame;
        }
        Stretch(0);
    }

    private void StopFading()
    {
        owner.CancelLater(HideLoss);
        fading?.Stop();
        fading = null;
    }

    private void Stretch(float width) => loss.Scale = loss.Scale with { X = width };
}
