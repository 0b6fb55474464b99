namespace Velbrand.Engine.Tests;

/// <summary>What one test finds wrong in documents; others run beside it and provoke faults of their own.</summary>
internal sealed class FoundFaults : IDisposable
{
    private readonly int thread = Environment.CurrentManagedThreadId;

    public FoundFaults() => Faults.Found += Hear;

    public List<string> All { get; } = [];

    public void Dispose() => Faults.Found -= Hear;

    private void Hear(string fault)
    {
        if (Environment.CurrentManagedThreadId == thread)
            All.Add(fault);
    }
}
