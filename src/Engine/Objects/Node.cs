namespace Velbrand.Engine;

/// <summary>
/// An object of the game: a named place that carries components and other nodes.
/// Code that still holds a destroyed node can check Gone.
/// </summary>
public sealed partial class Node
{
    // Most nodes have no children: they share an empty list, which is always at hand.
    private static readonly List<Node> nobody = [];

    private List<Node> children = nobody;
    private readonly List<Component> components = [];

    /// <summary>Makes a node at once: it belongs to the scene of its parent, or to the one that is being played.</summary>
    public Node(string name = "", Node? parent = null, World? world = null)
        : this(name, parent, world ?? parent?.World ?? World.Current, awake: true)
    {
    }

    internal Node(string name, Node? parent, World world, bool awake)
    {
        (World, Name, this.awake) = (world, name, awake);
        Order = world.NextNumber();
        if (parent is not null)
        {
            Join(parent);
            moved = true;
        }
        else
            (Scene = world.Scenes.ForNewNodes).Roots.Add(this);
        (shown, IsLeaving) = (this.parent is null or { shown: true }, this.parent is { IsLeaving: true });
    }

    public World World { get; }

    /// <summary>Free text, and data: ids, slots and tabs are read from it.</summary>
    public string Name { get; set; }

    public string Tag { get; set; } = "";

    public Layer Layer
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            if (Colliders is not null)
                foreach (Collider collider in Colliders)
                    collider.LayerChanged();
        }
    } = Layer.Default;

    /// <summary>Counts all nodes, so that look-ups have a stable order.</summary>
    internal long Order { get; }

    /// <summary>What can be touched here; null: never anything.</summary>
    internal List<Collider>? Colliders;

    /// <summary>What moves this node.</summary>
    internal Body? Body;

    public override string ToString() => $"{Name}{(doomed ? " (leaving)" : "")}";

    /// <summary>Its names from the top of its scene down, for messages.</summary>
    public string Path => parent is null ? Name : $"{parent.Path}/{Name}";
}
