namespace Velbrand;

// The man with the robotic arm: his wrist flies at the hero and comes back. He strikes the last blow in a leap.
public sealed partial class EnemyPatrol
{
    /// <summary>By how much the wrist stretches in a second.</summary>
    private const float WristSpeed = 60;

    private const float ShortOfHero = 2, LeapTime = 0.7f;

    public void PunchPlayerByThessinRoboticArm()
    {
        if (Wrist is not { } wrist)
            return;
        wrist.Active = true;
        StartRoutine(ScaleWrist(MathF.Abs(playerPosition.X - Side * ShortOfHero - Node.Position.X)));
    }

    /// <summary>The wrist flies out and back, unless the punch ends before.</summary>
    public IEnumerator<Wait> ScaleWrist(float scaleVal)
    {
        for (float width = 1; width < scaleVal && StretchWrist(width); width += WristSpeed * World.Time.Delta)
            yield return Wait.Frame;
        // Whoever stands at the end of its way feels it in the next physics step.
        if (StretchWrist(scaleVal))
            yield return Clock.Step;
        for (float width = scaleVal; width >= 1 && StretchWrist(width); width -= WristSpeed * World.Time.Delta)
            yield return Wait.Frame;
        if (Wrist is { Active: true })
            ShootingFinished();
    }

    public void PerformThessinJumpMeleeAttackOnPlayer()
    {
        if (player is not { } hero)
            return;
        enemyBehaviour.SetEnemyAnimationState(AnimationState.MeleeJump);
        timeManager.RemoveAllTimers(Node);
        DisableHandsWithDelay(false);
        BeginBlow(hero);
        int damage = 2 * (GameManager.Instance.owDataHolder.masterValues?.playerKickDamage ?? 0);
        hero.CheckAndDie(new(damage));
        float x = hero.Node.Position.X + Side * ShortOfHero;
        x = IsFacingRight ? MathF.Min(x, rightPatrolEndPosition.X) : MathF.Max(x, leftPatrolEndPosition.X);
        GoToPosition(Node.Position with { X = x }, null, LeapTime);
    }

    /// <summary>The end of the clip of that leap.</summary>
    public void MeleeJumpFinished()
    {
        End<StrikingHero>();
        CheckAndEnablePlayerSelectedWeapon();
        if (player is not { isDead: false } hero)
        {
            SetEnemyState(EnemyState.Search);
            return;
        }
        hero.GetUpWithDelay(1);
        SetEnemyState(EnemyState.Alert);
    }

    public void ThessinHandPunchCompleted()
    {
        Wrist?.Get<ThessinRoboticArmBehaviour>()?.MakeHitCompleteFlagFalse();
        Wrist?.Active = false;
        if (player is { IsPlayerFallDown: true, isDead: false } hero)
            hero.GetUpWithDelay(1);
    }

    private bool StretchWrist(float width)
    {
        if (Wrist is not { Active: true } wrist || wrist.Get<BoxCollider>() is not { } box)
            return false;
        box.Size = box.Size with { X = width };
        box.Offset = new(width / 2, 0);
        wrist.Get<PictureRenderer>()?.Size = new(width, 0);
        return true;
    }
}
