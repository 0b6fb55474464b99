/*
 * Carries an alarm to the guards whose room collider sits on the same node as the given room. The
 * methods walk enemiesList and call an alert method on whoever qualifies; Hears is the usual
 * filter. The body count and the body alarm test the guards themselves, since they take in some
 * whom Hears drops. Without a room nobody is alerted and the count is 0.
 */
namespace Velbrand;

// Alarms spread through a room: by a comrade who is attacked, by noise, by a camera, by a body.
public sealed partial class EnemyController
{
    /// <summary>
    /// Multiplies a guard's searchModeTime when the countdown on the screen starts: 20 seconds
    /// become 30. RestoreAliveEnemiesHealth sets the factor back to 1.
    /// </summary>
    private const float LongSearch = 1.5f;

    public void CheckAndAlertAllEnemiesInTheFloor(EnemyPatrol currentAlertedEnemy)
    {
        if (RoomOf(currentAlertedEnemy) is not { } room)
            return;
        for (int i = 0; i < enemiesList.Count; i++)
            if (enemiesList[i] is { spawnEnemyWalking: false } guard && guard != currentAlertedEnemy && Hears(guard, room))
                guard.AlertPlayer();
    }

    public void CheckAndAlertAllEnemiesInTheCurrentFloor(Node? currentRoom, bool fromMovingCrate = false)
    {
        for (int i = 0; i < enemiesList.Count; i++)
        {
            EnemyPatrol guard = enemiesList[i];
            if (!Hears(guard, currentRoom))
                continue;
            if (fromMovingCrate)
            {
                guard.AlertEnemyFromMovingBox();
                continue;
            }
            // Set before the alert, so that a search begun by it already finds the longer factor.
            guard.propertiesComponent.searchTimerFactor = LongSearch;
            guard.AlertPlayer();
        }
    }

    public void CheckAndAlertAllEnemiesInTheCurrentFloorFromCamera(Node? currentRoom)
    {
        for (int i = 0; i < enemiesList.Count; i++)
            if (Hears(enemiesList[i], currentRoom))
                enemiesList[i].AlertEnemyByCamera(true);
    }

    /// <summary>The alarm reaches only as far as the guard who opens fire can see.</summary>
    public void CheckAndAlertAllEnemiesInteritaryScopeInTheCurrentFloor(EnemyPatrol currentAlertedEnemy)
    {
        if (RoomOf(currentAlertedEnemy) is not { } room)
            return;
        Vector3 place = currentAlertedEnemy.Node.Position;
        float reach = currentAlertedEnemy.propertiesComponent.tertiaryScope;
        // The limit is inclusive and counts height too: with a reach of 20, a guard 12 across and
        // 16 up at the same depth is still alerted.
        for (int i = 0; i < enemiesList.Count; i++)
            if (enemiesList[i] is var guard && guard != currentAlertedEnemy && Hears(guard, room) && Vector3.Distance(guard.Node.Position, place) <= reach)
                guard.AlertPlayer();
    }

    /// <summary>Bodies in the guard's room that nobody has found yet.</summary>
    public int GetSameFloorDeadEnemiesCount(EnemyPatrol currentAlertedEnemy)
    {
        int count = 0;
        if (RoomOf(currentAlertedEnemy) is { } room)
            foreach (EnemyPatrol guard in enemiesList)
                if (guard is { isEnemyDied: true, isSeenByEnemy: false } && RoomOf(guard) == room)
                    count++;
        return count;
    }

    public void CheckAndAlertSameYPositionEnemiesIfDeadBodyFound(EnemyPatrol currentAlertedEnemy)
    {
        if (RoomOf(currentAlertedEnemy) is not { } room)
            return;
        float height = currentAlertedEnemy.Node.Position.Y;
        for (int i = 0; i < enemiesList.Count; i++)
        {
            EnemyPatrol guard = enemiesList[i];
            // The finder himself passes, with a difference of 0, and so do disabled guards. From
            // height 10, a guard at 10.9 is reached, one at 11 is not.
            if (guard.isEnemyDied || RoomOf(guard) != room || MathF.Abs(guard.Node.Position.Y - height) >= 1)
                continue;
            guard.propertiesComponent.searchTimerFactor = LongSearch;
            guard.AlertCurrentEnemy(true);
        }
    }

    private static Node? RoomOf(EnemyPatrol guard) => guard.roomSizeCollider?.Node;

    /// <summary>
    /// Without the null test, a guard who has no room collider would match a missing room, as null
    /// equals null.
    /// </summary>
    private static bool Hears(EnemyPatrol guard, Node? room) =>
        room is not null && !guard.isEnemyDied && !guard.IsEnemyDisabled() && RoomOf(guard) == room;
}
