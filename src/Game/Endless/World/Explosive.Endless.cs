/*
 * Hurts each living gunman whose collider the blast radius touches, unless IsBehindWall spares
 * him.
 */
namespace Velbrand;

// A blast in the endless mode: the gunmen around it.
public abstract partial class Explosive
{
    protected void HurtGunmen()
    {
        foreach (QVEnemyPatrol gunman in Mission.enemyController.qvEnemiesList)
            if (gunman is { Gone: false, isEnemyDied: false } && Reaches(gunman.boxCollider.Bounds) && !IsBehindWall(gunman.boxCollider))
                gunman.HitByBlast(DamageTo(gunman.Node), Centre);
    }

    /// <summary>
    /// Clamping gives the body's nearest point to the centre; a centre inside gives distance 0.
    /// </summary>
    private bool Reaches(in Box body) => Vector2.Distance(Centre, Vector2.Clamp(Centre, body.Min, body.Max)) <= explosionRadius;
}
