namespace Velbrand;

/// <summary>Which way a figure looks. Turning it mirrors everything attached to it, so texts over it are turned back.</summary>
internal static class Facing
{
    public static void Turn(Node figure, bool isRight, Node? badge)
    {
        float side = isRight ? 1 : -1;
        figure.Scale = figure.Scale with { X = side * MathF.Abs(figure.Scale.X) };
        badge?.Scale = badge.Scale with { X = side * MathF.Abs(badge.Scale.X) };
    }

    /// <summary>Keeps a sign readable, even when it is attached to something mirrored.</summary>
    public static void PutUpright(Node sign)
    {
        if (sign.WorldScale.X < 0)
            sign.Scale *= new Vector3(-1, 1, 1);
    }
}
