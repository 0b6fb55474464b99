namespace Velbrand;

// How a guard dies. Each method returns for how many seconds its effects are shown.
public sealed partial class EnemyAttackBehaviour
{
    private const float SlideTime = 0.15f;

    /// <summary>These guards have a clip that takes them over an edge; the others only drop.</summary>
    internal bool Topples => IsNormalEnemyType() || IsEnemyHadrikType();

    /// <summary>How the guard goes over an edge. Struck from behind, those who do not topple collapse as after a shot.</summary>
    internal string ClipOverEdge => enemyPatrol.fallDownDirection == 0 ? "FallDownDeath" : Topples ? "BalconyFallFromBackHit" : DeathClip.FromBehind;

    private float DieQuietly(Fall fall)
    {
        Objectives?.UpdateObjective(ObjectiveType.StealthKill);
        (float shown, float cry) = IsEnemyBazookaType() ? (1f, 1f) : HerosWay switch
        {
            QuietKill.Stab => (3f, 1.2f),
            QuietKill.Split => (1.5f, 0f),
            QuietKill.Slash => (2f, 0.5f),
            _ => (1f, 0.5f),
        };
        if (HerosWay is QuietKill.Split or QuietKill.Slash)
            Later(0.7f, AdjustBloodPoolEffectPosition);
        if (HerosWay == QuietKill.Slash && fall.IsAtEdge)
            enemyPatrol.Node.Position += new Vector3(enemyPatrol.IsFacingRight ? -1 : 1, 0, 0);
        if (GetCinematicEffectTirggerName() is { } trigger)
            animator.Fire(trigger);
        // The close look at a quiet kill has its sounds outdoors too.
        enemyPatrol.Cry(GetDeathSound(), cry);
        return shown;
    }

    private float DieBy(string trigger, Wound wound, Fall fall)
    {
        bool isBlast = trigger == DeathClip.Mine, isPunch = wound.By == HitBy.Fist;
        // That of a fall over an edge, which may begin now, lasts longer and ends this one.
        Cry();
        if (trigger == DeathClip.Crushed)
        {
            Show(EffectType.kCrushed);
            enemyPatrol.skeletonAnimator?.On = false;
            // Nobody sees this clip, but that of a kick would go on and bring the guard back to life.
            SetEnemyAnimationState(AnimationState.Die);
        }
        else if (IsDog)
        {
            if (isBlast)
                animator.Fire(DeathClip.Explosion);
            else
                SetEnemyAnimationState(AnimationState.Die);
        }
        else if (isBlast)
            Fell(DeathClip.Mine, "CufflinkMineDirection", fall, wound.FromRight ? 1 : 0);
        else if (isPunch || trigger == DeathClip.Stab)
        {
            animator.Set("StabDeathState", enemyPatrol.fallDownDirection);
            animator.Fire(trigger);
            if (fall.IsAtEdge && !isPunch)
                AdjustEnemyPositionNearBalcony(fall.Target);
        }
        else if (fall.IsAtWall && trigger != DeathClip.BigGun)
            HitWall(wound, fall);
        else if (!enemyPatrol.canFallFromBalcony)
            DieStanding(trigger, wound, fall);
        if (isBlast)
            Show(EffectType.kExplosionDeath);
        return isPunch && trigger == DeathClip.Stab ? 0.5f : 1.5f;
    }

    private void DieStanding(string trigger, Wound wound, Fall fall)
    {
        switch (trigger)
        {
            case DeathClip.BigGun:
                // The clip throws him backwards; only those with a bazooka have one for the other way.
                if (fall.IsAtWall || !IsEnemyBazookaType())
                    enemyPatrol.IsFacingRight = wound.FromRight;
                Fell(DeathClip.BigGun, "BigGunDeathState", fall, BigGunPose(wound, fall));
                if (fall.IsAtEdge)
                    enemyPatrol.StartEnemyFallingInAirAfterDeath();
                break;
            case DeathClip.ShoeKnife:
                TriggerShoeKnifeDeathAnimation(fall);
                break;
            case DeathClip.HeadBlown:
                animator.Fire(trigger);
                break;
            default:
                if (trigger == DeathClip.Knife && fall.IsAtEdge && Topples)
                    (enemyPatrol.deed as Killed)?.FallsSoon = true;
                Fell(trigger, null, fall, 0);
                break;
        }
    }

