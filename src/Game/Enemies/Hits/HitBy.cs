namespace Velbrand;

/// <summary>What throws a guard down, or shakes him in another way of its own.</summary>
internal enum HitBy
{
    /// <summary>A bullet, acid, a load or whatever else only hurts.</summary>
    Other,
    /// <summary>The hero's knife, or the blade in his shoe. The guard is up again soon.</summary>
    Blade,
    Fist,
    /// <summary>The hero's foot, or a thing that he has thrown.</summary>
    Kick,
    Door,
    Fire,
    /// <summary>An exploding barrel or rocket.</summary>
    Barrel,
    /// <summary>A mine or grenade.</summary>
    Mine,
}
