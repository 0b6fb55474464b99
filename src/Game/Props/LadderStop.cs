namespace Velbrand;

/// <summary>Where a ladder can be left.</summary>
public sealed partial class LadderStop : Component;
