namespace Velbrand;

// Projectiles slower than a bullet.
public sealed partial class Gun
{
    private const float LevelRocket = 1.5f;

    public Template? poisonDart, bazookaRocket;

    /// <summary>The hero's dart, for the guard who was tapped.</summary>
    public void ShootPoisonDart()
    {
        if (Hero is not { TargtedEnemy: { } target } hero || target.Get<EnemyPatrol>() is not { } guard || poisonDart is not { } template)
            return;
        (Vector2 start, Vector2 end) = FreeWay(hero, guard, Flat(hero.dartUPosition), guard.bounds.Centre);
        var aim = new Aim(start, end, hero.IsFacingRight, Layers.HeroBullet);
        PoisonDart dart = Send(template, aim, aim.Direction * Speed).Get<PoisonDart>()!;
        (dart.owner, dart.target) = (hero.Node, target);
        PlayDart();
    }

    /// <summary>A breath through the same tube as the umbrella's shot, without the blast.</summary>
    private static void PlayDart() => Sound.Play("sfx_umbrella_shoot", pitch: 1.15f, volume: 0.4f);

    private void InstantiateBazookaRocket(in Aim aim)
    {
        if (bazookaRocket is not { } template || owner_c is not { } owner)
            return;
        // A level rocket keeps its height.
        bool isLevel = MathF.Abs(aim.Way.Y) <= LevelRocket;
        Vector2 speed = aim.IsLevel ? new(70, 50) : new(60, 90), velocity = isLevel ? aim.Direction * 80 : Vector2.Normalize(aim.Way) * speed;
        Node rocket = Send(template, aim, velocity);
        rocket.Get<BazookaRocket>()?.Launch(owner, target_c);
        if (rocket.Get<Body>() is not { } body)
            return;
        body.Frozen = isLevel ? Axes.Rotation | Axes.Y : Axes.Rotation;
        // Any other leaves at a steeper or flatter angle than it was aimed. Its weight, or lift, brings it to the same place.
        float time = aim.Way.Length() / speed.X;
        body.GravityScale = 2 * (aim.Way.Y - velocity.Y * time) / (time * time * World.Physics.Gravity.Y);
    }

    private Node Send(Template template, Aim aim, Vector2 velocity)
    {
        Node thing = template.Build(new(aim.Muzzle, Node.Position.Z), new(0, 0, aim.Angle));
        thing.Layer = aim.Layer;
        thing.Get<Body>()?.Velocity = velocity;
        return thing;
    }
}
