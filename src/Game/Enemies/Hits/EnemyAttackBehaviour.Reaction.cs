namespace Velbrand;

// What a hit that the guard survives does to him and to his room.
public sealed partial class EnemyAttackBehaviour
{
    public void CheckAndAlertEnemyAfterAttack(bool stealthKill)
    {
        if (Mission?.playerController is not { } hero)
            return;
        if (!stealthKill && (hero.IsPlayerInCombatMode || enemyPatrol.attackedByGun || enemyPatrol.barrelExploded))
            enemyPatrol.enemyController.CheckAndAlertAllEnemiesInTheFloor(enemyPatrol);
        if (enemyPatrol.isEnemyDied)
            return;
        if (stealthKill && !IsNormalEnemyType())
        {
            animator.On = true;
            if (GetCinematicEffectTirggerName() is { } trigger)
                animator.Fire(trigger);
        }
        else if (hero.isEnemyStabbed)
        {
            enemyPatrol.MakeShootingFalse(false);
            enemyPatrol.FallDown(0, 0);
        }
        else if (!IsBoss)
            enemyPatrol.AlertCurrentEnemy(false);
    }

    /// <summary>In the fifth chapter the boss flees instead of dying.</summary>
    public bool CanTriggerVantrelSequence() =>
        IsBoss && GameManager.Instance.currentLevelCode == "L5" && propertiesComponent.lives <= propertiesComponent.GetEscapeHealthValue();
}
