namespace Velbrand.Tests;

/// <summary>Figures in the world: what hangs on their bones.</summary>
public sealed class FigureTests : IDisposable
{
    private readonly World world = new();

    public FigureTests() => BuiltContent.AddTo(world);

    public void Dispose() => world.Dispose();

    private Node[] Build(string json) => Blueprint.Parse("test", json).BuildAll(world);

    [Fact]
    public void The_muzzle_of_the_turned_arm_points_at_the_target_on_both_sides()
    {
        foreach (int side in (int[])[1, -1])
        {
            Node hero = Build(FormattableString.Invariant($$"""
                { "name": "Hero", "position": [10, 5], "scale": [{{side}}, 1], "Animator": { "controller": "animation/hero" },
                  "FigureRenderer": { "figure": "Art/figures/Zuvek" },
                  "children": [{ "name": "HandSprite", "active": false, "FigureArm": {}, "children": [{ "name": "muzzle", "FigurePoint": {} }] }] }
                """))[0];
            Node arm = hero.Child(0), muzzle = arm.Child(0);
            hero.Get<Animator>()!.Fire("PistolShoot");
            arm.Active = true;
            arm.Rotation = new(0, 0, 90 * side);
            for (int i = 0; i < 10; i++)
                world.Frame(0.02f);
            Vector2 way = muzzle.Place - hero.Place;
            Assert.InRange(way.X * side, 2.5f, 3.5f);
            Assert.InRange(way.Y, 4.5f, 5.5f);
        }
    }
}
