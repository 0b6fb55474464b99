namespace Velbrand;

public delegate void MonoParameterDelegate(string value);

/// <summary>The game's access to the operating system.</summary>
public sealed class NativeHandler
{
    private const string Receiver = "Native", Template = "Prefabs/Ingame_Prefabs/Native";

    public Node? NativeObject;
    public INative currentNative = new DesktopNative();

    public NativeHandler() => Init();

    /// <summary>Raised when a video has ended, was skipped, or does not exist. Subscribe before starting it.</summary>
    [field: ThreadStatic] public static event MonoParameterDelegate? OnVideoFinished;

    /// <summary>Creates the one object that receives all answers.</summary>
    public void Init()
    {
        NativeObject = World.Current.Find(Receiver);
        if (NativeObject is { Gone: false } || World.Current.Resources.Load<Template>(Template) is not { } template)
            return;
        NativeObject = template.Build();
        NativeObject.Name = Receiver;
        NativeCallbackListener listener = NativeObject.GetOrAdd<NativeCallbackListener>();
        listener.OnVideoFinished += HandleOnVideoFinished;
        listener.OnVideoClose += HandleOnVideoSkip;
    }

    /// <param name="callBackObject">"Native".</param>
    /// <param name="title">The text that listeners get at the end.</param>
    /// <param name="url">The file of a video; its name is the code of the video.</param>
    /// <param name="showSkip">The player may skip the video.</param>
    public void PlayVideo(string callBackObject, string title, string url, bool showSkip)
    {
        if (VideoPlayer.Knows(World.Current.Resources, url))
            currentNative.PlayVideo(callBackObject, title, url, showSkip);
        else
            HandleOnVideoFinished(title);
    }

    public void HandleOnVideoFinished(string value)
    {
        ReleaseVideoPlayer("");
        OnVideoFinished?.Invoke(value);
    }

    public void HandleOnVideoSkip(string value) => OnVideoFinished?.Invoke(value);

    public void ReleaseVideoPlayer(string name) => currentNative.ReleaseVideoPlayer(name);

    public string GetCurrentLanguage() => currentNative.GetCurrentLanguage();

    public string GetCurrentBuildVersion() => currentNative.GetCurrentBuildVersion();

    public string _GetCurrentBuildBundleVersion() => currentNative.GetCurrentBuildBundleVersion();
}
