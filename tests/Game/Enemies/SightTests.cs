/*
 * Asks what a guard at 100 sees of a hero who is near, far, behind him, hidden or covered. Some
 * tests let time run and read the guard's state; others call IsPlayerVisible directly, which gives
 * its answer at once and also sets the flags for crates and glass. The constructor builds a floor
 * with a room between walls at 10 and 290, and tests add walls of their own between the two.
 */
namespace Velbrand.Tests;

/// <summary>What guards see, and how a hero keeps out of their sight.</summary>
public sealed class SightTests : IDisposable
{
    private readonly GuardStage stage = new();

    public SightTests()
    {
        stage.Floor(0, 300);
        stage.Wall(10);
        stage.Wall(290);
        stage.Room(10, 290);
    }

    public void Dispose() => stage.Dispose();

    /// <summary>
    /// Certainty ends somewhere between 21 and 31 ahead, and noticing somewhere between 31 and 34.
    /// Behind him even 6 is not noticed.
    /// </summary>
    [Theory]
    [InlineData(21, EnemyState.Alert)]
    [InlineData(31, EnemyState.Aware)]
    [InlineData(34, EnemyState.NormalWalk)]
    [InlineData(-6, EnemyState.NormalWalk)] // behind his back
    public void The_nearer_the_hero_the_surer_he_is(float ahead, EnemyState state)
    {
        EnemyPatrol guard = Guard();
        stage.PutHero(100 + ahead);
        stage.Wait(0.1f);
        Assert.Equal(state, guard.currentState);
    }

    /// <summary>Whoever keeps out of the cone is not noticed. The one with the robotic arm sees farther, and so does the first opponent of chapter 1.</summary>
    [Theory]
    [InlineData(3, "Enemy")]
    [InlineData(3, "Thessin")]
    [InlineData(1, "Enemy")]
    public void He_notices_the_hero_where_his_cone_ends(int chapter, string template)
    {
        // Set before the guard is made, so that he is built for that chapter.
        stage.Manager.currentChapterIndex = chapter;
        EnemyPatrol guard = stage.Guard(100, template);
        guard.isVisible = true;
        // The right edge of the cone as it is drawn. Measuring from it needs no range for each
        // template, and ties what the player sees to what the guard notices.
        float end = guard.VisionScopeSprite!.Bounds.Max.X;
        stage.PutHero(end + 1);
        stage.Wait(0.1f);
        Assert.False(guard.playerDetected);
        stage.PutHero(end - 1);
        stage.Wait(0.1f);
        Assert.True(guard.playerDetected);
    }

    [Fact]
    public void Off_the_screen_he_looks_for_nobody()
    {
        EnemyPatrol guard = Guard();
        guard.isVisible = false;
        // 10 ahead would make him sure of the hero if he were on the screen.
        stage.PutHero(110);
        stage.Wait(0.1f);
        Assert.Equal(EnemyState.NormalWalk, guard.currentState);
    }

    [Fact]
    public void Walls_end_his_sight_and_a_crate_that_moves_draws_it()
    {
        EnemyPatrol guard = Guard();
        stage.PutHero(115);
        Node wall = stage.Wall(108);
        Assert.False(guard.IsPlayerVisible());
        // The same obstacle at the same place, so the tag alone decides whether it blocks his
        // sight.
        wall.Tag = Tags.MovingCrate;
        Assert.True(guard.IsPlayerVisible());
        Assert.True(guard.canSeeFromWodenBox);
        // A real wall behind the crate blocks him again, and the flag from the call before must be
        // cleared, not kept.
        stage.Wall(112);
        Assert.False(guard.IsPlayerVisible());
        Assert.False(guard.canSeeFromWodenBox);
    }

    [Theory]
    [InlineData(true, 0.5f)]
    [InlineData(false, 1)]
    public void His_cone_ends_at_the_wall_as_soon_as_he_turns_to_it(bool toWall, float fill)
    {
        stage.Wall(118);
        EnemyPatrol guard = Guard();
        // He is first turned the other way, so that the next assignment is a real turn. No time
        // passes before the check: the turn itself has to cut the cone.
        guard.IsFacingRight = !toWall;
        guard.IsFacingRight = toWall;
        Assert.Equal(fill, guard.scopeMaterial!.Fill, 2);
    }

    [Theory]
    [InlineData(115, true)]
    [InlineData(140, false)]
    public void Through_glass_he_sees_as_far_as_he_notices_things(float hero, bool isSeen)
    {
        // The glass stands at 108, between him and both places: he sees a hero 15 ahead through
        // it, but not one 40 ahead.
        EnemyPatrol guard = Guard();
        stage.PutHero(hero);
        stage.Wall(108).Add<GlassScattering>();
        Assert.Equal(isSeen, guard.IsPlayerVisible());
        Assert.Equal(isSeen, guard.canSeePlayerFromGlass);
    }

    [Fact]
    public void The_hero_can_hide_in_many_ways()
    {
        EnemyPatrol guard = Guard();
        PlayerControl hero = stage.PutHero(110);
        (string Way, Action<bool> Hide)[] ways =
        [
            ("in a cupboard", hero.PretendToHide),
            ("in a lift", hero.PretendToRide),
            ("in a duct", on => hero.Pretend(on ? static hero => new InVent(hero, default) : null)),
            ("out of reach", on => hero.IsPlayerAccessible = !on),
            ("out of play", on => hero.isActive = !on),
            ("after the mission", on => stage.Mission.missionCompleted = on),
        ];
        foreach ((string way, Action<bool> hide) in ways)
        {
            // Seeing the hero again after each way shows that this way alone hid him, and that the
            // next one starts with a visible hero.
            hide(true);
            Assert.False(guard.IsPlayerVisible(), way);
            hide(false);
            Assert.True(guard.IsPlayerVisible(), $"no longer {way}");
        }
    }

    /// <summary>On his way to his victim nobody can reach the hero. His other opponents do not lose him, or the fight would end and begin anew.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Who_fights_the_hero_sees_him_strike_another_one(bool fights)
    {
        EnemyPatrol guard = Guard(), victim = stage.Guard(112);
        PlayerControl hero = stage.PutHero(110);
        // Being out of reach hides him by itself, as the ways of hiding show. The strike makes an
        // exception for a guard who has already detected him.
        hero.IsPlayerAccessible = false;
        hero.Pretend(hero => new Striking(hero, victim));
        guard.playerDetected = fights;
        Assert.Equal(fights, guard.IsPlayerVisible());
    }

    [Theory]
    [InlineData("Enemy", true)]
    [InlineData("dogs", false)]
    public void Dogs_do_not_look_up_ladders(string template, bool isNoticed)
    {
        EnemyPatrol guard = Guard(template);
        PlayerControl hero = stage.PutHero(110);
        hero.Pretend(static hero => new OnLadder(hero, null) { IsHeld = true });
        // Sight is granted beforehand, so that CanDetectPlayer has to decide by the ladder and the
        // kind of guard.
        guard.isPlayerVisible = true;
        Assert.Equal(isNoticed, guard.CanDetectPlayer());
    }

    private EnemyPatrol Guard(string template = "Enemy")
    {
        EnemyPatrol guard = stage.Guard(100, template);
        guard.isVisible = true;
        return guard;
    }
}
