namespace Velbrand;

/// <summary>A dialogue that asks the player to do something.</summary>
internal sealed record LessonStep
{
    /// <summary>It stays on the screen until he has done it.</summary>
    public bool Waits { get; init; }

    /// <summary>What he may do once he has read it.</summary>
    public Freedom Gives { get; init; }

    public bool GivesTurn => Gives is Freedom.Turn or Freedom.TimedTurn or Freedom.ArmedTurn;

    /// <summary>The line that he has to read first, counted from 0.</summary>
    public int AfterLine { get; init; }

    /// <summary>He has done what it asks when he does one of these.</summary>
    public Act DoneBy { get; init; }

    [Flags]
    internal enum Act
    {
        None = 0, Leap = 1, Dash = 2, Strike = 4, Kick = 8, Shoot = 16,
    }

    internal enum Freedom
    {
        /// <summary>He goes on as before.</summary>
        None,
        /// <summary>His turn in a fight, for as long as he likes.</summary>
        Turn,
        /// <summary>His turn, and his time runs.</summary>
        TimedTurn,
        /// <summary>The same, with all his weapons before him.</summary>
        ArmedTurn,
        /// <summary>Nothing but taking another weapon.</summary>
        Weapon,
        /// <summary>The same; and from now on he can shoot.</summary>
        WeaponAndShot,
    }
}
