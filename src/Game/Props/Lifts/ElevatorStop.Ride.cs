/*
 * Runs a trip as a chain of callbacks around two flags, stateChanging and playerInside. "open"
 * sets stateChanging and moves the door; HandleDoorOpenComplete then steps the hero in or out, and
 * ChangeState clears the flag and shuts the door. "up" or "down" starts Ride, which ends in Arrive
 * on the next stop, so playerInside passes from one stop to the other. Stops without squares ride
 * on and let the hero out by themselves.
 */
namespace Velbrand;

// Stepping in, riding, stepping out. One handler is called at every end of the door's movement and continues from there.
public sealed partial class ElevatorStop
{
    private const float RideTime = 1.5f;
    /// <summary>
    /// CarDepth is an absolute Z for the hero inside, while ShaftDepth is added to the Z of the
    /// stop he rides to: for a stop at Z 5 the ride ends at 55.
    /// </summary>
    private const float CarDepth = 30, ShaftDepth = 50;
    private const float TruckBed = 2.4f;

    /// <param name="action">"open", "up" or "down".</param>
    public void HandleInteraction(string action)
    {
        // stateChanging and doorInTransition keep a second tap or a held stick from starting
        // another step while one is running.
        if (player is not { IsPlayerHidden: false } hero || Mission is not { arTutorialEnabled: false } || stateChanging
            || door is { doorInTransition: true } || !hero.CanPlayerMoveUsingJoystick())
            return;
        if (action == "open")
        {
            if (LevelEntryStop)
                hero.Node.MoveTo(new Vector3(Node.Place + new Vector2(5, 25), hero.Node.Position.Z), 1);
            stateChanging = true;
            // A hero already in a lift keeps his deed, which is only marked as leaving; a second
            // InLift would begin the trip anew.
            if (hero.deed is InLift ride)
                ride.IsLeaving = true;
            else
                hero.Do(new InLift(hero, this));
            MoveDoor(opens: true);
        }
        else if (NextStop(action == "up" ? 1 : -1) is { } next)
        {
            // Must come before Ride, which clears playerInside: the closing animation of a lift is
            // chosen by that flag.
            changeOpenIconState(false);
            Ride(hero, next);
        }
    }

    /// <summary>The door has come to rest, open or closed; a stop without a door counts as at rest.</summary>
    public void HandleDoorOpenComplete(TwoPanelDoor? moved)
    {
        if (player is not { } hero)
            return;
        Mission?.JoyStickController?.On = true;
        // stateChanging tells a step under way from a door that has merely shut. In the second
        // case a stop without squares sets off at once, up from the lowest stop and down from any
        // other.
        if (stateChanging && playerInside)
            StepOut(hero);
        else if (stateChanging)
            StepIn(hero);
        else if (playerInside && upIcon is null && downIcon is null)
            HandleInteraction(IsLowest ? "up" : "down");
    }

    public void OnMoving(Vector2 moveDirection, TouchState touchState, Vector2 deltaPos, JoyStickDirection dir)
    {
        if (touchState == TouchState.Touching && Mission is { timeManager.IsPaused: false } && player?.CanPlayerMoveUsingJoystick() is true)
            MovePlayer(dir);
    }

    /// <summary>
    /// Outside, up and down both mean stepping in. Inside, left and right lead out of a lift but
    /// not out of a staircase, and up and down count only while their square is active.
    /// </summary>
    private void MovePlayer(JoyStickDirection dir)
    {
        if (elevator is null || player is not { Node.Active: true } hero)
            return;
        bool canOpen = openIcon is { Node.IsShown: true };
        if (!playerInside)
        {
            if (dir is JoyStickDirection.Up or JoyStickDirection.Down && playerOnCol && canOpen)
                HandleInteraction("open");
        }
        else if (dir is JoyStickDirection.Left or JoyStickDirection.Right)
        {
            if (canOpen && !isStaircase && hero.playerInsiderElevator)
                HandleInteraction("open");
        }
        else if (dir == JoyStickDirection.Down && downIcon is { Node.Active: true })
            HandleInteraction("down");
        else if (dir == JoyStickDirection.Up && upIcon is { Node.Active: true })
            HandleInteraction("up");
    }

    /// <summary>
    /// Stops run from the lowest up, so 1 is the next higher. Of three stops, the top one has index
    /// 2, and 2 + 1 finds nothing, which gives null. The check for &gt;= 0 matters: a stop missing
    /// from the list has index -1, and -1 + 1 would lead to the lowest stop.
    /// </summary>
    private ElevatorStop? NextStop(int way) =>
        elevator is { } lift && Array.IndexOf(lift.stops, this) is >= 0 and var here ? lift.stops.ElementAtOrDefault(here + way) : null;

    /// <summary>
    /// Set the flags before calling this: without a door, or with one already in the wanted
    /// position, the handler runs before this method returns.
    /// </summary>
    private void MoveDoor(bool opens)
    {
        if (door is not null)
            Play(playerInside ? "LiftIdleToSelectionIdle" : "LiftOpenAnim");
        // A guard who has just come by lift leaves the door open for a moment.
        if (door is null || door.isOpen == opens)
        {
            HandleDoorOpenComplete(door);
            return;
        }
        Sound.Play("sfx_elevator_open");
        door.TriggerDoor(Node);
    }

