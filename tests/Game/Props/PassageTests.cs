/*
 * Puts the hero into ducts, rising air and onto moving platforms in a simulated world, and checks
 * his flags, position and parent node afterwards. Duct, air column and pontoon tests build their
 * colliders around FieldStage.Site on the shared stage, then place the hero and let time pass.
 * Platform tests open a second stage on Level7_2, find a lift by name, and step time until it
 * stands at the height where the case begins. That waiting matters, because the lifts move by
 * themselves and the hero or a body must be placed at a known phase of the travel.
 */
namespace Velbrand.Tests;

/// <summary>Ducts, air columns and platforms, built far from the level.</summary>
public sealed class PassageTests : IDisposable
{
    /// <summary>
    /// xUnit creates a new instance of the class for each test case, so nothing built at the site
    /// by one case is there for the next.
    /// </summary>
    private readonly FieldStage stage = new("Level1", 1);

    private PlayerControl Hero => stage.Hero;

    public void Dispose() => stage.Dispose();

    [Theory]
    [InlineData(-6, 0, JoyStickDirection.Right, true)]
    [InlineData(-6, 0, JoyStickDirection.Left, false)]
    [InlineData(24, 0, JoyStickDirection.Left, true)]
    [InlineData(24, 0, JoyStickDirection.Right, false)]
    [InlineData(-6, -4, JoyStickDirection.Right, false)]
    [InlineData(24, -4, JoyStickDirection.Left, false)]
    public void A_duct_is_entered_at_its_mouths_from_the_floor_before_them(float x, float floor, JoyStickDirection way, bool enters)
    {
        // The mouths stay at the height of the site while the floor moves. With floor -4 he stands
        // 4 below them, and the same pushes that work at 0 must be refused.
        FieldStage.Floor(FieldStage.Site + new Vector2(0, floor), 100);
        AddDuct();
        stage.Put(FieldStage.Site + new Vector2(x, floor));
        stage.PushStick(way, 0.3f);
        // Either flag counts as entered, since the leap into the duct has its own flag and may
        // still be under way when the push ends.
        Assert.Equal(enters, Hero.inAirVent || Hero.inAirVentJump);
    }

    /// <summary>A machine that draws 12 pictures a second let him wait outside for almost a second, under the helicopter's fire.</summary>
    [Theory]
    [InlineData(12, 0.35f, true)]
    [InlineData(240, 0.35f, true)]
    [InlineData(240, 0.1f, false)]
    public void A_duct_takes_a_push_of_the_same_length_on_every_machine(float frameRate, float seconds, bool enters)
    {
        FieldStage.Floor(FieldStage.Site, 100);
        AddDuct();
        stage.Put(FieldStage.Site - new Vector2(6, 0));
        var thumb = new Vector2(400, 400);
        // The touch goes straight to the world's input, and the frames are run by hand below,
        // because here the length of a frame is what the test varies.
        stage.World.Touches.Down(1, thumb);
        // The finger first rests without moving, so that the time of the push is counted from the
        // move alone.
        stage.Wait(0.3f);
        stage.World.Touches.Move(1, thumb + new Vector2(90, 0));
        // Whole frames are run until the time is reached. At 12 frames a second, 0.35 s takes 5
        // frames, about 0.42 s in all; at 240 it takes about 84. The 0.1 s row is about 24 short
        // frames and must not be enough, so counting frames instead of time would fail here.
        for (float passed = 0; passed < seconds; passed += 1 / frameRate)
            stage.World.Frame(1 / frameRate);
        Assert.Equal(enters, Hero.inAirVentJump);
    }

