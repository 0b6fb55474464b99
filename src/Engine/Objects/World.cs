namespace Velbrand.Engine;

/// <summary>
/// A running game: its clock, scenes, objects and all that moves them. <see cref="Frame"/> lets one frame pass.
/// </summary>
public sealed partial class World : IDisposable
{
    [ThreadStatic] private static World? current;

    private long numbers;

    public World()
    {
        current = this;
        (steps, frames, lateFrames) = (new(this), new(this), new(this));
        Delays = new(this);
        Scenes = new(this);
        Physics = new(this);
        Tweens = new(this);
        Animators = new(this);
        Screen = new(this);
        Interface = new(this);
    }

    /// <summary>The world that runs on this thread.</summary>
    public static World Current => current ?? throw new InvalidOperationException("no world runs on this thread");

    public Clock Time { get; } = new();

    public Scenes Scenes { get; }

    public PhysicsSpace Physics { get; }

    public Tweens Tweens { get; }

    /// <summary>The fingers on the screen.</summary>
    public Touches Touches { get; } = new();

    public Keys Keys { get; } = new();

    /// <summary>The cameras, and all that they can see.</summary>
    public Screen Screen { get; }

    public Interface Interface { get; }

    public Resources Resources { get; } = new();

    /// <summary>Random numbers are the same in every run, unless another generator is set.</summary>
    public Random Random { get; set; } = new(1);

    internal Delays Delays { get; }

    internal Animators Animators { get; }

    internal long NextNumber() => ++numbers;

    /// <summary>The first visible object of that exact name in all open scenes.</summary>
    public Node? Find(string name)
    {
        Node? found = null;
        foreach (Scene scene in Scenes.AllOpen)
            foreach (Node root in scene.Roots)
                root.CollectNamed(name, ref found);
        return found;
    }

    /// <summary>The first component of a type in all open scenes.</summary>
    public T? FindFirst<T>(bool hidden = false) where T : class
    {
        foreach (Scene scene in Scenes.AllOpen)
            foreach (Node root in scene.Roots)
                if (root.GetBelow<T>(hidden) is { } found)
                    return found;
        return null;
    }

    /// <summary>All components of a type in all open scenes, in a stable order.</summary>
    public List<T> FindAll<T>(bool hidden = false) where T : class
    {
        List<T> found = [];
        foreach (Scene scene in Scenes.AllOpen)
            foreach (Node root in scene.Roots)
                root.Collect(found, hidden);
        return found;
    }

    /// <summary>Tells every visible component something, and ends the world after a quit.</summary>
    public void Tell(Notice notice)
    {
        foreach (Component component in FindAll<Component>())
            Guard(component, () => component.Noticed(notice));
    }

    /// <summary>The game asks to quit; the frame loop checks this.</summary>
    public bool WantsToQuit { get; private set; }

    public void Quit() => WantsToQuit = true;

    /// <summary>Quit notice, then disabled and destroyed for all.</summary>
    public void Dispose()
    {
        if (current == this || current is null)
        {
            current = this;
            Tell(Notice.Quitting);
            Scenes.CloseAll();
            current = null;
        }
    }

    /// <summary>Faults of game code are reported and the game goes on; those of the machine are not.</summary>
    internal static bool IsReportable(Exception fault) => fault is not (OutOfMemoryException or FaultOfTest);

    internal void Guard(Component component, Action<Component> call)
    {
        try
        {
            call(component);
        }
        catch (Exception fault) when (IsReportable(fault))
        {
            Report(component, fault);
        }
    }

    internal void Guard(Component component, Action call)
    {
        try
        {
            call();
        }
        catch (Exception fault) when (IsReportable(fault))
        {
            Report(component, fault);
        }
    }

    /// <summary>Raised for every fault that game code let through, after it was logged.</summary>
    public event Action<Exception>? Faulted;

    /// <summary>For faults that the game notices itself, and goes on.</summary>
    public void Report(object where, Exception fault)
    {
        Log.Write($"{where}: {fault}");
        Faulted?.Invoke(fault);
    }
}

/// <summary>Thrown by tests that must stop the frame they run in.</summary>
public sealed class FaultOfTest(string message) : Exception(message);
