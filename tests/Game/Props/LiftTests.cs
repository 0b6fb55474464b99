/*
 * Rides the lifts and stairs of the second level, both of which are Elevator objects with a lower
 * stop 0 and an upper stop 1. The hero uses a stop by a named interaction, the action button or
 * the stick, and guards arrive through the same doors by a routine of the enemy controller. Each
 * step takes simulated time, so a test waits until he is inside, has ridden or is out before it
 * sends the next one. The last test needs no lift and feeds a single stop with triggers.
 */
namespace Velbrand.Tests;

/// <summary>Lifts and stairs of the second level.</summary>
public sealed class LiftTests : IDisposable
{
    private readonly FieldStage stage = new("Level2", 2);

    private PlayerControl Hero => stage.Hero;

    public void Dispose() => stage.Dispose();

    [Fact]
    public void He_gets_in_rides_and_gets_out_upstairs()
    {
        Elevator lift = LiftAt(46);
        // His depth is kept because getting in and out moves him between corridor and cabin; he
        // must come out exactly where he was.
        float depth = Hero.Node.Position.Z;
        stage.Put(new Vector2(46, 10));
        lift.stops[0].HandleInteraction("open");
        stage.Wait(1.5f);
        Assert.True(Hero.playerInsiderElevator);
        // This is the lowest stop, so only the way up is offered.
        Assert.Equal((true, false), (lift.stops[0].upIcon!.Node.Active, lift.stops[0].downIcon!.Node.Active));

        // There is nothing below, so this must do nothing and not block the ride up that follows.
        lift.stops[0].HandleInteraction("down");
        lift.stops[0].HandleInteraction("up");
        stage.Wait(0.5f);
        // During the ride the box is seen in his place, and on arrival the two change back.
        Assert.Equal((false, true), (Hero.Node.IsShown, lift.ElevatorBox!.IsShown));
        stage.Wait(1.5f);
        Assert.Equal((true, false), (Hero.Node.IsShown, lift.ElevatorBox.IsShown));

        lift.stops[1].HandleInteraction("open");
        stage.Wait(1.5f);
        Assert.Equal((false, true), (Hero.playerInsiderElevator, Hero.IsActive));
        AssertAt(46, 40);
        Assert.Equal(depth, Hero.Node.Position.Z);
    }

    /// <summary>
    /// Stop 0 is at the lower end at x 246, so from there he gets to 254 on the upper floor at 40,
    /// and from stop 1 back to 246 at 10.
    /// </summary>
    [Theory]
    [InlineData(0, 254, 40)]
    [InlineData(1, 246, 10)]
    public void Stairs_carry_him_to_their_other_end(int from, float x, float y)
    {
        Elevator stairs = LiftAt(246);
        stage.Put(stairs.stops[from].Node.Place);
        stairs.stops[from].HandleInteraction("open");
        stage.Wait(4);
        AssertAt(x, y);
        Assert.True(Hero.IsActive);
    }

    /// <summary>Before the lift is a guard.</summary>
    [Fact]
    public void Whoever_wants_back_in_while_he_still_steps_out_gets_there()
    {
        ElevatorStop stop = LiftAt(46).stops[0];
        stage.Put(new Vector2(46, 10));
        stop.HandleInteraction("open");
        stage.Wait(1.5f);
        var thumb = new Vector2(400, 400);
        stage.World.Touches.Down(1, thumb);
        stage.Wait(0.04f);
        stage.World.Touches.Move(1, thumb + new Vector2(90, 0));
        stage.WaitFor(() => stop.door!.isOpen);
        // The thumb turns from right to up as soon as the door is open. He first finishes stepping
        // out, then has to be inside again without another touch.
        stage.World.Touches.Move(1, thumb + new Vector2(0, 90));
        stage.WaitFor(() => !Hero.playerInsiderElevator);
        stage.WaitFor(() => Hero.playerInsiderElevator);
    }

    /// <summary>On the way the other hand may tap somewhere.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_thumb_that_stays_up_takes_the_stairs_once(bool isOtherHandTapping)
    {
        Elevator stairs = LiftAt(246);
        stage.Put(stairs.stops[0].Node.Place);
        if (isOtherHandTapping)
            stage.Hero.Later(1, () =>
            {
                stage.World.Touches.Down(2, new(1100, 500));
                stage.World.Touches.Up(2, new(1100, 500));
            });
        // The stick is held up until after his arrival. If it counted again there, he would be
        // carried back down to 246.
        stage.PushStick(JoyStickDirection.Up, 3.5f);
        stage.Wait(3);
        AssertAt(254, 40);

        // After the thumb was lifted a new push counts, and from the upper end up takes him back
        // down.
        stage.PushStick(JoyStickDirection.Up, 4);
        AssertAt(246, 10);
    }

