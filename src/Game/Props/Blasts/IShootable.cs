namespace Velbrand;

/// <summary>What happens to a prop that was shot.</summary>
public interface IShootable
{
    void HandleBulletHit();

    /// <summary>Shot now, the prop would hurt the hero where he stands.</summary>
    bool WouldHitHero => false;

    /// <summary>Restores the prop as it was before the shot.</summary>
    void Reset();

    /// <summary>Shows the prop as it is after the shot, without effects.</summary>
    void SetInteractedOnResume();
}
