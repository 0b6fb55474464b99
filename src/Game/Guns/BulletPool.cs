/*
 * Lends out bullets and wall marks and takes them back through queues. FirstFrame fills the two
 * ordinary queues; the helicopter's starts empty and grows as its bullets come back. Each object
 * must be returned just once per use, since the queues do not look for duplicates; Bullet and
 * BulletHitFX see to that with their own flags.
 */
namespace Velbrand;

/// <summary>The bullets of a mission, and the marks they leave on walls. Unused ones wait here, so that a shot allocates nothing.</summary>
public sealed class BulletPool : Component
{
    [ThreadStatic] public static BulletPool? instance;

    public int bulletCount = 12;
    public Template bulletPrefab = null!, fxPrefab = null!;

    private readonly Queue<Bullet> bulletPool = [], chopperBulletPool = [];
    private readonly Queue<BulletHitFX> fxPool = [];

    public override void Created() => instance = this;

    public override void Destroyed()
    {
        // A newer pool may have taken the place already, and must not be cleared.
        if (ReferenceEquals(instance, this))
            instance = null;
    }

    public override void FirstFrame()
    {
        for (int i = 0; i < bulletCount; i++)
        {
            ReturnBullet(Make<Bullet>(bulletPrefab));
            ReturnFX(Make<BulletHitFX>(fxPrefab));
        }
    }

    /// <summary>
    /// An empty queue is no failure: a new bullet is built, and joins the queue when it is
    /// returned.
    /// </summary>
    public Bullet GetBullet(bool isChopper = false) =>
        (isChopper ? chopperBulletPool : bulletPool).TryDequeue(out Bullet? bullet) ? bullet : isChopper ? MakeForHelicopter() : Make<Bullet>(bulletPrefab);

    public void ReturnBullet(Bullet bullet)
    {
        bullet.Node.Active = false;
        (bullet.isChopperBullet ? chopperBulletPool : bulletPool).Enqueue(bullet);
    }

    public BulletHitFX GetFX() => fxPool.TryDequeue(out BulletHitFX? mark) ? mark : Make<BulletHitFX>(fxPrefab);

    public void ReturnFX(BulletHitFX fx) => fxPool.Enqueue(fx);

    private Bullet MakeForHelicopter()
    {
        Bullet bullet = Make<Bullet>(bulletPrefab);
        // The mark stays for good, so ReturnBullet keeps the double-sized bullets out of the
        // ordinary queue.
        bullet.isChopperBullet = true;
        bullet.Node.Scale = new(2, 2, 1);
        return bullet;
    }

    private T Make<T>(Template template) where T : Component => template.Build(parent: Node).Get<T>()!;
}