    [Fact]
    public void A_guard_who_was_sent_by_lift_steps_out_and_the_door_closes_behind_him()
    {
        ElevatorStop stop = LiftAt(46).stops[0];
        EnemyController director = stage.Mission.enemyController;
        stage.Wait(0.5f);
        stage.Put(new Vector2(70, 10));
        // The third number of the place is the depth: he starts at 26.3 inside the lift and must
        // end at 11.5 in front of it.
        director.StartRoutine(director.SpawnEnemiesAtLift(1, new(46, 10, 26.3f), null, null));
        stage.Wait(0.3f);
        EnemyPatrol guard = director.enemiesList[^1];
        Assert.True(guard.isEnemySpawnedAtLift);
        stage.Wait(3);
        Assert.Equal(11.5f, guard.Node.Position.Z, 0.1f);
        // He faces right because the hero waits at 70, to the right of the lift at 46.
        Assert.Equal((false, false, true), (guard.isEnemySpawnedAtLift, stop.door!.isOpen, guard.IsFacingRight));
    }

    [Fact]
    public void The_hero_who_slips_in_past_him_closes_the_door()
    {
        ElevatorStop stop = LiftAt(46).stops[0];
        EnemyController director = stage.Mission.enemyController;
        stage.Wait(0.5f);
        director.DeleteEnemies();
        director.CanEnemiesTargetPlayer();
        stage.Put(new Vector2(45, 10));
        director.StartRoutine(director.SpawnEnemiesAtLift(1, new(46, 10, 26.3f), null, null));
        stage.WaitFor(() => stop.door!.isOpen);
        stage.Mission.singleActionController!.performAction();
        stage.WaitFor(() => stop.playerInside);
        // The door is still open when the hero gets in, so it is his entry that has to shut it
        // within the next 1.5 seconds.
        Assert.True(stop.door!.isOpen);
        stage.Wait(1.5f);
        Assert.Equal((true, false), (stop.playerInside, stop.door.isOpen));
    }

    /// <summary>The hero may have laid a mine in front of the lift.</summary>
    [Theory]
    [InlineData(0.1f)]
    [InlineData(0.5f)]
    public void A_guard_who_dies_as_he_steps_out_stays_dead(float moment)
    {
        EnemyController director = stage.Mission.enemyController;
        stage.Wait(0.5f);
        stage.Put(new Vector2(70, 10));
        director.StartRoutine(director.SpawnEnemiesAtLift(1, new(46, 10, 26.3f), null, null));
        stage.Wait(moment);
        EnemyPatrol guard = director.enemiesList[^1];
        // All his lives are taken at once, at two moments of his way out. The 3 seconds after it
        // are enough for the whole way, so its end must not bring him back.
        guard.HitByCufflinkMine(guard.propertiesComponent.lives, guard.Node.Position, Constants.CUFFLINK_MINE);
        stage.Wait(3);
        Assert.True(guard.isEnemyDied);
    }

    [Fact]
    public void A_stop_opens_when_all_its_points_were_used()
    {
        ElevatorStop stop = new Node("stop").Add<ElevatorStop>();
        (stop.triggersList, stop.canOpenDoor) = (["pump", "valve"], false);
        // Pump alone is not enough, pump again does not count for the missing one, and lamp is not
        // on the list. Only valve completes the set and opens the stop.
        foreach ((string name, bool opens) in new[] { ("pump", false), ("pump", false), ("lamp", false), ("valve", true) })
        {
            EventSource point = new Node(name).Add<EventSource>();
            point.triggerName = name;
            stop.OnTriggerRecieved(point.Node);
            Assert.Equal(opens, stop.canOpenDoor);
        }
    }

    private void AssertAt(float x, float y) => Assert.InRange(Vector2.Distance(new Vector2(x, y), Hero.Node.Place), 0, 0.1f);

    /// <summary>
    /// Compares the x of the lower stop exactly and throws unless exactly one lift or staircase has
    /// it.
    /// </summary>
    private Elevator LiftAt(float x) => stage.World.FindAll<Elevator>().Single(lift => lift.stops[0].Node.Place.X == x);
}
