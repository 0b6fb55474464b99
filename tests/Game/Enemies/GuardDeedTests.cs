/*
 * Cuts off whatever a guard, a dog or the boss is doing and checks that he recovers, or stays dead
 * where he should. The table deeds holds for each name a template, a way to begin and the deed
 * expected from it, and the theories run over its keys. Place sets up the guard and lets him
 * settle, Begin starts the deed and proves that it has started, then the test interrupts it by a
 * death, a retry, a load, a door, a stun or a cut scene. AssertFightsOn waits until he can act and
 * lures him into an attack, while StateOf compares his flags before and after a retry. The
 * remaining tests take single cases.
 */
using System.Reflection;

namespace Velbrand.Tests;

/// <summary>Whatever a guard does may be cut off at any moment, and afterwards no trace of it is left.</summary>
public sealed class GuardDeedTests : IDisposable
{
    /// <summary>These belong to the camera, and to the retry itself.</summary>
    private static readonly string[] differ = ["isEnemyRevived", "isVisible"];

    /// <summary>
    /// The key is both the name of a test case and the way to look up the rest. A new row joins
    /// Deeds by itself, and DeedsOnFloor too unless its type is listed in inAir.
    /// </summary>
    private static readonly Dictionary<string, (string Template, Action<FieldStage, EnemyPatrol> Begin, Type What)> deeds = new()
    {
        ["stands"] = ("Enemy", static (_, _) => { }, typeof(OnDuty)),
        ["aims"] = ("Enemy", static (_, guard) => guard.Shoot(), typeof(TakingAim)),
        ["starts"] = ("Enemy", static (_, guard) => guard.SetBulletImpactEffect(), typeof(Startled)),
        ["kicks"] = ("Enemy", Kick, typeof(StrikingHero)),
        ["lies"] = ("Enemy", static (_, guard) => guard.FallDown(new(1)), typeof(Floored)),
        ["lies after a mine"] = ("Enemy", static (_, guard) => guard.HitByCufflinkMine(1, guard.Node.Position, Constants.CUFFLINK_MINE), typeof(Floored)),
        ["sleeps"] = ("Enemy", static (_, guard) => guard.InjectedByPoisonDart(), typeof(Asleep)),
        ["is stunned"] = ("Enemy", static (_, guard) => guard.SetStunnedProperties(true), typeof(Stunned)),
        ["walks"] = ("Enemy", static (_, guard) => guard.Do(new Patrolling(guard, 3, 1)), typeof(Patrolling)),
        ["rests"] = ("Enemy", static (_, guard) => guard.SetEnemyState(EnemyState.Patrol), typeof(Resting)),
        ["wonders"] = ("Enemy", static (_, guard) => guard.SetEnemyState(EnemyState.Aware), typeof(Wondering)),
        ["searches"] = ("Enemy", static (_, guard) => guard.AlertPlayer(), typeof(Searching)),
        ["looks once more"] = ("Enemy", static (_, guard) => guard.MoveEnemyToAwareModeInSearchState(), typeof(LookingOnceMore)),
        ["hurries"] = ("Enemy", static (_, guard) => guard.Do(new Hurrying(guard)), typeof(Hurrying)),
        ["watches"] = ("Enemy", static (_, guard) => guard.Do(new Watching(guard)), typeof(Watching)),
        ["makes room"] = ("Enemy", static (_, guard) => guard.MoveEnemyWhenOverlappedWithOtherEnemy(guard.Node.Position + new Vector3(5, 0, 0)), typeof(MakingRoom)),
        ["is lured"] = ("Enemy", Lure, typeof(Lured)),
        ["a heavy one is stunned"] = ("OslanSkin1", static (_, guard) => guard.SetStunnedProperties(true), typeof(Stunned)),
        ["a heavy one kicks"] = ("OslanSkin1", Kick, typeof(StrikingHero)),
        ["a dog barks"] = ("dogs", static (_, dog) => dog.Shoot(), typeof(TakingAim)),
        ["a dog is lured"] = ("dogs", Lure, typeof(Lured)),
        ["a dog barks at a mine"] = ("dogs", static (_, dog) => dog.MoveDogToCufflinkMineState(), typeof(BarkingAtMine)),
        ["a dog runs"] = ("dogs", Charge, typeof(Charging)),
        ["a dog bites"] = ("dogs", Bite, typeof(Biting)),
        ["a dog jumps aside"] = ("dogs", static (_, dog) => dog.MoveToDogJumpState(new(1)), typeof(JumpingAside)),
        ["the boss leaps away"] = ("Vantrel", static (_, boss) => boss.PunchPlayer(damagePlayer: false), typeof(Evading)),
        ["the boss fears a mine"] = ("Vantrel", static (_, boss) => boss.HitByCufflinkMine(1, boss.Node.Position, Constants.CUFFLINK_MINE), typeof(FearingMine)),
        ["the boss dashes"] = ("Vantrel", static (_, boss) => Fly(boss, 0), typeof(Flying)),
        ["the boss jumps up"] = ("Vantrel", static (_, boss) => Fly(boss, 12), typeof(Flying)),
        ["the boss hangs in the air"] = ("Vantrel", static (_, boss) => Hang(boss), typeof(HangingInAir)),
        ["the boss strikes in the air"] = ("Vantrel", static (_, boss) => Hang(boss).AttackPlayerInMidAir(), typeof(StrikingInAir)),
        ["the boss is shot down"] = ("Vantrel", static (_, boss) => Hang(boss).VantrelMidAirDamageByPlayerAttack(), typeof(ShotDown)),
    };

