namespace Velbrand;

/// <summary>A zone that brings in guards, or the boss, when the hero enters it. It works once.</summary>
public sealed class EnemySpawner : Component, IRecorded
{
    /// <summary>At least the first, and fewer than the second unless both are equal.</summary>
    public int minEnemies = 1, maxEnemies = 1;
    public bool spawnVantrel;
    public bool triggered;

    public override void TouchBegan(in Contact contact)
    {
        if (triggered || !contact.IsHero() || LevelManager.Instance is not { } mission)
            return;
        if (!spawnVantrel)
            BringGuards(mission.enemyController);
        else if (contact.Hero() is { } hero && (hero.IsJumping || hero.isDashing))
            hero.FightLesson.CallJumpEndForTutorial(false);
        else
            mission.enemyController.SpawnVantrel();
        triggered = true;
        mission.NoteChange(this);
    }

    InteractableType IRecorded.Kind => InteractableType.kEnemySpawner;

    void IRemembered.Undo() => ResetTrigger();

    /// <summary>There is no checkpoint in the fight with the boss: he has gone, and his wall with him.</summary>
    void IRecorded.Redo(InteractableObject end)
    {
        triggered = true;
        if (spawnVantrel)
            LevelManager.Instance?.enemyController.OpenBossRoom();
    }

    public void ResetTrigger() => triggered = false;

    private void BringGuards(EnemyController director)
    {
        if (GameManager.Instance.currentLevelCode == "L10")
            director.genarateHadrik = true;
        director.SpawnEnemies(World.Current.Random.Next(minEnemies, Math.Max(maxEnemies, minEnemies + 1)), false, null, null);
    }
}
