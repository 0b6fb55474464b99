namespace Velbrand;

/// <summary>One item of a strip of which the one in focus is larger and shows its panel.</summary>
public sealed partial class ScrollMenuItem : Component
{
    /// <summary>The item's place in the list of its menu.</summary>
    public int index;
    public Node? menuItemPanel;
    public Image? menuIcon;
    public LayoutElement? layOutElement;
    public float minPreferredWidth = 230, maxPreferredWidth = 245, minPreferredHeight = 140, maxPreferredHeight = 150;

    /// <summary>Where the strip has to stand so that this item is in the middle.</summary>
    public float anchoredPositionX;

    public override void Created()
    {
        layOutElement ??= Node.Get<LayoutElement>();
        float spacing = Node.Parent?.Get<LayoutGroup>()?.Spacing ?? 0;
        anchoredPositionX = -maxPreferredWidth / 2 - index * (minPreferredWidth + spacing);
    }

    public override void FirstFrame() => ShowChapterStars();

    public override void Disabled() => menuItemPanel?.Active = false;

    public void SetMaxValues()
    {
        if (layOutElement is null)
            return;
        (layOutElement.PreferredWidth, layOutElement.PreferredHeight) = (maxPreferredWidth, maxPreferredHeight);
        LightStars(true);
    }

    public void SetMinValues()
    {
        if (layOutElement is null)
            return;
        (layOutElement.PreferredWidth, layOutElement.PreferredHeight) = (minPreferredWidth, minPreferredHeight);
        LightStars(false);
    }

    public void ItemPanelControl(bool value)
    {
        menuItemPanel?.Active = value;
        if (value)
            SetMaxValues();
        else
            SetMinValues();
    }

    public void UpdateLayoutElement(int currentIndex)
    {
        if (layOutElement is null)
            return;
        bool isInFocus = index == currentIndex;
        if (isInFocus)
            SetMaxValues();
        else
            SetMinValues();
        if (menuItemPanel is not null && Node.IsShown)
            StartRoutine(EnableItemPanel(isInFocus));
    }

    /// <summary>Darkens the whole screen for a moment.</summary>
    public void GenerateTransition()
    {
        if (MainCanvas.MainCanvasInstance is { } canvas)
            World.Resources.Load<Template>("Prefabs/Effects/transition")?.Build(parent: canvas.Node);
    }

    /// <summary>Shows or hides the item's panel once the row has its new sizes.</summary>
    private IEnumerator<Wait> EnableItemPanel(bool value)
    {
        yield return Wait.EndOfFrame;
        menuItemPanel?.Active = value;
    }
}
