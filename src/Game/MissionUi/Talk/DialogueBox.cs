namespace Velbrand;

/// <summary>A box with a face and a text that slides in from the side.</summary>
public sealed class DialogueBox : Component
{
    private const float SlideTime = 0.2f, Rest = 0.15f;

    public UITextTypeWriter text = null!;
    public Image? speakerIcon, side;

    /// <summary>Of the edge beside the face.</summary>
    public Colour friend, foe;
    public Node? tapToSkipText;

    /// <summary>From where it is shown to where it waits unseen.</summary>
    public Vector2 hiddenBy;

    private Vector2 shownAt;

    public override void Created()
    {
        shownAt = Node.Area!.AnchoredPosition;
        Hide();
    }

    public void Show(string speaker)
    {
        Node.Active = true;
        side?.Colour = speaker is "vantrel" or "mordecast" ? foe : friend;
        speakerIcon?.Sprite = World.Resources.Load<Sprite>($"InGame/Faces/{speaker}");
    }

    public void Hide() => Node.Area!.AnchoredPosition = shownAt + hiddenBy;

    public IEnumerator<Wait> Slide(bool isIn)
    {
        Area area = Node.Area!;
        Vector2 from = area.AnchoredPosition, to = isIn ? shownAt : shownAt + hiddenBy;
        for (float time = 0; time < SlideTime;)
        {
            time += World.Time.Delta;
            area.AnchoredPosition = Vector2.Lerp(from, to, Math.Min(time / SlideTime, 1));
            yield return Wait.Frame;
        }
        yield return Rest;
    }
}
