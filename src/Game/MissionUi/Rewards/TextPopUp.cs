namespace Velbrand;

/// <summary>The words of a place where something can be done. The icon there says enough, so they stay hidden.</summary>
public sealed class TextPopUp : Component
{
    public Node? text;

    public void ShowPopUp()
    {
    }

    public void hidePopUp()
    {
        text?.Get<WorldText>()?.Colour = Colour.White;
        text?.Active = false;
    }

    public void disableAnimator() => hidePopUp();
}
