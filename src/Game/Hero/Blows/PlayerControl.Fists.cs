/*
 * Carries a punch from the order to the rest after it. StartPunchAttack holds the timers, then
 * drops the hero from a hold or sends him to the guard with Punch, whose arrival callback starts
 * the clip. PunchEnemy or EnemyMeleePunchCompleted lets the timers go and deals the damage. A rest
 * of 1.5 follows, after which EnemyStabbedByPunchAttack clears the shared flags and
 * enemyToBeStabbed. SetJumpEnd can close a flying punch sooner.
 */
namespace Velbrand;

// Without a knife he has his fists: face to face, from behind, or at the end of a drop.
public sealed partial class PlayerControl
{
    private const string PunchAttack = "PunchAttack", PunchAttackState = "PunchAttackState";
    /// <summary>What he needs after a blow before anything else can happen.</summary>
    private const float PunchRest = 1.5f;

    /// <param name="stabIndex">0 = face to face, 1 = out of sneaking, 2 = from behind.</param>
    public void StartPunchAttack(EnemyPatrol enemy, int stabIndex)
    {
        // Leaves before the timers are paused, since no blow would follow to resume them.
        if (isMovingToPlaceMine)
            return;
        timeManager?.Pause();
        enemyToBeStabbed = enemy;
        isInIdleState = false;
        if (deed is Holding hold)
        {
            playerPunchedEnemy = true;
            DropOnto(hold, enemy);
        }
        else
            Punch(enemy, stabIndex);
        HandlePlayersTurnCompletion();
    }

    /// <summary>
    /// A draw of up to 3 plays state 0, a higher one state 1. States 2 and 3 belong to the punch
    /// out of sneaking and the one from behind.
    /// </summary>
    public void TriggerPunchAnimation() => StartPunch(World.Current.Random.Next(1, 6) <= 3 ? 0 : 1);

    public void TriggerGroundPunchAnimation()
    {
        StartPunch(2);
        IsSneakWalking = false;
    }

    public void TriggerMeleePunchAnimation()
    {
        StartPunch(3);
        IsSneakWalking = false;
    }

    /// <summary>His fist lands.</summary>
    public void PunchEnemy()
    {
        timeManager?.Resume();
        enemyToBeStabbed?.enemyBehaviour.EnemyPunchedByPlayer(GetHandAttackDamage());
        // The blow is no longer on its way, but isInMeleeAttack keeps the hero busy until the rest
        // is over.
        isEnemyStabbed = false;
        (deed as Diving)?.Finish();
        SetJumpEndStateAfterPunchAttack();
        isInMeleeAttack = true;
        Later(PunchRest, EnemyStabbedByPunchAttack);
    }

    /// <summary>
    /// PunchEnemy calls this for every punch it lands, so a hero who struck on his feet goes
    /// through the landing clip and sound as well.
    /// </summary>
    public void SetJumpEndStateAfterPunchAttack()
    {
        animator.Fire(JumpEnd);
        animator.Set(JumpEndState, 0);
        PlayBodySound("sfx_hero_land");
        skeletonRenderer?.Order = 32;
        TellJumpEnd();
    }

    /// <summary>The blow from behind lands. The big ones stay up and begin to wrestle.</summary>
    public void EnemyMeleePunchCompleted()
    {
        timeManager?.Resume();
        EnemyPatrol? enemy = enemyToBeStabbed;
        enemy?.EnemyMeleePunchedByPlayer(GetHandAttackDamage());
        isInMeleeAttack = true;
        isEnemyStabbed = false;
        // Oslan and bazooka guards leave before the idle state and the timed rest. The victim is
        // forgotten at once, and inHandMeeleAttack marks the guard as wrestling.
        if (enemy?.enemyBehaviour is { } victim && (victim.IsEnemyOslanType() || victim.IsEnemyBazookaType()))
        {
            enemy.inHandMeeleAttack = true;
            playerPunchedEnemy = false;
            enemyToBeStabbed = null;
            HandlePlayersTurnCompletion();
            return;
        }
        SetIdleState();
        Later(PunchRest, EnemyStabbedByPunchAttack);
    }

    /// <summary>
    /// Ends the rest; from here on SetJumpEnd finds no victim to finish.
    /// </summary>
    public void EnemyStabbedByPunchAttack()
    {
        HandlePlayersTurnCompletion();
        playerPunchedEnemy = isInMeleeAttack = false;
        enemyToBeStabbed = null;
    }

    /// <summary>The last blow after a flying punch has landed.</summary>
    public void SetJumpEnd()
    {
        // The guard dies here only if the rest has not already cleared both values. At a balcony's
        // end the call passes all his lives, elsewhere 0.
        if (playerPunchedEnemy && enemyToBeStabbed is { } enemy)
        {
            enemy.CheckAndDie("DeadByStab", false,
                enemy.enemyBehaviour.CheckForBalconyEndForKinfeAttack(false) ? enemy.propertiesComponent.lives : 0, 0);
            playerPunchedEnemy = playerKickedEnemy = zuvekHitEnemy = false;
        }
        SetIdleState();
        isInMeleeAttack = isEnemyStabbed = false;
        enemyToBeStabbed = null;
        HandlePlayersTurnCompletion();
        skeletonRenderer?.Order = 32;
        TellJumpEnd();
        // Leaves the body free to move but not to turn over.
        rigidBody.Frozen = Axes.Rotation;
    }

    private void Punch(EnemyPatrol enemy, int stabIndex)
    {
        isEnemyStabbed = playerPunchedEnemy = true;
        float place = enemy.Node.Place.X;
        CheckAndFlip(place - Node.Place.X);
        // Shows him running on the way; StartPunch sets the speed back to 0 on arrival.
        animator.Set(Speed, maxSpeed);
        if (stabIndex >= QuietStab)
        {
            // The goal lies behind the guard's back. With a guard at X 10 facing right, a normal
            // one is struck from 8 and any other from 7; facing left, from 12 or 13.
            float distance = enemy.enemyBehaviour.IsNormalEnemyType() ? 2 : 3;
            GoToPosition(Node.Position with { X = place + (enemy.IsFacingRight ? -distance : distance) }, TriggerMeleePunchAnimation, 0.2f, false);
        }
        else
            GoToPosition(Node.Position with { X = place - 2 * Ahead },
                stabIndex == GroundStab ? TriggerGroundPunchAnimation : TriggerPunchAnimation, 0.3f, false);
        PlaySteadily("sfx_stealth_kill");
    }

    private void StartPunch(int state)
    {
        animator.Set(Speed, 0);
        animator.Fire(PunchAttack);
        animator.Set(PunchAttackState, state);
    }
}
