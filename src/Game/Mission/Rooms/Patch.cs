namespace Velbrand;

/// <summary>A rectangle of the world; y points up.</summary>
public readonly record struct Patch(float X0, float Y0, float X1, float Y1)
{
    public static readonly Patch Everywhere = new(-1e6f, -1e6f, 1e6f, 1e6f);

    public bool IsEmpty => X1 <= X0 || Y1 <= Y0;

    public Patch Cut(in Patch other) => new(MathF.Max(X0, other.X0), MathF.Max(Y0, other.Y0), MathF.Min(X1, other.X1), MathF.Min(Y1, other.Y1));
}
