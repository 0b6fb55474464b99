namespace Velbrand.Bots;

// Shots and throws from afar: at devices, at things that explode or fall, and at groups of guards.
public sealed partial class SkilledPlayer
{
    private const string Rifle = Constants.AUTOMATIC_RIFFLE, Umbrella = Constants.UMBRELLAGUN;

    private static readonly string[] guns = [Pistol, Rifle, Umbrella];

    /// <summary>Destroys a camera, a gun or a turret. If that fails, it is hacked through the glasses.</summary>
    /// <param name="leaps">The device is above the hero: he leaps up, and shoots in mid-air.</param>
    public void ShootDevice(Vector2 place, bool leaps)
    {
        if (DeviceAt(place, static found => found is DefenceGun or CCCameraController) is not { } device)
            return;
        bool IsBroken() => ((IHackable)device).IsHacked() || device switch
        {
            SentryGun gun => gun.isSentryGunDied,
            WallTurret turret => turret.isTurretDead,
            CCCameraController eye => !eye.canTrackPlayer,
            _ => true,
        };
        Vector2 Middle() => device switch
        {
            SentryGun gun => gun.GunBoxCollider.Bounds.Centre,
            WallTurret turret => turret.turretBoxCollider.Bounds.Centre,
            CCCameraController eye => eye.cameraBoxCollider.Bounds.Centre,
            _ => place,
        };
        Clickable? Icon() => device switch
        {
            DefenceGun gun => gun.shootIcon,
            CCCameraController eye => eye.shootIcon,
            _ => null,
        };
        if (leaps)
            LeapAndShoot(Middle, IsBroken);
        if (ShootAt(Middle, IsBroken, Icon) || Mission.mainDriver!.GetARAmmoCount() == 0)
            return;
        // The last shot may still be on its way.
        game.Wait(1);
        if (IsBroken())
            return;
        game.Think("cannot shoot it, takes his glasses");
        HackThroughGlasses(place);
    }

    private void LeapAndShoot(Func<Vector2> place, Func<bool> isDone)
    {
        const float near = 8, far = 22;
        if (guns.FirstOrDefault(HasShots) is not { } gun || !Hold(gun))
            return;
        float side = MathF.Sign(place().X - X);
        Jump(X + side * (side > 0 ? near : far), X + side * (side > 0 ? far : near), Y);
        while (Hero.isPaused && !isDone())
            if (IsReady && IsInPicture(place()))
                hand.Tap(ToScreen(place()));
            else
                game.Frame();
    }

    /// <summary>Waits until the guards stand at the drums, and blows these up.</summary>
    public void ShootDrums(Vector2 place, IReadOnlyList<EnemyPatrol> guards)
    {
        const float reach = 8;
        ExplosiveBarrel drums = game.World.FindAll<ExplosiveBarrel>().MinBy(found => Vector2.Distance(found.parentBounds.Centre, place))!;
        Box box = drums.parentBounds;
        bool IsNear(EnemyPatrol guard) => guard.Node.Place.X > box.Min.X - reach && guard.Node.Place.X < box.Max.X + reach && MathF.Abs(guard.Node.Place.Y - Y) < 30;
        if (!drums.IsExploded() && WaitFor(guards, IsNear))
            ShootAt(() => box.Centre, drums.IsExploded);
        Finish(guards);
    }

    /// <summary>Waits until the guards are below a load, and shoots it down.</summary>
    public void ShootLoad(Vector2 place, float from, float to, IReadOnlyList<EnemyPatrol> guards)
    {
        const float margin = 1;
        ShootableProp load = game.World.FindAll<ShootableProp>().MinBy(found => Vector2.Distance(found.bounds.Centre, place))!;
        // After a walk the camera takes a moment to catch up; and a load behind a button is better seen from nearby.
        for (double end = game.Now + 3; game.Now < end && !IsInPicture(load.bounds.Centre) && !Hero.IsPlayerInCombatMode;)
            game.Frame();
        float nearer = X + 12 * MathF.Sign(load.bounds.Centre.X - X);
        if (!IsInPicture(load.bounds.Centre) && !Hero.IsPlayerInCombatMode && HasFloorTo(nearer))
            Walk(nearer);
        if (load.canShoot && WaitFor(guards, guard => guard.Node.Place.X > from + margin && guard.Node.Place.X < to - margin))
            ShootAt(() => load.bounds.Centre, () => !load.canShoot);
        Finish(guards);
    }

