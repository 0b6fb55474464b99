namespace Velbrand;

/// <summary>A device that can be turned against its owners.</summary>
public interface IHackable
{
    bool IsHacked();

    /// <summary>The hero takes his glasses off: a computer decides whether its outline stays.</summary>
    void ARExitSilhouetteCheck();

    /// <summary>It was hacked through the glasses just now.</summary>
    event Action? OnHacked;
}
