/*
 * Brings the hero into each of his deeds, cuts it off, and checks that he can do everything again.
 * Begin puts the gunmen to sleep, moves him to free floor, runs the starter from the table and
 * checks that the expected deed is under way. The test then hits him, hands him a weapon, pauses
 * the game or calls the lift, and AssertRuns waits until he runs and tries one shot and one leap.
 * The test that kills him checks instead that he stays where he fell, unless the lift protects
 * him.
 */
using Velbrand.Bots;

namespace Velbrand.Tests;

/// <summary>Whatever the hero of the tower does may be cut off at any moment, and afterwards he runs, leaps and shoots again.</summary>
public sealed class RunnerDeedTests : TowerRun
{
    /// <summary>Free floor on the way to the first crates.</summary>
    private const float Site = 30;

    /// <summary>
    /// Begin must end in the middle of the deed named by What. Shooting and burning are no deeds of
    /// their own: he goes on running or leaping meanwhile, which is why several entries share a
    /// type.
    /// </summary>
    private static readonly Dictionary<string, (Action<RunnerDeedTests> Begin, Type What)> deeds = new()
    {
        ["runs"] = (static _ => { }, typeof(QVPlayerControl.Running)),
        ["shoots"] = (static run => run.Touch(run.right, Shoot), typeof(QVPlayerControl.Running)),
        ["opens his umbrella"] = (static run =>
        {
            Hero.AddWeapon(Constants.UMBRELLAGUN);
            run.Touch(run.right, Shoot);
        }, typeof(QVPlayerControl.Running)),
        ["burns"] = (static run => run.Let(static () => Hero.ApplyBurn(10), 0.2f), typeof(QVPlayerControl.Running)),
        ["leaps"] = (static run => run.Touch(run.left, Leap, 0.5f), typeof(QVPlayerControl.Leaping)),
        ["shoots in a leap"] = (static run =>
        {
            run.Touch(run.left, Leap, 0.5f);
            run.Touch(run.right, Shoot);
        }, typeof(QVPlayerControl.Leaping)),
        ["turns a somersault"] = (static run =>
        {
            // After half a second he is still in the air, so the second tap turns the leap into a
            // somersault.
            run.Touch(run.left, Leap, 0.5f);
            run.Touch(run.left, Leap, 0.5f);
        }, typeof(QVPlayerControl.Leaping)),
        ["dashes"] = (static run => run.Let(static () => Hero.StartDash(Vector2.UnitX, Hero.Node.Place + new Vector2(12, 0)), 0.03f), typeof(QVPlayerControl.Dashing)),
        ["drops"] = (static run => run.Drop(), typeof(QVPlayerControl.Dropping)),
        ["has dropped"] = (static run =>
        {
            run.Drop();
            run.game.Until(static () => Hero.inJumpEndAnim, 1, "lands");
        }, typeof(QVPlayerControl.Landing)),
        ["staggers"] = (static run => run.Let(static () => Hero.CheckAndDie(new(10) { Staggers = true }), 0.1f), typeof(QVPlayerControl.Staggering)),
        ["opens a door"] = (static run => run.Let(static () => Hero.TriggerDoorAnimation(Hero.Node.Place.X + 3), 0.2f), typeof(QVPlayerControl.OpeningDoor)),
        ["steps back"] = (static run => run.StepBack(), typeof(QVPlayerControl.SteppingBack)),
        ["climbs a crate"] = (static run => run.Climb(isDuct: false, 0.6f), typeof(QVPlayerControl.Climbing)),
        ["climbs into a duct"] = (static run => run.Climb(isDuct: true, 0.6f), typeof(QVPlayerControl.Climbing)),
        ["crawls"] = (static run => run.Climb(isDuct: true, 1.1f), typeof(QVPlayerControl.Crawling)),
        ["crawls out"] = (static run =>
        {
            run.Climb(isDuct: true, 1.1f);
            // He is out of the duct as soon as IsInAirVent falls, and the short wait leads into
            // the deed of crawling out.
            run.game.Until(static () => !Hero.IsInAirVent, 3, "crawls");
            run.game.Wait(0.1f);
        }, typeof(QVPlayerControl.CrawlingOut)),
        ["is about to be kicked"] = (static run => run.MeetGunman(0.1f), typeof(QVPlayerControl.Lying)),
        ["lies"] = (static run => run.MeetGunman(0.5f), typeof(QVPlayerControl.Lying)),
        ["stands in the lift"] = (static run => run.Let(static () => Tower.Instance!.TakeLift(Hero, Hero.Node.Place), 0.4f), typeof(QVPlayerControl.InLift)),
    };

