namespace Velbrand;

/// <summary>
/// The house without a top floor. It grows while the hero runs up it, and floors far below him are removed. Floors are numbered from 1; the first
/// is at height 0.
/// </summary>
public sealed partial class Tower : Component
{
    public const string Name = "Tower";
    public const float Storey = 30;

    internal const string BestFloor = "towerFloor";

    /// <summary>Floors that are kept below the hero, in case he falls.</summary>
    private const int Kept = 2;

    /// <summary>This far past the lift, the hero has missed it.</summary>
    private const float PastLift = 4;

    [ThreadStatic] private static Tower? instance;

    private readonly SortedDictionary<int, Node> floors = [];
    private readonly Dictionary<int, LevelTable> tables = [];
    private FloorChoice choice = null!;
    private FloorTable table = null!;
    private (string Id, Node Node)? sky;

    /// <summary>The tower that the hero runs in.</summary>
    public static Tower? Instance => instance is { Gone: false } ? instance : null;

    /// <summary>The highest floor that the player has ever reached.</summary>
    public static int Record => Preferences.Player.Int(BestFloor);

    /// <summary>The tower's table in the content.</summary>
    public LevelTable Level { get; set; } = new();

    public TowerPlan Plan { get; private set; } = null!;

    /// <summary>The floor that the hero is on.</summary>
    public int Floor { get; private set; } = 1;

    /// <summary>The highest floor of this run.</summary>
    public int Reached { get; private set; }

    /// <summary>Real seconds of this run, without pauses.</summary>
    public float Time { get; private set; }

    /// <summary>This run has beaten all earlier ones.</summary>
    public bool IsNewRecord { get; private set; }

    /// <summary>Colours of the walls of the top floor.</summary>
    public string Colours { get; private set; } = "";

    public IReadOnlyCollection<int> Standing => floors.Keys;

    /// <summary>The things on a floor, as a table; null when the floor has been removed.</summary>
    public LevelTable? TableOf(int floor) => tables.GetValueOrDefault(floor);

    private static LevelManager Mission => LevelManager.Instance!;

    public static float HeightOf(int floor) => (floor - 1) * Storey;

    /// <summary>Height of the floor for a character at that height; a hole may be a little deeper.</summary>
    public float HeightBelow(float y) => MathF.Floor((y + 8) / Storey) * Storey;

    public override void Created()
    {
        instance = this;
        Plan = TowerPlan.Read(Level);
        choice = new FloorChoice(Plan, World.Random);
        table = new FloorTable(Plan, Level, World.Random);
    }

    public override void Destroyed()
    {
        if (ReferenceEquals(instance, this))
            instance = null;
    }

    public override void EachFrame()
    {
        if (Mission is not { missionCompleted: false, qvPlayerController: { isDead: false } hero }
            || Mission.cameraController is not { currentCameraState: CameraController.CameraState.Gameplay })
            return;
        Time += World.Time.PlayedDelta;
        if (!IsRiding)
            Follow(hero);
        RaiseGas(hero);
    }

    /// <summary>The first floor is built: the hero may come.</summary>
    public void Open() => Arrive(1);

    /// <summary>Builds the next floor on top of the others.</summary>
    public Node Build(int number)
    {
        TowerHeight height = Plan.HeightOf(number);
        LevelTable floor = table.Write(number, choice.Choose(number, Record));
        LevelLook look = World.Resources.Load<LevelLook>($"tower_{height.Id}") ?? new LevelLook();
        Node built = Template.Parse(floor.Name, LevelDocument.WriteFloor(World.Resources, floor, look)).Build(new(0, HeightOf(number), 0), parent: Node);
        LevelScenery.BuildRooms(World, floor, look).Attach(built);
        RoomLook room = look.Rooms.GetValueOrDefault(floor.Rooms[0].Id) ?? new();
        Colours = room.Colours;
        if (number == 1)
            ShowCellar(floor, room);
        WriteNumber(built, room, number);
        if (floors.GetValueOrDefault(number - 1) is { } below)
            Uncover(below);
        tables[number] = floor;
        return floors[number] = built;
    }

    /// <summary>The hero is on another floor, by the lift or through a hole.</summary>
    private void Arrive(int floor)
    {
        Floor = floor;
        if (floor > Reached)
        {
            Reached = floor;
            IsNewRecord |= floor > Record;
            if (IsNewRecord)
                Preferences.Player.Set(BestFloor, floor);
        }
        foreach (int number in floors.Keys.Where(number => number < floor - Kept).ToArray())
        {
            floors[number].Destroy();
            Mission.floors.Remove(floors[number]);
            floors.Remove(number);
            tables.Remove(number);
        }
        // The removed objects disappear with this frame.
        Later(0.1f, Mission.enemyController.ForgetWhoIsGone);
        ShowSky();
        TowerHud.Instance?.ShowFloor(floor);
    }

