/*
 * Gives physics tests a world with fixed rules on which layers push and which only notice each
 * other, and records contacts as lines of text. Solid, Zone and Runner build nodes with colliders;
 * Logged puts a Listener on a node, which passes touch calls on to Log. Step advances the world
 * and returns what was heard. The static helpers name no world, so a stage has to be made before
 * they are called.
 */
namespace Velbrand.Engine.Tests;

/// <summary>A stage with short ways to add colliders, and a log of their contacts.</summary>
internal sealed class PhysicsStage : IDisposable
{
    public static readonly Layer Ground = Layer.Named("Ground"), Hero = Layer.Named("Hero"), Enemy = Layer.Named("Enemy"),
        Trigger = Layer.Named("Trigger"), Room = Layer.Named("Room"), HitBox = Layer.Named("HitBox"),
        Bullet = Layer.Named("HeroBullet"), Weapon = Layer.Named("Weapon");

    public PhysicsStage()
    {
        // The pairs belong to this world, so they are set here, before a collider exists. Push is
        // for layers that are solid to each other, Notice for those that only report their
        // contact.
        LayerPairs pairs = World.Physics.Pairs;
        pairs.Push(Ground, Ground | Hero | Weapon | Bullet);
        pairs.Push(Layer.Default, Hero | Bullet);
        pairs.Notice(Trigger, Hero | Enemy | Ground);
        pairs.Notice(Room, Hero | Enemy);
        pairs.Notice(Enemy, Hero | Weapon | Bullet);
        pairs.Notice(HitBox, Bullet);
    }

    public World World { get; } = new();

    public List<string> Log { get; } = [];

    public static Node Node(string name, Layer layer, Vector2 place = default, Node? parent = null) =>
        new(name, parent) { Layer = layer, Place = place };

    public static BoxCollider Solid(Layer layer, Vector2 centre, Vector2 size, string name = "")
    {
        BoxCollider box = Node(name, layer, centre).Add<BoxCollider>();
        box.Size = size;
        return box;
    }

    public BoxCollider Zone(string name, Vector2 centre, Vector2 size, Layer? layer = null)
    {
        BoxCollider box = Solid(layer ?? Trigger, centre, size, name);
        box.Trigger = true;
        return Logged(box);
    }

    /// <summary>A body with the hero's size that moves like him.</summary>
    public static Body Runner(Vector2 place, float gravityScale = 12, bool capsule = false)
    {
        Node node = Node("hero", Hero, place);
        if (capsule)
            node.Add<CapsuleCollider>().Size = new(2.5f, 6);
        else
            node.Add<BoxCollider>().Size = new(2.5f, 6);
        Body body = node.Add<Body>();
        (body.GravityScale, body.Frozen) = (gravityScale, Axes.Rotation);
        return body;
    }

    /// <summary>From now on the log names what happened, the listener and the other side.</summary>
    public T Logged<T>(T collider) where T : Collider
    {
        // An entry reads like "begin exit-hero", with the listener's own side first; " solid"
        // follows when the contact is a solid one.
        Listen(collider.Node, (phase, contact) =>
            Log.Add($"{phase} {contact.Own.Node.Name}-{contact.Other.Node.Name}{(contact.Solid ? " solid" : "")}"));
        return collider;
    }

    public static void Listen(Node node, Action<string, Contact> heard) => node.Add<Listener>().Heard = heard;

    /// <summary>The contacts reported during one step.</summary>
    public string[] Step()
    {
        // Clearing first leaves only this step's contacts, and the copy keeps them when the next
        // Step clears the log.
        Log.Clear();
        World.Frame(Clock.Step);
        return [.. Log];
    }

    /// <summary>
    /// Unlike Step it leaves the log to grow; eachStep runs after the step and so sees its result.
    /// </summary>
    public void Steps(int count, Action? eachStep = null)
    {
        for (int i = 0; i < count; i++)
        {
            World.Frame(Clock.Step);
            eachStep?.Invoke();
        }
    }

    public void Dispose() => World.Dispose();
}

/// <summary>Passes on the contacts of its object.</summary>
internal sealed class Listener : Component
{
    /// <summary>
    /// Does nothing until Listen sets it, so a touch before that is ignored.
    /// </summary>
    public Action<string, Contact> Heard { get; set; } = static (_, _) => { };

    public override void TouchBegan(in Contact contact) => Heard("begin", contact);

    public override void TouchStayed(in Contact contact) => Heard("stay", contact);

    public override void TouchEnded(in Contact contact) => Heard("end", contact);
}
