namespace Velbrand;

// How he fights and what hurts him. Replace by the real ones.
public sealed partial class EnemyPatrol
{
    // Hazards, mines, darts
    public void ApplyBurn(int dps) => Open.Seam();

    public void PerformLaserDeath() => Open.Seam();

    public void EnemyHitByDoor() => Open.Seam();

    public void HitByShootProp() => Open.Seam();

    public void HitByCufflinkMine(int damageDealt, Vector3 minePosition, string weaponCOde) => Open.Seam();

    public void CheckAndDieByCufflinkMine(int damageCount, float direction, string weaponCOde) => Open.Seam();

    public void VantrelActionAfterCufflinkMineExplosion() => Open.Seam();

    public void DisableCufflinkMineMode() => Open.Seam();

    public void InjectedByPoisonDart() => Open.Seam();

    public void HideDartTimer() => Open.Seam();

    public void EnemyFallDownComplete() => Open.Seam();

    public void ShowDartTimer(float seconds) => Open.Seam();

    // Shots
    public void SetMissTargetProperties(bool status) => Open.Seam();

    public void Shoot() => Open.Seam();

    public bool CanEnemyShoot() => Open.Seam(true);

    public Vector3 GetGunPoint() => Open.Seam(Node.Position);

    public void CreateTargetTrajectoryPath() => Open.Seam();

    public void DestoryTrajectoryPath() => Open.Seam();

    public void HandlePause() => Open.Seam();

    public void HandleResume() => Open.Seam();

    // Dogs
    public void DogAttackStateCompleted() => Open.Seam();

    public void MoveToDogRunAndAttackState() => Open.Seam();

    public void MoveToDogAttackState() => Open.Seam();

    public void MoveToDogJumpState(int damage) => Open.Seam();

    public void DogHitInAttack(bool cufflinkMineHit) => Open.Seam();
}
