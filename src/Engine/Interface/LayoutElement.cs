namespace Velbrand.Engine;

/// <summary>What a child of a <see cref="LayoutGroup"/> wishes for itself. Switched off, it wishes nothing.</summary>
public sealed class LayoutElement : Component
{
    /// <summary>null: the width that it has.</summary>
    public float? PreferredWidth
    {
        get;
        set
        {
            field = value;
            Tell();
        }
    }

    public float? PreferredHeight
    {
        get;
        set
        {
            field = value;
            Tell();
        }
    }

    /// <summary>Stands where it wants, not in the row.</summary>
    public bool Ignored
    {
        get;
        set
        {
            field = value;
            Tell();
        }
    }

    public override void Enabled() => Tell();

    public override void Disabled() => Tell();

    private void Tell()
    {
        if (Node is not null)
            Node.Parent?.Row?.Arrange();
    }
}
