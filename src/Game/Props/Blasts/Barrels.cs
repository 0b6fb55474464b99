namespace Velbrand;

/// <summary>One barrel of a group: as it stands, and what is left of it.</summary>
public sealed class Barrels : Component
{
    public Node? actualObj, effectedObj;

    public void Show(bool isWhole)
    {
        actualObj?.Active = isWhole;
        effectedObj?.Active = !isWhole;
    }
}
