/*
 * Decides what follows when the hero's body meets a guard. CheckForEnemyHit finds the guard and
 * hands the contact to a leap out of hiding, a dive, a dog's attack, or else to Ram and MeetBoss.
 * Ram then chooses by victim and weapon between a kick with the blade, a knock-down and a punch
 * from the boss. Contacts repeat while the two touch, so enemyHitAnimationOnlyOnce, armed by
 * ArmHit, limits a leap to one ram.
 */
namespace Velbrand;

// The hero touches a guard. What that means depends on how he got there: out of hiding, from above, in a leap or a dash.
public sealed partial class PlayerControl
{
    private const float FootReachAhead = 3;

    private static int KickDamage => Game.owDataHolder.masterValues?.enemyPunchDamage ?? 0;

    private bool HasSharpShoe => HoldsShoeKnife && CheckForAvailableAmmo(isEnemy: true, Constants.SHOE_KNIFE);

    public void CheckForEnemyHit(Collider other)
    {
        if (other.Node.GetAbove<EnemyPatrol>() is not { } enemy)
            return;
        // A leap that is past its rise and has not struck yet takes the contact for itself.
        // Returning here keeps isEnemyCollided unset, so no ram or jump attack follows from it.
        if (deed is LeapingOut { Strikes: false, IsRising: false } leap && !enemy.isEnemyDied)
        {
            leap.Meet();
            return;
        }
        isEnemyCollided = true;
        if (deed is Diving dive)
            dive.Meet();
        else if (!isPaused && enemy is { IsDog: true, isEnemyDied: false, inAttack: true } && CanDogAttackPlayer())
            enemy.MoveToDogAttackState();
        else
        {
            if (CanRam(enemy))
                Ram(enemy);
            // This is checked after a ram too, so one contact can both hit the boss and bring his
            // answer.
            if (enemy is { IsBoss: true, isEnemyDied: false })
                MeetBoss(enemy);
        }
    }

    /// <summary>In full flight, at a guard who is on his feet; once in each leap.</summary>
    private bool CanRam(EnemyPatrol enemy) =>
        (IsJumping || deed is Dashing or Falling || (canFallFromBalcony && enemy != enemyKicked)) && enemyHitAnimationOnlyOnce
        && enemy is { isEnemyDied: false, isDashing: false, isJumping: false, canFallFromBalcony: false, IsEnemyFallDown: false }
        && !enemy.IsEnemyDisabled() && !enemy.IsVantrelPaused() && enemy.IsVantrelGrounded();

    private void Ram(EnemyPatrol enemy)
    {
        // Spends the one hit of this leap before anything else; further contacts fail CanRam until
        // ArmHit sets the flag again.
        enemyHitAnimationOnlyOnce = playerJumpedOrDashed = false;
        // The branches below may end the dash themselves. Comparing before and after lets
        // onDashEnd run here only if the dash is still on.
        bool wasDashing = isDashing;
        // Read before the kick, so the hero stops by where the guard stood when he was hit.
        float place = enemy.Node.Place.X;
        if (enemy.IsDog)
            RamDog(enemy);
        else if (HasSharpShoe)
        {
            KickWithBlade(enemy);
            if (enemy.IsBoss)
                rigidBody.Velocity = Vector2.Zero;
            else
                StopAt(place);
        }
        else if (enemy.IsBoss)
        {
            rigidBody.Velocity = Vector2.Zero;
            enemy.PunchPlayer(damagePlayer: true);
        }
        else
            KickDown(enemy);
        if (wasDashing && isDashing)
            onDashEnd();
    }

    /// <summary>Where the hero's outstretched foot meets his victim, however fast he came.</summary>
    private void StopAt(float victim)
    {
        rigidBody.Velocity = Vector2.Zero;
        // A victim at X 20 with Ahead at 1 leaves the hero at 17; his height and depth stay as
        // they were.
        Node.Place = Node.Place with { X = victim - FootReachAhead * Ahead };
    }

    private void RamDog(EnemyPatrol dog)
    {
        rigidBody.Velocity = Vector2.Zero;
        if (IsJumping)
            callJumpEnd();
        // Only a dash with a blade left kills or wounds a living dog by kick. In other cases the
        // dog goes into its jump state with KickDamage, which is 0 without master values.
        if (isDashing && HasSharpShoe && dog.Kind.IsLivingDog)
            KickWithBlade(dog);
        else
            dog.MoveToDogJumpState(KickDamage);
    }

    private void KickWithBlade(EnemyPatrol enemy)
    {
        // Set before the hit, so StrikesWithBlade is true while the victim takes it. The blade is
        // spent last, because that may change the selected weapon.
        usedWeapon = Constants.SHOE_KNIFE;
        enemy.KickEnemyWithShoeKnife(null);
        SpendBlade();
    }

    private void KickDown(EnemyPatrol enemy)
    {
        usedWeapon = Constants.KNIFE;
        // Comparing with false means that without a mission the stab step is not shown.
        if (Lessons.IsLastOpponent(enemy) && Mission?.enemyController.CheckTwoEnemiesAreAliveInLastCombatTutorial() is false)
            enemy.showStabStep = true;
        zuvekHitEnemy = true;
        StopAt(enemy.Node.Place.X);
        enemy.FallDown(KickDamage, 0);
        if (timeManager is { IsPaused: true })
            TriggerEnemyShoot();
    }

    /// <summary>The boss always answers a hit.</summary>
    private void MeetBoss(EnemyPatrol boss)
    {
        // The order matters: a dash outside a mid-air attack is ended first, a jumping boss is
        // ignored while the hero is not jumping, and only then can a paused boss start the duel in
        // the air.
        if (boss is { isDashing: true, midAirAttack: false })
        {
            playerJumpedOrDashed = false;
            boss.OnDashEnd(true);
        }
        else if (boss.isJumping && !IsJumping)
            return;
        else if (boss.IsVantrelPaused() && IsJumping)
        {
            PrepareForDuel();
            boss.AttackPlayerInMidAir();
        }
    }

    /// <summary>The hero has stayed in the air after his shot.</summary>
    internal bool HangsAfterShot => deed is Hovering { HasFired: true };

    /// <summary>
    /// Clearing PauseAfter keeps the current leap from running its pause once the duel has begun.
    /// </summary>
    internal void PrepareForDuel()
    {
        playerJumpedOrDashed = false;
        (deed as Leaping)?.PauseAfter = null;
        usedWeapon = selectedWeapon;
    }
}
