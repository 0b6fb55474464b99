namespace Velbrand;

/// <summary>Things that only the operating system can do for the game.</summary>
public interface INative
{
    string GetCurrentLanguage();

    string GetCurrentBuildVersion();

    string GetCurrentBuildBundleVersion();

    /// <param name="name">The object that is told when the video ends.</param>
    /// <param name="title">The text that it is told.</param>
    /// <param name="url">The video's file.</param>
    /// <param name="showSkip">The player may skip the video.</param>
    void PlayVideo(string name, string title, string url, bool showSkip);

    void ReleaseVideoPlayer(string name);
}
