namespace Velbrand;

/// <summary>Marks the panel of the store for the hideout's rooms; its tabs and its shelf do the work.</summary>
public sealed class StoreScreen : Component;
