namespace Velbrand.Bots;

public sealed partial class SkilledPlayer
{
    /// <summary>The distance at which guards notice the hero.</summary>
    private const float Sight = 36;

    /// <summary>The part of a room that the hero has to cross before he is hidden again.</summary>
    private const float RoomAhead = 45;

    /// <summary>The distance at which guards who have noticed the hero still see him.</summary>
    private const float LongSight = 92;

    /// <summary>How long the player waits for a guard to turn his back. Some never do.</summary>
    private float Patience => IsPatient ? 300 : 40;

    /// <summary>The hero must not be seen.</summary>
    public bool IsCareful { get; set; }

    /// <summary>Kills a guard from behind, or from the hiding spot that the hero is in.</summary>
    public void Stab(EnemyPatrol guard, float seconds = 20)
    {
        for (double end = game.Now + seconds + Patience, patience = game.Now + Patience; !guard.isEnemyDied;)
        {
            if (IsOnOtherFloor(guard))
                throw new DisturbedException(Describe(guard));
            if (game.Now > end)
                throw new StuckException($"cannot stab guard {guard.id}, {game.Place()}, {Describe(guard)}");
            if (game.Now > patience && !HasHisBackToMe(guard))
            {
                Attack(guard);
                break;
            }
            if (Hero.IsPlayerInCombatMode)
            {
                if (!Strike(guard))
                    game.Frame();
            }
            else if (Hero.IsPlayerHidden && IsCareful)
                Lurk(guard);
            else if (IconOver(guard) is { } icon)
            {
                TapOn(icon);
                game.Wait(0.5f);
            }
            else if (Hero.IsPlayerHidden)
                Lurk(guard);
            else if (HasHisBackToMe(guard))
                StepUpTo(guard);
            else
                game.Frame();
        }
        // Whoever burns must not wait until the fire goes out: he may stand in it.
        game.Until(() => Hero.onFire || Hero.CanPlayerMoveUsingJoystick(), 10, "gets up from the stab");
        Listen();
    }

    /// <summary>Attacks a guard after waiting long enough.</summary>
    private void Attack(EnemyPatrol guard)
    {
        game.Think($"waits no longer for guard {guard.id}");
        if (Hero.IsPlayerHidden)
            LeaveHiding();
        bool wasCareful = IsCareful;
        IsCareful = false;
        Fight([guard]);
        IsCareful = wasCareful;
    }

    /// <summary>A guard with the hero behind him.</summary>
    private EnemyPatrol? Unaware() => Mission.enemyController.enemiesList.Find(static guard => guard.isStabButtonEnabled());

    /// <summary>A guard who looks towards the hero and is near enough to notice him.</summary>
    private EnemyPatrol? Watcher(bool isAhead = false)
    {
        if (Hero.IsPlayerHidden && !isAhead)
            return null;
        foreach (EnemyPatrol guard in Mission.enemyController.enemiesList)
            if (IsAwake(guard) && (!HasHisBackToMe(guard) || IsSmelt(guard)) && MathF.Abs(guard.Node.Place.Y - Y) < 4
                && MathF.Abs(guard.Node.Place.X - X) < (isAhead ? RoomAhead : Sight)
                && (isAhead || Hero.CanSeeEnemy(guard)))
                return guard;
        return null;
    }

    /// <summary>Waits until all guards ahead turn their backs. In dim rooms they can hardly be seen.</summary>
    private void WaitForBacks()
    {
        if (!IsCareful || !IsAnyoneNear() || IsSomebodyAsleep())
            return;
        for (double end = game.Now + 15; game.Now < end && Watcher(isAhead: true) is null && !Hero.IsPlayerInCombatMode;)
            game.Frame();
        for (double end = game.Now + 60; game.Now < end && Watcher(isAhead: true) is not null && !Hero.IsPlayerInCombatMode;)
            game.Frame();
    }

    /// <summary>Waits until no guard looks at the place where the hero will arrive.</summary>
    public void WaitForLull(Vector2 place)
    {
        // The hero cannot wait in gas.
        if (Hero.inGasRoom)
            return;
        bool IsWatched() => Mission.enemyController.enemiesList.Exists(guard => IsAwake(guard) && MathF.Abs(guard.Node.Place.Y - place.Y) < 4
            && MathF.Abs(guard.Node.Place.X - place.X) < (IsSmelt(guard) ? Scent : Sight)
            && (IsSmelt(guard) || place.X > guard.Node.Place.X == guard.IsFacingRight));
        for (double end = game.Now + 30; game.Now < end && IsWatched() && !Hero.IsPlayerInCombatMode;)
            game.Frame();
    }

    /// <summary>Lets time pass, for example until guards stop searching, unless they find the hero.</summary>
    public void Linger(float seconds)
    {
        for (double end = game.Now + seconds; game.Now < end && !Hero.IsPlayerInCombatMode;)
            game.Frame();
    }

