/*
 * Moves the strip after a swipe or a tap on an item. Each move begins with SetOff and ends with
 * SetScrollItems and Rest. In between, a row slides to the item's position, while a ring goes step
 * by step, reordering its children and trading widths. SetOff must run before currentIndex
 * changes, since it hides the panel of the item that is still current.
 */
namespace Velbrand;

// The strip under the finger.
public sealed partial class MainMenuHandler
{
    private const int ToTheRight = 2, ToTheLeft = 4;

    public override void UpdatePosition(Vector2 direction)
    {
        // A swipe to the left has a negative X and gives step 1, the next item. A row stops at its
        // ends; a ring ignores only a step of 0, and Around wraps the index.
        int step = -MathF.Sign(direction.X), next = currentIndex + step;
        if (isRotatingMenu ? step == 0 : next < 0 || next >= menuItems.Count)
            return;
        SetOff();
        currentIndex = Around(next);
        if (isRotatingMenu)
            StartRoutine(RotateMenu(step < 0 ? ToTheRight : ToTheLeft));
        else
            Slide(Current, duration, SetScrollItems);
    }

    public override void MenuButtonClicked(ScrollMenuItem item)
    {
        if (item.index == currentIndex)
        {
            // For the first seconds its panel is still to come.
            EnableGlowRingWithDelay();
            return;
        }
        // A tap on another item during a move is dropped, so that two moves don't change
        // currentIndex at once.
        if (!movementFinished)
            return;
        SetOff();
        int way = currentIndex - item.index;
        if (isRotatingMenu)
        {
            StartRoutine(RotateToMenuClicked(ShorterWay(way)));
            return;
        }
        if (Math.Abs(way) > 1)
            Current.SetMinValues();
        // The time grows with the distance: three places at 0.24 seconds a step take 0.72. The
        // index changes only on arrival.
        Slide(item, Math.Abs(way) * duration, () =>
        {
            currentIndex = item.index;
            SetScrollItems();
        });
    }

    /// <summary>Hides at once what belongs to the old item.</summary>
    private void SetOff()
    {
        movementFinished = false;
        Current.menuItemPanel?.Active = false;
        menuItemName.Node.Active = false;
        house?.GoDark();
    }

    private void Slide(ScrollMenuItem to, float seconds, Action arrived) =>
        scrollMenu.SlideTo(scrollMenu.AnchoredPosition with { X = to.anchoredPositionX }, seconds).Then(() =>
        {
            arrived();
            Rest();
        });

    /// <summary>The shorter way on the ring, in steps to the right, or to the left if negative.</summary>
    private int ShorterWay(int way)
    {
        // With seven items half is 3. From item 6 to item 0 the way is 6, which becomes -1: one
        // step to the left instead of six to the right.
        int half = menuItems.Count / 2;
        return way > half ? way - menuItems.Count : way < -half ? way + menuItems.Count : way;
    }

    private IEnumerator<Wait> RotateMenu(int way)
    {
        yield return StartRoutine(ContinuousRotation(way == ToTheRight));
        Settle();
    }

    private IEnumerator<Wait> RotateToMenuClicked(int count)
    {
        Current.SetMinValues();
        for (int i = Math.Abs(count); i > 0; i--)
        {
            currentIndex = Around(currentIndex - Math.Sign(count));
            yield return StartRoutine(ContinuousRotation(count > 0));
        }
        Settle();
    }

    private void Settle()
    {
        SetScrollItems();
        Rest();
    }

    /// <summary>Moves the ring one step: the item at one end shrinks while it grows at the other end, which shifts all others.</summary>
    private IEnumerator<Wait> ContinuousRotation(bool moveRight)
    {
        const int reach = 3;
        float width = menuItems[0].minPreferredWidth;
        // Counts on currentIndex being the new one already. If a ring of seven moves right from 3
        // to 2, this is Around(-1), item 6, which goes from the right end to the left.
        ScrollMenuItem crossing = menuItems[Around(currentIndex + (moveRight ? -reach : reach))];
        // Ends only this step: the callers go on and still settle on the new index.
        if (dummyMenuItem is not { } dummy || crossing.layOutElement is not { } element)
            yield break;
        // The dummy takes the place that the item leaves, with its icon and full width, while the
        // item starts at the other end with no width.
        dummy.Node.SiblingIndex = moveRight ? menuItems.Count : 0;
        crossing.Node.SiblingIndex = moveRight ? 0 : menuItems.Count;
        dummyIcon?.Sprite = crossing.menuIcon?.Sprite;
        (dummy.PreferredWidth, element.PreferredWidth) = (width, 0);
        dummy.Node.Active = true;
        for (float left = duration; left > 0;)
        {
            yield return Wait.EndOfFrame;
            left -= World.Time.Delta;
            // The two widths add up to one full item, so the strip keeps its length. With 0.06 of
            // 0.24 seconds left and a width of 200, the dummy has 50 and the item 150. Max makes a
            // late last frame end at exactly 0 and 200.
            float gone = Math.Max(left, 0) / duration * width;
            (element.PreferredWidth, dummy.PreferredWidth) = (width - gone, gone);
        }
        dummy.Node.Active = false;
    }
}