    [Theory]
    [InlineData(-6, 20)]
    [InlineData(23, -20)]
    public void Whoever_leaps_at_a_duct_from_its_mouth_climbs_in(float x, float speed)
    {
        FieldStage.Floor(FieldStage.Site, 100);
        AddDuct();
        stage.Put(FieldStage.Site + new Vector2(x, 0));
        // The speed points inwards from either side: 20 to the right from x -6, -20 to the left
        // from x 23. The mouths are at -1 and 21.
        stage.Aim(new(speed, 30));
        // While he aims, the icon has to stay hidden; the last line checks that it may come back
        // once he is out and on the ground.
        Assert.False(Hero.CanShowIcon());
        stage.LiftFinger();
        stage.Wait(2);
        Assert.True(Hero.inAirVent);
        // Ends the crawl from outside instead of steering him to the other mouth, so the test
        // covers only the way in and the state he is left in.
        Hero.EndAirVentMovement();
        stage.Wait(2);
        Assert.True(Hero.IsGrounded && Hero.CanShowIcon());
    }

    /// <summary>The world waits for the blow that the game offers, and no leap makes it go on: the hero climbs in instead.</summary>
    [Fact]
    public void Whoever_leaps_into_a_duct_in_place_of_a_quiet_kill_can_crawl_on()
    {
        FieldStage.Floor(FieldStage.Site, 100);
        AddDuct();
        stage.Put(FieldStage.Site - new Vector2(6, 0));
        EnemyPatrol guard = stage.Guard(-1, left: false);
        // Sets up the moment for a kill from behind: he sneaks, facing right, towards a guard who
        // also looks right.
        Hero.IsFacingRight = guard.isPlayerVisible = Hero.IsSneakWalking = true;
        guard.EnableStabButton(StabIndex.FromBehind);
        // Proves that offering the blow has stopped the time. Without this the final check, that
        // time runs again, would hold even if no pause had ever begun.
        Assert.True(stage.Mission.timeManager.IsPaused);
        stage.Aim(new(20, 30));
        stage.LiftFinger();
        // The wait is for the crawl itself, not just for the leap, as he must be inside before the
        // pause is judged.
        stage.WaitFor(() => Hero.inAirVent, 3);
        Assert.False(stage.Mission.timeManager.IsPaused);
    }

    /// <summary>
    /// Builds a duct whose mouths are 22 apart, at x -1 and 21 from the site. Each way in leads 3
    /// inwards and 3 up, to (2, 3) and (18, 3), so the two sides mirror each other about x 10. A
    /// floor is not included; callers lay one first.
    /// </summary>
    private static void AddDuct()
    {
        // The offset of 4 is half the height of 8, which puts the lower edge of the zone level
        // with the site, where the hero stands.
        BoxCollider zone = FieldStage.Box(FieldStage.Site, new Vector2(30, 8), Layers.Trigger);
        (zone.Trigger, zone.Offset) = (true, new Vector2(5, 4));
        Airvent duct = zone.Node.Add<Airvent>();
        (duct.clingPosL, duct.endPosL) = (FieldStage.Site - new Vector2(1, 0), FieldStage.Site + new Vector2(2, 3));
        (duct.clingPosR, duct.endPosR) = (FieldStage.Site + new Vector2(21, 0), FieldStage.Site + new Vector2(18, 3));
    }

    [Fact]
    public void An_air_column_carries_him_to_its_top()
    {
        // The centre is 20 above the site and the height is 40, so the column reaches from the
        // site to 40 above it, and 8 to either side.
        BoxCollider zone = FieldStage.Box(FieldStage.Site + new Vector2(0, 20), new Vector2(16, 40), Layers.Trigger);
        zone.Node.Add<AirBlowers>().maxForce = 24;
        stage.Put(FieldStage.Site + new Vector2(0, 5));
        Assert.True(Hero.inAirBlowerRoom);
        float highest = 0f;
        // Samples his height for 2 seconds in steps of 0.02 and keeps the maximum, because he may
        // have sunk again by the end.
        for (int i = 0; i < 100; i++)
        {
            stage.Wait(0.02f);
            highest = MathF.Max(highest, Hero.Node.Place.Y - FieldStage.Site.Y);
        }
        // The top of the column is at 40: he has to come within 4 of it and may overshoot by at
        // most 10.
        Assert.InRange(highest, 36, 50);
        // 100 to the side is far beyond the 8 that the column reaches, so leaving it must clear
        // the flag.
        stage.Put(FieldStage.Site + new Vector2(100, 0));
        Assert.False(Hero.inAirBlowerRoom);
    }

