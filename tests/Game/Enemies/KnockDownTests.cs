/*
 * Knocks guards down, kills them or sets them on fire, and checks where the body comes to rest, in
 * which clip, and what state the guard is in afterwards. The constructor sets only the walls at 20
 * and 260. Each test lays its own floor, because where it ends decides between sliding, hitting a
 * wall and falling. Floors, edges and obstacles are in place before the guard is put there; then
 * comes the blow, and a wait long enough for the slide, the fall or the rising that is to be
 * checked.
 */
namespace Velbrand.Tests;

/// <summary>Guards who are knocked down, fall or burn.</summary>
public sealed class KnockDownTests : IDisposable
{
    private readonly GuardStage stage = new();

    public KnockDownTests()
    {
        stage.Wall(20);
        stage.Wall(260);
    }

    public void Dispose() => stage.Dispose();

    /// <summary>
    /// From 100 he slides 8 units, 10 if the hero dashes into him, and 6 if a door hits him. The
    /// heavy one goes only 4 units before a door.
    /// </summary>
    [Theory]
    [InlineData("Enemy", false, false, 108)]
    [InlineData("Enemy", true, false, 110)]
    [InlineData("Enemy", false, true, 106)]
    [InlineData("BazookaSkin1", false, true, 104)]
    public void He_slides_away_from_the_blow(string template, bool dash, bool door, float end)
    {
        stage.Floor(0, 300);
        EnemyPatrol guard = stage.Guard(100, template);
        // The dash has to be pretended before the blow, since it lengthens the slide from 8 to 10.
        if (dash)
            stage.Hero.Pretend(static hero => new Dashing(hero, default));
        guard.FallDown(new() { By = door ? HitBy.Door : HitBy.Other });
        stage.Wait(0.3f);
        Assert.Equal(end, guard.Node.Position.X, 2);
        Assert.True(guard.IsEnemyFallDown);
    }

    [Fact]
    public void A_wall_stops_him_and_he_lies_clear_of_it()
    {
        stage.Floor(0, 300);
        EnemyPatrol guard = stage.Guard(254);
        guard.FallDown(default);
        stage.Wait(0.6f);
        // The wall at 260 is 6 units from where he stood. He moves by only 1 and lies 5 units
        // clear of it.
        Assert.Equal(255, guard.Node.Position.X, 2);
        Assert.Equal("WallHit", guard.animator.State);
    }

    /// <summary>The living and the dead are thrown against walls in the same clips.</summary>
    [Theory]
    [InlineData("Enemy", true), InlineData("Enemy", false), InlineData("OslanSkin1", true), InlineData("HadrikEnemy", true)]
    [InlineData("Thessin", true), InlineData("BazookaSkin1", true)]
    public void At_a_wall_only_the_collar_of_the_dead_goes_out(string template, bool dies)
    {
        stage.Floor(0, 300);
        EnemyPatrol guard = stage.Guard(254, template, left: true);
        if (dies)
            guard.Die(new() { Clip = DeathClip.Gun });
        else
            guard.FallDown(default);
        stage.Wait(1);
        // The clip is the same for the living and the dead, so the look of the torso is the only
        // thing here that tells them apart.
        Assert.Equal(("WallHit", dies), (guard.animator.State, guard.skeletonAnimator!.Stance!.Looks[Bone.Torso] == "off"));
    }

    [Theory]
    [InlineData("Enemy", true)]
    [InlineData("Enemy", false)]
    [InlineData("OslanSkin1", true)]
    [InlineData("BazookaSkin1", true)]
    [InlineData("BazookaSkin1", false)]
    public void A_gun_that_changed_sides_throws_him_away_from_it_whichever_way_he_looks(string template, bool isBehind)
    {
        stage.Floor(0, 300);
        // The shot comes from the left, as FromRight is not set. Looking right he has it in his
        // back, looking left in his face, and both times he must go to the right.
        EnemyPatrol guard = stage.Guard(100, template, left: !isBehind);
        guard.Die(new() { Clip = DeathClip.BigGun });
        stage.Wait(2);
        // The drawn figure is measured and not the node, because what counts is where the body is
        // seen to lie.
        Assert.True(guard.skeletonAnimator!.Bounds.Centre.X > 101);
    }

