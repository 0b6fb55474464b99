namespace Velbrand;

public delegate void OnBootStrapOperationsDidComplete();

/// <summary>Makes sure at every launch that the player's folder contains the files that the game needs there.</summary>
public sealed class Bootstrap
{
    private const string StreamingFiles = "StreamingFiles/";
    // The only version whose base builder left unusable sessions, which are replaced.
    private const string OldBaseVersion = "0.9.26";
    private const int LastLevelWithNativePlayer = 20;
    private const float TabletShape = 1.33f;
    private const float TabletShapeTolerance = 0.1f;
    private const float TabletInches = 6.5f;

    private static readonly string[] TutorialFiles = ["Steps", "BaseBuilderStepsv1", "LevelMapSteps"];

    private static readonly string[] CutScenes =
    [
        "Level1Intro", "L2_1", "L3_1", "L5_1", "L5_2", "L6_1", "L6_2", "L7_1", "L8_1", "L8_2", "L9_1", "L10_1", "L10_2", "L10_3", "L10_4",
    ];

    public OnBootStrapOperationsDidComplete? OnBootStrapDidCOmplete;
    /// <summary>Videos still to copy into "StreamingFiles/".</summary>
    public List<string> docPathFileNamesToCopy = [];

    /// <summary>The platform's level of services: the three characters behind the first "-" of its description.</summary>
    public static int ApiLevel(string systemDescription)
    {
        int start = systemDescription.IndexOf('-') + 1;
        return start > 0 && start + 3 <= systemDescription.Length ? Invariant.Int(systemDescription.Substring(start, 3)) : 0;
    }

    /// <summary>Whether the screen is that of a tablet, which gets the taller intro.</summary>
    public static bool IsTablet(GameManager manager)
    {
        Vector2 screen = manager.World.Screen.Size;
        return MathF.Abs(screen.X / screen.Y - TabletShape) <= TabletShapeTolerance && manager.DeviceDiagonalSizeInInches() > TabletInches;
    }

    public void InitProcess(OnBootStrapOperationsDidComplete callback)
    {
        OnBootStrapDidCOmplete = callback;
        MoveFilesToPersistantPath();
    }

    public void MoveFilesToPersistantPath()
    {
        MoveBasicFilesToDocPath();
        MoveVideoFilesToDocPath();
        GameManager.Instance.StartRoutine(StreamAllFiles());
    }

    /// <summary>The delivered session, base and tutorial steps, each where it is missing.</summary>
    public void MoveBasicFilesToDocPath()
    {
        if (GameFiles.Persistent.Exists(SavedFiles.OwnSession))
        {
            ResetTutorial();
            if (!GameFiles.Persistent.Exists(SavedFiles.OwnOtherBase))
                MoveAllPropsToInventory();
        }
        else
        {
            WriteDefaultSession();
            GameSession.RestoreOfflineCopy();
        }
        foreach (string name in TutorialFiles)
        {
            if (!GameFiles.Persistent.Exists($"Tutorial/{name}.json"))
                Write($"Tutorial/{name}.json", $"DataFiles/Tutorial/{name}");
        }
    }

    /// <summary>Lists the videos that external video players need as files.</summary>
    public void MoveVideoFilesToDocPath()
    {
        List(IsTablet(GameManager.Instance) ? "VBIntroHd.mp4" : "VBIntro.mp4");
        if (ApiLevel(Device.SystemDescription) > LastLevelWithNativePlayer)
            return;
        foreach (string name in CutScenes)
            List(name + ".mp4");
    }

    public void MovePrivacyPolicyFileToDocPath()
    {
        if (!GameFiles.Persistent.Exists("Privacy/Privacy.html"))
            docPathFileNamesToCopy.Add("Privacy/Privacy.html");
    }

    /// <summary>Copies the listed videos one by one in the background. Only a complete copy becomes a file.</summary>
    public IEnumerator<Wait> StreamAllFiles()
    {
        foreach (string name in docPathFileNamesToCopy)
        {
            if (GameFiles.Persistent.Exists(StreamingFiles + name))
                continue;
            var film = WebRequest.Get(new Uri(GameFiles.Streaming.Resolve(name)).AbsoluteUri);
            yield return Wait.For(film);
            if (film.Error.Length == 0 && film.Bytes.Length > 0)
                GameFiles.Persistent.WriteBytes(StreamingFiles + name, film.Bytes);
            else
                Log.Write($"{name} cannot be copied: {film.Error}");
        }
        OnBootStrapDidCOmplete?.Invoke();
    }

    public void ResetTutorial()
    {
        var user = UserInfo.LoadFromFile();
        if (IsBaseBuilt() || user.gameVersion != OldBaseVersion)
            return;
        user.gameVersion = Device.AppVersion;
        UserInfo.SaveToFile(user);
        WriteDefaultSession();
    }

    public void MoveAllPropsToInventory()
    {
        if (!IsBaseBuilt())
            WriteDefaultSession();
    }

    private static bool IsBaseBuilt() => GameConstants.SKIP_TUTORIAL || GameSession.LoadFromFile().IsBaseBuilt;

    private static void WriteDefaultSession()
    {
        Write(SavedFiles.OwnBase, "DataFiles/DefaultSession/BaseSession1");
        Write(SavedFiles.OwnOtherBase, "DataFiles/DefaultSession/BaseSession1");
        // The session is the mark of a finished copy, so it comes last.
        Write(SavedFiles.OwnSession, "DataFiles/DefaultSession/GameSession");
    }

    private static void Write(string path, string document)
    {
        if (World.Current.Resources.Load<string>(document) is { } text)
            GameFiles.Persistent.WriteText(path, text);
        else
            Log.Write($"{document} was not delivered with the game");
    }

    private void List(string name)
    {
        if (GameFiles.Streaming.Exists(name) && !GameFiles.Persistent.Exists(StreamingFiles + name))
            docPathFileNamesToCopy.Add(name);
    }
}
