/*
 * Turns the place of a target relative to the hero into an animator trigger and a pose number for
 * the weapon in his hand. Aim picks the weapon's two methods, and AimWith runs the one for the
 * ground or the one for the pause. They set the trigger through Pose, which hands it to a running
 * Shooting deed. The deed, TargtedEnemy and the way the hero faces must therefore be set first, as
 * SetShootParameters does. The pistol on the ground also turns the separate arm, or lets the hero
 * duck or roll.
 */
namespace Velbrand;

// How the hero holds each gun, depending on the target: on the ground or a rung, and floating in the pause.
public sealed partial class PlayerControl
{
    /// <summary>A target less than this above or below the hero is level with him.</summary>
    private const float Level = 2, LevelInAir = 4;

    private const float RollWay = 6, RollTime = 0.3f;

    private Vector2 Middle => PlayerCollider.Bounds.Centre;

    /// <summary>Guards are hit in the chest, and higher the higher they stand.</summary>
    private float Lift(Vector3 target)
    {
        float angle = Elevation(target);
        // Below 10 degrees the lift is 1. From there it grows with the angle: 10 degrees give
        // about 1.33, 30 give 2, and 60 or more give the full 3.
        return 1 + (angle >= 10 ? MathF.Min(angle / 60, 1) * 2 : 0);
    }

    /// <summary>Degrees above the floor, whichever way the hero looks.</summary>
    private float Elevation(Vector3 target) =>
        MathF.Atan2(target.Y - Middle.Y, MathF.Abs(target.X - Middle.X)) * (180 / MathF.PI);

    private void Aim(bool isEnemy)
    {
        // A weapon without a case leaves pose and usedWeapon as they are, and so does the dart if
        // the target is no enemy. The lambdas carry isEnemy along, as AimWith passes on only the
        // target.
        switch (weaponType)
        {
            case WeaponType.AutomaticRiffle:
                AimWith(Constants.AUTOMATIC_RIFFLE, SetRiffleShootDirection, SetRiffleShootDirectionForMidAirPause);
                break;
            case WeaponType.UmbrellaGun:
                AimWith(Constants.UMBRELLAGUN, end => SetUmbrellaShootDirection(end, isEnemy), SetUmbrellaGunShootDirectionForMidAirPause);
                break;
            case WeaponType.Gun:
                AimWith(Constants.GUN, end => SetGunShootDirection(end, isEnemy), SetGunShootDirectionForMidAirPause);
                break;
            case WeaponType.PoisonDart when isEnemy:
                AimWith(Constants.POISON_DART, SetPoisonDartShootDirection, SetPoisonDartShootDirectionForMidAirPause);
                break;
        }
    }

    private void AimWith(string weapon, Action<Vector3> standing, Action<Vector3> floating)
    {
        // Set before the clip starts, because the Shooting deed takes the ammunition and hides the
        // flash by this name.
        usedWeapon = weapon;
        (isPaused ? floating : standing)(shootTargetPos);
        if (Weapons.Of(weapon)?.Used is { } told)
            AnalyticsManager.FireAnalyticsEvent(told, null);
    }

    // On the ground

    public void SetGunShootDirection(Vector3 endPos, bool isEnemy)
    {
        Pose("PistolShoot");
        float above = endPos.Y - Middle.Y, angle = Elevation(endPos);
        if (MathF.Abs(above) > LevelInAir)
        {
            // 90 is the level arm, so the elevation is added to it. A target 10 away and 10 above
            // is at 45 degrees: the arm goes to 135 and the pose is 4. Above 70 degrees the arm
            // stops at 160.
            float raised = MathF.Min(angle + 90, 160);
            animator.Set("ShootStart", above < 0 ? -1 : raised > 120 ? 4 : 1);
            RaiseArm(raised);
        }
        else if (isEnemy && inCombatMode && !IsInLadder
            && TargtedEnemy?.Get<EnemyPatrol>() is { canSeePlayerFromGlass: false, canSeeFromWodenBox: false } enemy)
            ShootLow(endPos, enemy);
        else
        {
            animator.Set("ShootStart", 0);
            RaiseArm(90);
        }
    }

    public void SetUmbrellaShootDirection(Vector3 endPos, bool isEnemy)
    {
        // Without a source the effect points the way the hero faces, so he must have been turned
        // to the target before.
        SetEffectRotation(EffectType.kGun, null);
        bool isTorn = HasTornUmbrella();
        Pose(isTorn ? "TornUmbrellaShoot" : "UmbrellaShoot");
        float above = endPos.Y - Middle.Y, angle = Elevation(endPos);
        float pose = above > Level ? angle <= 30 ? 1 : angle <= 45 ? 2 : angle <= 60 ? 3 : 4 : above < -Level ? Down(angle) : 0;
        animator.Set(isTorn ? "TornUmbrellaShootState" : "UmbrellaShootStart", pose);
    }

    public void SetRiffleShootDirection(Vector3 endPos)
    {
        Pose("RiffleShoot");
        animator.Set("RiffleShootStart", Side(endPos.Y - Middle.Y, Level));
    }

    public void SetPoisonDartShootDirection(Vector3 endPos)
    {
        Pose("PoisonDartShoot");
        animator.Set("DartShootState", Side(endPos.Y - Node.Place.Y, Level));
        dartUPosition = new(IsFacingRight ? bounds.Max.X + 0.3f : bounds.Min.X - 0.3f, bounds.Centre.Y + 0.45f, Node.Position.Z);
    }

