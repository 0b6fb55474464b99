/*
 * Builds the small world in which single guards are tested, on top of a PlayerStage that it owns
 * and disposes. The constructor makes the mission and a hero who does not act by himself; a test
 * then lays floors, walls and edges, adds guards, moves the hero and lets time pass with Wait.
 * Nothing is under a guard until the test calls Floor.
 */
namespace Velbrand.Tests;

/// <summary>A bare floor at height 0 with a hero, where walls, edges and guards are put as a test needs them.</summary>
internal sealed class GuardStage : IDisposable
{
    private readonly PlayerStage player = new();

    public GuardStage()
    {
        BuiltContent.AddTo(World);
        player.Manager.owDataHolder = OWDataHolder.LoadDataFromResources()!;
        player.Player.gameSession = new GameSession();
        player.Manager.currentChapterIndex = 3;
        player.Manager.currentLevelCode = "L3";
        // Director is read from the mission, so the mission comes before levelAssets, under which
        // Guard later hangs its nodes.
        Mission = new Node("LevelManager").Add<LevelManager>();
        Director.levelAssets = new Node("Characters");
        var hero = new Node("Hero") { Layer = Layers.Hero, Tag = Tags.Player };
        // Without gravity, and with his control switched off below, the hero stays where PutHero
        // leaves him.
        hero.Add<Body>().GravityScale = 0;
        hero.Add<Animator>();
        Hero = hero.Add<PlayerControl>();
        Hero.PlayerBoxCollider = hero.Add<BoxCollider>();
        Hero.PlayerBoxCollider.Size = new(2, 6);
        Hero.PlayerBoxCollider.Offset = new(0, 3);
        Hero.On = false;
        Hero.lifes = Hero.totalLives;
        Mission.playerController = Hero;
    }

    public World World => player.World;

    public GameManager Manager => player.Manager;

    public LevelManager Mission { get; }

    public EnemyController Director => Mission.enemyController;

    public PlayerControl Hero { get; }

    /// <summary>
    /// The box is 2 high and centred 1 below y, so its top lies at y: Floor(0, 300) is centred on
    /// (150, -1).
    /// </summary>
    public Node Floor(float x0, float x1, float y = 0) => Solid("floor", Layers.Ground, new((x0 + x1) / 2, y - 1), new(x1 - x0, 2));

    public Node Wall(float x, float width = 2) => Solid("wall", Layers.Ground, new(x, 15), new(width, 30));

    public Node Edge(float x) => Solid("edge", Layers.Clinging, new(x, 1), new(1, 2));

    public Node Room(float x0, float x1)
    {
        Node room = Solid("room", Layers.Room, new((x0 + x1) / 2, 15), new(x1 - x0, 30));
        room.Tag = Tags.RoomBounds;
        return room;
    }

    public EnemyPatrol Guard(float x, string template = "Enemy", bool left = false, bool walks = false)
    {
        Node node = World.Resources.Load<Template>($"Prefabs/Lvl_Prefabs/Enemies/{template}")!.Build(new(x, 0, 11.5f), parent: Director.levelAssets);
        EnemyPatrol guard = node.Get<EnemyPatrol>()!;
        node.Scale = node.Scale with { X = left ? -1 : 1 };
        // Ids follow the length of the director's list, so they start again at 1 once a test
        // clears it.
        guard.id = Director.enemiesList.Count + 1;
        node.Name = Invariant.Text(guard.id);
        guard.idleByDefault = !walks;
        guard.CalculateBounds(0);
        guard.propertiesComponent.GetEnemyInfo();
        Director.enemiesList.Add(guard);
        // One frame runs before the guard is handed out, so a test meets him after his first
        // update.
        World.Frame(0.02f);
        return guard;
    }

    /// <summary>The hero stands there from now on.</summary>
    public PlayerControl PutHero(float x, float y = 0)
    {
        Hero.Node.Position = new(x, y, 11);
        Hero.isGrounded = true;
        return Hero;
    }

    public void Wait(float seconds)
    {
        // Time passes in whole frames, rounded up: 0.05 s takes three, and 0 takes none.
        for (float passed = 0f; passed < seconds; passed += 0.02f)
            World.Frame(0.02f);
    }

    public void Dispose() => player.Dispose();

    private static Node Solid(string name, Layer layer, Vector2 centre, Vector2 size)
    {
        var node = new Node(name) { Layer = layer, Place = centre };
        BoxCollider box = node.Add<BoxCollider>();
        box.Size = size;
        // A room only marks an area and must not stop bodies, unlike floors, walls and edges.
        box.Trigger = layer == Layers.Room;
        return node;
    }
}
