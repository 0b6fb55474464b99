namespace Velbrand;

/// <summary>What a deed allows: what the hero may begin, and what may be done to him.</summary>
[Flags]
internal enum Allows
{
    Nothing = 0,

    /// <summary>The stick moves the hero, and doors, lifts and crates respond to him.</summary>
    Stick = 1 << 0,
    /// <summary>A leap or a dash may be aimed.</summary>
    Aim = 1 << 1,
    /// <summary>Things and guards show their icons to the hero.</summary>
    Offers = 1 << 2,
    Strike = 1 << 3,
    Shoot = 1 << 4,
    Throw = 1 << 5,
    Glasses = 1 << 6,

    /// <summary>A ledge or a wall may catch the hero.</summary>
    Catch = 1 << 7,
    /// <summary>A shot makes the hero stagger.</summary>
    Stagger = 1 << 8,
    /// <summary>A blow throws the hero down.</summary>
    KnockDown = 1 << 9,
    /// <summary>A dog may leap at the hero.</summary>
    Bite = 1 << 10,
    /// <summary>Enemies may aim at the hero even without floor under his feet.</summary>
    AimAtHim = 1 << 11,

    /// <summary>The hero's turn in a fight may begin: his last action is over.</summary>
    Turn = 1 << 12,

    Everything = Stick | Aim | Offers | Strike | Shoot | Throw | Glasses | Catch | Stagger | KnockDown | Bite | Turn,
}
