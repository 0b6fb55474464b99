namespace Velbrand;

/// <summary>What a deed leaves open: what the hero may begin, and what may be done to him.</summary>
[Flags]
internal enum Allows
{
    Nothing = 0,

    /// <summary>The stick moves him, and doors, lifts and crates answer him.</summary>
    Stick = 1 << 0,
    /// <summary>A leap or a dash may be aimed.</summary>
    Aim = 1 << 1,
    /// <summary>Things and guards offer themselves to him.</summary>
    Offers = 1 << 2,
    Strike = 1 << 3,
    Shoot = 1 << 4,
    Throw = 1 << 5,
    Glasses = 1 << 6,

    /// <summary>A ledge or a wall may catch him.</summary>
    Catch = 1 << 7,
    /// <summary>A shot makes him stagger.</summary>
    Stagger = 1 << 8,
    /// <summary>A blow throws him down.</summary>
    KnockDown = 1 << 9,
    /// <summary>A dog may leap at him.</summary>
    Bite = 1 << 10,
    /// <summary>He can be aimed at without floor under his feet.</summary>
    AimAtHim = 1 << 11,

    /// <summary>In a fight his turn may begin: he has done what he did.</summary>
    Turn = 1 << 12,

    Everything = Stick | Aim | Offers | Strike | Shoot | Throw | Glasses | Catch | Stagger | KnockDown | Bite | Turn,
}
