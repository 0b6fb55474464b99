/*
 * Checks what a tap, a shoot button or a resting finger makes the hero do to guards, and how
 * shots, throws and grenades end. The constructor puts the hero at 2000 and a guard at 2015 on a
 * floor whose top is at 1000, far from the level. Tests change the scene, then tap through
 * OnSingleTap, through real touches, or call ShootEnemy. attackedByGun shows that a shot was
 * ordered, while bulletHit shows later that it arrived.
 */
namespace Velbrand.Tests;

public sealed class TapTests : IDisposable
{
    private readonly MissionStage stage = new();
    private readonly PlayerControl hero;
    private readonly EnemyPatrol guard;

    /// <summary>A guard and the hero on open ground, 15 apart.</summary>
    public TapTests()
    {
        stage.Play("Level4", 4);
        stage.Wait(2);
        DialogueController.instance!.DismissDialogue(false);
        hero = stage.Mission.playerController!;
        guard = stage.World.FindFirst<EnemyPatrol>()!;
        // A guard who is switched off does not walk or fight, so he stays where each test puts
        // him.
        guard.On = false;
        guard.knifeButton!.Node.Active = guard.stabButton!.Node.Active = false;
        // The box is 2 high around 999, so its upper side is at 1000. It reaches from 1800 to
        // 2200.
        AddBox(new(2000, 999), new(400, 2));
        guard.Node.Place = new(2015, 1000);
        stage.Walk(new(2000, 1000));
        // The bounds are set by hand along with his place. Tests that move him to be shot
        // elsewhere do the same.
        guard.bounds = new(new(2014, 1000), new(2016, 6 + 1000));
        hero.shootLearned = true;
        hero.UpdateSelectedWeapon("o88");
    }

    public void Dispose() => stage.Dispose();

    [Fact]
    public void A_tap_on_a_guard_whom_he_sees_is_a_shot() => Assert.True(IsShot());

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_guard_behind_a_pane_is_shot_by_a_tap_if_the_button_would_shoot_him(bool isOffered)
    {
        // The pane stands between the two, from 2007.5 to 2008.5. The tap has to follow what the
        // button was told, not judge the pane for itself.
        AddBox(new(2008, 1005), new(1, 10));
        guard.enemyBehaviour.SetVisibilityStatusForShootButton(isOffered);
        Assert.Equal(isOffered, IsShot());
    }

    /// <param name="pane">To his left if negative. The guard is to his right.</param>
    [Theory]
    [InlineData(3, -6)]
    [InlineData(-3, 0)]
    public void He_steps_back_only_from_a_pane_through_which_he_shoots(float pane, float way)
    {
        AddBox(new(2000 + pane, 1005), new(0.2f, 10)).Add<GlassScattering>();
        // He looks away from the guard at first, so he has to turn round for the shot as well.
        hero.IsFacingRight = false;
        hero.ShootEnemy(guard);
        stage.Wait(0.6f);
        // With the pane 3 to his right he steps back to 1994. With it 3 behind him he stays at
        // 2000. Rounding forgives small shifts.
        Assert.Equal((2000 + way, true), (MathF.Round(hero.Node.Place.X), hero.isShooting));
    }

    /// <summary>Players tap what they see. Whoever is tall has his head above his touch circle, and the boss in the air is drawn beside his.</summary>
    [Theory]
    [InlineData("HadrikEnemy", 0, 6.7f)]
    [InlineData("OslanSkin1", 0, 6.7f)]
    [InlineData("Vantrel", 0, 6.7f)]
    [InlineData("Vantrel", 5, 3)]
    public void A_guard_is_shot_by_a_tap_wherever_he_is_seen(string template, float back, float up)
    {
        EnemyPatrol seen = LoneGuard.Put(stage.Mission, new(2015, 1000), left: true, template);
        // He gets one step to start before he is switched off.
        stage.Wait(0.02f);
        seen.On = false;
        if (back > 0)
        {
            // Puts the boss into the air without a real leap. The jump clip then needs a moment
            // before his picture is away from his collider.
            seen.Pretend(static boss => new HangingInAir(boss));
            seen.animator.Fire("Jump");
            stage.Wait(0.6f);
        }
        seen.bounds = seen.boxCollider.Bounds;
        // The point is 6.7 above his feet for those who stand, and 5 to the side and 3 up for the
        // boss in the air.
        hero.OnSingleTap(stage.Mission.mainDriver!.mainCamera!.ToScreen(seen.Node.Place + new Vector2(back, up)));
        Assert.True(seen.attackedByGun);
    }

