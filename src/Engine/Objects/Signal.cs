namespace Velbrand.Engine;

/// <summary>
/// Something that happens to a widget and that others listen to; documents can bind it as well as code.
/// A listener added twice is called twice, and removing takes off one. Changes while the signal is raised count from the next time on.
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
