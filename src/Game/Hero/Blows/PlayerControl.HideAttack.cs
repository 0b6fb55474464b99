/*
 * Moves the hero out of his hiding spot in two legs. LeapOutOfHiding sets a goal straight above
 * him, AttackEnemyInHideState replaces it with one beside the victim, and UpdateHideAttackMovement
 * brings him to whichever is current. Arriving starts the strike only when IsPlayerHidden is
 * false, and HideAttackCompleted returns him to idle.
 */
namespace Velbrand;

// Out of a hiding spot at a guard who passes it: up, forward, and the strike where the two touch.
public sealed partial class PlayerControl
{
    private const float HideAttackSpeed = 150, HideAttackReach = 3;

    public void AttackEnemyInHideState()
    {
        IsPlayerHidden = false;
        // A victim at X 20 with Ahead at 1 gives 17. Without a victim he keeps his own X.
        float goal = enemyToBeStabbed is { } enemy ? enemy.Node.Place.X - HideAttackReach * Ahead : Node.Place.X;
        hideAttackPosition = new(goal, hidePosition.Y, playerZvalue);
    }

    public void UpdateHideAttackMovement()
    {
        Vector3 way = hideAttackPosition - Node.Position;
        float step = HideAttackSpeed * Clock.Step;
        // With a step of 0.02 he covers 3, so anything within 3 counts as arrival. That prevents
        // overshooting, and a way of zero length is never normalized.
        bool arrives = way.Length() <= step;
        Vector3 next = arrives ? hideAttackPosition : Node.Position + Vector3.Normalize(way) * step;
        rigidBody.MoveTo(new(next.X, next.Y));
        Node.Position = next;
        // A guard who has gone on meanwhile is out of touch.
        if (arrives && !IsPlayerHidden && !hideAttackAnimationPlaying)
            StrikeOutOfHiding();
    }

    /// <summary>The strike is over.</summary>
    public void HideAttackCompleted()
    {
        // A clip that ends when no such attack is under way must not force the hero into idle.
        if (!playerInHideAttack)
            return;
        animator.Reset("HideAttack");
        playerInHideAttack = hideAttackAnimationPlaying = false;
        BeIdle();
    }

    private void LeapOutOfHiding(EnemyPatrol enemy)
    {
        BeginAttack(enemy);
        isEnemyStabbed = playerInHideAttack = true;
        hideAttackAnimationPlaying = false;
        animator.Fire("HideAttackStart");
        PlayBlow("sfx_knife_slice", 0.1f);
        CheckAndFlip(enemy.Node.Place.X - Node.Place.X);
        Node.Position = Node.Position with { Z = HiddenDepth };
        Report("knife_usage");
        // Built after the depth is set, so he rises within HiddenDepth, and before EndHide, while
        // the spot's height is read. Without a spot the goal is where he stands.
        hideAttackPosition = Node.Position + new Vector3(0, 1.2f * (playerHiderInstance?.Height ?? 0), 0);
        playerHiderInstance?.EndHide();
    }

    private void StrikeOutOfHiding()
    {
        animator.Reset("HideAttack");
        animator.Fire("HideAttack");
        // Keeps later steps at the same goal from firing the strike again.
        hideAttackAnimationPlaying = true;
        playerJumpedOrDashed = false;
    }
}
