namespace Velbrand;

/// <summary>Shows the rooms of a level below its object.</summary>
public sealed class LevelRooms : Component
{
    public LevelTable? Level { get; set; }

    public LevelLook? Look { get; set; }

    public override void Created()
    {
        if (Level is not null)
            LevelScenery.Build(World, Level, Look ?? new LevelLook()).Attach(Node);
    }
}
