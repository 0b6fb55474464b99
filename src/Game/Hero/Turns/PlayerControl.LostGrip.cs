namespace Velbrand;

// A hero whose time runs out while he hangs somewhere is shot down from there.
public sealed partial class PlayerControl
{
    private const float Slip = 0.2f;

    /// <summary>Something is about to hit the hero.</summary>
    public void CheckAndTriggerTurnAction()
    {
        string? clip = Hold switch { Holding => "ClingOrHangFalldown", OnRope => "RopeFalldown", OnLadder { IsHeld: true } => "LadderFalldown", _ => null };
        if (!isTurnAction || clip is null)
            return;
        animator.Set("HangFalldownState", isHanging ? 1 : 0);
        bool isOnWall = deed is Holding;
        var fall = new Lying(this, null);
        Do(fall);
        fall.Slip(clip, isOnWall ? 0 : Slip);
    }
}
