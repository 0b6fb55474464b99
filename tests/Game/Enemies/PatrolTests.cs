/*
 * Watches guards on their rounds, in their searches and after alarms, with much attention to those
 * who sleep because the camera is far away. The constructor sets walls at 80 and 140 on a long
 * floor, which gives a guard between them a patrol from 89 to 131. SetEnemyPatrolActive puts a
 * guard to sleep or wakes him, and the order of these calls among pauses, blows and alarms is what
 * several tests are about. Time passes only through the stage's waits, or frame by frame in the
 * first test.
 */
namespace Velbrand.Tests;

/// <summary>A guard's round, his search, and the places from which he shoots.</summary>
public sealed class PatrolTests : IDisposable
{
    private readonly GuardStage stage = new();

    public PatrolTests()
    {
        stage.Floor(0, 300);
        stage.Wall(80);
        stage.Wall(140);
    }

    public void Dispose() => stage.Dispose();

    [Fact]
    public void He_walks_to_and_fro_between_his_ends_with_a_pause_at_each()
    {
        EnemyPatrol guard = stage.Guard(100, walks: true);
        float least = 100, most = 100, still = 0;
        // 3000 frames of 0.02 make 60 seconds. They are run one by one, so that each step can be
        // compared with the way he looks.
        for (int i = 0; i < 60 * 50; i++)
        {
            float before = guard.Node.Position.X;
            stage.World.Frame(0.02f);
            float x = guard.Node.Position.X;
            (least, most) = (MathF.Min(least, x), MathF.Max(most, x));
            still += x == before ? 0.02f : 0;
            // The comparison binds more tightly than the equality: whether he went right must
            // match whether he looks right. Frames without a step do not count.
            Assert.True(x == before || x > before == guard.IsFacingRight, "he walks backwards");
        }
        // His ends are 9 units clear of the walls, at 89 and 131, and he may overstep each by half
        // a unit.
        Assert.InRange(least, 88.5f, 89);
        Assert.InRange(most, 131, 131.5f);
        Assert.InRange(still, 6, 45);
    }

    /// <param name="isByBody">A comrade has found a body. False: there was a noise.</param>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Alerted_while_he_sleeps_after_a_pause_he_goes_to_look(bool isByBody)
    {
        stage.PutHero(300);
        EnemyPatrol guard = stage.Guard(100, walks: true);
        TimeManager time = stage.Mission.timeManager;
        // He falls asleep during the pause and is still asleep when it ends and when the alarm
        // comes. Waking up must therefore make good both the end of the pause and the alarm, which
        // is why the animator is checked too.
        time.Pause(this);
        guard.SetEnemyPatrolActive(false);
        time.Resume(this);
        if (isByBody)
            guard.AlertCurrentEnemy(true);
        else
            guard.AlertPlayer();
        guard.SetEnemyPatrolActive(true);
        stage.Wait(3);
        Assert.Equal((EnemyState.Search, true), (guard.currentState, guard.animator.On));
    }

    /// <summary>He gets up as if the hero stood before him: asleep, he would keep him in a fight for ever.</summary>
    [Fact]
    public void Struck_by_a_mine_far_from_the_camera_a_guard_with_a_post_calms_down()
    {
        stage.PutHero(400);
        EnemyPatrol guard = stage.Guard(100);
        guard.SetEnemyPatrolActive(false);
        guard.HitByCufflinkMine(1, guard.Node.Position, Constants.CUFFLINK_MINE);
        // He is put to sleep anew in each round, as if the camera stayed away. At least 6 rounds
        // are run, so that he is not judged before the blow has had its effect; after 60 he must
        // have calmed down.
        for (int i = 0; i < 60 && (i < 6 || guard.IsInFight || guard.currentState != EnemyState.NormalWalk); i++)
        {
            guard.SetEnemyPatrolActive(false);
            stage.Wait(1);
        }
        Assert.Equal((false, EnemyState.NormalWalk), (guard.IsInFight, guard.currentState));
    }

    [Fact]
    public void Called_in_through_a_door_far_from_the_camera_he_comes()
    {
        stage.Floor(0, 400);
        stage.PutHero(300);
        EnemyPatrol guard = stage.Guard(100, walks: true);
        guard.isEnemySpawned = true;
        guard.Do(new WalkingIn(guard));
        guard.SetEnemyPatrolActive(false);
        stage.Wait(1);
        // He is asleep and has to cover more than 3 units all the same.
        Assert.True(guard.Node.Position.X > 103);
    }

