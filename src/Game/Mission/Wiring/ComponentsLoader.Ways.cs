/*
 * Builds ladders and lifts from the wiring records and gathers the stops named there under a new
 * controller or lift. AssignComponentsOnDelay runs CreateLadders and then CreateElevators;
 * CreateElevatorsListAtRunTime makes a record for a lift that comes later and goes through the
 * same CreateElevator. A ladder gets one stop more than its record has, the foot, while a lift has
 * just the recorded ones. Staircases are lifts whose stops also pass through MakeStairs.
 */
namespace Velbrand;

// Ladders and lifts around the stops in the layout.
public sealed partial class ComponentsLoader
{
    private const int LowestLadder = 30;

    private void CreateLadders()
    {
        foreach ((int i, ECLadderComponent record) in LaddersList.Index())
        {
            // A template that does not load or lacks its component ends the whole loop, so the
            // ladders after it are not built either.
            if (Make("Prefabs/Ingame_Prefabs/LadderStopController")?.Get<LadderController>() is not { } ladder
                || Make("Prefabs/Ingame_Prefabs/LadderStop")?.Get<LadderStop>() is not { } foot)
                return;
            ladder.Node.Name = $"LadderController{i}";
            Join(ladder, foot, 0);
            foot.SetLadderProperties();
            foreach ((int k, LadderStop balcony) in record.balconies.Index())
            {
                Join(ladder, balcony, k + 1);
                if (k == 0)
                {
                    // The foot hangs below the first balcony by the height less 1. A recorded
                    // height of 12 is raised to 30 and written back; a balcony at y = 10 then puts
                    // the foot at y = -19.
                    record.ladderheight = Math.Max(record.ladderheight, LowestLadder);
                    foot.Node.Position = balcony.Node.Position - new Vector3(0, record.ladderheight - 1, 0);
                }
                balcony.SetLadderProperties();
                if (record.ropeLadder)
                    balcony.ladderRope = record.ropeComponent;
            }
        }
    }

    /// <summary>
    /// The order of calls becomes the order of the stops: the foot first with number 0, then
    /// balcony k with k + 1.
    /// </summary>
    private static void Join(LadderController ladder, LadderStop stop, int number)
    {
        stop.parentLadderController = ladder;
        stop.Node.Parent = ladder.Node;
        stop.Node.Name = $"LadderStop{number}";
        ladder.ladderStopsList.Add(stop);
    }

    private void CreateElevators()
    {
        foreach ((int i, ECElevatorComponent record) in ElivatorsList.Index())
            CreateElevator(record, i, i + 1);
    }

    /// <summary>Builds a lift from the stops below an object.</summary>
    public void CreateElevatorsListAtRunTime(Node lift)
    {
        var record = new ECElevatorComponent { elevatorStops = lift.GetAllBelow<ElevatorStop>(hidden: true) };
        ElevatorsList.Add(record);
        // Counted after the record was added, so the first lift built this way is Elevator1 with
        // id 1.
        CreateElevator(record, ElevatorsList.Count, ElevatorsList.Count);
    }

    private void CreateElevator(ECElevatorComponent record, int number, int id)
    {
        if (Make("Prefabs/Ingame_Prefabs/Elevator")?.Get<Elevator>() is not { } lift)
            return;
        lift.Node.Name = $"Elevator{number}";
        lift.id = id;
        lift.stops = [.. record.elevatorStops];
        // A box built here is kept in the record. Stairs get none, even if their record names one.
        if (!record.isStairCase)
            record.elevatorBox ??= Make("Prefabs/DevPrefabs/ElevatorBox");
        lift.ElevatorBox = record.isStairCase ? null : record.elevatorBox;
        foreach ((int k, ElevatorStop stop) in record.elevatorStops.Index())
        {
            stop.Node.Parent = lift.Node;
            stop.Node.Name = $"ElevatorStop{k}";
            if (record.isStairCase)
                MakeStairs(stop, lift, record);
        }
    }

    private static void MakeStairs(ElevatorStop stop, Elevator stairs, ECElevatorComponent record)
    {
        stop.upIcon?.Node.Active = false;
        stop.downIcon?.Node.Active = false;
        // Cleared only after both icons were hidden, because the stop is the way to reach them.
        stop.upIcon = stop.downIcon = null;
        stop.door = null;
        stop.isStaircase = true;
        stop.elevator = stairs;
        stop.SetIconPositions();
        stop.isDarkEffect = record.stairCaseDarkEffect;
        stop.assignElevatorIcons();
        if (stop.openIcon is not { } icon)
            return;
        if (record.deactivatedSprite is { } picture)
            icon.iconSprite?.Get<PictureRenderer>()?.Sprite = picture;
        // Added to the place the icon already has, so a second call for the same stop would shift
        // it again.
        icon.Node.LocalPosition += new Vector3(-0.6f, 0.2f, 0);
    }
}