    /// <summary>Nothing strikes the boss down or stuns him there.</summary>
    private static readonly Type[] inAir = [typeof(Flying), typeof(HangingInAir), typeof(StrikingInAir), typeof(ShotDown)];

    /// <summary>
    /// The test at the end of the floor relies on this number: its end of -200 is half of 400.
    /// </summary>
    private readonly FieldStage stage = new(400);

    /// <summary>
    /// Only the names go to the test runner; the delegates stay in the table.
    /// </summary>
    public static TheoryData<string> Deeds => [.. deeds.Keys];

    /// <summary>
    /// Filters by the type of the deed, not by the name: the boss's leap away is an Evading and
    /// stays in, his dash is a Flying and drops out.
    /// </summary>
    public static TheoryData<string> DeedsOnFloor => [.. deeds.Keys.Where(static deed => !inAir.Contains(deeds[deed].What))];

    public void Dispose() => stage.Dispose();

    [Theory]
    [MemberData(nameof(Deeds))]
    public void Killed_whatever_he_did_he_is_the_same_after_a_retry(string deed)
    {
        EnemyPatrol guard = Place(deed);
        // Taken before the deed begins, so the retry should bring back a guard who just stands
        // there.
        stage.Mission.TakeSnapshot();
        Dictionary<string, object?> before = StateOf(guard);

        Begin(guard, deed);
        // With the 0.1 s in Begin, he dies about 0.3 s into the deed.
        stage.Wait(0.2f);
        guard.Die(new() { Clip = DeathClip.Gun });
        stage.Wait(3);
        stage.Hero.isDead = true;
        stage.Retry();
        stage.Wait(0.5f);

        Dictionary<string, object?> after = StateOf(guard);
        // Collects all flags that differ instead of stopping at the first, so a failure reads like
        // "forceMove is True" for each of them.
        Assert.Empty(before.Where(state => !Equals(state.Value, after[state.Key])).Select(state => $"{state.Key} is {after[state.Key]}"));
    }

