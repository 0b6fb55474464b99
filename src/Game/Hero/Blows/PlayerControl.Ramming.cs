namespace Velbrand;

// The names by which the rest of the game knows how the hero's body meets a guard.
public sealed partial class PlayerControl
{
    public bool playerKickedEnemy { get => Ramming.HasKicked; set => Ramming.HasKicked = value; }
    public bool zuvekHitEnemy { get => Ramming.HasHit; set => Ramming.HasHit = value; }
    public bool isEnemyCollided { get => Ramming.HasMet; set => Ramming.HasMet = value; }
    public bool playerAttackAnimationOnlyOnce { get => Ramming.MayKick; set => Ramming.MayKick = value; }
    public bool enemyHitAnimationOnlyOnce { get => Ramming.MayHit; set => Ramming.MayHit = value; }

    internal Ramming Ramming => field ??= new(this);

    public void CheckForEnemyHit(Collider other)
    {
        if (other.Node.GetAbove<EnemyPatrol>() is { } guard)
            Ramming.Meet(guard);
    }

    public bool CheckForJumpAttack() => Ramming.TryKick();

    /// <summary>The guard that the hero is about to hit.</summary>
    public EnemyPatrol? IsEnemyInJumpAttackRange() => Ramming.GuardInReach;

    public bool IsEnemyInDashAttackRange() => Ramming.StandingGuardFrom(Node.Place) is not null;

    public void AttackEnemyDuringTrajectory(EnemyPatrol enemy) => Ramming.Kick(enemy);

    /// <summary>The hero has stayed in the air after his shot.</summary>
    internal bool HangsAfterShot => deed is Hovering { HasFired: true };

    internal void PrepareForDuel()
    {
        playerJumpedOrDashed = false;
        (deed as Leaping)?.PauseAfter = null;
        usedWeapon = selectedWeapon;
    }
}
