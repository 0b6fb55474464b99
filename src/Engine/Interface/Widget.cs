namespace Velbrand.Engine;

/// <summary>Something that is seen in an <see cref="Area"/>. A node has one; later siblings cover earlier ones.</summary>
public abstract class Widget : Component
{
    public Colour Colour { get; set; } = Colour.White;

    [Derived]
    public float Alpha
    {
        get => Colour.A;
        set => Colour = Colour with { A = value };
    }

    /// <summary>Whether a finger finds it, seen or not. What it finds keeps it from everything behind.</summary>
    public bool Touchable { get; set; } = true;

    public Area Area => Node.Area!;

    internal override void Joined()
    {
        if (Node.Widget is { IsLeaving: false } other)
            throw new InvalidOperationException($"{Node.Path} shows a {other.GetType().Name} already, give the {GetType().Name} a node of its own");
        Node.Widget = this;
        if (Node.Area is null)
            Node.Add(new Area { IsMakeshift = true });
    }

    /// <summary>Adds its quads. Nothing may be allocated here.</summary>
    /// <param name="quads">Takes them.</param>
    /// <param name="place">From the upper left corner of the area, y down, to where it is drawn.</param>
    /// <param name="look">What the things around it do to it.</param>
    internal abstract void Draw(QuadBatch quads, in Matrix3x2 place, in Look look);
}

/// <summary>What a widget takes over from those that it lies in.</summary>
/// <param name="View">From the places of the canvas to where it is drawn.</param>
/// <param name="Alpha">Of all groups around it.</param>
/// <param name="Drop">How far it has gone down with a pressed button.</param>
/// <param name="Text">The colour of texts on a button that cannot be used.</param>
internal readonly record struct Look(Matrix3x2 View, float Alpha, float Drop, Colour? Text)
{
    public Colour Fade(Colour colour) => colour with { A = colour.A * Alpha };
}
