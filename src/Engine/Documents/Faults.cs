namespace Velbrand.Engine;

/// <summary>What is wrong in documents: which file, where in it, and what was expected. The rest still loads.</summary>
public static class Faults
{
    /// <summary>Told about every fault, after it was logged; checks and tests collect them.</summary>
    public static event Action<string>? Found;

    public static void Report(string document, string place, string fault)
    {
        string line = place.Length == 0 ? $"{document}: {fault}" : $"{document}, {place}: {fault}";
        Log.Write(line);
        Found?.Invoke(line);
    }
}
