namespace Velbrand;

/// <summary>An enemy who shoots at the hero in turns: a guard, a dog, the boss, or an automatic gun.</summary>
public interface IShooter
{
    /// <summary>The shooter knows where the hero is. As long as any shooter does, there is a fight.</summary>
    bool IsInFight { get; }

    /// <summary>The shooter has the hero in his sights.</summary>
    bool IsAiming { get; }

    /// <summary>The shooter's aim is steady, and the world waits for the hero.</summary>
    bool IsHolding { get; }

    /// <summary>The shooter lies on the floor, and only passing turns let him rise.</summary>
    bool IsDown { get; }

    /// <summary>The hero has acted: the shot that was aimed at him comes now.</summary>
    void Fire();
}
