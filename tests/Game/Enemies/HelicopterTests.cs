/*
 * Follows the helicopter of level 8 through its entry, hunt, fire and pauses. The level holds a
 * Chopper without a left gun, which only flies in, and the armed one it hands over to through
 * chopperInstance. Most tests pick the armed one by its gun and activate its node directly, which
 * skips the entry. Both are looked up with hidden nodes included, because they are not shown at
 * the start. Tests about silence first wait until the gun has fired, so that a gun that is off
 * means something.
 */
namespace Velbrand.Tests;

/// <summary>The helicopter over the ridge.</summary>
public sealed class HelicopterTests : IDisposable
{
    private readonly FieldStage stage = new("Level8", 8);

    public void Dispose() => stage.Dispose();

    [Fact]
    public void It_waits_outside_for_a_hero_who_has_gone_in()
    {
        Chopper helicopter = stage.World.FindAll<Chopper>(hidden: true).Single(static chopper => chopper.leftGun is not null);
        stage.Put(new Vector2(560, 70));
        // The helicopter is near the hero for twelve seconds in all, so his loss of health is
        // switched off before it wakes.
        stage.Hero.SkipHealthDeduction(true);
        helicopter.Node.Active = true;
        stage.Wait(6);
        stage.Put(new Vector2(640, 70));
        stage.Wait(6);
        // The hero went on from 560 to 640, so a helicopter that still followed him would be far
        // beyond 565.
        Assert.InRange(helicopter.Node.Place.X, 540, 565);
    }

    /// <summary>A hero who missed it would reach it on his way back, with the helicopter above him, and could hardly climb up again.</summary>
    [Fact]
    public void Nobody_leaps_over_the_checkpoint_before_the_ice()
    {
        const float doorstep = 190;
        stage.Put(new Vector2(doorstep, 10));
        stage.Mission.cameraController!.currentCameraState = CameraController.CameraState.Gameplay;
        stage.Aim(new(40, 82));
        stage.LiftFinger();
        // The leap counts once he is past 205, which is 15 beyond the doorstep; by then the
        // checkpoint must have been set off on the way.
        stage.WaitFor(() => stage.Hero.Node.Place.X > doorstep + 15);
        Assert.True(stage.Mission.HasActiveCheckPoint);
    }

    [Fact]
    public void It_flies_in_follows_the_hero_and_fires_where_it_sees_him()
    {
        Chopper entry = stage.World.FindAll<Chopper>(hidden: true).Single(static chopper => chopper.leftGun is null);
        Chopper helicopter = entry.chopperInstance!.Get<Chopper>()!;
        stage.Put(new Vector2(440, 70));
        stage.Hero.SkipHealthDeduction(true);
        entry.Node.Active = true;
        // After 3.7 s the entry is over: the unarmed helicopter is hidden, the armed one is shown,
        // and the level session has a record of it at its start position.
        stage.Wait(3.7f);
        Assert.Equal((false, true), (entry.Node.IsShown, helicopter.Node.IsShown));
        Assert.True(stage.Player.levelSession.InteractablesContain(InteractableType.kChopper, new Vector2(helicopter.startPos.X, helicopter.startPos.Y), -1));

        stage.Wait(8);
        Assert.InRange(helicopter.Node.Place.X, 425, 455);
        // The last argument is a float and so a tolerance: the height may be off by 3 either way,
        // which leaves room for hovering.
        Assert.Equal(stage.Hero.Node.Place.Y + 48.3f, helicopter.Node.Place.Y, 3f);
        Assert.True(helicopter.gunFire!.Active);

        // A roof over the hero's head
        FieldStage.Floor(stage.Hero.Node.Place + new Vector2(0, 20), 80);
        stage.Wait(0.1f);
        Assert.False(helicopter.gunFire.Active);

        helicopter.EnterARMode();
        Vector2 place = helicopter.Node.Place;
        stage.Put(new Vector2(500, 70));
        Assert.Equal(place, helicopter.Node.Place);
    }