    /// <summary>Whether a guard nearby is asleep: he will wake soon, so there is no time to wait.</summary>
    private bool IsSomebodyAsleep() => Mission.enemyController.enemiesList.Exists(guard =>
        guard is { isCollapsed: true, isEnemyDied: false } && MathF.Abs(guard.Node.Place.Y - Y) < 4 && MathF.Abs(guard.Node.Place.X - X) < LongSight);

    /// <summary>Whether a guard is up and hostile.</summary>
    private static bool IsAwake(EnemyPatrol guard) => IsUp(guard) && !guard.IsCalm;

    private bool IsAnyoneNear() => Mission.enemyController.enemiesList.Exists(guard =>
        IsAwake(guard) && MathF.Abs(guard.Node.Place.Y - Y) < 4 && MathF.Abs(guard.Node.Place.X - X) < RoomAhead);

    /// <summary>Moves out of a guard's sight until he has lost interest.</summary>
    private void Avoid(EnemyPatrol watcher)
    {
        const float margin = 6;
        int away = MathF.Sign(X - watcher.Node.Place.X);
        bool IsSafe() => !Hero.CanSeeEnemy(watcher)
            || MathF.Abs(watcher.Node.Place.X - X) > (watcher.currentState is EnemyState.NormalWalk or EnemyState.Patrol ? Sight + margin : LongSight);
        if (IsBeamNext(away))
            game.Frame();
        else if (!Push(away, 0, () => IsSafe() || IsHeldUp() || IsBeamNext(away) || Hero.IsPlayerInCombatMode, 4) && IsHeldUp() && Offers(ClickableType.kActionDoor))
            OpenDoor();
        for (double end = game.Now + 20; game.Now < end && (watcher.playerDetected || !HasHisBackToMe(watcher)) && IsSafe() && !Hero.IsPlayerInCombatMode;)
            game.Frame();
    }

    /// <summary>Waits in the hiding spot until the guard has passed and walks away. An attack from the front only knocks a guard down.</summary>
    private void Lurk(EnemyPatrol guard)
    {
        float distance = MathF.Abs(guard.Node.Place.X - X);
        // A guard who stands at his post never comes nearer.
        if (distance > 3 && (distance < (IsPatient ? 9 : 20) || guard.idleByDefault) && HasHisBackToMe(guard) && (IsCareful || IconOver(guard) is null)
            && !(IsPatient && HasCompany(guard)))
            LeaveHiding();
        else
            game.Frame();
    }

    private bool IsOnOtherFloor(EnemyPatrol guard) =>
        !Hero.IsPlayerInCombatMode && Hero.IsGrounded && MathF.Abs(guard.Node.Place.Y - Y) > Walkthrough.OneFloor;

    private void StepUpTo(EnemyPatrol guard)
    {
        if (!HasFloorTo(guard.Node.Place.X))
        {
            game.Frame();
            return;
        }
        if (GetPastDanger(guard.Node.Place.X))
            return;
        int side = MathF.Sign(guard.Node.Place.X - X);
        Push(side, 0, () => IconOver(guard) is not null || IsCareful && !HasHisBackToMe(guard) || IsHeldUp() || Hero.IsPlayerInCombatMode, 3);
        if (IsHeldUp() && Offers(ClickableType.kActionDoor))
            OpenDoor();
    }

    private string Describe(EnemyPatrol guard) => FormattableString.Invariant(
        $"guard {guard.id} at {guard.Node.Place.X:0.0} looks {(guard.IsFacingRight ? "right" : "left")}, {guard.currentState}")
        + (Hero.IsPlayerHidden ? ", he is hidden" : "") + (Hero.IsPlayerInCombatMode ? $", they fight, {(Hero.isPlayersTurn ? "his" : "their")} turn" : "");

    private bool HasHisBackToMe(EnemyPatrol guard) => guard.Node.Place.X > X == guard.IsFacingRight;

    /// <summary>The action icon over a guard.</summary>
    private Clickable? IconOver(EnemyPatrol guard)
    {
        // A knife from the front only knocks the guard down, and a fight starts.
        if (IsCareful && !Hero.IsPlayerInCombatMode)
            return guard.stabButton is { Node.IsShown: true } ? guard.stabButton
                : HasHisBackToMe(guard) ? Array.Find([guard.handActionButton, guard.kickActionButton], static icon => icon is { Node.IsShown: true }) : null;
        foreach (Clickable? icon in (ReadOnlySpan<Clickable?>)[guard.stabButton, guard.knifeButton, guard.shoeKnifeButton, guard.handActionButton, guard.kickActionButton])
            if (icon is { Node.IsShown: true })
                return icon;
        return null;
    }

    /// <summary>
    /// Shoots a guard by the icon over him: a tap on the guard could hit a door in front of him. The icon may lie behind a button of the interface.
    /// </summary>
    private void Shoot(EnemyPatrol guard)
    {
        if (guard.shootButton is { Node.IsShown: true } sign && IsInPicture(sign.Node.Place))
            TapOn(sign);
        else if (IsOnScreen(guard) || !IsOnButton(guard))
            hand.Tap(ScreenPlace(guard));
        else
            Press();
    }

    private void TapOn(Clickable icon) => hand.Tap(ToScreen(icon.Node.Place));
}
