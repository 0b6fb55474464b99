/*
 * Turns the calls that FilmView makes on the same node into events; NativeHandler subscribes to
 * both and passes the video's title on to its own listeners.
 */
namespace Velbrand;

/// <summary>Receives the operating system's answers.</summary>
public sealed class NativeCallbackListener : Component
{
    public delegate void OnVideoWatchFinished(string value);

    public delegate void OnVideoWatchSkip(string value);

    public event OnVideoWatchFinished? OnVideoFinished;

    public event OnVideoWatchSkip? OnVideoClose;

    public override void FirstFrame() => Node.Persist();

    public void onVideoFinish(string value) => OnVideoFinished?.Invoke(value);

    public void onVideoClose(string value) => OnVideoClose?.Invoke(value);
}