    /// <summary>The boss blocks every knife and small gun: the button is for the rifle, whatever else the hero holds, while it is loaded.</summary>
    [Theory]
    [InlineData("Vantrel", 5, Constants.AUTOMATIC_RIFFLE, 8, true)]
    [InlineData("Vantrel", 5, Constants.KNIFE, 8, true)]
    [InlineData("Vantrel", 5, Constants.GUN, 8, true)]
    [InlineData("Vantrel", 5, Constants.SHOE_KNIFE, 8, false)]
    [InlineData("Vantrel", 5, Constants.KNIFE, 0, false)]
    [InlineData("Vantrel", 50, Constants.KNIFE, 8, true)]
    [InlineData("Vantrel", 50, Constants.UMBRELLAGUN, 8, true)]
    [InlineData("HadrikEnemy", 5, Constants.AUTOMATIC_RIFFLE, 8, false)]
    [InlineData("HadrikEnemy", 50, Constants.KNIFE, 8, false)]
    public void The_button_fires_the_rifle_at_the_boss(string template, float way, string held, int shots, bool fires)
    {
        EnemyPatrol near = Meet(template, way, held, shots);
        // Whether the button is shown is the first half of the rule. Where it is hidden there is
        // nothing to press, and the test ends.
        Assert.Equal(fires, near.shootButton!.Node.IsShown);
        if (!fires)
            return;
        near.shootButton.OnClicked();
        // The weapon used has to be the rifle even where another one is in his hand.
        Assert.Equal(Constants.AUTOMATIC_RIFFLE, hero.usedWeapon);
    }

    [Theory]
    [InlineData(Constants.GUN, 5)]
    [InlineData(Constants.UMBRELLAGUN, 5)]
    [InlineData(Constants.KNIFE, 5)]
    [InlineData(Constants.KNIFE, 25)]
    [InlineData(Constants.UMBRELLAGUN, 25)]
    public void A_tap_on_the_boss_himself_fires_the_rifle_too(string held, float way)
    {
        EnemyPatrol boss = Meet("Vantrel", way, held, shots: 8);
        // The tap is judged by his bounds, which are taken from the collider at his present place.
        boss.bounds = boss.boxCollider.Bounds;
        hero.OnSingleTap(stage.Mission.mainDriver!.mainCamera!.ToScreen(boss.Node.Place + new Vector2(0, 3)));
        Assert.Equal((true, Constants.AUTOMATIC_RIFFLE), (boss.attackedByGun, hero.usedWeapon));
    }

    /// <summary>Slow hands rest on what they tap, and are never quite still. Whoever has drawn an aim line, or waits, means no shot.</summary>
    [Theory]
    [InlineData(0.1f, 0, true)]
    [InlineData(0.35f, 8, true)]
    [InlineData(0.35f, 90, false)]
    [InlineData(0.8f, 0, false)]
    public void A_finger_that_rests_on_a_guard_for_a_moment_shoots_him(float seconds, float way, bool isShot)
    {
        stage.Wait(2); // The camera comes to rest.
        Vector2 point = stage.Mission.mainDriver!.mainCamera!.ToScreen(guard.Node.Place + new Vector2(0, 3));
        stage.World.Touches.Down(1, point);
        // The finger moves 0.08 seconds before it is lifted, so that the whole touch lasts exactly
        // the given time.
        stage.Wait(seconds - 0.08f);
        stage.World.Touches.Move(1, point + new Vector2(way, 0));
        stage.Wait(0.08f);
        stage.World.Touches.Up(1, point + new Vector2(way, 0));
        stage.Wait(0.04f);
        Assert.Equal(isShot, guard.attackedByGun);
    }

