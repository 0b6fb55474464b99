namespace Velbrand;

/// <summary>A screen of the menus slides up as it comes; when it goes, its background fades from what lies below.</summary>
public sealed class ScreenMotion : Component
{
    private const float ComingTime = 0.1f, GoingTime = 0.12f, Way = 40;

    public Image background = null!;
    public Area stage = null!;

    private CanvasGroup all = null!;

    public override void Created() => all = Node.GetOrAdd<CanvasGroup>();

    public override void Enabled()
    {
        stage.At = new(0, Way);
        stage.SlideTo(Vector2.Zero, ComingTime).Ease(Ease.SineOut);
        all.Alpha = 0;
        all.FadeTo(1, ComingTime);
    }

    public override void Disabled()
    {
        if (Node.IsLeaving || Node.Parent is not { IsShown: true } canvas)
            return;
        Node left = background.Node.Copy(canvas);
        left.SiblingIndex = Node.SiblingIndex;
        Image sheet = left.Get<Image>()!;
        sheet.Touchable = false;
        sheet.FadeTo(0, GoingTime).Then(() => left.Destroy());
    }
}
