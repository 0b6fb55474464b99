namespace Velbrand;

/// <summary>A lift or stairway with its stops.</summary>
public sealed class Elevator : Component
{
    /// <summary>Sorted once the lift has started, from the lowest up.</summary>
    public ElevatorStop[] stops = [];
    public int id;
    /// <summary>The car shown during a ride; stairways have none.</summary>
    public Node? ElevatorBox;

    public override void FirstFrame()
    {
        SortStops();
        foreach (ElevatorStop stop in stops)
            stop.elevator = this;
        ElevatorBox?.Active = false;
    }

    /// <summary>Stops less than one unit apart keep the order in which the level names them.</summary>
    private void SortStops()
    {
        for (int i = 1; i < stops.Length; i++)
        {
            ElevatorStop stop = stops[i];
            int at = i;
            for (; at > 0 && (int)(stops[at - 1].Node.Place.Y - stop.Node.Place.Y) > 0; at--)
                stops[at] = stops[at - 1];
            stops[at] = stop;
        }
    }
}
