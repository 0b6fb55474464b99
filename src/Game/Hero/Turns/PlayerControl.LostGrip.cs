namespace Velbrand;

// Who lets his time run out while he hangs somewhere is shot down from there.
public sealed partial class PlayerControl
{
    private const float Slip = 0.2f, Passage = 0.8f;

    /// <summary>Something is about to hit him.</summary>
    public void CheckAndTriggerTurnAction()
    {
        if (!isTurnAction)
            return;
        if (deed is Holding hold)
        {
            hold.ShowSlip();
            Do(onFoot);
            StartRoutine(TriggerPlayerFallDownAfterTurnCompletion("ClingOrHangFalldown", isClingOrHang: true, 0));
            return;
        }
        // On a rope he counts as being on a ladder too.
        string? fall = isRopeWalk ? "RopeFalldown" : isInLadder ? "LadderFalldown" : null;
        if (fall is null)
            return;
        Do(onFoot);
        isInIdleState = false;
        rigidBody.Frozen = Axes.Y | Axes.Rotation;
        StartRoutine(TriggerPlayerFallDownAfterTurnCompletion(fall, isClingOrHang: false, Slip));
    }

    public IEnumerator<Wait> TriggerPlayerFallDownAfterTurnCompletion(string triggerName, bool isClingOrHang, float duration)
    {
        animator.Fire(triggerName);
        IsPlayerFallDown = true;
        yield return duration;
        canFallFromBalcony = true;
        PlayerCollider.Trigger = true;
        fallStartyPos = Node.Place.Y;
        fallEndPosition = Node.Position;
        Box box = PlayerBoxCollider.Bounds;
        HealthPointsBg?.Position = new(Node.Place.X + (IsFacingRight ? -box.Size.Y : box.Size.Y), box.Max.Y, Node.Position.Z);
        Later(Passage, EnableCapsuleCollider);
        rigidBody.Frozen = Axes.Rotation;
    }
}
