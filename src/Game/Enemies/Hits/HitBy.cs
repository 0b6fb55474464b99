namespace Velbrand;

/// <summary>What is hurting a guard at this moment. It decides how he falls, dies and answers.</summary>
internal enum HitBy
{
    /// <summary>A weapon, a blow or anything else that says itself what it does.</summary>
    Other,
    Door,
    /// <summary>An exploding barrel or rocket.</summary>
    Barrel,
    /// <summary>A mine or grenade.</summary>
    Mine,
}
