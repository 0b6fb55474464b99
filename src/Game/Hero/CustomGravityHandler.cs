namespace Velbrand;

/// <summary>Bodies with a gravity of their own.</summary>
public sealed partial class CustomGravityHandler;