    public static TheoryData<string> Deeds => [.. deeds.Keys];

    [Theory]
    [MemberData(nameof(Deeds))]
    public void Hit_whatever_he_did_he_runs_on(string deed)
    {
        Begin(deed);
        Hero.CheckAndDie(new(10) { Staggers = true });
        AssertRuns();
    }

    [Theory]
    [MemberData(nameof(Deeds))]
    public void With_a_found_weapon_in_his_hand_he_runs_on(string deed)
    {
        Begin(deed);
        Hero.AddWeapon(Constants.UMBRELLAGUN);
        AssertRuns();
    }

    [Theory]
    [MemberData(nameof(Deeds))]
    public void After_a_pause_he_runs_on(string deed)
    {
        Begin(deed);
        PauseForMoment();
        AssertRuns();
    }

    [Theory]
    [MemberData(nameof(Deeds))]
    public void The_lift_takes_him_whatever_he_does(string deed)
    {
        Begin(deed);
        // The floor is read before the ride, because the ride changes it. In the case "stands in
        // the lift" he is already riding when the lift is called again, and he must still arrive
        // exactly one floor up.
        int floor = Tower.Instance!.Floor;
        Tower.Instance.TakeLift(Hero, new(245, Tower.HeightOf(floor)));
        game.Until(() => Tower.Instance.Floor == floor + 1 && !Hero.IsInLift, 5, "takes the lift");
        AssertRuns();
    }

    [Theory]
    [MemberData(nameof(Deeds))]
    public void Killed_whatever_he_did_he_lies_where_he_fell(string deed)
    {
        Begin(deed);
        // This is read before the blow: in the lift he cannot be killed, and then there is nothing
        // more to check.
        bool isSafe = Hero.IsInLift;
        // Twice the 5000 lives that Begin gives him, and armour does not help.
        Hero.CheckAndDie(new(10000) { IgnoresArmour = true });
        Assert.Equal(!isSafe, Hero.isDead);
        if (isSafe)
            return;
        // A deed that slows or stops time must not leave it so when he dies in it.
        Assert.Equal(1, game.World.Time.Scale);
        // He gets a second to fall and come to rest. From then on neither his place nor his pose
        // may change.
        game.Wait(1);
        (Vector2, string) before = (Hero.Node.Place, Hero.Animator.State);
        game.Wait(4);
        Assert.True(Hero.IsGrounded && Hero.isDead);
        Assert.Equal(before, (Hero.Node.Place, Hero.Animator.State));
        Assert.False(Hero.isShooting || Hero.IsJumping);
        Assert.DoesNotContain(game.World.FindAll<LineRenderer>(), static line => line.Node.Name == "aim");
    }

    private void Begin(string deed)
    {
        Begin();
        Hero.lifes = Hero.totalLives = 5000;
        // Sleeping gunmen neither shoot nor kick, so nothing but the starter decides what he does.
        foreach (QVEnemyPatrol gunman in Gunmen)
            gunman.InjectedByPoisonDart();
        game.Wait(1);
        PutAt(Site);
        (Action<RunnerDeedTests> begin, Type what) = deeds[deed];
        begin(this);
        Assert.IsType(what, Hero.deed);
    }