    [Theory]
    [InlineData(false, JoyStickDirection.Right)]
    [InlineData(true, JoyStickDirection.Left)]
    public void A_hero_who_floats_in_its_middle_gets_out_by_the_stick(bool hasLetGoOfLedge, JoyStickDirection way)
    {
        BoxCollider zone = FieldStage.Box(FieldStage.Site + new Vector2(0, 20), new Vector2(16, 40), Layers.Trigger);
        zone.Node.Add<AirBlowers>().maxForce = 24;
        stage.Put(FieldStage.Site + new Vector2(0, 5));
        if (hasLetGoOfLedge)
        {
            // Begins a fall in which he is out of hold, as after letting go of a ledge, and gives
            // it a moment before the stick is used. The other row starts from plain floating.
            Hero.Do(new Falling(Hero) { IsOutOfHold = true });
            stage.Wait(0.1f);
        }
        stage.PushStick(way, 1.5f);
        // Leaving the column is not enough: he must also be moving the way the stick was pushed,
        // which differs between the rows.
        Assert.Equal(way == JoyStickDirection.Right ? 1 : -1, MathF.Sign(stage.Way.X));
        Assert.False(Hero.inAirBlowerRoom);
    }

    [Fact]
    public void Over_an_edge_beside_an_air_column_he_climbs_as_everywhere()
    {
        BoxCollider zone = FieldStage.Box(FieldStage.Site + new Vector2(0, 20), new Vector2(16, 40), Layers.Trigger);
        zone.Node.Add<AirBlowers>().maxForce = 24;
        stage.Put(FieldStage.Site + new Vector2(0, 5));
        // The edge is 5 to the side, still within the 8 that the column reaches, so he pulls
        // himself up while the air acts on him. The climb must win over the floating.
        Hero.Do(new PullingUp(Hero, new(FieldStage.Site + new Vector2(5, 12), 11)));
        stage.Wait(0.3f);
        Assert.Equal("ClimbUp", Hero.Animator.State);
    }

    /// <param name="isInPause">In a fight, a long leap has stopped there.</param>
    [Theory]
    [InlineData(false), InlineData(true)]
    public void A_shot_from_an_air_column_ends(bool isInPause)
    {
        BoxCollider zone = FieldStage.Box(FieldStage.Site + new Vector2(0, 20), new Vector2(16, 40), Layers.Trigger);
        zone.Node.Add<AirBlowers>().maxForce = 24;
        stage.Put(FieldStage.Site + new Vector2(0, 5));
        if (isInPause)
            Hero.Do(new Hovering(Hero, new(10, 10), FieldStage.Site + new Vector2(30, 0)));
        stage.Wait(0.1f);
        Hero.weaponType = WeaponType.Gun;
        // Keeps the shot independent of how much ammunition he happens to carry.
        Hero.ignoreAmmo = true;
        Hero.SetShootParameters(new Node("pane"), 1, "Glass", new(FieldStage.Site + new Vector2(20, 10), 11), isEnemy: false);
        // The wait below would be over at once if no shot had begun, so its start is checked
        // first.
        Assert.IsType<Shooting>(Hero.deed);
        stage.WaitFor(() => Hero.deed is not Shooting);
    }

