/*
 * Plays scenes on the first two floors of the tower with real touches: the left thumb leaps, the
 * right one shoots. Most scenes start with Begin, put the hero at a chosen X, act, and wait with
 * Until for an outcome that must come within a time limit. Where a scene needs certain machines or
 * loads, BuildSegment swaps the gunmen of the floor for one segment of the plan. Gunmen who are
 * not part of a scene are put to sleep, and as darts wear off, long scenes repeat that. Lives are
 * raised where the hero has to outlast the fire on him.
 */
namespace Velbrand.Tests;

/// <summary>The weapons that the hero finds in the tower, their effects, and what gunmen and machines do to each other.</summary>
public sealed class TowerArmsTests : TowerRun
{
    /// <summary>
    /// Each read searches the gunmen again and throws if there is no porter, so a test that needs
    /// him more than once keeps him in a variable.
    /// </summary>
    private QVEnemyPatrol Porter => Gunmen.First(static one => one.Node.Name.StartsWith("porter", StringComparison.Ordinal));

    [Fact]
    public void What_lies_on_the_second_floor_is_in_his_hand_until_it_is_empty()
    {
        Begin();
        RideTo(2, static () => 226);
        game.Until(static () => Hero.weaponType == WeaponType.UmbrellaGun, 1, "runs by the case");
        ArmoryModel umbrella = Hero.GetArmoryInSelectedArmories(Constants.UMBRELLAGUN)!;
        // With three rounds the loop sees 3, 2 and 1 before the shots, and after the last one he
        // must hold his gun again. He is put back to 30 each time, so that he does not run on into
        // something else.
        for (int shots = umbrella.ammoCount; shots > 0; shots--)
        {
            Assert.Equal((WeaponType.UmbrellaGun, shots), (Hero.weaponType, umbrella.ammoCount));
            PutAt(30);
            right.Tap(Shoot);
            game.Until(static () => !Hero.isShooting, 2, "shoots");
        }
        Assert.Equal(WeaponType.Gun, Hero.weaponType);
        Assert.Equal("OUT OF AMMO", Hero.OutOfAmmo!.Get<WorldText>()!.Text, ignoreCase: true);
        // The notice is still there after one second and gone after 2.1.
        game.Wait(1);
        Assert.True(Hero.OutOfAmmo.Active);
        game.Wait(1.1f);
        Assert.False(Hero.OutOfAmmo.Active);
    }

    [Theory]
    [InlineData(Constants.GUN)]
    [InlineData(Constants.UMBRELLAGUN)]
    public void A_shot_right_before_he_leaps_does_not_keep_him_from_shooting_in_the_air(string weapon)
    {
        Begin();
        PutAt(30);
        Hero.AddWeapon(weapon);
        // Down, one frame and up make a touch that lasts exactly one frame.
        right.Down(Shoot);
        game.Frame();
        right.Up();
        left.Tap(Leap);
        // The shot from the ground has to end while he is still in the air, or the second touch
        // would prove nothing.
        game.Until(static () => !Hero.isShooting, 0.6f, "has shot");
        Assert.True(Hero.IsJumping);
        right.Down(Shoot);
        game.Frame();
        Assert.True(Hero.isShooting);
    }

    [Fact]
    public void A_shot_right_before_he_lands_costs_ammunition_too()
    {
        Begin();
        PutAt(30);
        Hero.AddWeapon(Constants.AUTOMATIC_RIFFLE);
        ArmoryModel rifle = Hero.GetArmoryInSelectedArmories(Constants.AUTOMATIC_RIFFLE)!;
        // With a single round left, a shot that forgets to count shows at once.
        rifle.ammoCount = 1;
        left.Tap(Leap);
        // Falling and less than two units up, he touches the ground before the shot is over, so
        // the landing cuts into it.
        game.Until(static () => Hero.PlayerVelocity.Y < 0 && Hero.Node.Place.Y < 2, 8, "comes down");
        right.Tap(Shoot);
        game.Until(static () => !Hero.IsJumping && !Hero.isShooting, 1, "lands");
        Assert.Equal(0, rifle.ammoCount);
        PutAt(30);
        // The rifle is empty, so this tap must find the gun in his hand.
        right.Tap(Shoot);
        Assert.Equal(WeaponType.Gun, Hero.weaponType);
    }