    /// <summary>For a moment no new dash can be aimed, but slow hands can shoot.</summary>
    [Theory]
    [InlineData(0.04f)]
    [InlineData(0.25f)]
    public void A_guard_is_shot_right_after_a_dash(float seconds)
    {
        stage.ReleaseHero();
        stage.Wait(2); // The camera comes to rest.
        Vector2 start = stage.World.Screen.Size / 2;
        stage.World.Touches.Down(1, start);
        stage.Wait(0.3f);
        // Held for 0.3 seconds and then dragged 30 to the right, the finger makes a dash when it
        // is lifted.
        stage.World.Touches.Move(1, start + new Vector2(30, 0));
        stage.Wait(0.04f);
        stage.World.Touches.Up(1, start + new Vector2(30, 0));
        stage.Wait(0.04f);
        // Without a dash the tap below would be an ordinary one and would prove nothing.
        Assert.True(hero.isDashing);
        stage.Wait(0.5f);
        stage.Tap(stage.Mission.mainDriver!.mainCamera!.ToScreen(guard.Node.Place + new Vector2(0, 3)), seconds);
        Assert.True(guard.attackedByGun);
    }

    /// <summary>A comrade who lies there takes the tap no more than a wreck does.</summary>
    [Theory]
    [InlineData("dead")]
    [InlineData("asleep")]
    [InlineData("wreck")]
    public void A_guard_is_shot_by_a_tap_whatever_lies_before_him(string what)
    {
        // Kept before the guard is moved or felled, because the comrade is put on this very spot.
        Vector2 place = guard.Node.Place;
        if (what == "wreck")
        {
            new Node(what) { Layer = Layers.Explosives, Place = place }.Add<BoxCollider>().Size = new(6, 6);
            // The guard himself is out of the way here, so that the wreck alone lies under the
            // tap.
            guard.Node.Place = default;
        }
        else if (what == "dead")
            guard.Die(default);
        else
            guard.Pretend(static guard => new Asleep(guard));
        EnemyPatrol comrade = LoneGuard.Put(stage.Mission, place);
        stage.Wait(0.02f);
        comrade.On = false;
        // Both are now in the same place, and the tap must choose the one who is still standing.
        comrade.bounds = comrade.boxCollider.Bounds;
        hero.OnSingleTap(stage.Mission.mainDriver!.mainCamera!.ToScreen(comrade.Node.Place + new Vector2(0, 3)));
        Assert.True(comrade.attackedByGun);
    }

    [Fact]
    public void Nobody_is_shot_through_a_wall()
    {
        // Reaches from the floor up to 1020, far above both of them. Unlike at the pane, no button
        // has been told that he may be shot.
        AddBox(new(2008, 1010), new(2, 20));
        Assert.False(IsShot());
    }

    /// <summary>The hero sees the guard below the edge of a floor, which is as high as his raised hand.</summary>
    [Theory]
    [InlineData(Constants.GUN, 15, 11, 0, 7.9f, 6)]
    [InlineData(Constants.AUTOMATIC_RIFFLE, 28, 10, 5.9f, 8.6f, 7)]
    [InlineData(Constants.UMBRELLAGUN, 16, 0, 8.5f, 4.5f, 7)]
    public void A_shot_that_is_offered_arrives(string gun, float way, float up, float edge, float height, float length)
    {
        Carry(gun);
        // More than one bullet can take, so that he is still there when the hit is checked.
        guard.propertiesComponent.lives = 10_000;
        Vector2 place = hero.Node.Place + new Vector2(way, up);
        // The guard's floor begins 3 before him and its upper side is at his feet, so its edge can
        // get into the line of fire.
        AddBox(place + new Vector2(17, -0.5f), new(40, 1));
        // A second slab, 1 thick, around the given point from the hero. In the first case it hangs
        // over him from 3 behind to 3 ahead, with its lower side 7.4 above his feet.
        AddBox(hero.Node.Place + new Vector2(edge, height), new(length, 1));
        guard.Node.Place = place;
        guard.bounds = new(place - new Vector2(1, 0), place + new Vector2(1, 6));
        stage.Wait(0.1f);
        hero.OnSingleTap(stage.Mission.mainDriver!.mainCamera!.ToScreen(place + new Vector2(0, 3)));
        // A shot that begins must also hit. If it were refused here, the check of bulletHit would
        // say nothing about its way.
        Assert.True(hero.isShooting);
        stage.Wait(2);
        Assert.True(guard.bulletHit);
    }

