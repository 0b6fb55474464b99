namespace Velbrand.Engine;

/// <summary>A named group of a drawing: the head of a camera, a bone of a figure, the moving train of a cut-scene.</summary>
public sealed class SpritePart
{
    /// <summary>"head"; empty for what lies still between parts that move.</summary>
    public required string Name { get; init; }
    /// <summary>Its own pixels, placed as in the whole drawing; without a page where it only holds other parts.</summary>
    public required Sprite Sprite { get; init; }
    /// <summary>The point about which it turns.</summary>
    public Vector2 Pivot { get; init; }
    /// <summary>Not shown at first.</summary>
    public bool IsHidden { get; init; }
    /// <summary>The part that it hangs on or lies in; empty: none.</summary>
    public string Parent { get; init; } = "";
    /// <summary>Of a bone: which of its looks this is, "grip"; empty: the usual one.</summary>
    public string Look { get; init; } = "";
    /// <summary>Of a bone: the limbs that it is lit with, where that is not its own limb.</summary>
    public string Chain { get; init; } = "";
}
