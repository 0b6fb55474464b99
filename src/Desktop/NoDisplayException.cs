namespace Velbrand.Desktop;

/// <summary>There is no screen to open a window on.</summary>
internal sealed class NoDisplayException()
    : Exception("No display found: the game needs a screen to open its window on. --shot, --play and --frames do without one, see --help.");
