namespace Velbrand;

/// <summary>Keeps its object when scenes change.</summary>
public sealed class DoNotDestory : Component
{
    public override void Created() => Node.Persist();
}