    [Fact]
    public void A_throw_has_a_free_way_until_there_is_a_wall()
    {
        Vector2 behindGuard = new(2030, 1003), floorBelow = new(2030, 990);
        stage.Wait(0.1f);
        // The guard stands in this way, and still it counts as free. He is found by the other
        // method, as the one who would be met.
        Assert.True(hero.CanPlaceCufflinkMine(behindGuard));
        // The point lies below the floor, so the floor is in the way.
        Assert.False(hero.CanPlaceCufflinkMine(floorBelow));
        Assert.Same(guard.Node, hero.CheckEnemyIsInBetweenPath(behindGuard));

        AddBox(new(2008, 1010), new(2, 20));
        Assert.False(hero.CanPlaceCufflinkMine(behindGuard));
    }

    [Theory]
    [InlineData(WeaponType.Knife)]
    [InlineData(WeaponType.ShoeKnife)]
    [InlineData(WeaponType.Granade)]
    public void What_has_no_barrel_does_not_shoot(WeaponType weapon)
    {
        // Only the kind of weapon is changed. The tap and the guard are the same that make a shot
        // elsewhere.
        hero.weaponType = weapon;
        Assert.False(IsShot());
    }

    [Fact]
    public void A_hero_who_hangs_has_no_hand_free()
    {
        // Both hands are taken while he holds on, so the tap must be refused although the guard is
        // in plain sight.
        hero.Pretend(static hero => new Holding(hero, default, default));
        Assert.False(IsShot());
    }

    [Fact]
    public void The_bullet_reaches_him_and_his_turn_is_over()
    {
        // Enough to outlive a critical hit.
        guard.propertiesComponent.lives = 1000;
        hero.IsPlayerInCombatMode = true;
        hero.UpdatePlayersTurn(false);
        Assert.True(IsShot());
        stage.Wait(0.1f);
        // After 0.1 seconds the hit is still to come, which shows that the damage waits for the
        // bullet and is not dealt by the tap.
        Assert.False(guard.bulletHit);
        stage.Wait(1.5f);
        Assert.Equal((true, false, false), (guard.bulletHit, hero.isShooting, hero.isPlayersTurn));
    }

    /// <summary>In a fight he rolls closer before he shoots from afar.</summary>
    [Theory]
    [InlineData(null, 6)]
    [InlineData(nameof(SawBlade), 0)]
    [InlineData(nameof(InTriggerDPS), 0)]
    [InlineData(nameof(BoxCollider), 0)]
    public void He_does_not_roll_into_what_lies_before_him(string? thing, float way)
    {
        guard.propertiesComponent.lives = 10_000;
        // 30 away is far enough to make him roll first. With a free way he ends at 2006, and with
        // anything below in his path at 2000.
        guard.Node.Place = new(2030, 1000);
        guard.bounds = new(new(2029, 1000), new(2031, 1006));
        if (thing == nameof(BoxCollider))
            AddBox(new(2005, 1002), new(2, 4));
        else if (thing is not null)
        {
            var danger = new Node(thing) { Layer = Layers.Trigger, Place = new(2005, 1001) };
            BoxCollider zone = danger.Add<BoxCollider>();
            (zone.Size, zone.Trigger) = (new(2, 2), true);
            // The cast gives both branches one type, and the discard makes a statement of the
            // expression.
            _ = thing == nameof(SawBlade) ? (Component)danger.Add<SawBlade>() : danger.Add<InTriggerDPS>();
        }
        stage.Wait(0.1f);
        hero.IsPlayerInCombatMode = true;
        hero.ShootEnemy(guard);
        Assert.True(hero.isShooting);
        stage.Wait(1.5f);
        Assert.Equal((2000 + way, false), (MathF.Round(hero.Node.Place.X), hero.isDead));
    }