    [Fact]
    public void A_platform_waits_for_its_computer_and_takes_him_along()
    {
        using var other = new FieldStage("Level7_2", 7);
        // The relay is found by its own node name, and Single throws if there is none or more than
        // one. It leads both to the platform and to the locked room that sets it going.
        var relay = other.World.FindAll<MovingPlatformAnimationEventDIspatcher>().Single(relay => relay.Node.Name == "lift3");
        (PlayerControl hero, Node floor) = (other.Hero, relay.platform!.platform!);
        Vector2 start = floor.Place;
        other.Wait(2);
        // Two seconds without the computer must leave the platform exactly where it was.
        Assert.Equal(start, floor.Place);

        other.Put(start + new Vector2(0, 0.1f));
        // Riding means two things at once: the flag is set, and his node hangs under that of the
        // platform, so its movement carries him.
        Assert.Equal((true, floor), (hero.isOnMovingPlatform, hero.Node.Parent));
        // Publishes the room's event directly, which takes the place of using the computer.
        other.Mission.unlockTriggersController.OnTriggerPublished(relay.lockedRoomInstance!);
        other.Wait(2);
        Assert.InRange(floor.Place.Y - start.Y, 5, 30);
        Assert.Equal(floor.Place.Y, hero.Node.Place.Y, 0.5f);

        // Moves him clear of the platform both sideways and upwards. His parent must then be
        // HeroParent again, or the platform would go on carrying him from afar.
        other.Put(start + new Vector2(60, 50));
        Assert.Equal((false, hero.HeroParent), (hero.isOnMovingPlatform, hero.Node.Parent));
    }

    /// <summary>Later, in the pause of a leap, the platform would take the hero through the ceiling.</summary>
    [Fact]
    public void A_platform_does_not_take_him_along_who_was_struck_off_it()
    {
        using var other = new FieldStage("Level7_2", 7);
        PlayerControl hero = other.Hero;
        other.Put(FindPlatform(other, "lift1").Place + new Vector2(0, 0.1f));
        Assert.True(hero.isOnMovingPlatform);
        hero.StrikeDown();
        // He is moved off while the blow still has hold of him, so the link to the platform must
        // be cut although he did not walk away.
        other.Put(new(60, 10.1f));
        other.WaitFor(() => hero.deed is OnFoot, longest: 10);
        // A little more time after he is on his feet, so that a link restored late would be seen
        // too.
        other.Wait(0.1f);
        Assert.Equal((false, hero.HeroParent), (hero.isOnMovingPlatform, hero.Node.Parent));
    }

    /// <param name="above">Height of his feet over the platform.</param>
    [Theory]
    [InlineData(-3), InlineData(3)]
    public void A_platform_does_not_take_him_through_the_floor_who_pauses_in_the_air_beside_it(float above)
    {
        using var other = new FieldStage("Level7_2", 7);
        Node floor = FindPlatform(other, "lift1");
        while (floor.Place.Y < 38)
            other.Wait(0.1f);
        // Hovering with default values keeps him in the air without a leap, which stands for the
        // pause in a fight.
        other.Hero.Do(new Hovering(other.Hero, default, default));
        float height = floor.Place.Y + above;
        // His centre is 0.5 outside the left edge, so he is beside the platform and yet close
        // enough to touch it.
        other.Hero.rigidBody.MoveTo(new(floor.Get<BoxCollider>()!.Bounds.Min.X - 0.5f, height));
        while (floor.Place.Y > 12)
            other.Wait(0.1f);
        // With 3 above, he starts at 41 or more and must stay above 40 while the platform sinks to
        // 12. With -3, he starts at 35 or more and may be taken down, but not below the floor at
        // 10. In neither case may he be lifted.
        Assert.InRange(other.Hero.Node.Place.Y, above > 0 ? 40 : 10, height);
    }

    [Fact]
    public void A_platform_takes_a_body_along_where_it_lies()
    {
        using var other = new FieldStage("Level7_2", 7);
        var relay = other.World.FindAll<MovingPlatformAnimationEventDIspatcher>().Single(relay => relay.Node.Name == "lift3");
        Node floor = relay.platform!.platform!;
        other.Put(floor.Place + new Vector2(-4, 0.1f));
        EnemyPatrol guard = LoneGuard.Put(other.Mission, floor.Place, left: false, "Enemy");
        other.Wait(0.1f);
        other.Hero.StabEnemy(guard, StabIndex.FromBehind);
        // Both have to be over before the lift starts: the guard must be dead and the hero done
        // with the blow, so that a body is carried and not a fight.
        other.WaitFor(() => guard.isEnemyDied && !other.Hero.isInMeleeAttack);
        other.Mission.unlockTriggersController.OnTriggerPublished(relay.lockedRoomInstance!);
        other.Wait(2);
        Assert.InRange(floor.Place.Y, 75, 100);
        Assert.Equal(floor.Place.Y, guard.Node.Place.Y, 0.5f);
        // Sideways the tolerance is 5, since the body may have shifted on the platform as it fell;
        // its height has to match within 0.5.
        Assert.Equal(floor.Place.X, guard.Node.Place.X, 5f);
    }

