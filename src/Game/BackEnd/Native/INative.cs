namespace Velbrand;

/// <summary>What only the system can do for the game.</summary>
public interface INative
{
    string GetCurrentLanguage();

    string GetCurrentBuildVersion();

    string GetCurrentBuildBundleVersion();

    /// <param name="name">The object that hears of the end.</param>
    /// <param name="title">What it hears.</param>
    /// <param name="url">The file.</param>
    /// <param name="showSkip">The player may end it himself.</param>
    void PlayVideo(string name, string title, string url, bool showSkip);

    void ReleaseVideoPlayer(string name);
}
