/*
 * Builds a hero from a small template and checks the arm that hangs on his figure, once in a drawn
 * picture and once by the position of its muzzle. Aiming supplies the template, in which the arm
 * is the hero's first child and the muzzle the arm's. The arm starts inactive, so a test switches
 * it on, turns it and runs ten frames before it looks.
 */
using Velbrand.Engine.Tests;

namespace Velbrand.Tests;

/// <summary>Figures in the world: what hangs on their bones.</summary>
public sealed class FigureTests : IDisposable
{
    private readonly World world = new();

    public FigureTests() => BuiltContent.AddTo(world);

    public void Dispose() => world.Dispose();

    /// <summary>The figure's own arm is hidden while the game turns the aiming one.</summary>
    [DrawingFact]
    public async Task The_arm_that_aims_is_seen()
    {
        (Shot shot, Vector2 muzzle) = await DrawingThread.Run(static screen =>
        {
            using var world = new World();
            GameContent.AddTo(world, ContentFolder.Find());
            world.Screen.Size = new(200, 200);
            // At 90 degrees and a distance of 5 the camera shows 5 units to each side: x from -5
            // to 5 and y from 0 to 10. On 200 pixels that makes 20 for a unit.
            new Node("camera") { Position = new(0, 5, -5) }.Add<Camera>().FieldOfView = 90;
            Node hero = Template.Parse("test", Aiming(1)).BuildAll(world)[0];
            Node arm = hero.Child(0);
            hero.Place = default;
            arm.Active = true;
            arm.Rotation = new(0, 0, 90);
            for (int i = 0; i < 10; i++)
                world.Frame(0.02f);
            // Turns the muzzle's place into pixels: adding 5 moves the left edge to 0, and 20 is
            // the number of pixels in a unit. A muzzle at (3, 5) would be at pixel (160, 100).
            return (screen.Shoot(world), 20 * (arm.Child(0).Place + new Vector2(5, 0)));
        });
        // From the elbow to the weapon: his body does not reach as far.
        for (int x = (int)muzzle.X - 20; x < (int)muzzle.X - 5; x++)
            Assert.Contains(Enumerable.Range((int)muzzle.Y - 12, 24), y => shot[x, y] != Colour.Black);
    }

    [Fact]
    public void The_muzzle_of_the_turned_arm_points_at_the_target_on_both_sides()
    {
        foreach (int side in (int[])[1, -1])
        {
            Node hero = Template.Parse("test", Aiming(side)).BuildAll(world)[0];
            Node arm = hero.Child(0), muzzle = arm.Child(0);
            hero.Get<Animator>()!.Fire("PistolShoot");
            arm.Active = true;
            arm.Rotation = new(0, 0, 90 * side);
            for (int i = 0; i < 10; i++)
                world.Frame(0.02f);
            Vector2 way = muzzle.Place - hero.Place;
            // Multiplying by the side folds the left case onto the right one, so one range, about
            // 3 ahead of the hero, serves both.
            Assert.InRange(way.X * side, 2.5f, 3.5f);
            Assert.InRange(way.Y, 4.5f, 5.5f);
        }
    }

    /// <summary>
    /// The side becomes the hero's horizontal scale, so -1 mirrors him. With two dollar signs
    /// single braces remain JSON, and the invariant culture keeps the number format independent of
    /// the machine.
    /// </summary>
    private static string Aiming(int side) => FormattableString.Invariant($$"""
        { "name": "Hero", "position": [10, 5], "scale": [{{side}}, 1], "Animator": { "controller": "animation/hero" },
          "FigureRenderer": { "figure": "Art/figures/Zuvek" },
          "children": [{ "name": "HandSprite", "active": false, "FigureArm": {}, "children": [{ "name": "muzzle", "FigurePoint": {} }] }] }
        """);
}
