namespace Velbrand;

/// <summary>One thing a level asks of the player, and how much of it is done.</summary>
public sealed class Objective
{
    public string name = "";
    /// <summary>The line that the mentor says.</summary>
    public string description = "";
    public string brief = "";
    public int totalCount;
    public int completedCount;
    public ObjectiveType objectiveType;

    internal bool IsDone => completedCount >= totalCount;
}