    /// <summary>The guard walks on while the hero takes aim from above him.</summary>
    [Theory]
    [InlineData(Constants.GUN)]
    [InlineData(Constants.UMBRELLAGUN)]
    [InlineData(Constants.AUTOMATIC_RIFFLE)]
    public void From_mid_air_he_hits_a_guard_who_passes_below_him(string gun)
    {
        Carry(gun);
        guard.propertiesComponent.lives = 10_000;
        stage.Walk(new(2000, 1018));
        // Keeps him 18 above the floor. Without it he would fall before he had aimed.
        hero.Do(new Hovering(hero, default, default));
        PutGuard(2001);
        hero.ShootEnemy(guard);
        Assert.True(hero.isShooting);
        // He goes from 1 right of the hero to 3 left while the shot is prepared, so an aim fixed
        // at the start would miss.
        PutGuard(1997);
        // Waits for the end of the shot, but no longer than 10 seconds.
        for (float waited = 0; hero.isShooting && waited < 10; waited += 0.02f)
            stage.Wait(0.02f);
        stage.Wait(0.2f);
        Assert.True(guard.bulletHit);

        // Moves place and bounds together, since aiming at old bounds would miss the guard.
        void PutGuard(float x)
        {
            guard.Node.Place = new(x, 1000);
            guard.bounds = new(new(x - 1, 1000), new(x + 1, 1006));
        }
    }

    /// <summary>The player already thinks of his next turn.</summary>
    [Theory]
    [InlineData(Constants.GUN)]
    [InlineData(Constants.UMBRELLAGUN)]
    public void A_weapon_that_he_takes_while_his_shot_flies_changes_nothing_about_the_shot(string gun)
    {
        WeaponSlide bar = Carry(gun, Constants.GRENADE);
        ArmoryLevelData values = stage.Manager.owDataHolder.GetArmoryLevelData(gun)!;
        // With no critical hits and no stunning, the damage is exactly the value in the data, and
        // the sum below can be compared without a range.
        values.criticalChance = values.stunChance = 0;
        guard.propertiesComponent.lives = 10_000;

        Assert.True(IsShot());
        // Takes what is in slot 1 while the bullet flies. The gun goes to that slot in exchange,
        // which is why it is looked up there below.
        bar.OnClickedWeapon(1);
        Assert.Equal(Constants.GRENADE, hero.selectedWeapon);
        for (float waited = 0; hero.isShooting && waited < 10; waited += 0.1f)
            stage.Wait(0.1f);
        // The guard loses what the gun deals, although a grenade is in the hero's hand by now.
        Assert.Equal(10_000 - values.damage, guard.propertiesComponent.lives);
        WeaponItem put = bar.weaponSlots[1].Node.GetBelow<WeaponItem>(hidden: true)!;
        // The round is taken from the gun and not from the grenade. With a limit of 8 the text
        // would read 7/8.
        Assert.Equal((gun, $"{values.ammoUseLimit - 1}/{values.ammoUseLimit}"), (put.objectCode, put.ammo!.Text));
    }

    [Theory]
    [InlineData(Constants.GUN)]
    [InlineData(Constants.POISON_DART)]
    public void A_shot_that_a_punch_interrupts_costs_its_round(string gun)
    {
        Carry(gun, Constants.GRENADE);
        guard.propertiesComponent.lives = 10_000;
        Assert.True(IsShot());
        // A bullet sets bulletHit and a dart may show itself by isCollapsed, so either ends the
        // wait.
        for (float waited = 0; guard is { bulletHit: false, isCollapsed: false } && waited < 10; waited += 0.02f)
            stage.Wait(0.02f);
        // The shot must still be going on, or the punch would have nothing to interrupt.
        Assert.True(hero.isShooting);
        hero.PunchedByThessinRoboticArm(guard, hero.Node.Position, 0);
        // The punch ends the shot but does not give back the round that has already hit.
        Assert.Equal((false, hero.ammoLimit - 1), (hero.isShooting, hero.availableAmmoCount));
    }

