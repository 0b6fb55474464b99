namespace Velbrand.Engine;

// Parents, children, and the ways to find a node or component.
public sealed partial class Node
{
    private Node? parent;

    /// <summary>The scene that takes this node along when it closes.</summary>
    public Scene Scene { get; private set; } = null!;

    /// <summary>Setting it keeps the place in the world; see <see cref="Attach"/>.</summary>
    public Node? Parent
    {
        get => parent;
        set => Attach(value, keepWorld: true);
    }

    public int ChildCount => children.Count;

    /// <summary>Children that were asked to go keep their number until they are gone.</summary>
    public Node Child(int index) => children[index];

    public IReadOnlyList<Node> Children => children;

    public Node Root => parent is null ? this : parent.Root;

    /// <summary>Place among the children of the parent, or among the roots of the scene.</summary>
    public int SiblingIndex
    {
        get => Siblings.IndexOf(this);
        set
        {
            List<Node> siblings = Siblings;
            siblings.Remove(this);
            siblings.Insert(Math.Clamp(value, 0, siblings.Count), this);
            World.FamilyChanged(this, parent);
        }
    }

    private List<Node> Siblings => parent?.children ?? Scene.Roots;

    public void MoveToEnd() => SiblingIndex = int.MaxValue;

    /// <summary>Moves the node below another one; null: to the top.</summary>
    /// <param name="keepWorld">Keep the place in the world; otherwise the local values stay as they are.</param>
    public void Attach(Node? to, bool keepWorld = false)
    {
        if (to is { Gone: true })
            to = null;
        if (ReferenceEquals(to, parent))
            return;
        for (Node? above = to; above is not null; above = above.parent)
            if (ReferenceEquals(above, this))
                throw new InvalidOperationException($"{Path} cannot hang below itself");

        (Vector3 position, Vector3 rotation, Vector3 scale) = (Position, Rotation, WorldScale);
        Node? before = parent;
        Leave();
        if (to is null)
            Scene.Roots.Add(this);
        else
            Join(to);
        if (keepWorld)
            PlaceInWorld(position, rotation, scale);
        else
            MarkMoved();
        World.FamilyChanged(this, before, keepWorld);
        UpdateShown();
    }

    private void Join(Node to)
    {
        parent = to;
        if (ReferenceEquals(to.children, nobody))
            to.children = [];
        to.children.Add(this);
        SetScene(to.Scene);
    }

    private void Leave()
    {
        Siblings.Remove(this);
        parent = null;
    }

    internal void SetScene(Scene scene)
    {
        if (ReferenceEquals(Scene, scene))
            return;
        Scene = scene;
        foreach (Node child in children)
            child.SetScene(scene);
    }

    /// <summary>Keeps this whole tree when scenes change.</summary>
    public void Persist()
    {
        Node root = Root;
        if (ReferenceEquals(root.Scene, World.Scenes.Persistent))
            return;
        root.Scene.Roots.Remove(root);
        root.SetScene(World.Scenes.Persistent);
        root.Scene.Roots.Add(root);
    }

    /// <summary>The child of that name or "/" path, hidden ones included.</summary>
    public Node? Find(string path)
    {
        ReadOnlySpan<char> rest = path;
        Node? at = this;
        while (at is not null && rest.Length > 0)
        {
            int cut = rest.IndexOf('/');
            ReadOnlySpan<char> name = cut < 0 ? rest : rest[..cut];
            rest = cut < 0 ? default : rest[(cut + 1)..];
            at = at.ChildNamed(name);
        }
        return at;
    }

    private Node? ChildNamed(ReadOnlySpan<char> name)
    {
        foreach (Node child in children)
            if (!child.doomed && name.SequenceEqual(child.Name))
                return child;
        return null;
    }

    /// <summary>The first component of a type on this node.</summary>
    public T? Get<T>() where T : class
    {
        foreach (Component component in components)
            if (component is T wanted && !component.IsLeaving)
                return wanted;
        return null;
    }

    /// <summary>All components of a type on this node, in their order.</summary>
    public IEnumerable<T> GetAll<T>() where T : class => components.Where(static c => !c.IsLeaving).OfType<T>();

    public T GetOrAdd<T>() where T : Component, new() => Get<T>() ?? Add<T>();

    /// <summary>The first component of a type on this node or below it, depth first.</summary>
    public T? GetBelow<T>(bool hidden = false) where T : class
    {
        if (doomed || (!hidden && !shown))
            return null;
        if (Get<T>() is { } own)
            return own;
        foreach (Node child in children)
            if (child.GetBelow<T>(hidden) is { } found)
                return found;
        return null;
    }

    /// <summary>The nearest component of a type on this node or above it.</summary>
    public T? GetAbove<T>() where T : class
    {
        for (Node? at = this; at is not null; at = at.parent)
            if (at.Get<T>() is { } found)
                return found;
        return null;
    }

    /// <summary>All components of a type on this node and below it, depth first.</summary>
    public List<T> GetAllBelow<T>(bool hidden = false) where T : class
    {
        List<T> found = [];
        Collect(found, hidden);
        return found;
    }

    internal void Collect<T>(List<T> found, bool hidden) where T : class
    {
        if (doomed || (!hidden && !shown))
            return;
        foreach (Component component in components)
            if (component is T wanted && !component.IsLeaving)
                found.Add(wanted);
        foreach (Node child in children)
            child.Collect(found, hidden);
    }

    internal void CollectNamed(string name, ref Node? found)
    {
        if (found is not null || doomed || !shown)
            return;
        if (Name == name)
            found = this;
        foreach (Node child in children)
            child.CollectNamed(name, ref found);
    }
}
