namespace Velbrand;

/// <summary>
/// Every shot of the game leaves through one of these: the hero's, those of guards, sentry guns, turrets and the helicopter. It finds its owner,
/// and from that where the shot comes from, where it goes and how many bullets it has.
/// </summary>
public sealed partial class Gun : Component
{
    private const float Speed = 200;

    /// <summary>A smaller difference in height is a level shot.</summary>
    private const float Level = 2;

    /// <summary>Where the shot leaves; every owner but the hero sets it before each shot.</summary>
    public Vector3 enemyGunPosition;

    /// <summary>The gun's number in a volley of several guns. Only the first bullet ends turns and triggers things.</summary>
    public int bulletIndex;

    /// <summary>Owner and target of the last shot.</summary>
    public Node? owner_c, target_c;

    private static PlayerControl? Hero => LevelManager.Instance?.playerController;

    /// <summary>A shot before it leaves.</summary>
    private readonly record struct Aim(Vector2 Muzzle, Vector2 End, bool IsToTheRight, Layer Layer, int Bullets = 1, float Interval = 0)
    {
        public Vector2 Way => End - Muzzle;

        public bool IsLevel => MathF.Abs(Way.Y) < Level;

        public float Angle => IsLevel ? IsToTheRight ? 0 : 180 : MathF.Atan2(Way.Y, Way.X) * (180 / MathF.PI);

        public Vector2 Direction => IsLevel ? new(IsToTheRight ? 1 : -1, 0) : Vector2.Normalize(Way);
    }

    /// <param name="isChopper">Not used: the helicopter is recognised.</param>
    public void Shoot(bool isChopper)
    {
        if (Hero is not { isDead: false } hero || Load(hero) is not { } aim)
            return;
        if (owner_c?.Get<EnemyPatrol>() is { Kind.FiresRockets: true })
            InstantiateBazookaRocket(aim);
        else if (aim.Bullets > 1)
            StartRoutine(ShootBulletWithDelay(aim));
        else
            InstantiateBullet(aim, bulletIndex);
    }

    public void PlayEnemyShotSound()
    {
        (string sound, float spread) = (Node.GetAbove<EnemyPatrol>()?.Kind ?? GuardKinds.Of(EnemyType.kNone)).Sound;
        Play(sound, spread);
    }

    private IEnumerator<Wait> ShootBulletWithDelay(Aim aim)
    {
        for (int i = 0; i < aim.Bullets; i++)
        {
            InstantiateBullet(aim, i);
            yield return aim.Interval;
        }
    }

    /// <summary>Takes a bullet from the pool and launches it.</summary>
    private void InstantiateBullet(in Aim aim, int index)
    {
        if (owner_c is not { } owner || BulletPool.instance is not { } pool)
            return;
        if (owner.Get<Chopper>() is { leftGun: { } barrel })
            LaunchFromAbove(pool.GetBullet(isChopper: true), aim, barrel, owner);
        else
            pool.GetBullet().Launch(aim.Muzzle, aim.Angle, aim.Layer, aim.Direction * Speed, owner, target_c, index);
    }

    /// <summary>The helicopter's bullets leave along its barrel, which follows the hero a little late, and spread to both sides.</summary>
    private void LaunchFromAbove(Bullet bullet, in Aim aim, Node barrel, Node owner)
    {
        const float speed = 150, strewn = 1;
        (float up, float flat) = (-float.DegreesToRadians(barrel.Rotation.X), float.DegreesToRadians(barrel.Rotation.Y));
        Vector3 way = -speed * new Vector3(MathF.Cos(up) * MathF.Sin(flat), MathF.Sin(up), MathF.Cos(up) * MathF.Cos(flat));
        way.X += World.Random.Next(2) == 0 ? strewn : -strewn;
        bullet.Launch(aim.Muzzle, MathF.Atan2(way.Y, way.X) * (180 / MathF.PI), aim.Layer, Flat(way), owner, target_c, 0);
        bullet.Node.Position = enemyGunPosition;
        bullet.SetUpForChopper(way);
    }

    private static void Play(string sound, float spread) =>
        Sound.Play(sound, Sound.PitchWithin(spread));

    private static Vector2 Flat(Vector3 place) => new(place.X, place.Y);
}
