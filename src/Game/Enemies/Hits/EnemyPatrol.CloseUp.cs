namespace Velbrand;

// What the camera, clips and other code ask of a guard who is taken from behind.
public sealed partial class EnemyPatrol
{
    /// <summary>Where the camera goes back to when it has looked at the guard.</summary>
    public Vector3 cameraStartPosition;

    internal CloseUp CloseUp => field ??= new(this);

    public bool meleeAttackMode => CloseUp.IsOn;

    public void StartMeleeAttack() => CloseUp.StepUp();

    public void StartMeleeAttackWithDelay() => CloseUp.Strike();

    public void EnemyMeleeAttackFinished() => CloseUp.End();

    public IEnumerator<Wait> ResetMaxZoomDistance(float delay) => CloseUp.GoBackAfter(delay);

    /// <summary>The hero's kick has landed.</summary>
    public void FallEnemyDuringPlayerKick()
    {
        if (player is not { isInMeleeAttack: true })
            return;
        if (CloseUp.IsOn)
            CloseUp.EndByKick();
        ThrowDown(player.WoundWith(Constants.HAND_ACTIONS, 0, HitBy.Kick));
    }
}
