namespace Velbrand;

/// <summary>
/// The hero's body meets a guard. What that means depends on how he got there: out of hiding, from above, in a leap or a dash. A leap that leads
/// through a guard becomes a flying kick shortly before the two meet.
/// </summary>
internal sealed class Ramming(PlayerControl hero)
{
    private const float FootReachAhead = 3, KickReach = 5;

    /// <summary>The hero touches a guard.</summary>
    public bool HasMet { get; set; }

    /// <summary>One kick and one hit in each leap.</summary>
    public bool MayKick { get; set; }
    public bool MayHit { get; set; }

    public bool HasKicked { get; set; }

    public bool HasHit { get; set; }

    private static Wound KickOf(PlayerControl hero) =>
        hero.WoundWith(Constants.HAND_ACTIONS, GameManager.Instance.owDataHolder.masterValues?.enemyPunchDamage ?? 0, HitBy.Kick);

    private bool HasSharpShoe => hero.HoldsShoeKnife && hero.CheckForAvailableAmmo(isEnemy: true, Constants.SHOE_KNIFE);

    public void Meet(EnemyPatrol guard)
    {
        if (IsWallBefore(guard))
            return;
        if (hero.deed is LeapingOut { Strikes: false, IsRising: false } leap && !guard.isEnemyDied)
        {
            leap.Meet();
            return;
        }
        HasMet = true;
        if (hero.deed is Diving dive)
            dive.Meet();
        else if (!hero.isPaused && guard is { IsDog: true, isEnemyDied: false, inAttack: true } && hero.CanDogAttackPlayer())
            guard.MoveToDogAttackState();
        else
        {
            if (CanRam(guard))
                Ram(guard);
            else if (hero.deed is Dashing dash && guard is { isEnemyDied: false, IsEnemyFallDown: true } && hero.IsHarmUnder(dash.Goal + Vector2.UnitY))
            {
                // A guard who is still getting up hardly looks like a gap: the player did not aim at the acid behind him.
                hero.StopBeside(PlaceBefore(guard));
                dash.Stop();
            }
            if (guard is { IsBoss: true, isEnemyDied: false })
                MeetBoss(guard);
        }
    }

    /// <summary>Every step of a flight. Returns whether the hero strikes now.</summary>
    public bool TryKick()
    {
        if (hero.isDead || !MayKick || !HasMet || GuardInReach is not { } guard)
            return false;
        // A hero who rolls into a guard knocks him over without a kick.
        if (hero.deed is Leaping)
            Kick(guard);
        else
            Arm();
        return true;
    }

    /// <summary>The guard that the hero is about to hit.</summary>
    public EnemyPatrol? GuardInReach => StandingGuardFrom(hero.bounds.Centre) is { } guard
        && MathF.Abs(guard.Node.Place.X - hero.Node.Place.X) <= KickReach && MathF.Abs(guard.Node.Place.Y - hero.Node.Place.Y) <= KickReach
            ? guard : null;

    public void Kick(EnemyPatrol guard)
    {
        Arm();
        if (guard.IsBoss && (guard.IsVantrelPaused() || guard.isDashing || !guard.IsVantrelGrounded()))
            return;
        if (hero.HoldsShoeKnife)
        {
            hero.Animator.Fire("JumpAttackWithShoeKnife");
            return;
        }
        HasKicked = true;
        hero.Animator.Fire("JumpAttackWithoutShoeKnife");
        hero.Animator.Set("JumpAttackState", 0);
    }

    /// <summary>The first guard on the rest of the way.</summary>
    public EnemyPatrol? StandingGuardFrom(Vector2 start)
    {
        // A hero who rolls has passed the place that he aimed at.
        Vector2 way = hero.deed is Landing ? new(KickReach * hero.Ahead, 0) : hero.jumpFinalPosition - start;
        return way != Vector2.Zero && hero.World.Physics.Find(Probe.Ray(start, way, way.Length()), Layers.Enemy | Layers.Ground, out Hit hit)
            && hit.Node.Layer == Layers.Enemy && hit.Node.GetAbove<EnemyPatrol>() is { isEnemyDied: false, IsEnemyFallDown: false } guard
            && !guard.IsEnemyDisabled() ? guard : null;
    }

