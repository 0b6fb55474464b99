/*
 * Runs a gun's change of sides, from the tap through the glasses to its first shot at a guard.
 * TryHack checks the conditions and Hack starts the loading bar, whose event calls
 * HackingCompleted to record the result, or to discard it if the gun is dead. The flag isHacked
 * turns true when the bar starts, not when it is full, and the aiming and firing code reads the
 * same flag. From then on LookForGuards feeds EnemyEnterGunRegion, which uses the same turning and
 * burst as shots at the hero. SetUpHack must come first, and EndHack undoes its subscriptions.
 */
namespace Velbrand;

// Through his glasses the hero turns a gun against its owners.
public abstract partial class DefenceGun
{
    private const float HalfBar = 1.75f;

    private static readonly Vector2 hackZone = new(7);

    /// <summary>Fills while the gun is being hacked.</summary>
    public HealthBar? bar;

    private readonly HackSign hackSign = new();
    private HackMark? mark;
    private CameraController? view;

    /// <summary>
    /// Raised when the bar completes on a living gun, but not by HackOnResume.
    /// </summary>
    public event Action? OnHacked;

    protected abstract HackObjectType HackType { get; }

    protected abstract InteractableType Record { get; }

    protected abstract Vector3 HackBarPlace { get; }

    /// <summary>The place of the sign over a hacked gun.</summary>
    protected abstract Vector3 HackSignPlace { get; }

    public bool IsHacked() => isHacked;

    /// <summary>
    /// ARmodePropOutline calls this only for a SecurityRoom, so a gun has nothing to do here.
    /// </summary>
    public void ARExitSilhouetteCheck()
    {
    }

    /// <summary>In seconds.</summary>
    public float GetHackTime() => Numbers.HackTime;

    public void EnterARMode()
    {
        // Hidden before the checks, so a gun that can't be hacked loses its shoot icon too.
        shootIcon?.Show(false);
        if (isHacked || isDead || !IsVisible() || !RoomsInReach.Include(Room, isInView: true))
            return;
        hackIcon?.Show(true);
        OfferHack();
    }

    public void ExitARMode()
    {
        hackIcon?.Show(false);
        mark?.Show(false);
    }

    /// <summary>The bar is full.</summary>
    public void HackingCompleted(Node sender)
    {
        if (Mission is not { } mission)
            return;
        // Comes before the check of isDead, so the lesson hears of the end even if the gun was
        // destroyed.
        TellLesson(mission);
        bar?.ResetBar();
        // A grenade may have destroyed the gun meanwhile.
        if (isDead)
            mission.mainDriver?.ReduceArHackCount(1);
        else
        {
            OnHacked?.Invoke();
            OnHackCompleted(HackType);
            mission.NoteChange(this, DefenseSaveState.Hacked);
            ShowHacked();
        }
        // Both outcomes leave the list. Restore takes a gun still found there as one whose bar is
        // running, and hides that bar.
        mission.hackingObjects.Remove(Node);
        mission.mainDriver?.EnableArButtonAfterHack();
        mission.DisableComputerHackEffectWithDelay();
    }

    public virtual void OnHackCompleted(HackObjectType type) => isHacked = true;

    /// <summary>The gun is the target of the lesson about the glasses.</summary>
    protected virtual void OfferHack()
    {
    }

    protected virtual void TellLesson(LevelManager mission)
    {
    }

    protected virtual void HackBegins(LevelManager mission)
    {
    }

    protected void EnemyEnterGunRegion(EnemyPatrol? guard)
    {
        if (guard is null or { isEnemyDied: true } || isShooting || isDead || !CanHunt(guard))
            return;
        // Set before the gun turns, so later calls are refused until StopShoot clears it. With
        // guards on both sides, the left one is found first and the right one must wait.
        isShooting = true;
        playerDetected = false;
        targetPosition = new(guard.bounds.Centre, guard.Node.Position.Z);
        targetObject = guard.Node;
        guard.attackedByGun = true;
        // False leads through Aimed to a burst without a red line, a turn for the hero or an alert
        // to the room.
        SetGunDirection(false);
    }

    protected virtual bool CanHunt(EnemyPatrol guard) => true;

