/*
 * Starts a mission and hands out its hero, free to move and with his armour off, so that hits do
 * not depend on chance. The constructor must play the level before it can read the hero from the
 * mission. Tests build colliders at Site, place the hero with Put and steer him with a push, while
 * time advances only through the waits.
 */
namespace Velbrand.Tests;

/// <summary>The hero of a mission with a stick in his hand, and empty space far from the level to build in.</summary>
internal sealed class PropStage : IDisposable
{
    public static readonly Vector2 Site = new(3000, 500);

    private readonly MissionStage stage = new();

    public PropStage(string layout = "Level1", int chapter = 1)
    {
        stage.Play(layout, chapter);
        Hero = stage.Mission.playerController!;
        stage.ReleaseHero();
        // With armour he may evade any hit, by chance.
        Mission.mainDriver!.playerArmor?.Active = false;
    }

    public PlayerControl Hero { get; }

    public LevelManager Mission => stage.Mission;

    public World World => stage.World;

    public GameSessionHandler Player => stage.Player;

    public void Dispose() => stage.Dispose();

    public void Wait(float seconds) => stage.Wait(seconds);

    /// <summary>
    /// The wait gives the world time to notice his new place, such as the triggers he now stands
    /// in, before the caller checks anything.
    /// </summary>
    public void Put(Vector2 place)
    {
        Hero.Node.Place = place;
        Wait(0.2f);
    }

    /// <summary>A floor 2 thick.</summary>
    public static BoxCollider Floor(Vector2 top, float width) => Box(top - new Vector2(0, 1), new Vector2(width, 2), Layers.Ground);

    /// <summary>
    /// The node's place is the centre of the box, so Floor passes a point 1 below the wanted top.
    /// </summary>
    public static BoxCollider Box(Vector2 centre, Vector2 size, Layer layer)
    {
        var box = new Node("built") { Layer = layer, Place = centre }.Add<BoxCollider>();
        box.Size = size;
        return box;
    }

    public void PushStick(JoyStickDirection way, float seconds) => stage.PushStick(way, seconds);

    /// <summary>Holds the stick; everybody who listens to it has to be named.</summary>
    public void Push(JoyStickDirection way, float seconds, params Action<Vector2, TouchState, Vector2, JoyStickDirection>[] others)
    {
        Vector2 direction = way switch
        {
            JoyStickDirection.Left => -Vector2.UnitX,
            JoyStickDirection.Right => Vector2.UnitX,
            JoyStickDirection.Up => Vector2.UnitY,
            _ => -Vector2.UnitY,
        };
        Tell(Vector2.Zero, TouchState.Began, JoyStickDirection.None);
        // One call for each 0.02 s: 0.1 s gives about 5 touches between the beginning and the end.
        for (var passed = 0f; passed < seconds; passed += 0.02f)
            Tell(direction, TouchState.Touching, way);
        Tell(Vector2.Zero, TouchState.Ended, JoyStickDirection.None);

        // Passes one state of the stick to the hero first and then to the others, and lets one
        // step of time go by, so each state gets its own moment.
        void Tell(Vector2 at, TouchState state, JoyStickDirection to)
        {
            Hero.OnMoving(at, state, Vector2.Zero, to);
            foreach (var other in others)
                other(at, state, Vector2.Zero, to);
            Wait(0.02f);
        }
    }
}