    /// <summary>He stood as near to it as he walks, and the blow came from there.</summary>
    [Theory]
    [InlineData(DeathClip.Stab, true)]
    [InlineData(DeathClip.Stab, false)]
    [InlineData(DeathClip.Mine, true)]
    [InlineData(null, true)]
    public void Whoever_dies_beside_an_edge_does_not_lie_on_air(string? clip, bool left)
    {
        stage.Floor(0, 104);
        stage.Edge(104);
        // A guard's patrol ends 3 units before an edge, which puts him at 101 for the edge at 104.
        EnemyPatrol guard = stage.Guard(101, left: left);
        guard.Die(new() { Clip = clip, FromRight = true });
        stage.Wait(2);
        // The 0.1f is a tolerance. A whole number in this place, like the 2 in other tests, is a
        // number of decimals.
        Assert.Equal(0, guard.Node.Place.Y, 0.1f);
        // The figure may stick out over the edge by 1.5 units, but not more.
        Assert.InRange(guard.skeletonAnimator!.Bounds.Max.X, 90, 105.5f);
    }

    /// <param name="quietKill">How the hero has killed another guard before.</param>
    [Theory]
    [InlineData(0)]
    [InlineData(3)]
    public void A_gun_that_changed_sides_shoots_him_over_an_edge(int quietKill)
    {
        // The index is left over from an earlier quiet kill and must not change how this guard
        // dies.
        stage.Hero.cinematicEffectIndex = quietKill;
        stage.Floor(0, 104);
        stage.Floor(0, 300, y: -30);
        stage.Edge(104);
        EnemyPatrol guard = stage.Guard(101);
        guard.Die(new() { Clip = DeathClip.BigGun });
        stage.Wait(3);
        Assert.Equal(-30, guard.Node.Place.Y, 0.5f);
        Assert.InRange(guard.Node.Place.X, 104, 110);
    }

