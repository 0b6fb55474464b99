namespace Velbrand;

/// <summary>Objectives that come with the game, by level. Missions take theirs from the master data.</summary>
public sealed class GameObjectives
{
    private const string BuiltInDocument = "DataFiles/AllObjectives";

    public List<ObjectiveModal> AllLevelObjectives = [];

    public void LoadObjectives()
    {
        if (World.Current.Resources.Load<string>(BuiltInDocument) is { } text)
            AllLevelObjectives = JsonFields.Read<GameObjectives>(text).AllLevelObjectives;
    }

    /// <summary>The objectives of a level, or those of the player's own base.</summary>
    public ObjectiveModal? GetObjectiveModalForLevel(string levelname) =>
        AllLevelObjectives.Find(level => level.levelName == levelname) ??
        AllLevelObjectives.FindLast(level => level.levelName == "BaseBuilder");
}

public sealed class ObjectiveModal
{
    public string levelName = "";
    public Objective[] AllObjectives = [];
}
