/*
 * Sets up computers and lifts for FirstFrame, which calls PlaceComputers before the doors and
 * cameras and PlaceLift after them. PlaceComputers fills securityRooms, where doors and cameras
 * later look up their computers by number, and hands the event sources to the level's relay. One
 * SetUp fits a computer to its record, the other a lift stop. Where a record leaves something out,
 * the template's own value mostly stays.
 */
namespace Velbrand;

// Computers and lifts.
public sealed partial class LevelComponentsLoader
{
    private static readonly Vector3 pad = new(-4.7f, 0.9f, 0), padScale = new(1, 1.7f, 1);

    private void PlaceComputers()
    {
        if (SecurityHackRooms.Count == 0)
            return;
        // Slot i belongs to record i, and the computer also gets i as its hackSourceIndex, so the
        // order of the records must match the numbers that doors and cameras use.
        securityRooms = new SecurityRoom[SecurityHackRooms.Count];
        var points = new EventSource[SecurityHackRooms.Count];
        foreach ((int i, ECSecuritySystemObject record) in SecurityHackRooms.Index())
        {
            if (Place<SecurityRoom>(Parts + "SecurityRoom", i, record.position) is not { } computer
                || computer.Node.Find("SecurityRoomEventSource")?.Get<EventSource>() is not { } point)
                return;
            (securityRooms[i], points[i]) = (computer, point);
            SetUp(computer, point, record, i);
        }
        if (levelController is not { } relay)
            return;
        // Reached only when every computer was placed, so the relay gets an array without empty
        // slots.
        relay.triggerPublishers = points;
        relay.ReactivateTriggerPublishers();
    }

    private void SetUp(SecurityRoom computer, EventSource point, ECSecuritySystemObject record, int number)
    {
        point.Node.LocalPosition = pad;
        point.Node.Scale = padScale;
        point.triggerName = record.triggerName;
        if (computer.Node.GetBelow<HackIndicator>(hidden: true) is { } mark)
            (mark.Node.LocalPosition, mark.Node.Scale) = (record.hackImagePosition, record.hackImageScale);
        // Only adds the trigger: one already set in the template stays, and a record without intel
        // adds none.
        computer.isLevelFinishedTrigger |= record is { hasIntel: true, isLevelFinishedTrigger: true };
        computer.hackSourceIndex = number;
        computer.healthBar?.Node.LocalPosition = record.progressBarPosition;
        if (record.mainSystemAnimation is { } system)
        {
            computer.MainSystemAnimation = system;
            computer.levelDestructTrigger |= levelSelfDestructionMode;
        }
        computer.effectedObjects = [.. record.effectedObjects];

        // Icon and arrow follow the progress bar. A bar at (2, 3, 0) puts the icon at (2.95, 4.45,
        // 0) and the arrow 0.9 below it, at (2.95, 3.55, 0).
        Vector3 icon = record.progressBarPosition + new Vector3(0.95f, 1.45f, 0);
        computer.Node.Find("Icon")?.LocalPosition = icon;
        if (computer.Node.Find("MissionArrow") is not { } arrow)
            return;
        arrow.LocalPosition = icon - new Vector3(0, 0.9f, 0);
        point.hackPadArrow = arrow;
    }

    private void PlaceLift(ECElevatorObject record, int number)
    {
        if (Place<Elevator>(Parts + "Elevator", number, record.ElevatorPosition) is not { } lift)
            return;
        lift.stops = new ElevatorStop[record.elevatorStopList.Count];
        lift.ElevatorBox = record.elevatorBox ?? lift.ElevatorBox;
        foreach ((int j, ECElevatorStop at) in record.elevatorStopList.Index())
        {
            if (Place<ElevatorStop>(Parts + "ElevatorStop", j, at.stopPosition, lift.Node) is not { } stop)
                return;
            lift.stops[j] = stop;
            // Door and icons are looked up from the parent of the stop's node, so that node must
            // have a parent that holds them.
            SetUp(stop, stop.Node.Parent!, record, at);
        }
    }

    private static void SetUp(ElevatorStop stop, Node place, ECElevatorObject lift, ECElevatorStop at)
    {
        TwoPanelDoor? door = place.Find("Door")?.Get<TwoPanelDoor>();
        if (at.effectedObj?.Get<ComponentUnhider>() is { } cover)
            door?.effectedObject = cover;
        if (lift.isStairCase)
        {
            // Stairs have no door, and lead to their other end by themselves.
            door?.Node.Active = false;
            (door, stop.door, stop.upIcon, stop.downIcon) = (null, null, null, null);
            place.Find("FloorUpIcon")?.Active = false;
            place.Find("FloorDownIcon")?.Active = false;
            if (place.Find("FloorOpenIcon") is { } icon)
            {
                if (icon.Get<Clickable>() is { } target)
                {
                    target.activatedSprite = lift.activatedSprite ?? target.activatedSprite;
                    target.deactivatedSprite = lift.deactivatedSprite ?? target.deactivatedSprite;
                }
                icon.LocalPosition += new Vector3(-0.6f, 0.2f, 0);
            }
        }
        else
        {
            stop.upIcon = place.Find("FloorUpIcon")?.Get<Clickable>();
            stop.downIcon = place.Find("FloorDownIcon")?.Get<Clickable>();
        }
        // For stairs the door is null by now, so panels in their record have no effect. A lift
        // stop without panels leaves both the template's door and stop.door as they were.
        if (at.doorsList.Count > 0 && door is not null)
        {
            door.Node.Active = true;
            door.doorPanels = [.. at.doorsList];
            stop.door = door;
        }
        // An empty list keeps the triggers that the template brought.
        if (at.lockTriggerList.Count > 0)
            stop.triggersList = [.. at.lockTriggerList];
    }
}
