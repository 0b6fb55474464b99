namespace Velbrand;

/// <summary>Gives pictures another place in the order while the AR view is on.</summary>
public sealed partial class LayerOrderSwitcher;
