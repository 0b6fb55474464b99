namespace Velbrand;

/// <summary>A row of a table that is ordered by level.</summary>
internal interface ILevelRow
{
    int Level { get; }
}

internal static class LevelRows
{
    /// <summary>
    /// The row that holds at a level: its own, or that of the highest level below it, or the first. An empty table and
    /// an entry without a row give none.
    /// </summary>
    public static T? At<T>(IReadOnlyList<T?> rows, int level) where T : class, ILevelRow
    {
        T? below = null;
        foreach (T? row in rows)
        {
            if (row is null || row.Level == level)
                return row;
            if (row.Level > level)
                return below ?? row;
            below = row;
        }
        return below;
    }
}
