/*
 * Starts the hero's attacks on a guard who is unaware or lying down, and keeps the crouching pose
 * that comes before them. StabEnemy stores the victim in enemyToBeStabbed and goes by stabID: a
 * quiet stab plays a clip through SetCinematicEffect, a ground stab goes to StabLying or, while
 * isPaused, to StabLyingFromAir. Both of these fire the StabAfterJump clip, and the method of that
 * name strikes the stored victim. KickEnemy starts a kick instead, quiet or open.
 */
namespace Velbrand;

// From behind, without a sound; and the end of somebody who lies on the floor.
public sealed partial class PlayerControl
{
    private const string StealthPose = "StealthAttackPose";
    private const int QuietStab = 2, GroundStab = 1;
    /// <summary>
    /// Multiplied by Ahead and taken from the victim's X, so the hero stops short of him on the
    /// near side. Ramming has a KickReach of its own, 5.
    /// </summary>
    private const float BesideBody = 2, KickReach = 2.5f;

    /// <param name="stabID">1 = he lies on the floor, 2 = he knows nothing.</param>
    public void StabEnemy(EnemyPatrol enemy, int stabID)
    {
        // StabWhoLiesThere needs stabFallEnemyFromCling, so lowering it here keeps one climb from
        // giving two stabs.
        playerJumpedOrDashed = stabFallEnemyFromCling = false;
        enemyToBeStabbed = enemy;
        usedWeapon = Constants.KNIFE;
        if (stabID == QuietStab)
        {
            StopSneakWalk();
            isInIdleState = false;
            bool isAtWall = enemy.enemyBehaviour.IsNormalEnemyType() && enemy.enemyBehaviour.CheckForGroundForStealthAttackNearWall();
            // Next leaves out its upper bound, so this draws 1 to 6, two numbers for each of three
            // clips. The wall check forces 5, which means the third clip.
            cinematicEffectIndex = isAtWall ? 5 : World.Current.Random.Next(1, 7);
            SetCinematicEffect(enemy);
        }
        else if (stabID == GroundStab)
        {
            isInMeleeAttack = true;
            if (isPaused)
            {
                // This way leaves before the knife report and the stealth sound; StabLyingFromAir
                // plays a sound of its own.
                StabLyingFromAir(enemy);
                return;
            }
            StabLying(enemy);
        }
        Report("knife_usage");
        PlaySteadily("sfx_stealth_kill");
    }

    /// <summary>He has climbed up to somebody who lies at the edge.</summary>
    internal void StabWhoLiesThere()
    {
        if (stabFallEnemyFromCling && enemyToBeStabbed is { } enemy)
            StabEnemy(enemy, GroundStab);
    }

    /// <summary>The blade goes into the one on the floor.</summary>
    public void StabAfterJump()
    {
        enemyToBeStabbed?.EnemyStabbed("DeadByStab", 0);
        HandlePlayersTurnCompletion();
    }

    /// <summary>Each kind of guard dies in its own way.</summary>
    public void SetCinematicEffect(EnemyPatrol enemy)
    {
        EnemyAttackBehaviour victim = enemy.enemyBehaviour;
        // The index counts for normal guards alone and must be set beforehand, as StabEnemy does.
        // The other kinds go by type.
        animator.Fire(victim.IsNormalEnemyType()
            ? cinematicEffectIndex switch { 1 or 2 => "FirstCinematicEffect", 3 or 4 => "SecondCinematicEffect", _ => "ThirdCinematicEffect" }
            : victim.IsEnemyOslanType() ? "OslanCinematicEffect"
            : victim.IsEnemyBazookaType() ? "BazookaCinematicEffect"
            : victim.IsEnemyHadrikType() ? "HadrikCinematicEffect"
            : enemy.IsBoss ? "KnifeGroundAttack" : "FirstCinematicEffect");
    }

    /// <summary>He crouches behind a guard, ready.</summary>
    public void TriggerStealthAttackPose(bool enemyFacingRight)
    {
        inStealthAttackPose = true;
        StopSneakWalk();
        IsFacingRight = enemyFacingRight;
        if (animator.State != StealthPose)
            animator.Fire(StealthPose);
    }

