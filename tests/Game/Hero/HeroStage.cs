/*
 * Builds the hero from his template on a level floor 200 wide and lets a test steer him through
 * OnMoving, without touches. The constructor fills the manager and the session before it builds
 * him, then runs a few frames. A test lays more ground with Floor, arms him with Carry, moves him
 * with Push and ends the move with LetGo. Time passes only in Push and Wait.
 */
namespace Velbrand.Tests;

/// <summary>The hero as players get him, on floors of the test's own and without a mission around him.</summary>
internal sealed class HeroStage : IDisposable
{
    private readonly PlayerStage player = new();

    public HeroStage()
    {
        BuiltContent.AddTo(World);
        Manager.owDataHolder = OWDataHolder.LoadDataFromResources()!;
        Player.gameSession = new GameSession();
        Player.selectedArmories = [];
        Manager.currentChapterIndex = 3;
        Player.currentLevel = "L3";
        Floor(new(0, 0), 200);
        Hero = World.Resources.Load<Template>("Prefabs/Lvl_Prefabs/Hero")!.Build(new Vector3(0, 0, 11)).Get<PlayerControl>()!;
        Wait(0.1f);
    }

    public PlayerControl Hero { get; }

    public World World => player.World;

    public GameManager Manager => player.Manager;

    public GameSessionHandler Player => player.Player;

    /// <param name="middle">Middle of the upper side.</param>
    /// <param name="slope">Degrees by which the floor rises to the right.</param>
    public Node Floor(Vector2 middle, float width, float slope = 0)
    {
        var floor = new Node("floor") { Layer = Layers.Ground, Place = middle, Angle = slope };
        // The box is 2 high and its centre lies 1 below the node, so the upper side runs through
        // middle.
        BoxCollider box = floor.Add<BoxCollider>();
        (box.Size, box.Offset) = (new(width, 2), new(0, -1));
        return floor;
    }

    /// <summary>
    /// Touching is sent again before each frame, and the push is still on at the end.
    /// </summary>
    public void Push(Vector2 direction, float seconds)
    {
        Hero.OnMoving(Hero.Node.Place, TouchState.Began, default, JoyStickDirection.None);
        for (float passed = 0; passed < seconds - 0.01f; passed += 0.02f)
        {
            Hero.OnMoving(direction, TouchState.Touching, default, InputController.Direction(direction));
            Wait(0.02f);
        }
    }

    public void LetGo() => Hero.OnMoving(default, TouchState.Ended, default, JoyStickDirection.None);

    /// <summary>
    /// Taking 0.01 off keeps rounding from adding a frame: 0.1 s gives five.
    /// </summary>
    public void Wait(float seconds)
    {
        for (float passed = 0f; passed < seconds - 0.01f; passed += 0.02f)
            World.Frame(0.02f);
    }

    public ArmoryModel Carry(string code, int ammo = 0)
    {
        ArmoryModel weapon = Manager.owDataHolder.GetArmory(code)!;
        weapon.ammoCount = ammo;
        Player.selectedArmories.Add(weapon);
        return weapon;
    }

    public void Dispose() => player.Dispose();
}