    /// <summary>Throws grenades at the guards until they are down.</summary>
    public void ThrowAt(Vector2 place, IReadOnlyList<EnemyPatrol> guards)
    {
        const float fuse = 4;
        bool isFirst = true;
        while (HasShots(Constants.GRENADE) && guards.FirstOrDefault(IsUp) is { } guard && (isFirst || IsOnScreen(guard)))
        {
            if (!Hold(Constants.GRENADE))
                break;
            hand.Tap(ToScreen(isFirst ? place : guard.Node.Place + Vector2.UnitY));
            game.Wait(fuse);
            isFirst = false;
        }
        // Those on another floor are left until the plan leads there.
        Finish(HasShots(Constants.GRENADE) ? guards : [.. guards.Where(guard => !IsOnOtherFloor(guard))]);
    }

    /// <summary>Throws a mine where the guards walk, and stays away until it has gone off.</summary>
    public void LayMine(float x, IReadOnlyList<EnemyPatrol> guards)
    {
        const float patience = 40;
        const int mostTries = 5;
        if (Hero.IsPlayerHidden)
            LeaveHiding();
        // A closed door would stop the mine.
        bool IsInReach() => IsInPicture(new(x, Y + 1)) && !IsBehindSomething(new(x, Y + 1));
        // A tap may reach something else than the floor.
        for (int i = 0; i < mostTries && HasShots(Constants.CUFFLINK_MINE) && guards.Any(IsUp) && !Hero.IsPlayerInCombatMode && Hold(Constants.CUFFLINK_MINE); i++)
        {
            // The picture may still have moved while he took it.
            if (!IsInReach())
                Push(MathF.Sign(x - X), 0, () => IsInReach() || Hero.IsPlayerInCombatMode, 10);
            hand.Tap(ToScreen(new(x, Y + 1)));
            game.Wait(2);
            for (double end = game.Now + patience; game.Now < end && guards.Any(IsUp) && !Hero.IsPlayerInCombatMode;)
                game.Frame();
        }
        Finish(guards);
    }

    /// <summary>Puts a guard to sleep from behind his back or from afar.</summary>
    public void Sedate(EnemyPatrol guard)
    {
        for (double end = game.Now + 90; IsUp(guard) && !Hero.IsPlayerInCombatMode && HasShots(Constants.POISON_DART) && Hold(Constants.POISON_DART);)
        {
            if (game.Now > end)
                throw new StuckException($"cannot put him to sleep, {game.Place()}, {Describe(guard)}");
            // This close to a guard's back the game offers a blow, not a dart.
            if (Unaware() is { } unaware)
                Stab(unaware);
            else if (Hero.CanSeeEnemy(guard) && IsOnScreen(guard))
                hand.Tap(ScreenPlace(guard));
            else if (HasHisBackToMe(guard))
                StepUpTo(guard);
            game.Wait(1);
        }
        Listen();
        if (!guard.isCollapsed)
            Finish([guard]);
    }

    /// <summary>Waits while a hacked gun shoots at the guards.</summary>
    public void LetGunWork(IReadOnlyList<EnemyPatrol> guards)
    {
        for (double end = game.Now + 40; game.Now < end && guards.Any(IsUp) && !Hero.IsPlayerInCombatMode;)
            game.Frame();
        if (guards.Count > 0 && Hero.IsPlayerInCombatMode)
            Finish(guards);
    }

    /// <summary>Guards who have just been called in.</summary>
    public EnemyPatrol[] Called()
    {
        for (double end = game.Now + 12; game.Now < end && !Mission.enemyController.enemiesList.Exists(IsCalled);)
            game.Frame();
        return [.. Mission.enemyController.enemiesList.Where(IsCalled)];
    }

    private static bool IsCalled(EnemyPatrol guard) => guard.isEnemySpawned && IsUp(guard);