    /// <summary>The hero's reach goes through a door: right behind it may stand a guard who searches for him.</summary>
    private bool IsWallBefore(EnemyPatrol guard)
    {
        Vector2 here = hero.Node.Place, there = guard.Node.Place;
        // Where the two bodies are side by side: a floor or a crate below one of them is no wall.
        float height = (here.Y + there.Y + hero.bounds.Size.Y) / 2;
        return hero.World.Physics.Find(Probe.Line(new(here.X, height), new(there.X, height)), Layers.Ground, out _);
    }

    private void Arm() => (MayKick, MayHit) = (false, true);

    /// <summary>In full flight, at a guard who is on his feet.</summary>
    private bool CanRam(EnemyPatrol guard) =>
        (hero.IsJumping || hero.deed is Dashing or Falling || (hero.canFallFromBalcony && guard != hero.enemyKicked)) && MayHit
        && guard is { isEnemyDied: false, isDashing: false, isJumping: false, canFallFromBalcony: false, IsEnemyFallDown: false }
        && !guard.IsEnemyDisabled() && !guard.IsVantrelPaused() && guard.IsVantrelGrounded();

    private void Ram(EnemyPatrol guard)
    {
        MayHit = hero.playerJumpedOrDashed = false;
        bool wasDashing = hero.isDashing;
        float place = PlaceBefore(guard);
        if (guard.IsDog)
            RamDog(guard);
        else if (HasSharpShoe)
        {
            KickWithBlade(guard);
            if (guard.IsBoss)
                hero.rigidBody.Velocity = Vector2.Zero;
            else
                hero.StopBeside(place);
        }
        else if (guard.IsBoss)
        {
            hero.rigidBody.Velocity = Vector2.Zero;
            guard.PunchPlayer(damagePlayer: true);
        }
        else
            KickDown(guard, place);
        if (wasDashing && hero.isDashing)
            hero.onDashEnd();
    }

    /// <summary>Where the hero's outstretched foot meets his victim, however fast he came.</summary>
    private float PlaceBefore(EnemyPatrol guard) => hero.PlaceBeside(guard, -FootReachAhead * hero.Ahead);

    private void RamDog(EnemyPatrol dog)
    {
        hero.rigidBody.Velocity = Vector2.Zero;
        if (hero.IsJumping)
            hero.callJumpEnd();
        if (hero.isDashing && HasSharpShoe && dog.Kind.IsLivingDog)
            KickWithBlade(dog);
        else
            dog.MoveToDogJumpState(KickOf(hero));
    }

    private void KickWithBlade(EnemyPatrol guard)
    {
        hero.usedWeapon = Constants.SHOE_KNIFE;
        guard.KickEnemyWithShoeKnife(hero.WoundWithShoe(HitBy.Kick));
        hero.SpendBlade();
    }

    private void KickDown(EnemyPatrol guard, float place)
    {
        hero.usedWeapon = Constants.KNIFE;
        LevelManager? mission = LevelManager.Instance;
        if (Lessons.IsLastOpponent(guard) && mission?.enemyController.CheckTwoEnemiesAreAliveInLastCombatTutorial() is false)
            guard.showStabStep = true;
        HasHit = true;
        hero.StopBeside(place);
        guard.FallDown(KickOf(hero));
        if (mission is { timeManager.IsPaused: true })
            hero.TriggerEnemyShoot();
    }

    /// <summary>The boss always answers a hit.</summary>
    private void MeetBoss(EnemyPatrol boss)
    {
        if (boss is { isDashing: true, midAirAttack: false })
        {
            hero.playerJumpedOrDashed = false;
            boss.OnDashEnd(true);
        }
        else if (boss.isJumping && !hero.IsJumping)
            return;
        else if (boss.IsVantrelPaused() && hero.IsJumping)
        {
            hero.PrepareForDuel();
            boss.AttackPlayerInMidAir();
        }
    }
}
