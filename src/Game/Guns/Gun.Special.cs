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
        Vector2 way = Vector2.Normalize(aim.Way);
        Vector2 velocity = isLevel ? aim.Direction * 80 : aim.IsLevel ? way * new Vector2(70, 50) : way * new Vector2(60, 90);
        Node rocket = Send(template, aim, velocity);
        rocket.Get<BazookaRocket>()?.Launch(owner, target_c);
        rocket.Get<Body>()?.Frozen = isLevel ? Axes.Rotation | Axes.Y : Axes.Rotation;
    }

    private Node Send(Template template, Aim aim, Vector2 velocity)
    {
        Node thing = template.Build(new(aim.Muzzle, Node.Position.Z), new(0, 0, aim.Angle));
        thing.Layer = aim.Layer;
        thing.Get<Body>()?.Velocity = velocity;
        return thing;
    }
}