    [Fact]
    public void A_bullet_that_still_flies_hurts_as_much_whatever_he_shoots_next()
    {
        Begin();
        QVEnemyPatrol porter = Porter;
        PutAt(porter.Node.Place.X - 50);
        left.Tap(Leap);
        right.Tap(Shoot);
        game.Until(static () => !Hero.isShooting, 1, "has shot");
        int before = porter.propertiesComponent.lives;
        // The weapon changes while the first bullet is in the air. Its damage must come from the
        // gun that fired it and not from the darts he uses now.
        Hero.AddWeapon(Constants.POISON_DART);
        right.Tap(Shoot);
        Assert.Equal(Constants.POISON_DART, Hero.usedWeapon);
        game.Until(() => porter.propertiesComponent.lives < before, 3, "hits him");
        Assert.Equal(Hero.GetDamageCount(Constants.GUN), before - porter.propertiesComponent.lives);
    }

    [Theory]
    [InlineData(false), InlineData(true)]
    public void Each_bullet_of_his_rifle_leaves_his_barrel_for_what_he_fired_at(bool leaps)
    {
        Begin();
        foreach (QVEnemyPatrol one in Gunmen)
            one.InjectedByPoisonDart();
        PutAt(30);
        Hero.AddWeapon(Constants.AUTOMATIC_RIFFLE);
        if (leaps)
            left.Tap(Leap);
        // Bare nodes are enough as targets, as the bullets are only asked which one they were
        // fired at.
        Node first = new("first"), next = new("next");
        Hero.SetShootParameters(first, 1, "", new(new Vector2(90, 4), 0), isEnemy: false);
        for (int i = 0; i < 3; i++)
        {
            Bullet? bullet = null;
            // A burst numbers its bullets 0, 1 and 2. Each is caught by its number as soon as it
            // exists, while it is still near the barrel.
            game.Until(() => (bullet = game.World.FindAll<Bullet>().FirstOrDefault(one => one.Node.Layer == Layers.HeroBullet && one.bulletIndex == i)) is not null,
                3, "fires on");
            Assert.InRange(bullet!.Node.Place.X - Hero.Node.Place.X, 2.5f, 10);
            Assert.Equal((first, Constants.AUTOMATIC_RIFFLE), (bullet.target, bullet.Weapon));
            // Once the shot counts as over, though bullets of the burst may be due, he changes to
            // the gun and fires at another target. The later bullets must still carry the rifle
            // and the first target. The second condition lets this happen only once.
            if (!Hero.isShooting && Hero.usedWeapon == Constants.AUTOMATIC_RIFFLE)
            {
                Hero.AddWeapon(Constants.GUN);
                Hero.SetShootParameters(next, 1, "", new(new Vector2(90, 4), 0), isEnemy: false);
            }
        }
    }

    /// <summary>
    /// Of a blow of 100 he loses nothing if the umbrella is open and the blow comes from 20 units
    /// ahead. From behind, or with the umbrella closed, he loses all of it.
    /// </summary>
    [Theory]
    [InlineData(true, 20, 0)]
    [InlineData(true, -20, 100)]
    [InlineData(false, 20, 100)]
    public void An_open_umbrella_stops_what_comes_from_the_front(bool isOpen, float from, int lost)
    {
        Begin();
        Hero.AddWeapon(Constants.UMBRELLAGUN);
        if (isOpen)
            right.Tap(Shoot);
        int before = Hero.GetPlayerLifes();
        Hero.CheckAndDie(new(100) { From = new Node("somebody") { Place = Hero.Node.Place + new Vector2(from, 0) } });
        Assert.Equal(before - lost, Hero.GetPlayerLifes());
    }

