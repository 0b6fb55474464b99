/*
 * Runs whole fights frame by frame and fails as soon as nobody acts for too long. The constructor
 * loads the level, gives the hero a pistol and steps the world until the guards are there. The
 * theory gathers one to four of them around him, then steps on and keeps three clocks: how long
 * the world is held, how long the hero has waited for a turn, and how long the fight has lasted.
 * Act throws random mishaps in between and notes them in course, whose last twelve lines go into
 * the failure message. The seed of a row drives these mishaps as well as the world's own random
 * choices.
 */
namespace Velbrand.Tests;

/// <summary>Whole fights in turns. Whatever interrupts them, somebody always acts, until one side is dead or has lost the other.</summary>
public sealed class FightTests : IDisposable
{
    /// <summary>
    /// Seconds of game time. The first bounds one unbroken pause of the world, the second a stretch
    /// of combat without the hero's turn, the third the whole fight; a step of 0.02 makes 50 frames
    /// a second.
    /// </summary>
    private const float LongestTurn = 10 + 4, LongestLull = 25, LongestFight = 400, Step = 0.02f;

    private readonly MissionStage stage = new();
    private readonly List<string> course = [];

    public FightTests()
    {
        stage.Play("Level3", 3);
        stage.Player.selectedArmories ??= [];
        ArmoryModel pistol = stage.Manager.owDataHolder.GetArmory(Constants.GUN)!;
        // Act comes about every 0.8 s, so some 500 times in the longest fight, and shoots in a
        // third of these cases at most: about 170 shots.
        pistol.ammoCount = 500;
        stage.Player.selectedArmories.Add(pistol);
        Hero.shootLearned = true;
        while (Guards.Count < 12)
            stage.World.Frame(Step);
    }

    private PlayerControl Hero => stage.Mission.playerController!;

    private List<EnemyPatrol> Guards => stage.Mission.enemyController.enemiesList;

    public void Dispose() => stage.Dispose();

    /// <summary>
    /// A seed fixes the mishaps of its row. The count may not exceed 4, because Gather has four
    /// places and four ids.
    /// </summary>
    [Theory]
    [InlineData(1, 1)]
    [InlineData(5, 4)]
    [InlineData(27, 4)]
    [InlineData(30, 3)]
    public void A_fight_goes_on_until_it_is_decided(int seed, int count)
    {
        var chance = new Random(seed);
        // The world gets a generator of its own, so however often it draws, the choices of Act
        // stay in step with the seed.
        stage.World.Random = new Random(seed);
        List<EnemyPatrol> guards = Gather(count);
        float lull = 0, held = 0;
        bool wasHeros = false;
        int turns = 0;
        for (float time = 0; !IsDecided(guards); time += Step)
        {
            stage.World.Frame(Step);
            bool isHeros = Hero.isPlayersTurn;
            // Grows only in combat while it is not the hero's turn. If his turn ends at 10 s and
            // the next begins at 22 s, it climbs to 12 and falls back to 0.
            lull = isHeros || !Hero.IsPlayerInCombatMode ? 0 : lull + Step;
            // Counts the frame in which a turn begins, so a turn of 300 frames counts once. It
            // needs wasHeros from the frame before, which is therefore renewed further down.
            turns += isHeros && !wasHeros ? 1 : 0;
            held = stage.Mission.timeManager.IsPaused ? held + Step : 0;
            wasHeros = isHeros;
            if (held > LongestTurn || lull > LongestLull || time > LongestFight)
                Assert.Fail($"after {time:0.0} s nobody acts\n{string.Join('\n', course.TakeLast(12))}\n{Describe(guards)}");
            // One frame in 40 on average, thus about every 0.8 s.
            if (chance.Next(40) == 0)
                Act(chance, guards, time);
        }
        // A mishap can kill a lone guard before the hero has had a turn; such a run would prove
        // nothing about turns.
        Assert.True(turns > 0);
    }

    private bool IsDecided(List<EnemyPatrol> guards) => Hero.isDead || guards.TrueForAll(static guard => guard.isEnemyDied);

