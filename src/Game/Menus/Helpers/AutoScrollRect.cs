/*
 * Rolls the content of a scroll view by a fixed step each frame, once a pause after the first
 * frame is over. FirstFrame finds the content and the limit and schedules StartMoving. EachFrame
 * then calls Move for as long as both position checks hold.
 */
namespace Velbrand;

/// <summary>Lets a long text roll up by itself, like credits, after a moment to begin reading.</summary>
public sealed class AutoScrollRect : Component
{
    private const float Pause = 3;

    /// <summary>In units per frame.</summary>
    public float scrollSpeed = 1;
    public float watingTime = 5;
    public float maxScroll;
    public ScrollView? scrollRect;
    public Area? contenRectTransform;
    public Vector2 defaultPosition;
    public bool canMove;

    public override void Enabled()
    {
        scrollRect = Node.Get<ScrollView>();
        scrollRect?.Position = new(0, 1.5f);
    }

    public override void FirstFrame()
    {
        contenRectTransform = scrollRect?.Content;
        maxScroll = contenRectTransform is { } content ? content.Corner.Y + content.Height : 0;
        scrollRect?.Position = new(0, 1);
        Later(Pause, StartMoving);
    }

    public override void EachFrame()
    {
        // Without a content or a scroll view the comparisons with null are false, so Move, which
        // needs the content, is not called.
        if (canMove && contenRectTransform?.Node.Position.Y > maxScroll && scrollRect?.Position.Y >= 0)
            Move();
    }

    public void StartMoving() => (scrollSpeed, canMove) = (1, true);

    public void Move() => contenRectTransform!.Node.Position += new Vector3(0, scrollSpeed, 0);
}
