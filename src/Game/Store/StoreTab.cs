namespace Velbrand;

/// <summary>One of the buttons above a store, of which one is lit.</summary>
public sealed class StoreTab : Component
{
    public Image plate = null!;
    public Label text = null!;
    public Colour lit, unlit;

    public void Light(bool isLit, Sprite? look)
    {
        plate.Sprite = look;
        text.Colour = isLit ? lit : unlit;
    }
}
