namespace Velbrand;

/// <summary>
/// Stick, taps and aim of the player. Whoever moves the hero by himself, or needs the screen, takes them and gives them back. The player
/// has them while nobody else does.
/// </summary>
internal static class Controls
{
    private static InputController? Input => LevelManager.Instance?.inputController;

    /// <summary>All of them.</summary>
    public static void Take(object holder) => Input?.Take(holder, isAll: true);

    /// <summary>Stick and aim. Taps still count.</summary>
    public static void TakeMoves(object holder) => Input?.Take(holder, isAll: false);

    public static void Give(object holder) => Input?.Give(holder);

    /// <summary>For ends that may come before the holder has taken them, or after he has given them back.</summary>
    public static void LetGo(object holder) => Input?.LetGo(holder);
}
