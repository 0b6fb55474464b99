namespace Velbrand;

// Into a hiding spot and out of it: he rises, then settles at the other depth.
public sealed partial class PlayerControl
{
    private const float HiddenDepth = 20, HideSpeed = 70;

    /// <param name="start">In, not out.</param>
    /// <param name="endPosition">Only says how far to the side.</param>
    public void SetHideState(bool start, Vector3 endPosition)
    {
        float height = playerHiderInstance?.Height ?? 0;
        hideEndTriggered = false;
        animator.Fire("HideStart");
        animator.Set("HideStartState", start ? 0 : 1);
        Vector3 here = Node.Position;
        hideEndPosition = new(endPosition.X, here.Y, start ? HiddenDepth : playerZvalue);
        hidePosition = start ? new(endPosition.X, here.Y + 1.2f * height, here.Z) : here + new Vector3(0, height, 0);
        isInIdleState = false;
        StopSneakWalk();
        movingInHide = true;
    }

    /// <summary>At the top of the way he turns to where he will stay.</summary>
    public void TriggerHideEnd()
    {
        if (hideEndTriggered || MathF.Abs(Node.Position.Y - hidePosition.Y) >= 0.1f)
            return;
        hideEndTriggered = true;
        hidePosition = hideEndPosition;
        bool isOut = hideEndPosition.Z == playerZvalue;
        animator.Fire("HideEnd");
        animator.Set("HideEndState", isOut ? 1 : 0);
        // It would stick out of narrow cupboards.
        HealthPointsBg?.Active = isOut;
    }

    public void UpdateHideMovement()
    {
        Vector3 way = hidePosition - Node.Position;
        float step = HideSpeed * Clock.Step;
        Vector3 next = way.Length() <= step ? hidePosition : Node.Position + Vector3.Normalize(way) * step;
        rigidBody.MoveTo(new(next.X, next.Y));
        Node.Position = next;
    }

    /// <summary>The clip of the way has ended.</summary>
    public void HideCompleted()
    {
        playerHiderInstance?.HandlePlayerStateChange();
        if (IsPlayerHidden)
        {
            movingInHide = false;
            return;
        }
        SetIdleState();
        Later(0.3f, MakeHideFlagFalse);
    }

    public void MakeHideFlagFalse() => movingInHide = false;
}
