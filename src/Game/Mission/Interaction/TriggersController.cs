namespace Velbrand;

/// <summary>Who unlocks what: publishers, and those that wait for them.</summary>
public sealed partial class TriggersController : Component;
