namespace Velbrand;

/// <summary>A row of a table that is ordered by level.</summary>
internal interface ILevelRow
{
    int Level { get; }
}