    /// <summary>Behind a guard the world waits for the blow. Who pushes the stick away from him has thought better of it.</summary>
    private void LeaveGuardAlone(float direction)
    {
        // The sign is compared with the facing: when he faces right, 0.5 gives true == true and
        // returns, while -0.5 gives false == true and goes on. The timers must be paused already,
        // since the last step resumes them.
        if (direction == 0 || direction > 0 == IsFacingRight || inCombatMode || timeManager is not { IsPaused: true } || Mission is not { } mission
            || !(inStealthAttackPose || isSneakWalking))
            return;
        foreach (EnemyPatrol guard in mission.enemyController.enemiesList)
            guard.ForgetQuietKill();
        inStealthAttackPose = isInIdleState = false;
        StopSneakWalk();
        SetIdleState();
        CheckAndFlip(direction);
        timeManager.Resume();
    }

    /// <param name="stabbing">The knife is offered, not a kick.</param>
    public void UpdateStealthPoseForSelectedWeapon(bool stabbing)
    {
        if (inStealthAttackPose)
            animator.Set("StealthAttackPoseState", stabbing ? 0 : 1);
    }

    /// <param name="stealth">From behind; he stands there already.</param>
    public void KickEnemy(EnemyPatrol enemy, int stabID, bool stealth)
    {
        if (stealth)
        {
            StopSneakWalk();
            isInIdleState = false;
            enemyToBeStabbed = enemy;
            usedWeapon = Constants.KNIFE;
        }
        else
            BeginAttack(enemy);
        animator.Fire("CinematicKick");
        isInMeleeAttack = true;
        PlayBlow("sfx_kick");
        // A quiet kick needs no approach, and the turn is not completed here.
        if (stealth)
            return;
        CheckAndFlip(enemy.Node.Place.X - Node.Place.X);
        // With Ahead at 1 and the guard at X 10, he is sent to 7.5; the next step turns him to
        // face the guard.
        GoToPosition(Node.Position with { X = enemy.Node.Place.X - KickReach * Ahead }, null, 0.1f, false);
        IsFacingRight = !enemy.IsFacingRight;
        AnswerCombatLesson();
        if (Chapter == 1 && Teacher is { displaying: true, currentDialogueIndex: 33 } lesson)
            lesson.DismissDialogue(false);
        HandlePlayersTurnCompletion();
    }

    private void StabLyingFromAir(EnemyPatrol enemy)
    {
        Do(onFoot);
        // The facing is settled before PlaceBeside is asked, because that reckons with Ahead.
        if (IsFacingRight == enemy.IsFacingRight)
            IsFacingRight = !enemy.IsFacingRight;
        animator.Fire("StabAfterJump");
        animator.Set("StabJump", 1);
        GoToPosition(PlaceBeside(enemy), null, 0.5f, false);
        PlayBlow("sfx_knife_stab", 0.7f);
    }

    private void StabLying(EnemyPatrol enemy)
    {
        if (deed is Holding)
            Do(onFoot);
        CheckAndFlip(enemy.Node.Place.X - Node.Place.X);
        isInIdleState = false;
        // Draws 1 to 9, so he slits five times in nine. Clip state and sound both follow this one
        // draw and so agree.
        bool slits = World.Current.Random.Next(1, 10) <= 5;
        animator.Fire("StabAfterJump");
        animator.Set("StabJump", slits ? 0 : 1);
        PlayBlow(slits ? "sfx_knife_slice" : "sfx_knife_stab", 0.7f);
        // Closer than 1 to the body's centre he stays where he is, except with the Oslan type.
        // With Ahead at 1 and the guard's centre and node both at X 10, he stays at 9.5, but from
        // 8.5 he is moved to 8.
        if (enemy.enemyBehaviour.IsEnemyOslanType() || MathF.Abs(enemy.bounds.Centre.X - Node.Place.X) >= 1)
            GoToPosition(PlaceBeside(enemy), null, 0.1f, false);
        Mission?.inputController.IsEnabled = true;
    }

    /// <summary>On the guard's floor, at his own depth.</summary>
    private Vector3 PlaceBeside(EnemyPatrol enemy) => new(enemy.Node.Place.X - BesideBody * Ahead, enemy.Node.Place.Y, Node.Position.Z);
}
