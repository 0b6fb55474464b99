namespace Velbrand.Engine;

/// <summary>
/// The layer of an object, or several of them as a mask. Names belong to the game; each gets a bit of its own when it is first used.
/// </summary>
public readonly record struct Layer(uint Bits)
{
    private static readonly List<string> names = ["Default"];

    public static readonly Layer None = new(0), Default = new(1), Everything = new(uint.MaxValue);

    public static Layer Named(string name)
    {
        lock (names)
        {
            int index = names.IndexOf(name);
            if (index < 0)
            {
                if (names.Count == 32)
                    throw new InvalidOperationException($"there are 32 layers already, \"{name}\" finds no place");
                names.Add(name);
                index = names.Count - 1;
            }
            return new(1u << index);
        }
    }

    /// <summary>Whether a layer of that name exists, so that documents can report a misspelled one.</summary>
    public static bool Knows(string name)
    {
        lock (names)
            return names.Contains(name);
    }

    public static Layer operator |(Layer one, Layer other) => new(one.Bits | other.Bits);

    public bool Meets(Layer other) => (Bits & other.Bits) != 0;

    /// <summary>The number of a single layer, 0 to 31.</summary>
    internal int Index => BitOperations.TrailingZeroCount(Bits);

    public override string ToString()
    {
        uint bits = Bits;
        lock (names)
            return bits == uint.MaxValue ? "everything" : string.Join(" + ", names.Where((_, i) => (bits & 1u << i) != 0));
    }
}
