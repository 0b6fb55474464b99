namespace Velbrand;

/// <summary>Whether permissions are asked for while the game runs, and how often that was done.</summary>
public sealed class AndroidPermissionManager
{
    private const string CounterKey = "PermissionCounter";

    public int PermissionCounter
    {
        get => Preferences.Player.Int(CounterKey);
        set => Preferences.Player.Set(CounterKey, value);
    }

    /// <summary>Computers grant everything from the start.</summary>
    public bool IsRuntimePermissionDevice() => false;
}