    /// <summary>The hero is on his feet soon, and each thumb does what it should.</summary>
    private void AssertRuns()
    {
        const float speed = 28.8f;
        // The time allows for the longest deeds to run out. Speed, deed, ground and fire must all
        // be right at the same moment.
        game.Until(static () => MathF.Abs(Hero.PlayerVelocity.X - speed) < 0.1f && Hero is { deed: QVPlayerControl.Running, IsGrounded: true, OnFire: false },
            16, "runs on");
        // The darts from Begin may have worn off by now, and a gunman who is awake would spoil the
        // shot and the leap below.
        foreach (QVEnemyPatrol gunman in Gunmen)
            gunman.InjectedByPoisonDart();
        PutAt(Site);
        Assert.Equal(1, game.World.Time.Scale);
        // Some deeds make his box lower. It has to be back at full height, or he would slip under
        // things.
        Assert.Equal(Hero.PlayerCollider.Size.Y, Hero.PlayerBoxCollider.Size.Y);
        // The body must move by physics again, with only its rotation locked and the usual top
        // speed.
        Assert.Equal((BodyKind.Dynamic, Axes.Rotation, PlayerControl.UsualSpeed), (Hero.rigidBody.Kind, Hero.rigidBody.Frozen, Hero.maxSpeed));
        // Without this wait a shot left over from the deed would pass for the new one.
        game.Until(static () => !Hero.isShooting, 1, "ends his shot");
        right.Tap(Shoot);
        Assert.True(Hero.isShooting);
        game.Until(static () => !Hero.isShooting, 2, "shoots");
        left.Tap(Leap);
        Assert.True(Hero.IsJumping);
        game.Until(static () => !Hero.IsJumping, 10, "lands");
    }

    private void Touch(Hand hand, Vector2 where, float wait = 0)
    {
        hand.Tap(where);
        game.Wait(wait);
    }

    private void Let(Action what, float wait)
    {
        what();
        game.Wait(wait);
    }

    /// <summary>The mouth of a duct stops the hero in the middle of a leap in which he shoots.</summary>
    private void Drop()
    {
        Touch(left, Leap, 1);
        // The shot starts just before the duct stops him, so that the leap ends while he is still
        // shooting.
        Touch(right, Shoot);
        Hero.TriggerJumpIfPlayerColldierWithAirvent();
        game.Wait(0.05f);
    }

    private void Climb(bool isDuct, float wait)
    {
        FieldStage.Block(Hero.Node.Place + new Vector2(9, 1), new(10, 2));
        // The goal is five units ahead and two up, as high as the block. The length of the wait
        // decides how far he gets: after 0.6 seconds he is climbing, after 1.1 he crawls if it is
        // a duct.
        Hero.StartAirVentMovement(Hero.Node.Position + new Vector3(5, 2, 0), Hero.Node.Position, boxJump: !isDuct);
        game.Wait(wait);
    }

    private void StepBack()
    {
        BoxCollider pane = FieldStage.Block(Hero.Node.Place + new Vector2(4, 4), new(0.4f, 8));
        pane.Node.Add<GlassScattering>();
        Touch(right, Shoot, 0.05f);
        // The glass has done its work once he steps back, and if it stayed it would stand in his
        // way when he runs on.
        pane.Node.Destroy();
    }

    private void MeetGunman(float wait)
    {
        QVEnemyPatrol gunman = game.World.Resources.Load<Template>("Prefabs/Lvl_Prefabs/Gunmen/kNormal1")!
            .Build(Hero.Node.Position + new Vector3(8, 0, 0)).Get<QVEnemyPatrol>()!;
        // The gunman stands eight units ahead and looks at the hero, who runs into him and is
        // knocked down.
        gunman.IsFacingRight = false;
        game.Until(static () => Hero.IsPlayerFallDown, 1, "runs into him");
        game.Wait(wait);
    }
}
