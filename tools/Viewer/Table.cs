/*
 * Builds the requested thing in a world of its own, points a camera at it and writes the result to
 * a PNG. Lay must run before Save: it loads the language and creates nodes according to the kind,
 * and PutBeside lines up pictures, figures and templates that stand in the world from left to
 * right. Save then adds the camera, lets Frame settle size and zoom from what was laid, and
 * shoots. What is laid stays in the world until the table is disposed, so a second Lay would add
 * to the first.
 */
namespace Velbrand.Viewer;

/// <summary>A world that contains only what is drawn.</summary>
internal sealed class Table : IDisposable
{
    private const float FrameLength = 1 / 60f, Gap = 1;

    private readonly ContentFolder content = ContentFolder.Find();
    private readonly World world = new();
    private readonly PictureIndex pictures;
    private readonly AnimationLibrary animations;
    /// <summary>
    /// Where the left edge of the next thing goes, in world units; PutBeside moves it on.
    /// </summary>
    private float right;

    public Table()
    {
        GameContent.AddTo(world, content);
        pictures = new(content);
        animations = new(content, pictures);
    }

    public void Lay(Request request)
    {
        LocalizationManager.Instance.LoadLanguage(request.Language);
        if (request.Size is { } size)
            world.Screen.Size = size;
        switch (request.Kind)
        {
            case "picture":
                foreach (string name in request.More.Prepend(request.Name))
                    LayPicture(name);
                world.Frame(0);
                break;
            case "figure":
                LayMoments(request, () => MakeFigure(request));
                break;
            case "template":
                InventPlayer();
                LayMoments(request, () => MakeCopy(request));
                break;
            case "level":
                LayLevel(request.Name, request.Hacked);
                // From now on things look for the mission around them, and would log that there is none.
                Log.Written += static _ => { };
                world.Frame(0);
                break;
            default:
                throw new FormatException($"\"{request.Kind}\" is none of: picture, figure, template, level");
        }
    }

    public void Save(string file, Request request)
    {
        Camera camera = new Node("camera").Add<Camera>();
        if (!Colour.TryParse(request.Back, out Colour back))
            throw new FormatException($"--back {request.Back}: expected a colour of the palette or #RRGGBB");
        camera.Background = back;
        // Has to come before the shot, because it sets the screen size and the camera's place from
        // the things already laid.
        Frame(camera, request);
        world.Frame(0);
        using var screen = new OffScreen();
        screen.Shoot(world).Save(file);
        string units = camera.FlatSize > 0 ? $", {camera.HalfWidth * 2:0.#} x {camera.HalfHeight * 2:0.#} units" : "";
        Console.WriteLine($"{file}: {world.Screen.Size.X:0} x {world.Screen.Size.Y:0}{units}");
    }

    /// <summary>Creates a new player for screens to show, without touching any files.</summary>
    private static void InventPlayer()
    {
        GameManager game = GameManager.Instance;
        game.owDataHolder = OWDataHolder.LoadDataFromResources() ?? new();
        game.gameSessionHandler = game.AddComponent<GameSessionHandler>();
        game.gameSessionHandler.gameSession = new();
        game.gameSessionHandler.UpdateDefaultScores();
        string[] carried = [Constants.KNIFE, Constants.GUN, Constants.UMBRELLAGUN];
        // An armory that is not found comes back as null and is dropped by OfType, so the player
        // carries fewer.
        game.gameSessionHandler.selectedArmories = [.. carried.Select(game.owDataHolder.GetArmory).OfType<ArmoryModel>()];
    }

    private void LayPicture(string name)
    {
        PictureRenderer picture = new Node(name).Add<PictureRenderer>();
        picture.Sprite = Asset<Sprite>(name, "picture");
        PutBeside(picture.Node);
    }

    /// <summary>Each moment is a separate copy that has run for that time.</summary>
    private void LayMoments(Request request, Func<Node> make)
    {
        float[] moments = request.Moments;
        // All copies reach their moment in the last turn, so a later moment starts earlier. For 0,
        // 0.1 and 0.2 seconds there are 12 frames, and the copies are made in turns 12, 6 and 0.
        // No moment exceeds the largest, so each slot gets its copy.
        int frames = Frames(moments.Max());
        var copies = new Node?[moments.Length];
        for (int frame = 0; frame <= frames; frame++)
        {
            for (int i = 0; i < moments.Length; i++)
                if (frames - frame == Frames(moments[i]))
                    copies[i] = make();
            world.Frame(FrameLength);
        }
        // Placed only now, since the bounds depend on the pose reached, and in the order of the
        // command line. Copies with an Area belong to an interface and stay where they are.
        foreach (Node? copy in copies)
            if (copy?.Area is null)
                PutBeside(copy!);

        // Rounds instead of cutting off, so that a quotient just below 6 still counts as 6 frames.
        static int Frames(float seconds) => (int)MathF.Round(seconds / FrameLength);
    }

    private Node MakeFigure(Request request)
    {
        // Kept inactive until figure and controller are set, so the animator does not start
        // without them.
        var node = new Node(request.Name) { Active = false };
        Animator animator = node.Add<Animator>();
        node.Add<FigureRenderer>().Figure = Asset<Figure>(request.Name, "figure");
        string wanted = request.More.FirstOrDefault() ?? "idle";
        // A clip that can play alone wins over a state of the same name in the figure's
        // controller.
        animator.Controller = animations.Alone(wanted) ?? ControllerOf(request.Name);
        node.Active = true;
        if (animations.Alone(wanted) is not null)
            return node;
        animator.Play(wanted);
        // An unknown state shows only in that the animator is not in it after Play.
        return animator.State == wanted ? node : throw new FormatException($"{request.Name} has no clip or state \"{wanted}\"");
    }

