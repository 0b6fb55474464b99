/*
 * Runs a group of barrels that can be blown up once until it is restored. FirstFrame either
 * registers the group with the enemy controller (endless level) or gives it a tappable icon, which
 * EachFrame refreshes. StartExplosion clears canShoot and starts the delayed ExplodeBarrel, while
 * Undo and SetBarrelsExploded set the whole or exploded state directly.
 */
namespace Velbrand;

/// <summary>Fuel barrels. The hero shoots them by their icon, or a guard does to hurt him.</summary>
public sealed class ExplosiveBarrel : BarrelGroup, IRecorded, ITappable
{
    /// <summary>The barrels are whole.</summary>
    public bool canShoot = true;
    public Clickable? shootIcon;
    public BoxCollider? roomSizeCollider;
    public Renderer? barrelMesh;

    public override void FirstFrame()
    {
        const float step = 2, height = 9;
        base.FirstFrame();
        roomSizeCollider = World.RoomAt(Centre);
        // Without a first barrel object there is neither mesh nor icon, so IsVisible stays false.
        if (barrels is not [{ actualObj: { } first }, ..])
            return;
        barrelMesh = first.GetBelow<Renderer>(hidden: true);
        if (IsEndless)
        {
            Mission.enemyController.explosiveBarrels.Add(this);
            return;
        }
        // The icon shifts 2 to the right for each barrel after the first: one barrel gives x = 0,
        // three give x = 4.
        shootIcon = ShootIcon.Over(first, new Vector3((barrels.Count - 1) * step, height, 0), ClickableType.kActionCameraShoot, OnClickedShootButton);
    }

    public override void EachFrame()
    {
        base.EachFrame();
        shootIcon?.Update(canShoot && IsVisible(), Centre, WouldHitHero);
    }

    public override bool IsExploded() => !canShoot;

    public bool IsVisible() => barrelMesh is { IsInView: true };

    public bool CanSeeBarrel() => ShootIcon.IsInSight(Centre);

    /// <summary>The hero of the tower aims at it by himself: one tap too many must not hurt him.</summary>
    internal bool IsForRunner => canShoot && !WouldHitHero && IsVisible() && CanSeeBarrel();

    public void OnClickedShootButton(Node sender) => Mission.playerController?.ShootExplosive(Group);

    public override void StartExplosion(float delay)
    {
        // Cleared before the delay runs out, so IsExploded is already true while the blast is
        // pending and the icon hides at its next update.
        canShoot = false;
        Explode(delay);
        if (!IsEndless)
            Mission.NoteChange(this);
    }

    Clickable? ITappable.Icon => shootIcon;

    InteractableType IRecorded.Kind => InteractableType.kBarrel;

    public override void Undo()
    {
        base.Undo();
        canShoot = true;
    }

    public void ResetBarrelAfterGameReviveFromCheckPoint() => Undo();

    void IRecorded.Redo(InteractableObject end) => SetBarrelsExploded();

    /// <summary>The barrels were blown up before the player left the mission.</summary>
    public void SetBarrelsExploded()
    {
        ShowAll(isWhole: false);
        canShoot = false;
    }

    protected override IEnumerator<Wait> ExplodeBarrel(Barrels barrel, float delay)
    {
        yield return delay;
        barrel.Show(isWhole: false);
        ShowFireball(barrel, "Prefabs/Effects/Explosion");
        // Guards are alerted by room, so a group outside any room alerts nobody here.
        if (roomSizeCollider is { } room)
            Mission.enemyController.CheckAndAlertAllEnemiesInTheCurrentFloor(room.Node);
        CameraShake.Blast();
        Sound.Play("sfx_barrel_explosion", Sound.AnyPitch);
        SetPlayerNearBarrel(false);
    }
}
