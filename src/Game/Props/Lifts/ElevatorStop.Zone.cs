namespace Velbrand;

// Who stands in front of the lift.
public sealed partial class ElevatorStop
{
    private EnemyPatrol? leaving;

    /// <summary>A stop with this name is only an exit, never an entrance.</summary>
    private bool IsExitOnly => Node.Name == "DoorLowerStop";

    public override void TouchBegan(in Contact contact)
    {
        if (contact.IsHero())
        {
            if (Meet(isNew: true) && truckPortal)
                StartTruck();
            else if (!canOpenDoor)
                doorLockText?.Active = true;
        }
        else if (!isStaircase && (contact.Other.Node.Layer == Layers.Enemy || contact.Other.Node.Layer == Layers.EnemyTouch))
            LetOut(contact.Other.Node);
    }

    public override void TouchStayed(in Contact contact)
    {
        if (contact.IsHero() && Meet(isNew: false) && truckPortal)
            StartTruck();
    }

    public override void TouchEnded(in Contact contact)
    {
        if (!contact.IsHero())
            return;
        doorLockText?.Active = false;
        if (openIcon is null)
            return;
        changeOpenIconState(false);
        playerOnCol = false;
    }

    /// <summary>Offers the lift to the hero, unless something more important is offered already.</summary>
    private bool Meet(bool isNew)
    {
        if (!canOpenDoor || IsExitOnly || player is not { } hero || Mission is not { timeManager.IsPaused: false } || openIcon is { HasRoom: false })
            return false;
        playerOnCol = true;
        // The hero may have died inside and come back at a checkpoint.
        if (isNew && !stateChanging && !hero.playerInsiderElevator)
            playerInside = false;
        return true;
    }

    /// <summary>Opens for a guard who was sent by lift, and closes behind him.</summary>
    private void LetOut(Node body)
    {
        // Several colliders of the guard touch the zone, and each would reverse the door.
        if (body.GetAbove<EnemyPatrol>() is not { isEnemySpawned: true, isEnemySpawnedAtLift: true } guard || guard == leaving)
            return;
        leaving = guard;
        if (door is { isOpen: false, doorInTransition: false })
            door.TriggerDoor(body);
        guard.MoveEnemyFromLiftWithDelay();
        StartRoutine(CloseBehindGuard());
    }

    private IEnumerator<Wait> CloseBehindGuard()
    {
        yield return 0.4f;
        // The hero who steps in meanwhile closes it himself.
        if (door is { isOpen: true } && !stateChanging)
            door.TriggerDoor(Node);
    }
}
