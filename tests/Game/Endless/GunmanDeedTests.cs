/*
 * Brings a gunman into each of his deeds, interrupts it, and checks that he recovers or stays
 * dead. Place clears the floor of other gunmen, builds one ahead of the hero, runs the starter
 * from the table of deeds and makes sure that the expected deed is under way. The test then hits,
 * fells, drugs, pauses or kills him, or takes the hero away. Those he survives end in
 * AssertShootsAgain, which keeps the hero in front of him until he fires. The table is shared by
 * all tests but holds no state: each starter gets the running test and the gunman passed in.
 */
namespace Velbrand.Tests;

/// <summary>Whatever a gunman of the tower does may be cut off at any moment, and afterwards he shoots again, or is dead and holds up nobody.</summary>
public sealed class GunmanDeedTests : TowerRun
{
    /// <summary>
    /// Begin must leave the gunman in the middle of the deed, since Place checks his deed against
    /// What right after it. A new entry is picked up by every theory that uses Deeds.
    /// </summary>
    private static readonly Dictionary<string, (Action<GunmanDeedTests, QVEnemyPatrol> Begin, Type What)> deeds = new()
    {
        ["holds his post"] = (static (_, _) => { }, typeof(QVEnemyPatrol.HoldingPost)),
        ["reels"] = (static (run, gunman) => run.Let(() => gunman.CheckAndDie(new(1)), 0.1f), typeof(QVEnemyPatrol.HoldingPost)),
        ["is about to fire"] = (static (run, gunman) => run.Let(gunman.Shoot, 0.1f), typeof(QVEnemyPatrol.Shooting)),
        ["has fired"] = (static (run, gunman) =>
        {
            gunman.Shoot();
            // The time manager pauses the world when he fires, so the interruption comes while
            // that pause is still on.
            run.game.Until(static () => LevelManager.Instance!.timeManager.IsPaused, 1, "fires");
        }, typeof(QVEnemyPatrol.Shooting)),
        ["kicks"] = (static (run, gunman) =>
        {
            // He faces left, so four units to the left puts the hero right in front of him, within
            // reach of a kick.
            Hero.rigidBody.MoveTo(gunman.Node.Place - new Vector2(4, 0));
            run.game.Until(() => gunman.IsEnemyKickedPlayer(), 1, "kicks");
        }, typeof(QVEnemyPatrol.Kicking)),
        ["has kicked"] = (static (run, gunman) =>
        {
            Hero.rigidBody.MoveTo(gunman.Node.Place - new Vector2(4, 0));
            // The hero's fall shows that the kick has landed, while the gunman is still busy with
            // it.
            run.game.Until(static () => Hero.Animator.State == "FallDown", 1, "kicks");
        }, typeof(QVEnemyPatrol.Kicking)),
        ["falls"] = (static (run, gunman) => run.Let(() => gunman.FallDown(default), 0.1f), typeof(QVEnemyPatrol.Floored)),
        ["is thrown against a wall"] = (static (run, gunman) =>
        {
            // The wall is only needed for the impact. It goes after half a second, so that it is
            // not in the way later.
            FieldStage.Block(gunman.Node.Place + new Vector2(5, 4), new(1, 8)).Node.Destroy(0.5f);
            run.Let(() => gunman.FallDown(default), 0.1f);
            // An ordinary fall is a Floored deed too, so only the animation tells that he met the
            // wall.
            Assert.Equal("WallHit", StateOf(gunman));
        }, typeof(QVEnemyPatrol.Floored)),
        ["gets up"] = (static (run, gunman) =>
        {
            gunman.FallDown(default);
            run.game.Until(() => StateOf(gunman) == "StandBack", 5, "lies");
            run.game.Wait(0.1f);
        }, typeof(QVEnemyPatrol.Floored)),
        ["lies after a blast"] = (static (run, gunman) => run.Let(() => gunman.HitByBlast(1, gunman.Node.Place), 2), typeof(QVEnemyPatrol.Floored)),
        ["sleeps"] = (static (run, gunman) => run.Let(gunman.InjectedByPoisonDart, 1), typeof(QVEnemyPatrol.Asleep)),
    };

    /// <summary>From here on the floor is free, up to the first crates.</summary>
    private const float Site = 24;

    /// <summary>
    /// Only the names are handed to the theories, so each deed is a test case with a readable name,
    /// and Place looks up the rest.
    /// </summary>
    public static TheoryData<string> Deeds => [.. deeds.Keys];

    [Theory]
    [MemberData(nameof(Deeds))]
    public void Hit_whatever_he_did_he_shoots_again(string deed)
    {
        QVEnemyPatrol gunman = Place(deed);
        // One point out of the 1000 lives that Place gave him: he is hit but cannot die of it.
        gunman.CheckAndDie(new(1));
        AssertShootsAgain(gunman);
    }

    [Theory]
    [MemberData(nameof(Deeds))]
    public void Struck_down_whatever_he_did_he_shoots_again(string deed)
    {
        QVEnemyPatrol gunman = Place(deed);
        gunman.HitByBlast(1, gunman.Node.Place);
        // This must hold at once, also for one who was already lying or asleep.
        Assert.True(gunman.IsEnemyFallDown);
        AssertShootsAgain(gunman);
    }

