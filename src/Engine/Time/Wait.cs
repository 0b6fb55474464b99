namespace Velbrand.Engine;

/// <summary>What a routine waits for; a plain number means seconds of game time.</summary>
public readonly struct Wait
{
    internal enum Kind : byte
    {
        Seconds,
        Frame,
        EndOfFrame,
        Done,
    }

    /// <summary>The next frame, also while the game stands still.</summary>
    public static readonly Wait Frame = new(Kind.Frame, 0, null);

    /// <summary>After everything has been drawn.</summary>
    public static readonly Wait EndOfFrame = new(Kind.EndOfFrame, 0, null);

    internal readonly Kind What;
    internal readonly float Length;
    internal readonly IDone? Work;

    private Wait(Kind what, float length, IDone? work) => (What, Length, Work) = (what, length, work);

    /// <summary>Game seconds; 0 still costs a frame.</summary>
    public static implicit operator Wait(float seconds) => new(Kind.Seconds, seconds, null);

    public static implicit operator Wait(Routine routine) => For(routine);

    /// <summary>Until a routine, a load or a request is over.</summary>
    public static Wait For(IDone work) => new(Kind.Done, 0, work);
}

/// <summary>Something that takes time and can be waited for.</summary>
public interface IDone
{
    bool IsDone { get; }
}