    /// <summary>
    /// The shot comes from the left and throws him at the wall at 260. If he looks left, that wall
    /// is at his back and the value is 1; if he looks right, it is in front of him and the value is
    /// 0.
    /// </summary>
    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, 0)]
    public void Whoever_dies_against_a_wall_hits_the_one_that_the_shot_throws_him_at(bool isBehind, float wall)
    {
        stage.Floor(0, 300);
        EnemyPatrol guard = stage.Guard(256, left: !isBehind);
        guard.Die(new() { Weapon = Weapons.Of(Constants.GUN) });
        Assert.Equal(wall, guard.animator.GetFloat("WallHitDirection"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void He_lies_clear_of_a_boiler_too(bool dies)
    {
        stage.Floor(0, 300);
        // The boiler is 20 wide around 120, so its near side is at 110, only 4 units from the
        // guard. His place must stay on this side of it.
        FieldStage.Block(new(120, 5), new(20, 10));
        EnemyPatrol guard = stage.Guard(106);
        if (dies)
            guard.Die(new() { Clip = DeathClip.Knife });
        else
            guard.FallDown(default);
        stage.Wait(0.6f);
        Assert.InRange(guard.Node.Position.X, 100, 110);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void His_life_bar_is_low_only_while_he_lies(bool diesThere)
    {
        stage.Floor(0, 300);
        EnemyPatrol guard = stage.Guard(100);
        // Read before he falls, as this is the height to which the bar must return, whether he
        // gets up or dies lying down.
        float high = guard.HealthPointsBg!.LocalPosition.Y;
        guard.FallDown(default);
        stage.Wait(0.5f);
        Assert.True(guard.HealthPointsBg.LocalPosition.Y < high - 2);
        if (diesThere)
            guard.Die(default);
        else
            guard.StandBackAfterRetry();
        stage.Wait(0.5f);
        Assert.Equal(high, guard.HealthPointsBg.LocalPosition.Y, 2);
    }

    /// <param name="isFar">The camera is far away, and the guard sleeps.</param>
    [Theory]
    [InlineData(false), InlineData(true)]
    public void Thrown_over_an_edge_he_falls_to_the_floor_below_and_dies(bool isFar)
    {
        stage.Floor(0, 104);
        stage.Edge(104);
        stage.Floor(0, 300, -30);
        EnemyPatrol guard = stage.Guard(100);
        // Set before the blow, so that the whole fall happens while he sleeps. It must end the
        // same way as when he is awake.
        guard.SetEnemyPatrolActive(!isFar);
        guard.FallDown(default);
        stage.Wait(3);
        Assert.Equal(EnemyState.Death, guard.currentState);
        Assert.Equal(-30, guard.Node.Position.Y, 1);
        Assert.True(guard.Node.Position.X > 104);
        Assert.Equal("BalconyFallFromBackHit", guard.animator.State);
    }

    /// <summary>Not every figure has a clip that takes it over an edge on its face.</summary>
    [Theory]
    [InlineData("BazookaSkin1"), InlineData("OslanSkin1"), InlineData("Enemy")]
    public void Killed_from_behind_at_an_edge_nobody_stands_dead_on_the_floor_below(string template)
    {
        stage.Floor(0, 104);
        stage.Edge(104);
        stage.Floor(0, 300, -30);
        EnemyPatrol guard = stage.Guard(100, template);
        // The copy says that the blow came from the left, which sends him towards the edge at 104.
        guard.Die(stage.Hero.WoundWithShoe(HitBy.Blade) with { FromRight = false });
        stage.Wait(3);
        Assert.Equal(-30, guard.Node.Position.Y, 1);
        Assert.Contains(guard.animator.State, (string[])[DeathClip.FromBehind, "BalconyFallFromBackHit"]);
    }

    [Fact]
    public void Thrown_over_an_edge_he_does_not_sound_as_if_he_hit_a_floor_in_the_air()
    {
        // The clips must be there before the manager loads them. Without sounds the last check
        // would hold for any fall and prove nothing.
        stage.World.Clips = new(ContentFolder.Find());
        SoundManager.Instance.LoadAllAudioClipsFromPathToList("Mission");
        stage.Floor(0, 106);
        stage.Floor(0, 300, -30);
        EnemyPatrol guard = stage.Guard(100);
        guard.FallDown(default);
        stage.Wait(0.5f);
        // Makes sure that he is still in the air at this moment; after landing, the check of the
        // sound would mean something else.
        Assert.True(guard.deed is Floored { Falls: true });
        Assert.DoesNotContain(stage.World.FindAll<SoundSource>(), static source => source is { IsPlaying: true, Clip.Name: "sfx_enemy_fall" });
    }

    [Fact]
    public void A_guard_who_slides_over_the_end_of_his_floor_falls_there()
    {
        // This floor simply stops at 206, without a marked edge. A slide of 8 units from 200 would
        // end at 208, so the ground is gone before he comes to rest.
        stage.Floor(0, 206);
        stage.Floor(0, 300, -30);
        EnemyPatrol guard = stage.Guard(200);
        guard.FallDown(default);
        stage.Wait(3);
        Assert.Equal(EnemyState.Death, guard.currentState);
        Assert.InRange(guard.Node.Position.X, 206, 225);
    }

    [Fact]
    public void Struck_down_while_he_starts_he_fights_on_when_he_has_risen()
    {
        stage.Floor(0, 300);
        EnemyPatrol guard = stage.Guard(100);
        guard.SetBulletImpactEffect();
        guard.FallDown(default);
        stage.Wait(1.5f);
        // He is raised by hand here. If anything of the interrupted stagger were left over, he
        // would refuse to aim.
        guard.OnEnemyStand();
        guard.Shoot();
        Assert.True(guard.IsAiming);
    }

    [Theory]
    [InlineData(false, true)]
    [InlineData(true, false)]
    public void A_guard_felled_by_a_mine_knows_of_the_hero_unless_a_retry_raised_him(bool retry, bool knows)
    {
        stage.Floor(0, 300);
        EnemyPatrol guard = stage.Guard(200);
        // A mine with a damage of 0 fells him without taking any health, so he can rise again.
        guard.HitByCufflinkMine(0, guard.Node.Position, Constants.CUFFLINK_MINE);
        stage.Wait(1);
        Assert.True(guard.IsEnemyFallDown);
        if (retry)
            guard.StandBackAfterRetry();
        // Without a retry he gets up by himself in this time and then knows of the hero. The retry
        // has already raised him before the wait, and it must leave him unaware.
        stage.Wait(3.1f);
        Assert.Equal(knows, guard.playerDetected);
    }

    /// <summary>As the first of them began to search, the other one made it a fight: whoever had thrown the mine from behind a wall counted as seen.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Guards_who_rise_after_a_mine_have_not_found_the_hero_yet(bool walks)
    {
        stage.Floor(0, 300);
        // The wall stands between the hero at 60 and the guards at 200 and 208, so neither of them
        // can have seen him.
        stage.Wall(150);
        PlayerControl hero = stage.PutHero(60);
        EnemyPatrol[] guards = [stage.Guard(200, walks: walks), stage.Guard(208, walks: walks)];
        foreach (EnemyPatrol guard in guards)
            guard.HitByCufflinkMine(0, guard.Node.Position, Constants.CUFFLINK_MINE);
        // Long enough for both to rise and begin their search, because the alarm was raised by one
        // guard's search reaching the other.
        stage.Wait(6);
        Assert.All(guards, static guard => Assert.IsType<Searching>(guard.deed));
        Assert.False(hero.isPlayerDetectedAtleaseOnce);
    }

    [Fact]
    public void The_wall_clip_does_not_move_a_guard_who_hit_no_wall()
    {
        stage.Floor(0, 300);
        EnemyPatrol guard = stage.Guard(100);
        // He is laid down without a blow and so without a slide. If his place changes after the
        // animator is switched on, the clip has moved him.
        guard.PretendToLie();
        guard.EnableAnimator(true);
        stage.Wait(0.4f);
        Assert.Equal(100, guard.Node.Position.X, 2);
    }

    [Fact]
    public void Two_quick_hits_show_both_losses_and_a_third_of_his_health_is_red()
    {
        stage.Floor(0, 300);
        EnemyPatrol guard = stage.Guard(100);
        guard.UpdateHealth(40);
        // The second hit comes while the first loss is still shown. The red check also needs the
        // colour from between the hits, when 60 of 100 are left.
        stage.Wait(0.5f);
        Colour before = guard.HealthProgressBar!.Colour;
        guard.UpdateHealth(30);
        // A full bar is 3 wide. After losses of 40 and 30 the health fills 0.3 of it, and the bar
        // of losses shows 0.7, both hits together and not just the last 30.
        Assert.Equal(0.3f * 3, guard.HealthProgressBar.Node.Scale.X, 3);
        Assert.Equal(0.7f * 3, guard.damageTakenBar!.Scale.X, 3);
        Assert.NotEqual(before, guard.HealthProgressBar.Colour);
        stage.Wait(2.6f);
        Assert.Equal(0, guard.damageTakenBar.Scale.X);
    }

    [Fact]
    public void The_dead_burn_no_longer()
    {
        stage.Floor(0, 300);
        EnemyPatrol guard = stage.Guard(100);
        guard.StartRoutine(guard.Burn(10, 1));
        // The fire is already burning when he dies, so death has to put it out.
        guard.PretendToBeDead();
        stage.Wait(1.1f);
        Assert.False(guard.isBurning);
    }
}
