namespace Velbrand;

/// <summary>Which way a figure looks. Turning it mirrors all that hangs on it, so what is to be read over it is turned back.</summary>
internal static class Facing
{
    public static void Turn(Node figure, bool isRight, Node? badge)
    {
        float side = isRight ? 1 : -1;
        figure.Scale = figure.Scale with { X = side * MathF.Abs(figure.Scale.X) };
        badge?.Scale = badge.Scale with { X = side * MathF.Abs(badge.Scale.X) };
    }

    /// <summary>Nobody reads a sign from right to left, whatever mirrored thing it was hung on.</summary>
    public static void PutUpright(Node sign)
    {
        if (sign.WorldScale.X < 0)
            sign.Scale *= new Vector3(-1, 1, 1);
    }
}