    private void StepIn(PlayerControl hero)
    {
        float middle = Node.Get<BoxCollider>()!.Bounds.Centre.X;
        (Vector3 place, float way) = (hero.Node.Position, MathF.Abs(middle - hero.Node.Place.X));
        // From farther than 1 unit the hero first walks to the middle, at 0.05 per unit, so 6
        // units take 0.3. The handler then calls StepIn again, since stateChanging is still set
        // and playerInside is not, and this time he is near enough to go in.
        if (way > 1)
        {
            hero.SetWalkAnimationForZuvek(MathF.Sign(middle - place.X));
            hero.GoToPosition(place with { X = middle }, () => HandleDoorOpenComplete(door), 0.05f * way);
            return;
        }
        hero.TriggerLiftPose(false);
        playerInside = true;
        hero.IsActive = false;
        if (isStaircase)
        {
            if (isDarkEffect)
                Mission?.mainDriver?.DimForStairs();
            Sound.Play("sfx_staircase");
        }
        if (truckPortal)
        {
            place.Y += TruckBed;
            // The bed is no floor.
            hero.rigidBody.GravityScale = 0;
        }
        // Two moves in a row: to the middle at his present depth, then quickly back to CarDepth.
        // ChangeState waits for the second.
        hero.deed.Take(hero.Node.MoveTo(place with { X = middle }, duration).Then(() =>
            hero.deed.Take(hero.Node.MoveTo(new Vector3(Node.Place.X, hero.Node.Place.Y, CarDepth), 0.1f).Then(ChangeState))));
    }

    private void StepOut(PlayerControl hero)
    {
        hero.deed.Take(hero.Node.MoveTo(new Vector3(Node.Place.X, hero.Node.Place.Y, playerStartPos.Z), duration).Then(() =>
        {
            // Cleared only after the move, unlike in StepIn, which sets it beforehand; either way
            // ChangeState reads where the hero has ended up.
            playerInside = false;
            ChangeState();
        }));
        if (isStaircase)
            SoundManager.Instance.Stop("sfx_staircase");
    }

    private void ChangeState()
    {
        // Has to precede MoveDoor, whose handler may run at once and would otherwise take the
        // closing door for another step.
        stateChanging = false;
        if (player is not { } hero)
            return;
        if (playerInside)
            hero.SetIdleState();
        else
            (hero.deed as InLift)?.GetOff();
        MoveDoor(opens: false);
        Mission?.JoyStickController?.On = true;
        RefreshIcons();
    }

    /// <summary>The hero is out of sight; the car, if there is one, is shown instead.</summary>
    private void Ride(PlayerControl hero, ElevatorStop next)
    {
        // The hero now belongs to neither stop until Arrive sets the flag on the next one.
        // RefreshIcons reads it at the end of the frame and so hides the squares here.
        playerInside = false;
        RefreshIcons();
        Play("SelectIconClose", instead: "LiftOpenAnim");
        if (elevator?.ElevatorBox is { } car)
        {
            car.Active = true;
            car.Position = new Vector3(hero.Node.Place, Node.Position.Z);
            car.MoveTo(next.Node.Position, RideTime);
        }
        if (!isStaircase)
            Sound.Loop("sfx_elevator_move");
        // Rides end at the lower edge of the next stop's zone, so that stop needs a BoxCollider.
        float floor = next.Node.Get<BoxCollider>()!.Bounds.Min.Y;
        hero.deed.Take(hero.Node.MoveTo(new Vector3(next.Node.Place.X, floor, next.Node.Position.Z + ShaftDepth), RideTime).Then(() => next.Arrive(hero)));
        hero.Node.Active = false;
        hero.ResetPlayerDirection();
    }

    private void Arrive(PlayerControl hero)
    {
        hero.Node.Active = true;
        (hero.deed as InLift)?.Stop = this;
        hero.ResetPlayerDirection();
        elevator?.ElevatorBox?.Active = false;
        playerInside = true;
        RefreshIcons();
        if (!isStaircase)
        {
            SoundManager.Instance.Stop("sfx_elevator_move");
            Sound.Play("sfx_elevator_stop");
        }
        // With no squares to choose from, the hero steps out at once; otherwise he stays inside
        // until the next command.
        if (upIcon is null && downIcon is null)
            HandleInteraction("open");
    }

    /// <summary>Something took the hero out of the lift.</summary>
    internal void Forget()
    {
        // With both flags cleared, a door that comes to rest later starts neither a step nor a
        // ride.
        playerInside = stateChanging = false;
        elevator?.ElevatorBox?.Active = false;
        SoundManager.Instance.Stop(isStaircase ? "sfx_staircase" : "sfx_elevator_move");
        RefreshIcons();
        OpenTruck();
    }
}