    [Fact]
    public void The_umbrella_shields_him_to_the_end_of_its_shot_whatever_he_takes_meanwhile()
    {
        WeaponSlide bar = Carry(Constants.UMBRELLAGUN, Constants.GRENADE);
        stage.Mission.mainDriver!.playerArmor?.Active = false;
        // With no armour left, any part of the hit that the umbrella let through would show in his
        // lives.
        hero.armorPoints = 0;
        int lives = hero.lifes, shield = stage.Manager.owDataHolder.GetArmoryLevelData(Constants.UMBRELLAGUN)!.armourHealth;
        Assert.True(IsShot());
        bar.OnClickedWeapon(1);
        // A quarter of what the umbrella can take, coming from the guard at whom he shoots.
        hero.CheckAndDie(new(shield / 4) { From = guard.Node });
        Assert.Equal(lives, hero.lifes);
        // The second click brings the umbrella back into his hand, and its bar must show the loss:
        // 1 minus a quarter is 0.75.
        bar.OnClickedWeapon(1);
        Assert.Equal(0.75f, bar.armourHealth.Fill, 0.01f);
    }

    [Fact]
    public void He_dies_once_and_gives_what_he_carried()
    {
        // One life, so that the first bullet kills him.
        guard.propertiesComponent.lives = 1;
        guard.propertiesComponent.hasKeyCard = true;
        hero.keysCount = 0;
        int kills = stage.Mission.enemiesKilled;
        Assert.True(IsShot());
        stage.Wait(1);
        Assert.True(guard.isEnemyDied);
        // Hits him once more when he is dead. That must count no second kill and leave no second
        // key.
        guard.CheckAndDie(new(10));
        stage.Wait(3);
        Assert.Equal((kills + 1, 1), (stage.Mission.enemiesKilled, hero.keysCount));
    }

    [Theory]
    [InlineData(10)]
    [InlineData(18)]
    [InlineData(-30)]
    public void A_grenade_goes_off_where_he_tapped(float way)
    {
        stage.Player.selectedArmories.Add(new() { objectCode = "o198", ammoCount = 1 });
        hero.UpdateSelectedWeapon("o198");
        Node? grenade = null;
        // The tap is half a unit above the floor, to either side of the hero.
        hero.OnSingleTap(stage.Mission.mainDriver!.mainCamera!.ToScreen(new Vector2(2000 + way, 1000.5f)));
        // Looks for the grenade after every step and keeps it, until it has exploded or 6 seconds
        // are over. It may not exist in the first steps, so a missing one just means another
        // round.
        for (int i = 0; i < 300 && grenade?.Get<CufflinkMine>() is not { isMineExploded: true }; i++)
        {
            stage.World.Frame(0.02f);
            grenade = stage.World.Find("Granade");
        }
        // It may roll or bounce a little, so 3 units either way are allowed.
        Assert.Equal(2000 + way, grenade!.Place.X, 3f);
        Assert.False(hero.isThrowing);
    }

    /// <summary>A brisk drag ends where a slow tap begins. It was meant for a dash.</summary>
    [Theory]
    [InlineData(8, true)]
    [InlineData(80, false)]
    public void Only_a_finger_that_stays_where_it_came_down_throws_a_grenade(float way, bool isThrown)
    {
        stage.Player.selectedArmories.Add(new() { objectCode = "o198", ammoCount = 1 });
        hero.UpdateSelectedWeapon("o198");
        stage.Wait(2); // The camera comes to rest.
        Vector2 point = stage.Mission.mainDriver!.mainCamera!.ToScreen(new Vector2(2008, 1006));
        stage.World.Touches.Down(1, point);
        // Ten even steps take 0.2 seconds, and the finger then rests for 0.06. It is slow and
        // still at the end in both cases, so what counts is how far it is from where it came down.
        for (int i = 1; i <= 10; i++)
        {
            stage.World.Frame(0.02f);
            stage.World.Touches.Move(1, point + new Vector2(way * i / 10, 0));
        }
        stage.Wait(0.06f);
        stage.World.Touches.Up(1, point + new Vector2(way, 0));
        stage.Wait(0.04f);
        Assert.Equal(isThrown, hero.isThrowing);
    }

