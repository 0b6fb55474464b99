/*
 * Builds nodes and components out of plans in two passes. Make creates a node, or lets its
 * template make it, and Apply sets its values, attaches components and calls Make for the
 * children. Each component is queued with its plan and scope, and Fill reads the queued fields
 * once all Make calls are done, when every id is registered. Nodes are made asleep; waking them
 * after Fill is up to the caller.
 */
namespace Velbrand.Engine;

/// <summary>Makes the objects of a document first and fills their fields afterwards, since these refer to each other both ways.</summary>
internal sealed class Builder(World world)
{
    /// <summary>
    /// Twenty templates inside each other still pass, the next level throws. Without a limit a
    /// template that contains itself would recurse until the stack is full.
    /// </summary>
    private const int DeepestTemplate = 20;

    /// <summary>
    /// The order matters: a template's entry for a component comes before that of the object using
    /// the template. With 3 in the template and 5 in the object, the field is set twice and ends at
    /// 5.
    /// </summary>
    private readonly List<(ComponentPlan Plan, Component Component, Scope Scope)> unfilled = [];
    private int depth;

    public Node Make(ObjectPlan plan, Node? parent, Scope scope)
    {
        // A missing or empty template leaves a plain node, so the plan's other values still have
        // something to apply to.
        Node node = plan.Template is { } template && FromTemplate(template, plan, parent) is { } copy
            ? copy
            : new(plan.Name, parent, world, awake: false);
        // Has to come before Apply, whose children pass through here with the same scope and would
        // otherwise become the root.
        scope.Root ??= node;
        Apply(plan, node, scope);
        // Ids and references written in a change belong to the scope of the changing document, not
        // to that of the template.
        foreach ((string path, ObjectPlan change) in plan.Changes)
        {
            if (node.Find(path) is { } child)
                Apply(change, child, scope);
            else
                plan.Origin.Report($"the template has no child \"{path}\" to change");
        }
        return node;
    }

    public void Fill()
    {
        foreach ((ComponentPlan plan, Component component, Scope scope) in unfilled)
            plan.Fill(component, scope);
    }

    private Node? FromTemplate(string path, ObjectPlan plan, Node? parent)
    {
        Template? template = world.Resources.Load<Template>(path);
        if (template is null or { IsEmpty: true })
        {
            plan.Origin.Report($"there is no template \"{path}\"");
            return null;
        }
        if (++depth > DeepestTemplate)
            throw new InvalidDataException($"the template {template.Name} contains itself");
        Node node = template.MakePart(this, parent);
        depth--;
        return node;
    }

    private void Apply(ObjectPlan plan, Node node, Scope scope)
    {
        if (plan.Name.Length > 0)
            node.Name = plan.Name;
        if (plan.Id is { } id && !scope.Ids.TryAdd(id, node))
            plan.Origin.Report($"the id \"{id}\" is taken already");
        if (plan.Tag is { } tag)
            node.Tag = tag;
        if (plan.Layer is { } layer)
            node.Layer = layer;
        if (plan.Position is { } position)
            node.LocalPosition = position;
        if (plan.Rotation is { } rotation)
            node.LocalRotation = rotation;
        if (plan.Scale is { } scale)
            node.Scale = scale;
        if (plan.Active is { } active)
            node.Active = active;
        AddComponents(plan, node, scope);
        foreach (ObjectPlan child in plan.Children)
            Make(child, node, scope);
    }

    /// <summary>The first of a type changes what the template has already, others are added.</summary>
    private void AddComponents(ObjectPlan plan, Node node, Scope scope)
    {
        // Counted before the loop adds anything, so a component added here is not mistaken for one
        // of the template.
        int existing = node.Components.Count;
        for (int i = 0; i < plan.Components.Count; i++)
        {
            ComponentPlan part = plan.Components[i];
            Component? component = null;
            // The n-th of a type in the plan meets the n-th of that type on the node. With two on
            // the node and three in the plan, same starts at 0, 1 and 2; the third finds none and
            // is added.
            for (int j = 0, same = plan.Components.Take(i).Count(c => c.Type == part.Type); j < existing && component is null; j++)
                if (node.Components[j].GetType() == part.Type && same-- == 0)
                    component = node.Components[j];
            component ??= node.Add((Component)Activator.CreateInstance(part.Type)!);
            unfilled.Add((part, component, scope));
        }
    }
}

/// <summary>The objects of one document or template by id.</summary>
internal sealed class Scope(Scope? outer)
{
    public Dictionary<string, Node> Ids { get; } = [];

    public Node? Root { get; set; }

    /// <summary>
    /// "id" or "id/Child" = an object with an id, "." and "./Child" = from the own object, "../Child" = from its parent,
    /// "/Child" = from the first object of the document.
    /// </summary>
    public Node? Find(string reference, Node own)
    {
        if (reference.StartsWith('/'))
            return Root?.Find(reference[1..]);
        if (reference.StartsWith('.'))
        {
            Node? at = own;
            string rest = reference;
            // Each ".." goes up one parent: "../../Lamp" becomes "../Lamp" at the parent, then
            // "Lamp" at the grandparent.
            while (rest.StartsWith("..", StringComparison.Ordinal))
                (at, rest) = (at?.Parent, rest.Length > 2 ? rest[3..] : "");
            if (rest == ".")
                rest = "";
            return at?.Find(rest.StartsWith("./", StringComparison.Ordinal) ? rest[2..] : rest);
        }
        int cut = reference.IndexOf('/');
        Node? named = Ids.GetValueOrDefault(cut < 0 ? reference : reference[..cut]);
        // The outer scope is asked only when the id is unknown here. If "door" is known but has no
        // "Handle", then "door/Handle" gives null.
        return named is null ? outer?.Find(reference, own) : cut < 0 ? named : named.Find(reference[(cut + 1)..]);
    }
}
