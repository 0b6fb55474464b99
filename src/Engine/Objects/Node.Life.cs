namespace Velbrand.Engine;

// Showing, hiding, components, and the end.
public sealed partial class Node
{
    private bool awake, shown, doomed;

    /// <summary>The node's own switch; hiding a parent leaves it alone.</summary>
    public bool Active
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            World.FamilyChanged(this, parent);
            UpdateShown();
        }
    } = true;

    /// <summary>Whether the node and all its parents are switched on.</summary>
    public bool IsShown => shown;

    /// <summary>Shown and not leaving: only then does it get calls and contacts.</summary>
    internal bool IsPresent => shown && !IsLeaving;

    /// <summary>How often it has been shown: tells a hiding that was over before anybody looked.</summary>
    internal int Showings { get; private set; }

    /// <summary>Whether the node has left the world for good.</summary>
    public bool Gone { get; private set; }

    /// <summary>It or its parent was asked to be destroyed: usable until the end of the frame, but no look-up finds it.</summary>
    public bool IsLeaving { get; private set; }

    internal List<Component> Components => components;

    /// <summary>Adds a component; when the node is shown it is created and enabled before this returns.</summary>
    public T Add<T>() where T : Component, new() => (T)Add(new T());

    public Component Add(Component component)
    {
        component.Join(this);
        components.Add(component);
        if (awake && shown)
        {
            component.Wake();
            component.UpdateEnabled();
        }
        return component;
    }

    /// <summary>Takes the node and all below it away at the end of this frame, or after some seconds of game time.</summary>
    public void Destroy(float after = 0)
    {
        if (after > 0)
            World.Delays.Destroy(this, after);
        else if (!doomed && !Gone)
        {
            doomed = true;
            PropagateShown();
            World.Doom(this);
        }
    }

    /// <summary>Brings a tree to life that was built from a document: all creations, parents first, then all enabled calls.</summary>
    internal void Awaken()
    {
        MarkAwake();
        if (!shown)
            return;
        Wake();
        UpdateEnabled();
    }

    private void MarkAwake()
    {
        awake = true;
        foreach (Node child in children)
            child.MarkAwake();
    }

    private void UpdateShown()
    {
        if (!PropagateShown() || !awake)
            return;
        if (shown)
            Wake();
        UpdateEnabled();
    }

    /// <summary>Works out which nodes are visible now; returns whether anything changed here.</summary>
    private bool PropagateShown()
    {
        (bool wasShown, bool wasLeaving) = (shown, IsLeaving);
        shown = Active && parent is null or { shown: true };
        IsLeaving = doomed || parent is { IsLeaving: true };
        if (shown == wasShown && IsLeaving == wasLeaving)
            return false;
        if (shown && !wasShown)
            Showings++;
        TellComponents();
        foreach (Node child in children)
            child.PropagateShown();
        return shown != wasShown;
    }

    private void TellComponents()
    {
        foreach (Component component in components)
            component.PresenceChanged();
    }

    private void Wake()
    {
        // Creation calls may add to both lists, or hide this very node.
        for (int i = 0; i < components.Count && shown; i++)
            components[i].Wake();
        for (int i = 0; i < children.Count && shown; i++)
            if (children[i].shown)
                children[i].Wake();
    }

    private void UpdateEnabled()
    {
        for (int i = 0; i < components.Count; i++)
            components[i].UpdateEnabled();
        for (int i = 0; i < children.Count; i++)
            children[i].UpdateEnabled();
    }

    /// <summary>The end: disabled calls for all, then destroyed calls for all, children included.</summary>
    internal void Remove()
    {
        if (Gone)
            return;
        doomed = true;
        HideAll();
        UpdateEnabled();
        RemoveAll();
        if (parent is null)
            Scene.Roots.Remove(this);
        else
            parent.children.Remove(this);
        World.FamilyChanged(this, parent);
    }

    private void HideAll()
    {
        (shown, IsLeaving) = (false, true);
        TellComponents();
        foreach (Node child in children)
            child.HideAll();
    }

    private void RemoveAll()
    {
        doomed = true;
        for (int i = 0; i < components.Count; i++)
            components[i].End();
        for (int i = 0; i < children.Count; i++)
            children[i].RemoveAll();
        Gone = true;
        World.Left();
    }
}
