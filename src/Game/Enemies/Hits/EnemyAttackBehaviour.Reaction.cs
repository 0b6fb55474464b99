namespace Velbrand;

// What a hit that the guard survives does to him and to his room.
public sealed partial class EnemyAttackBehaviour
{
    public void CheckAndAlertEnemyAfterAttack(Wound wound)
    {
        if (Mission?.playerController is not { } hero)
            return;
        if (!wound.IsQuiet && (hero.IsPlayerInCombatMode || enemyPatrol.attackedByGun || wound.By == HitBy.Barrel))
            enemyPatrol.enemyController.CheckAndAlertAllEnemiesInTheFloor(enemyPatrol);
        if (enemyPatrol.isEnemyDied)
            return;
        if (wound.IsQuiet && !IsNormalEnemyType())
        {
            animator.On = true;
            if (GetCinematicEffectTirggerName() is { } trigger)
                animator.Fire(trigger);
        }
        else if (wound.By == HitBy.Blade)
        {
            enemyPatrol.MakeShootingFalse(false);
            enemyPatrol.ThrowDown(wound);
        }
        else if (!IsBoss)
            enemyPatrol.AlertCurrentEnemy(false);
    }

    /// <summary>In the fifth chapter the boss flees instead of dying.</summary>
    public bool CanTriggerVantrelSequence() =>
        IsBoss && GameManager.Instance.currentLevelCode == "L5" && propertiesComponent.lives <= propertiesComponent.GetEscapeHealthValue();
}
