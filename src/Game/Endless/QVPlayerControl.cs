namespace Velbrand;

/// <summary>The hero of the endless mode.</summary>
public sealed partial class QVPlayerControl : Component;
