/*
 * Answers from the hero's current fields and physics body without caching, so each answer is as
 * fresh as the last step that wrote them. Only makePlayerAccesssible changes anything.
 */
namespace Velbrand;

// What other code asks about the hero.
public sealed partial class PlayerControl
{
    public bool IsGrounded => isGrounded;

    public Vector2 PlayerVelocity => rigidBody.Velocity;

    public float PlayerVeloMagnitude => rigidBody.Velocity.Length();

    /// <summary>
    /// A weapon that Weapons does not know gives null, which fails the pattern and counts as no
    /// gun.
    /// </summary>
    public bool IsGunEquipped => Weapons.Of(weaponType) is { IsGun: true };

    public Vector2 GetPlayerVelocity() => rigidBody.Velocity;

    /// <summary>
    /// Armour counts as health here: 300 lives and 50 armour give 350.
    /// </summary>
    public int GetPlayerLifes() => lifes + armorPoints;

    public bool DoesPlayerHasFullHealth() => lifes == totalLives;

    public bool CanCollectLives() => lifes < totalLives;

    public bool IsPlayerClimbing() => ClimbingUp;

    public bool IsPlayerFalling() => FallingFromHang || fallingFromAir;

    public bool IsFallingFromBalcony() => canFallFromBalcony;

    /// <summary>
    /// True only while all four conditions are false, so a hero whose isActive is set gives false.
    /// </summary>
    public bool isPlayerEnabled() => !isActive && !Node.Active && !playerInsiderElevator && !IsPlayerHidden;

    public void makePlayerAccesssible()
    {
        // GoToPosition asks for this half a second after arrival. While the hero collects from a
        // safe the flag stays as it is.
        if (!playerCollectingSafe)
            IsPlayerAccessible = true;
    }
}