    /// <summary>After a kick he hurries to where the hero fell. A retry turns him to where the level has him look.</summary>
    [Fact]
    public void On_his_way_to_a_hero_who_has_died_a_guard_with_a_post_stays_between_his_walls()
    {
        stage.PutHero(20);
        EnemyPatrol guard = stage.Guard(110, left: true);
        // The retry comes while he hurries left towards the hero at 20, beyond the wall at 80. If
        // the old errand outlived it, he would leave his walls.
        guard.Do(new Hurrying(guard));
        guard.Head(right: false, 1);
        stage.Director.RestoreAliveEnemiesHealth();
        for (int i = 0; i < 60 && guard.currentState != EnemyState.NormalWalk; i++)
            stage.Wait(1);
        Assert.Equal(EnemyState.NormalWalk, guard.currentState);
        Assert.InRange(guard.Node.Position.X, 80, 140);
    }

    /// <summary>
    /// Two cases: asleep as the pause ends, and asleep as it begins. In the second he is woken
    /// during the pause and must not move until it is over.
    /// </summary>
    [Fact]
    public void Asleep_when_a_pause_begins_or_ends_he_keeps_to_it_all_the_same()
    {
        EnemyPatrol guard = stage.Guard(100, walks: true);
        TimeManager time = stage.Mission.timeManager;
        stage.Wait(1);

        time.Pause(this);
        guard.SetEnemyPatrolActive(false);
        time.Resume(this);
        guard.SetEnemyPatrolActive(true);
        Assert.True(HasMoved(), "he stands still after the pause");

        guard.SetEnemyPatrolActive(false);
        time.Pause(this);
        guard.SetEnemyPatrolActive(true);
        Assert.False(HasMoved(), "he walks during the pause");
        time.Resume(this);
        Assert.True(HasMoved(), "he stands still after the second pause");

        // Each call lets a second pass, so the calls are steps of the test and cannot be swapped
        // or repeated freely.
        bool HasMoved()
        {
            float from = guard.Node.Position.X;
            stage.Wait(1);
            return guard.Node.Position.X != from;
        }
    }

    /// <summary>A guard who was called in patrols there from then on, and can be taken from behind.</summary>
    [Fact]
    public void The_room_to_which_he_was_called_notices_that_he_has_come()
    {
        // The room begins at 141, behind the wall at 140. At 100 the guard is outside it and must
        // still count as called; only at 160 has he arrived.
        Node room = stage.Room(141, 200);
        room.Add<RoomBounds>();
        EnemyPatrol guard = stage.Guard(100);
        guard.isEnemySpawned = true;
        guard.roomSizeCollider = room.Get<BoxCollider>();
        stage.Wait(2);
        Assert.True(guard.isEnemySpawned);

        guard.Node.Place = new(160, 0);
        stage.Wait(2);
        Assert.False(guard.isEnemySpawned);
    }

    /// <summary>
    /// From 110 he searches 101 to 119. From 93 the left end would be 84, which lies beyond his
    /// patrol's end at 89, so he takes the whole patrol instead.
    /// </summary>
    [Theory]
    [InlineData(110, 101, 119)] // 9 to each side
    [InlineData(93, 89, 131)] // near an end: the guard's whole patrol
    public void He_searches_around_the_place(float x, float from, float to)
    {
        EnemyPatrol guard = stage.Guard(x);
        guard.SetEnemyState(EnemyState.Search);
        Assert.Equal((from, to), (guard.patrolLeftEndPosition.X, guard.patrolRightEndPosition.X));
        Assert.Equal(10, stage.Director.searchModeTimer, 1);
    }

    /// <summary>
    /// Steepness is judged by kind and by direction: the plain guard may shoot straight down but
    /// not straight up, while OslanSkin1 may not shoot straight down but may at 45 degrees, 6 ahead
    /// and 6 below.
    /// </summary>
    [Theory]
    [InlineData("Enemy", 30, 2.5f, true)]
    [InlineData("Enemy", 0.5f, 6, false)] // straight up
    [InlineData("Enemy", 0.5f, -6, true)] // straight down
    [InlineData("OslanSkin1", 0.5f, -6, false)]
    [InlineData("OslanSkin1", 6, -6, true)]
    public void Too_steep_a_shot_is_not_taken(string template, float ahead, float above, bool isValid)
    {
        EnemyPatrol guard = stage.Guard(110, template);
        Vector3 place = guard.Node.Position;
        Assert.Equal(isValid, guard.CheckEnemyAndPlayerAreAtValidAngle(place, place + new Vector3(ahead, above, 0)));
    }

    [Theory]
    [InlineData(EnemyState.Suspected)]
    [InlineData(EnemyState.ForceMove)]
    [InlineData(EnemyState.Death)]
    public void No_guard_can_be_set_to_a_state_that_only_happens_to_him(EnemyState state)
    {
        EnemyPatrol guard = stage.Guard(110);
        // The call is ignored without an exception, and he keeps the state he had.
        guard.SetEnemyState(state);
        Assert.Equal(EnemyState.NormalWalk, guard.currentState);
    }
}
