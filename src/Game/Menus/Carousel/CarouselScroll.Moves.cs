namespace Velbrand;

// Brings another item into the middle: by dragging, flicking, a tap on a chapter, the wheel or the arrows.
public sealed partial class CarouselScroll
{
    /// <summary>A finger that is lifted within this time flicks: the row moves one item, however far the finger went.</summary>
    private const float LongestFlick = 0.2f;

    /// <summary>Part of the screen that a flick crosses at least.</summary>
    private const float ShortestFlick = 0.035f;

    /// <summary>Null when the finger began to drag before the row could be moved.</summary>
    private double? dragStart;
    private float initialContentPos;
    private Routine? snap;

    /// <summary>Where the tapped chapter was, the next one lies when a slow double click ends.</summary>
    bool IPressed.IsSwitch => true;

    public void PressBegan(in Press press)
    {
    }

    /// <summary>
    /// A tap on a neighbouring chapter brings it into the middle. A weapon stays aside: its price would come under a finger that taps on.
    /// </summary>
    public void PressEnded(in Press press, bool isTap)
    {
        if (!isTap || !isChapterScroll || !initialized || !scrollActive || snap is { IsDone: false })
            return;
        Vector2 point = press.Point;
        int tapped = contentItems.FindIndex(item => item.Contains(point));
        if (tapped < 0 || tapped == currentIndex)
            return;
        TapSound.Play();
        OnChapterChangeClicked(tapped < currentIndex);
    }

    public void DragBegan(in Press press)
    {
        dragStart = null;
        if (!scrollActive || !initialized)
            return;
        dragStart = World.Time.RealNow;
        initialContentPos = ContentX;
        SetArrows(false, false);
        DisableChapterButtons();
        snap?.Stop();
    }

    /// <summary>The scroll view carries the row along.</summary>
    public void Dragged(in Press press)
    {
    }

    public void DragEnded(in Press press)
    {
        // The other hand may have left the screen meanwhile.
        if (!scrollActive || !initialized || !IsRunning)
            return;
        float finger = (press.Point.X - press.Start.X) / World.Screen.Size.X;
        int items = dragStart is not { } start ? 0
            : World.Time.RealNow - start > LongestFlick ? ItemsDragged(ContentX - initialContentPos)
            : MathF.Abs(finger) > ShortestFlick ? -MathF.Sign(finger) : 0;
        currentIndex = Math.Clamp(currentIndex + items, 0, LastIndex);
        StartSnap();
    }

    /// <summary>While the row glides, it takes no notches: two fingers on a touchpad send a dozen for one swipe.</summary>
    public void Wheeled(float notches)
    {
        if (!initialized || !scrollActive || snap is { IsDone: false } || currentIndex == (notches > 0 ? 0 : LastIndex))
            return;
        TapSound.Play();
        OnChapterChangeClicked(notches > 0);
    }

    /// <summary>How many items further a drag leads: to the nearest one, and not at all within half an item.</summary>
    private int ItemsDragged(float way)
    {
        float half = ItemDistance / 2;
        if (MathF.Abs(way) <= half)
            return 0;
        int further = 1 + (int)((MathF.Abs(way) - half) / ItemDistance);
        return way < 0 ? further : -further;
    }

    public void OnChapterChangeClicked(bool leftButton)
    {
        currentIndex = Math.Clamp(currentIndex + (leftButton ? -1 : 1), 0, LastIndex);
        DisableChapterButtons();
        StartSnap();
    }

    /// <summary>Glides to the current item.</summary>
    public IEnumerator<Wait> SnapToIndex()
    {
        CheckButtonsInteractable();
        float from = ContentX, to = -ItemDistance * currentIndex;
        for (float time = 0; time < snapTime;)
        {
            time += World.Time.Delta;
            ContentX = Maths.Mix(from, to, time / snapTime);
            yield return Wait.Frame;
        }
        SetSnapPresets();
        snap = null;
    }

    /// <summary>While the row is inactive, neither fingers nor arrows move it.</summary>
    public void SetScrollActive(bool status)
    {
        scrollActive = status;
        CheckButtonsInteractable();
    }

    public void ResetToStart()
    {
        currentIndex = 1;
        OnChapterChangeClicked(leftButton: true);
    }

    private void StartSnap()
    {
        snap?.Stop();
        snap = StartRoutine(SnapToIndex());
    }
}
