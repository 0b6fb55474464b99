namespace Velbrand;

// A tap on the world is the hero's main attack: at the enemy or thing under the finger; if there is none, a throw, or a shot at a pane of glass.
public sealed partial class PlayerControl
{
    private static readonly Layer tapped = Layers.EnemyTouch | Layers.AREffected | Layers.SentryGun | Layers.WallTurret | Layers.Explosives
        | Layers.WallwithDoor | Layers.HitBox | Layers.Ground;

    private readonly Hit[] tapHits = new Hit[8];

    internal Swinging Swinging => field ??= new(this);

    internal LastThrow LastThrow => field ??= new(World);

    public void OnSingleTap(Vector2 tappedPosition)
    {
        LastThrow.NoteTap();
        if ((!isGrounded && !May(Allows.Shoot)) || deed is Shooting or Throwing || onFire || Mission?.mainDriver?.mainCamera is not { } camera)
            return;
        playerJumpedOrDashed = false;
        Vector2 place = camera.ToWorld(tappedPosition);
        if (!TapOnFirst(place))
            ExecuteEmptyTap(place, tappedPosition);
    }

    /// <summary>Whoever lies there, a wreck and whatever else is no target now do not cover a guard who stands there too.</summary>
    private bool TapOnFirst(Vector2 place)
    {
        int count = World.Physics.Tap(place, tapped, tapHits);
        for (int i = 0; i < count; i++)
        {
            Node target = tapHits[i].Node;
            if (TapOn(target))
                return true;
            if (target.Layer.Meets(Layers.Ground) || (target.Layer.Meets(Layers.EnemyTouch) && !Lies(target)))
                return false;
        }
        return Mission?.enemyController.enemiesList.Exists(guard => guard.IsDrawnAt(place) && TapOn(guard.touchCollider.Node)) is true;
    }

    private static bool Lies(Node target) =>
        target.Parent?.Get<EnemyPatrol>() is { isEnemyDied: true } or { isCollapsed: true } or { IsEnemyFallDown: true };

    /// <summary>Whether the tap was meant for this target, and could be carried out.</summary>
    private bool TapOn(Node target)
    {
        if ((target.GetAbove<ITappable>() ?? target.GetBelow<ITappable>())?.Icon is { Node.IsShown: true } icon)
        {
            icon.OnClicked();
            return true;
        }
        // A guard behind a pane has his icon too.
        if (!CanShowIcon() || !target.Layer.Meets(Layers.EnemyTouch) || target.Parent?.Get<EnemyPatrol>() is not { } enemy
            || enemy.isEnemyDied || enemy.isCollapsed || enemy.IsEnemyFallDown || !shootLearned || !HitsFromAfar(enemy)
            || !(enemy.shootButton is { Node.IsShown: true } || CanSeeEnemy(enemy)))
            return false;
        TappedOnEnemy(enemy);
        return true;
    }

    public void TappedOnEnemy(EnemyPatrol enemy)
    {
        if (weaponType == WeaponType.UmbrellaGun && Swinging.CanSwing)
            Swinging.SwingObjectAtEnemy(enemy);
        else if (HitsFromAfar(enemy))
            ShootEnemy(enemy);
    }

    /// <summary>With the knife the hero draws his rifle at the boss, as with the button; a grenade he throws.</summary>
    private bool HitsFromAfar(EnemyPatrol enemy) => IsGunEquipped || (weaponType == WeaponType.PoisonDart && !enemy.Kind.IsMachine)
        || (weaponType != WeaponType.Granade && enemy.Choice.DrawsRifle(this));

    /// <summary>Nothing under the finger can be shot at.</summary>
    /// <param name="place">In the world.</param>
    public void ExecuteEmptyTap(Vector2 place, Vector2 tappedPosition)
    {
        // Whoever taps twice on a weapon or a talk, which go away, means no throw.
        if (World.Interface.WasTapped(tappedPosition))
            return;
        if (MayThrow)
        {
            if (GlassesView.IsOn || LastThrow.IsMeant(place) || !CheckForAvailableAmmo(isEnemy: true, selectedWeapon ?? ""))
                return;
            if (weaponType == WeaponType.Granade)
                CheckAndPlaceGranade(tappedPosition);
            else if (!isThrowing)
                PrepareToThrow(tappedPosition);
        }
        else if (MayShootGlass && GlassAt(place) is { } glass)
            ShootGlass(glass.Node);
    }

    /// <summary>The nearest pane that is still whole. A computer in front of it takes the tap.</summary>
    private GlassScattering? GlassAt(Vector2 place)
    {
        if (World.Physics.Tap(place, Layer.Everything, tapHits.AsSpan(0, 1)) > 0 && tapHits[0].Node.Tag == Tags.Computer)
            return null;
        int count = World.Physics.TapVolumes(place, Layer.Everything, tapHits);
        for (int i = 0; i < count; i++)
            if (tapHits[i].Node.Tag == Tags.Glass && tapHits[i].Node.GetAbove<GlassScattering>() is { glassBroken: false } glass)
                return glass;
        return null;
    }
}
