namespace Velbrand;

// Replace by the real one.
public sealed partial class Clickable : Component
{
    public Sprite? activatedSprite, deactivatedSprite;
}