    /// <summary>The base has blown up, and the hero lives again far away.</summary>
    [Theory]
    [MemberData(nameof(DeedsOnFloor))]
    public void Whatever_he_did_when_the_hero_was_lost_he_does_not_look_for_him_after_the_retry(string deed)
    {
        EnemyPatrol guard = Place(deed);
        // His beat reaches 20 to either side of him, from -82 to -42, while the hero comes back at
        // 150, far outside it.
        Vector3 beat = new(20, 0, 0);
        (guard.Beat.Left, guard.Beat.Right) = (guard.Node.Position - beat, guard.Node.Position + beat);
        stage.Mission.TakeSnapshot();
        Begin(guard, deed);
        stage.Wait(0.3f);
        // The mission fails while the hero is alive and the guard in the middle of his deed,
        // unlike the retry after a death above.
        stage.Mission.LevelFailed(null);
        stage.Retry();
        stage.Put(FieldStage.Site + new Vector2(150, 0));
        stage.Wait(6);
        // Any one of the three would show that he still remembers: the search panel, combat, or
        // barking at a mine that is gone.
        Assert.False(stage.Mission.mainDriver!.SearchModeAlertPanel.Active || stage.Hero.IsPlayerInCombatMode || guard.deed is BarkingAtMine);
        // A deed that moves him must not leave him hanging above the floor or sunk into it.
        Assert.InRange(guard.Node.Place.Y, FieldStage.Site.Y - 0.5f, FieldStage.Site.Y + 0.5f);
        AssertFightsOn(guard);
    }

    /// <summary>Nothing of this death is seen, so it needs no clip; but another one must not go on.</summary>
    [Theory]
    [MemberData(nameof(DeedsOnFloor))]
    public void Crushed_by_a_load_whatever_he_did_he_stays_dead(string deed)
    {
        EnemyPatrol guard = Place(deed);
        Begin(guard, deed);
        guard.HitByShootProp();
        // Leaves an interrupted deed time to come back and wake him, which is what must not
        // happen.
        stage.Wait(3);
        Assert.True(guard.isEnemyDied);
    }

    [Theory]
    [MemberData(nameof(DeedsOnFloor))]
    public void Struck_down_whatever_he_did_he_fights_on(string deed)
    {
        EnemyPatrol guard = Place(deed);
        Begin(guard, deed);
        guard.EnemyHitByDoor();
        AssertFightsOn(guard);
    }

    [Theory]
    [MemberData(nameof(DeedsOnFloor))]
    public void Stunned_whatever_he_did_he_fights_on(string deed)
    {
        EnemyPatrol guard = Place(deed);
        Begin(guard, deed);
        // For the row that is stunned already, this is a second stun on top of the first.
        guard.SetStunnedProperties(true);
        AssertFightsOn(guard);
    }

    [Theory]
    [MemberData(nameof(Deeds))]
    public void After_a_cut_scene_a_guard_fights_on_whatever_he_did_before(string deed)
    {
        EnemyPatrol guard = Place(deed);
        Begin(guard, deed);
        stage.Mission.mainDriver!.PlayVideo("L9_2");
        // Skipped only once the scene is showing, so that it really has cut into the deed.
        stage.WaitFor(() => stage.Mission.mainDriver.showingCutscene);
        stage.Mission.mainDriver.SkipVideoAction();
        AssertFightsOn(guard);
    }

    /// <summary>Nobody reports the end of a kick whose clip was cut off, and the hero would wait for it forever.</summary>
    [Theory]
    [InlineData("a bullet hits him")]
    [InlineData("a comrade finds a body")]
    [InlineData("a grenade goes off beside him")]
    [InlineData("a mine goes off elsewhere")]
    public void The_hero_is_free_again_whatever_comes_between_a_kick(string what)
    {
        EnemyPatrol guard = Place("a heavy one kicks");
        Begin(guard, "a heavy one kicks");
        // The hero must be held by the kick first; otherwise he would be on foot at the end
        // without ever having been freed.
        Assert.Equal(guard, stage.Hero.enemyKicked);
        // The bullet and the grenade strike the kicking guard himself. The other two merely change
        // what he is up to, the last one by ending a mine alarm.
        switch (what)
        {
            case "a bullet hits him":
                // Set before the hit, as the call itself passes no weapon.
                stage.Hero.usedWeapon = Constants.GUN;
                guard.CheckAndDie(new(1));
                break;
            case "a comrade finds a body":
                guard.AlertCurrentEnemy(true);
                break;
            case "a grenade goes off beside him":
                guard.HitByCufflinkMine(1, guard.Node.Position, Constants.GRENADE);
                break;
            default:
                guard.DisableCufflinkMineMode();
                break;
        }
        stage.WaitFor(() => stage.Hero.deed is OnFoot, 10);
    }

