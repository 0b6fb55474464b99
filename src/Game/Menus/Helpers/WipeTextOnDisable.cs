namespace Velbrand;

/// <summary>A text that is gone when it is shown again.</summary>
public sealed class WipeTextOnDisable : Component
{
    private Label? txt;

    public override void Created() => txt = Node.Get<Label>();

    public override void Disabled() => txt?.Text = "";
}