    /// <summary>
    /// Searches the controllers' text for the name in quotes, ignoring case, and takes the first
    /// hit. The quotes keep "Zu" from matching "Zuvek".
    /// </summary>
    private AnimationController ControllerOf(string figure) =>
        animations.Controllers.FirstOrDefault(path => content.ReadText(path + ".controller.json").Contains($"\"{figure}\"", StringComparison.OrdinalIgnoreCase)) is { } path
            ? animations.Controller(path)!
            : throw new FormatException($"no controller in content/animation names the figure \"{figure}\"");

    private Node MakeCopy(Request request)
    {
        Template template = Asset<Template>(request.Name, "template");
        Node canvas = new("canvas") { Active = false };
        canvas.Add<Canvas>();
        canvas.Active = true;
        // Built on a canvas first, because only the finished node tells by its Area whether it
        // belongs there.
        Node node = template.Build(parent: canvas);
        if (node.Area is null)
        {
            // The template is placed in the world, not on a canvas.
            canvas.Destroy();
            node = template.Build();
        }
        foreach (string trigger in request.More)
            node.GetBelow<Animator>()?.Fire(trigger);
        return node;
    }

    /// <summary>Draws a level as in a mission, with the lights on in every room.</summary>
    private void LayLevel(string name, string? hacked)
    {
        Node layout = Asset<Template>("Prefabs/Lvl_Prefabs/New_Levels/" + name, "level").Build();
        foreach (CoverRenderer cover in layout.GetAllBelow<CoverRenderer>())
            cover.On = false;
        // Sets each computer, hidden ones too, so without a name to match none is hacked.
        foreach (SecurityRoom computer in layout.GetAllBelow<SecurityRoom>(hidden: true))
            computer.isHacked = computer.Node.Name == hacked;
        foreach (string fault in LevelCheck.Run(layout))
            Console.WriteLine($"{name}: {fault}");
    }

    private T Asset<T>(string path, string kind) where T : class =>
        world.Resources.Load<T>(path) ?? throw new FormatException($"there is no {kind} \"{path}\" in the content");

    private void PutBeside(Node node)
    {
        if (BoundsOf(node) is not { } bounds)
            return;
        // Moves along x only. With right at 0, a thing from -2 to 2 moves by 2 and the next one
        // starts at 5.
        node.Position += new Vector3(right - bounds.Min.X, 0, 0);
        right += bounds.Size.X + Gap;
    }

    /// <summary>
    /// The smallest box around all renderers at or below the nodes, or null if there are none.
    /// </summary>
    private static Box? BoundsOf(params IEnumerable<Node> nodes)
    {
        Box? whole = null;
        foreach (Renderer renderer in nodes.SelectMany(static n => n.GetAllBelow<Renderer>()))
            whole = whole is { } box ? new(Vector2.Min(box.Min, renderer.Bounds.Min), Vector2.Max(box.Max, renderer.Bounds.Max)) : renderer.Bounds;
        return whole;
    }

    /// <summary>Shows the whole level or one room, with a margin.</summary>
    private void Frame(Camera camera, Request request)
    {
        const float margin = 0.5f, usualZoom = 40, largest = 2400;
        Box? seen = request.Kind == "level" ? RoomOf(request) : BoundsOf(world.FindAll<Renderer>().Select(static r => r.Node));
        if (seen is not { } box)
            return; // an interface fills the picture as it is
        Vector2 room = box.Size + new Vector2(2 * margin);
        // Content of 19 x 9 units becomes 20 x 10 with margins and gets 40 pixels per unit, so 800
        // x 400. At 100 units wide the limit of 2400 pixels lowers the zoom to 24. A zoom from the
        // command line skips this limit.
        float zoom = request.Zoom > 0 ? request.Zoom : MathF.Min(usualZoom, largest / MathF.Max(room.X, room.Y));
        // Without a size the picture follows the zoom; with a size alone the zoom follows the
        // picture, by the tighter side. If both are given, both hold, and the view may cut the
        // content or show more.
        if (request.Size is not { } size)
            world.Screen.Size = size = new(MathF.Ceiling(room.X * zoom), MathF.Ceiling(room.Y * zoom));
        else if (request.Zoom <= 0)
            zoom = MathF.Min(size.X / room.X, size.Y / room.Y);
        // Half the visible height in units: 400 pixels at zoom 40 give 5.
        camera.FlatSize = size.Y / zoom / 2;
        camera.Node.Place = box.Centre;
    }

    /// <summary>
    /// Takes the limits from the level's table, not from what is drawn. Only the first extra
    /// argument counts as a room; without one the whole level is shown.
    /// </summary>
    private Box RoomOf(Request request)
    {
        LevelTable level = Asset<LevelTable>(request.Name, "level");
        LevelThing whole = level.Extents;
        if (request.More is not [var name, ..])
            return new(new(whole.X0, whole.Y0), new(whole.X1, whole.Y1));
        LevelRoom room = level.Rooms.FirstOrDefault(r => r.Id == name)
            ?? throw new FormatException($"{request.Name} has no room \"{name}\", only: {string.Join(", ", level.Rooms.Select(static r => r.Id))}");
        return new(new(room.X0, room.Floor), new(room.X1, room.Top));
    }

    public void Dispose() => world.Dispose();
}
