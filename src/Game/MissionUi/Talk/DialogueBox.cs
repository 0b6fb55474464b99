namespace Velbrand;

/// <summary>A box with a face and a text that slides in from the side.</summary>
public sealed class DialogueBox : Component
{
    private const float SlideTime = 0.2f, Rest = 0.15f;

    /// <summary>Makes room for the clocks at the upper edge: those of a turn and of a search.</summary>
    private const float ClockHeight = 110;

    /// <summary>At the lower edge the face stays within the box: right above it stands whoever aims at the hero.</summary>
    private const float SmallFace = 0.66f;

    /// <summary>Place of the box's middle relative to the lower edge, moved left beside the weapons.</summary>
    private static readonly Vector2 foot = new(-40, 150);

    public UITextTypeWriter text = null!;
    public Image? speakerIcon, side;

    /// <summary>Colours of the edge beside the face.</summary>
    public Colour friend, foe;
    public Node? tapToSkipText;

    /// <summary>From the place where the box is shown to the one where it waits out of sight.</summary>
    public Vector2 hiddenBy;

    private Vector2 shownAt, face;
    private bool isBelowClock, isAtFoot, isInCloseUp;
    /// <summary>Of the window, in units of the interface.</summary>
    private float height;

    private bool IsLow => isAtFoot || isInCloseUp;

    private Vector2 Place => IsLow ? new(shownAt.X + foot.X, foot.Y - height)
        : isBelowClock ? shownAt - new Vector2(0, ClockHeight) : shownAt;

    private float HeightNow => Node.Parent!.Area!.Height;

    private static bool IsCloseUp => LevelManager.Instance?.playerController is { IsInCloseUp: true };

    public override void Created()
    {
        (shownAt, face) = (Node.Area!.AnchoredPosition, speakerIcon?.Area.Size ?? default);
        Hide();
    }

    public override void Enabled()
    {
        isBelowClock = LevelManager.Instance?.mainDriver is { CombatTimerPanel.IsShown: true } or { SearchModeAlertPanel.IsShown: true };
        isAtFoot = Lessons.LeavesRoomToAim;
        Arrange();
        Hide();
    }

    /// <summary>A quiet kill stays fully visible, whoever is speaking. The foot moves when the window takes on another shape.</summary>
    public override void EachFrame()
    {
        if (IsCloseUp == isInCloseUp && HeightNow == height)
            return;
        Arrange();
        Node.Area!.AnchoredPosition = Place;
    }

    /// <summary>
    /// A fight began during a dialogue. The box stays below the clock until the speaker is done, however often the clock comes and goes.
    /// </summary>
    public void GoBelowClock()
    {
        if (isBelowClock || IsLow || !Node.Active)
            return;
        Node.Area!.AnchoredPosition -= new Vector2(0, ClockHeight);
        isBelowClock = true;
    }

    public void Show(string speaker)
    {
        Node.Active = true;
        side?.Colour = speaker is "vantrel" or "mordecast" ? foe : friend;
        if (speakerIcon is not null)
            DialogueScript.ShowFace(speakerIcon, speaker);
    }

    public void Hide() => Node.Area!.AnchoredPosition = Place + hiddenBy;

    public IEnumerator<Wait> Slide(bool isIn)
    {
        Area area = Node.Area!;
        Vector2 from = area.AnchoredPosition;
        for (float time = 0; time < SlideTime;)
        {
            time += World.Time.Delta;
            area.AnchoredPosition = Vector2.Lerp(from, isIn ? Place : Place + hiddenBy, Math.Min(time / SlideTime, 1));
            yield return Wait.Frame;
        }
        yield return Rest;
    }

    private void Arrange()
    {
        (isInCloseUp, height) = (IsCloseUp, HeightNow);
        speakerIcon?.Area.Size = face * (IsLow ? SmallFace : 1);
    }
}
