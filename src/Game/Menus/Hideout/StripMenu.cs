namespace Velbrand;

/// <summary>A strip of items of which one is in focus. A finger or the wheel brings the next one there, one step at a time.</summary>
public abstract class StripMenu : Component, IDragged, IWheeled
{
    /// <summary>How far a finger goes for one step, in pixels.</summary>
    private const float StepLength = 30;
    private const float RestTime = 0.1f;

    /// <summary>In the order of the strip; each knows its place in it.</summary>
    public List<ScrollMenuItem> menuItems = [];
    public Area scrollMenu = null!;
    public int currentIndex;

    /// <summary>The strip rests, and can take the next step.</summary>
    public bool movementFinished = true;
    public Vector2 prevTouchPosition;

    private protected ScrollMenuItem Current => menuItems[currentIndex];

    public void DragBegan(in Press press)
    {
        if (movementFinished)
            prevTouchPosition = press.Point;
    }

    public void Dragged(in Press press)
    {
        Vector2 way = press.Point - prevTouchPosition;
        if (way.Length() <= StepLength)
            return;
        prevTouchPosition = press.Point;
        if (movementFinished)
            UpdatePosition(way);
    }

    public void DragEnded(in Press press)
    {
    }

    public void Wheeled(float notches)
    {
        if (movementFinished)
            UpdatePosition(new(notches, 0));
    }

    /// <summary>One step: a finger that goes to the right brings the item from the left.</summary>
    public abstract void UpdatePosition(Vector2 direction);

    public abstract void MenuButtonClicked(ScrollMenuItem item);

    public void MenuButtonClicked(int panelIndex) => MenuButtonClicked(menuItems[panelIndex]);

    public void MovementFinished() => movementFinished = true;

    /// <summary>The strip has arrived, and may move again after a moment.</summary>
    private protected void Rest() => Later(RestTime, MovementFinished);
}
