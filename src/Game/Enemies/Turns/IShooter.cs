namespace Velbrand;

/// <summary>Somebody who shoots at the hero in turns: a guard, a dog, the boss, or a gun that stands guard by itself.</summary>
public interface IShooter
{
    /// <summary>He knows where the hero is. As long as anybody does, they fight.</summary>
    bool IsInFight { get; }

    /// <summary>He has the hero in his sights.</summary>
    bool IsAiming { get; }

    /// <summary>His aim is steady, and the world waits for the hero.</summary>
    bool IsHolding { get; }

    /// <summary>He lies, and only turns that pass let him rise.</summary>
    bool IsDown { get; }

    /// <summary>The hero has acted: what he was aimed at for comes now.</summary>
    void Fire();
}
