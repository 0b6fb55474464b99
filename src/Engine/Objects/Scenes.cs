namespace Velbrand.Engine;

/// <summary>Objects that come and go together.</summary>
public sealed class Scene(string name)
{
    public string Name { get; } = name;

    internal List<Node> Roots { get; } = [];
}

/// <summary>The scenes that are open. Documents describe them; persistent objects survive every change.</summary>
public sealed class Scenes
{
    private readonly World world;
    private readonly List<Scene> open = [];
    private readonly List<SceneLoad> loads = [];

    internal Scenes(World world)
    {
        this.world = world;
        Active = new("");
        open.Add(Active);
    }

    public Scene Active { get; private set; }

    /// <summary>Finds the document of a scene; null: there is none. May run on another thread.</summary>
    public Func<string, Template?> Source { get; set; } = static _ => null;

    /// <summary>Background loads are read within the call: for runs in which the frames do not wait for real time.</summary>
    public bool LoadsAtOnce { get; set; }

    /// <summary>Old scene, new scene: raised after all creation calls and before the first frame.</summary>
    public event Action<Scene?, Scene>? ActiveChanged;

    internal Scene Persistent { get; } = new("Persistent");

    internal Scene ForNewNodes => Active;

    internal IEnumerable<Scene> AllOpen => [Persistent, .. open];

    /// <summary>Replaces all open scenes at once. Answers false, and changes nothing, when there is no such scene.</summary>
    public bool Load(string name)
    {
        if (Source(name) is not { } blueprint)
        {
            Log.Write($"there is no scene \"{name}\"");
            return false;
        }
        Replace(name, blueprint);
        return true;
    }

    /// <summary>Reads a scene beside the frames and replaces the open ones when it is allowed to.</summary>
    /// <param name="add">Keep the open scenes and add this one.</param>
    public SceneLoad LoadInBackground(string name, bool add = false)
    {
        var load = new SceneLoad(name, add, Source);
        loads.Add(load);
        if (LoadsAtOnce)
            load.Wait();
        return load;
    }

    internal void Advance()
    {
        for (int i = 0; i < loads.Count; i++)
        {
            SceneLoad load = loads[i];
            if (!load.IsReady || !load.AllowActivation)
                continue;
            loads.RemoveAt(i--);
            if (load.Template is not { } blueprint)
                Log.Write($"there is no scene \"{load.Name}\"");
            else if (load.Adds)
                Open(load.Name, blueprint);
            else
                Replace(load.Name, blueprint);
            load.Finish();
        }
    }

    private void Replace(string name, Template blueprint)
    {
        Scene old = Active;
        CloseOpen();
        Active = Open(name, blueprint);
        ActiveChanged?.Invoke(old, Active);
    }

    private Scene Open(string name, Template blueprint)
    {
        var scene = new Scene(name);
        open.Add(scene);
        Scene before = Active;
        Active = scene;
        blueprint.BuildAll(world);
        if (open.Count > 1)
            Active = before;
        return scene;
    }

    private void CloseOpen()
    {
        foreach (Scene scene in open.ToArray())
            Close(scene);
        open.Clear();
    }

    private static void Close(Scene scene)
    {
        while (scene.Roots.Count > 0)
            scene.Roots[^1].Remove();
    }

    internal void CloseAll()
    {
        CloseOpen();
        Close(Persistent);
    }
}

/// <summary>A scene on its way.</summary>
public sealed class SceneLoad : IDone
{
    private readonly Task<Template?> reading;

    internal SceneLoad(string name, bool adds, Func<string, Template?> source)
    {
        (Name, Adds) = (name, adds);
        reading = Task.Run(() => source(name));
    }

    public string Name { get; }

    public bool AllowActivation { get; set; } = true;

    public bool IsDone { get; private set; }

    /// <summary>Stands at 0.9 until activation is allowed.</summary>
    public float Progress => IsDone ? 1 : IsReady ? 0.9f : 0.3f;

    internal bool Adds { get; }

    internal bool IsReady => reading.IsCompleted;

    internal Template? Template
    {
        get
        {
            if (reading.Exception is { } fault)
                Log.Write($"the scene \"{Name}\" cannot be read: {fault.InnerException}");
            return reading.IsCompletedSuccessfully ? reading.Result : null;
        }
    }

    /// <summary>A fault is reported when the scene is requested.</summary>
    internal void Wait() => ((IAsyncResult)reading).AsyncWaitHandle.WaitOne();

    internal void Finish() => IsDone = true;
}
