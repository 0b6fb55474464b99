namespace Velbrand;

// A blast in the endless mode: the gunmen around it.
public abstract partial class Explosive
{
    protected void HurtGunmen()
    {
        foreach (QVEnemyPatrol gunman in Mission.enemyController.qvEnemiesList)
        {
            if (gunman is not { Gone: false, isEnemyDied: false } || !Reaches(gunman.boxCollider.Bounds) || IsBehindWall(gunman.boxCollider))
                continue;
            gunman.barrelExploded = true;
            gunman.CheckAndDie(null, false, DamageTo(gunman.Node), Centre.X > gunman.Node.Place.X ? 1 : 0);
            gunman.barrelExploded = false;
        }
    }

    private bool Reaches(in Box body) => Vector2.Distance(Centre, Vector2.Clamp(Centre, body.Min, body.Max)) <= explosionRadius;
}
