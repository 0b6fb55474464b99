namespace Velbrand.Engine;

/// <summary>A box along the axes of the world.</summary>
public readonly record struct Box(Vector2 Min, Vector2 Max)
{
    public Vector2 Centre => (Min + Max) / 2;

    public Vector2 Size => Max - Min;

    internal Box Grown(float margin) => new(Min - new Vector2(margin), Max + new Vector2(margin));

    internal Box Moved(Vector2 way) => new(Min + way, Max + way);

    /// <summary>Everything the box sweeps over on its way.</summary>
    internal Box Along(Vector2 path) => new(Min + Vector2.Min(path, default), Max + Vector2.Max(path, default));

    internal bool Meets(in Box other) =>
        Min.X <= other.Max.X && other.Min.X <= Max.X && Min.Y <= other.Max.Y && other.Min.Y <= Max.Y;

    /// <summary>The box around a box that was turned, stretched or mirrored.</summary>
    internal Box Through(in Matrix3x2 place)
    {
        Vector2 centre = Vector2.Transform(Centre, place), half = Size / 2;
        var reach = new Vector2(MathF.Abs(half.X * place.M11) + MathF.Abs(half.Y * place.M21),
            MathF.Abs(half.X * place.M12) + MathF.Abs(half.Y * place.M22));
        return new(centre - reach, centre + reach);
    }
}