    private float BigGunPose(Wound wound, Fall fall)
    {
        if (fall.IsAtWall)
            return enemyPatrol.IsFacingRight ? 1 : 2;
        return IsEnemyBazookaType() && enemyPatrol.IsFromBehind(wound) ? 4 : 0;
    }

    private float DieByWeapon(PlayerControl hero, Wound wound, Fall fall)
    {
        bool isBehind = enemyPatrol.IsFromBehind(wound);
        if (wound.IsByShoeKnife && !IsDog)
            Objectives?.UpdateObjective(ObjectiveType.KillUsingShoeKnife);
        Cry();
        // Every hit shows, also against a wall.
        if (isBehind)
            Show(EffectType.kBloodSpill);
        else
        {
            Show(EffectType.kHitBlood);
            enemyPatrol.SetEffectRotation(EffectType.kHitBlood, hero.Node);
        }
        if (IsDog)
        {
            enemyPatrol.falldownPosition = fall.Target;
            if (isBehind)
                animator.Fire(DeathClip.FromBehind);
            else
                SetEnemyAnimationState(AnimationState.Die);
        }
        else if (fall.IsAtWall)
            HitWall(wound, fall);
        else if (wound.IsByShoeKnife)
        {
            if (isBehind)
                DieByShoeKnifeFromBehind(hero, fall);
            else
                TriggerShoeKnifeDeathAnimation(fall);
            return isBehind ? 4 : 1;
        }
        else if (isBehind)
        {
            animator.Fire(DeathClip.FromBehind);
            if (fall.IsAtEdge)
                AdjustEnemyPositionNearBalcony(fall.Target);
        }
        else if (wound.Weapon is not { IsGun: true })
            Fell(IsBoss ? DeathClip.Stab : DeathClip.Plain, null, fall, 0);
        else if (fall.IsAtEdge && Topples)
        {
            (enemyPatrol.deed as Killed)?.FallsSoon = true;
            animator.Fire(DeathClip.Gun);
        }
        else
            Fell(DeathClip.Gun, null, fall, 0);
        return 1;
    }

    /// <summary>From behind, the wall is in front of the guard; otherwise it is at his back.</summary>
    private void HitWall(Wound wound, Fall fall)
    {
        (enemyPatrol.deed as Killed)?.PutOutCollar();
        Fell("WallHit", "WallHitDirection", fall, enemyPatrol.IsFromBehind(wound) ? 0 : 1);
    }

    private void TriggerShoeKnifeDeathAnimation(Fall fall)
    {
        if (!fall.IsAtEdge)
        {
            Show(EffectType.kBHead);
            Fell(DeathClip.ShoeKnife, null, fall, 0);
            return;
        }
        animator.Fire(ClipOverEdge);
        enemyPatrol.StartEnemyFallingInAir();
    }

    /// <summary>The guard sinks down where he stands. Only one who is struck while falling goes over an edge.</summary>
    private void DieByShoeKnifeFromBehind(PlayerControl hero, Fall fall)
    {
        if (fall.IsAtEdge && hero.IsPlayerFalling())
        {
            enemyPatrol.fallDownDirection = 0;
            TriggerShoeKnifeDeathAnimation(fall);
            return;
        }
        Show(EffectType.kBHead);
        animator.Fire(DeathClip.ShoeKnife);
        if (fall.IsAtEdge)
            AdjustEnemyPositionNearBalcony(fall.Target);
    }

    private void Fell(string trigger, string? state, Fall fall, float pose) =>
        enemyPatrol.SetDeathAnimation(trigger, state, fall.Target, pose, SlideTime);

    private void Show(EffectType effect) => enemyPatrol.effectsManager?.ShowEffect(effect, true);

    /// <summary>Outdoors nobody hears the guard.</summary>
    private void Cry()
    {
        if (!enemyPatrol.outsideBuilding)
            enemyPatrol.Cry(GetDeathSound());
    }
}
