/*
 * Fires a rocket at a wall high above the level and checks the blast, its picture and the removal
 * of the rocket. The constructor starts a mission and switches a guard off, who then serves as the
 * one who fired. The world is stepped by hand, so the times follow from the rocket's speed.
 */
namespace Velbrand.Tests;

public sealed class RocketTests : IDisposable
{
    private readonly MissionStage stage = new();
    private readonly PlayerControl hero;
    private readonly EnemyPatrol guard;

    public RocketTests()
    {
        stage.Play("Level4", 4);
        stage.Wait(1);
        hero = stage.Mission.playerController!;
        guard = stage.World.FindFirst<EnemyPatrol>()!;
        guard.On = false;
    }

    public void Dispose() => stage.Dispose();

    /// <param name="beside">Distance between the hero and the explosion.</param>
    [Theory]
    [InlineData(5, true)]
    [InlineData(30, false)]
    public void A_rocket_explodes_at_the_wall_and_hurts_a_hero_nearby(float beside, bool isHurt)
    {
        // High above the level, where nothing else is in its way.
        var sky = new Vector2(500, 500);
        var wall = new Node("wall") { Layer = Layers.Ground, Place = sky + new Vector2(10, 0) };
        wall.Add<BoxCollider>().Size = new(2, 20);
        // The wall's near face is at 9, so he stands that much less beside: at 4 for a distance of
        // 5, at -21 for 30.
        hero.Node.Place = sky + new Vector2(9 - beside, 4);
        guard.propertiesComponent.playerDamage = 40;
        // With armour the hero may evade the blast, by chance.
        stage.Mission.mainDriver!.playerArmor?.Active = false;
        // Lives and armour are added up, since the blast may take from either.
        int before = hero.lifes + hero.armorPoints;

        BazookaRocket rocket = stage.World.Resources.Load<Template>("Prefabs/Effects/Rocket")!.Build(new Vector3(sky, 11)).Get<BazookaRocket>()!;
        rocket.Node.Layer = Layers.EnemyBullet;
        rocket.Launch(guard.Node, hero.Node);
        // Set after Launch, so that these values hold: the rocket keeps its height and flies
        // level. At 80 a second it covers the 9 units well within the 0.3 seconds.
        rocket.Node.Get<Body>()!.Frozen = Axes.Rotation | Axes.Y;
        rocket.Node.Get<Body>()!.Velocity = new(80, 0);
        Assert.True(rocket.trail2!.IsPlaying);
        stage.Wait(0.3f);

        Assert.True(rocket.exploded);
        Assert.Equal(isHurt, hero.lifes + hero.armorPoints < before);
        // The explosion is drawn upright on the wall.
        Assert.Equal(sky.X + 9, rocket.explosion!.Place.X, 0.3f);
        Assert.Equal(90, rocket.explosion.Angle, 1f);
        stage.Wait(1.2f);
        Assert.True(rocket.Gone);
    }
}
