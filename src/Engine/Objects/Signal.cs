namespace Velbrand.Engine;

/// <summary>
/// Something that happens to a widget and that others listen to; documents can bind it as well as code.
/// A listener added twice is called twice, removing takes off one. While it is raised the list stands: who is taken off but not
/// yet reached is still called, who is added waits for the next time.
/// </summary>
public sealed class Signal
{
    private Action? listeners;

    /// <summary>Use a method, not a fresh lambda, where the listener is removed again.</summary>
    public void Add(Action listener) => listeners += listener;

    public void Remove(Action listener) => listeners -= listener;

    internal Delegate[] Listeners => listeners?.GetInvocationList() ?? [];

    public void Clear() => listeners = null;

    public void Raise() => listeners?.Invoke();
}