    /// <summary>Many tap on until they see it go off.</summary>
    [Theory]
    [InlineData(1, 0.1f)]
    [InlineData(2, 0.1f)]
    [InlineData(5, 0.1f)]
    [InlineData(9, 0.25f)]
    [InlineData(7, 0.33f)]
    public void One_grenade_flies_however_often_a_hasty_finger_taps(int taps, float pause)
    {
        stage.Player.selectedArmories.Add(new() { objectCode = "o198", ammoCount = 3 });
        hero.UpdateSelectedWeapon("o198");
        Vector2 place = stage.Mission.mainDriver!.mainCamera!.ToScreen(new Vector2(2010, 1000.5f));
        for (int i = 0; i < taps; i++)
        {
            stage.World.Touches.Down(1, place);
            // Each tap takes the length of pause in all: 0.06 seconds down and the rest up.
            stage.Wait(0.06f);
            stage.World.Touches.Up(1, place);
            stage.Wait(pause - 0.06f);
        }
        for (int i = 0; i < 300 && stage.World.Find("Granade") is null; i++)
            stage.World.Frame(0.02f);
        Assert.NotNull(stage.World.Find("Granade"));
        // One of three is gone, whether he was tapped on once or nine times. A second throw would
        // leave 1.
        Assert.Equal(2, hero.availableAmmoCount);
    }

    /// <summary>A guard raises his gun at the hero from this far away.</summary>
    /// <param name="shots">In the rifle, which the hero carries too.</param>
    private EnemyPatrol Meet(string template, float way, string held, int shots)
    {
        // The weapon to be held comes first. Distinct keeps the rifle from being carried twice
        // when it is that weapon.
        Carry([.. new[] { held, Constants.AUTOMATIC_RIFFLE }.Distinct()]);
        // Empties the rifle first, as the count does not fall below zero, and then loads the
        // wanted number of rounds.
        hero.UpdateAmmoCount(100, Constants.AUTOMATIC_RIFFLE);
        hero.AddAmmo(shots, Constants.AUTOMATIC_RIFFLE);
        EnemyPatrol near = LoneGuard.Put(stage.Mission, new(2000 + way, 1000), left: true, template);
        stage.Wait(0.02f);
        near.On = false;
        // The guard is switched off and will not look for himself, so he is told that he is seen
        // and sees the hero. This has to come before he raises his gun and the button is brought
        // up to date.
        near.isVisible = near.canSeePlayer = true;
        near.Shoot();
        near.CheckAndEnablePlayerSelectedWeapon();
        return near;
    }

    /// <summary>The first of these weapons is in the hero's hand.</summary>
    private WeaponSlide Carry(params string[] weapons)
    {
        // Replaces everything he carried. The bar is then reset so that its slots and his hand
        // follow the new list.
        stage.Player.selectedArmories = [.. weapons.Select(static code => new ArmoryModel { objectCode = code })];
        WeaponSlide bar = stage.Mission.mainDriver!.weaponSelectionScript!;
        bar.ResetWeaponsAfterCheckpoint();
        return bar;
    }

    /// <summary>
    /// Taps 3 above the guard's feet at his first place, so it is of use only while he stands
    /// there. The answer is known at once, before any bullet has flown.
    /// </summary>
    private bool IsShot()
    {
        Camera camera = stage.Mission.mainDriver!.mainCamera!;
        hero.OnSingleTap(camera.ToScreen(new Vector2(2015, 1003)));
        return guard.attackedByGun;
    }

    /// <summary>
    /// Builds solid ground around the given middle and returns the node, so that a test can add
    /// more to it, such as glass.
    /// </summary>
    private static Node AddBox(Vector2 place, Vector2 size)
    {
        var box = new Node("box") { Layer = Layers.Ground, Place = place };
        box.Add<BoxCollider>().Size = size;
        return box;
    }
}
