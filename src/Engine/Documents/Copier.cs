/*
 * Copies a tree of nodes in two passes that share one map from originals to copies. MakeNodes
 * creates the nodes and components and records them; Fill then walks the original again and
 * carries the members over, so a reference to a part further down the tree already finds its copy.
 * Follow decides for each value whether it is redirected, copied or passed on. The new nodes are
 * made asleep, and waking them is left to the caller.
 */
using System.Collections;

namespace Velbrand.Engine;

/// <summary>Copies live objects. References inside the copied tree lead into the copy, all others stay as they are.</summary>
internal sealed class Copier(World world)
{
    /// <summary>
    /// Compares by identity, so two materials that are equal but separate get a copy each.
    /// </summary>
    private readonly Dictionary<object, object> copies = new(ReferenceEqualityComparer.Instance);

    public Node Copy(Node original, Node? parent)
    {
        Node copy = MakeNodes(original, parent);
        Fill(original);
        return copy;
    }

    private Node MakeNodes(Node original, Node? parent)
    {
        var copy = new Node(original.Name, parent, world, awake: false)
        {
            Tag = original.Tag,
            Layer = original.Layer,
            LocalPosition = original.LocalPosition,
            LocalRotation = original.LocalRotation,
            Scale = original.Scale,
            Active = original.Active,
        };
        copies[original] = copy;
        // A leaving component gets no entry, so Fill passes over it and references to it keep
        // pointing at the original.
        foreach (Component component in original.Components)
            if (!component.IsLeaving)
                copies[component] = copy.Add((Component)Activator.CreateInstance(component.GetType())!);
        foreach (Node child in original.Children)
            if (!child.IsLeaving)
                MakeNodes(child, copy);
        return copy;
    }

    private void Fill(Node original)
    {
        foreach (Component component in original.Components)
            if (copies.TryGetValue(component, out object? copy))
            {
                // Members leaves out the properties that Component itself declares, so On is
                // carried over separately.
                CopyMembers(component, copy);
                ((Component)copy).On = component.On;
            }
        foreach (Node child in original.Children)
            if (!child.IsLeaving)
                Fill(child);
    }

    private void CopyMembers(object from, object to)
    {
        foreach (Member member in Members.Of(from.GetType()).All)
        {
            // A copied delegate would go on calling the original's targets. Without a getter, as
            // for Derived properties, there is nothing to read.
            if (member.Get is null || typeof(Delegate).IsAssignableFrom(member.Type))
                continue;
            // Signals are filled in place, so the new component must already hold one after its
            // construction.
            object? value = member.Get(from);
            if (value is Signal signal)
                CopySignal(signal, (Signal)member.Get(to)!);
            else
                member.Set(to, Follow(value));
        }
    }

    /// <summary>
    /// What reaches the last case is handed over itself: a Dictionary, for one, is then shared by
    /// original and copy.
    /// </summary>
    private object? Follow(object? value) => value switch
    {
        Node or Component => copies.GetValueOrDefault(value, value),
        // Each copy is coloured for itself; parts that share a material go on sharing one.
        Material material => copies.TryGetValue(material, out object? copy) ? copy : copies[material] = material.Copy(),
        Array array => CopyList(array, Array.CreateInstance(array.GetType().GetElementType()!, array.Length)),
        IList { IsFixedSize: false } list when list.GetType().GetConstructor([]) is not null
            => CopyList(list, (IList)Activator.CreateInstance(list.GetType())!),
        _ => value,
    };

    private IList CopyList(IList from, IList to)
    {
        // An array has its slots already and refuses Add, while a new list is empty and has to
        // grow.
        for (int i = 0; i < from.Count; i++)
            if (to.IsFixedSize)
                to[i] = Follow(from[i]);
            else
                to.Add(Follow(from[i]));
        return to;
    }

    /// <summary>Only what a document bound is copied: who listens by code has to say so for the copy himself.</summary>
    private void CopySignal(Signal from, Signal to)
    {
        // A binding to a component outside the copied tree is added unchanged, so original and
        // copy both call that component.
        foreach (Delegate handler in from.Listeners)
            if (handler.Target is Binding binding)
                to.Add((copies.GetValueOrDefault(binding.Target) is Component target ? binding.CopyTo(target) : binding).Call);
    }
}
