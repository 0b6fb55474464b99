namespace Velbrand;

// A guard taken from behind dies in one of three ways, as the hero chose his strike; heavy guards survive the first strike.
public sealed partial class EnemyAttackBehaviour
{
    private const int OrderAfterwards = 32;

    /// <summary>How far a dead guard's head lies from where he stood, and how long he takes to fall there.</summary>
    private const float LyingReach = 6.5f, SlumpTime = 0.2f;

    private QuietKill HerosWay => player?.QuietKill ?? QuietKill.None;

    /// <summary>The clip that answers the hero's strike.</summary>
    public string? GetCinematicEffectTirggerName()
    {
        animator.On = true;
        if (!IsNormalEnemyType())
            return "FirstCinematicEffect";
        return HerosWay switch
        {
            QuietKill.Stab => "FirstCinematicEffect",
            QuietKill.Split => "SecondCinematicDeath",
            QuietKill.Slash => "ThirdCinematicDeath",
            _ => null,
        };
    }

    /// <summary>The hero's blade goes in.</summary>
    public void ShowCinematicEffect()
    {
        if (player is { playerPunchedEnemy: true })
        {
            Show(EffectType.kBloodSpill);
            return;
        }
        if (IsEnemyHadrikType() || IsEnemyBazookaType())
        {
            ShowTurned(IsEnemyHadrikType() ? EffectType.kStab : EffectType.kHitBlood);
            enemyPatrol.effectsManager?.StartRoutine(enemyPatrol.effectsManager.DisableEffects(1));
            Cut("sfx_knife_stab", 0.2f);
            return;
        }
        switch (HerosWay)
        {
            case QuietKill.Stab:
                ShowTurned(EffectType.kStealthStab);
                Cut("sfx_knife_stab", 0.2f);
                Cut("sfx_knife_stab", 0.9f);
                break;
            case QuietKill.Split:
                ShowTurned(EffectType.kTwoSplit);
                Cut("sfx_knife_slice", 0.3f);
                break;
            case QuietKill.Slash:
                Show(EffectType.kSlash);
                Cut("sfx_knife_stab", 0.2f);
                break;
        }
    }

    /// <summary>The dead body drops: to the floor, or over an edge.</summary>
    public void TriggerFallAfterStealthAttack()
    {
        if (IsEnemyBazookaType())
            TriggerHadrikEnemyCinematicTurn();
        // Cut in two or silenced, most guards stay where they are.
        if (!IsNormalEnemyType() || HerosWay == QuietKill.Stab || (HerosWay == QuietKill.Split && Kind.SlidesWhenCut))
            CheckForBoundariesForStealthDeath();
        else
            LieOnFloor();
    }

    public void CheckForBoundariesForStealthDeath()
    {
        EnemyPatrol guard = enemyPatrol;
        float way = player is { IsFacingRight: true } ? ArmsLength : -ArmsLength;
        Vector3 place = Node.Position;
        var from = new Vector2(place.X, place.Y + 1);
        bool isAtEdge = World.Physics.Find(Probe.Line(from, from + new Vector2(MathF.CopySign(guard.bounds.Size.Y / 2, way), 0)), Layers.Clinging, out Hit edge);
        guard.falldownPosition = place with { X = isAtEdge ? edge.Collider.Bounds.Centre.X : place.X + way };
        if (isAtEdge)
        {
            guard.StartEnemyFallingInAirAfterDeath();
            return;
        }
        LieOnFloor();
        if (guard is { isEnemyDied: true, isOnStairCases: true })
            Node.Angle = guard.groundElevation;
        Show(EffectType.kBloodPool);
    }

    /// <summary>Near an edge the body slips back as it falls, so that its head does not lie on air.</summary>
    private void LieOnFloor() => SlipFromEdge(enemyPatrol.Side * LyingReach);

    /// <param name="reach">How far the body lies on this side; negative to the left.</param>
    private void SlipFromEdge(float reach)
    {
        if (enemyPatrol.isOnStairCases)
            return;
        Vector3 place = Node.Position;
        var from = new Vector2(place.X, place.Y + 1);
        if (World.Physics.Find(Probe.Line(from, from + new Vector2(reach, 0)), Layers.Clinging, out Hit edge))
            enemyPatrol.GoToPosition(place with { X = edge.Collider.Bounds.Centre.X - reach }, null, SlumpTime);
    }

    /// <summary>The guard's pose is frozen while he falls.</summary>
    public void PauseAnimatorForBalconyDeathFallDown() => animator.On = false;

    /// <summary>The close view is over: the player has the controls back, and a guard who survived takes his turn.</summary>
    public void CheckAndTargetPlayerAfterStealthKill()
    {
        EnemyPatrol guard = enemyPatrol;
        guard.skeletonAnimator?.Order = OrderAfterwards;
        player?.isPlayerTargeted = false;
        player?.FinishBlow();
        player?.LetWorldGoOn();
        guard.enemyController.UpdateEnemiesTurn();
        if (guard is { isEnemyDied: false, isCollapsed: false })
        {
            guard.playerDetected = true;
            guard.TargetHeroCharcter();
        }
        if (IsBoss)
            EndAsBoss();
    }

    private void EndAsBoss()
    {
        if (CanTriggerVantrelSequence())
            enemyPatrol.StartEscapeSequenceForVantrel();
        else if (propertiesComponent.lives <= 0)
            Die(new() { By = HitBy.Blade, Clip = DeathClip.Stab });
        else
            enemyPatrol.SetEnemyState(EnemyState.Alert);
    }

    private void ShowTurned(EffectType effect)
    {
        Show(effect);
        if (player is { } hero)
            enemyPatrol.SetEffectRotation(effect, hero.Node);
    }

    private static void Cut(string sound, float delay) =>
        Sound.Play(sound, Sound.AnyPitch, delay: delay);
}