    /// <summary>How far the gun looks for guards on both sides.</summary>
    protected abstract float HuntingReach { get; }

    protected virtual void ShowHacked()
    {
        life?.MarkHacked();
        ShowRange(true, isHacked: true);
        ShowEye();
        mark?.Show(false);
        hackSign.Show(Node.Parent, HackSignPlace);
    }

    /// <summary>The gun was hacked before the player left the mission.</summary>
    protected void HackOnResume()
    {
        // Must precede ShowHacked, because ShowEye reads isHacked.
        TurnToHero();
        ShowHacked();
    }

    /// <summary>The gun is the hero's from now on.</summary>
    protected void TurnToHero()
    {
        isHacked = true;
        playerDetected = false;
        hackIcon?.Show(false);
    }

    private void RemoveHackSign()
    {
        mark?.Show(false);
        hackSign.Remove();
    }

    /// <summary>A red wedge marks an enemy's gun, a green circle the hero's.</summary>
    private void ShowEye()
    {
        Mount?.Find("eye")?.Active = !isHacked;
        Mount?.Find("eye-hacked")?.Active = isHacked;
    }

    private void SetUpHack()
    {
        if (World.Resources.Load<Template>("Prefabs/Ingame_Prefabs/AR/TimeIndicatorBar")?.Build(parent: Node) is { } made)
        {
            made.LocalPosition = HackBarPlace;
            Facing.PutUpright(made);
            // That place is its left end.
            foreach (Node part in made.Children)
                part.LocalPosition += new Vector3(HalfBar, 0, 0);
            bar = made.Get<HealthBar>();
        }
        mark = HackMark.Build(Node, new(Node.ToLocal(Body.Bounds.Centre), 0));
        // An endless level gets the bar and the mark, but no icons and no link to the camera's
        // events.
        if (IsEndless)
            return;
        shootIcon = ActionIcons.Over(Node, IconPlace, ClickableType.kActionSentryGunShoot, "SP_gun", OnClickedShootButton);
        // Both icons share one handler, which hacks or shoots depending on whether the glasses are
        // on.
        hackIcon = ActionIcons.Over(Node, IconPlace, ClickableType.kActionSentryGunHack, "SP_hack", OnClickedShootButton);
        hackIcon.Node.Get<BoxCollider>()!.Size = hackZone;
        view = Mission?.cameraController;
        view?.OnEnterARMode += EnterARMode;
        view?.OnExitARMode += ExitARMode;
    }

    private void TryHack()
    {
        if (!isHacked && !isDead && Mission is { mainDriver: { } driver } mission && driver.CanHackInArMode())
            Hack(mission, driver);
    }

    private void Hack(LevelManager mission, MainDriver driver)
    {
        mission.NoteForRevive(this);
        mission.hackingObjects.Add(Node);
        // From here the gun can't fire at the hero, and TryHack refuses a second tap while the bar
        // fills.
        TurnToHero();
        mark?.Show(true);
        driver.SetArButtonInteractable(false);
        player?.SetARHackTrigger();
        Sound.Play("sfx_hacking");
        if (bar is { } progress)
        {
            // The bar has removed the listeners of an earlier hack.
            progress.OnEventTriggered += HackingCompleted;
            progress.ShowLoadingBar(GetHackTime());
        }
        driver.UpdateArModeHackCount();
        HackBegins(mission);
    }

    private void EndHack()
    {
        // Without this the camera controller would go on calling a destroyed gun.
        view?.OnEnterARMode -= EnterARMode;
        view?.OnExitARMode -= ExitARMode;
        view = null;
    }

    private void LookForGuards()
    {
        Vector2 from = new(Node.Place.X, Body.Bounds.Centre.Y);
        LookForGuard(from, -Vector2.UnitX);
        LookForGuard(from, Vector2.UnitX);
    }

    private void LookForGuard(Vector2 from, Vector2 way)
    {
        // The ray looks only for enemies, so comparing rooms is what spares a guard next door.
        if (World.Physics.Find(Probe.Ray(from, way, HuntingReach), Layers.Enemy, out Hit hit)
            && hit.Node.GetAbove<EnemyPatrol>() is { } guard && guard.roomSizeCollider == Room)
            EnemyEnterGunRegion(guard);
    }
}
