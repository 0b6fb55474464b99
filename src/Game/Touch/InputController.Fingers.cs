namespace Velbrand;

// Which finger acts. Only one does at a time. A thumb on the stick waits while the other hand acts; any other finger does nothing until it is lifted.
public sealed partial class InputController
{
    private Gesture? acting, waiting;

    /// <summary>In a fight the stick moves only a hero who holds on to something.</summary>
    private static bool IsStickIdle => Hero is { IsPlayerInCombatMode: true, InClingEffect: false, IsInLadder: false };

    /// <summary>Breaks the gesture off. The fingers have no further effect until they are lifted.</summary>
    public void CancelTouch()
    {
        waiting = null;
        BreakOff();
    }

    private void BreakOff()
    {
        Gesture? broken = acting;
        acting = null;
        broken?.Cancel();
    }

    private void FollowFingers()
    {
        foreach (Finger finger in World.Touches.All)
            switch (finger.Phase)
            {
                case TouchPhase.Began:
                    if (!World.Interface.Owns(finger.Id))
                        ComeDown(finger);
                    break;
                case TouchPhase.Moved or TouchPhase.Stationary when finger.Id == acting?.Id:
                    acting.GoOn(finger.Position);
                    break;
                case TouchPhase.Moved or TouchPhase.Stationary when finger.Id == waiting?.Id && acting is null && MovementEnabled:
                    (acting, waiting) = (waiting, null);
                    acting.PushOn(finger.Position);
                    break;
                case TouchPhase.Ended when finger.Id == acting?.Id:
                    Lift(finger.Position);
                    break;
                case TouchPhase.Cancelled when finger.Id == acting?.Id:
                    BreakOff();
                    break;
                case TouchPhase.Ended or TouchPhase.Cancelled when finger.Id == waiting?.Id:
                    waiting = null;
                    break;
            }
    }

    private void ComeDown(in Finger finger)
    {
        if (IsEndless && IsEnabled)
            OnSingleTap?.Invoke(finger.Position);
        // A key can only push the stick.
        if (finger.IsKey && !(MovementEnabled && IsStickAt(finger.Position)))
            return;
        var next = new Gesture(this, finger);
        if (!IsEnabled)
        {
            // Whoever strikes or hacks and pushes the stick meanwhile walks on as soon as the hero can.
            if (next.IsOnStick && canEnableMobility)
                waiting = next;
            return;
        }
        switch (acting)
        {
            case null:
                break;
            // With a key for the stick, the player's finger is free for the world.
            case { IsKey: true }:
                Lift(finger.Position);
                break;
            // A tap or an aim of the other hand goes on.
            case { IsOnStick: false } when IsStickAt(finger.Position) && (IsStickIdle || !acting.IsAtRest):
                waiting = next;
                return;
            case { IsOnStick: true } thumb:
                BreakOff();
                waiting = thumb;
                break;
            // A finger that rests leaves the world to the next.
            case { IsAtRest: true }:
                BreakOff();
                break;
            // Two that move mean nothing.
            default:
                BreakOff();
                return;
        }
        acting = next;
        if (next.IsKey)
        {
            // Any frame in between would be missing from the hero's way.
            next.Become(Vector2.Zero);
            next.GoOn(finger.Position);
        }
        else
            next.ReplacesTap = DropPendingTap();
    }

    private void Lift(Vector2 position)
    {
        acting!.FinishAim(position);
        // Whoever heard of it may have broken it off.
        if (acting is not { } lifted)
            return;
        acting = null;
        // After a leap the old push could lead over an edge.
        if (lifted.IsLeap)
            waiting = null;
        lifted.End(position);
    }

    private bool IsStickAt(Vector2 position) => !IsEndless && stickArea?.Contains(position) is true;
}
