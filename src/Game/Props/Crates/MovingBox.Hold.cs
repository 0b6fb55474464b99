namespace Velbrand;

// Taking hold, pushing or pulling as the stick says, letting go.
public sealed partial class MovingBox
{
    private const float boxXOffset = 2.5f;

    public bool playerHoldingBox;
    /// <summary>The hero pushes; else he pulls.</summary>
    public bool isPushing;
    public bool isMovingLeft;

    private bool holdingFromRight;
    /// <summary>The hero is on his way to it.</summary>
    private bool isAnimationMode;

    private bool IsHeroLeft => player is { } hero && hero.Node.Place.X <= Node.Place.X;

    /// <summary>Takes hold of the crate, or lets it go. Nothing happens while the hero is busy otherwise.</summary>
    public void HandleButtonClick(object? obj)
    {
        if (!isActive || isAnimationMode || player is not { IsInLadder: false, IsPlayerAccessible: true } hero || !hero.CanPlayerMoveUsingJoystick())
            return;
        if (playerHoldingBox)
            LetGo(hero);
        else
            Take(hero);
        timeManager?.Resume();
    }

    /// <summary>Whether the crate can be used from where the hero is.</summary>
    public bool CanShowTriggerIcon()
    {
        if (player is not { IsPlayerInCombatMode: false, IsInLadder: false } hero)
            return false;
        if (!playerHoldingBox)
        {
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
        if (touchState == TouchState.Ended)
            body.Velocity = Vector2.Zero;
        if (touchState != TouchState.Touching)
            return;
        if (!hero.isInBoxMovingMode || !playerHoldingBox)
        {
            isMovingLeft = !IsHeroLeft;
            return;
        }
        if (dir is not (JoyStickDirection.Left or JoyStickDirection.Right))
            return;
        var toLeft = dir == JoyStickDirection.Left;
        if (toLeft == isMovingLeft)
            return;
        isMovingLeft = toLeft;
        isPushing = toLeft != IsHeroLeft;
        hero.TriggerBoxMovingAnimation(isPushing ? 1 : 0);
        if (!isPushing && !CheckGroundForPlayer(hero))
            StopAtEdge(hero);
    }

    private void Take(PlayerControl hero)
    {
        hero.SetVelocityZero();
        isAnimationMode = true;
        hero.currentMovingBox = this;
        body.Frozen = Axes.All;
        playerHoldingBox = hero.playerHoldingBox = true;
        UpdateOutline();
        RememberPlace();
        holdingFromRight = !IsHeroLeft;
        var x = holdingFromRight ? boxBounds.Max.X + boxXOffset : Node.Place.X - boxXOffset;
        hero.GoToPosition(hero.Node.Position with { X = x }, Taken, 0.2f, false);
    }

    private void Taken()
    {
        isAnimationMode = false;
        if (player is not { } hero)
            return;
        body.Frozen = Axes.Y | Axes.Rotation;
        isPushing = true;
        hero.TriggerBoxMovingAnimation(1);
        hero.IsFacingRight = IsHeroLeft;
        isMovingLeft = !IsHeroLeft;
        Later(0.2f, EnablePlayerBoxMovingModeFlag);
    }

    private void EnablePlayerBoxMovingModeFlag()
    {
        if (playerHoldingBox)
            player?.isInBoxMovingMode = true;
    }

    private void LetGo(PlayerControl hero)
    {
        isMovingLeft = playerHoldingBox = false;
        Highlighted = true;
        body.Frozen = Axes.All;
        body.Velocity = Vector2.Zero;
        canMove = true;
        StopScraping();
        hero.ResetMovingBoxParameters();
        if (startRoomTransform is { } room)
            GameManager.Instance.gameSessionHandler.levelSession.AddInterationOfTypeAtPosition(InteractableType.kMovingBox, room, Node.Place);
    }

    /// <summary>Somebody attacks the hero.</summary>
    private void Drop()
    {
        if (playerHoldingBox)
            HandleButtonClick(null);
    }
}
