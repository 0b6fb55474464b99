namespace Velbrand;

/// <summary>
/// The hero takes a guard from behind. The camera comes close, the hero steps up to the guard and strikes. The guard dies, or turns round and
/// strikes back. When his clip is over, or something has interrupted them, the camera goes back and the fight goes on.
/// </summary>
internal sealed class CloseUp(EnemyPatrol guard)
{
    private const float ZoomTime = 0.1f, Depth = -20, Ahead = 0.5f;

    /// <summary>From the moment the camera has arrived.</summary>
    public bool IsOn { get; private set; }

    private static CameraController? Camera => LevelManager.Instance?.cameraController;

    /// <summary>The hero strikes, or the guard has survived that and turns round.</summary>
    private bool IsUnderWay => guard is { player.IsInCloseUp: true }
        or { isEnemyDied: false, isEnemyStunned: false, animator.Next: "FirstCinematicEffect" or "CinematicTurn" };

    /// <summary>The player has chosen the blow.</summary>
    public void Begin(PlayerControl hero, CameraController camera, bool isKick)
    {
        SoundManager.Instance.Stop("music_sneakwalk");
        hero.inStealthAttackPose = false;
        camera.stealthAttackEnemy = null;
        hero.BeginQuietKill(guard, isKick);
        hero.CloseUp = this;
        LevelManager.Instance?.mainDriver?.PutAwayNews();
        guard.cameraStartPosition = camera.GetCameraPosition();
        Vector3 near = new(guard.Node.Position.X + guard.Side * Ahead, hero.bounds.Centre.Y, Depth);
        camera.SetMaxZoomDistance(near, StepUp, ZoomTime, checkForMovementEnable: true);
    }

    /// <summary>A big guard has survived a punch from behind. He answers as after a stab, but the camera stays where it is.</summary>
    public void BeginFromAfar()
    {
        if (Camera is { } camera)
            guard.cameraStartPosition = camera.GetCameraPosition();
        guard.player?.CloseUp = this;
        IsOn = true;
    }

    /// <summary>The camera has arrived: the hero steps behind the guard.</summary>
    public void StepUp()
    {
        IsOn = true;
        // Something else may have hit the hero first.
        if (guard.player is not { } hero || !hero.IsKillingQuietly(guard))
            return;
        guard.RemoveModeIndicator();
        if (IsTooLate(hero))
            return;
        float distance = guard.Kind.IsGiant ? 3.5f : guard.IsBoss || hero.IsKickingQuietly ? 2.5f : 1.5f;
        hero.IsFacingRight = guard.IsFacingRight;
        hero.StepBehind(hero.Node.Position with { X = hero.PlaceBeside(guard, -guard.Side * distance) }, Strike);
    }

    public void Strike()
    {
        if (guard.player is not { } hero || IsTooLate(hero))
            return;
        if (hero.IsKickingQuietly)
            hero.KickEnemy(guard, guard.stabIndex, true);
        else
            hero.StabEnemy(guard, guard.stabIndex);
        DrawHero(hero, behind: 1);
    }

    /// <summary>Each frame: the clip that would end the close-up may have been cut off, or has never begun.</summary>
    public void Watch()
    {
        if (IsOn && !IsUnderWay && !guard.Gone)
            End();
    }

    /// <summary>The blow and everything that followed are over.</summary>
    public void End()
    {
        if (!IsOn)
            return;
        IsOn = false;
        GoBack();
        guard.enemyBehaviour.CheckAndTargetPlayerAfterStealthKill();
        if (guard.player is { } hero)
            DrawHero(hero, behind: 0);
        guard.stabIndex = StabIndex.None;
    }

    /// <summary>The hero has kicked the guard away, and the camera follows after a moment.</summary>
    public void EndByKick()
    {
        IsOn = false;
        guard.StartRoutine(GoBackAfter(0.3f));
    }

    public IEnumerator<Wait> GoBackAfter(float seconds)
    {
        yield return seconds;
        GoBack();
    }

    /// <summary>Something else has killed the guard first: the hero, who crouches behind him, stands up.</summary>
    private bool IsTooLate(PlayerControl hero)
    {
        if (!guard.isEnemyDied)
            return false;
        hero.FinishBlow();
        hero.BeIdle();
        return true;
    }

    private void GoBack() => Camera?.SetMaxZoomDistance(guard.cameraStartPosition, null, ZoomTime, checkForMovementEnable: false);

    private void DrawHero(PlayerControl hero, int behind)
    {
        if (hero.skeletonRenderer is { } figure && guard.skeletonAnimator is { } own)
            figure.Order = own.Order - behind;
    }
}