    /// <summary>Several guards around the hero, in one room.</summary>
    private List<EnemyPatrol> Gather(int count)
    {
        // The hero stands at 175, and the places alternate between his left and his right: 23
        // left, 25 right, 35 left, 37 right.
        float[] places = [152, 200, 140, 212];
        // The guards come in the order of the enemy list, not of the ids here; GetRange throws if
        // there are fewer than count.
        List<EnemyPatrol> guards = Guards.FindAll(static guard => guard.id is 5 or 4 or 6 or 3).GetRange(0, count);
        stage.Hero.Position = new(175, 40.2f, Hero.playerZvalue);
        stage.ReleaseHero();
        for (int i = 0; i < count; i++)
        {
            guards[i].Node.Position = new(places[i], 40, guards[i].Node.Position.Z);
            guards[i].Node.Active = true;
            // Bounds and room are worked out after the move, so that they belong to the new place.
            guards[i].CalculateBounds(0);
            guards[i].GetRoomBounds();
            guards[i].IsFacingRight = places[i] < 175;
        }
        return guards;
    }

    private void Act(Random chance, List<EnemyPatrol> guards, float time)
    {
        EnemyPatrol guard = guards[chance.Next(guards.Count)];
        if (guard.isEnemyDied)
            return;
        string what;
        // Values 0 to 7 are one mishap each, 8 to 15 a shot if the hero may shoot now, and the
        // rest nothing. Where nothing happens the method returns before it writes to course.
        switch (chance.Next(24))
        {
            case 0:
                what = "dies";
                // The hit is as strong as the lives he has left.
                guard.CheckAndDie(new(guard.propertiesComponent.lives) { Clip = "Die" });
                break;
            case 1:
                what = "is knocked down";
                guard.FallDown(default);
                break;
            case 2:
                what = "meets a mine";
                guard.HitByCufflinkMine(10, Hero.Node.Position, Constants.CUFFLINK_MINE);
                break;
            case 3:
                what = "falls asleep";
                guard.InjectedByPoisonDart();
                break;
            case 4:
                what = "is stunned";
                guard.SetStunnedProperties(true);
                break;
            case 5:
                what = "knocks the hero down";
                Hero.FallDown(guard, Hero.Node.Position, 10);
                break;
            case 6:
                what = "is behind a door";
                CloseDoor(guard);
                break;
            case 7:
                what = "is hit by a door";
                guard.EnemyHitByDoor();
                break;
            case < 16 when Hero.IsPlayerInCombatMode && Hero.isPlayersTurn && Hero.CanSeeEnemy(guard):
                what = "is shot at";
                Hero.UpdateSelectedWeapon(Constants.GUN);
                Hero.ShootEnemy(guard);
                break;
            default:
                return;
        }
        course.Add($"{time:0.0}: {guard.id} {what}");
    }

    /// <summary>Closes a door between the guard and the hero, for some seconds.</summary>
    private void CloseDoor(EnemyPatrol guard)
    {
        // Halfway between the two: for 152 and 175 the door stands at 163.5. It is 20 high around
        // 50, so it reaches down to the floor at 40.
        float x = (guard.Node.Position.X + Hero.Node.Position.X) / 2;
        var door = new Node("door") { Layer = Layers.Ground, Place = new(x, 50) };
        door.Add<BoxCollider>().Size = new(1, 20);
        // Six seconds are well below LongestLull, so one door alone cannot make the test fail.
        door.Destroy(6);
    }

    private string Describe(List<EnemyPatrol> guards) =>
        $"hero: turn {Hero.isPlayersTurn}, {Hero.counter:0.0} s, world held {stage.Mission.timeManager.IsPaused}, shoots {Hero.isShooting}, down {Hero.IsPlayerFallDown}\n"
        + string.Join('\n', guards.Select(static guard => $"{guard.id}: {guard.currentState}, {guard.animator.State}, dead {guard.isEnemyDied}, shoots {guard.shooting}, "
            + $"sees {guard.isPlayerVisible}, paused {guard.isEnemyPaused}, down {guard.enemyFallDown}, asleep {guard.isCollapsed}, stunned {guard.isEnemyStunned}"));
}
