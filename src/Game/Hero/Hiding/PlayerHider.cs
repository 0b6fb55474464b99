namespace Velbrand;

/// <summary>
/// A place in which the hero hides from the guards. His action, or the stick pushed up, takes him in; the action or a push to the
/// side takes him out. He counts as hidden from the first moment of the way in to the last one of the way out.
/// </summary>
public sealed partial class PlayerHider : Component
{
    /// <summary>He hides at its height on the floor; only how far to the side counts.</summary>
    public Node? hidePoint;
    public EventSource? eventSource;
    public Vector3 playerStartPos, playerStartScale;
    public bool playerInside;
    /// <summary>He is on his way in or out.</summary>
    public bool stateChanging;

    private PlayerControl? player;

    /// <summary>How high he must rise to get in.</summary>
    internal float Height => Zone.Y;

    private Vector2 Zone => eventSource?.Node.Get<BoxCollider>()?.Size ?? Vector2.Zero;

    private static LevelManager? Mission => LevelManager.Instance;

    public override void FirstFrame()
    {
        if (eventSource is { } point)
        {
            point.OnEventTriggered += HandleButtonClick;
            point.hiderInstance = this;
            point.SetAnimTriggers(ClickableType.kActionHider);
        }
        FindOutline();
        InputController.OnMoving += OnMoving;
    }

    public override void Destroyed() => InputController.OnMoving -= OnMoving;

    /// <summary>In, or out.</summary>
    public void HandleButtonClick(object? obj)
    {
        player = Mission?.playerController;
        if (player is not { movingInHide: false } hero
            || !hero.CanPlayerMoveUsingJoystick() && !hero.playerInsiderElevator && !hero.isInBoxMovingMode)
            return;
        // Under fire he may come out, but not go in.
        if (hero is { IsPlayerInCombatMode: true, IsPlayerHidden: true })
            hero.canPlayerHide = true;
        if (!hero.canPlayerHide || hero.IsPlayerInCombatMode && !hero.IsPlayerHidden || hero.IsPlayerHidden && !playerInside)
            return;
        hero.playerHiderInstance = this;
        if (stateChanging)
            return;
        stateChanging = true;
        if (playerInside)
            Leave(hero);
        else
            Enter(hero);
        Mission?.timeManager.Resume();
    }

    public void OnMoving(Vector2 moveDirection, TouchState touchState, Vector2 deltaPos, JoyStickDirection dir)
    {
        if (touchState != TouchState.Touching || eventSource is not { } point || Mission is not { timeManager.IsPaused: false } mission)
            return;
        if (playerInside)
        {
            if (dir is not (JoyStickDirection.Left or JoyStickDirection.Right))
                return;
            // The stick takes him in again only when he has been away.
            point.playerOnCol = false;
            HandleButtonClick(point);
        }
        else if (dir == JoyStickDirection.Up && point.playerOnCol
            && mission.playerController is { isInBoxMovingMode: false } hero && hero.CanPlayerMoveUsingJoystick())
            HandleButtonClick(point);
    }

    /// <summary>He has arrived, inside or outside.</summary>
    public void HandlePlayerStateChange()
    {
        stateChanging = false;
        SwitchSide();
        if (!playerInside)
            player?.IsPlayerHidden = false;
    }

    /// <summary>He leaps out at a guard.</summary>
    public void EndHide()
    {
        SwitchSide();
        player?.HealthPointsBg?.Active = true;
        player?.MeleeAttackRange = PlayerControl.UsualMeleeRange;
    }

    private void Enter(PlayerControl hero)
    {
        Vector3 here = hero.Node.Position, goal = hidePoint?.Position ?? Node.Position;
        hero.IsPlayerHidden = true;
        playerStartScale = hero.Node.Scale;
        hero.SetHideState(true, goal);
        playerStartPos = here;
        hero.playerHidingPosition = here with { X = goal.X, Z = here.Z + 10 };
        SoundManager.Instance.PlaySound(AudioSources.Instance.sfxAudio, "sfx_hide", false, false, 1, 1, false);
        hero.MeleeAttackRange = 0.9f * Zone.X;
    }

    private void Leave(PlayerControl hero)
    {
        hero.SetHideState(false, hero.Node.Position);
        hero.Node.Scale = playerStartScale;
        hero.MeleeAttackRange = PlayerControl.UsualMeleeRange;
    }

    private void SwitchSide()
    {
        playerInside = !playerInside;
        Highlighted = !playerInside;
    }
}