    [Fact]
    public void After_a_retry_indoors_the_camera_still_frames_the_room_and_the_helicopter_waits_outside()
    {
        Chopper helicopter = stage.World.FindAll<Chopper>(hidden: true).Single(static chopper => chopper.leftGun is not null);
        stage.Hero.SkipHealthDeduction(true);
        stage.Put(new Vector2(440, 70));
        helicopter.Node.Active = true;
        stage.Put(new Vector2(576, 71));
        stage.Put(new Vector2(596, 71));
        stage.Mission.CreateNewPlayerFromCheckPoint();
        stage.Wait(0.5f);
        // Both results are compared as one pair, so a failure shows the room and the helicopter
        // together; a camera that follows no room gives null and fails too.
        Assert.Equal(("mess", false), (stage.Mission.cameraController!.roomFollow?.Node.Name, helicopter.canMove));
    }

    [Fact]
    public void A_hero_who_takes_off_the_glasses_sees_the_light_before_the_next_shot()
    {
        Chopper helicopter = stage.World.FindAll<Chopper>(hidden: true).Single(static chopper => chopper.leftGun is not null);
        stage.Put(new Vector2(440, 70));
        stage.Hero.SkipHealthDeduction(true);
        helicopter.Node.Active = true;
        stage.WaitFor(() => helicopter.gunFire!.Active);
        CameraController view = stage.Mission.cameraController!;
        view.EnableARMode();
        // The helicopter must really have stopped before the glasses come off, and the game must
        // run again before the 0.4 s are counted, or the pause itself would explain the silence.
        stage.WaitFor(() => !helicopter.canUpdate);
        view.DisableARMode();
        stage.WaitFor(() => !stage.Mission.timeManager.IsPaused);
        stage.Wait(0.4f);
        Assert.False(helicopter.gunFire!.Active);
        // The silence is only a respite: the gun has to start again by itself.
        stage.WaitFor(() => helicopter.gunFire.Active);
    }

    [Fact]
    public void It_is_neither_heard_nor_shoots_during_the_last_film_and_in_the_dark_after_it()
    {
        Chopper helicopter = stage.World.FindAll<Chopper>(hidden: true).Single(static chopper => chopper.leftGun is not null);
        stage.Put(new Vector2(440, 70));
        stage.Hero.SkipHealthDeduction(true);
        helicopter.Node.Active = true;
        stage.WaitFor(() => helicopter.gunFire!.Active);
        MainDriver driver = stage.Mission.mainDriver!;
        driver.ShowCutsceneVideo("L8_2", 0, levelEndCutscene: true, -1);
        stage.WaitFor(() => driver.showingCutscene);
        stage.Wait(1);
        driver.SkipVideoAction();
        // Gun and sound are checked in steps of 0.02 s until the mission is completed, so that
        // even a short burst in the dark is caught.
        while (!stage.Mission.missionCompleted)
        {
            Assert.Equal((false, 0f), (helicopter.gunFire!.Active, helicopter.Node.Get<SoundSource>()!.Volume));
            stage.Wait(0.02f);
        }
    }

    [Fact]
    public void It_waits_while_a_guard_is_killed_from_behind_and_then_goes_on_hunting()
    {
        Chopper helicopter = stage.World.FindAll<Chopper>(hidden: true).Single(static chopper => chopper.leftGun is not null);
        stage.Put(new Vector2(440, 70));
        stage.Hero.SkipHealthDeduction(true);
        helicopter.Node.Active = true;
        // The guard stands at 446 and faces right, so the hero at 440 is behind him.
        EnemyPatrol guard = LoneGuard.Put(stage.Mission, new(446, 70), left: false);
        stage.Wait(0.02f);
        // The camera is far away, and the guard must not sleep.
        stage.Mission.enemyController.enemiesList.Clear();
        // With the director's list empty, the test itself sets what the stab needs: a guard who is
        // awake and seen, and a hero who sneaks up facing the same way.
        guard.On = guard.isVisible = guard.isPlayerVisible = stage.Hero.IsFacingRight = stage.Hero.IsSneakWalking = true;
        guard.EnableStabButton(StabIndex.FromBehind);
        stage.Wait(0.1f);
        // The game is already paused when the stab button is offered, before it is clicked, and
        // the gun must be quiet from then on.
        Assert.Equal((true, false), (stage.Mission.timeManager.IsPaused, helicopter.gunFire!.Active));
        guard.stabButton!.OnClicked();
        while (!guard.isEnemyDied)
        {
            stage.Wait(0.02f);
            Assert.False(helicopter.gunFire.Active);
        }
        stage.WaitFor(() => helicopter.gunFire.Active, longest: 12);
    }
}
