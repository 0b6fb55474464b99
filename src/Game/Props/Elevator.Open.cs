namespace Velbrand;

// Replace by the real ones.
public sealed partial class Elevator : Component
{
    public ElevatorStop[] stops = [];
    public int id;
    public Node? ElevatorBox;
}
