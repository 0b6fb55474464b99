namespace Velbrand;

/// <summary>
/// The player's stick, taps and aim. Code that moves the hero itself, or needs the screen, takes them and gives them back. The player has them
/// while nothing else does.
/// </summary>
internal static class Controls
{
    private static InputController? Input => LevelManager.Instance?.inputController;

    /// <summary>Takes all controls.</summary>
    public static void Take(object holder) => Input?.Take(holder, isAll: true);

    /// <summary>Takes stick and aim. Taps still count.</summary>
    public static void TakeMoves(object holder) => Input?.Take(holder, isAll: false);

    public static void Give(object holder) => Input?.Give(holder);

    /// <summary>Also safe before the holder has taken the controls, or after he has given them back.</summary>
    public static void LetGo(object holder) => Input?.LetGo(holder);
}
