/*
 * Turns the target of a shot into animator states, an arm angle or the point where a dart leaves.
 * ChooseTarget has to run before Aim, because Aim hands the stored Target to the pose method of
 * the current weapon, in its standing or its floating form depending on hero.isPaused. Pose
 * methods compare the target's height with the hero's and pick a numbered state. A gun shot at a
 * level enemy in combat goes on to ShootLow, which may also roll the hero forward. IsArmRaised and
 * DartFrom keep their values until another pose sets them.
 */
namespace Velbrand;

/// <summary>How the hero holds each gun, depending on the target: on the ground or a rung, and floating in the pause.</summary>
internal sealed class GunPose(PlayerControl hero)
{
    /// <summary>A target less than this above or below the hero is level with him.</summary>
    private const float Level = 2, LevelInAir = 4;

    /// <summary>
    /// Six units in 0.3 seconds make a roll of 20 units per second.
    /// </summary>
    private const float RollWay = 6, RollTime = 0.3f;

    /// <summary>
    /// Reused by each search to save an allocation; only the entries below the returned count
    /// belong to the latest one.
    /// </summary>
    private readonly Hit[] between = new Hit[8];

    /// <summary>What the hero shoots at.</summary>
    public Vector3 Target { get; private set; }

    /// <summary>Where a dart leaves.</summary>
    public Vector3 DartFrom { get; private set; }

    /// <summary>The separate arm is shown that can be turned to any angle.</summary>
    public bool IsArmRaised { get; private set; }

    private Vector2 Middle => hero.PlayerCollider.Bounds.Centre;

    /// <summary>Guards are hit in the chest, and higher the higher they stand.</summary>
    public void ChooseTarget(Vector3 place, bool isEnemy)
    {
        float angle = Elevation(place);
        // An enemy's aim point lies 1 above his place, and from 10 degrees upwards up to 2 more.
        // At 30 degrees that is 1 + 0.5 * 2 = 2, and from 60 degrees on it stays at 3. Other
        // targets are taken as they are.
        Target = isEnemy ? place + new Vector3(0, 1 + (angle >= 10 ? MathF.Min(angle / 60, 1) * 2 : 0), 0) : place;
    }

    public void Aim(bool isEnemy)
    {
        switch (hero.weaponType)
        {
            case WeaponType.AutomaticRiffle:
                AimWith(Constants.AUTOMATIC_RIFFLE, SetRiffleShootDirection, SetRiffleShootDirectionForMidAirPause);
                break;
            case WeaponType.UmbrellaGun:
                // The isEnemy flag is captured here because AimWith passes only the end point.
                AimWith(Constants.UMBRELLAGUN, end => SetUmbrellaShootDirection(end, isEnemy), SetUmbrellaGunShootDirectionForMidAirPause);
                break;
            case WeaponType.Gun:
                AimWith(Constants.GUN, end => SetGunShootDirection(end, isEnemy), SetGunShootDirectionForMidAirPause);
                break;
            // A dart aimed at anything but an enemy matches no case, so neither pose, usedWeapon
            // nor DartFrom changes.
            case WeaponType.PoisonDart when isEnemy:
                AimWith(Constants.POISON_DART, SetPoisonDartShootDirection, SetPoisonDartShootDirectionForMidAirPause);
                break;
        }
    }

