namespace Velbrand;

/// <summary>How many copies of an item, and how far upgraded, the player may have at each level of his security room.</summary>
public sealed partial class OWDataRefiner
{
    private sealed record AllowedCount(int Level, int Count) : ILevelRow;

    private static AllowedCount[] AllowedCounts(GameInfoNode entity) =>
        [.. entity.List("levels").Select(element => new AllowedCount(element.Int("level_id"), element.Int("count")))];

    private static UnlockInfoModal[] Unlocks(GameInfoNode entity, int levels)
    {
        AllowedCount[] counts = AllowedCounts(entity);
        var rows = new UnlockInfoModal[levels];
        for (int i = 0; i < levels; i++)
        {
            rows[i] = new UnlockInfoModal { level = i + 1 };
            if (LevelRows.At(counts, i + 1) is { } allowed)
            {
                rows[i].count = allowed.Count;
                rows[i].nextObjectUnlockLevel = GetNexObjecttUnlockLevel(counts, allowed.Count);
            }
        }
        return rows;
    }

    /// <summary>There is only one security room; its elements say how far it may be upgraded.</summary>
    private static UnlockInfoModal[] SecurityRoomUnlocks(GameInfoNode entity)
    {
        AllowedCount[] limits = AllowedCounts(entity);
        return [.. limits.Select(limit => new UnlockInfoModal
        {
            level = limit.Level,
            count = 1,
            maxUpgradeLimit = limit.Count,
            nextUpgradeUnlockLevel = GetNexObjecttUnlockLevel(limits, limit.Count),
        })];
    }

    /// <summary>Reads the highest item level for each row; false when the document sets no limits.</summary>
    private static bool AddUpgradeLimits(UnlockInfoModal[] rows, GameInfoNode entity, bool needsEveryLevel)
    {
        if (entity.Quoted("maxupgrade").Length == 0)
            return false;
        int[] limits = entity.Ints("maxupgrade", ',');
        if (needsEveryLevel && limits.Length < rows.Length)
            throw entity.Unfit("maxupgrade", $"{rows.Length} numbers, one for each level", entity.Text("maxupgrade"));
        for (int i = 0; i < Math.Min(rows.Length, limits.Length); i++)
        {
            rows[i].maxUpgradeLimit = limits[i];
            rows[i].nextUpgradeUnlockLevel = GetNextUpgradeUnlockLevel(limits, limits[i]);
        }
        return true;
    }

    /// <summary>The level that allows more than a count, 0 when none does. A count of -1 has no limit.</summary>
    private static int GetNexObjecttUnlockLevel(AllowedCount[] counts, int count) =>
        Array.Find(counts, allowed => allowed.Count > count || allowed.Count == -1)?.Level ?? 0;

    private static int GetNextUpgradeUnlockLevel(int[] limits, int limit) => Array.FindIndex(limits, next => next > limit) + 1;
}
