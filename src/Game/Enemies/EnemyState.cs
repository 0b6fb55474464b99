namespace Velbrand;

/// <summary>What a guard is doing.</summary>
public enum EnemyState
{
    None = 0,
    /// <summary>Walks his patrol, or stands if that is his way.</summary>
    NormalWalk = 1,
    /// <summary>A pause on his patrol.</summary>
    Patrol = 2,
    FallDown = 3,
    /// <summary>Has noticed the hero and looks closer.</summary>
    Aware = 4,
    /// <summary>Goes after the hero.</summary>
    Alert = 5,
    Suspected = 6,
    /// <summary>Searches around the place where the hero was.</summary>
    Search = 7,
    /// <summary>The last seconds of a search, looking around.</summary>
    SearchAware = 8,
    /// <summary>Alarmed by an attack or a body.</summary>
    ForceAlert = 9,
    /// <summary>Walks to where he can shoot, or out of a comrade's way.</summary>
    ForceMove = 10,
    /// <summary>Walks to a mine that lures him.</summary>
    CufflinkForceMove = 11,
    /// <summary>Asleep from a dart.</summary>
    Collapse = 12,
    /// <summary>A dog runs at the hero.</summary>
    Attack = 13,
    Jump = 14,
    Bark = 15,
    /// <summary>The boss jumps or dashes.</summary>
    MidAirJump = 16,
    Death = 17,
}
