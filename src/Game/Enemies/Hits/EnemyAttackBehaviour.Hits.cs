namespace Velbrand;

// The hero's blows. A guard who survives one lies on the floor; a deadly one ends the hero's turn.
public sealed partial class EnemyAttackBehaviour
{
    public void EnemyStabbed(string triggerName, int damage)
    {
        if (!TakeBlow(damage))
            return;
        if (propertiesComponent.lives > 0)
            enemyPatrol.LieStabbed();
        else
            EndBy(triggerName);
        enemyPatrol.enemyController.ShootBullet();
    }

    public void EnemyPunchedByPlayer(int damage)
    {
        if (!TakeBlow(damage))
            return;
        if (propertiesComponent.lives > 0)
            enemyPatrol.FallDown(0, 0);
        else
            EndByPunch();
    }

    /// <summary>A blow from behind. Heavy guards take it, and a second one, and turn round.</summary>
    public void EnemyMeleePunchedByPlayer(int damage)
    {
        if (!TakeBlow(damage))
            return;
        if (propertiesComponent.lives <= 0)
        {
            EndByPunch();
        }
        else if (Kind.IsGiant)
        {
            enemyPatrol.CloseUp.BeginFromAfar();
            enemyPatrol.CheckAndDie(null, stealthKill: true, player?.GetHandAttackDamage() ?? 0);
        }
        else
        {
            enemyPatrol.FallDown(0, 0);
        }
    }

    public void StabEnemyFromBalcony(string triggerName, int damage)
    {
        if (!TakeBlow(damage))
            return;
        if (propertiesComponent.lives <= 0)
            EndBy(triggerName);
        else if (IsDog)
            enemyPatrol.MoveToDogJumpState(0);
        else
            enemyPatrol.FallDown(0, 0);
    }

    public string GetVantrelAttackSound() => World.Current.Mixer.Random.Next(6) >= 4 ? "sfx_vantrel_attack_voice1" : "sfx_vantrel_attack_voice2";

    /// <returns>False when the guard has no health left to take.</returns>
    private bool TakeBlow(int damage)
    {
        if (propertiesComponent.lives <= 0)
            return false;
        player?.isPlayerTargeted = false;
        player?.LetWorldGoOn();
        enemyPatrol.UpdateHealth(damage);
        return true;
    }

    private void EndByPunch()
    {
        EndBy(DeathClip.Stab);
        enemyPatrol.enemyController.ShootBullet();
    }

    private void EndBy(string triggerName)
    {
        enemyPatrol.CheckAndDie(triggerName, stealthKill: false, player?.GetStabAttackDamage() ?? 0);
        enemyPatrol.enemyController.UpdateEnemiesTurn();
    }
}
