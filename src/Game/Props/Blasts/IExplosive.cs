namespace Velbrand;

/// <summary>Something that a blast can set off.</summary>
public interface IExplosive
{
    bool IsExploded();

    /// <summary>A living guard would be hurt: nothing stands between him and it.</summary>
    bool IsEnemyInRange();

    /// <summary>What a guard aims at to set it off.</summary>
    Node? GetParentGameObject();

    /// <summary>Sets it off; it hurts after the delay.</summary>
    void StartExplosion(float delay);
}
