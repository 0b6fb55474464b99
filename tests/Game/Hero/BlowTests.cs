/*
 * Puts the hero and one or two guards on a simulated field and checks how his stabs, punches,
 * kicks, dashes and shots end: who dies or falls, where everybody stands, whether the world still
 * waits, and whether camera and hero are free again. A typical test places a guard at an x
 * measured from FieldStage.Site, sets the state the blow reads (weapon, stabIndex, deed), starts
 * the blow through a hero method or a button on the guard, and then polls with stage.WaitFor. That
 * state has to be set before the blow starts. The loadout is reached through GameManager.Instance,
 * and the private helpers at the end arm the hero, hold him in the air or let him shoot from a
 * ladder.
 */
namespace Velbrand.Tests;

public sealed class BlowTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance of the class for each case, so each InlineData row has its own
    /// stage and hero, and Dispose ends that stage after the row.
    /// </summary>
    private readonly FieldStage stage = new();
    private readonly PlayerControl hero;

    public BlowTests()
    {
        hero = stage.Hero;
        // Several guards strike back, and with this many lives the hero outlasts their blows while
        // a test waits for him to be free.
        hero.lifes = 10000;
        // The knife is the starting weapon. A test about fists has to empty the loadout again, and
        // a test about another weapon calls Arm once more.
        Arm(Constants.KNIFE, WeaponType.Knife);
    }

    public void Dispose() => stage.Dispose();

    /// <summary>
    /// The guard stands 1.5 to the right and looks right, so the hero is at his back. The kill
    /// alone is not enough: isInMeleeAttack must fall as well, or the hero would stay bound to a
    /// finished blow.
    /// </summary>
    [Fact]
    public void A_stab_from_behind_kills_a_guard_at_once_and_leaves_the_hero_free()
    {
        EnemyPatrol guard = stage.Guard(1.5f, left: false);
        hero.StabEnemy(guard, 2);
        stage.WaitFor(() => guard.isEnemyDied, 0.3f);
        stage.WaitFor(() => !hero.isInMeleeAttack);
    }

    /// <summary>Guards rest where their floor ends, and fall forwards. Only the gun may stick out.</summary>
    /// <param name="way">Chosen at random in the game.</param>
    [Theory]
    [InlineData(1), InlineData(3), InlineData(5)]
    public void A_guard_killed_quietly_at_an_edge_lies_on_his_floor(int way)
    {
        const float edge = 10;
        // The edge is only marked here, by a thin trigger on the clinging layer. The stage's floor
        // goes on beneath it, so a guard who lies too far out shows in his bounds and not by
        // falling.
        FieldStage.Box(FieldStage.Site + new Vector2(edge, 0), new(0.2f, 4), Layers.Clinging).Trigger = true;
        EnemyPatrol guard = stage.Guard(edge - 4, left: false);
        // With one life left the knife is sure to kill, and the test is about where the body lies.
        guard.propertiesComponent.lives = 1;
        guard.stabIndex = StabIndex.FromBehind;
        hero.cinematicEffectIndex = 0;
        guard.stabButton!.OnClicked();
        // The tap makes the game choose an effect and write it here. The row's value may replace
        // it only after that, or the choice would overwrite it; the 0 set before makes the moment
        // visible.
        stage.WaitFor(() => hero.cinematicEffectIndex > 0);
        hero.cinematicEffectIndex = way;
        stage.WaitFor(() => guard.isEnemyDied && !hero.isInMeleeAttack);
        // The guard stood at 6, and the edge is at 10. His right side must therefore end between 6
        // and 10.5, where the last 0.5 is the room left for the gun.
        Assert.InRange(guard.skeletonAnimator!.Bounds.Max.X - FieldStage.Site.X, edge - 4, edge + 0.5f);
    }

    /// <summary>The hero's foot reaches far, and so his kick carries him back: behind him may be a locked door.</summary>
    /// <param name="x">Where the guard stands, who has driven the hero against the wall.</param>
    [Theory]
    [InlineData(0.2f)]
    [InlineData(0.8f)]
    public void A_flying_kick_does_not_carry_him_through_the_wall_at_his_back(float x)
    {
        // The block is centred on -2.1 and 2 wide, so its face is at -1.1, close behind the hero
        // at 0. The lower bound of -1 at the end keeps his centre in front of that face.
        FieldStage.Block(FieldStage.Site + new Vector2(-2.1f, 10), new(2, 20));
        EnemyPatrol guard = stage.Guard(x);
        stage.Aim(new(40, 60));
        stage.LiftFinger();
        stage.WaitFor(() => guard.IsEnemyFallDown);
        stage.WaitFor(() => hero.CanDrag);
        Assert.InRange(stage.Way.X, -1, 100);
    }

    /// <summary>Between them may be acid, and the hero's foot reaches farther than the floor before the guard.</summary>
    /// <param name="height">Of the guard's floor above the one from which the hero comes.</param>
    [Theory]
    [InlineData(0), InlineData(-2), InlineData(1.5f), InlineData(3.5f), InlineData(5)]
    public void After_a_flying_kick_at_a_guard_on_the_edge_of_a_floor_he_stands_on_that_floor(float height)
    {
        // Centred on 130 and 30 wide, this floor runs from 115 to 145. The guard at 117 stands 2
        // from its left end, and the hero at 98 starts 17 before it.
        FieldStage.Floor(FieldStage.Site + new Vector2(130, height), 30);
        hero.rigidBody.MoveTo(FieldStage.Site + new Vector2(98, 0));
        EnemyPatrol guard = LoneGuard.Put(stage.Mission, FieldStage.Site + new Vector2(117, height), left: true);
        hero.IsFacingRight = true;
        stage.Wait(0.2f);
        // The goal lies 8 behind the guard and at the height of the field, whatever the row's
        // height is. Only the kick can bring the hero to the guard's level.
        hero.StartDash(Vector2.UnitX, FieldStage.Site + new Vector2(125, 0));
        stage.WaitFor(() => guard.IsEnemyFallDown);
        stage.WaitFor(() => hero.CanDrag);
        // The last argument is a tolerance: for a floor at 3.5 the hero may end between 3.3 and
        // 3.7.
        Assert.Equal(height, stage.Way.Y, 0.2f);
    }

    /// <summary>The knife is offered to whoever pauses over acid, and he dives at a guard on its bank.</summary>
    [Theory]
    [InlineData(Constants.KNIFE, WeaponType.Knife), InlineData(Constants.SHOE_KNIFE, WeaponType.ShoeKnife)]
    public void After_a_dive_at_a_guard_on_the_edge_of_a_floor_he_stands_on_that_floor(string code, WeaponType weapon)
    {
        Arm(code, weapon);
        FieldStage.Floor(FieldStage.Site + new Vector2(130, 0), 30);
        EnemyPatrol guard = LoneGuard.Put(stage.Mission, FieldStage.Site + new Vector2(117, 0), left: true);
        hero.IsFacingRight = true;
        // He hangs 11 to the left of the guard and 10 above him. The Hovering deed that follows is
        // what turns the stab into a dive.
        Float(new(106, 10));
        hero.Do(new Hovering(hero, default, default));
        // The lives are read before the blow, because the drop below this number is the sign that
        // the dive has struck.
        int lives = guard.propertiesComponent.lives;
        hero.StabEnemyWithKnife(guard, false);
        stage.WaitFor(() => guard.propertiesComponent.lives < lives);
        stage.WaitFor(hero.CanPlayerMoveUsingJoystick);
        Assert.Equal(0, stage.Way.Y, 0.2f);
    }

    /// <summary>To aim at him, the guard has come to the very edge, where only the tips of his feet have floor under them.</summary>
    [Fact]
    public void A_hero_who_swings_himself_up_at_a_guard_stays_up_there()
    {
        const float edge = 115;
        FieldStage.Floor(FieldStage.Site + new Vector2(edge + 15, 0), 30);
        // The floor begins at 115 and the guard's middle is at 114.45, so most of him is over the
        // drop. A hero who came to rest at the guard's own place would have nothing beneath him.
        EnemyPatrol guard = LoneGuard.Put(stage.Mission, FieldStage.Site + new Vector2(edge - 0.55f, 0), left: true);
        hero.IsFacingRight = true;
        // The hero hangs 1.4 to the left of the edge and 5.4 below the floor, which is why the
        // blow is started with true, as a swing upwards.
        Float(new(edge - 1.4f, -5.4f));
        // The place he would climb to is 2 in from the edge, at his own depth, so that the climb
        // does not change his Z.
        var top = new Vector3(FieldStage.Site + new Vector2(edge + 2, 0), hero.Node.Position.Z);
        hero.Pretend(hero => new Holding(hero, hero.Node.Position, top));
        hero.StabEnemyWithKnife(guard, true);
        // Float has frozen all axes. With only the rotation still frozen he can fall, and without
        // this line he could hang in the air and pass the check of his height.
        hero.rigidBody.Frozen = Axes.Rotation;
        stage.WaitFor(() => guard.IsEnemyFallDown);
        // A hero without floor under him needs time to drop out of the tolerance of 0.2, so his
        // height is read only after this wait.
        stage.Wait(1);
        Assert.Equal(0, stage.Way.Y, 0.2f);
    }

    /// <summary>A dash carries the hero over spikes, at whose end a guard may wait for him.</summary>
    [Fact]
    public void A_flying_kick_over_spikes_does_not_end_on_them()
    {
        // Centred on 12 and 14 wide, the spikes reach from 5 to 19. The guard at 22 stands 3
        // behind their end, and the dash aims well past him, at 35.
        BoxCollider spikes = FieldStage.Box(FieldStage.Site + new Vector2(12, 1.5f), new(14, 3), Layers.Trigger);
        spikes.Trigger = true;
        spikes.Node.Add<SpikeWall>();
        EnemyPatrol guard = stage.Guard(22);
        hero.StartDash(Vector2.UnitX, FieldStage.Site + new Vector2(35, 0));
        // Death ends both waits too, so that a hero on the spikes fails at the assertion below and
        // not by running out of time.
        stage.WaitFor(() => guard.IsEnemyFallDown || hero.isDead);
        stage.WaitFor(() => hero.isDead || hero.CanDrag);
        Assert.False(hero.isDead);
    }

    /// <summary>In his next turn the guard whom the hero has knocked down is still getting up, and right behind him may be acid.</summary>
    [Fact]
    public void A_dash_at_a_guard_who_is_getting_up_does_not_lead_past_him_into_a_trap()
    {
        // These spikes reach from 25 to 39, and the dash below aims at 30, in the midst of them.
        // Only the guard at 20, who is getting up, can end it earlier.
        BoxCollider spikes = FieldStage.Box(FieldStage.Site + new Vector2(32, 1.5f), new(14, 3), Layers.Trigger);
        spikes.Trigger = true;
        spikes.Node.Add<SpikeWall>();
        EnemyPatrol guard = stage.Guard(20);
        guard.FallDown(default);
        stage.WaitFor(() => guard.IsEnemyFallDown);
        stage.Wait(0.5f);
        // His place is read after the fall, since falling may have moved him, and is counted from
        // the Site like stage.Way, with which it is compared.
        float place = guard.Node.Place.X - FieldStage.Site.X;
        hero.StartDash(Vector2.UnitX, FieldStage.Site + new Vector2(30, 0));
        stage.WaitFor(() => hero.isDead || (!hero.isDashing && hero.CanDrag));
        Assert.False(hero.isDead);
        // At least 5 shows that the dash did take place, and the guard's own place as upper bound
        // shows that it did not lead past him.
        Assert.InRange(stage.Way.X, 5, place);
    }

    /// <summary>Whoever searches for the hero may stand right behind a locked door.</summary>
    [Theory]
    [InlineData(true), InlineData(false)]
    public void He_does_not_get_through_a_door_by_dashing_at_a_guard_behind_it(bool hasDoor)
    {
        // The door fills 10 to 12, and the guard at 12.8 is just behind it. The row without a door
        // proves that the same dash does reach him, so that the door is what saves him in the
        // other row.
        if (hasDoor)
            FieldStage.Block(FieldStage.Site + new Vector2(11, 10), new(2, 20));
        EnemyPatrol guard = stage.Guard(12.8f);
        // The goal is at 9, before the door and short of the guard. He is struck only because the
        // dash reaches for guards beyond its goal.
        hero.StartDash(Vector2.UnitX, FieldStage.Site + new Vector2(9, 0.5f));
        stage.WaitFor(() => !hero.isDashing);
        Assert.Equal(!hasDoor, guard.IsEnemyFallDown);
        Assert.InRange(stage.Way.X, 0, 10);
    }

    [Fact]
    public void The_last_blow_with_the_fist_kills_and_no_blow_before()
    {
        // An empty loadout, and not a null one, is what makes the hero use his fists.
        GameManager.Instance.gameSessionHandler.selectedArmories = [];
        EnemyPatrol guard = stage.Guard(8);
        // This is exactly two blows. If one takes 30, he starts with 60, has 30 after the first
        // and 0 after the second, and only then may isEnemyDied be true.
        guard.propertiesComponent.lives = 2 * hero.GetHandAttackDamage();
        for (int blow = 1; blow <= 2; blow++)
        {
            guard.handActionButton!.OnClicked();
            // Recovering follows the blow itself, so the damage is done by now. The later wait
            // until the hero can move keeps the second tap from falling into the first blow.
            stage.WaitFor(() => hero.deed is Recovering);
            Assert.Equal(blow == 2, guard.isEnemyDied);
            stage.WaitFor(hero.CanPlayerMoveUsingJoystick);
        }
    }

    [Theory]
    [InlineData("OslanSkin1")]
    [InlineData("BazookaSkin1")]
    public void A_big_guard_punched_from_behind_strikes_back_and_the_fight_goes_on(string template)
    {
        EnemyPatrol guard = stage.Guard(8, left: false, template: template);
        // He must outlive the punch to strike back at all.
        guard.propertiesComponent.lives = 100_000;
        hero.StartPunchAttack(guard, StabIndex.FromBehind);
        // The waits follow the order of the exchange: the guard begins his blow, the hero reels
        // from it, the guard leaves the fight, and the hero recovers. Each has its own limit, so a
        // failure shows which step got stuck.
        stage.WaitFor(() => guard.inHandMeeleAttack, 2);
        stage.WaitFor(() => hero.deed is Reeling, 3);
        stage.WaitFor(() => !guard.meleeAttackMode, 3);
        stage.WaitFor(() => hero.deed is not Reeling, 3);
        Assert.False(guard.inHandMeeleAttack || hero.isInMeleeAttack);
        Assert.True(guard.playerDetected);
    }

    [Fact]
    public void During_a_quiet_kill_the_hero_does_not_put_his_glasses_on()
    {
        EnemyPatrol guard = stage.Guard(6, left: false);
        hero.IsSneakWalking = true;
        guard.stabIndex = 2;
        guard.stabButton!.OnClicked();
        // The kill has begun but the guard is not yet dead, and the tap on the glasses has to fall
        // into this span to mean anything.
        stage.Wait(0.04f);
        stage.Mission.mainDriver!.OnARClicked();
        stage.WaitFor(() => guard.isEnemyDied);
        // The tap must be ignored, not merely put off: the camera is still in its gameplay state
        // when the guard is dead.
        Assert.Equal(CameraController.CameraState.Gameplay, stage.Mission.cameraController!.currentCameraState);
        stage.WaitFor(hero.CanPlayerMoveUsingJoystick);
    }

    /// <summary>The glasses and the hero behind the guard both hold the world.</summary>
    [Fact]
    public void After_a_look_through_his_glasses_the_guard_before_his_fists_has_not_moved_on()
    {
        stage.Player.selectedArmories = [];
        EnemyPatrol guard = stage.Guard(5, left: false);
        // The camera is far away, and the guard must not sleep.
        stage.Mission.enemyController.enemiesList.Clear();
        guard.On = guard.isVisible = guard.isPlayerVisible = hero.IsSneakWalking = true;
        // This offers the blow and stops the world. The flags above must be set first, since they
        // make the guard awake and visible and the hero a sneaking one.
        guard.EnableStabButton(StabIndex.FromBehind);
        stage.Wait(0.1f);
        CameraController view = stage.Mission.cameraController!;
        view.EnableARMode();
        stage.Wait(1);
        view.DisableARMode();
        bool isOfferedThings = false;
        stage.WaitFor(() =>
        {
            // The flag gathers over all polls while the glasses come off. An offer that lasted a
            // single frame would be lost if only the last value were read.
            isOfferedThings |= hero.MayUseThings;
            return !GlassesView.IsOn;
        });
        // The glasses are off, but the hero is still behind the guard, so the world must stay
        // stopped. Both values are compared as a pair, and a failure prints the two together.
        Assert.Equal((false, true), (isOfferedThings, stage.Mission.timeManager.IsPaused));
        stage.WaitFor(() => guard.handActionButton!.Node.IsShown);
    }

    /// <param name="hasKnife">For a raid the player may pack none: then the hero uses his fists.</param>
    [Theory]
    [InlineData(true, true), InlineData(false, true), InlineData(true, false), InlineData(false, false)]
    public void When_something_else_strikes_the_guard_before_him_he_walks_on(bool hasKnife, bool isDeadly)
    {
        if (!hasKnife)
            stage.Player.selectedArmories = [];
        EnemyPatrol guard = stage.Guard(6, left: false);
        guard.isPlayerVisible = hero.IsSneakWalking = true;
        guard.EnableStabButton(StabIndex.FromBehind);
        stage.Wait(0.1f);
        // The world waits in all four rows, but only a hero with a knife takes up the stealth
        // pose. With fists he must be released without ever having been in it.
        Assert.Equal((hasKnife, true), (hero.inStealthAttackPose, stage.Mission.timeManager.IsPaused));
        guard.HitByCufflinkMine(isDeadly ? 10000 : 1, guard.Node.Position, Constants.CUFFLINK_MINE);
        Assert.Equal(isDeadly, guard.isEnemyDied);
        stage.PushStick(JoyStickDirection.Right, 1);
        Assert.False(stage.Mission.timeManager.IsPaused);
        // The guard stood at 6, so a hero who gets beyond 10 has walked past the place where he
        // was held.
        Assert.InRange(stage.Way.X, 10, 40);
    }

    [Theory]
    [InlineData(0.04f)]
    [InlineData(0.2f)]
    public void When_his_victim_dies_of_something_else_the_camera_and_the_hero_are_free_again(float moment)
    {
        EnemyPatrol guard = stage.Guard(6, left: false);
        guard.isPlayerVisible = hero.IsSneakWalking = true;
        guard.EnableStabButton(StabIndex.FromBehind);
        // The tap comes only when the pose is really playing, so the blow starts out of it and has
        // to find its way back from it.
        stage.WaitFor(() => hero.Animator.State == "StealthAttackPose");
        guard.stabButton!.OnClicked();
        stage.Wait(moment);
        // This guards the test itself: at the row's moment the kill must be under way and the
        // victim alive, or the death that follows would interrupt nothing.
        Assert.True(hero.IsKillingQuietly(guard) && !guard.isEnemyDied);
        guard.CheckAndDie(new(10000) { Clip = "DeadByGun" });
        Assert.True(guard.isEnemyDied);

        stage.WaitFor(hero.CanPlayerMoveUsingJoystick);
        // Being able to move is not the end of it. The animator must have reached an idle state as
        // well, or he would walk about in the pose of the blow.
        stage.WaitFor(() => PlayerControl.IsIdle(hero.Animator.State));
        stage.PushStick(JoyStickDirection.Left, 1);
        Assert.InRange(stage.Way.X, -40, -10);
        Assert.False(stage.Mission.cameraController!.IsRoaming());
        // A quiet kill draws the camera close. A view higher than 25 shows that it has gone back
        // to its usual distance.
        Assert.True(stage.Mission.mainDriver!.mainCamera!.View.Size.Y > 25);
    }

    /// <summary>The world waits for the blow, and nothing else can go on before it.</summary>
    [Theory]
    [InlineData(true, "door"), InlineData(true, "text"), InlineData(false, "door"), InlineData(false, "text"), InlineData(true, "text over drums")]
    public void Behind_a_guard_his_blow_is_offered_again_after_something_hid_its_icon(bool hasKnife, string what)
    {
        if (!hasKnife)
            stage.Player.selectedArmories = [];
        EnemyPatrol guard = stage.Guard(5, left: false);
        // The camera is far away, and the guard must not sleep.
        stage.Mission.enemyController.enemiesList.Clear();
        guard.On = guard.isVisible = guard.isPlayerVisible = hero.IsSneakWalking = true;
        guard.EnableStabButton(StabIndex.FromBehind);
        // The same offer appears on different buttons: with a knife the stab, with an empty
        // loadout the fist.
        Clickable icon = hasKnife ? guard.stabButton! : guard.handActionButton!;
        stage.Wait(0.1f);
        Assert.Equal((true, true), (icon.Node.IsShown, stage.Mission.timeManager.IsPaused));

        // The clickable stands for another thing that could be used. It stays when the text has
        // gone and must not take the place of the guard's icon.
        if (what == "text over drums")
            new Node("drums").Add<Clickable>().clickType = ClickableType.kActionShootableProp;
        // The door is a thin wall halfway between the two, so it cuts the hero off from the guard
        // without touching either. In the text rows it stays null, and the next line hides the HUD
        // instead.
        BoxCollider? door = what == "door" ? FieldStage.Block((hero.Node.Place + guard.Node.Place) / 2, new(0.2f, 20)) : null;
        DialogueController.instance!.isHUDActive = door is not null;
        stage.WaitFor(() => !icon.Node.IsShown);
        door?.Node.Destroy();
        // In the door row the HUD was never off and this changes nothing. In the others it ends
        // the text, as the destroyed node ends the door.
        DialogueController.instance.isHUDActive = true;
        stage.WaitFor(() => icon.Node.IsShown);
    }

    /// <summary>The world waits for the blow, and no shot makes it go on.</summary>
    /// <param name="isBeforeGlass">The hero would step back from the pane before he shoots.</param>
    [Theory]
    [InlineData(false), InlineData(true)]
    public void Whoever_taps_on_another_guard_with_an_empty_gun_can_still_walk_away_from_the_one_before_him(bool isBeforeGlass)
    {
        // The pane is between the hero and the guard at -20, on the side to which he would shoot.
        if (isBeforeGlass)
            FieldStage.Block(FieldStage.Site + new Vector2(-5.8f, 5), new(0.2f, 10)).Node.Add<GlassScattering>();
        EnemyPatrol other = stage.Guard(-20), guard = stage.Guard(5, left: false);
        Arm(Constants.GUN, WeaponType.Gun, ammo: 0);
        hero.shootLearned = guard.isPlayerVisible = hero.IsSneakWalking = true;
        guard.EnableStabButton(StabIndex.FromBehind);
        other.enemyBehaviour.SetVisibilityStatusForShootButton(true);
        // The camera must be in its place before ToScreen is asked below, or the tap would land
        // beside the other guard.
        stage.Mission.cameraController!.Snap();
        stage.Wait(0.1f);
        Assert.True(stage.Mission.timeManager.IsPaused);
        hero.OnSingleTap(stage.Mission.mainDriver!.mainCamera!.ToScreen(other.touchCollider.Bounds.Centre));
        stage.Wait(0.8f);
        // After 0.8 seconds no shot is going on and the world still waits. That tells a refused
        // shot from one that had quietly let the world go on.
        Assert.Equal((false, true), (hero.isShooting, stage.Mission.timeManager.IsPaused));
        stage.PushStick(JoyStickDirection.Left, 1);
        Assert.False(stage.Mission.timeManager.IsPaused);
        // The bound is nearer than in the other walks to the left, because in one row the pane
        // stops him: its near face is at -5.7.
        Assert.InRange(stage.Way.X, -40, -4);
    }

    /// <summary>Two guards walk one behind the other, and the hero has a gun in his hand.</summary>
    /// <param name="hasKnife">Otherwise the hero uses his fists.</param>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Behind_a_guard_the_button_offers_his_quiet_kill_although_another_one_comes_into_sight(bool hasKnife)
    {
        // The loadout must be emptied before the gun is put into it by Arm. In this order he ends
        // with a gun and no knife; the other way round he would have nothing.
        if (!hasKnife)
            stage.Player.selectedArmories = [];
        EnemyPatrol guard = stage.Guard(5, left: false), other = stage.Guard(18, left: false);
        Arm(Constants.GUN, WeaponType.Gun);
        hero.shootLearned = guard.isPlayerVisible = hero.IsSneakWalking = true;
        guard.EnableStabButton(StabIndex.FromBehind);
        other.enemyBehaviour.SetVisibilityStatusForShootButton(true);
        // Both a shot at the far guard and a blow at the near one are possible now, and the single
        // button has to choose the blow. The wait therefore looks only at the near guard, who dies
        // by the knife or falls by the fists.
        stage.Mission.singleActionController!.performAction();
        stage.WaitFor(() => guard.isEnemyDied || guard.IsEnemyFallDown);
    }

    /// <summary>The world has stopped for the hero's blow, which is not offered any more.</summary>
    [Theory]
    [InlineData("hides"), InlineData("is hit"), InlineData("burns")]
    public void Whatever_keeps_him_from_striking_from_behind_the_world_goes_on(string what)
    {
        EnemyPatrol guard = stage.Guard(6, left: false);
        guard.isPlayerVisible = hero.IsSneakWalking = true;
        guard.EnableStabButton(StabIndex.FromBehind);
        stage.Wait(0.1f);
        Assert.True(stage.Mission.timeManager.IsPaused);
        // Three ways lead out of the pose: the hero himself goes into hiding, a weak hit makes him
        // stagger, or he catches fire. None of them strikes the guard, so the world has to be
        // released by the hero's change of state.
        if (what == "hides")
            stage.World.Resources.Load<Template>("Prefabs/Ingame_Prefabs/Hider")!.Build(new(FieldStage.Site, 0)).Get<PlayerHider>()!.HandleButtonClick(null);
        else if (what == "is hit")
            hero.CheckAndDie(new(1) { Staggers = true });
        else
            hero.Burning.Begin(1);
        stage.Wait(0.1f);
        Assert.False(stage.Mission.timeManager.IsPaused);
    }

    /// <summary>There the hero is offered a kick, which he need not take.</summary>
    [Fact]
    public void He_walks_away_from_a_guard_who_searches_at_an_edge()
    {
        // The box marks an edge 2 behind the guard, who would fall there if he were kicked.
        FieldStage.Box(FieldStage.Site + new Vector2(12, 0), new(1, 4), Layers.Clinging);
        EnemyPatrol guard = stage.Guard(10, left: false);
        // The camera is far away, and the guard must not sleep.
        stage.Mission.enemyController.enemiesList.Clear();
        guard.On = guard.isVisible = true;
        guard.SetEnemyState(EnemyState.Search);
        // He already looks away from the guard, so the offered kick is the only thing that could
        // hold him back.
        hero.IsFacingRight = false;
        stage.WaitFor(() => guard.kickActionButton!.Node.IsShown);
        stage.PushStick(JoyStickDirection.Left, 1);
        Assert.InRange(stage.Way.X, -40, -10);
    }

    [Fact]
    public void When_somebody_else_begins_a_fight_the_world_no_longer_waits_for_his_blow()
    {
        // The comrade is far off on the other side, so he ends the waiting through the fight that
        // he starts and not by coming near.
        EnemyPatrol guard = stage.Guard(6, left: false), comrade = stage.Guard(-30);
        guard.isPlayerVisible = hero.IsSneakWalking = true;
        guard.EnableStabButton(StabIndex.FromBehind);
        stage.Wait(0.1f);
        Assert.True(stage.Mission.timeManager.IsPaused);
        comrade.IsFacingRight = comrade.playerDetected = true;
        comrade.SetEnemyState(EnemyState.Aware);
        // The call is more than a question: another test makes it and drops the answer, for the
        // sake of what it does to the fight.
        Assert.True(stage.Mission.enemyController.CanEnemiesTargetPlayer());
        // Either the hero is given his turn or the fight is over again. In both cases he is no
        // longer waiting for a blow that nobody offers.
        stage.WaitFor(() => hero.isPlayersTurn || !hero.IsPlayerInCombatMode);
    }

    /// <summary>Two guards come through a door at once. The hero's time runs, and he can do nothing before he is hit.</summary>
    [Fact]
    public void A_kick_under_way_is_not_held_up_when_the_aim_of_a_comrade_is_steady()
    {
        EnemyPatrol guard = stage.Guard(3);
        guard.isPlayerVisible = true;
        guard.KickPlayer(false);
        stage.Wait(0.06f);
        // The hero is bound by the deed Lying from the beginning of the kick, before he is struck.
        // If the kick stopped here, nothing would free him.
        Assert.True(hero.deed is Lying { IsStruck: false });
        // The guard has just come in, and has lost sight of the hero again.
        guard.playerDetected = false;
        guard.HandlePause();
        // HandlePause must leave the kicking guard's animator running, because it is the kick
        // going on that sets IsStruck.
        Assert.True(guard.animator.On);
        stage.WaitFor(() => hero.deed is Lying { IsStruck: true }, 2);
        stage.WaitFor(() => hero.CanDrag);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(0.15f)]
    public void Kicked_by_a_comrade_of_his_victim_the_hero_is_followed_by_the_camera_again(float moment)
    {
        // The comrade stands at -3 and looks right, at the hero's back, while the victim at 6
        // looks away from both.
        EnemyPatrol guard = stage.Guard(6, left: false), comrade = stage.Guard(-3, left: false);
        guard.stabIndex = StabIndex.FromBehind;
        guard.stabButton!.OnClicked();
        stage.Wait(moment);
        Assert.True(hero.IsKillingQuietly(guard));
        comrade.isPlayerVisible = true;
        comrade.KickPlayer(false);
        // There is no wait before this check: the kick must replace the quiet kill within the
        // call.
        Assert.IsType<Lying>(hero.deed);
        stage.WaitFor(() => hero.deed is not Lying && !stage.Mission.cameraController!.IsRoaming());
        stage.WaitFor(() => stage.Mission.mainDriver!.mainCamera!.View.Size.Y > 25);
    }

    /// <summary>The guard strikes back in a clip whose end would have sent the camera back.</summary>
    [Fact]
    public void When_a_big_guard_who_survived_the_knife_burns_to_death_the_hero_can_go_on()
    {
        EnemyPatrol guard = stage.Guard(6, left: false, "OslanSkin1");
        guard.propertiesComponent.lives = 100000;
        guard.stabIndex = StabIndex.FromBehind;
        guard.stabButton!.OnClicked();
        stage.WaitFor(() => hero.deed is Reeling);
        // The burn is ten times his lives, so he dies at once, in the middle of his own
        // counterblow. Camera and world must then be released without the end of his clip.
        guard.ApplyBurn(1000000);
        Assert.True(guard.isEnemyDied);
        stage.WaitFor(() => hero.CanPlayerMoveUsingJoystick() && !stage.Mission.timeManager.IsPaused);
        stage.WaitFor(() => stage.Mission.mainDriver!.mainCamera!.View.Size.Y > 25);
    }

    /// <summary>The hero is free while this guard still turns round. A mine that ticks nearby may be faster.</summary>
    [Theory]
    [InlineData("a mine"), InlineData("a dart"), InlineData("the umbrella"), InlineData("a kick")]
    public void When_a_big_guard_who_survived_the_knife_is_stopped_the_camera_follows_the_hero_again(string what)
    {
        EnemyPatrol guard = stage.Guard(6, left: false, "HadrikEnemy");
        guard.propertiesComponent.lives = 100000;
        guard.stabIndex = StabIndex.FromBehind;
        guard.stabButton!.OnClicked();
        // The guard is now in his answer to the stab, and whatever stops him must also send the
        // camera back.
        stage.WaitFor(() => guard.meleeAttackMode);
        if (what == "a mine")
        {
            // The mine goes off while the hero is still bound. The other things happen further
            // down, only when he is free again.
            stage.Wait(0.6f);
            guard.HitByCufflinkMine(1, guard.Node.Position, Constants.CUFFLINK_MINE);
        }
        stage.WaitFor(() => hero.CanShoot);
        // This proves that each row hits its moment: the mine has already ended the guard's fight,
        // while in the other rows he is still in it when the hero can shoot.
        Assert.Equal(what != "a mine", guard.meleeAttackMode);
        if (what == "a dart")
            guard.InjectedByPoisonDart();
        else if (what == "the umbrella")
            guard.SetStunnedProperties(true);
        else if (what == "a kick")
            guard.FallDown(new(1) { By = HitBy.Kick });
        stage.Wait(0.3f);
        Assert.Equal((false, false), (stage.Mission.cameraController!.IsRoaming(), stage.Mission.timeManager.IsPaused));
        // Someone who has collapsed may not count as having noticed the hero at the same time.
        // Either alone is allowed, as after the kick.
        Assert.False(guard is { isCollapsed: true, playerDetected: true });
    }

    /// <summary>Nothing else would set the hero free, and send the camera back.</summary>
    /// <param name="moment">The blow is on its way, or the guard has felt it.</param>
    [Theory]
    [InlineData(true, 0.4f, "body"), InlineData(true, 1.1f, "body")]
    [InlineData(false, 0.8f, "call"), InlineData(false, 0.3f, "aim")]
    public void A_big_guard_answers_a_blow_from_behind_whatever_happens_around_him(bool hasKnife, float moment, string what)
    {
        // Both guards would sleep out of the picture.
        CameraController view = stage.Mission.cameraController!;
        view.extents = null;
        view.Snap();
        EnemyPatrol guard = stage.Guard(6, left: false, "OslanSkin1"), comrade = stage.Guard(-30, left: false);
        // The guard goes to the front of the list, before his comrade, so that he is the first to
        // be reached when the list is gone through.
        stage.Mission.enemyController.enemiesList.Insert(0, guard);
        guard.propertiesComponent.lives = 100000;
        hero.IsFacingRight = true;
        guard.stabIndex = StabIndex.FromBehind;
        (hasKnife ? guard.stabButton! : guard.handActionButton!).OnClicked();
        // The moments differ because knife and fist do: each is chosen so that the disturbance
        // falls before the counterblow, which is waited for below.
        stage.Wait(moment);
        if (what == "body")
            guard.AlertCurrentEnemy(fromDeadEnemy: true);
        else if (what == "call")
            guard.AlertPlayer();
        else
        {
            comrade.playerDetected = true;
            comrade.SetEnemyState(EnemyState.Aware);
            // The answer is not needed. The call makes the enemies settle who may attack, and that
            // must not take the counterblow from the guard.
            stage.Mission.enemyController.CanEnemiesTargetPlayer();
        }
        stage.WaitFor(() => hero.deed is Reeling);
        stage.WaitFor(() => !guard.meleeAttackMode);
        stage.WaitFor(() => stage.Mission.mainDriver!.mainCamera!.View.Size.Y > 25);
    }

    /// <summary>The hero would stand there until the guard has got up again.</summary>
    [Fact]
    public void A_big_guard_who_is_knocked_down_does_not_hold_the_hero_who_punched_him()
    {
        EnemyPatrol guard = stage.Guard(6, left: false, "OslanSkin1");
        guard.propertiesComponent.lives = 100000;
        guard.stabIndex = StabIndex.FromBehind;
        guard.handActionButton!.OnClicked();
        stage.WaitFor(() => hero.deed is Recovering);
        guard.HitByCufflinkMine(1, guard.Node.Position, Constants.GRENADE);
        // The limit of half a second is the point: the hero must be freed by the guard's fall
        // itself.
        stage.WaitFor(hero.CanPlayerMoveUsingJoystick, 0.5f);
    }

    /// <summary>The mine ends the fight, and the guard, who would be finished off in it, dies of something else.</summary>
    [Fact]
    public void The_world_goes_on_when_a_mine_explodes_beside_a_guard_who_has_just_been_struck_down()
    {
        // The guard would sleep out of the picture.
        CameraController view = stage.Mission.cameraController!;
        view.extents = null;
        view.Snap();
        EnemyPatrol guard = stage.Guard(6);
        guard.FallDown(default);
        // He lies still, so this is the moment in which he could be finished off. Earlier in the
        // fall the mine would interrupt something else.
        stage.WaitFor(() => guard.deed is Floored { IsStill: true });
        guard.HitByCufflinkMine(1, guard.Node.Position, Constants.GRENADE);
        stage.Wait(1);
        // The mine took only one life, so the death comes separately, a second later, when the
        // fight is already over.
        guard.CheckAndDie(new(1000000));
        stage.Wait(1);
        Assert.Equal((false, false), (hero.IsPlayerInCombatMode, stage.Mission.timeManager.IsPaused));
    }

    [Fact]
    public void The_hero_stays_in_the_picture_when_the_camera_was_far_behind_him_before_a_quiet_kill()
    {
        CameraController view = stage.Mission.cameraController!;
        // The field is outside the level.
        view.extents = null;
        view.Snap();
        EnemyPatrol guard = stage.Guard(6, left: false);
        // The camera is put 25 to the left of the hero and 8 below him, and has to catch up during
        // the kill.
        view.Node.Place = hero.Node.Place - new Vector2(25, 8);
        guard.stabIndex = StabIndex.FromBehind;
        guard.stabButton!.OnClicked();
        stage.WaitFor(() => guard.isEnemyDied);
        stage.WaitFor(() =>
        {
            Box seen = stage.Mission.mainDriver!.mainCamera!.View;
            // His distance from the middle is measured in parts of the picture, where 0.5 is its
            // border. In a view 40 wide, 16 from the middle gives 0.4 and passes, while 19 gives
            // 0.475 and fails.
            Vector2 way = Vector2.Abs(hero.Node.Place - seen.Centre) / seen.Size;
            // The check sits inside the polled condition, so he must stay in the picture all the
            // way and not just at the end.
            Assert.True(way is { X: < 0.45f, Y: < 0.45f }, $"{way}");
            return hero.CanPlayerMoveUsingJoystick() && !view.IsRoaming();
        });
    }

    [Fact]
    public void The_picture_does_not_jump_when_the_camera_leaves_a_quiet_kill()
    {
        CameraController view = stage.Mission.cameraController!;
        // The field is outside the level.
        view.extents = null;
        view.Snap();
        EnemyPatrol guard = stage.Guard(6, left: false);
        guard.stabIndex = StabIndex.FromBehind;
        guard.stabButton!.OnClicked();
        stage.WaitFor(() => guard.isEnemyDied);
        float before = Feet();
        stage.WaitFor(() =>
        {
            float now = Feet();
            // The change is taken from one poll to the next, as before is renewed each time. A
            // slow return of the camera may add up to much more than 0.1, but no single step may.
            Assert.InRange(now - before, -0.1f, 0.1f);
            before = now;
            return hero.CanPlayerMoveUsingJoystick() && !view.IsRoaming();
        });

        // How far above the lower edge, as a part of the picture.
        float Feet()
        {
            Box seen = stage.Mission.mainDriver!.mainCamera!.View;
            // With a lower edge at 10, a height of 20 and the hero at 14, this gives 0.2. As a
            // fraction it takes in both the shift and the zoom of the camera.
            return (hero.Node.Place.Y - seen.Min.Y) / seen.Size.Y;
        }
    }

    /// <summary>A kick that was prevented earlier is forgotten.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void From_behind_he_does_what_was_tapped(bool kicks)
    {
        EnemyPatrol guard = stage.Guard(6, left: false);
        // For the stab a kick is begun first and broken off by the idle state, so that a
        // remembered kick would show itself in the next blow.
        if (!kicks)
        {
            guard.kickActionButton!.OnClicked();
            Assert.IsType<Kicking>(hero.deed);
            hero.SetIdleState();
            stage.Wait(0.5f);
        }
        guard.stabIndex = StabIndex.FromBehind;
        (kicks ? guard.kickActionButton : guard.stabButton)!.OnClicked();
        stage.WaitFor(() => guard.IsEnemyFallDown || guard.isEnemyDied);
        // After a kick he is down, and after a stab he must be dead without having counted as
        // fallen. This tells the two blows apart.
        Assert.Equal(kicks, guard.IsEnemyFallDown);
        Assert.True(hero.IsInCloseUp);
    }

    [Theory]
    [InlineData("stab", 8), InlineData("stab", -8), InlineData("shoe knife", 8), InlineData("fist", 8), InlineData("fist from behind", 8)]
    [InlineData("dive", 16), InlineData("dive with the shoe", 16), InlineData("drop", 8), InlineData("drop with the shoe", 8), InlineData("swing up", 2)]
    public void Every_blow_holds_the_timers_until_it_fells_the_guard_and_then_lets_the_hero_go(string blow, float x)
    {
        // He faces the hero from either side: at 8 he looks left, at -8 he looks right. Only for
        // the fist from behind does he turn his back.
        EnemyPatrol guard = stage.Guard(x, left: x > 0 && blow != "fist from behind");
        if (blow.Contains("shoe"))
            Arm(Constants.SHOE_KNIFE, WeaponType.ShoeKnife);
        // The deed decides what becomes of the same stab call. Hovering makes it a dive, Holding a
        // drop from above or a swing up from 6 below the floor, and without either it is a stab on
        // the ground.
        if (blow.StartsWith("dive"))
        {
            Float(new(0, 14));
            hero.Do(new Hovering(hero, default, default));
        }
        else if (blow.StartsWith("drop") || blow == "swing up")
        {
            Float(new(0, blow == "swing up" ? -6 : 14));
            hero.Pretend(hero => new Holding(hero, hero.Node.Position, guard.Node.Position));
        }

        if (blow.StartsWith("fist"))
            hero.StartPunchAttack(guard, blow == "fist" ? 0 : 2);
        else
            hero.StabEnemyWithKnife(guard, blow == "swing up");
        // The world must stop within the call that starts the blow, hence no wait. Between here
        // and its release the blow has to strike.
        Assert.True(stage.Mission.timeManager.IsPaused);
        stage.WaitFor(() => !stage.Mission.timeManager.IsPaused, 2);
        // Whoever keeps his feet kicks the hero at once, who may stand at the edge from which he has just swung himself up.
        stage.WaitFor(() => guard.isEnemyDied || guard.IsEnemyFallDown, 1);
        stage.WaitFor(hero.CanPlayerMoveUsingJoystick, 3);
        // Some rows began 14 above the floor or 6 below it, so this shows that the blow itself has
        // brought him onto it.
        Assert.True(hero.isGrounded && MathF.Abs(stage.Way.Y) < 1, $"he is at {stage.Way}");
        // A blow that changes the gravity must put it back. Otherwise his next leap would take
        // another path.
        Assert.Equal(12, hero.rigidBody.GravityScale);
    }

    [Fact]
    public void In_a_fight_he_shoots_from_a_ladder_and_holds_on()
    {
        EnemyPatrol guard = ShootFromLadder();
        // The helper returns while the shot is still under way, so these are the lives before it
        // strikes.
        int lives = guard.propertiesComponent.lives;
        stage.WaitFor(() => !hero.isShooting);
        Assert.True(guard.propertiesComponent.lives < lives);
        // 12 is the height at which the helper put him; he neither fell nor climbed while he shot.
        Assert.Equal((true, 12), (hero.IsInLadder, MathF.Round(stage.Way.Y)));

        Assert.True(hero.CanShoot);
        ((OnLadder)hero.deed).Push(JoyStickDirection.Up);
        // Once he climbs he needs his hands, so the shot that was possible a moment ago is
        // refused.
        Assert.False(hero.CanShoot);
    }

    [Theory]
    [InlineData(false), InlineData(true)]
    public void A_guard_who_has_noticed_nothing_is_startled_by_a_shot_from_the_floor_as_from_the_pause(bool fromPause)
    {
        Arm(Constants.GUN, WeaponType.Gun);
        if (fromPause)
            stage.LeapToPause();
        // The leap to the pause takes him away from the Site, so the guard is placed 20 ahead of
        // where he is now, which serves both rows.
        EnemyPatrol guard = stage.Guard(stage.Way.X + 20, left: false);
        guard.propertiesComponent.lives = 10000;
        hero.ShootEnemy(guard);
        stage.WaitFor(() => guard.propertiesComponent.lives < 10000);
        // The guard has lives enough to survive, and so his reaction can be seen and not only his
        // death.
        Assert.IsType<Startled>(guard.deed);
    }

    [Fact]
    public void Kept_from_a_shot_on_a_ladder_he_holds_on_and_can_move()
    {
        ShootFromLadder();
        hero.SetLadderIdleState();
        stage.WaitFor(() => !hero.isShooting, 0.3f);
        Assert.True(hero.IsInLadder && hero.CanPlayerMoveUsingJoystick());
    }

    [Fact]
    public void A_shoe_without_blades_does_nothing()
    {
        Arm(Constants.SHOE_KNIFE, WeaponType.ShoeKnife, ammo: 0);
        hero.StabEnemyWithKnife(stage.Guard(8), false);
        // Both flags are read right after the call: with no ammo it must return before it stops
        // the world or marks a guard as stabbed.
        Assert.False(stage.Mission.timeManager.IsPaused || hero.isEnemyStabbed);
    }

    [Theory]
    [InlineData(7, false), InlineData(-7, false), InlineData(7, true)]
    public void Out_of_hiding_he_strikes_even_a_guard_who_has_gone_on(float x, bool goesOn)
    {
        EnemyPatrol guard = stage.Guard(x);
        PlayerHider spot = stage.World.Resources.Load<Template>("Prefabs/Ingame_Prefabs/Hider")!.Build(new(FieldStage.Site, 0)).Get<PlayerHider>()!;
        stage.Wait(0.1f);
        // Hiding may change his depth, so it is noted first. At the end exactly this value must be
        // back, without any tolerance.
        float depth = hero.Node.Position.Z;
        spot.HandleButtonClick(null);
        stage.WaitFor(() => !hero.movingInHide);

        int lives = guard.propertiesComponent.lives;
        hero.StabEnemyWithKnife(guard, false);
        stage.WaitFor(() => !hero.IsPlayerHidden);
        // He has left the hiding place and is on his way when the guard is moved 20 further. The
        // blow must still strike, though its goal has changed since it began.
        if (goesOn)
            guard.Node.Place += new Vector2(20, 0);
        stage.WaitFor(() => guard.propertiesComponent.lives < lives, 1);
        stage.WaitFor(() => !hero.playerInHideAttack);
        Assert.False(spot.playerInside);
        Assert.Equal(depth, hero.Node.Position.Z);
        // He ends up facing the side on which the guard stood, also when that guard was on his
        // left.
        Assert.Equal(x > 0, hero.IsFacingRight);
    }

    [Theory]
    [InlineData("lying"), InlineData("hidden"), InlineData("throw")]
    public void A_blow_that_is_cut_off_lets_the_hero_go_at_once(string blow)
    {
        if (blow == "lying")
            hero.StabEnemy(stage.Guard(3), 1);
        else if (blow == "throw")
            hero.PrepareToThrow(new(900, 400));
        else
            hero.Do(new LeapingOut(hero, stage.Guard(3), new PlayerHider()));
        stage.Wait(0.2f);
        // The animation is sent to idle from outside, so its own later events never come. The hero
        // must then be let go by the change itself, within the tenth of a second below.
        hero.Animator.Fire("GoToIdle");
        stage.WaitFor(() => !hero.isInMeleeAttack && !hero.playerInHideAttack && hero.CanPlayerMoveUsingJoystick(), 0.1f);
    }

    [Theory]
    [InlineData(Constants.KNIFE, WeaponType.Knife), InlineData(Constants.SHOE_KNIFE, WeaponType.ShoeKnife)]
    public void A_kick_out_of_the_roll_after_a_leap_comes_to_an_end(string code, WeaponType weapon)
    {
        Arm(code, weapon);
        stage.Aim(new(40, 82.5f));
        stage.LiftFinger();
        // The roll after the landing is the moment that matters: the attack is started out of it,
        // towards a guard far ahead.
        stage.WaitFor(() => hero.inJumpEndAnim);
        stage.Wait(0.1f);
        hero.AttackEnemyDuringTrajectory(stage.Guard(60));
        stage.WaitFor(hero.CanPlayerMoveUsingJoystick);
    }

    [Theory]
    [InlineData(false), InlineData(true)]
    public void Pressed_against_a_wall_he_strikes_without_passing_through_it(bool left)
    {
        // The wall's near face is at 2, and the hero at 0 has the guard almost on top of him. To
        // find room he could be pushed towards the wall, and the upper bound of 1 keeps him clear
        // of it.
        FieldStage.Block(FieldStage.Site + new Vector2(3, 10), new(2, 20));
        EnemyPatrol guard = stage.Guard(-0.2f, left);
        hero.StabEnemyWithKnife(guard, false);
        stage.WaitFor(hero.CanPlayerMoveUsingJoystick);
        Assert.InRange(stage.Way.X, -5, 1);
    }

    /// <summary>A guard may have driven the hero against a locked door: a blow must not put him behind it.</summary>
    [Theory]
    [InlineData("punch", -0.5f), InlineData("kick", 0.2f), InlineData("quiet kill", -0.5f), InlineData("quiet kick", 0.2f), InlineData("stab", 0.2f)]
    public void To_strike_he_does_not_step_back_through_the_wall_behind_him(string blow, float x)
    {
        // The face of this wall is at -1.1, and the allowed range begins at -1. He must therefore
        // strike nearly from where he stands.
        FieldStage.Block(FieldStage.Site + new Vector2(-1.6f, 10), new(1, 20));
        EnemyPatrol guard = stage.Guard(x, left: blow is "kick" or "stab", "OslanSkin1");
        hero.IsFacingRight = true;
        if (blow == "punch")
            hero.StartPunchAttack(guard, StabIndex.FromBehind);
        else if (blow == "kick")
            hero.KickEnemy(guard, StabIndex.None, stealth: false);
        else if (blow == "stab")
            hero.StabEnemy(guard, StabIndex.OnFloor);
        else
            guard.CloseUp.Begin(hero, stage.Mission.cameraController!, isKick: blow == "quiet kick");
        Assert.True(hero.deed is Blow);
        // His place is checked at each poll, since a hero who slipped through the wall and came
        // back would look right at the end. The same check after a further 0.2 covers what follows
        // the blow.
        stage.WaitFor(() =>
        {
            Assert.InRange(stage.Way.X, -1, 20);
            return hero.deed is not Blow;
        }, 8);
        stage.Wait(0.2f);
        Assert.InRange(stage.Way.X, -1, 20);
    }

    [Theory]
    [InlineData(6), InlineData(9)]
    public void Rolling_on_after_a_long_leap_he_knocks_a_guard_over_before_they_meet(float ahead)
    {
        stage.Aim(new(40, 82.5f));
        stage.LiftFinger();
        stage.WaitFor(() => hero.inJumpEndAnim);
        EnemyPatrol guard = stage.Guard(stage.Way.X + ahead);
        // The smallest distance is kept, and the largest float as its start lets the first poll
        // set it. With the guard at 30, a hero at 24 and then at 27 gives 6 and then 3.
        float place = guard.Node.Place.X, gap = float.MaxValue;
        stage.WaitFor(() =>
        {
            gap = MathF.Min(gap, place - hero.Node.Place.X);
            return guard.IsEnemyFallDown;
        }, 1);
        // At least 2 means that the guard falls before their bodies meet, and at most 5 that he is
        // not struck from afar.
        Assert.InRange(gap, 2, 5);
    }

    [Fact]
    public void A_guard_who_never_strikes_back_does_not_keep_the_hero_waiting_for_his_turn()
    {
        EnemyPatrol guard = stage.Guard(15);
        // With his update off he never makes his move, so the fight must end without waiting for
        // it.
        guard.updateDisabled = true;
        hero.StartDash(Vector2.UnitX, FieldStage.Site + new Vector2(25, 0.5f));
        stage.WaitFor(() => guard.IsEnemyFallDown);
        stage.WaitFor(() => hero is { IsPlayerInCombatMode: false, isDashing: false });
    }

    [Fact]
    public void An_icon_for_a_gun_that_he_has_put_away_does_not_bind_him()
    {
        // He holds a knife, not a gun. The refused shot must leave no trace that would keep him
        // from walking.
        hero.ShootEnemy(stage.Guard(20));
        Assert.True(hero.CanPlayerMoveUsingJoystick());
    }

    [Fact]
    public void A_dash_knocks_a_standing_guard_down_once_and_passes_one_who_lies()
    {
        EnemyPatrol guard = stage.Guard(15);
        int lives = guard.propertiesComponent.lives;
        hero.StartDash(Vector2.UnitX, FieldStage.Site + new Vector2(25, 0.5f));
        stage.WaitFor(() => guard.IsEnemyFallDown);
        int left = guard.propertiesComponent.lives;
        // He must have lost something and still be alive, or the second dash would have nobody to
        // spare.
        Assert.InRange(left, 1, lives - 1);
        stage.WaitFor(() => !hero.isDashing && hero.CanPlayerMoveUsingJoystick());

        // The goal is 10 behind him, so the dash leads right over him while he lies. His lives
        // must stay as the first dash left them.
        hero.StartDash(Vector2.UnitX, guard.Node.Place + new Vector2(10, 0.5f));
        stage.WaitFor(() => !hero.isDashing);
        Assert.Equal(left, guard.propertiesComponent.lives);
    }

    [Theory]
    [InlineData("dogs", true), InlineData("RoboticDog", false)]
    public void A_dash_with_the_blade_in_his_shoe_kills_a_dog_but_no_machine(string template, bool dies)
    {
        Arm(Constants.SHOE_KNIFE, WeaponType.ShoeKnife);
        EnemyPatrol dog = stage.Guard(15, template: template);
        int lives = dog.propertiesComponent.lives;
        hero.StartDash(Vector2.UnitX, FieldStage.Site + new Vector2(25, 0.5f));
        stage.WaitFor(() => dog.propertiesComponent.lives < lives);
        Assert.Equal(dies, dog.isEnemyDied);
    }

    [Theory]
    [InlineData(null, false), InlineData("o59 o88", false), InlineData("", true), InlineData("o88", false)]
    public void Fists_are_for_those_who_have_no_knife_and_nothing_else_left(string? loadout, bool fists)
    {
        GameSessionHandler player = GameManager.Instance.gameSessionHandler;
        // Null and empty mean different things here: without a loadout there are no fists, with an
        // empty one there are.
        player.selectedArmories = loadout is null ? null! : [];
        // Null gives no turn of the loop, which matters because Give needs a list. Dropping empty
        // entries does the same for the empty string, which would otherwise be split into one
        // empty code.
        foreach (string code in loadout?.Split(' ', StringSplitOptions.RemoveEmptyEntries) ?? [])
            Give(code, 3);
        Assert.Equal(fists, hero.CanShowHandAction(Constants.GUN));
        if (loadout != "o88")
            return;
        // Only the last row comes here: the weapon stays in the loadout, and its lack of ammo
        // alone is enough to bring the fists back.
        GameManager.Instance.owDataHolder.GetArmory(Constants.GUN)!.ammoCount = 0;
        Assert.True(hero.CanShowHandAction(Constants.GUN));
    }

    /// <summary>The guard at whom the hero aims.</summary>
    private EnemyPatrol ShootFromLadder()
    {
        EnemyPatrol guard = stage.Guard(16);
        Arm(Constants.GUN, WeaponType.Gun);
        hero.IsInLadder = true;
        // No ladder is built. The flag above and this lift of 12 are all that puts him on one, and
        // the callers check that he is still there.
        hero.Node.Place += new Vector2(0, 12);
        guard.playerDetected = hero.inCombatMode = hero.shootLearned = true;
        stage.Mission.cameraController!.Snap();
        stage.Wait(0.1f);
        Vector2 finger = stage.Mission.mainDriver!.mainCamera!.ToScreen(guard.bounds.Centre);
        // A tap is a touch that goes down and up at one point with a short wait between, so that
        // the game sees both in different frames.
        stage.World.Touches.Down(1, finger);
        stage.Wait(0.04f);
        stage.World.Touches.Up(1, finger);
        // It returns as soon as the shot has begun and not when it has struck, and its callers
        // depend on that to read the lives or to break the shot off.
        stage.WaitFor(() => hero.isShooting, 0.3f);
        return guard;
    }

    /// <summary>
    /// Puts the weapon into the loadout through Give and then into the hero's hand. A missing list
    /// is created, but an existing one is kept, so weapons given before stay in it.
    /// </summary>
    private void Arm(string code, WeaponType type, int ammo = 5)
    {
        GameManager.Instance.gameSessionHandler.selectedArmories ??= [];
        Give(code, ammo);
        (hero.selectedWeapon, hero.weaponType) = (code, type);
    }

    /// <summary>
    /// Sets the ammo of the weapon and puts it into the loadout, which must not be null by now. An
    /// entry with the same code is taken out first, so arming him twice with the knife leaves one
    /// knife.
    /// </summary>
    private static void Give(string code, int ammo)
    {
        ArmoryModel weapon = GameManager.Instance.owDataHolder.GetArmory(code)!;
        (weapon.ammoCount, weapon.usedAmmoCount) = (ammo, 0);
        List<ArmoryModel> loadout = GameManager.Instance.gameSessionHandler.selectedArmories!;
        loadout.RemoveAll(other => other.objectCode == code);
        loadout.Add(weapon);
    }

    /// <summary>
    /// Holds the hero at a place counted from the Site. The axes are frozen first, so he does not
    /// fall while the short wait lets the move take effect. They stay frozen until the caller or
    /// the blow sets them free.
    /// </summary>
    private void Float(Vector2 way)
    {
        hero.rigidBody.Frozen = Axes.All;
        hero.rigidBody.MoveTo(FieldStage.Site + way);
        stage.Wait(0.02f);
    }
}
