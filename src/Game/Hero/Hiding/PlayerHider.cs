namespace Velbrand;

/// <summary>
/// A place in which the hero hides from the guards. The action button, or the stick pushed up, takes him in; the button or a push to the side
/// takes him out.
/// </summary>
public sealed partial class PlayerHider : Component
{
    /// <summary>The hero hides at this height above the floor; only the distance to the side counts.</summary>
    public Node? hidePoint;
    public EventSource? eventSource;

    /// <summary>The stick took the hero out. It takes him in again only after he has been away.</summary>
    private bool hasComeOut;

    public bool playerInside => Guest is { IsInside: true };

    /// <summary>The hero is on his way in or out.</summary>
    public bool stateChanging => Guest is { IsMoving: true };

    /// <summary>How high the hero must rise to get in.</summary>
    internal float Height => Zone.Y;

    /// <summary>How far the hero reaches from inside.</summary>
    internal float Reach => 0.9f * Zone.X;

    internal Vector3 Goal => hidePoint?.Position ?? Node.Position;

    private Hiding? Guest => Mission?.playerController?.deed is Hiding guest && guest.Spot == this ? guest : null;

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

    public override void EachFrame()
    {
        if (Guest is null && eventSource is { playerOnCol: false })
            hasComeOut = false;
    }

    public override void Destroyed() => InputController.OnMoving -= OnMoving;

    /// <summary>Takes the hero in, or out.</summary>
    public void HandleButtonClick(object? obj)
    {
        if (Mission?.playerController is not { } hero)
            return;
        if (Guest is { } guest)
        {
            if (guest.IsMoving)
                return;
            guest.ComeOut();
            Sound.Play("sfx_hide", volume: 0.6f);
        }
        else if (hero is { IsPlayerHidden: false, canPlayerHide: true }
            && (hero.CanPlayerMoveUsingJoystick() || hero.playerInsiderElevator || hero.isInBoxMovingMode))
        {
            hero.Do(new Hiding(hero, this));
            Sound.Play("sfx_hide");
        }
    }

    public void OnMoving(Vector2 moveDirection, TouchState touchState, Vector2 deltaPos, JoyStickDirection dir)
    {
        if (touchState != TouchState.Touching || eventSource is not { } point || Mission is not { timeManager.IsPaused: false } mission)
            return;
        if (playerInside)
        {
            if (stateChanging || dir is not (JoyStickDirection.Left or JoyStickDirection.Right))
                return;
            hasComeOut = true;
            HandleButtonClick(point);
        }
        else if (dir == JoyStickDirection.Up && point.playerOnCol && !hasComeOut
            && mission.playerController is { isInBoxMovingMode: false } hero && hero.CanPlayerMoveUsingJoystick())
            HandleButtonClick(point);
    }
}
