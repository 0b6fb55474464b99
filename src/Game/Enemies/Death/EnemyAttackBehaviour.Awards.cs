namespace Velbrand;

// What his death counts for among the player's awards.
public sealed partial class EnemyAttackBehaviour
{
    private void CountForAwards(PlayerControl hero, string? triggerName, bool stealthKill)
    {
        QuestManager.Count(QuesTypes.kKillEnemy);
        if (stealthKill)
            QuestManager.Count(QuesTypes.kKillEnemyInStealth);
        else if (KilledWith(hero.GetWeaponType(hero.usedWeapon), triggerName) is { } award)
            QuestManager.Count(award);
    }

    /// <summary>The hero still has his last weapon in hand when a barrel or a crate kills for him.</summary>
    private QuesTypes? KilledWith(WeaponType weapon, string? triggerName) => weapon switch
    {
        WeaponType.AutomaticRiffle when enemyPatrol.bulletHit => QuesTypes.kKillUsingAutomaticRifle,
        WeaponType.UmbrellaGun when enemyPatrol.bulletHit => QuesTypes.kKillUmbrellaGun,
        WeaponType.ShoeKnife when triggerName is null or "DeadByShoeKnife" => QuesTypes.kKillShoeKnifeKill,
        _ => null,
    };
}
