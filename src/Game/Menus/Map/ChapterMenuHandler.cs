namespace Velbrand;

/// <summary>The strip below the map. Each item stands for a part of the map, and the map shows the part in focus.</summary>
public sealed partial class ChapterMenuHandler : StripMenu
{
    private const int StepsOfMove = 3;

    public ScrollMenuItem? baseItem;
    public Node? profileNameScreen;
    public Label chapterName = null!;
    public float duration = 0.04f;
    public Vector2 _targetPosition;
    public Button? pvpSearch, home;

    /// <summary>The map, which moves along with the strip.</summary>
    public MapSheet? sheet;

    private float MoveTime => duration * StepsOfMove;

    public override void FirstFrame() => MoveToBaseMode();

    /// <summary>Brings the part of the current chapter into focus.</summary>
    public void MoveToBaseMode()
    {
        currentIndex = Math.Clamp((Manager.currentChapterIndex - 1) / Level.LevelsOfPart, 0, menuItems.Count - 1);
        SetScrollItems();
        scrollMenu.AnchoredPosition = new(Current.anchoredPositionX, 0);
    }

    public void SetScrollItems()
    {
        DifficultyLevelSelectionScreen.OnMap?.OnClickedDismissButton();
        chapterName.Text = Current.Node.Name;
        foreach (ScrollMenuItem item in menuItems)
            item.UpdateLayoutElement(currentIndex);
    }

    public override void UpdatePosition(Vector2 direction)
    {
        int next = currentIndex - MathF.Sign(direction.X);
        if (next < 0 || next >= menuItems.Count)
            return;
        currentIndex = next;
        Move(Current, MoveTime, Ease.Bounce);
    }

    public override void MenuButtonClicked(ScrollMenuItem item)
    {
        if (Manager.isPvpTutorialShowing && InternetValidator.Instance.IsInternetAvailable)
            return;
        int steps = Math.Abs(currentIndex - item.index);
        if (!movementFinished)
            return;
        if (steps == 0)
        {
            // The player may have moved the map elsewhere.
            sheet?.GlideToPart(item.index);
            return;
        }
        if (steps > 1)
            Current.SetMinValues();
        Move(item, steps * MoveTime, Ease.Linear);
    }

    private void Move(ScrollMenuItem to, float seconds, Ease ease)
    {
        movementFinished = false;
        _targetPosition = scrollMenu.AnchoredPosition with { X = to.anchoredPositionX };
        sheet?.GlideToPart(to.index);
        scrollMenu.SlideTo(_targetPosition, seconds).Ease(ease).Then(() =>
        {
            currentIndex = to.index;
            SetScrollItems();
            Rest();
        });
    }
}
