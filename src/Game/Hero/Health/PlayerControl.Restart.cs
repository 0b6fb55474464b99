namespace Velbrand;

// Brings the hero back to life, or back into a mission.
public sealed partial class PlayerControl
{
    private const float CombatOffDelay = 0.5f;

    /// <summary>The hero is back at the last checkpoint, as if nothing had happened since.</summary>
    public void SetParametersAtCheckPoint()
    {
        isEnemyCollided = false;
        Do(onFoot);
        StandAfterLanding();
        inGasRoom = false;
        AddLife(Game.owDataHolder.masterValues?.playerHealth ?? totalLives);
        Burning.PutOut();
        animator.Set(RunState, 0);
        effectsManager?.HideAll();
        HealthPointsBg?.LocalPosition = Health.BarPlace;
        (rigidBody.GravityScale, rigidBody.Drag, rigidBody.Velocity) = (UsualGravity, 0, Vector2.Zero);
        movementDirection = Vector2.Zero;
        LeaveFight();

        skipHealthDeduction = HasFreeHand;
        enemyHitAnimationOnlyOnce = spawnVantrel = false;
        Taught = new();
        // A lesson stops the hero's clock until its text has been read.
        enableCombatTimer |= !IsFirstLesson;
        BeIdle();
        // The hero's return to life is not shown.
        animator.CutTo(GoToIdle);
        // Behind a guard's back the hero would sneak from the first step; until then the music of the level plays, which starts again.
        StopSneakWalk();

        trajectory?.cancelTrajectoryAfterCheckpoint();
        // The arc of a lesson holds the hero where it begins, which may be far from here.
        RemoveCurveLine();
        isSentryGunTargeting = false;
        Health.Loss?.Forget();
    }

    public void ReviveFinished()
    {
        reviveAvailable = false;
        if (!fallDown)
            SetIdleState();
        isActive = true;
        AddLife(Game.owDataHolder.masterValues?.revive ?? 0);
    }

    /// <summary>A resumed mission gives the hero back what he had.</summary>
    public void SetPlayerLifesAndArmor(int playerHealth, int playerArmor)
    {
        lifes = playerHealth;
        totalLives = Game.owDataHolder.masterValues?.playerHealth ?? totalLives;
        Health.SetUpBar();
        MainDriver? driver = Mission?.mainDriver;
        armorPoints = LevelDataOf(Constants.ARMOR)?.damage ?? 0;
        if (driver is not { HasArmour: false })
            AddArmorToPlayer();
        else
            driver?.playerArmor?.Active = false;

        bool isFirst = Player.currentLevel == "L1";
        if (isFirst)
            driver?.playerArmor?.Active = false;
        armorPoints = isFirst ? 0 : playerArmor;
        Health.ShowArmour();
    }

    private void LeaveFight()
    {
        if (inCombatMode)
            IsPlayerInCombatMode = false;
        Mission?.mainDriver?.DisableRedAlertAndDetectedText();
        Turn?.Take();
        PausedByNarratveEnemy = false;
        pauseCamPosition = null;
        // A gun that still has the hero in its sights may start the fight again.
        Later(CombatOffDelay, disableCombatMode);
    }
}
