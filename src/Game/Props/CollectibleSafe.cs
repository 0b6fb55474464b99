namespace Velbrand;

/// <summary>A safe with something to take.</summary>
public sealed partial class CollectibleSafe : Component;
