namespace Velbrand;

// Who opens a door, and how it closes behind them.
public sealed partial class TwoPanelDoor
{
    /// <summary>Whether the door was locked at the last checkpoint.</summary>
    private bool wasLocked;
    /// <summary>The door has locked itself since then.</summary>
    private bool lockedAfterCheckPoint;

    /// <summary>A tap, a guard or a lift opens or closes the door.</summary>
    /// <param name="sender">The point that was tapped, or the guard who comes through, or the lift's stop.</param>
    public void TriggerDoor(Node? sender)
    {
        if (GameManager.Instance.isInfiniteLevel && isSingleDoor && !isOpen)
        {
            OpenDoorInEndLessMode();
            return;
        }
        // A guard neither has a key nor takes the hero's.
        bool isGuard = sender?.Layer == Layers.Enemy;
        if (isDoorLocked && (isGuard || !keyRecieved && !flashkeyRecieved && !retinakeyRecieved && !docKeyRecieved))
            return;
        NoteForRevive();
        if (isDoorLocked && !SpendItems())
            return;

        isPlayerOpenedDoor = !isGuard;
        if (!isGuard)
            duration = HeroTime;
        else if (!isSingleDoor)
            duration = GuardTime;
        if (sender?.Get<ElevatorStop>() is null)
        {
            if (!isGuard && Hero?.CanPlayerMoveUsingJoystick() is false)
                return;
            isDoorBashed = false;
        }
        TransitionState(!isOpen, isGuard ? sender!.Position.X : HeroX, false);
    }

    /// <summary>The hero leans on the closed door: with the stick towards it, or in a dash, he opens it.</summary>
    public void DoorEnter(Node hero)
    {
        if (GameManager.Instance.isInfiniteLevel)
        {
            MeetRunningHero();
            return;
        }
        if (isDoorLocked || opensByTap || Hero is not { isInBoxMovingMode: false, playerHoldingBox: false } player
            || Array.Exists(eventSources, static point => !point.collisionsNeeded))
            return;
        float way = player.Node.Position.X - doorPanels[0].Position.X;
        bool opens = LevelManager.Instance!.inputController.GetJoyStickCurrentDirection() switch
        {
            JoyStickDirection.Left => way > 0,
            JoyStickDirection.Right => way <= 0,
            JoyStickDirection.None => openDoorByDash && player.isDashing && ReferenceEquals(hero, player.Node)
                && (player.IsFacingRight ? way <= 0 : way >= 0),
            _ => false,
        };
        if (!opens)
            return;
        isDoorBashed = false;
        openDoorOnDelay();
    }

    public void DoorExit(Node hero)
    {
    }

    public void OnDoorEnter(Node eventObject)
    {
    }

    /// <summary>The hero opens the door at once.</summary>
    public void openDoorOnDelay()
    {
        duration = HeroTime;
        isPlayerOpenedDoor = true;
        NoteForRevive();
        TransitionState(!isOpen, HeroX, false);
    }

    public void Close() => TransitionState(false, HeroX, false);

    public void CloseDoorAndLockIt()
    {
        NoteForRevive();
        if (!isDoorLocked && LevelManager.Instance is { HasActiveCheckPoint: true })
            lockedAfterCheckPoint = true;
        isDoorLocked = true;
        if (isOpen)
            Close();
        foreach (EventSource point in eventSources)
        {
            point.ExitDoorStatus();
            point.EnabledTrigger();
        }
    }

    /// <summary>The hero is revived at a checkpoint before the door was used: it is shut, and locked as it was.</summary>
    public void ResetDoors()
    {
        reloadFromCheckPoint = true;
        doorInTransition = false;
        if (isDoorLocked || isOpen || tweens.Count > 0)
            Close();
        reloadFromCheckPoint = interactionUpdated = false;
        if (lockedAfterCheckPoint && !forceLocked)
            UnlockUnseen();
        lockedAfterCheckPoint = isPlayerOpenedDoor = isOpenedLeftSide = false;
        foreach (EventSource point in eventSources)
            point.playerOnCol = false;
        if (wasLocked)
            LockAgain();
    }

    /// <summary>A door that unlocks shows what is behind it.</summary>
    private void UnlockUnseen()
    {
        bool isSeen = darkRoomInstance is { isRevealed: true };
        DisableLock();
        if (!isSeen)
            darkRoomInstance?.EnableDarkRoom();
    }

    InteractableType IRecorded.Kind => InteractableType.kDoor;

    void IRemembered.Remember() => wasLocked = isDoorLocked;

    void IRemembered.Undo() => ResetDoors();

    /// <summary>A door that the hero has used once stays unlocked, unless it locks itself behind him.</summary>
    void IRecorded.Redo(InteractableObject end)
    {
        if (autoCloseDoor)
            EnableLockTrigger();
        else
            DisableLockTrigger();
    }

    /// <summary>The door strikes the guards behind it.</summary>
    public void CheckAndHitEnemy()
    {
        const float reach = 6, low = 2;
        Vector2 from = doorPanels[0].Place - new Vector2(0, low);
        foreach (Hit hit in World.Physics.FindAll(Probe.Ray(from, new Vector2(isOpenedLeftSide ? -1 : 1, 0), reach), Layers.Enemy))
        {
            if (hit.Node.GetAbove<EnemyPatrol>() is { isEnemyDied: false, isEnemySpawned: false } guard)
                guard.EnemyHitByDoor();
        }
    }

    /// <summary>The guards on both sides have heard the door, except while the player is still learning to walk.</summary>
    public void CheckAndAlertEnemy()
    {
        GameSessionHandler player = GameManager.Instance.gameSessionHandler;
        if (player.currentLevel == "L1" && player.gameSession?.userInfo is not { firstLevelTutorialFinished: true })
            return;
        EnemyController? guards = LevelManager.Instance?.enemyController;
        guards?.CheckAndAlertAllEnemiesInTheCurrentFloor(leftRoom);
        guards?.CheckAndAlertAllEnemiesInTheCurrentFloor(rightRoom);
    }

    public void UpdateAnalytics(string drivenType)
    {
    }

    /// <summary>Lets the hero step clear of the panel, then shuts and locks the door.</summary>
    private IEnumerator<Wait> CloseBehindHero(bool isTurnedLeft)
    {
        const float clearOnLeft = -0.6f, clearOnRight = 1, stepTime = 0.3f;
        yield return Wait.Frame;
        float way = HeroX - Node.Position.X;
        bool isClear = isTurnedLeft ? way <= clearOnLeft : way >= clearOnRight;
        if (isClear || Hero is not { } hero)
        {
            CloseDoorAndLockIt();
            yield break;
        }
        Vector3 target = hero.Node.Position with { X = Node.Position.X + (isTurnedLeft ? clearOnLeft : clearOnRight) };
        hero.GoToPosition(target, CloseDoorAndLockIt, stepTime);
    }

    private void NoteForRevive() => LevelManager.Instance?.NoteForRevive(this);
}
