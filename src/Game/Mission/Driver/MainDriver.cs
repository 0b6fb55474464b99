namespace Velbrand;

/// <summary>
/// Runs a mission on its interface: its start, films, countdowns, banners and counters. Everybody in the mission reaches it through
/// the level manager.
/// </summary>
public sealed partial class MainDriver : Component
{
    public Canvas canvas = null!;
    public Camera? mainCamera, videoCamera, arCamera;

    /// <summary>The hero, from the moment the level stands.</summary>
    public PlayerControl? player;
}
