/*
 * Translates an AnimationState into a trigger and, for some poses, a number that picks the
 * variant. Falling, rising and hitting a wall take that number from fallDownDirection; the three
 * mid-air poses share the trigger Jump and differ by JumpState 0, 1 or 2. A state without a case
 * of its own fires a trigger with the enum member's name, so renaming such a member changes the
 * trigger.
 */
namespace Velbrand;

// The poses the rules ask for, as orders to the guard's animator.
public sealed partial class EnemyAttackBehaviour
{
    public void SetEnemyAnimationState(AnimationState state)
    {
        (string? trigger, string? choice, float value) = state switch
        {
            AnimationState.FallDown => ("FallDown", "FallDownDirection", enemyPatrol.fallDownDirection),
            AnimationState.StandBack => ("StandBack", "GetUpState", enemyPatrol.fallDownDirection),
            AnimationState.WallHit => ("WallHit", "WallHitDirection", enemyPatrol.fallDownDirection),
            AnimationState.PatrolIdle => ("PatrolIdle", "PatrolState", 0),
            AnimationState.Bark => ("Bark", "BarkState", 0),
            AnimationState.MidAirJump => ("Jump", "JumpState", 0),
            AnimationState.MidAirAttack => ("Jump", "JumpState", 1),
            AnimationState.MidAirDamage => ("Jump", "JumpState", 2),
            AnimationState.Shoot => ("ShootNew", null, 0),
            AnimationState.GunDeath => (DeathClip.Gun, null, 0),
            AnimationState.ShoeKnifeDeath => (DeathClip.ShoeKnife, null, 0),
            AnimationState.AttackFromBack => (DeathClip.FromBehind, null, 0),
            AnimationState.Kick => ("MeleeKick", null, 0),
            AnimationState.HitThrow => ("AttackHit", null, 0),
            AnimationState.KnifeDeath => (null, null, 0),
            _ => (Enum.GetName(state), null, 0f),
        };
        // Set before the trigger fires, so that the variant is known when the pose begins:
        // MidAirAttack sets JumpState to 1, then fires Jump.
        if (choice is not null)
            animator.Set(choice, value);
        // KnifeDeath has no trigger and leaves the animator alone.
        if (trigger is not null)
            animator.Fire(trigger);
    }
}
