namespace Velbrand;

/// <summary>A lift or stairway with its stops.</summary>
public sealed class Elevator : Component
{
    public ElevatorStop[] stops = [];
    public int id;
    /// <summary>The car that is seen during a ride; stairways have none.</summary>
    public Node? ElevatorBox;
}
