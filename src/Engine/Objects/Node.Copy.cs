namespace Velbrand.Engine;

public sealed partial class Node
{
    /// <summary>
    /// Makes a copy with everything below it, called like the original plus "(Clone)"; that of a hidden object is hidden too.
    /// </summary>
    /// <param name="parent">The parent of the copy; null: that of the original.</param>
    /// <param name="configure">Runs when all is copied and before the copy comes to life.</param>
    public Node Copy(Node? parent = null, Action<Node>? configure = null)
    {
        Node copy = new Copier(World).Copy(this, parent ?? this.parent);
        copy.Name += "(Clone)";
        configure?.Invoke(copy);
        copy.Awaken();
        return copy;
    }
}