    private void AimWith(string weapon, Action<Vector3> standing, Action<Vector3> floating)
    {
        hero.usedWeapon = weapon;
        (hero.isPaused ? floating : standing)(Target);
        // Reported only for a weapon that Weapons knows and that has a Used event.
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
            // The arm's 90 degrees point straight ahead. A target 20 degrees up gives 110 and
            // state 1, one 40 degrees up gives 130 and state 4, and from 70 degrees up the arm
            // stops at 160. A target below always takes state -1, for example with the arm at 50
            // for -40 degrees.
            float raised = MathF.Min(angle + 90, 160);
            hero.Animator.Set("ShootStart", above < 0 ? -1 : raised > 120 ? 4 : 1);
            RaiseArm(raised);
        }
        else if (isEnemy && hero.inCombatMode && !hero.IsInLadder
            && hero.TargtedEnemy?.Get<EnemyPatrol>() is { canSeePlayerFromGlass: false, canSeeFromWodenBox: false } enemy)
            ShootLow(endPos, enemy);
        else
        {
            // Level targets end up here unless they are an enemy in combat who passes the glass
            // and box checks. On a ladder the hero also shoots straight ahead, since he cannot
            // duck or roll there.
            hero.Animator.Set("ShootStart", 0);
            RaiseArm(90);
        }
    }

    public void SetUmbrellaShootDirection(Vector3 endPos, bool isEnemy)
    {
        hero.SetEffectRotation(EffectType.kGun, null);
        // Trigger and state names both depend on this, so they must be chosen from the same
        // answer.
        bool isTorn = hero.HasTornUmbrella();
        Pose(isTorn ? "TornUmbrellaShoot" : "UmbrellaShoot");
        float above = endPos.Y - Middle.Y, angle = Elevation(endPos);
        // Within 2 units of height the pose is 0. A target 3 above and 4 away stands at about 37
        // degrees and gives 2; one below gets a negative pose from Down.
        float pose = above > Level ? angle <= 30 ? 1 : angle <= 45 ? 2 : angle <= 60 ? 3 : 4 : above < -Level ? Down(angle) : 0;
        hero.Animator.Set(isTorn ? "TornUmbrellaShootState" : "UmbrellaShootStart", pose);
    }

    public void SetRiffleShootDirection(Vector3 endPos)
    {
        Pose("RiffleShoot");
        hero.Animator.Set("RiffleShootStart", Side(endPos.Y - Middle.Y, Level));
    }

    public void SetPoisonDartShootDirection(Vector3 endPos)
    {
        Pose("PoisonDartShoot");
        // Measured from the hero's place, not from the middle of his collider as for the other
        // weapons, so a target has to be lower to count as below.
        hero.Animator.Set("DartShootState", Side(endPos.Y - hero.Node.Place.Y, Level));
        // The dart starts 0.3 outside the hit box on the side he faces. The box is the one
        // EachFrame stored last, so it can lag behind a move made since.
        DartFrom = new(hero.IsFacingRight ? hero.bounds.Max.X + 0.3f : hero.bounds.Min.X - 0.3f, hero.bounds.Centre.Y + 0.45f, hero.Node.Position.Z);
    }

    // In the pause

    public void SetGunShootDirectionForMidAirPause(Vector3 endPos)
    {
        // A shot on the ground may have left the flag set; the floating pose does without the
        // separate arm.
        IsArmRaised = false;
        PoseInAir("MidAirPistolShoot", "MidAirShoot", endPos);
    }

    public void SetUmbrellaGunShootDirectionForMidAirPause(Vector3 endPos)
    {
        if (hero.HasTornUmbrella())
            PoseInAir("TornMidAirUmbrellaStart", "MidAirTornUmbrellaShoot", endPos);
        else
            PoseInAir("MidAirUmbrellaStart", "MidAirUmbrellaShoot", endPos);
    }

    public void SetRiffleShootDirectionForMidAirPause(Vector3 endPos) => PoseInAir("MidAirRiffleShoot", "MidAirRiffleShootStart", endPos);

    public void SetPoisonDartShootDirectionForMidAirPause(Vector3 endPos)
    {
        Pose("MidAirPoisonDartShoot");
        hero.Animator.Set("MidAirDartShootState", Side(endPos.Y - Middle.Y, LevelInAir));
        // In the pause the dart leaves from the upper corner of the hit box on the side he faces,
        // without the offsets used on the ground.
        DartFrom = new(hero.IsFacingRight ? hero.bounds.Max.X : hero.bounds.Min.X, hero.bounds.Max.Y, hero.Node.Position.Z);
    }

    /// <param name="angle">Degrees above the floor, whichever way the hero looks.</param>
    public void SetTopGunPose(float angle, string triggerName) => hero.Animator.Set(triggerName, angle <= 15 ? 1 : angle <= 45 ? 2 : 3);

    /// <summary>
    /// Meant for targets below, whose angles are negative; anything above -30 gives -1.
    /// </summary>
    public void SetDownGunPose(float angle, string triggerName) => hero.Animator.Set(triggerName, Down(angle));

    private void PoseInAir(string trigger, string state, Vector3 endPos)
    {
        Pose(trigger);
        // The height decides the branch and the angle only the degree: 5 above and 5 away is 45
        // degrees and gives 2, 5 below and 5 away gives -2, and 3 above gives 0 at any distance.
        float above = endPos.Y - Middle.Y;
        if (above > LevelInAir)
            SetTopGunPose(Elevation(endPos), state);
        else if (above < -LevelInAir)
            SetDownGunPose(Elevation(endPos), state);
        else
            hero.Animator.Set(state, 0);
    }

    private void Pose(string trigger)
    {
        // Clears a trigger still pending from an earlier shot, so that it cannot start the clip on
        // its own. A running Shooting deed then raises the new trigger itself; otherwise it is
        // fired directly.
        hero.Animator.Reset(trigger);
        if (hero.deed is Shooting shot)
            shot.Raise(trigger);
        else
            hero.Animator.Fire(trigger);
    }

    /// <summary>Degrees above the floor, whichever way the hero looks.</summary>
    private float Elevation(Vector3 target) =>
        MathF.Atan2(target.Y - Middle.Y, MathF.Abs(target.X - Middle.X)) * (180 / MathF.PI);

    /// <summary>
    /// The steepest limit is tested first and the limits belong to the steeper pose: -20 gives -1,
    /// -30 gives -2, -50 gives -3.
    /// </summary>
    private static float Down(float angle) => angle <= -50 ? -3 : angle <= -30 ? -2 : -1;

    /// <summary>
    /// A height exactly at the limit still counts as level.
    /// </summary>
    private static float Side(float above, float level) => MathF.Abs(above) <= level ? 0 : MathF.Sign(above);

    private void RaiseArm(float degrees)
    {
        // Set before the check for HandSprite, so the flag says which pose was chosen even when
        // there is no arm node to turn.
        IsArmRaised = true;
        if (hero.HandSprite is not { } arm)
            return;
        arm.Active = true;
        arm.TurnLocalTo(new(0, 0, degrees), Shooting.ArmTime);
    }

    /// <summary>The hero ducks below the answer; from afar he first rolls closer, if the way is free.</summary>
    private void ShootLow(Vector3 endPos, EnemyPatrol enemy)
    {
        IsArmRaised = false;
        Vector2 target = new(endPos.X, endPos.Y);
        // Within 20 units the search for other guards is skipped, so a near shot counts as having
        // none in the way and Duck is told it is safe.
        bool isNear = Vector2.Distance(target, Middle) < 20, isGuardBefore = !isNear && IsGuardBefore(enemy, target);
        (hero.deed as Shooting)?.Duck(isSafe: !isGuardBefore);
        var way = new Vector2(hero.IsFacingRight ? RollWay : -RollWay, 0);
        // CanRoll stands last so that its physics queries run only when distance and guards would
        // allow a roll. State 2 is the duck on the spot, state 3 the roll.
        if (isNear || isGuardBefore || !CanRoll(way))
        {
            hero.Animator.Set("ShootStart", 2);
            return;
        }
        hero.Animator.Set("ShootStart", 3);
        hero.Sounds.PlayAnew("sfx_hero_roll_shoot");
        (hero.deed as Shooting)?.Roll();
        // Out of reach he would be out of sight, too: the fight would end, and begin again with a new turn for him.
        hero.GoToPosition(hero.Node.Position + new Vector3(way, 0), null, RollTime, canPlayerAccess: true);
    }

    private bool IsGuardBefore(EnemyPatrol enemy, Vector2 target)
    {
        // Searches the straight line from the hit box to the target. The enemy aimed at and dead
        // guards do not count, so only another living guard on the line stops the roll.
        int count = hero.World.Physics.Find(Probe.Line(hero.PlayerBoxCollider.Bounds.Centre, target), Layers.Enemy, between);
        for (int i = 0; i < count; i++)
            if (between[i].Node.GetAbove<EnemyPatrol>() is { isEnemyDied: false } other && other != enemy)
                return true;
        return false;
    }

    /// <summary>The floor goes on, and nothing on it stops or hurts the hero.</summary>
    private bool CanRoll(Vector2 way)
    {
        const float aboveFloor = 0.5f;
        PhysicsSpace physics = hero.World.Physics;
        Vector2 there = hero.Node.Place + way;
        // Looks half a unit down from where the roll would end, so a ledge there rules it out.
        // Stairs are refused outright because the roll keeps its height.
        if (hero.isOnStaircases || !physics.Find(Probe.Line(there, there - new Vector2(0, aboveFloor)), Layers.Ground, out _))
            return false;
        // The same passage is tested for walls and for harm, so both answers cover the same
        // stretch.
        Probe passage = hero.PassageAlong(way);
        return !physics.Find(passage, Layers.Ground, out _) && !hero.IsHarmIn(passage);
    }
}