    [Theory]
    [MemberData(nameof(Deeds))]
    public void Put_to_sleep_whatever_he_did_he_shoots_again(string deed)
    {
        QVEnemyPatrol gunman = Place(deed);
        gunman.InjectedByPoisonDart();
        Assert.True(gunman.IsEnemyFallDown);
        AssertShootsAgain(gunman);
    }

    [Theory]
    [MemberData(nameof(Deeds))]
    public void After_a_pause_he_shoots_again(string deed)
    {
        QVEnemyPatrol gunman = Place(deed);
        PauseForMoment();
        AssertShootsAgain(gunman);
    }

    [Theory]
    [MemberData(nameof(Deeds))]
    public void When_the_lift_has_taken_the_hero_away_and_back_he_shoots_again(string deed)
    {
        QVEnemyPatrol gunman = Place(deed);
        // The hero leaves the lift where he entered it, so only his absence can have disturbed the
        // gunman.
        Hero.EnterLift(Hero.Node.Place, 0);
        game.Wait(1);
        Hero.LeaveLift(Hero.Node.Place);
        AssertShootsAgain(gunman);
    }

    [Theory]
    [MemberData(nameof(Deeds))]
    public void Killed_whatever_he_did_he_holds_up_nobody(string deed)
    {
        QVEnemyPatrol gunman = Place(deed);
        gunman.CheckAndDie(new(100000));
        Assert.True(gunman is { isEnemyDied: true, IsEnemyFallDown: false, CanKick: false, boxCollider.On: false });
        // He may die right after firing, when the world is paused for his shot. His death has to
        // end that pause too.
        Assert.False(gunman.IsShooting() || LevelManager.Instance!.timeManager.IsPaused || gunman.DartTimer!.Active);
        game.Until(() => Hero.Node.Place.X > gunman.Node.Place.X + 3, 5, "runs past");
        game.Frame();
        // The pose is taken a frame after the hero has passed and compared 12 seconds later: a
        // rise or an awakening left over from the deed would show as another state.
        string death = StateOf(gunman);
        game.Wait(12);
        Assert.Equal(death, StateOf(gunman));
    }

    [Theory]
    [InlineData("sleeps")]
    [InlineData("lies after a blast")]
    public void When_the_hero_dies_he_does_not_spring_up(string deed)
    {
        QVEnemyPatrol gunman = Place(deed);
        string pose = StateOf(gunman);
        // More than the 1000000 lives that Place gives the hero, so he surely dies.
        Hero.CheckAndDie(new(10000000));
        game.Wait(1.2f);
        Assert.Equal(pose, StateOf(gunman));
    }

    [Fact]
    public void Thrown_against_a_wall_he_gets_up_from_the_side_that_he_fell_on()
    {
        QVEnemyPatrol gunman = Place("is thrown against a wall");
        game.Until(() => StateOf(gunman) == "HalfStand", 3, "lies");
        Animator pose = gunman.Node.Get<Animator>()!;
        Assert.Equal(pose.GetFloat("WallHitDirection"), pose.GetFloat("HalfStandDirection"));
    }

    private static string StateOf(QVEnemyPatrol gunman) => gunman.Node.Get<Animator>()!.State;

    /// <summary>A gunman far ahead of the hero, who does that.</summary>
    private QVEnemyPatrol Place(string deed)
    {
        Begin();
        foreach (QVEnemyPatrol other in Gunmen.ToArray())
            other.Node.Destroy();
        // The destroyed gunmen have to be gone before the enemy controller is told to forget them.
        game.Frame();
        LevelManager.Instance!.enemyController.ForgetWhoIsGone();
        // The hero stands under fire for many seconds, and his death would end the test early.
        Hero.lifes = Hero.totalLives = 1000000;
        game.Wait(1);
        PutAt(Site);
        QVEnemyPatrol gunman = game.World.Resources.Load<Template>("Prefabs/Lvl_Prefabs/Gunmen/kNormal1")!
            .Build(new(Site + 30, 0, Depths.Guards)).Get<QVEnemyPatrol>()!;
        gunman.IsFacingRight = false;
        game.Frame();
        gunman.propertiesComponent.lives = 1000;
        (Action<GunmanDeedTests, QVEnemyPatrol> begin, Type what) = deeds[deed];
        begin(this, gunman);
        // Without this check a starter that missed its moment would let the test pass without
        // testing that deed.
        Assert.IsType(what, gunman.deed);
        return gunman;
    }

    private void Let(Action what, float wait)
    {
        what();
        game.Wait(wait);
    }

    /// <summary>As soon as the hero runs towards him again.</summary>
    private void AssertShootsAgain(QVEnemyPatrol gunman)
    {
        // A shot that was already under way must not count as the new one.
        game.Until(() => !gunman.IsShooting(), 2, "ends his shot");
        game.Until(() =>
        {
            // The hero is put back 25 units in front at every check, or he would run past. While
            // he lies he is left alone, so that he can get up.
            if (!Hero.IsPlayerFallDown)
                Hero.rigidBody.MoveTo(new(gunman.Node.Place.X - 25, 0));
            return gunman.IsShooting();
        }, 20, "shoots again");
        Assert.False(gunman is { IsEnemyFallDown: true } or { isCollapsed: true } || gunman.DartTimer!.Active);
        Assert.True(gunman.HealthPointsBg!.Active);
    }
}