    private void Follow(QVPlayerControl hero)
    {
        // Under the open sky a somersault can carry the hero over the lift.
        if (hero.Node.Place.X > MissionBaseLoader.LiftX + PastLift)
        {
            TakeLift(hero, new(MissionBaseLoader.LiftX, HeightOf(Floor)));
            return;
        }
        int floor = (int)(HeightBelow(hero.Node.Place.Y) / Storey) + 1;
        if (floors.ContainsKey(floor))
        {
            if (floor != Floor && hero.IsGrounded)
                Arrive(floor);
        }
        else if (floor < Floor)
            StartRoutine(Ride(hero, floors.Keys.First()));
    }

    /// <summary>Removes the ceiling, which was only there until the next floor was built.</summary>
    private static void Uncover(Node below)
    {
        CutRopes(below);
        foreach (Node part in below.Children.Where(static part => part.Name == "floor" && part.LocalPosition.Y == Storey).ToArray())
            part.Destroy();
        below.Find("scenery/slabs")?.Destroy();
    }

    /// <summary>Ropes from above would stand out of the next floor. What hangs on them keeps still, or their ends would come and go.</summary>
    private static void CutRopes(Node below)
    {
        const float slab = 1;
        float top = below.Position.Y + Storey - slab;
        foreach (FloatingBase swaying in below.GetAllBelow<FloatingBase>())
        {
            swaying.floatStrength = 0;
            swaying.Node.Position = swaying.Node.Position with { Y = swaying.originalY };
        }
        foreach (PictureRenderer picture in below.GetAllBelow<PictureRenderer>())
            if (picture.Sprite is { } sprite && picture.Bounds.Max.Y > top + slab)
                picture.Sprite = sprite.Below((picture.Node.Place.Y - top) * PictureRenderer.UnitsPerWorld);
    }

    /// <summary>Shows the storey below the first floor, which nobody can enter.</summary>
    private void ShowCellar(LevelTable floor, RoomLook like)
    {
        RoomLook bare = new() { Wall = like.Wall, Floor = like.Floor, Ceiling = like.Ceiling, Colours = like.Colours };
        Node cellar = LevelScenery.BuildRooms(World, floor, new LevelLook { Rooms = { [floor.Rooms[0].Id] = bare } });
        cellar.Attach(Node);
        cellar.Position = new(0, -Storey, 0);
    }

    /// <summary>Writes the number of the floor on its walls.</summary>
    private static void WriteNumber(Node floor, RoomLook look, int number)
    {
        const string sign = "sign_round ";
        const float size = 3.6f, low = 0.4f;
        foreach (string thing in look.Things)
        {
            if (!thing.StartsWith(sign, StringComparison.Ordinal))
                continue;
            string[] words = thing.Split(' ');
            float x = Instance!.Level.Rooms[0].X0 + Invariant.Float(words[1]), y = Invariant.Float(words[2]) - low;
            WorldText text = new Node("number", floor) { LocalPosition = new(x, y, 0) }.Add<WorldText>();
            (text.Text, text.Size, text.Order) = (Invariant.Text(number), size, -59);
            if (Colour.TryParse("paper", out Colour paper))
                text.Colour = paper;
        }
    }

    private void ShowSky()
    {
        string id = Plan.HeightOf(Floor).Id;
        if (sky?.Id != id)
        {
            sky?.Node.Destroy();
            Node built = LevelScenery.BuildOutside(World, Level, World.Resources.Load<LevelLook>($"tower_{id}") ?? new LevelLook());
            if (Plan.HeightOf(Floor).Ceiling)
                Shade(built);
            built.Attach(Node);
            sky = (id, built);
        }
        sky!.Value.Node.Position = new(0, HeightOf(Floor), 0);
    }

    /// <summary>Darkens the floors below.</summary>
    private void Shade(Node outside)
    {
        const float slab = 2, dark = 0.5f;
        const int behindFigures = -30;
        SceneryRenderer shade = new Node("shade", outside).Add<SceneryRenderer>();
        shade.Order = behindFigures;
        LevelThing whole = Level.Floors[0];
        shade.Show([new(null, new(whole.X0, -Storey, whole.X1, -slab), default, RoomLayout.Void with { A = dark })]);
    }
}
