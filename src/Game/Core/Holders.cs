namespace Velbrand;

/// <summary>
/// The holders of something shared: the player's controls, touches, the time. It is free while nobody holds it, and
/// every holder gives it back exactly once.
/// </summary>
/// <param name="what">Its name, for those who read what went wrong.</param>
internal sealed class Holders(string what)
{
    private readonly List<object> all = [];

    public bool AreNone => all.Count == 0;

    public bool Include(object holder) => all.Contains(holder);

    public void Take(object holder)
    {
        if (!Include(holder))
            all.Add(holder);
    }

    /// <summary>Giving back something that is not held is a bug: in the game it is logged, in tests it fails.</summary>
    public void Give(object holder)
    {
        if (!all.Remove(holder))
            World.Current.Report(holder, new WrongReturnException($"{what} given back by {holder}, but held by {this}"));
    }

    /// <summary>Gives back what the holder may hold. Also safe when it has taken nothing, or has already given it back.</summary>
    public bool LetGo(object holder) => all.Remove(holder);

    /// <returns>Whether there was any holder.</returns>
    public bool Clear()
    {
        bool had = !AreNone;
        all.Clear();
        return had;
    }

    public override string ToString() => AreNone ? "nobody" : string.Join(", ", all);
}

/// <summary>Something was given back by code that did not hold it.</summary>
public sealed class WrongReturnException(string message) : Exception(message);
