namespace Velbrand;

// What hits do to a gun, and how a checkpoint restores it.
public abstract partial class DefenceGun
{
    /// <summary>The gun was the hero's at the last checkpoint.</summary>
    private bool wasHacked;

    protected abstract string DestroyedSound { get; }

    /// <summary>The gun hangs its head. Only sentry guns have such a picture.</summary>
    private Node? SwitchedOff => Node.Parent?.Find("off");

    /// <summary>The gun at which the player learns to use the glasses.</summary>
    protected virtual bool IsForLesson => false;

    /// <summary>A retry switches on again what a computer has switched off.</summary>
    public override void Enabled()
    {
        SwitchedOff?.Active = false;
        if (body is null || isDead)
            return;
        ShowRange(true, isHacked);
        SetReach(true);
        if (isHacked)
            hackSign.Show(Node.Parent, HackSignPlace);
    }

    /// <summary>A computer switches the gun off. Beside it are its still picture, the marks of its reach and the sign of a hack.</summary>
    public override void Disabled()
    {
        if (body is null || isDead)
            return;
        SwitchedOff?.Active = true;
        ShowRange(false, isHacked);
        SetReach(false);
        hackSign.Remove();
        // The end of the mission takes everything at once, and no fight ends there.
        if (Node.Active)
            return;
        isPlayertargeted = false;
        player?.isSentryGunTargeting = false;
        LoseHero();
    }

    public void CheckAndDie(int damageCount)
    {
        AddHealth(-damageCount);
        if (Mission is { } mission)
            mission.NoteForRevive(this);
        if (lifes > 0 || isDead)
            return;
        FallSilent();
        if (!IsEndless)
        {
            Mission?.enemyController.EndFightIfOver();
            Mission?.NoteChange(this, DefenseSaveState.Destroyed);
        }
        if (IsForLesson)
            ARTutorial.Running?.GiveWay();
        ShowDestroyEffect();
        Sound.Play(DestroyedSound);
    }

    InteractableType IRecorded.Kind => Record;

    void IRemembered.Remember() => wasHacked = isHacked;

    void IRemembered.Undo()
    {
        Restore();
        if (wasHacked)
            HackOnResume();
    }

    void IRecorded.Redo(InteractableObject end)
    {
        if (end.defenseSaveState == DefenseSaveState.Hacked)
            HackOnResume();
        else if (end.defenseSaveState == DefenseSaveState.Destroyed)
            DestroyOnResume();
    }

    public void AddHealth(int life)
    {
        lifes += life;
        this.life?.Show(lifes);
        // A hacked gun stays the hero's, however badly damaged it is.
        if (isHacked)
            this.life?.MarkHacked();
    }

    /// <summary>The colliders by which the gun is hit and tapped: off when it is destroyed.</summary>
    protected virtual void SetReach(bool isOn)
    {
    }

    /// <summary>The gun was destroyed before the player left the mission.</summary>
    protected void DestroyOnResume()
    {
        lifes = 0;
        FallSilent();
        ShowDestroyEffect();
    }

    /// <summary>Restores the gun as it was when the level began.</summary>
    protected void Restore()
    {
        Node.Active = true;
        if (Mission?.hackingObjects.Remove(Node) is true)
            bar?.HideLoadingBar();
        isDead = isHacked = isShooting = playerDetected = isPlayertargeted = false;
        CancelLater(StopShoot);
        Mount?.Active = true;
        Mount?.Get<Animator>()?.On = true;
        destroyEffect?.Active = false;
        Wreck?.Active = false;
        SetReach(true);
        ShowRange(true, isHacked: false);
        ShowEye();
        RemoveHackSign();
        lifes = GetHealth();
        life?.IsShown = true;
        life?.Show(lifes);
        life?.Loss?.Forget();
    }

    private void FallSilent()
    {
        RemoveLine();
        isDead = true;
        playerDetected = false;
        player?.isSentryGunTargeting = false;
        SetReach(false);
        StopShoot();
        life?.IsShown = false;
        RemoveHackSign();
        shootIcon?.Show(false);
        hackIcon?.Show(false);
    }

    private void ShowDestroyEffect()
    {
        destroyEffect?.Active = true;
        Wreck?.Active = true;
        ShowRange(false, isHacked);
        Node.Active = false;
    }
}
