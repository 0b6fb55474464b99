namespace Velbrand;

/// <summary>Something that one shot breaks: a load that falls, or barrels of acid. The component that it carries decides what happens then.</summary>
public sealed class ShootableProp : Component, IRecorded, ITappable
{
    /// <summary>The prop can be shot at while this is on the screen.</summary>
    public Renderer? visibilityCheckMesh;
    public bool canShoot;
    public Vector3 shootIconLocalPos;
    public Box bounds;
    public Clickable? shootIcon;
    public BoxCollider? roomSizeCollider;

    private static LevelManager Mission => LevelManager.Instance!;

    /// <summary>The hero of the tower aims at it by himself, and runs on: a load that hits none of his enemies would fall on him.</summary>
    internal bool IsForRunner => canShoot && IsVisible() && CanSeeProp() && Load is not FallingPlatform { HitsNobody: true };

    private IShootable? Load => Node.GetBelow<IShootable>(hidden: true);

    public override void FirstFrame()
    {
        canShoot = true;
        CalculateBounds();
        if (GameManager.Instance.isInfiniteLevel)
        {
            Mission.enemyController.shootableProps.Add(this);
            return;
        }
        shootIcon = ShootIcon.Over(Node, shootIconLocalPos, ClickableType.kActionShootableProp, OnClickedShootButton);
        shootIcon.Node.Parent!.Scale = new Vector3(1, 1, 4);
    }

    public override void EachFrame() => shootIcon?.Update(canShoot && IsVisible(), bounds.Centre, Load is { WouldHitHero: true });

    /// <summary>Finds the prop's bounds and its room.</summary>
    public void CalculateBounds()
    {
        if (Node.Get<BoxCollider>() is not { } box)
            return;
        bounds = box.Bounds;
        roomSizeCollider = World.RoomAt(bounds.Centre) ?? roomSizeCollider;
    }

    public bool CanSeeProp() => ShootIcon.IsInSight(bounds.Centre);

    public bool IsVisible() => visibilityCheckMesh is { IsInView: true };

    public void OnClickedShootButton(Node sender) => Mission.playerController?.ShootExplosive(Node);

    /// <summary>A shot has hit the prop.</summary>
    public void OnPropShot()
    {
        if (!canShoot)
            return;
        NoteAsSpent();
        Load?.HandleBulletHit();
        if (roomSizeCollider is { } room)
            Mission.enemyController.CheckAndAlertAllEnemiesInTheCurrentFloor(room.Node);
    }

    /// <summary>Acid bursts in another blast too: then its wreck is no target any more.</summary>
    internal void NoteAsSpent()
    {
        canShoot = false;
        Mission.NoteChange(this);
    }

    Clickable? ITappable.Icon => shootIcon;

    InteractableType IRecorded.Kind => InteractableType.kShootableProp;

    void IRemembered.Undo() => ResetProp();

    void IRecorded.Redo(InteractableObject end)
    {
        canShoot = false;
        Load?.SetInteractedOnResume();
    }

    public void ResetProp()
    {
        canShoot = true;
        Load?.Reset();
    }
}