    [Theory]
    [InlineData("sleeps", false)]
    [InlineData("is stunned", false)]
    [InlineData("aims", true)]
    public void He_makes_room_for_a_comrade_unless_he_sleeps_or_is_stunned(string deed, bool makesRoom)
    {
        EnemyPatrol guard = Place(deed);
        Begin(guard, deed);
        stage.Mission.enemyController.CalucalteAndMoveEnemyForcefully(guard, true, true);
        // Only the one who aims is awake enough to be moved; the two others must stay where they
        // lie or stand.
        Assert.Equal(makesRoom, guard.forceMove);
    }

    /// <summary>Whoever cannot get away would try again and again, for as long as the hero thinks.</summary>
    [Theory]
    [InlineData(-40, -0.7f, true)]
    [InlineData(-3, 3, false)]
    public void He_comes_back_from_beyond_his_beat_to_make_room_but_does_not_try_in_a_short_one(float left, float right, bool makesRoom)
    {
        EnemyPatrol guard = Place("aims");
        Begin(guard, "aims");
        // The ends are measured from where he stands. With -40 and -0.7 he is 0.7 beyond the right
        // end of a beat 39.3 long and has room to go back; with -3 and 3 he is inside, but 6 in
        // all are too short.
        Vector3 place = guard.Node.Position;
        (guard.Beat.Left, guard.Beat.Right) = (place + new Vector3(left, 0, 0), place + new Vector3(right, 0, 0));
        stage.Mission.enemyController.CalucalteAndMoveEnemyForcefully(guard, true, false);
        stage.Wait(0.1f);
        Assert.Equal(makesRoom, guard.forceMove);
    }

    /// <summary>There the hero's head lies over the edge. Below the floor he would be behind the wall under it.</summary>
    [Fact]
    public void A_dog_holds_the_hero_on_the_floor_at_its_end_too()
    {
        const float end = -200;
        // The dog stands at -194 and looks left at the hero, who is at -197, three steps from the
        // end.
        EnemyPatrol dog = stage.Guard(end + 6, left: true, "dogs");
        stage.Put(FieldStage.Site + new Vector2(end + 3, 0));
        // Remembered before the fall, because the height afterwards is compared with it.
        float floor = stage.Way.Y;
        stage.Hero.FallDown(dog, stage.Hero.Node.Position, 0);
        stage.Wait(1);
        Assert.Equal(floor, stage.Way.Y, 0.5f);
    }

    /// <summary>Behind the wall the hero would be shut in, or outside the level.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(-1)]
    public void A_dog_does_not_push_the_hero_through_the_wall_behind_him(int side)
    {
        // Multiplying by side mirrors the whole scene, so one range serves both directions. On the
        // right the dog is at 36, the hero at 38, and the wall, 2 thick around 40, begins at 39.
        const float wall = 40;
        EnemyPatrol dog = stage.Guard(side * (wall - 4), left: side < 0, "dogs");
        (dog.Beat.Left, dog.Beat.Right) = (new(FieldStage.Site - new Vector2(100, 0), 0), new(FieldStage.Site + new Vector2(100, 0), 0));
        FieldStage.Block(FieldStage.Site + new Vector2(side * wall, 10), new(2, 20));
        stage.Put(FieldStage.Site + new Vector2(side * (wall - 2), 0));
        dog.OnEnemyKicked();
        // At most 39, the near face of the wall, and not thrown back further than 30.
        Assert.InRange(side * stage.Way.X, wall - 10, wall - 1);
        // The second leap starts from wherever the first has left them.
        dog.MoveToDogAttackState();
        Assert.InRange(side * stage.Way.X, wall - 10, wall - 1);
    }

