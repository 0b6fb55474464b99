/*
 * Checks what the hero shows of his state: lying and rising, the glow of a medikit and the health
 * bar over him. The constructor plays a level for two seconds and switches its first guard off, so
 * that he cannot interfere; he still serves as the one who strikes and as the pattern for the bar.
 */
namespace Velbrand.Tests;

public sealed class BadgeTests : IDisposable
{
    private readonly MissionStage stage = new();
    private readonly PlayerControl hero;
    private readonly EnemyPatrol guard;

    public BadgeTests()
    {
        stage.Play("Level4", 4);
        stage.Wait(2);
        hero = stage.Mission.playerController!;
        guard = stage.World.FindFirst<EnemyPatrol>()!;
        guard.On = false;
    }

    public void Dispose() => stage.Dispose();

    [Fact]
    public void He_lies_until_he_stands_up()
    {
        hero.FallDown(guard, hero.Node.Position, 0);
        Assert.True(hero.IsPlayerFallDown);
        hero.GetUpWithDelay(0.5f);
        stage.Wait(1);
        // Called by hand, as the end of getting up. Afterwards his collider must be solid again
        // and no longer a trigger.
        hero.StoodBack();
        Assert.Equal((false, false), (hero.IsPlayerFallDown, hero.PlayerCollider.Trigger));
    }

    /// <param name="isDead">He has fallen onto it.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_medikit_heals_him_and_he_shines_for_a_moment_unless_he_is_dead(bool isDead)
    {
        // Laid exactly where he is, so they touch without his moving.
        var medikit = new Node("medikit") { Position = hero.Node.Position };
        medikit.Add<BoxCollider>().Trigger = true;
        medikit.Add<Medikit>();
        (hero.isDead, hero.lifes) = (isDead, 1);
        // With one life left, any healing shows. A dead hero must get neither lives nor glow.
        stage.Wait(0.1f);
        Assert.Equal((!isDead, !isDead), (hero.lifes > 1, hero.Node.Find("HealthGlow") is not null));
        stage.Wait(2);
        Assert.Null(hero.Node.Find("HealthGlow"));
    }

    [Fact]
    public void The_bar_over_him_shows_what_is_left_and_at_its_end_what_he_has_just_lost()
    {
        PictureRenderer bar = hero.HealthProgressBar!;
        Node lost = hero.damageTakenBar!;
        float full = bar.Node.Scale.X;
        // Both losses come with no time between them, so the second bar adds them up: at 3/4 it is
        // a quarter of the full width, at 2/4 a half.
        foreach (int part in (int[])[3, 2])
        {
            hero.lifes = hero.totalLives * part / 4;
            hero.UpdateHealth(true);
            Assert.Equal(full * part / 4, bar.Node.Scale.X, 0.01f);
            Assert.Equal(full - bar.Node.Scale.X, lost.Scale.X, 0.01f);
            // The lost part begins where the remaining health ends.
            Assert.Equal(bar.Bounds.Max.X, lost.Position.X, 0.01f);
        }
        // The lost part has shrunk to nothing by then.
        stage.Wait(3);
        Assert.Equal(0, lost.Scale.X);
    }

    /// <summary>The game tints the bar: on a mint picture the red of a hero who is nearly dead looks black.</summary>
    [Fact]
    public void The_bar_over_him_is_tinted_on_the_same_pale_picture_as_a_guards()
    {
        // A fifth of his lives, low enough for the red tint.
        hero.lifes = hero.totalLives / 5;
        hero.UpdateHealth(true);
        PictureRenderer bar = hero.HealthProgressBar!;
        Assert.Same(guard.HealthProgressBar!.Sprite, bar.Sprite);
        // Red must clearly outweigh green in the tint itself; the shared picture is checked
        // separately.
        Assert.True(bar.Colour.R > 2 * bar.Colour.G);
    }
}
