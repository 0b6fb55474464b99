/*
 * Checks the rules in layers.json by letting two boxes overlap in a small world of their own and
 * hearing what the mover is told, and checks that a wrong layer name is reported. Rows with the
 * layers swapped show that a pair counts in both directions.
 */
namespace Velbrand.Tests;

public sealed class LayerRulesTests
{
    /// <summary>Layers are checked by their effects: a runner falls on a box of one layer, zones and bullets react or do not.</summary>
    [Theory]
    [InlineData("Hero", "Ground", "solid")]
    [InlineData("Ground", "Hero", "solid")]
    [InlineData("Hero", "Default", "solid")]
    [InlineData("Hero", "Enemy", "told")]
    [InlineData("HeroBullet", "Enemy", "told")]
    [InlineData("Weapon", "Enemy", "told")]
    [InlineData("Enemy", "Ground", "nothing")]
    [InlineData("SentryGunBullet", "Explosives", "nothing")]
    [InlineData("Hero", "SpriteButton", "nothing")]
    public void Two_solids_touch_by_their_layers(string mover, string other, string expected)
    {
        using var world = new World();
        LayerRules.AddTo(world.Physics.Pairs, ContentSource.Read("layers.json"));
        new Node("other") { Layer = Layer.Named(other) }.Add<BoxCollider>();
        // The mover starts in contact with the other box and has no gravity, so a single step
        // decides the result.
        var node = new Node("mover") { Layer = Layer.Named(mover), Place = new(0.9f, 0) };
        node.Add<BoxCollider>();
        node.Add<Body>().GravityScale = 0;
        Ear ear = node.Add<Ear>();
        world.Frame(Clock.Step);
        Assert.Equal(expected, ear.Heard);
    }

    [Fact]
    public void A_misspelled_layer_is_named()
    {
        FormatException fault = Assert.Throws<FormatException>(() => LayerRules.AddTo(new(), """{ "Hero": { "pushes": ["Grund"] } }"""));
        Assert.Equal("layers.json, \"Hero\": there is no layer \"Grund\"", fault.Message);
    }

    private sealed class Ear : Component
    {
        /// <summary>
        /// Starts as "nothing", so a pair whose layers ignore each other leaves it unchanged.
        /// </summary>
        public string Heard { get; private set; } = "nothing";

        public override void TouchBegan(in Contact contact) => Heard = contact.Solid ? "solid" : "told";
    }
}
