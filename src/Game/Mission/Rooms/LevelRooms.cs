namespace Velbrand;

/// <summary>Shows the rooms of a level, as children of its object. Some look different once a certain computer has been hacked.</summary>
public sealed class LevelRooms : Component
{
    private Node? before, after;
    private LevelLook? later;
    private SecurityRoom? turn;

    public LevelTable? Level { get; set; }

    public override void Created()
    {
        if (Level is null)
            return;
        LevelLook look = World.Resources.Load<LevelLook>(Level.Name) ?? new LevelLook();
        before = Show(look);
        later = World.Resources.Load<LevelLook>($"{Level.Name}_after");
        if (later is null)
            return;
        after = Show(later.Over(look));
        after.Active = false;
    }

    public override void FirstFrame()
    {
        if (later is not null)
            turn = World.FindAll<SecurityRoom>(hidden: true).FirstOrDefault(computer => computer.Node.Name == later.Since);
    }

    /// <summary>A retry may undo the hack.</summary>
    public override void EachFrame()
    {
        if (turn is null || after is null || after.Active == turn.isHacked)
            return;
        before!.Active = !turn.isHacked;
        after.Active = turn.isHacked;
    }

    private Node Show(LevelLook look)
    {
        Node scenery = LevelScenery.Build(World, Level!, look);
        scenery.Attach(Node);
        return scenery;
    }
}
