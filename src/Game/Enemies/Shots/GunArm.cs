namespace Velbrand;

/// <summary>The arm that holds a guard's gun. It is drawn separately from his body, and only while he aims.</summary>
internal sealed class GunArm(EnemyPatrol guard)
{
    private const float UpTime = 0.02f, DownTime = 0.43f, Rest = 20;

    public bool IsMoving { get; private set; }

    /// <summary>Degrees at which the guard aims.</summary>
    public float Angle { get; private set; }

    private bool IsRifle => guard.enemyBehaviour.IsEnemyHadrikType();

    /// <param name="way">From the guard to his target.</param>
    public void Raise(Vector2 way, Action then)
    {
        if (guard.HandSprite is not { } arm)
            return;
        Angle = AngleOf(way);
        arm.Active = IsMoving = true;
        var angle = new Vector3(0, 0, Angle);
        (IsRifle ? arm.TurnLocalTo(angle, UpTime) : arm.TurnTo(angle, UpTime)).Then(() =>
        {
            IsMoving = false;
            then();
        });
    }

    public void Hide()
    {
        if (guard.HandSprite is { Active: true } arm)
        {
            IsMoving = false;
            arm.Angle = guard.Side * Rest;
            arm.Active = false;
        }
        HideFlash();
    }

    public void Lower()
    {
        if (guard.HandSprite is not { Active: true } arm || guard.timeManager.IsPaused || IsMoving)
            return;
        IsMoving = true;
        arm.TurnTo(new(0, 0, guard.Side * Rest), DownTime).Then(IsDown);
    }

    private void IsDown()
    {
        HideFlash();
        // The arm was hidden meanwhile, or raised again.
        if (!IsMoving || guard.HandSprite is not { } arm)
            return;
        IsMoving = false;
        arm.Angle = guard.shooting ? Angle : guard.Side * Rest;
        if (guard.shooting && IsRifle)
            arm.LocalRotation = new(0, 0, Angle);
        arm.Active = guard.shooting;
    }

    private void HideFlash() => guard.effectsManager?.ShowEffect(EffectType.kGun, false);

    /// <summary>Most arms hang down at 0 and are turned in the world; rifles lie level at 0 and turn with the guard.</summary>
    private float AngleOf(Vector2 way)
    {
        if (MathF.Abs(way.Y) <= EnemyPatrol.LevelShot)
            return IsRifle ? 0 : guard.Side * 90;
        float angle = MathF.Atan2(way.Y, way.X) * (180 / MathF.PI);
        if (!guard.enemyBehaviour.IsNormalEnemyType() && !guard.Kind.HasRobotArm)
        {
            float raised = guard.IsFacingRight ? angle : MathF.CopySign(180 - MathF.Abs(angle), way.Y);
            return Math.Clamp(raised, -60, 50);
        }
        if (way.Y < 0)
            return angle + 90;
        return guard.Side * MathF.Min((guard.IsFacingRight ? angle : 180 - angle) + 90, 160);
    }
}