    // In the pause

    public void SetGunShootDirectionForMidAirPause(Vector3 endPos)
    {
        shootHandSprites = false;
        PoseInAir("MidAirPistolShoot", "MidAirShoot", endPos);
    }

    public void SetUmbrellaGunShootDirectionForMidAirPause(Vector3 endPos)
    {
        if (HasTornUmbrella())
            PoseInAir("TornMidAirUmbrellaStart", "MidAirTornUmbrellaShoot", endPos);
        else
            PoseInAir("MidAirUmbrellaStart", "MidAirUmbrellaShoot", endPos);
    }

    public void SetRiffleShootDirectionForMidAirPause(Vector3 endPos) => PoseInAir("MidAirRiffleShoot", "MidAirRiffleShootStart", endPos);

    public void SetPoisonDartShootDirectionForMidAirPause(Vector3 endPos)
    {
        Pose("MidAirPoisonDartShoot");
        animator.Set("MidAirDartShootState", Side(endPos.Y - Middle.Y, LevelInAir));
        dartUPosition = new(IsFacingRight ? bounds.Max.X : bounds.Min.X, bounds.Max.Y, Node.Position.Z);
    }

    /// <param name="angle">Degrees above the floor, whichever way the hero looks.</param>
    public void SetTopGunPose(float angle, string triggerName) => animator.Set(triggerName, angle <= 15 ? 1 : angle <= 45 ? 2 : 3);

    public void SetDownGunPose(float angle, string triggerName) => animator.Set(triggerName, Down(angle));

    private void PoseInAir(string trigger, string state, Vector3 endPos)
    {
        Pose(trigger);
        // Exactly 4 above or below still counts as level. A target 10 away and 5 above is at about
        // 27 degrees and gets pose 2; 5 below, it gets -1.
        float above = endPos.Y - Middle.Y;
        if (above > LevelInAir)
            SetTopGunPose(Elevation(endPos), state);
        else if (above < -LevelInAir)
            SetDownGunPose(Elevation(endPos), state);
        else
            animator.Set(state, 0);
    }

    private void Pose(string trigger)
    {
        // A trigger left pending is cleared first. During a shot the deed raises it, since that
        // clip tells when the bullet leaves and when the shot is over.
        animator.Reset(trigger);
        if (deed is Shooting shot)
            shot.Raise(trigger);
        else
            animator.Fire(trigger);
    }

    private static float Down(float angle) => angle <= -50 ? -3 : angle <= -30 ? -2 : -1;

    private static float Side(float above, float level) => MathF.Abs(above) <= level ? 0 : MathF.Sign(above);

    private bool HasTornUmbrella()
    {
        umbrellaGunModel ??= GetArmoryInSelectedArmories(Constants.UMBRELLAGUN);
        return IsUmbrellaTorn;
    }

    private void RaiseArm(float degrees)
    {
        shootHandSprites = true;
        if (HandSprite is not { } arm)
            return;
        // ClipEnded turns the arm back only if it is active, and finishes the shot after that
        // turn.
        arm.Active = true;
        arm.TurnLocalTo(new(0, 0, degrees), Shooting.ArmTime);
    }

    /// <summary>The hero ducks below the answer; from afar he first rolls closer, if neither a guard nor an edge is in the way.</summary>
    private void ShootLow(Vector3 endPos, EnemyPatrol enemy)
    {
        shootHandSprites = false;
        Vector2 target = new(endPos.X, endPos.Y);
        // A near target skips the search for other guards, so the duck counts as safe and the hit
        // box shrinks. With another guard in the way the hero takes the low pose but keeps the
        // height of his hit box.
        bool isNear = Vector2.Distance(target, Middle) < 20, isGuardBefore = !isNear && IsGuardBefore(enemy, target);
        (deed as Shooting)?.Duck(isSafe: !isGuardBefore);
        if (isNear || isGuardBefore)
            animator.Set("ShootStart", 2);
        else
            RollAhead();
    }

    private bool IsGuardBefore(EnemyPatrol enemy, Vector2 target)
    {
        // Overwrites the buffer of 8 hits shared with the taps; TapOnFirst stops reading it once a
        // tap has been carried out. The target himself and dead guards do not count as being in
        // the way.
        int count = World.Physics.Find(Probe.Line(PlayerBoxCollider.Bounds.Centre, target), Layers.Enemy, tapHits);
        for (int i = 0; i < count; i++)
            if (tapHits[i].Node.GetAbove<EnemyPatrol>() is { isEnemyDied: false } other && other != enemy)
                return true;
        return false;
    }

    private void RollAhead()
    {
        // Pose and sound come even if the hero stays where he is: on stairs, or without ground
        // within 0.5 below the place 6 units ahead.
        animator.Set("ShootStart", 3);
        Sounds.PlayAnew("sfx_hero_roll_shoot");
        var way = new Vector2(IsFacingRight ? RollWay : -RollWay, 0);
        Vector2 there = Node.Place + way;
        if (!isOnStaircases && World.Physics.Find(Probe.Line(there, there - new Vector2(0, 0.5f)), Layers.Ground, out _))
            GoToPosition(Node.Position + new Vector3(way, 0), null, RollTime);
    }
}
