namespace Velbrand;

// A gun's turn, from the moment it sees the hero to the end of its burst.
public abstract partial class DefenceGun
{
    protected const float AimTime = 0.2f;

    private const float AimHeight = 3.5f;

    /// <summary>The red line to the gun's target.</summary>
    public Node? TrajectoryLine;
    public Material? lineMaterial;

    /// <summary>Seconds from the first bullet until the gun may aim again.</summary>
    protected abstract float BurstTime { get; }

    /// <summary>A gun that waits for the hero behind an obstacle is in no fight: he would never get a turn.</summary>
    public bool IsInFight => !isDead && playerDetected && (isPlayertargeted || isShooting || player is not { } hero || !CheckForGround(hero.bounds.Centre));

    public bool IsAiming => !isDead && !isHacked && isPlayertargeted;

    public bool IsHolding => IsAiming;

    public bool IsDown => false;

    public void Fire()
    {
        if (isDead)
            return;
        RemoveLine();
        if (!isPlayertargeted || isShooting || isHacked)
        {
            StopShoot();
            return;
        }
        // What the hero does was meant before the player could see the fight: the gun aims anew when he has finished.
        if (Mission is { enemyController.Turn.IsSeen: false })
        {
            isPlayertargeted = false;
            return;
        }
        targetObject = player?.Node;
        Shoot(true);
    }

    /// <summary>
    /// The hero came into the gun's reach, and can be aimed at. The gun waits until he comes out from behind a wall, and until he has finished what
    /// he does: he is not hit before he has had a turn.
    /// </summary>
    /// <param name="isBehindGlass">The gun shoots the glass first.</param>
    protected void Notice(PlayerControl hero, bool isBehindGlass = false)
    {
        if (isDead || isHacked || isShooting || playerDetected || isPlayertargeted || hero.isDead || !hero.HasDone || !IsTarget(hero))
            return;
        playerDetected = true;
        if (isBehindGlass || !CheckForGround(hero.bounds.Centre))
            TargetPlayer(hero);
    }

    protected virtual bool IsTarget(PlayerControl hero) =>
        (hero.IsPlayerAccessible || hero.InClingEffect || hero.IsPlayerClimbing()) && hero.IsActive && !hero.isDashing
        && (hero.IsGrounded ? !hero.IsJumping : hero.isPaused || hero.InClingEffect || hero.IsInLadder);

    /// <summary>The hero left the gun's reach. A burst that is already due still comes.</summary>
    protected void LoseHero()
    {
        playerDetected = false;
        RemoveLine();
        Mission?.enemyController.EndFightIfOver();
    }

    /// <summary>An obstacle in the way is hit instead of the hero.</summary>
    protected abstract Vector2 PointToHit(PlayerControl hero, Vector2 aim);

    /// <summary>Turns the gun towards the aim point.</summary>
    protected abstract Tween? Turn(Vector2 target);

    protected void StopShoot()
    {
        CancelLater(StopShoot);
        isShooting = false;
        gunSmokeAnim?.Fire(Kind + "Idle");
        SoundManager.Instance.Stop(voice);
        if (!isHacked && playerDetected)
            return;
        RemoveLine();
        Mount?.Get<Animator>()?.On = true;
    }

    private void TargetPlayer(PlayerControl hero)
    {
        if (hero.isDead || isDead || isPlayertargeted || Mission is not { } mission)
            return;
        targetPosition = new(PointToHit(hero, new(hero.bounds.Centre.X, hero.Node.Place.Y + AimHeight)), hero.Node.Position.Z);
        hero.isSentryGunTargeting = true;
        hero.IsPlayerInCombatMode = true;
        isPlayertargeted = true;
        hero.PlayerTargeted();
        SetGunDirection(true);
        mission.enemyController.Turn.WaitForHero();
        hero.UpdatePlayersTurn(false);
    }

    private void SetGunDirection(bool isPlayer)
    {
        Mount?.Get<Animator>()?.On = false;
        if (Turn(new(targetPosition.X, targetPosition.Y)) is { } turn)
            turn.Then(() => Aimed(isPlayer));
        else
            Aimed(isPlayer);
    }

    private void Aimed(bool isPlayer)
    {
        if (isPlayer)
            player?.isSentryGunTargeting = false;
        // The gun or the hero may be dead by now.
        if (isDead)
            return;
        if (!isPlayer || player is not { isDead: false } hero)
        {
            Shoot(false);
            return;
        }
        if (!isPlayertargeted)
            return;
        DrawLine();
        hero.EnablePlayerTurnIndicator();
    }

    private void Shoot(bool isPlayer)
    {
        gunSmokeAnim?.Fire(Kind + "Fire");
        Sound.Play(voice, "sfx_turret_shoot");
        isShooting = true;
        StartRoutine(Burst(isPlayer));
    }

    private IEnumerator<Wait> Burst(bool isPlayer)
    {
        if (gunWeapon is { } weapon)
        {
            weapon.enemyGunPosition = Muzzle?.Position ?? Node.Position;
            weapon.Shoot(false);
        }
        yield return Wait.Frame;
        Later(BurstTime, StopShoot);
        isPlayertargeted = false;
        if (isPlayer)
            AlertRoom();
    }

    /// <summary>The hero is dead.</summary>
    private void Forget()
    {
        playerDetected = isPlayertargeted = false;
        StopShoot();
    }

    private void DrawLine()
    {
        RemoveLine();
        var line = new AimLine(AimLine.Danger, lineMaterial);
        line.Show((gunSmokeAnim?.Node ?? Node).Place, new(targetPosition.X, targetPosition.Y));
        TrajectoryLine = line.Node;
    }

    private void RemoveLine()
    {
        TrajectoryLine?.Destroy();
        TrajectoryLine = null;
    }
}
