namespace Velbrand;

/// <summary>
/// A screen or an alert slides up as it comes; when it goes, its background fades from what lies below. Both also while the game
/// is paused.
/// </summary>
public sealed class ScreenMotion : Component
{
    private const float ComingTime = 0.1f, Way = 40;

    public Image background = null!;
    public Area stage = null!;

    private CanvasGroup all = null!;
    private Vector2 place;
    private float since;

    public override void Created() => (all, place) = (Node.GetOrAdd<CanvasGroup>(), stage.AnchoredPosition);

    public override void Enabled() => Show(since = 0);

    public override void EachFrame()
    {
        if (since < ComingTime)
            Show(since += World.Time.RealDelta);
    }

    public override void Disabled()
    {
        if (Node.Parent is not { IsShown: true, IsLeaving: false } canvas)
            return;
        Node left = background.Node.Copy(canvas);
        left.SiblingIndex = Node.SiblingIndex;
        left.Get<Image>()!.Touchable = false;
        left.Add<FadingSheet>();
    }

    private void Show(float time)
    {
        all.Alpha = time / ComingTime;
        stage.AnchoredPosition = place - new Vector2(0, Way * MathF.Max(1 - time / ComingTime, 0));
    }
}

/// <summary>Becomes clear, and is gone.</summary>
public sealed class FadingSheet : Component
{
    private const float Time = 0.12f;

    private float left = Time, alpha;
    private Image sheet = null!;

    public override void Created()
    {
        sheet = Node.Get<Image>()!;
        alpha = sheet.Alpha;
    }

    public override void EachFrame()
    {
        left -= World.Time.RealDelta;
        sheet.Alpha = alpha * MathF.Max(left / Time, 0);
        if (left <= 0)
            Node.Destroy();
    }
}
