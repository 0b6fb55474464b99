namespace Velbrand;

/// <summary>
/// Flies straight on until it meets something solid or its target; it passes through everybody else. Belongs to the <see cref="BulletPool"/>.
/// </summary>
public sealed partial class Bullet : Component
{
    /// <summary>The bullets of the hero, and those of everybody else.</summary>
    public Sprite? yours, theirs;

    public Node? owner, target;

    /// <summary>The bullet's number in a burst.</summary>
    public int bulletIndex;

    /// <summary>The bullet waits in the pool with those of the helicopter, which are larger.</summary>
    public bool isChopperBullet;

    private Body body = null!;
    private PictureRenderer picture = null!;
    private bool bulletExploded = true;
    private Vector2 startPos;
    private float zVelocity;

    public override void Created()
    {
        body = Node.Get<Body>()!;
        picture = Node.GetBelow<PictureRenderer>(hidden: true)!;
    }

    public void Launch(Vector2 place, float angle, Layer layer, Vector2 velocity, Node owner, Node? target, int index)
    {
        Node.Position = new(place, owner.Position.Z);
        Node.Angle = angle;
        Node.Layer = layer;
        Node.Active = true;
        (this.owner, this.target, bulletIndex, bulletExploded, startPos) = (owner, target, index, false, place);
        picture.Sprite = layer == Layers.HeroBullet ? yours : theirs;
        body.Velocity = velocity;
        Weapon = Mission?.qvPlayerController?.usedWeapon;
    }

    /// <summary>The helicopter's bullets come out of the depth towards the hero.</summary>
    public void SetUpForChopper(Vector3 velocity) => zVelocity = velocity.Z;

    /// <summary>Returns the bullet to the pool.</summary>
    public void ResetBullet()
    {
        if (bulletExploded)
            return;
        bulletExploded = true;
        Node.Layer = Layers.Default;
        body.Velocity = Vector2.Zero;
        zVelocity = 0;
        owner = target = null;
        BulletPool.instance?.ReturnBullet(this);
    }

    public override void TouchBegan(in Contact contact)
    {
        if (bulletExploded)
            return;
        Node other = contact.Other.Node;
        if (!contact.Solid)
        {
            if (Hits(contact.Other))
                ResetBullet();
            return;
        }
        Node? hero = Mission?.qvPlayerController?.Node ?? Hero?.Node;
        if (other.Layer.Meets(Layers.Ground | Layers.Default) && hero is not null && BulletPool.instance is { } pool)
            pool.GetFX().Init(contact.Point, contact.Normal, hero.Position.Z);
        ResetBullet();
    }

    /// <summary>Nothing stopped the bullet: it has left the level.</summary>
    public override void EachFrame()
    {
        if (Vector2.DistanceSquared(Node.Place, startPos) > Probe.Unlimited * Probe.Unlimited)
            ResetBullet();
    }

    public override void LateFrame()
    {
        if (zVelocity == 0)
            return;
        Node.LocalPosition += new Vector3(0, 0, zVelocity * World.Time.Delta);
        if (Hero is { } hero && LevelManager.Instance?.cameraController is { } view)
            picture.Node.Place = view.PlaceAt(Node.Place, MathF.Max(0, Node.Position.Z - hero.Node.Position.Z));
    }
}
