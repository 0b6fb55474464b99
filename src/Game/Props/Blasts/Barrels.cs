namespace Velbrand;

/// <summary>One barrel of a group: whole, and its remains.</summary>
public sealed class Barrels : Component
{
    public Node? actualObj, effectedObj;

    public void Show(bool isWhole)
    {
        actualObj?.Active = isWhole;
        effectedObj?.Active = !isWhole;
    }
}
