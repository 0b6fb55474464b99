namespace Velbrand;

/// <summary>Whether the game asks for permissions while it runs, and how often it has done so.</summary>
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
