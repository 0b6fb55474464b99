namespace Velbrand;

/// <summary>Brings a newly built level to the state that a mission had at its last checkpoint.</summary>
public sealed class ResumeReplay(World world, LevelManager mission, GameSessionHandler player)
{
    private const int RecordsInFrame = 10;
    private const float SameFloor = 1, LongestMove = 8;

    private readonly ReloadLevelSession record = player.levelSession;
    private readonly Dictionary<(InteractableType, int, int), IRecorded> things = [];

    /// <summary>The checkpoint at which the mission was left, if the level still has it.</summary>
    private MissionCheckPoint? last;

    private static OWDataHolder Master => GameManager.Instance.owDataHolder;

    public IEnumerator<Wait> Run()
    {
        // Read back in the opposite order; the next checkpoint writes them like that.
        player.selectedArmories = [.. Enumerable.Reverse(record.playerWeaponInfo).Where(static weapon => Master.GetArmory(weapon.objectCode) is not null)];
        // The checkpoint is active once everything is repeated: otherwise the first retry would undo it.
        mission.levelArmoriesAtCheckPoint = [.. player.selectedArmories];
        if (mission.playerController is { } hero)
            (hero.HasJumpBoots, hero.shootLearned) = (record.hasJumpBoots, record.shootLearned);
        DialogueController.instance?.currentDialogueIndex = record.dialogueIndex;
        yield return Wait.Frame;

        FindThings();
        // Replaying records the same end states again, which changes nothing in the record.
        InteractableObject[] reached = record.interactables.ToArray();
        for (int i = 0; i < reached.Length; i++)
        {
            if (i % RecordsInFrame == 0)
                yield return Wait.Frame;
            Apply(reached[i]);
        }
        CorrectPlace();
        RestoreCounts();
    }

    /// <summary>Guards are created later, without the dead ones. Everything else that the level no longer has is skipped.</summary>
    private void Apply(InteractableObject end)
    {
        List<int> dead = mission.enemyController.deadEnemyIndicesForResume;
        if (end.type == InteractableType.kEnemy)
        {
            if (!dead.Contains(end.objectIndex))
                dead.Add(end.objectIndex);
        }
        else
        {
            IRecorded? thing = things.GetValueOrDefault((end.type, (int)end.posx, (int)end.posy)) ?? FindMoved(end);
            thing?.Redo(end);
            if (end.type == InteractableType.kCheckpoint)
                last = thing as MissionCheckPoint;
        }
    }

    /// <summary>
    /// A record with another place is damaged, or the checkpoint has stood elsewhere since the game was updated: the hero could be in a wall, or below
    /// all floors.
    /// </summary>
    private void CorrectPlace()
    {
        Vector2? right = last?.Node.Place;
        // The second part of level 7 begins with a checkpoint that is no object.
        if (!record.interactables.Exists(static end => end.type == InteractableType.kCheckpoint) && Vector2.Distance(record.place, mission.heroStart) > SameFloor)
            right = mission.heroStart;
        if (right is not { } place || place == record.place)
            return;
        record.place = place;
        mission.RestorePlayerPositionToCheckpoint();
    }

    /// <summary>The object may stand some steps further since the game was updated. From now on the record has its new place.</summary>
    private IRecorded? FindMoved(InteractableObject end)
    {
        IRecorded? moved = things.Values
            .Where(thing => thing.Kind == end.type && MathF.Abs(thing.RecordedAt.Place.Y - end.posy) < SameFloor && Distance(thing) <= LongestMove
                && !record.InteractablesContain(end.type, thing.RecordedAt.Place, end.objectIndex))
            .MinBy(Distance);
        if (moved is not null)
            (end.posx, end.posy) = (moved.RecordedAt.Place.X, moved.RecordedAt.Place.Y);
        return moved;

        float Distance(IRecorded thing) => MathF.Abs(thing.RecordedAt.Place.X - end.posx);
    }

    /// <summary>Includes hidden things: a repeated hack shows some. Places are compared in whole units.</summary>
    private void FindThings()
    {
        foreach (IRecorded thing in world.FindAll<IRecorded>(hidden: true))
        {
            Vector2 place = thing.RecordedAt.Place;
            things.TryAdd((thing.Kind, (int)place.X, (int)place.Y), thing);
        }
    }

    private void RestoreCounts()
    {
        if (mission.playerController is { } hero)
            hero.carried = record.carried;
        mission.TakeCountsFrom(record);
        mission.mainDriver?.AddScore(record.intelBefore, 0, 0);
        mission.playerDeathCount = player.gameSession?.playerDeathCount ?? 0;
        mission.mainDriver?.SetARAmmoCount(record.arCount);
        mission.missionBaseLoader?.saveCheckPointInfo();
        mission.playerController?.SetPlayerLifesAndArmor(Master.masterValues?.playerHealth ?? 0, Math.Min(record.playerArmor, LevelManager.FullArmour));
        mission.mainDriver?.refreshLockables(false);
    }
}