    /// <summary>Both were suddenly ten steps further back, in the middle of an open floor.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(-1)]
    public void A_dog_does_not_carry_the_hero_off_where_its_patrol_ends(int side)
    {
        // The dog stands at the very end of its beat, at 20, and the hero at 24, beyond it. He may
        // end up between 22 and 25; a jump to inside the beat would fail.
        const float end = 20;
        EnemyPatrol dog = stage.Guard(side * end, left: side < 0, "dogs");
        (dog.Beat.Left, dog.Beat.Right) = (new(FieldStage.Site - new Vector2(end, 0), 0), new(FieldStage.Site + new Vector2(end, 0), 0));
        // The cast gives the two methods a common type. The hero is put back before each leap, so
        // the second does not depend on the first.
        foreach (Action leap in (Action[])[dog.OnEnemyKicked, dog.MoveToDogAttackState])
        {
            stage.Put(FieldStage.Site + new Vector2(side * (end + 4), 0));
            leap();
            Assert.InRange(side * stage.Way.X, end + 2, end + 5);
        }
    }

    [Fact]
    public void Shot_at_while_he_falls_the_boss_fights_on()
    {
        EnemyPatrol boss = Place("the boss is shot down");
        Begin(boss, "the boss is shot down");
        // The hit comes at the moment when his animator has stopped in the fall, so no running
        // clip can carry him on.
        stage.WaitFor(() => !boss.animator.On);
        stage.Hero.usedWeapon = Constants.GUN;
        boss.CheckAndDie(new(1));
        // Getting stuck in the fall or in the leap after it lets the 10 s run out.
        stage.WaitFor(() => boss.deed is not (ShotDown or Evading), 10);
    }

    [Fact]
    public void The_time_of_a_search_is_not_shown_for_a_guard_who_has_fallen_asleep()
    {
        EnemyPatrol guard = Place("searches");
        Node time = stage.Mission.mainDriver!.SearchModeAlertPanel;
        Begin(guard, "searches");
        // Shows that the panel was on, so that its absence later means something.
        Assert.True(time.Active);
        // Sleep begins right over the search, without an end to the search in between.
        Begin(guard, "sleeps");
        Assert.False(time.Active);
    }

    /// <summary>The guard stands with his back to the hero.</summary>
    private EnemyPatrol Place(string deed)
    {
        EnemyPatrol guard = stage.Guard(-62, left: true, deeds[deed].Template);
        // The camera does not follow into the field.
        typeof(EnemyController).GetField("canDistanceCheckActive", BindingFlags.Instance | BindingFlags.NonPublic)!.SetValue(stage.Mission.enemyController, false);
        guard.On = true;
        // So many lives that no attack in these tests ends the fight by killing him.
        stage.Hero.lifes = stage.Hero.totalLives = 100_000;
        stage.Wait(2);
        return guard;
    }

    /// <summary>
    /// Starts the deed and makes sure of it. A deed that did not begin fails here, and not later as
    /// if the interruption were to blame. A derived type passes too.
    /// </summary>
    private void Begin(EnemyPatrol guard, string deed)
    {
        deeds[deed].Begin(stage, guard);
        Assert.IsAssignableFrom(deeds[deed].What, guard.deed);
        stage.Wait(0.1f);
    }

    /// <summary>The guard still works: as soon as the hero stands in front of him, he aims at him or goes for him.</summary>
    private void AssertFightsOn(EnemyPatrol guard)
    {
        // Cleared by hand, so that a bite begun earlier has no say in what follows.
        stage.Hero.InDogAttack = false;
        stage.WaitFor(() =>
        {
            // One who lies still gets his turn from here, again at each look, until he is up.
            if (guard.deed is Floored { IsStill: true })
                guard.UpdateEnemyTurn();
            // From these deeds he can go on to attack. Falling asleep, being stunned or lying for
            // good lets the 40 s run out.
            return guard.deed is OnDuty or HangingInAir or TakingAim or Charging;
        }, 40);
        // The hero is set down 25 to the left of him and 0.2 above the floor: subtracting -0.2
        // adds it.
        stage.Hero.rigidBody.MoveTo(guard.Node.Place - new Vector2(25, -0.2f));
        // The camera does not look this way, so he is declared visible by hand.
        guard.isVisible = true;
        stage.WaitFor(() => guard.deed is TakingAim or Charging or Biting or StrikingHero, 20);
        // While the world is held an animator may stand still; otherwise a stopped one means he is
        // frozen.
        Assert.True(guard.animator.On || stage.Mission.timeManager.IsPaused);
    }

