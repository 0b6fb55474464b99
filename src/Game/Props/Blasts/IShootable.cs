namespace Velbrand;

/// <summary>What happens to a prop that was shot.</summary>
public interface IShootable
{
    void HandleBulletHit();

    /// <summary>As before the shot.</summary>
    void Reset();

    /// <summary>Shows how it is after the shot, without the noise.</summary>
    void SetInteractedOnResume();
}
