using System.Text.Json;

namespace Velbrand.Engine;

/// <summary>
/// A tree of objects as a document describes it: a scene, a template, a screen, a level. Building it makes all objects, fills all
/// fields and references, and only then lets the objects come to life, parents before children.
/// </summary>
public sealed class Template
{
    private readonly ObjectPlan[] roots;

    private Template(string name, ObjectPlan[] roots) => (Name, this.roots) = (name, roots);

    /// <summary>The path of the document, as faults name it.</summary>
    public string Name { get; }

    /// <summary>Reads a document: one object, or a list of them. Damaged text is an error, anything else a reported fault.</summary>
    public static Template Parse(string name, string json)
    {
        using JsonDocument document = JsonTree.Open(json);
        JsonElement top = document.RootElement.Clone();
        return new(name, ObjectPlan.ReadAll(top, new(name)));
    }

    /// <summary>Makes the first object of the document at once, called like it plus "(Clone)".</summary>
    /// <param name="position">In the world; null: as in the document, relative to the parent.</param>
    /// <param name="rotation">In the world, degrees.</param>
    /// <param name="configure">Runs when all fields are filled and before the object comes to life.</param>
    public Node Build(Vector3? position = null, Vector3? rotation = null, Node? parent = null, Action<Node>? configure = null)
    {
        if (roots.Length == 0)
            throw new InvalidDataException($"{Name} has no object to build");
        var builder = new Builder(parent?.World ?? World.Current);
        Node node = builder.Make(roots[0], parent, new Scope(null));
        node.Name += "(Clone)";
        if (rotation is { } turn)
            node.Rotation = turn;
        if (position is { } place)
            node.Position = place;
        builder.Fill();
        configure?.Invoke(node);
        node.Awaken();
        return node;
    }

    /// <summary>Makes all objects of the document in the scene that is being played, or below a parent.</summary>
    public Node[] BuildAll(World world, Node? parent = null)
    {
        var builder = new Builder(world);
        var scope = new Scope(null);
        Node[] nodes = [.. roots.Select(root => builder.Make(root, parent, scope))];
        builder.Fill();
        foreach (Node node in nodes)
            node.Awaken();
        return nodes;
    }

    internal Node MakePart(Builder builder, Node? parent) => builder.Make(roots[0], parent, new Scope(null));

    internal bool IsEmpty => roots.Length == 0;
}