    [Fact]
    public void A_platform_travels_as_fast_as_the_level_asks()
    {
        using var other = new FieldStage("Level7_2", 7);
        Node floor = FindPlatform(other, "lift1");
        float before = floor.Place.Y, fastest = 0;
        for (int i = 0; i < 60; i++)
        {
            other.Wait(0.1f);
            // Speed is the change in height over a step of 0.1 s: 1.6 in one step is 16. Only the
            // fastest of the 60 steps counts, so slow stretches and halts do not lower the result.
            fastest = MathF.Max(fastest, MathF.Abs(floor.Place.Y - before) / 0.1f);
            before = floor.Place.Y;
        }
        Assert.InRange(fastest, 14, 19);
    }

    [Fact]
    public void A_pontoon_bobs_with_him_until_he_steps_off()
    {
        Node pontoon = FieldStage.Floor(FieldStage.Site, 20).Node;
        pontoon.Add<Body>().Kind = BodyKind.Kinematic;
        FloatingBase bob = pontoon.Add<FloatingBase>();
        stage.Put(FieldStage.Site + new Vector2(0, 3));
        float lowest = float.MaxValue, highest = float.MinValue;
        for (int i = 0; i < 70; i++)
        {
            stage.Wait(0.1f);
            float height = Hero.Node.Place.Y;
            (lowest, highest) = (MathF.Min(lowest, height), MathF.Max(highest, height));
            // Checked in each step, so he may neither sink into the pontoon nor be left behind in
            // the air at any sampled moment of the 7 seconds.
            Assert.InRange(height - pontoon.Place.Y, 0.5f, 2.5f);
        }
        // The difference between his highest and lowest point is the full swing, so this also
        // proves that the pontoon moved at all.
        Assert.InRange(highest - lowest, 7, 8.5f);
        Assert.True(bob.hasPlayer);
        stage.Put(FieldStage.Site + new Vector2(40, 20));
        Assert.Equal((false, Hero.HeroParent), (bob.hasPlayer, Hero.Node.Parent));
    }

    [Fact]
    public void A_platform_never_comes_down_on_him()
    {
        using var other = new FieldStage("Level7_2", 7);
        Node floor = FindPlatform(other, "lift1");
        while (floor.Place.Y < 38)
            other.Wait(0.1f);
        // Stands him on the floor at 10, below the platform, while it is still high up.
        other.Put(new Vector2(235, 10.1f));
        other.Wait(10);
        Assert.Equal(10, other.Hero.Node.Place.Y, 0.1f);
        // After 10 seconds it must hang at least 10 above the floor he stands on, instead of
        // coming down.
        Assert.InRange(floor.Place.Y, 20, 26);

        other.PushStick(JoyStickDirection.Left, 1);
        // Once he has stepped aside it gets at most 2 seconds to arrive. The limit lets a platform
        // that stays up fail in the check below.
        for (int i = 0; i < 20 && floor.Place.Y > 10.1f; i++)
            other.Wait(0.1f);
        Assert.Equal(10, floor.Place.Y, 0.1f);
    }

