/*
 * Begins a shot at each kind of target: checks whether the hero may shoot, chooses the point to
 * aim at, and goes through AimAt to SetShootParameters, which may still refuse for want of a gun
 * or ammunition. Guards have a longer way: a knife button goes first, and a pane close by makes
 * the hero step back, with TargtedEnemy holding the guard until ShootEnemyWithDelay aims.
 */
namespace Velbrand;

// The beginning of a shot, by its target.
public sealed partial class PlayerControl
{
    private const float GlassRoom = 6;

    public void ShootEnemy(EnemyPatrol enemy)
    {
        playerJumpedOrDashed = false;
        if (enemy.knifeButton is { Node.IsShown: true } knife)
        {
            enemy.OnClickedKnifeButton(knife.Node);
            return;
        }
        if (enemy.isStabButtonEnabled() || !CanShoot)
            return;
        // Whether the player pressed the button or tapped on the boss himself.
        if (enemy.Choice.DrawsRifle(this))
            Mission?.mainDriver?.weaponSelectionScript?.EquipWeapon(Constants.AUTOMATIC_RIFFLE);
        RemoveCurveLine();
        float way = enemy.Node.Place.X - Node.Place.X;
        // Without ammunition the hero does not step back, and goes straight to AimAt. The search
        // ends at the guard or after 6 units: for a guard 4 away it covers 4, for one 15 away it
        // covers 6.
        if (CheckForAvailableAmmo(isEnemy: true, selectedWeapon ?? "") && IsGlassWithin(Math.Clamp(way, -GlassRoom, GlassRoom)))
        {
            LeaveSneaking();
            // Otherwise the hero would break the pane right in front of his face.
            TargtedEnemy = enemy.Node;
            // Away from the guard: if he stands to the right, the hero goes 6 units to the left.
            GoToPosition(Node.Position - new Vector3(MathF.CopySign(GlassRoom, way), 0, 0), ShootEnemyWithDelay, 0.5f);
        }
        else
            AimAt(enemy);
        Lessons.HeroDoes(LessonStep.Act.Shoot, this);
        enemy.enemyBehaviour.DisableTutorialArrow(true);
        CameraShake.Hit();
    }

    /// <summary>The hero has stepped back from the glass.</summary>
    public void ShootEnemyWithDelay()
    {
        // If the target was cleared during the walk, no shot begins.
        if (TargtedEnemy?.Get<EnemyPatrol>() is { } enemy)
            AimAt(enemy);
    }

    /// <param name="exp">A barrel or a load that falls.</param>
    public void ShootExplosive(Node exp)
    {
        if (CanShoot)
            AimAt(exp, ShotAt.Explosive, exp.GetBelow<BoxCollider>()?.Bounds.Centre ?? exp.Place);
    }

    public void ShootSentryGun(SentryGun enemy)
    {
        if (!CanShoot)
            return;
        AimAt(enemy.Node, ShotAt.SentryGun, enemy.GunBoxCollider.Bounds.Centre);
        CameraShake.Crash();
    }

    public void ShootWallTurret(WallTurret enemy)
    {
        if (!CanShoot)
            return;
        AimAt(enemy.Node, ShotAt.WallTurret, enemy.turretBoxCollider.Bounds.Centre);
        CameraShake.Crash();
    }

    public void ShootCamera(CCCameraHolder? camera, Node camSizeCOl)
    {
        if (!CanShoot)
            return;
        AimAt(camSizeCOl, ShotAt.Camera, camSizeCOl.Get<BoxCollider>()?.Bounds.Centre ?? camSizeCOl.Place);
    }

    public void ShootGlass(Node exp)
    {
        if (CanShoot)
            AimAt(exp, ShotAt.Glass, exp.GetBelow<Collider>()?.Bounds.Centre ?? exp.Place);
    }

    /// <summary>Costs no ammunition: the scene requires the shot.</summary>
    public void ShootNarrativeEnemy(NarrativeEnemyBehaviour enemy)
    {
        if (deed is not OnFoot || !isActive || !IsPlayerAccessible || GlassesView.IsOn)
            return;
        TargtedEnemy = enemy.Node;
        // Must be set before AimAt, or SetShootParameters would check the ammunition and could
        // refuse the shot.
        ignoreAmmo = true;
        AimAt(enemy.Node, ShotAt.StoryFigure, enemy.Node.GetBelow<BoxCollider>()?.Bounds.Centre ?? enemy.Node.Place, isEnemy: true);
    }

    private void AimAt(EnemyPatrol enemy)
    {
        AimAt(enemy.Node, ShotAt.Enemy, enemy.bounds.Centre, isEnemy: true);
        // SetShootParameters can return without a shot, so the mark depends on isShooting; an
        // earlier mark stays.
        enemy.attackedByGun |= isShooting;
    }

    /// <summary>
    /// The hero turns by the target's node, not by the point aimed at: a node at 12 and a hero at
    /// 20 give -8, to the left.
    /// </summary>
    private void AimAt(Node target, string kind, Vector2 place, bool isEnemy = false) =>
        SetShootParameters(target, target.Place.X - Node.Place.X, kind, new(place, Node.Position.Z), isEnemy);

    internal void LeaveSneaking()
    {
        if (!IsSneakWalking)
            return;
        inStealthAttackPose = false;
        StopSneakWalk();
    }

    /// <param name="way">To the left if negative.</param>
    private bool IsGlassWithin(float way)
    {
        var from = new Vector2(Node.Place.X, bounds.Centre.Y);
        int count = World.Physics.Find(Probe.Line(from, from + new Vector2(way, 0)), Layers.Ground, tapHits);
        // A pane whose invisibleColldier is shown does not count; one without that collider does.
        for (int i = 0; i < count; i++)
            if (tapHits[i].Node.GetAbove<GlassScattering>() is { } glass && glass.invisibleColldier is not { Node.IsShown: true })
                return true;
        return false;
    }
}
