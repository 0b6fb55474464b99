/*
 * Has guards kick the hero from known places and checks where he lands, which way he looks and
 * what the guard does next. The constructor lays a floor from 0 to 300 between walls at 20 and
 * 260, and the tests add a nearer wall, an edge or a patrol end. MovePlayerWhenKicked returns the
 * landing place at once but the bodies take a moment to get there, so tests that check positions
 * wait first. The test with the basin builds a field of its own.
 */
namespace Velbrand.Tests;

/// <summary>Where a guard's kick throws the hero.</summary>
public sealed class KickTests : IDisposable
{
    private readonly GuardStage stage = new();

    public KickTests()
    {
        stage.Wall(20);
        stage.Wall(260);
        stage.Floor(0, 300);
    }

    public void Dispose() => stage.Dispose();

    /// <summary>
    /// The hero stands at 102, so the three kinds throw him 5, 8 and 3 units.
    /// </summary>
    [Theory]
    [InlineData("Enemy", 107)]
    [InlineData("OslanSkin1", 110)]
    [InlineData("RoboticDog", 105)]
    public void In_an_open_room_the_kind_decides_and_he_turns_to_the_guard(string template, float end)
    {
        EnemyPatrol guard = stage.Guard(100, template);
        PutHero(102);
        Assert.Equal(end, guard.MovePlayerWhenKicked().X);
        Assert.False(stage.Hero.IsFacingRight);
        stage.Wait(0.3f);
        Assert.Equal(end, stage.Hero.Node.Position.X, 2);
        Assert.Equal(100, guard.Node.Position.X, 2);
    }

    /// <param name="from">Where the guard stands; he may have run past the hero.</param>
    [Theory]
    [InlineData(100)]
    [InlineData(103)]
    public void A_wall_stops_him_in_front_of_it(float from)
    {
        // In the open this kind throws him 8 units, from 102 to 110. The wall at 106 ends that at
        // 104, 2 units before it, even if the guard stands at 103 and the hero is at his back.
        EnemyPatrol guard = stage.Guard(from, "OslanSkin1");
        PutHero(102);
        stage.Wall(106);
        Assert.Equal(104, guard.MovePlayerWhenKicked().X);
        // Unlike in the open room he is not turned round to the guard.
        Assert.True(stage.Hero.wallhit && stage.Hero.IsFacingRight);
    }

    [Fact]
    public void Over_an_edge_he_lands_beyond_it()
    {
        EnemyPatrol guard = stage.Guard(100);
        PutHero(102);
        stage.Edge(106);
        // He lands 2 units past the edge at 106.
        Assert.Equal(108, guard.MovePlayerWhenKicked().X);
    }

    /// <summary>Whoever fights on the bank of a basin stands at its edge after each blow.</summary>
    /// <param name="side">Where the floor ends.</param>
    [Theory]
    [InlineData(1, false), InlineData(-1, false), InlineData(1, true), InlineData(-1, true)]
    public void Over_an_edge_with_acid_below_he_is_not_kicked(int side, bool hasAcid)
    {
        using var field = new FieldStage(20);
        // The scene is mirrored by side. For 1 the edge is at 10, the hero at 8 and the guard at
        // 5, and the lower floor lies 12 units down. The acid fills 10 to 50 across and -12 to -6
        // in height, so whoever goes over the edge falls into it.
        FieldStage.Box(FieldStage.Site + new Vector2(10 * side, 1), new(1, 2), Layers.Clinging).Trigger = true;
        FieldStage.Floor(FieldStage.Site + new Vector2(0, -12), 80);
        if (hasAcid)
        {
            BoxCollider acid = FieldStage.Box(FieldStage.Site + new Vector2(30 * side, -9), new(40, 6), Layers.Trigger);
            acid.Trigger = true;
            acid.Node.Add<AcidRoomHandler>();
        }
        field.Hero.lifes = 10000;
        field.Put(FieldStage.Site + new Vector2(8 * side, 0));
        EnemyPatrol guard = field.Guard(5 * side, left: side < 0);
        field.Hero.IsFacingRight = side < 0;
        guard.OnEnemyKicked();
        // Once he can drag again the kick is over, and his height tells whether he stayed above or
        // landed below.
        field.WaitFor(() => field.Hero.isDead || field.Hero.CanDrag, 8);
        Assert.False(field.Hero.isDead);
        Assert.Equal(hasAcid ? 0 : -12, field.Way.Y, 0.2f);
    }

    [Fact]
    public void At_the_end_of_the_patrol_the_guard_makes_room()
    {
        EnemyPatrol guard = stage.Guard(50, left: true);
        // The hero stands exactly on the patrol's end, so he is not moved at all. Instead the
        // guard backs off from 50 to 55.
        guard.Beat.Left = new(48, 0, 0);
        PutHero(48);
        Assert.Equal(48, guard.MovePlayerWhenKicked().X);
        stage.Wait(0.4f);
        Assert.Equal(55, guard.Node.Position.X, 2);
    }

    [Fact]
    public void A_guard_who_can_follow_the_hero_no_farther_searches_from_there()
    {
        EnemyPatrol guard = stage.Guard(50, left: true);
        // His patrol ends where he stands, so the hero at 25 is out of his reach.
        guard.Beat.Left = guard.Node.Position;
        PutHero(25);
        stage.Hero.IsActive = true;
        guard.EnemyKickFinished();
        Assert.Equal(EnemyState.Search, guard.currentState);
    }

    /// <summary>In their clips these two strike at different moments.</summary>
    [Theory]
    [InlineData("OslanSkin1")]
    [InlineData("BazookaSkin1")]
    public void Taken_from_behind_a_heavy_one_throws_him_back_the_way_he_came(string template)
    {
        EnemyPatrol guard = stage.Guard(100, template);
        // The hero comes from the left, 4 units behind the guard. He flies 8 units back to 88 and
        // still looks right.
        PutHero(96);
        stage.Hero.Pretend(hero => new KillingQuietly(hero, guard));
        if (guard.Kind.FiresRockets)
            guard.enemyBehaviour.TriggerHadrikEnemyCinematicTurn();
        else
            guard.enemyBehaviour.OslanStealthKick();
        stage.Wait(0.3f);
        Assert.Equal(88, stage.Hero.Node.Position.X, 2);
        Assert.True(stage.Hero.IsFacingRight);
    }

    private void PutHero(float x)
    {
        stage.Hero.Node.Position = new(x, 0, 0);
        // Facing right is the known start: a test that finds him facing left has proved that the
        // kick turned him.
        stage.Hero.IsFacingRight = true;
    }
}
