namespace Velbrand.Engine;

/// <summary>Nine points of a rectangle: where something hangs, or how a text is aligned.</summary>
public enum Spot
{
    TopLeft,
    Top,
    TopRight,
    Left,
    Centre,
    Right,
    BottomLeft,
    Bottom,
    BottomRight,
}

public static class Spots
{
    /// <summary>0 to 1 along the rectangle, (0, 0) = lower left corner.</summary>
    public static Vector2 Part(this Spot spot) => new((int)spot % 3 / 2f, 1 - (int)spot / 3 / 2f);
}