    [Fact]
    public void A_dart_lets_him_pass_and_wears_off()
    {
        Begin();
        Hero.AddWeapon(Constants.POISON_DART);
        QVEnemyPatrol porter = Porter;
        PutAt(porter.Node.Place.X - 25);
        right.Tap(Shoot);
        game.Until(() => porter.isCollapsed, 1, "hits him");
        int before = Hero.GetPlayerLifes();
        game.Until(() => Hero.Node.Place.X > porter.Node.Place.X + 3, 2, "runs past");
        Assert.Equal(before, Hero.GetPlayerLifes());
        // From here on he waits in front of a gunman who will wake up and fire, so he needs lives
        // to spare.
        Hero.lifes = Hero.totalLives = 1000000;
        game.Until(() =>
        {
            // Putting him back at every check keeps him in view of the sleeper, as he would
            // otherwise run on.
            Hero.rigidBody.MoveTo(new(porter.Node.Place.X - 25, 0));
            return porter.IsShooting();
        }, 16, "waits until he wakes up and shoots");
        Assert.False(porter.isCollapsed || porter.IsEnemyFallDown);
    }

    [Fact]
    public void Under_fire_from_afar_he_shoots_out_of_a_roll_and_is_tall_again_afterwards()
    {
        Begin();
        QVEnemyPatrol porter = Porter;
        float tall = Hero.PlayerBoxCollider.Size.Y;
        // Sixty units away is the distance for the roll, and the tap has to come while the porter
        // aims at him.
        PutAt(porter.Node.Place.X - 60);
        game.Until(() => porter.IsAboutToShoot, 3, "waits until he is aimed at");
        right.Down(Shoot);
        game.Frame();
        right.Up();
        // The box is lower while he rolls, and it must grow back to exactly its old height when
        // the shot ends.
        Assert.True(Hero.PlayerBoxCollider.Size.Y < tall);
        game.Until(static () => !Hero.isShooting, 1, "rolls");
        Assert.Equal(tall, Hero.PlayerBoxCollider.Size.Y);
        Assert.True(porter.propertiesComponent.lives < 100);
    }

    [Fact]
    public void Right_before_a_pane_he_steps_back_and_shoots_it()
    {
        Begin();
        GlassScattering? pane = null;
        // The function finds the pane and remembers it, so "pane" is null until RideTo has called
        // it. Panes below a height of 30 belong to the first floor and are skipped.
        RideTo(2, () => (pane = game.World.FindAll<GlassScattering>().First(static glass => glass.Node.Place.Y >= 30)).Node.Place.X - 4);
        foreach (QVEnemyPatrol gunman in Gunmen)
            gunman.InjectedByPoisonDart();
        float before = Hero.Node.Place.X;
        right.Tap(Shoot);
        game.Wait(0.2f);
        // He runs by himself, so a place more than two units back can only come from the step
        // backwards.
        Assert.True(Hero.Node.Place.X < before - 2);
        game.Until(() => pane!.glassBroken, 1, "shoots");
        game.Until(() => Hero.Node.Place.X > pane!.Node.Place.X + 2, 2, "runs through");
    }

    [Fact]
    public void A_hero_who_flies_against_a_crate_catches_its_edge()
    {
        Begin();
        LevelThing crate = Tower.Instance!.TableOf(1)!["steps"][0];
        // The distance is chosen so that the leap ends at the side of the crate and not on top of
        // it.
        PutAt(crate.X - 27);
        left.Tap(Leap);
        game.Until(static () => !Hero.IsJumping, 8, "flies");
        // He has stopped leaping but still hangs on the edge. Only when he is up may he be
        // targeted again, and then he stands about six units high.
        Assert.False(Hero.CanTargetInAirvent());
        game.Until(static () => Hero.CanTargetInAirvent(), 2, "pulls himself up");
        Assert.Equal(6, Hero.Node.Place.Y, 0.5f);
    }

