namespace Velbrand.Bots;

public sealed partial class SkilledPlayer
{
    private const string Pistol = Constants.GUN, ShoeKnife = Constants.SHOE_KNIFE;

    /// <summary>Fights until these guards are down, as the lessons want him to where there is one.</summary>
    public void Fight(IReadOnlyList<EnemyPatrol> guards, float seconds = 180)
    {
        for (double end = game.Now + seconds; guards.FirstOrDefault(static guard => !guard.isEnemyDied) is { } guard;)
        {
            if (IsOnOtherFloor(guard) && !CanShoot(guard))
                throw new DisturbedException(Describe(guard));
            if (game.Now > end)
                throw new StuckException($"cannot beat guard {guard.id}, {game.Place()}, {Describe(guard)}");
            if (!Strike(guard))
                game.Frame();
        }
        game.Until(() => Hero.CanPlayerMoveUsingJoystick(), 10, "is free after the fight");
        Listen();
    }

    /// <summary>Whether the hero is fighting guards who have found him.</summary>
    public bool IsFighting { get; private set; }

    /// <summary>Fights all attackers, the nearest first, until none is left.</summary>
    /// <returns>Whether there was an attacker.</returns>
    public bool Defend()
    {
        if (!Hero.IsPlayerInCombatMode)
            return false;
        game.Think($"is found, {Hero.lifes} health and {Hero.armorPoints} armour");
        IsFighting = true;
        double end = game.Now + 300;
        while (Hero.IsPlayerInCombatMode)
            if (game.Now > end)
                throw new StuckException($"is in a fight without end, {game.Place()}");
            else if (Attacker() is not { } attacker)
                game.Frame();
            else if (attacker == Boss)
                FightBoss();
            else if (!Strike(attacker))
                game.Frame();
        IsFighting = false;
        Listen();
        return true;
    }

    private EnemyPatrol? Attacker() => Mission.enemyController.enemiesList
        .Where(static guard => guard is { isEnemyDied: false, playerDetected: true })
        .MinBy(guard => Vector2.Distance(guard.Node.Place, Hero.Node.Place));

    /// <summary>Makes the best move now; false when the player has to wait.</summary>
    private bool Strike(EnemyPatrol guard)
    {
        if (Hero.InDogAttack)
            ThrowOff();
        Listen();
        if (Hero.isDead || guard.isEnemyDied)
            return false;
        if (Hero.IsInAirVent && !Hero.IsPlayerInCombatMode)
            // In a duct the hero's hands are not free.
            Push(MathF.Sign(guard.Node.Place.X - X), 0, () => !Hero.IsInAirVent || Hero.IsPlayerInCombatMode, 10);
        else if (Hero is { IsInLadder: true, IsInRopeWalk: false, IsPlayerInCombatMode: false })
            // A tap at the guard has met the ladder's icon.
            Push(0, MathF.Sign(guard.Node.Place.Y - Y), () => !Hero.IsInLadder || Hero.IsPlayerInCombatMode, 10);
        else if (IsReady && TrapFor(guard) is { } trap)
            Trigger(trap);
        else if (IsReady && GunThatAims() is { } gun)
            Trigger(gun);
        else if ((LessonWeapon ?? (IsReady ? BestWeapon(guard) : null)) is { } weapon && weapon != Hero.selectedWeapon)
            Take(weapon);
        else if (Hero.Node.Get<Trajectory>()?.tutorialPosition is { } target)
            Jump(target.X - 3, target.X + 3, target.Y);
        else if (IconOver(guard) is { } icon)
            TapOn(icon);
        else if (!IsReady)
            return false;
        else if (Lesson is 29 or 31 or 32 && !Hero.isPaused)
            LeapAt(guard);
        else if (Lesson == 33)
            Dash(guard.Node.Place.X - X, guard.Node.Place.Y - Y);
        else if (CanShoot(guard))
            Shoot(guard);
        else if (Hero.selectedWeapon == Constants.GRENADE)
            Throw(guard);
        else if (Hero is { IsInLadder: true, IsPlayerInCombatMode: true })
            // On the rungs a push is his move: on to the next floor.
            Push(0, MathF.Sign(guard.Node.Place.Y - Y), () => !Hero.isPlayersTurn, 1);
        else if (Hero.isPaused && !guns.Any(HasShots))
            // In mid-air without a loaded gun nothing else is possible.
            Dash(guard.Node.Place.X - X, -12);
        else if (Hero is { IsPlayerInCombatMode: true, isPaused: false } && MathF.Abs(guard.Node.Place.Y - Y) > Walkthrough.OneFloor)
            // Without shots there is only the way out of his sight.
            Dash(X - guard.Node.Place.X);
        else if (Hero.IsPlayerInCombatMode && !HasFloorTo(guard.Node.Place.X))
        {
            if (guns.Any(HasShots) || !LeapGap(guard.Node.Place.X))
                return false;
        }
        else if (Hero.IsPlayerInCombatMode && GetOverCrate(guard.Node.Place.X))
            game.Think("gets over a crate");
        else if (Hero.IsPlayerInCombatMode)
            Dash(guard.Node.Place.X - X);
        else
            StepUpTo(guard);
        game.Wait(0.2f);
        return true;
    }

    /// <summary>The lesson that is shown now.</summary>
    private static int Lesson => DialogueController.instance is { displaying: true } talk ? talk.currentDialogueIndex : 0;

    /// <summary>Leaps far enough for the fight to pause in mid-air, landing beside the guard if he is in reach.</summary>
    private void LeapAt(EnemyPatrol guard)
    {
        const float reach = 30, room = 5;
        float way = guard.Node.Place.X - X, there = X + Math.Clamp(way - MathF.Sign(way) * room, -reach, reach);
        Jump(there - room, there + room, guard.Node.Place.Y);
    }

    private bool IsReady => !Hero.PausedByNarratveEnemy && (Hero.CanPlayerMoveUsingJoystick() || Hero.isPaused) && !Hero.isShooting && Hero.isActive
        && (!Hero.IsPlayerInCombatMode || Hero.isPlayersTurn);

    private bool IsOnScreen(EnemyPatrol guard) => IsInPicture(Chest(guard));

    private Vector2 ScreenPlace(EnemyPatrol guard) => ToScreen(Chest(guard));

    private static Vector2 Chest(EnemyPatrol guard) => guard.Node.Place + new Vector2(0, 3);

    /// <summary>The weapon that a lesson's arrow points at.</summary>
    private string? LessonWeapon => Mission.mainDriver?.weaponSelectionScript?.weaponTutorialArrow is { IsShown: true }
        ? Hero.shoeKinfeStep ? ShoeKnife : Pistol
        : null;

    private void Take(string weapon)
    {
        WeaponSlide bar = Mission.mainDriver!.weaponSelectionScript!;
        if (ItemOf(bar, weapon) is not { } item)
            return;
        if (!bar.slide.IsShown)
        {
            hand.Tap(bar.weaponSlots[0]);
            game.Wait(0.4f);
        }
        if (item.Node.IsShown)
            hand.Tap(item.Node.Get<Area>()!);
        game.Wait(0.3f);
    }

    private static WeaponItem? ItemOf(WeaponSlide bar, string weapon)
    {
        foreach (Area slot in bar.weaponSlots)
            if (slot.Node.GetBelow<WeaponItem>(hidden: true) is { } item && item.objectCode == weapon)
                return item;
        return null;
    }
}
