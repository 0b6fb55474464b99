namespace Velbrand;

/// <summary>A computer that can be hacked.</summary>
public sealed partial class SecurityRoom : Component;
