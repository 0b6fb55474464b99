namespace Velbrand;

/// <summary>A dialogue that asks the player to do something.</summary>
internal sealed record LessonStep
{
    /// <summary>The dialogue stays on the screen until the player has done it.</summary>
    public bool Waits { get; init; }

    /// <summary>What the player may do after reading it.</summary>
    public Freedom Gives { get; init; }

    public bool GivesTurn => Gives is Freedom.Turn or Freedom.TimedTurn or Freedom.ArmedTurn;

    /// <summary>The line that the player has to read first, counted from 0.</summary>
    public int AfterLine { get; init; }

    /// <summary>Any of these acts completes the step.</summary>
    public Act DoneBy { get; init; }

    [Flags]
    internal enum Act
    {
        None = 0, Leap = 1, Dash = 2, Strike = 4, Kick = 8, Shoot = 16, Any = Leap | Dash | Strike | Kick | Shoot,
    }

    internal enum Freedom
    {
        /// <summary>Nothing changes for the player.</summary>
        None,
        /// <summary>The hero's turn in a fight, without a time limit.</summary>
        Turn,
        /// <summary>The hero's turn, with its time limit.</summary>
        TimedTurn,
        /// <summary>The same, with all weapons to choose from.</summary>
        ArmedTurn,
        /// <summary>Nothing but a change of weapons.</summary>
        Weapon,
        /// <summary>The same, and from now on the hero can shoot.</summary>
        WeaponAndShot,
    }
}
