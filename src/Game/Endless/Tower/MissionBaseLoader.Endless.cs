/*
 * Puts the next floor on top of the tower, with a lift on it, and enters it in the mission.
 */
namespace Velbrand;

// The floors of the endless mode, one at a time.
public sealed partial class MissionBaseLoader
{
    internal const float LiftX = 250;

    private const float LiftDepth = 25.2f;

    public void CreateNextFloor()
    {
        if (Tower.Instance is not { } tower)
            return;
        Node floor = tower.Build(Mission.numberOfFloors + 1);
        CreateElevators(floor);
        // Counted only now, because CreateElevators also adds 1 to the old number: with 3 floors
        // standing, both floor and lift belong to 4.
        Mission.numberOfFloors++;
        Mission.floors.Add(floor);
    }

    /// <summary>The lift to the next floor.</summary>
    public void CreateElevators(Node parentObject)
    {
        int floor = Mission.numberOfFloors + 1;
        World.Resources.Load<Template>("Prefabs/Lvl_Prefabs/Props/Lift")?.Build(new(LiftX, Tower.HeightOf(floor), LiftDepth), parent: parentObject,
            configure: lift => lift.Get<TowerLift>()?.Paint(Tower.Instance?.Colours ?? "", floor));
    }
}
