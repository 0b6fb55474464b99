namespace Velbrand;

/// <summary>Stick, taps and aim of the player. Whoever moves the hero by himself takes them, and gives them back: the last word counts.</summary>
internal static class Controls
{
    public static void Take() => LevelManager.Instance?.inputController.IsEnabled = false;

    public static void Give() => LevelManager.Instance?.inputController.IsEnabled = true;
}
