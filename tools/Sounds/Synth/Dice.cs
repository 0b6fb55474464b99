namespace Velbrand.Sounds;

/// <summary>Random numbers that never change: the seed is a name, not the clock.</summary>
public sealed class Dice
{
    private ulong state;

    public Dice(string name)
    {
        state = 14695981039346656037;
        foreach (char c in name)
            state = (state ^ c) * 1099511628211;
        Next();
    }

    private Dice(ulong seed) { state = seed; Next(); }

    /// <summary>Dice of their own for a part of the work, so that parts can be made in any order.</summary>
    public Dice For(int part) => new(state ^ (ulong)(part + 1) * 0x9E3779B97F4A7C15);

    /// <summary>0 to 1.</summary>
    public double Next()
    {
        ulong z = state += 0x9E3779B97F4A7C15;
        z = (z ^ z >> 30) * 0xBF58476D1CE4E5B9;
        z = (z ^ z >> 27) * 0x94D049BB133111EB;
        return ((z ^ z >> 31) >> 11) * (1.0 / (1L << 53));
    }

    /// <summary>-1 to 1.</summary>
    public double Spread() => Next() * 2 - 1;

    /// <summary>Mostly near 0, now and then beyond -1 or 1.</summary>
    public double Bell() => (Next() + Next() + Next() + Next() - 2) * 1.7;
}
