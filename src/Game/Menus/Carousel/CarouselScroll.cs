namespace Velbrand;

/// <summary>
/// A row of things of which one stands in the middle, larger than the others and ready to be tapped. Dragging, flicking or the two
/// arrows bring another one there. It sits beside a scroll view; the things are the children of its content.
/// </summary>
public sealed partial class CarouselScroll : Component, IPressed, IDragged, IWheeled
{
    private const float DarkestFade = 0.8f, DeadArrow = 0.3f;

    public PaddingType paddingType;
    public float paddingValue;
    public float itemGap;
    public float minElementScale = 0.85f;
    public float maxElementScale = 1.1f;
    public Button? leftButton, rightButton;
    public Vector2 positionOffset;
    public float snapTime = 0.2f;

    /// <summary>The chapters begin where the player is in the campaign, and a tap brings one into the middle.</summary>
    public bool isChapterScroll;

    public int currentIndex;

    private readonly List<Area> contentItems = [];
    private readonly List<ICarouselItem?> items = [];
    private ScrollView scrollView = null!;
    private Area content = null!;
    private bool scrollActive = true, initialized;

    private int LastIndex => contentItems.Count - 1;

    /// <summary>The distance between the centres of two neighbouring items.</summary>
    internal float ItemDistance => contentItems.Count > 0 ? contentItems[0].Width + itemGap : 1;

    private float ContentX
    {
        get => content.AnchoredPosition.X;
        set => content.AnchoredPosition = new(value, 0);
    }

    public override void Created() => scrollView = Node.Get<ScrollView>()!;

    public override void FirstFrame()
    {
        content = scrollView.Content!;
        (scrollView.Horizontal, scrollView.Vertical) = (true, false);
        foreach (Node child in content.Node.Children)
        {
            if (child.Area is not { } area)
                continue;
            contentItems.Add(area);
            items.Add(child.Get<ICarouselItem>());
        }
        if (contentItems.Count == 0)
            return;
        DisableChapterButtons();
        SetLayoutForHorizontalContent();
        ChooseFirst();
        CheckButtonsInteractable();
        initialized = true;
    }

    /// <summary>A row that was hidden while it moved has arrived when it is shown again.</summary>
    public override void Enabled()
    {
        if (!initialized)
            return;
        CheckButtonsInteractable();
        SetSnapPresets();
    }

    public override void LateFrame()
    {
        if (initialized)
            FocusItems();
    }

    public void SetSnapPresets()
    {
        items[currentIndex]?.UpdateFade(Colour.Clear);
        items[currentIndex]?.SetButtonActive(true);
        ContentX = -ItemDistance * currentIndex;
    }

    public void CheckButtonsInteractable()
    {
        SetArrows(scrollActive && currentIndex != 0, scrollActive && currentIndex != LastIndex);
        Dim(leftButton, currentIndex == 0);
        Dim(rightButton, currentIndex == LastIndex);
    }

    public void DisableChapterButtons()
    {
        for (int i = items.Count - 1; i >= 0; i--)
            items[i]?.SetButtonActive(false);
    }

    /// <summary>Dims the arrow at an end of the row.</summary>
    private static void Dim(Button? arrow, bool isAtEnd) => arrow?.Node.Get<Image>()?.Alpha = isAtEnd ? DeadArrow : 1;

    private void SetArrows(bool left, bool right)
    {
        leftButton?.Interactable = left;
        rightButton?.Interactable = right;
    }

    private void SetLayoutForHorizontalContent()
    {
        float width = contentItems[0].Width;
        if (paddingType == PaddingType.ScreenWidth)
            paddingValue = itemGap + ((MainCanvas.MainCanvasInstance?.Node.Area?.Width ?? Canvas.Room.X) - width) / 2;
        float first = positionOffset.X + paddingValue + width / 2;
        for (int i = 0; i < contentItems.Count; i++)
        {
            contentItems[i].AnchorMin = contentItems[i].AnchorMax = new(0, 0.5f);
            contentItems[i].AnchoredPosition = new(first + i * ItemDistance, positionOffset.Y);
        }
        float whole = 2 * paddingValue + width + LastIndex * ItemDistance;
        content.ExtraSize = new(whole, 0);
        content.Pivot = new(first / whole, 1);
        content.AnchoredPosition = Vector2.Zero;
    }

    private void ChooseFirst()
    {
        GameManager manager = GameManager.Instance;
        bool isOpening = isChapterScroll && manager.showChapterUnlockAnimation;
        int index = isOpening ? manager.OpeningChapter - 1 : isChapterScroll ? manager.gameSessionHandler?.userInfo?.currentLevel ?? 0 : 0;
        currentIndex = Math.Clamp(index, 0, LastIndex);
        // The new chapter opens before the player's eyes; its card lets the row glide there.
        if (isOpening)
            ContentX = -ItemDistance * (currentIndex - 1);
        else
            SetSnapPresets();
    }

    /// <summary>Makes items larger and brighter the nearer they are to the middle.</summary>
    private void FocusItems()
    {
        float x = ContentX, first = contentItems[0].AnchoredPosition.X;
        for (int i = LastIndex; i >= 0; i--)
        {
            float focus = first - contentItems[i].AnchoredPosition.X, away = MathF.Abs(x - focus) / ItemDistance;
            contentItems[i].Node.Scale = new(Maths.Mix(maxElementScale, minElementScale, away));
            items[i]?.UpdateFade(new(0, 0, 0, Maths.Mix(0, DarkestFade, away)));
        }
    }
}
