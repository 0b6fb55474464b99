namespace Velbrand;

/// <summary>A box with a face and a text that slides in from the side.</summary>
public sealed class DialogueBox : Component
{
    private const float SlideTime = 0.2f, Rest = 0.15f;

    /// <summary>Makes room for the clock that hangs from the upper edge in a fight.</summary>
    private const float ClockHeight = 110;

    public UITextTypeWriter text = null!;
    public Image? speakerIcon, side;

    /// <summary>Of the edge beside the face.</summary>
    public Colour friend, foe;
    public Node? tapToSkipText;

    /// <summary>From where it is shown to where it waits unseen.</summary>
    public Vector2 hiddenBy;

    private Vector2 shownAt;
    private bool isBelowClock;

    private Vector2 Place => isBelowClock ? shownAt - new Vector2(0, ClockHeight) : shownAt;

    public override void Created()
    {
        shownAt = Node.Area!.AnchoredPosition;
        Hide();
    }

    public override void Enabled()
    {
        isBelowClock = LevelManager.Instance?.mainDriver is { CombatTimerPanel.IsShown: true };
        Hide();
    }

    /// <summary>A fight began while somebody talks. He stays there until he is done, however often the clock goes and comes.</summary>
    public void GoBelowClock()
    {
        if (isBelowClock || !Node.Active)
            return;
        Node.Area!.AnchoredPosition -= new Vector2(0, ClockHeight);
        isBelowClock = true;
    }

    public void Show(string speaker)
    {
        Node.Active = true;
        side?.Colour = speaker is "vantrel" or "mordecast" ? foe : friend;
        speakerIcon?.Sprite = World.Resources.Load<Sprite>($"InGame/Faces/{speaker}");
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
}
