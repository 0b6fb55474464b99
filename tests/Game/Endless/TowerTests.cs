/*
 * Plays the endless run with taps and waits and checks what the player gets to see and feel:
 * hints, slow time, the lift, gas, pauses and ways out. Most tests call Begin, act with the left
 * hand to leap and the right one to shoot, wait for a condition with a limit, and then look at the
 * live Hero, Tower or TowerHud. Wait goes on while a pause holds the scale at 0, so its seconds
 * are not those of the slowed game. The longer climbs are left to a TowerRunner, which plays by
 * itself for some minutes.
 */
using Velbrand.Bots;

namespace Velbrand.Tests;

/// <summary>The endless run, with two thumbs on the screen.</summary>
public sealed class TowerTests : TowerRun
{
    [Fact]
    public void Whoever_goes_on_shooting_as_he_dies_still_reads_how_far_he_came()
    {
        Begin();
        Hero.CheckAndDie(new(10000) { IgnoresArmour = true });
        game.Until(() => game.World.FindFirst<TowerReport>() is not null, 5, "sees the report");
        // The taps fall on the middle of the button for another run. Ten of them, 0.2 seconds
        // apart, cover the first two seconds of the report, and none may have set off loading by
        // then.
        Vector2 thumb = game.World.FindFirst<TowerReport>()!.buttons.Find("again")!.Area!.ScreenMiddle;
        for (int i = 0; i < 10; i++)
        {
            right.Tap(thumb);
            game.Wait(0.2f);
        }
        Assert.False(GameManager.Instance.IsLoading);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Nobody_hears_him_run_who_is_dead_or_in_the_lift(bool isDead)
    {
        Begin();
        SoundSource body = Hero.Node.Get<SoundSource>()!;
        // The footsteps must be heard first; otherwise the silence at the end would prove nothing.
        game.Until(() => body.IsPlaying && body.Clip?.Name == Hero.footsteps, 3, "runs");
        if (isDead)
            Hero.CheckAndDie(new(10000) { IgnoresArmour = true });
        else
            Tower.Instance!.TakeLift(Hero, Hero.Node.Place);
        // No frame passes between the call and this check, so dying or taking the lift must itself
        // stop the sound.
        Assert.False(body.IsPlaying);
    }

    [Fact]
    public void Whoever_taps_until_the_run_begins_still_reads_how_to_shoot()
    {
        Begin();
        // This tap comes so soon after the start that it must not count as having read the hint.
        // The same tap 0.6 seconds later does count and takes the hint away.
        right.Tap(Shoot);
        Assert.True(TowerHud.Instance!.shootHint.IsShown);
        game.Wait(0.6f);
        right.Tap(Shoot);
        Assert.False(TowerHud.Instance.shootHint.IsShown);
    }

    [Fact]
    public void Whoever_leaps_reads_about_the_somersault_until_he_has_turned_one()
    {
        Begin();
        // Lets the first moments pass, in which a tap leaves the hints standing.
        game.Wait(0.6f);
        TowerHud hud = TowerHud.Instance!;
        left.Tap(Leap);
        game.Until(static () => !Hero.IsJumping, 20, "lands");
        // The first leap has used up the hint about leaping and brought the one about the
        // somersault.
        Assert.Equal((false, true), (hud.jumpHint.IsShown, hud.somersaultHint.IsShown));
        // Of these two taps the first leaves the ground and the second, 0.2 seconds later, finds
        // him in the air, which makes it a somersault.
        left.Tap(Leap);
        game.Wait(0.2f);
        left.Tap(Leap);
        game.Wait(0.2f);
        Assert.False(hud.somersaultHint.IsShown);
    }

    [Fact]
    public void Whoever_taps_in_the_lift_still_reads_how_to_leap()
    {
        Begin();
        game.Wait(0.6f);
        Tower.Instance!.TakeLift(Hero, Hero.Node.Place);
        game.Wait(0.8f);
        left.Tap(Leap);
        // That he is still in the lift is part of the check: a tap after the ride would be an
        // ordinary leap and rightly remove the hint.
        Assert.True(Hero.IsInLift && TowerHud.Instance!.jumpHint.IsShown);
    }

    [Fact]
    public void Taps_answer_at_once_and_the_game_is_slow_until_he_lands()
    {
        Begin();
        left.Down(Leap);
        game.Frame();
        Assert.True(Hero.IsJumping);
        // One frame after the thumb comes down he is in the air and time runs at 0.15 of its pace.
        Assert.Equal(0.15f, game.World.Time.Scale);
        left.Up();

        // At a scale of 0.15 one second of waiting is only 0.15 seconds of the leap, and the 2.5
        // seconds below are about 0.4. That is why he is still in the air for the second tap and
        // the third.
        game.Wait(1);
        float height = Hero.Node.Place.Y;
        left.Down(Leap);
        game.Wait(2.5f);
        left.Up();
        Assert.True(Hero.Node.Place.Y > height + 10, "the second tap is a somersault");
        left.Down(Leap);
        game.Frame();
        left.Up();

        game.Until(static () => !Hero.IsJumping, 10, "waits until he lands");
        Assert.Equal(1, game.World.Time.Scale);
        game.Wait(0.2f);
        // After the landing he must be back at his running speed, within 0.1, with nothing left
        // over from the taps in the air.
        Assert.Equal(28.8f, Hero.PlayerVelocity.X, 0.1f);
    }

    [Fact]
    public void Every_run_begins_with_full_weapons_and_a_whole_umbrella()
    {
        Begin();
        ArmoryModel umbrella = Hero.GetArmoryInSelectedArmories(Constants.UMBRELLAGUN)!;
        Assert.Equal((5, 400), (umbrella.ammoCount, umbrella.armourHealth));
    }

    [Theory]
    [InlineData(1280, 720)]
    [InlineData(960, 1080)]
    [InlineData(1080, 1920)]
    public void He_runs_in_the_picture_of_any_window(int width, int height)
    {
        // The size is set before the run is loaded, so the camera is framed for this window from
        // the start.
        game.World.Screen.Size = new(width, height);
        Begin();
        Box seen = LevelManager.Instance!.mainDriver!.mainCamera!.View;
        // His place as a share of the width of the view, 0 at the left edge and 1 at the right.
        // With a view from 100 to 200 and the hero at 130 it is 0.3, which lies within the limits.
        Assert.InRange((Hero.Node.Place.X - seen.Min.X) / seen.Size.X, 0.1f, 0.5f);
    }

    [Fact]
    public void He_shoots_the_nearest_with_the_other_thumb_and_a_pause_does_not_end_his_leap()
    {
        Begin();
        game.Until(static () => Hero.Node.Place.X > 60, 5, "runs to the boxes");
        left.Down(Leap);
        game.Wait(1.5f);
        left.Up();
        QVEnemyPatrol porter = LevelManager.Instance!.enemyController.qvEnemiesList.First(static one => one.Node.Name.StartsWith("porter", StringComparison.Ordinal));
        int before = porter.propertiesComponent.lives;
        MainDriver driver = LevelManager.Instance.mainDriver!;
        left.Tap(driver.exitButton.Node.Area!);
        game.Wait(0.5f);
        Assert.Equal(0, game.World.Time.Scale);
        left.Tap(driver.pauseScreen!.Node.Find("sheet/resume")!.Area!);
        game.Wait(0.1f);
        // Back to the pace of the leap and not to 1: the pause has not ended it.
        Assert.Equal(0.15f, game.World.Time.Scale);

        game.Until(static () => Hero.TargtedEnemy is not null, 5, "waits until he sees somebody");
        right.Down(Shoot);
        game.Wait(2.5f);
        right.Up();
        // The porter is the one who must have lost lives, so a shot at somebody else does not
        // pass.
        Assert.True(porter.propertiesComponent.lives < before);
    }

    [Fact]
    public void The_gas_takes_a_breath_a_second_but_none_during_a_pause()
    {
        Begin();
        // With the gas set to start from 0 it reaches him straight away, and 1.5 seconds hold at
        // least one breath.
        Tower.Instance!.Plan.Gas.First = 0;
        game.Wait(1.5f);
        int before = Hero.lifes;
        Assert.True(before < Hero.totalLives);
        MainDriver driver = LevelManager.Instance!.mainDriver!;
        left.Tap(driver.exitButton.Node.Area!);
        // Five seconds would cost several breaths if the gas went on during the pause.
        game.Wait(5);
        Assert.Equal(before, Hero.lifes);
        left.Tap(driver.pauseScreen!.Node.Find("sheet/resume")!.Area!);
        game.Wait(1.5f);
        Assert.True(Hero.lifes < before);
    }

    [Fact]
    public void Leaving_in_the_middle_of_a_leap_takes_no_longer()
    {
        Begin();
        game.Wait(1);
        left.Tap(Leap);
        MainDriver driver = LevelManager.Instance!.mainDriver!;
        left.Tap(driver.exitButton.Node.Area!);
        game.Wait(0.5f);
        driver.pauseScreen!.ProceedWithQuit(isQuit: true, isBackButton: false);
        // Doors that closed at the pace of the leap, 0.15, would need almost seven times as long,
        // and the limit is there to catch that.
        game.Until(() => game.World.Scenes.Active.Name == SceneNames.MainMenu && !GameManager.Instance.IsLoading, 4, "goes to the main menu");
    }

    [Fact]
    public void A_run_waits_for_a_player_who_went_to_another_window_while_it_was_loading()
    {
        // Begin would wait until the run is under way, but here the window must lose focus one
        // frame into the loading.
        GameManager.Instance.PlayDirectly(game.World.Resources.Load<LevelTable>(Tower.Name)!);
        game.Frame();
        game.World.Tell(Notice.LostFocus);
        // Long enough to load the tower and for an unattended hero to come to harm, so full lives
        // show that the run has waited.
        game.Wait(40);
        Assert.Equal((Hero.totalLives, false), (Hero.lifes, LevelManager.Instance!.missionCompleted));
        game.World.Tell(Notice.GotFocus);
        new MenuPlayer(game).Press("sheet/resume");
        float before = Hero.Node.Place.X;
        game.Wait(1);
        Assert.True(Hero.Node.Place.X > before + 5);
    }

    [Fact]
    public void Closing_doors_stop_for_no_thumb_and_no_other_window()
    {
        Begin();
        var menu = new MenuPlayer(game);
        menu.Press("exitButton");
        menu.Press("quitToMenu");
        menu.Press("right/button");
        // The tap and the change of window both fall while the doors are closing, and neither may
        // hold up the way to the menu.
        left.Tap(Leap);
        game.World.Tell(Notice.LostFocus);
        game.Frame();
        game.World.Tell(Notice.GotFocus);
        game.Until(() => game.World.Scenes.Active.Name == SceneNames.MainMenu && !GameManager.Instance.IsLoading, 4, "goes to the main menu");
    }

    /// <summary>The main menu would play the song of a lost mission.</summary>
    [Theory]
    [InlineData("quitToMenu")]
    [InlineData("sheet/restart")]
    public void Whoever_has_left_cannot_lose_behind_the_closing_doors(string way)
    {
        Begin();
        var menu = new MenuPlayer(game);
        menu.Press("exitButton");
        menu.Press(way);
        menu.Press("right/button");
        // The death is called directly once the way out has been confirmed, and it must be refused
        // on the spot, as no frame follows before the check.
        Hero.PerformPlayerLaserDeath(0);
        Assert.False(Hero.isDead);
    }

    [Fact]
    public void Open_doors_of_the_lift_stay_outside_a_window_that_gets_wider()
    {
        Begin();
        game.World.Screen.Size = new(960, 720);
        RideTo(2, static () => 30);
        game.Wait(0.5f);
        // The doors were opened for a width of 960; if they kept those places they would stand
        // inside the wider window.
        game.World.Screen.Size = new(1720, 720);
        game.Frame();
        TowerHud hud = TowerHud.Instance!;
        // Both points lie two pixels inside the window at half its height: 2 from the left edge,
        // and 1718 of 1720 at the right.
        Assert.False(hud.liftLeft.Contains(new(2, 360)) || hud.liftRight.Contains(new(1718, 360)));
    }

    [Fact]
    public void The_picture_follows_him_to_another_floor_also_while_it_shakes()
    {
        Begin();
        RideTo(2, static () => 30);
        Node camera = LevelManager.Instance!.cameraController!.Node;
        float before = camera.Place.Y;
        // The shake begins before he is moved, so the camera has to shake and follow at the same
        // time.
        CameraShake.Blast();
        Hero.rigidBody.MoveTo(new(30, 0));
        game.Wait(0.3f);
        Assert.True(camera.Place.Y < before - 10);
    }

    [Fact]
    public void Nobody_is_hit_in_the_air()
    {
        Begin();
        QVEnemyPatrol porter = LevelManager.Instance!.enemyController.qvEnemiesList.First(static one => one.Node.Name.StartsWith("porter", StringComparison.Ordinal));
        game.Until(() => Hero.Node.Place.X > porter.Node.Place.X - 30, 10, "runs up to the porter");
        left.Down(Leap);
        // A negative vertical speed means he has passed the top and is falling.
        game.Until(static () => Hero.PlayerVelocity.Y < 0, 5, "waits for the top of his leap");
        left.Up();
        int before = Hero.GetPlayerLifes();
        // The porter is aimed by hand at the middle of the hero, so that the shot does not miss
        // merely for want of a target.
        porter.playerShootPosition = new(Hero.bounds.Centre, Hero.Node.Position.Z);
        porter.gun!.ShootInEndlessMode(false);
        game.Wait(1);
        // Had he landed during this second, unchanged lives would say nothing about being hit in
        // the air.
        Assert.True(Hero.IsJumping);
        Assert.Equal(before, Hero.GetPlayerLifes());
    }

    [Fact]
    public void A_kicked_hero_gets_up_and_runs_past()
    {
        Begin();
        game.Until(static () => Hero.IsPlayerFallDown, 20, "runs into the porter");
        QVEnemyPatrol porter = Hero.enemyKicked!;
        game.Until(static () => !Hero.IsPlayerFallDown, 5, "gets up");
        // The wait ends when he is past the porter or when he falls again, and the check below
        // tells the two apart.
        game.Until(() => Hero.Node.Place.X > porter.Node.Place.X + 3 || Hero.IsPlayerFallDown, 2, "runs on");
        Assert.False(Hero.IsPlayerFallDown);
    }

    [Fact]
    public void No_rope_of_a_crane_stands_out_of_the_next_floor()
    {
        const int cranes = 19, several = 8;
        Begin();
        Node below = Tower.Instance!.Build(cranes);
        // Compares each floor with the one above it, 19 with 20 up to 25 with 26, which makes
        // seven pairs. No picture of the lower floor may reach higher than the position of the
        // next.
        for (int floor = cranes + 1; floor < cranes + several; floor++)
        {
            game.Frame();
            Node next = Tower.Instance.Build(floor);
            Assert.All(below.GetAllBelow<PictureRenderer>(), picture => Assert.InRange(picture.Bounds.Max.Y, 0, next.Position.Y));
            below = next;
        }
    }

    [Fact]
    public void Floors_come_and_go_as_a_fair_player_runs_up()
    {
        Tower tower = new TowerRunner(game, Skill.All[1], seed: 6).Play(minutes: 2);
        Assert.True(tower.Reached >= 5, $"he only came to floor {tower.Reached}");
        Assert.Equal(tower.Reached, Tower.Record);
        // Old floors are taken down as he climbs: on floor 5 nothing below 3 may stand, and at
        // most four floors in all, such as 3 to 6.
        Assert.True(tower.Standing.Min() >= tower.Floor - 2 && tower.Standing.Count <= 4);
        Assert.All(LevelManager.Instance!.enemyController.qvEnemiesList, static gunman => Assert.False(gunman.Gone));
    }

    [Fact]
    public void Gunmen_on_floors_far_below_are_gone_from_memory()
    {
        // Weak references, since a plain list would itself keep the gunmen in memory and spoil the
        // test.
        List<WeakReference<QVEnemyPatrol>> early = [];
        new TowerRunner(game, Skill.All[2], seed: 3)
        {
            IsUnhurt = true,
            Minute = tower =>
            {
                // Only the first call that finds gunmen fills the list, so it holds early ones,
                // whose floors he has long left when the run ends.
                if (early.Count == 0)
                    early.AddRange(LevelManager.Instance!.enemyController.qvEnemiesList.Select(static gunman => new WeakReference<QVEnemyPatrol>(gunman)));
            },
        }.Play(minutes: 4);
        GC.Collect();
        // The last sounds and rays may still hold one or the other.
        Assert.InRange(early.Count(static gunman => gunman.TryGetTarget(out _)), 0, early.Count / 2);
    }
}