    /// <summary>Waits for guards who were called in, and fights them.</summary>
    public void MeetCalled()
    {
        for (double end = game.Now + 12; game.Now < end && !Hero.IsPlayerInCombatMode;)
            game.Frame();
        Defend();
        Listen();
    }

    private static bool IsUp(EnemyPatrol guard) => !guard.isEnemyDied && !guard.isCollapsed;

    private bool IsInPicture(Vector2 place)
    {
        Vector2 point = ToScreen(place);
        return game.IsInWindow(point) && !Utility.IsUIObject(point);
    }

    private bool IsBehindSomething(Vector2 place) => Hero.CheckForObstruction(Hero.bounds.Centre - new Vector2(0, 0.5f), place);

    /// <summary>Whole glass between him and a place.</summary>
    private GlassScattering? PaneBefore(Vector2 place) => game.World.FindAll<GlassScattering>().Find(pane => !pane.glassBroken
        && pane.Node.Place.X > MathF.Min(X, place.X) && pane.Node.Place.X < MathF.Max(X, place.X) && MathF.Abs(pane.Node.Place.Y - Y) < Walkthrough.OneFloor);

    private Vector2 ToScreen(Vector2 place) => Mission.mainDriver!.mainCamera!.ToScreen(place);

    /// <summary>Waits until all living guards are where the player wants them. False in a fight.</summary>
    private bool WaitFor(IReadOnlyList<EnemyPatrol> guards, Func<EnemyPatrol, bool> isThere, float seconds = 60)
    {
        if (!guards.Any(IsUp))
            return false;
        for (double end = game.Now + seconds; game.Now < end && !Hero.IsPlayerInCombatMode; game.Frame())
            if (guards.All(guard => !IsUp(guard) || isThere(guard)))
                return true;
        return false;
    }

    /// <summary>Fights the guards who are left, unless a basin separates them from the hero.</summary>
    private void Finish(IReadOnlyList<EnemyPatrol> guards)
    {
        game.Wait(1);
        if (Hero.IsPlayerInCombatMode)
            Defend();
        EnemyPatrol[] left = [.. guards.Where(guard => IsUp(guard) && (IsOnOtherFloor(guard) || CanShoot(guard) || HasFloorTo(guard.Node.Place.X)))];
        if (left.Length > 0)
            Fight(left);
        Listen();
    }

    /// <summary>Selects a weapon and waits until it can be used.</summary>
    private bool Hold(string weapon)
    {
        for (double end = game.Now + 20; Hero.selectedWeapon != weapon || !IsReady; game.Wait(0.2f))
        {
            if (game.Now > end || !HasShots(weapon))
                return false;
            Listen();
            if (IsReady && Hero.selectedWeapon != weapon)
                Take(weapon);
        }
        return true;
    }

    /// <summary>Shoots at something until a condition holds.</summary>
    /// <returns>False when there are no rounds left, or the target is not visible.</returns>
    private bool ShootAt(Func<Vector2> place, Func<bool> isDone, Func<Clickable?>? icon = null, float seconds = 60)
    {
        for (double end = game.Now + seconds; !isDone(); game.Wait(0.5f))
        {
            if (game.Now > end)
                throw new StuckException(FormattableString.Invariant($"cannot hit what is at {place()}, {game.Place()}, holds {Hero.selectedWeapon}"));
            if (Hero.IsPlayerInCombatMode && Attacker() is not null)
                Defend();
            else if (guns.FirstOrDefault(HasShots) is not { } gun)
                return false;
            else if (Hero.selectedWeapon is not { } held || !guns.Contains(held) || !HasShots(held))
                Hold(gun);
            else if (IsReady && PaneBefore(place()) is { } pane)
                hand.Tap(ToScreen(new(pane.Node.Place.X, Y + 4)));
            else if (IsReady && icon?.Invoke() is { Node.IsShown: true } sign && IsInPicture(sign.Node.Place))
                TapOn(sign);
            else if (IsReady && (!IsInPicture(place()) || IsBehindSomething(place())))
                return false;
            else if (IsReady)
                hand.Tap(ToScreen(place()));
        }
        game.Wait(0.5f);
        return true;
    }
}