    /// <summary>Everything that other code can ask the guard.</summary>
    private static Dictionary<string, object?> StateOf(EnemyPatrol guard)
    {
        // Takes what EnemyPatrol itself declares, not what it inherits: its fields whether public
        // or not, its properties only if public. Names serve as keys, which works because a class
        // cannot give a field and a property the same name.
        const BindingFlags own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly;
        return typeof(EnemyPatrol).GetFields(own | BindingFlags.NonPublic).Where(static field => IsState(field.FieldType))
            .Select(field => (field.Name, Value: field.GetValue(guard)))
            .Concat(typeof(EnemyPatrol).GetProperties(own).Where(static property => IsState(property.PropertyType))
                .Select(property => (property.Name, Value: property.GetValue(guard))))
            .Where(static state => !differ.Contains(state.Name)).ToDictionary(static state => state.Name, static state => state.Value);
    }

    /// <summary>
    /// Flags and enums have to be equal again after a retry. Places and timers move on by
    /// themselves within seconds and would raise false alarms.
    /// </summary>
    private static bool IsState(Type type) => type == typeof(bool) || type.IsEnum;

    /// <summary>
    /// The mine lies 10 to the right, behind a guard who was placed looking left, so he has to turn
    /// round.
    /// </summary>
    private static void Lure(FieldStage stage, EnemyPatrol guard) => guard.MoveTowardsCufflinkMine(guard.Node.Position + new Vector3(10, 0, 0));

    private static void Kick(FieldStage stage, EnemyPatrol guard)
    {
        StandBefore(stage, guard, 3);
        guard.KickPlayer(false);
    }

    /// <summary>
    /// At 25 the hero is too far off for a bite, so the dog has to run; the detection is set by
    /// hand rather than waited for.
    /// </summary>
    private static void Charge(FieldStage stage, EnemyPatrol dog)
    {
        StandBefore(stage, dog, 25);
        dog.playerDetected = true;
        dog.MoveToDogRunAndAttackState();
    }

    private static void Bite(FieldStage stage, EnemyPatrol dog)
    {
        StandBefore(stage, dog, 3);
        dog.MoveToDogAttackState();
    }

    /// <summary>
    /// The goal lies 20 to the left and is set before the jump starts. With up at 0 he dashes along
    /// the floor, with 12 he also rises.
    /// </summary>
    private static void Fly(EnemyPatrol boss, float up)
    {
        boss.playerPrevPosition = boss.Node.Position + new Vector3(-20, up, 0);
        boss.StartJump(false);
    }

    /// <summary>
    /// The place on the floor is remembered before he is lifted by 12; the other way round it would
    /// lie in the air with him. Returns the boss so that a row can go straight on to the next call.
    /// </summary>
    private static EnemyPatrol Hang(EnemyPatrol boss)
    {
        boss.playerPrevPosition = boss.Node.Position;
        boss.Node.Position += new Vector3(0, 12, 0);
        boss.Do(new HangingInAir(boss));
        return boss;
    }

    /// <summary>
    /// Puts the hero in front of the guard, who looks left, at the given distance. Grounded and
    /// seen are set at once, because the deed begins before another frame could work them out.
    /// </summary>
    private static void StandBefore(FieldStage stage, EnemyPatrol guard, float way)
    {
        stage.Hero.rigidBody.MoveTo(guard.Node.Place - new Vector2(way, -0.2f));
        stage.Hero.isGrounded = true;
        guard.isPlayerVisible = true;
    }
}
