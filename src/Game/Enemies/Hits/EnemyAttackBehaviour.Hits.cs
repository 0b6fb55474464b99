namespace Velbrand;

// The hero's blows. A guard who survives one lies on the floor; a deadly one ends the hero's turn.
public sealed partial class EnemyAttackBehaviour
{
    public void EnemyStabbed(Wound wound)
    {
        if (!TakeBlow(wound))
            return;
        if (propertiesComponent.lives > 0)
            enemyPatrol.LieStabbed(wound);
        else
            EndBy(wound);
        enemyPatrol.enemyController.ShootBullet();
    }

    public void EnemyPunchedByPlayer(Wound wound)
    {
        if (!TakeBlow(wound))
            return;
        if (propertiesComponent.lives > 0)
            enemyPatrol.ThrowDown(wound);
        else
            EndByPunch(wound);
    }

    /// <summary>A blow from behind. Heavy guards take it, and a second one, and turn round.</summary>
    public void EnemyMeleePunchedByPlayer(Wound wound)
    {
        if (!TakeBlow(wound))
            return;
        if (propertiesComponent.lives <= 0)
        {
            EndByPunch(wound);
        }
        else if (Kind.IsGiant)
        {
            enemyPatrol.CloseUp.BeginFromAfar();
            enemyPatrol.CheckAndDie(wound with { IsQuiet = true });
        }
        else
        {
            enemyPatrol.ThrowDown(wound);
        }
    }

    public void StabEnemyFromBalcony(Wound wound)
    {
        if (!TakeBlow(wound))
            return;
        if (propertiesComponent.lives <= 0)
            EndBy(wound);
        else if (IsDog)
            enemyPatrol.MoveToDogJumpState(default);
        else
            enemyPatrol.ThrowDown(wound);
    }

    public string GetVantrelAttackSound() => World.Current.Mixer.Random.Next(6) >= 4 ? "sfx_vantrel_attack_voice1" : "sfx_vantrel_attack_voice2";

    /// <returns>False when the guard has no health left to take.</returns>
    private bool TakeBlow(Wound wound)
    {
        if (propertiesComponent.lives <= 0)
            return false;
        player?.isPlayerTargeted = false;
        player?.LetWorldGoOn();
        enemyPatrol.UpdateHealth(wound.Damage);
        return true;
    }

    private void EndByPunch(Wound wound)
    {
        EndBy(wound);
        enemyPatrol.enemyController.ShootBullet();
    }

    private void EndBy(Wound wound)
    {
        enemyPatrol.CheckAndDie(wound);
        enemyPatrol.enemyController.UpdateEnemiesTurn();
    }
}
