namespace Velbrand;

/// <summary>What happens to a prop that was shot.</summary>
public interface IShootable
{
    void HandleBulletHit();

    /// <summary>Restores the prop as it was before the shot.</summary>
    void Reset();

    /// <summary>Shows the prop as it is after the shot, without effects.</summary>
    void SetInteractedOnResume();
}