    /// <summary>The body went through the floor, and then hung below the platform.</summary>
    [Fact]
    public void A_platform_that_comes_down_on_a_body_takes_it_along_on_its_top()
    {
        using var other = new FieldStage("Level7_2", 7);
        Node floor = FindPlatform(other, "lift1");
        while (floor.Place.Y < 38)
            other.Wait(0.1f);
        EnemyPatrol guard = LoneGuard.Put(other.Mission, new(235, 10));
        guard.Die(new() { Clip = DeathClip.Plain });
        while (floor.Place.Y > 10.1f)
            other.Wait(0.1f);
        Assert.Equal(10, guard.Node.Place.Y, 0.3f);
        while (floor.Place.Y < 30)
            other.Wait(0.1f);
        // The body is compared with the top of the collider, not with the node, because lying on
        // top and hanging below differ just there.
        Assert.Equal(floor.Get<BoxCollider>()!.Bounds.Max.Y, guard.Node.Place.Y, 0.3f);
    }

    /// <summary>It lifted him off that floor again and again.</summary>
    [Fact]
    public void A_platform_that_passes_does_not_shake_him_who_waits_on_the_floor_beside_it()
    {
        using var other = new FieldStage("Level7_2", 7);
        Node floor = FindPlatform(other, "lift2");
        while (floor.Place.Y > 50)
            other.Wait(0.1f);
        other.Put(new(224.4f, 70.1f));
        while (floor.Place.Y < 69)
        {
            // Short steps, so that a brief jolt between two samples is less likely to slip
            // through.
            other.Wait(0.02f);
            Assert.Equal(70, other.Hero.Node.Place.Y, 0.2f);
        }
    }

    /// <summary>It took the body off that floor, and carried it up and down in the air beside itself.</summary>
    [Fact]
    public void A_platform_leaves_a_body_where_it_lies_on_the_floor_beside_it()
    {
        using var other = new FieldStage("Level7_2", 7);
        Node floor = FindPlatform(other, "lift2");
        EnemyPatrol guard = LoneGuard.Put(other.Mission, new(224.4f, 70));
        // Waits until the platform is between 64 and 68, so the guard falls on the floor at 70
        // while it is 2 to 6 below and close by.
        while (floor.Place.Y is < 64 or > 68)
            other.Wait(0.1f);
        guard.Die(new() { Clip = DeathClip.Plain });
        other.Wait(3);
        Assert.Equal((70, false), (MathF.Round(guard.Node.Place.Y), guard.inMovingPlatform));
    }

    [Fact]
    public void A_platform_does_not_press_him_through_the_floor_when_a_camera_has_caught_him()
    {
        using var other = new FieldStage("Level7_2", 7);
        Node floor = FindPlatform(other, "lift1");
        while (floor.Place.Y < 38)
            other.Wait(0.1f);
        other.Put(new Vector2(235, 10.1f));
        // Catches the platform on its way down, before it would stop over a living hero. His death
        // at that moment must not let it push him through the floor at 10.
        while (floor.Place.Y > 27)
            other.Wait(0.1f);
        other.Hero.PerformPlayerDeath();
        other.Wait(2);
        Assert.Equal(10, other.Hero.Node.Place.Y, 0.1f);
    }

    [Fact]
    public void A_platform_comes_to_him_who_waits_right_at_its_edge()
    {
        using var other = new FieldStage("Level7_2", 7);
        Node floor = FindPlatform(other, "lift1");
        while (floor.Place.Y < 38)
            other.Wait(0.1f);
        // 0.3 outside the left edge he is not under the platform, so it must come all the way
        // down, without hurting or moving him.
        other.Put(new Vector2(floor.Get<BoxCollider>()!.Bounds.Min.X - 0.3f, 10.1f));
        int health = other.Hero.lifes;
        for (int i = 0; i < 100 && floor.Place.Y > 10.1f; i++)
            other.Wait(0.1f);
        Assert.Equal(10, floor.Place.Y, 0.1f);
        Assert.Equal((10, health), (MathF.Round(other.Hero.Node.Place.Y), other.Hero.lifes));
    }

    /// <summary>
    /// Matches any part of the node's path, unlike the search by exact name for lift3. Single
    /// throws on two hits, so the text must occur in the path of one platform only.
    /// </summary>
    private static Node FindPlatform(FieldStage other, string lift) =>
        other.World.FindAll<MovingPlatform>().Single(platform => platform.Node.Path.Contains(lift)).platform!;
}
