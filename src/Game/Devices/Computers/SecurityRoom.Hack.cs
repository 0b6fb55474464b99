namespace Velbrand;

// The hero walks to the pad, turns his back to the camera and types.
public sealed partial class SecurityRoom
{
    private const float StepTime = 0.05f, Beside = 2, SideDepth = 15;

    private DeviceNumbers? numbers;

    /// <summary>A tap on the pad's icon; called again when the hero has arrived there.</summary>
    public void OnEventTriggered(Node sender)
    {
        // Without a lock of its own it may still wait for another computer.
        if (isHacked || (isDoorLocked && !SpendDrives()) || eventSource is { collisionsNeeded: false })
            return;
        // Whoever has fled past the prisoner has yet to hear him: nobody gets back to him once the base blows up.
        if (levelDestructTrigger && World.FindFirst<NarrativeEnemyBehaviour>() is { IsPrisoner: true })
        {
            Mission?.mainDriver?.objectives.ShowObjectives();
            return;
        }
        if (healthBar is not { } bar)
        {
            OnHackDidComplted(true);
            return;
        }
        if (bar.Node.Active)
            return;
        PlaceBar(bar);
        OnHackStart?.Invoke(Node);
        if (PadZone is not { } zone || Mission is not { playerController: { } hero })
            return;
        playerZValue = hero.Node.Position.Z;
        Vector3 target = TypingPlace(hero, zone.Bounds.Centre.X);
        if (hero.currentHackingComputer != this)
            hero.Do(new Hacking(hero, this));
        float way = MathF.Abs(target.X - hero.Node.Place.X);
        if (way <= 1)
        {
            Begin(bar, hero, target);
            return;
        }
        hero.SetWalkAnimationForZuvek(0);
        hero.IsFacingRight = target.X > hero.Node.Place.X;
        hero.GoToPosition(target with { Z = hero.Node.Position.Z }, HackComputerAfterWalk, way * StepTime);
    }

    /// <summary>The stick pushed up does the same as a tap.</summary>
    public void OnMoving(Vector2 direction, TouchState state, Vector2 movement, JoyStickDirection way)
    {
        if (way != JoyStickDirection.Up || state != TouchState.Touching || eventSource is not { playerOnCol: true, triggerIcon.Node.IsShown: true }
            || Mission?.playerController is not { IsPlayerInCombatMode: false } hero || !hero.CanPlayerMoveUsingJoystick())
            return;
        hero.SetVelocityZero();
        OnEventTriggered(Node);
    }

    public void HackComputerAfterWalk()
    {
        // A guard may have stopped the hero on the way.
        if (Mission?.playerController?.currentHackingComputer == this)
            OnEventTriggered(Node);
    }

    /// <summary>An enemy attacks the hero: he has to start again.</summary>
    public void InterruptHack()
    {
        Sounds.StopSFX("sfx_hacking");
        RemoveSign();
        if (triggerIcon is { } icon && eventSource is { } pad)
        {
            pad.triggerIcon = icon;
            pad.collisionsNeeded = true;
            icon.Node.Active = false;
            pad.playerOnCol = false;
            triggerIcon = null;
        }
        healthBar?.HideLoadingBar();
    }

    /// <summary>In seconds.</summary>
    public float GetHackTime() => (numbers ??= DeviceNumbers.Of(Constants.RESOURCE_CATEGORY, Constants.COMPUTER, upgradeLevel)).HackTime;

    /// <summary>Whether the lock is open now.</summary>
    private bool SpendDrives()
    {
        if (!keyRecieved)
            return false;
        int price = eventSource?.flashLocksList is [var drives, ..] ? drives.keyCount : 0;
        DisableLock();
        eventSource?.removeFlashLockForDoor();
        Mission?.playerController?.AddFlashDrives(-price);
        return true;
    }

    /// <summary>Puts the bar on the upper edge of the computer.</summary>
    private void PlaceBar(HealthBar bar)
    {
        if (FindModel(isServer ? Server : Computer, withZone: true)?.Get<BoxCollider>() is { Bounds: var box })
            bar.Node.Position = new(box.Centre.X, box.Max.Y, Node.Position.Z);
    }

    private Vector3 TypingPlace(PlayerControl hero, float pad)
    {
        if (!isSideComputer)
            return new(pad, hero.Node.Place.Y, Node.Position.Z - 2);
        hero.IsFacingRight = LevelcomputerMeshReference is not { LocalRotation.Y: 180 };
        return new(hero.IsFacingRight ? pad - Beside : pad + Beside, hero.Node.Place.Y, SideDepth);
    }

    private void Begin(HealthBar bar, PlayerControl hero, Vector3 target)
    {
        bar.OnEventTriggered += OnHackAnimCompleted;
        bar.ShowLoadingBar(GetHackTime());
        hero.TriggerLiftPose(isSide: false);
        hero.GoToPosition(target, hero.StartHacking, 0.5f);
        if (eventSource is not { } pad)
            return;
        pad.hackPadArrow?.Active = false;
        if (pad.triggerIcon is not { } icon)
            return;
        triggerIcon = icon;
        icon.Node.Active = false;
        pad.triggerIcon = null;
        pad.collisionsNeeded = false;
    }
}
