/*
 * Passes a video to the FilmView on the named node and remembers that view for the later release.
 */
namespace Velbrand;

/// <summary>On a computer the game shows its videos itself.</summary>
public sealed class DesktopNative : INative
{
    private FilmView? mediaPlayer;

    public string GetCurrentLanguage() => Device.Locale;

    public string GetCurrentBuildVersion() => Device.AppVersion;

    public string GetCurrentBuildBundleVersion() => Device.AppVersion;

    public void PlayVideo(string name, string title, string url, bool showSkip)
    {
        mediaPlayer = World.Current.Find(name)?.Get<FilmView>();
        mediaPlayer?.Play(title, url, showSkip);
    }

    /// <summary>
    /// The name is ignored: the view last looked up is closed, and without one nothing happens.
    /// </summary>
    public void ReleaseVideoPlayer(string name) => mediaPlayer?.Close();
}
