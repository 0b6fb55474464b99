namespace Velbrand;

// What a guard's death counts for among the player's awards.
public sealed partial class EnemyAttackBehaviour
{
    private static void CountForAwards(Wound wound)
    {
        QuestManager.Count(QuesTypes.kKillEnemy);
        if (wound.IsQuiet)
            QuestManager.Count(QuesTypes.kKillEnemyInStealth);
        else if (wound.Weapon?.Award is { } award)
            QuestManager.Count(award);
    }
}
