/*
 * Handles the hold on a crate from tap to release. HandleButtonClick either ends the hold or calls
 * Take, which carries the hero to the crate's side; Taken then frees the crate sideways, and
 * GetReady marks the holder ready 0.2 seconds later. OnMoving turns stick input into a direction
 * and a push or pull, which the physics step uses to move the crate.
 */
namespace Velbrand;

// Taking hold of a crate, pushing or pulling it with the stick, and letting go.
public sealed partial class MovingBox
{
    private const float boxXOffset = 2.5f;

    public bool playerHoldingBox => Holder is not null;
    /// <summary>The hero pushes; otherwise he pulls.</summary>
    public bool isPushing;

    private bool isMovingLeft;
    private bool holdingFromRight;

    /// <summary>
    /// Read from the hero's current deed instead of being stored, so holding a different crate
    /// gives null here.
    /// </summary>
    private AtCrate? Holder => player?.deed is AtCrate holder && holder.Crate == this ? holder : null;

    /// <summary>
    /// Compares with the crate's lower left corner, not its middle; equal x counts as left.
    /// </summary>
    private bool IsHeroLeft => player is { } hero && hero.Node.Place.X <= Node.Place.X;

    /// <summary>Takes hold of the crate, or lets it go. Nothing happens while the hero is busy with something else.</summary>
    public void HandleButtonClick(object? obj)
    {
        if (Holder is { } holder)
        {
            if (holder.IsCarried)
                return;
            holder.LetGo();
        }
        else if (isActive && player is { IsInLadder: false, IsPlayerAccessible: true } hero && hero.CanPlayerMoveUsingJoystick())
            Take(hero);
    }

    /// <summary>Whether the crate can be used from where the hero is.</summary>
    public bool CanShowTriggerIcon()
    {
        if (player is not { IsPlayerInCombatMode: false, IsInLadder: false } hero)
            return false;
        if (!playerHoldingBox)
        {
            // Starts one unit outside the side that the hero is on, at half height. Ground between
            // that point and his centre, such as a wall, makes the crate unusable.
            var side = new Vector2(IsHeroLeft ? boxBounds.Min.X - 1 : boxBounds.Max.X + 1, boxBounds.Centre.Y);
            if (FindGround(Probe.Line(side, hero.bounds.Centre), out _))
                return false;
        }
        return MathF.Abs(hero.Node.Place.Y - Node.Place.Y) <= 1 && isActive;
    }

    public void OnMoving(Vector2 moveDirection, TouchState touchState, Vector2 deltaPos, JoyStickDirection dir)
    {
        if (player is not { } hero || timeManager is { IsPaused: true } || isFalling)
        {
            StopScraping();
            return;
        }
        if (touchState is TouchState.Ended or TouchState.Cancelled)
            body.Velocity = Vector2.Zero;
        if (touchState != TouchState.Touching)
            return;
        if (!hero.isInBoxMovingMode || !playerHoldingBox)
        {
            // Before a hold the direction points from the hero towards the crate, as if he were
            // about to push.
            isMovingLeft = !IsHeroLeft;
            return;
        }
        if (dir is not (JoyStickDirection.Left or JoyStickDirection.Right))
            return;
        bool toLeft = dir == JoyStickDirection.Left;
        // An unchanged direction ends here, so the animation is triggered only when the hero turns
        // round.
        if (toLeft == isMovingLeft)
            return;
        isMovingLeft = toLeft;
        // With the hero on the left, stick right gives false != true, a push; stick left gives
        // true != true, a pull.
        isPushing = toLeft != IsHeroLeft;
        hero.TriggerBoxMovingAnimation(isPushing ? 1 : 0);
        // The ground check looks along isMovingLeft, so the new direction must be set first.
        if (!isPushing && !CheckGroundForPlayer(hero))
            StopAtEdge(hero);
    }

    private void Take(PlayerControl hero)
    {
        var holder = new AtCrate(hero, this);
        hero.Do(holder);
        body.Frozen = Axes.All;
        UpdateOutline();
        // Noted before the crate moves, so that a revive can put it back here.
        RememberPlace();
        holdingFromRight = !IsHeroLeft;
        // A crate from x = 10 to 14 puts the hero at 16.5 on its right or at 7.5 on its left.
        float x = holdingFromRight ? boxBounds.Max.X + boxXOffset : Node.Place.X - boxXOffset;
        holder.Carry(hero.Node.Position with { X = x }, 0.2f, Taken);
    }

    private void Taken()
    {
        if (player is not { } hero)
            return;
        // Only sideways movement is freed; height and rotation stay locked.
        body.Frozen = Axes.Y | Axes.Rotation;
        isPushing = true;
        hero.TriggerBoxMovingAnimation(1);
        hero.IsFacingRight = IsHeroLeft;
        isMovingLeft = !IsHeroLeft;
        Later(0.2f, GetReady);
    }

    /// <summary>
    /// Does nothing if the hold ended during the wait.
    /// </summary>
    private void GetReady() => Holder?.IsReady = true;

    /// <summary>The hero has let go of the crate.</summary>
    internal void Release()
    {
        isMovingLeft = false;
        Highlighted = true;
        body.Frozen = Axes.All;
        body.Velocity = Vector2.Zero;
        // Clears a stop at a door or edge, which would otherwise still block the next hold.
        canMove = true;
        StopScraping();
        if (startRoomTransform is { } room)
            GameManager.Instance.gameSessionHandler.levelSession.AddInterationOfTypeAtPosition(InteractableType.kMovingBox, room, Node.Place);
    }

    /// <summary>An enemy attacks the hero.</summary>
    private void Drop() => Holder?.LetGo();
}
