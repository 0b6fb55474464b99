using System.Runtime.InteropServices;

namespace Velbrand.Engine;

/// <summary>
/// The keys that games ask for, by the number that the system gives their place. Letters mean their places on an
/// American keyboard, whatever is printed there.
/// </summary>
public enum Key
{
    A = 4,
    D = 7,
    E = 8,
    G = 10,
    S = 22,
    W = 26,
    One = 30,
    Two,
    Three,
    Four,
    Five,
    Six,
    Seven,
    Eight,
    Enter = 40,
    Space = 44,
    Right = 79,
    Left = 80,
    Down = 81,
    Up = 82,
    NumpadEnter = 88,
}

/// <summary>
/// The keys that are held as of this frame. They may be set at any time: a key shows as held for a frame at least,
/// however quickly it was released.
/// </summary>
public sealed class Keys
{
    private readonly List<(Key Key, bool IsDown)> pending = [];
    private readonly List<Key> held = [];
    /// <summary>How many of them were held before this frame.</summary>
    private int known;

    /// <summary>In the order in which they went down.</summary>
    public ReadOnlySpan<Key> Held => CollectionsMarshal.AsSpan(held);

    /// <summary>Those that went down in this frame.</summary>
    public ReadOnlySpan<Key> WentDown => Held[known..];

    /// <summary>Whether the player uses a keyboard.</summary>
    public bool WereUsed { get; private set; }

    /// <summary>What the player reads on a key.</summary>
    public static string PrintedOn(Key key) =>
        Marshal.PtrToStringUTF8(Sdl.GetKeyName(Sdl.GetKeyFromScancode((int)key))) is { Length: > 0 } name ? name : key.ToString();

    /// <summary>Keys that no game asks for are left to others.</summary>
    public void Press(Key key)
    {
        if (Enum.IsDefined(key))
            pending.Add((key, true));
    }

    public void Release(Key key) => pending.Add((key, false));

    /// <summary>Takes over what has happened since the last frame.</summary>
    internal void Update()
    {
        known = held.Count;
        int taken = 0;
        for (; taken < pending.Count; taken++)
        {
            (Key key, bool isDown) = pending[taken];
            int at = held.IndexOf(key);
            if (isDown && at < 0)
                held.Add(key);
            else if (!isDown && at >= known)
                break;
            else if (!isDown && at >= 0)
            {
                held.RemoveAt(at);
                known--;
            }
        }
        pending.RemoveRange(0, taken);
        WereUsed |= held.Count > 0;
    }
}