    [Fact]
    public void A_kick_does_not_throw_him_over_an_edge()
    {
        Begin();
        const float high = 6;
        float edge = Tower.Instance!.TableOf(1)!["steps"][0].X;
        // The hero stands one unit from the edge of the crate, with the porter behind him further
        // in. A kick that pushed him back by more than that would drop him to the floor, and the
        // height at the end would show it.
        Porter.Node.Place = new(edge + high, high);
        Hero.rigidBody.MoveTo(new(edge + 1, high));
        game.Until(static () => Hero.IsPlayerFallDown, 1, "runs into him");
        game.Until(static () => !Hero.IsPlayerFallDown, 2, "gets up");
        Assert.Equal(high, Hero.Node.Place.Y, 0.2f);
    }

    [Theory]
    [InlineData("SentryGunBullet", true)]
    [InlineData("EnemyBullet", false)]
    public void Machines_shoot_gunmen_who_stand_in_their_way(string layer, bool isDead)
    {
        Begin();
        QVEnemyPatrol porter = Porter;
        // The bullet starts five units to the right of the porter and flies left into him. Only
        // its layer differs between the two cases, so the layer alone decides whether he is hurt.
        BulletPool.instance!.GetBullet().Launch(porter.Node.Place + new Vector2(5, 3), 180, Layer.Named(layer), new(-100, 0), Hero.Node, Hero.Node, 0);
        game.Wait(0.2f);
        Assert.Equal(isDead, porter.isEnemyDied);
        if (isDead)
            Assert.Equal("BigGunDeath", porter.Node.Get<Animator>()!.State);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Rockets_hurt_him_on_the_ground_only(bool leaps)
    {
        Begin();
        foreach (QVEnemyPatrol one in Gunmen)
            one.InjectedByPoisonDart();
        if (leaps)
        {
            left.Tap(Leap);
            // After two seconds he is well off the ground, and the gunman is then built relative
            // to his place in the air.
            game.Wait(2);
        }
        QVEnemyPatrol gunman = game.World.Resources.Load<Template>("Prefabs/Lvl_Prefabs/Gunmen/kGrennick1")!
            .Build(Hero.Node.Position + new Vector3(14, 0, 0)).Get<QVEnemyPatrol>()!;
        gunman.IsFacingRight = false;
        game.Frame();
        int before = Hero.GetPlayerLifes();
        gunman.playerShootPosition = new(Hero.bounds.Centre, Hero.Node.Position.Z);
        // The gun is fired directly, so the test does not depend on when the gunman would decide
        // to shoot.
        gunman.gun!.ShootInEndlessMode(false);
        game.Wait(leaps ? 1 : 0.15f);
        // His lives must be unchanged if he leapt and changed if he did not.
        Assert.Equal(leaps, Hero.GetPlayerLifes() == before);
    }

    [Theory]
    [InlineData(true, 300)]
    [InlineData(false, 0)]
    public void A_mine_is_for_anybody_who_steps_on_it_or_is_thrown_there(bool steps, int lost)
    {
        Begin();
        QVEnemyPatrol porter = Porter;
        // The mine lies eight units behind the porter: near enough for him to be thrown onto it,
        // and for the blast to reach him when the hero sets it off.
        Vector3 place = porter.Node.Position + new Vector3(8, 0, 0);
        Node mine = new("mine") { Position = place, Layer = Layers.Trigger };
        mine.Add(new BoxCollider { Trigger = true, Size = new(2, 2) });
        mine.Add<LaidMine>();
        game.Wait(0.5f);
        foreach (QVEnemyPatrol one in Gunmen)
            if (one != porter || steps)
                one.InjectedByPoisonDart();
        int before = Hero.GetPlayerLifes();
        if (steps)
            PutAt(place.X - 5);
        else
            porter.FallDown(default);
        game.Wait(0.4f);
        Assert.Equal((before - lost, true), (Hero.GetPlayerLifes(), porter.isEnemyDied));
    }

    [Fact]
    public void He_hears_a_mine_before_he_steps_on_it()
    {
        Begin();
        BuildSegment("mine", 100);
        foreach (QVEnemyPatrol gunman in Gunmen)
            gunman.InjectedByPoisonDart();
        CufflinkMine mine = game.World.FindFirst<CufflinkMine>()!;
        PutAt(mine.Node.Place.X - 40);
        game.Until(() => mine.isCufflinkMineLanded, 1, "lies");
        // At 40 units the mine is silent though it lies ready, and within 15 units it must be
        // clearly audible.
        Assert.Equal(0, mine.audioSource!.Volume);
        game.Until(() => Hero.Node.Place.X > mine.Node.Place.X - 15, 1, "runs up to it");
        Assert.True(mine.audioSource is { IsPlaying: true, Volume: > 0.3f });
    }

    /// <param name="wait">When the gunman is shot: never, as he slides, or in the air.</param>
    [Theory]
    [InlineData(0)]
    [InlineData(0.05f)]
    [InlineData(0.2f)]
    public void A_gunman_who_is_thrown_over_an_edge_falls_to_his_death(float wait)
    {
        const float high = 20;
        Begin();
        // The count is compared at the end: a gunman who is shot and then hits the ground is still
        // one kill, not two.
        int killed = LevelManager.Instance!.enemiesKilled;
        QVEnemyPatrol porter = Porter;
        // The ledge is hung 20 units above him before he is lifted onto it, and it is short enough
        // for him to slide off.
        FieldStage.Floor(porter.Node.Place + new Vector2(0, high), 8);
        porter.Node.Place += new Vector2(0, high);
        porter.FallDown(default);
        if (wait > 0)
        {
            game.Wait(wait);
            porter.CheckAndDie(new(10000));
            Assert.True(porter.isEnemyDied);
        }
        game.Until(() => porter.canFallFromBalcony, 0.3f, "slides over the edge");
        // If nobody shot him he is still alive on leaving the edge, and only the impact kills him.
        Assert.Equal(wait > 0, porter.isEnemyDied);
        game.Until(() => !porter.canFallFromBalcony, 1, "falls");
        Assert.Equal((0, true, killed + 1), (MathF.Round(porter.Node.Place.Y), porter.isEnemyDied, LevelManager.Instance.enemiesKilled));
    }

    [Fact]
    public void A_gunman_who_is_thrown_over_a_narrow_gap_lands_behind_it()
    {
        const float high = 20;
        Begin();
        QVEnemyPatrol porter = Porter;
        porter.Node.Place += new Vector2(0, high);
        FieldStage.Floor(porter.Node.Place, 13);
        // The second piece of floor is at the same height as the first, so he comes down at 20 and
        // not at 0. The fall kills him all the same.
        FieldStage.Floor(porter.Node.Place + new Vector2(14, 0), 10);
        porter.FallDown(default);
        game.Until(() => !porter.canFallFromBalcony, 1, "falls");
        Assert.Equal((high, true), (MathF.Round(porter.Node.Place.Y), porter.isEnemyDied));
    }

    [Fact]
    public void Whoever_runs_through_fire_burns_for_two_seconds_however_often_it_touched_him()
    {
        Begin();
        foreach (QVEnemyPatrol gunman in Gunmen)
            gunman.InjectedByPoisonDart();
        int before = Hero.lifes;
        Hero.ApplyBurn(30);
        game.Wait(0.5f);
        // The second touch comes while he still burns. Two seconds at 30 cost 60, and a second
        // fire on top of the first would cost more.
        Hero.ApplyBurn(30);
        game.Until(static () => !Hero.OnFire, 4, "burns");
        Assert.Equal(before - 60, Hero.lifes);
    }

    /// <summary>He is in the flames for less than half a second.</summary>
    /// <param name="isShotAt">A gunman fires meanwhile, and the world waits for him.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Nobody_runs_through_a_fire_unhurt(bool isShotAt)
    {
        Begin();
        BuildSegment("welder", 90);
        Hero.lifes = Hero.totalLives = 5000;
        // Starts at 80, 82.5 and so on up to 92.5 let him reach the flames at six different
        // moments of their rhythm.
        for (float start = 80; start < 95; start += 2.5f)
        {
            // This is repeated in every round, because the darts wear off while he burns.
            foreach (QVEnemyPatrol gunman in Gunmen)
                gunman.InjectedByPoisonDart();
            PutAt(start);
            if (isShotAt)
                LevelManager.Instance!.timeManager.Pause(this);
            game.Until(static () => Hero.OnFire, 1.5f, "runs into the fire");
            // The pause is lifted as soon as he has caught fire, so that the burning can run out.
            // Pause and Resume name the same holder, this test.
            LevelManager.Instance!.timeManager.Resume(this);
            game.Until(static () => !Hero.OnFire, 4, "burns");
        }
    }

    [Fact]
    public void A_gunman_beside_a_drum_shoots_at_the_hero_and_not_at_the_drum()
    {
        Begin();
        BuildSegment("generator", 90);
        Hero.lifes = Hero.totalLives = 5000;
        QVEnemyPatrol? shooter = null;
        game.Until(() =>
        {
            // He is held beside the drum until somebody fires, but not while he lies or reels, so
            // that those can run their course.
            if (Hero is { IsPlayerFallDown: false, inBulletImpact: false })
                Hero.rigidBody.MoveTo(new(107, 6));
            return (shooter = Gunmen.Find(static gunman => gunman.IsShooting())) is not null;
        }, 3, "is aimed at");
        // This proves that the drum really was near him, or the next check would mean nothing.
        Assert.NotNull(Hero.nearExplosiveBarrel);
        Assert.False(shooter!.targetedToBarrel);
    }

    [Fact]
    public void A_gunman_who_survives_a_blast_lies_longer_than_one_who_was_kicked()
    {
        Begin();
        QVEnemyPatrol kicked = Gunmen[0], blown = Gunmen[1];
        // With 500 lives he survives a blast of 100.
        blown.propertiesComponent.lives = 500;
        kicked.FallDown(default);
        blown.HitByBlast(100, blown.Node.Place);
        // Both went down at the same moment, so the one who is still lying when the other gets up
        // has the longer rest.
        game.Until(() => !kicked.IsEnemyFallDown, 3, "gets up");
        Assert.True(blown.IsEnemyFallDown);
        game.Until(() => !blown.IsEnemyFallDown, 4, "gets up too");
    }

    [Fact]
    public void He_wastes_no_bullet_on_a_wreck_but_shoots_again_once_he_has_passed_it()
    {
        Begin();
        foreach (QVEnemyPatrol gunman in Gunmen)
            gunman.InjectedByPoisonDart();
        SentryGun gun = game.World.Resources.Load<Template>("Prefabs/Ingame_Prefabs/SentryGun")!.Build(new(Hero.Node.Place.X + 30, 0, Depths.Guards))
            .GetBelow<SentryGun>()!;
        game.Frame();
        gun.CheckAndDie(100000);
        right.Tap(Shoot);
        // With only the wreck ahead, the tap starts no shot at all. Once it is behind him, the
        // same tap does.
        Assert.False(Hero.isShooting);
        game.Until(() => Hero.Node.Place.X > gun.Node.Place.X, 2, "runs past");
        right.Tap(Shoot);
        Assert.True(Hero.isShooting);
    }

    [Theory]
    [InlineData("sentry")]
    [InlineData("column")]
    public void A_gun_from_which_he_has_leapt_away_sweeps_on(string segment)
    {
        Begin();
        BuildSegment(segment, 90);
        Hero.lifes = Hero.totalLives = 5000;
        foreach (QVEnemyPatrol gunman in Gunmen)
            gunman.InjectedByPoisonDart();
        DefenceGun gun = game.World.FindFirst<DefenceGun>()!;
        // The two kinds of gun keep the animator that swings them on different nodes. It is off
        // while the gun aims and on while it sweeps.
        Animator sweep = (gun as SentryGun)?.sentryGunBase?.Get<Animator>() ?? (gun as WallTurret)!.turretBase!.Get<Animator>()!;
        PutAt(gun.Node.Place.X - 22);
        game.Until(() => !sweep.On, 2, "is aimed at");
        left.Tap(Leap);
        game.Until(() => sweep.On, 5, "escapes");
        // The gun must give up while he is still in the air and before it has hit him once.
        Assert.Equal((true, 5000), (Hero.IsJumping, Hero.lifes));
    }

    /// <summary>The hero chooses his targets himself: the player did not want to bring that down on him.</summary>
    [Theory]
    [InlineData("hoist")]
    [InlineData("generator")]
    public void One_tap_too_many_does_not_hurt_him(string segment)
    {
        const float sacks = 104, high = 6;
        Begin();
        BuildSegment(segment, 90);
        // With the gunmen dead, only what his own shot brings down could hurt him.
        foreach (QVEnemyPatrol gunman in Gunmen)
            gunman.CheckAndDie(new(10000));
        Hero.rigidBody.MoveTo(new(sacks, high));
        game.Frame();
        int health = Hero.GetPlayerLifes();
        right.Tap(Shoot);
        game.Wait(1);
        Assert.Equal(health, Hero.GetPlayerLifes());
    }

    /// <summary>He lands on the sacks and runs on under the load.</summary>
    [Fact]
    public void A_shot_at_the_start_of_a_leap_does_not_hurt_him()
    {
        Begin();
        BuildSegment("hoist", 90);
        // From eight units before the segment the leap carries him onto the sacks, while the shot
        // brings the load down.
        PutAt(82);
        int health = Hero.GetPlayerLifes();
        left.Tap(Leap);
        right.Tap(Shoot);
        game.Until(static () => !Hero.IsJumping, 6, "lands");
        game.Wait(0.5f);
        // The dead gunmen show that the load did come down, so his unchanged lives are no accident
        // of a missed shot.
        Assert.All(Gunmen, static gunman => Assert.True(gunman.isEnemyDied));
        Assert.Equal(health, Hero.GetPlayerLifes());
    }

    [Fact]
    public void He_brings_a_load_down_on_the_gunmen_behind_the_sacks()
    {
        Begin();
        BuildSegment("hoist", 90);
        PutAt(90);
        right.Tap(Shoot);
        game.Wait(1);
        Assert.All(Gunmen, static gunman => Assert.True(gunman.isEnemyDied));
    }

    /// <summary>A segment with everybody in it, in place of the gunmen of the first floor.</summary>
    private void BuildSegment(string id, float x)
    {
        foreach (QVEnemyPatrol gunman in Gunmen)
            gunman.Node.Destroy();
        // Destroyed gunmen are gone only after a frame, and then the controller can drop them
        // before the new ones arrive.
        game.Frame();
        LevelManager.Instance!.enemyController.ForgetWhoIsGone();
        Tower tower = Tower.Instance!;
        // The segment is placed alone at x and written as floor 40, with a fixed seed so that each
        // run builds the same. An id that the plan does not know makes First throw.
        LevelTable floor = new FloorTable(tower.Plan, tower.Level, new Random(1)).Write(40, [new(tower.Plan.Segments.First(one => one.Id == id), x)]);
        // The tower is made the parent, so that the segment stands among the other things of the
        // tower. One more frame lets it start before the test looks for its parts.
        Template.Parse(id, LevelDocument.WriteFloor(game.World.Resources, floor, new LevelLook())).Build(default, parent: tower.Node);
        game.Frame();
    }
}
