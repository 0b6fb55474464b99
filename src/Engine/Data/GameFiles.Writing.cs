namespace Velbrand.Engine;

// How writes reach the disk: at once, or beside the game.
public sealed partial class GameFiles
{
    /// <summary>The writes of this thread that another one makes, in their order; null = each is made at once.</summary>
    [ThreadStatic] private static Task? writing;

    /// <summary>
    /// What the game has looked for before the folder was there: its drive may be connected later. Null once the folder is known.
    /// </summary>
    private HashSet<string>? missed = [];

    /// <summary>Called before each change on the disk: tests let the power fail there.</summary>
    [field: ThreadStatic]
    internal static Action? Changing { get; set; }

    /// <summary>What was logged: a full disk reports the same with every save.</summary>
    private readonly HashSet<string> refusals = [];

    /// <summary>
    /// From now on no frame waits for the disk, which may be slow or watched by a virus scanner. What is not written yet is read from
    /// memory. <see cref="Finish"/> belongs to the end of the program.
    /// </summary>
    public static void WriteBeside() => writing = Task.CompletedTask;

    /// <summary>Waits until all is on the disk that can be written.</summary>
    public static void Finish()
    {
        writing?.Wait();
        writing = null;
    }

    /// <summary>Waits until the disk has what was saved so far: what is saved next must not overtake it.</summary>
    public static void Settle() => writing?.Wait();

    /// <summary>Something could not be written and would be lost if the program ended now.</summary>
    public bool HasUnsaved
    {
        get
        {
            lock (unsaved)
                return unsaved.Count > 0 && writing is null or { IsCompleted: true };
        }
    }

    /// <summary>Nothing waits for the disk: neither what it has refused nor what is being written.</summary>
    public bool HasSavedAll
    {
        get
        {
            lock (unsaved)
                return unsaved.Count == 0;
        }
    }

    private bool IsUnsaved(string file, out byte[]? bytes)
    {
        lock (unsaved)
            return unsaved.TryGetValue(file, out bytes);
    }

    private void NoteMissed(string file)
    {
        if (missed is null)
            return;
        lock (unsaved)
        {
            if (!Directory.Exists(Root))
                missed?.Add(file);
            else if (missed is { Count: 0 })
                missed = null;
        }
    }

    /// <summary>The folder came after the game had begun without it. What it holds must not be replaced by a game that has never read it.</summary>
    private bool HasComeLate()
    {
        lock (unsaved)
            return missed?.Any(File.Exists) == true;
    }

    /// <summary>Writes all that is not on the disk yet.</summary>
    private void Save()
    {
        if (writing is null)
            WriteUnsaved();
        else
            writing = writing.ContinueWith(_ => WriteUnsaved(), TaskScheduler.Default);
    }

    /// <summary>A file is deleted when others have taken over what it held, so it stays until these are written.</summary>
    private void WriteUnsaved()
    {
        if (HasComeLate())
        {
            Refuse($"{Root} was not there when the game began. Nothing in it is replaced before the next start.");
            return;
        }
        KeyValuePair<string, byte[]?>[] due;
        lock (unsaved)
            due = [.. unsaved];
        bool isRefused = false;
        foreach ((string? file, byte[]? bytes) in due)
        {
            if (bytes is null && isRefused)
                continue;
            if (Try(() => Put(file, bytes)))
                lock (unsaved)
                {
                    // A deletion succeeds without the folder, too.
                    if (bytes is not null)
                        missed = null;
                    // The game may have saved it again meanwhile.
                    if (unsaved.GetValueOrDefault(file) == bytes)
                        unsaved.Remove(file);
                }
            else
                isRefused |= bytes is not null;
        }
    }

    private void Put(string file, byte[]? bytes)
    {
        Changing?.Invoke();
        bool wasUnread;
        lock (unsaved)
            wasUnread = unread.Contains(file);
        if (wasUnread && File.Exists(file))
            SavedFile.Mend(file, bytes);
        else
            SavedFile.Write(file, bytes);
        lock (unsaved)
            unread.Remove(file);
    }

    /// <summary>False when the disk has refused it.</summary>
    private bool Try(Action change)
    {
        try
        {
            change();
            return true;
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            Refuse(fault.Message);
            return false;
        }
    }

    private void Refuse(string reason)
    {
        bool isNew;
        lock (refusals)
            isNew = refusals.Add(reason);
        if (isNew)
            Log.Write(reason);
    }
}
