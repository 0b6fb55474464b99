namespace Velbrand.Engine;

/// <summary>The system cannot draw. The message tells the player what it lacks.</summary>
public sealed class NoGraphicsException(Exception cause)
    : Exception($"The game cannot draw on this system{Reason(cause.GetBaseException())}\n{Advice}", cause)
{
    /// <summary>Without a driver the framework stumbles over its own missing parts, which tells nobody anything.</summary>
    private static string Reason(Exception cause) => cause is NullReferenceException ? "." : $": {cause.Message}";

    private static string Advice => OperatingSystem.IsLinux()
        ? "It needs OpenGL. On Debian and Ubuntu: apt install libgl1 libgl1-mesa-dri libegl1"
        : "It needs a graphics driver with OpenGL 3 or later.";
}
