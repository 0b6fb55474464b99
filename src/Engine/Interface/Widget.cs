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
}
