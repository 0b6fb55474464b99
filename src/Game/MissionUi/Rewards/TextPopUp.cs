namespace Velbrand;

/// <summary>The label of a place where the hero can do something. The icon there is enough, so it stays hidden.</summary>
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
