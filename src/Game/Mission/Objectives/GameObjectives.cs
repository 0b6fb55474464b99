namespace Velbrand;

/// <summary>Objectives that come with the game, by level. Missions take theirs from the master data.</summary>
public sealed class GameObjectives
{
    private const string BuiltInDocument = "DataFiles/AllObjectives";
    private const string SavedFile = "LocalDB/AllLevelObjectives.json";

    public List<ObjectiveModal> AllLevelObjectives = [];

    public void LoadObjectives()
    {
        if (World.Current.Resources.Load<string>(BuiltInDocument) is { } text)
            AllLevelObjectives = JsonFields.Read<GameObjectives>(text).AllLevelObjectives;
    }

    public void SaveObjectives() => GameFiles.Persistent.WriteText(SavedFile, JsonFields.Write(this));

    /// <summary>The objectives of a level, else those of the player's own base.</summary>
    public ObjectiveModal? GetObjectiveModalForLevel(string levelname) =>
        AllLevelObjectives.Find(level => level.levelName == levelname) ??
        AllLevelObjectives.FindLast(level => level.levelName == "BaseBuilder");
}

public sealed class ObjectiveModal
{
    public string levelName = "";
    public Objective[] AllObjectives = [];
}
