namespace Velbrand.Engine;

/// <summary>The document that says which clip follows which trigger. All animators that play it share it.</summary>
public sealed class AnimationController
{
    internal const string Stay = "stay";

    private readonly Dictionary<string, int> floats;

    /// <param name="name">Its path: "animation/door".</param>
    /// <param name="floats">Floats and bools with their numbers.</param>
    /// <param name="live">The floats that are read at every step; the others only when their state is entered.</param>
    internal AnimationController(string name, AnimationState home, IReadOnlyDictionary<string, AnimationState> states,
        (string Name, int Float, AnimationState State)[] bools, Dictionary<string, int> floats, IReadOnlySet<string> live)
    {
        (Name, Home, States, Bools, this.floats) = (name, home, states, bools, floats);
        Live = [.. floats.Keys.Select(live.Contains)];
    }

    public string Name { get; }

    /// <summary>The state without orders.</summary>
    internal AnimationState Home { get; }

    internal IReadOnlyDictionary<string, AnimationState> States { get; }

    /// <summary>While one is on, its state is home; the first one wins.</summary>
    internal (string Name, int Float, AnimationState State)[] Bools { get; }

    /// <summary>By number of the float.</summary>
    internal bool[] Live { get; }

    internal IEnumerable<string> FloatNames => floats.Keys;

    internal IEnumerable<ClipChoice> Clips => States.Values.SelectMany(static s => s.What.Leaves);

    /// <summary>The number of a float or bool; -1 = no state asks for it.</summary>
    internal int Float(string name) => floats.TryGetValue(name, out int number) ? number : -1;
}
