namespace Velbrand;

// A mine or grenade explodes beside the guard.
public sealed partial class EnemyPatrol
{
    private const float DownAfterMine = 4;

    public void HitByCufflinkMine(int damageDealt, Vector3 minePosition, string weaponCOde)
    {
        if (isEnemyDied)
            return;
        DestoryTrajectoryPath();
        lure = null;
        CheckAndDieByCufflinkMine(new(damageDealt) { By = HitBy.Mine, FromRight = minePosition.X > Node.Position.X, Clip = DeathClip.Mine });
        isEnemySpawnedAtLift = false;
        End<Asleep>();
    }

    public void CheckAndDieByCufflinkMine(Wound wound)
    {
        if (player is { } hero)
        {
            hero.isPlayerTargeted = false;
            hero.EnablePlayerTurnIndicator();
            // A dog that holds the hero stays his target: he pushes it off, and is free when it dies.
            if (!hero.InDogAttack)
                hero.TargtedEnemy = null;
        }
        timeManager.RemoveAllTimers(Node);
        UpdateHealth(wound.Damage);
        if (enemyBehaviour.CanTriggerVantrelSequence())
        {
            StartEscapeSequenceForVantrel();
            return;
        }
        if (propertiesComponent.lives <= 0)
        {
            End<Asleep>();
            playerDetected = false;
            ResetAnimationTriggers();
            Die(wound);
        }
        else
        {
            if (IsDog)
            {
                End<Asleep>();
                DogHitInAttack(true);
            }
            else if (IsBoss)
                FearMine();
            else
                FallByMine(wound);
            Groan();
        }
    }

    public void VantrelCufflinkMineFearAnimationFinished() => PunchPlayer(damagePlayer: false, "CufflinkMineJump", isCufflinkMine: true);

    /// <summary>The boss answers with an attack. Until he has come in and said his words, he does not let himself be disturbed.</summary>
    public void VantrelActionAfterCufflinkMineExplosion()
    {
        if (deed is not (Flying { Enters: true } or Challenging))
            TriggerVantrelDashAction();
    }

    /// <summary>The mine that drew the guard is gone: he goes back to his patrol, unless he is not there yet or something has got hold of him.</summary>
    public void DisableCufflinkMineMode()
    {
        if (shooting || enemyFallDown)
            return;
        lure = null;
        if (deed is not OnDuty or WalkingIn)
            return;
        RemoveModeIndicator();
        SetEnemyState(EnemyState.NormalWalk);
        playerDetected = false;
        DisableHandsWithDelay(false);
    }

    /// <summary>In the air the boss cannot start back. As he comes in, he says his words all the same: the hero waits for their end.</summary>
    private void FearMine()
    {
        if (deed is not (Airborne or StrikingInAir or FearingMine or Challenging))
            Do(new FearingMine(this));
    }

    private void FallByMine(Wound wound)
    {
        playerDetected = false;
        enemyController.EndFightIfOver();
        if (isCufflinkMineFalldown)
            return;
        DropShot();
        // A sleeping guard is already lying down; only his sleep ends.
        if (isCollapsed)
            Do(new Floored(this, wound) { IsStill = true });
        else if (deed is Floored lying)
            lying.Wound = wound;
        else
            ThrowDown(wound);
        if (deed is Floored down)
        {
            down.Run(GetUpWithDelay(DownAfterMine));
            return;
        }
        // Nothing knocks a guard down while he kicks or walks in: he goes on with it.
        if (!isEnemyDied && deed is not (StrikingHero or WalkingIn))
            ResumeEnemy();
    }
}
