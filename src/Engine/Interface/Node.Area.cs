namespace Velbrand.Engine;

// What the interface keeps of a node, so that it need not search its components.
public sealed partial class Node
{
    /// <summary>Its rectangle in the interface; objects of the world have none.</summary>
    public Area? Area { get; internal set; }

    /// <summary>What is drawn there.</summary>
    internal Widget? Widget { get; set; }

    /// <summary>What sets its children in a row.</summary>
    internal LayoutGroup? Row { get; set; }

    /// <summary>What shows only a part of its children.</summary>
    internal Component? Window { get; set; }

    internal Canvas? Canvas { get; set; }

    internal CanvasGroup? Group { get; set; }

    internal Button? Button { get; set; }

    /// <summary>To walk over without an allocation.</summary>
    internal List<Node> ChildList => children;
}
