namespace Velbrand;

/// <summary>Where a lift or stairway can be entered.</summary>
public sealed partial class ElevatorStop : Component;
