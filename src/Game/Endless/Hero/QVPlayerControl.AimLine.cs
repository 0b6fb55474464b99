namespace Velbrand;

// The red line to what he would hit.
public sealed partial class QVPlayerControl
{
    private const float FarInLeap = 60, FarOnFoot = 20;

    private AimLine? line;

    private void DrawLine()
    {
        if (isDead || inAirVent || inAirVentJump || fallDown)
        {
            RemoveLine();
            return;
        }
        if (IsJumping && !isShooting)
            TargetObjects();
        Vector2 from = effectsManager?.GunEffect_anim?.Place ?? Middle;
        Vector2 to = TargtedEnemy is not null ? new(shootTargetPos.X, shootTargetPos.Y) : from + new Vector2((IsJumping ? FarInLeap : FarOnFoot) * Ahead, 0);
        (line ??= new AimLine(AimLine.Danger) { Fades = true }).Show(from, to);
    }

    private void RemoveLine()
    {
        line?.Remove();
        line = null;
    }
}
