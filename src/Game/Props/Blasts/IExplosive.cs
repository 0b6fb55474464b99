namespace Velbrand;

/// <summary>Something that a blast can set off.</summary>
public interface IExplosive
{
    bool IsExploded();

    /// <summary>A living guard would be hurt: nothing is between him and the explosive.</summary>
    bool IsEnemyInRange();

    /// <summary>What a guard aims at to set the explosive off.</summary>
    Node? GetParentGameObject();

    /// <summary>Sets the explosive off; it does its damage after the delay.</summary>
    void StartExplosion(float delay);
}
