namespace Velbrand;

/// <summary>A device that can be turned against its owners.</summary>
public interface IHackable
{
    bool IsHacked();

    /// <summary>The hero takes his glasses off: a computer decides whether its outline stays.</summary>
    void ARExitSilhouetteCheck();

    /// <summary>The device has just been hacked through the glasses.</summary>
    event Action? OnHacked;
}
