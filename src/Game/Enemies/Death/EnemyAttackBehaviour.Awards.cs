namespace Velbrand;

// What a guard's death counts for among the player's awards.
public sealed partial class EnemyAttackBehaviour
{
    private void CountForAwards(PlayerControl hero, string? triggerName, bool stealthKill)
    {
        QuestManager.Count(QuesTypes.kKillEnemy);
        if (stealthKill)
            QuestManager.Count(QuesTypes.kKillEnemyInStealth);
        else if (KilledWith(Weapons.InHand(hero.usedWeapon), triggerName) is { } award)
            QuestManager.Count(award);
        enemyPatrol.bulletHit = false;
    }

    /// <summary>The hero still holds his last weapon when a barrel or a crate kills for him.</summary>
    private QuesTypes? KilledWith(Weapon weapon, string? triggerName) =>
        (weapon.IsGun ? enemyPatrol.bulletHit : triggerName is null or DeathClip.ShoeKnife) ? weapon.Award : null;
}
