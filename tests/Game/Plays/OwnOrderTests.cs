using Velbrand.Bots;

namespace Velbrand.Tests;

/// <summary>Players who do things earlier or later than a level expects, or not at all.</summary>
public sealed class OwnOrderTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("velbrand").FullName;

    /// <summary>Chapter 1: while the lesson shows an arc, the hero can do nothing but leap along it.</summary>
    [Theory]
    [InlineData(1, 0, "pushes on towards the edge")]
    [InlineData(0, 1, "only has a finger on the stick")]
    public void Whoever_holds_the_stick_when_he_is_to_leap_gets_over_the_first_hole(float x, float y, string what)
    {
        using var game = new PlayedGame(BuiltContent.All, folder, 1);
        SkilledPlayer player = GoToFirstLeap(game);
        Push(game, x, y, static () => DialogueController.instance is { showingControls: false }, what);
        player.Jump(147, 158, 40);
        Assert.Equal(40, game.Hero.Node.Place.Y, 0.5f);
    }

    /// <summary>He has aimed beside the arc until it let him go where he wants.</summary>
    [Fact]
    public void Whoever_falls_into_the_first_hole_is_taught_again_when_he_is_back_up()
    {
        using var game = new PlayedGame(BuiltContent.All, folder, 1);
        SkilledPlayer player = GoToFirstLeap(game);
        for (int tries = 0; tries < 3; tries++)
        {
            Drag(game, -60, 80);
            game.Wait(0.5f);
        }
        Push(game, 1, 0, () => game.Hero is { IsGrounded: true, Node.Place.Y: < 20 }, "falls");
        Push(game, -1, 0, () => game.Hero.Node.Place.X < 122, "turns back");
        player.Climb(98, 40);
        Push(game, 1, 0, static () => DialogueController.instance!.displaying, "is told again");
        game.Until(static () => DialogueController.instance!.showingControls, 20, "sees the hand again");
    }

    [Fact]
    public void Whoever_pushes_the_stick_in_vain_under_the_arc_is_shown_again_how_to_leap_and_no_stick()
    {
        using var game = new PlayedGame(BuiltContent.All, folder, 1);
        GoToFirstLeap(game);
        DialogueController hints = DialogueController.instance!;
        game.Until(() => !hints.showingControls, 10, "sees the arc");
        for (double end = game.Now + 60; !hints.showingControls && game.Now < end; game.Wait(1))
        {
            double enough = game.Now + 1;
            Push(game, 1, 0, () => game.Now > enough, "pushes the stick");
        }
        Assert.True(hints.showingControls);
        Assert.False(hints.movementControl!.Active);
    }

    /// <summary>Chapter 1: whatever the place from which he is to leap, he is not kept there.</summary>
    [Fact]
    public void Whoever_cannot_follow_the_arc_may_go_where_he_wants_after_three_tries()
    {
        using var game = new PlayedGame(BuiltContent.All, folder, 1);
        GoToFirstLeap(game);
        game.Until(() => game.Hero.JumpArc.Binds, 10, "sees the arc");
        for (int tries = 0; tries < 3; tries++)
        {
            Assert.True(game.Hero.JumpArc.Binds);
            Drag(game, -60, 80);
            game.Wait(0.5f);
        }
        Push(game, -1, 0, () => game.Hero.Node.Place.X < 110, "goes back");
    }

    /// <summary>Chapter 1: the hand drags farther than the arc of the first leap needs.</summary>
    [Theory]
    [InlineData(0.2f)]
    [InlineData(0.4f)]
    [InlineData(1.2f)]
    public void Whoever_drags_as_the_hand_has_shown_him_gets_over_the_first_hole_at_any_speed(float seconds)
    {
        using var game = new PlayedGame(BuiltContent.All, folder, 1);
        GoToFirstLeap(game);
        GestureHint shown = DialogueController.instance!.jumpControl!.Get<GestureHint>()!;
        (Vector2 start, Vector2 way) = (shown.Node.Area!.ScreenMiddle, shown.way * game.World.Screen.Scale);
        game.Until(() => game.Hero.JumpArc.Binds, 10, "sees the arc");
        var hand = new Hand(game, 8);
        hand.Down(start);
        double began = game.Now;
        game.Until(() =>
        {
            float part = MathF.Min((float)(game.Now - began) / seconds, 1);
            hand.Move(start + way * part);
            return part == 1;
        }, 5, "drags");
        game.Frame();
        hand.Up();
        game.Until(() => game.Hero.Node.Place is { X: > 146, Y: > 39 and < 41 }, 5, "has leapt over the hole");
    }

    /// <summary>Chapter 1: where the hero is to leap over his first opponent, an arc forbids any other leap.</summary>
    [Fact]
    public void Whoever_is_on_a_ladder_when_the_first_guard_finds_him_can_leap_off()
    {
        using PlayedGame game = OpenBeforeFirstFight(240);
        PlayerControl hero = game.Hero;
        Push(game, 0, 1, () => hero.Node.Place.Y > 110, "climbs");
        game.Mission.enemyController.CheckAndAlertAllEnemiesInTheCurrentFloor(game.Mission.cameraController!.roomFollow!.Node);
        game.Until(() => Lessons.IsFirstLeap && !game.Mission.inputController.MovementEnabled, 60, "is told to leap");
        game.Until(() => game.Mission.inputController.MovementEnabled, 60, "may leap");
        Assert.True(hero.IsInLadder);

        Drag(game, -50, -20);
        game.Until(() => !hero.IsInLadder, 5, "leaps off");
    }

    /// <summary>Chapter 1: the text still asks for a leap along the arc when the hero may leap as the player likes.</summary>
    [Fact]
    public void Whoever_aims_beside_the_arc_of_the_first_fight_goes_on_seeing_it_until_he_leaps()
    {
        using PlayedGame game = OpenBeforeFirstFight(240);
        game.Mission.enemyController.CheckAndAlertAllEnemiesInTheCurrentFloor(game.Mission.cameraController!.roomFollow!.Node);
        game.Until(() => game.Hero.JumpArc.Binds, 60, "sees the arc");
        for (int tries = 0; tries < 3; tries++)
        {
            Assert.True(game.Hero.JumpArc.Binds);
            Drag(game, -60, 80);
            game.Wait(0.5f);
        }
        Assert.Single(game.World.FindAll<CurveRenderer>());
        Drag(game, -60, 80);
        game.Until(static () => !Lessons.IsFirstLeap, 10, "has learned it");
        Assert.Empty(game.World.FindAll<CurveRenderer>());
    }

    /// <summary>Chapter 1: the guard gets up and finds the hero in mid-air, where he can only dash.</summary>
    [Fact]
    public void Whoever_leaps_down_on_the_first_opponent_and_away_again_goes_on_from_the_pause_in_mid_air()
    {
        using PlayedGame game = OpenBeforeFirstFight(225);
        PlayerControl hero = game.Hero;
        Drag(game, -14, 88);
        game.Until(() => hero is { IsPlayerInCombatMode: true, isPlayersTurn: true, IsJumping: false }, 10, "has knocked the guard down");
        Drag(game, 60, 70);
        game.Until(() => hero.isPaused, 5, "leaps away");
        game.Until(() => Lessons.IsFirstLeap && !game.Mission.inputController.MovementEnabled, 60, "is told to leap");
        game.Until(() => game.Mission.inputController.MovementEnabled, 60, "may leap");
        game.Wait(1);

        Drag(game, -100, -60);
        game.Until(() => hero.IsGrounded, 5, "comes down");
        game.Until(static () => !Lessons.IsFirstLeap, 10, "has learned it");
    }

    /// <summary>Chapter 1: a guard who is looking for the hero comes to him while he is to choose the shoe knife.</summary>
    [Fact]
    public void Whoever_strikes_the_guard_of_the_shoe_knifes_lesson_with_another_weapon_can_walk_on()
    {
        using var game = new PlayedGame(BuiltContent.All, folder, 1);
        LevelTable level = game.World.Resources.Load<LevelTable>("Level1")!;
        game.Open(level);
        new Walkthrough(game, level, "quiet").Skip("16", new(404, 70));
        EnemyPatrol guard = game.Mission.enemyController.enemiesList.Find(static guard => guard.id == 5)!;
        guard.Node.Position = guard.Node.Position with { X = 416 };
        Push(game, 1, 0, static () => DialogueController.instance is { displaying: true, currentDialogueIndex: Lessons.ShoeKnife }, "is told about the shoe knife");
        game.Until(() => game.Hero.Taught.TakesShoeKnife, 20, "may choose it");
        guard.IsFacingRight = false;
        game.Until(() => game.Hero is { IsPlayerInCombatMode: true, isPlayersTurn: true }, 20, "is found");
        var hand = new Hand(game, 8);
        for (double end = game.Now + 20; !guard.isEnemyDied && game.Now < end; game.Wait(1))
            hand.Tap(game.Mission.mainDriver!.allInOneButton.Node.Area!);
        Assert.True(guard.isEnemyDied);
        game.Until(() => game.Mission.inputController.MovementEnabled, 10, "can walk on");
    }

    /// <summary>Chapter 1: the text that asks for the pistol comes half a second after the dash.</summary>
    [Fact]
    public void Whoever_draws_his_pistol_in_the_first_fight_before_he_is_told_to_can_leap_on()
    {
        using var game = new PlayedGame(BuiltContent.All, folder, 1);
        LevelTable level = game.World.Resources.Load<LevelTable>("Level1")!;
        game.Open(level);
        var player = new SkilledPlayer(game);
        player.Listen();
        PlayerControl hero = game.Hero;
        hero.HasJumpBoots = true;
        new Walkthrough(game, level, "quiet").Skip("9", new(300, 70));
        player.Walk(270);
        for (int texts = 2; texts > 0; texts--)
        {
            game.Wait(1);
            player.Listen();
        }
        hero.rigidBody.MoveTo(new(155, 100.2f));
        game.Wait(0.5f);
        var hand = new Hand(game, 8);
        Drag(game, 50, 80);
        game.Until(() => hero is { IsPlayerInCombatMode: true, IsGrounded: true, CanDrag: true }, 10, "is noticed where he lands");
        Drag(game, 50, 80);
        game.Until(() => Lessons.IsFirstLeap && !game.Mission.inputController.MovementEnabled, 60, "is told to leap");
        game.Until(() => game.Mission.inputController.MovementEnabled, 60, "may leap");

        Drag(game, 60, -40);
        game.Wait(0.15f);
        hand.Tap(Array.Find(game.Mission.mainDriver!.weaponSelectionScript!.weaponSlots,
            static slot => slot.Node.IsShown && slot.Node.GetBelow<WeaponItem>(hidden: true)?.objectCode == Constants.GUN)!);
        Assert.Equal(WeaponType.Gun, hero.weaponType);
        game.Wait(3);
        Drag(game, -40, 60);
        game.Until(() => hero.IsJumping, 5, "leaps on");
    }

    /// <summary>Chapter 1, played again with other weapons: the grenade explodes when he is already to stand still and shoot.</summary>
    [Fact]
    public void Whoever_has_thrown_a_grenade_at_the_guard_whom_he_is_to_shoot_can_walk_on()
    {
        using var game = new PlayedGame(BuiltContent.All, folder, 1);
        game.Open(game.World.Resources.Load<LevelTable>("Level1")!);
        new SkilledPlayer(game).Listen();
        game.Hero.rigidBody.MoveTo(new(259, 100.2f));
        GameSessionHandler owner = GameManager.Instance.gameSessionHandler;
        owner.gameSession!.armoryData.UnlockArmory(Constants.GRENADE);
        ArmoryModel grenades = owner.gameSession.armoryData.GetArmory(Constants.GRENADE)!;
        grenades.ammoCount = 1;
        owner.selectedArmories.Add(grenades);
        WeaponSlide weapons = game.Mission.mainDriver!.weaponSelectionScript!;
        weapons.RepopulateWeaponSlide();
        weapons.EquipWeapon(Constants.GRENADE);
        game.Wait(1.5f);
        EnemyPatrol guard = game.Mission.enemyController.enemiesList.Find(static guard => guard.id == 4)!;
        new Hand(game, 8).Tap(game.Mission.mainDriver.mainCamera!.ToScreen(guard.Node.Place + new Vector2(-3, 4)));
        game.Wait(1.2f);
        Push(game, 1, 0, static () => Lessons.IsShotLesson, "is told to shoot");
        Assert.False(guard.isEnemyDied);
        game.Until(() => guard.isEnemyDied, 5, "has hit the guard");
        game.Until(() => game.Mission.inputController.MovementEnabled, 10, "can walk on");
    }

    /// <summary>
    /// Chapter 2: a fight has led the hero past the lesson about the glasses, and the camera was explained to him as a target. A wide window shows
    /// it where the lesson begins when he comes back.
    /// </summary>
    [Fact]
    public void Whoever_shoots_the_camera_that_he_is_to_hack_is_not_kept_in_the_lesson()
    {
        using var game = new PlayedGame(BuiltContent.All, folder, 1);
        game.Open(game.World.Resources.Load<LevelTable>("Level2")!);
        game.World.Screen.Size = new(2400, 1080);
        var player = new SkilledPlayer(game);
        player.Listen();
        CCCameraController camera = game.World.FindAll<CCCameraController>().Find(static one => one.tutorialCam)!;
        game.Hero.rigidBody.MoveTo(new(314, 40.2f));
        game.Wait(1);
        camera.StartCamShootTutorial();
        player.Listen();
        Push(game, -1, 0, () => game.Mission.arTutorialEnabled, "comes to the lesson");

        var hand = new Hand(game, 8);
        hand.Tap(game.Mission.mainDriver!.mainCamera!.ToScreen(camera.shootIcon!.Node.Place));
        game.Until(() => camera.isCameraDead, 5, "shoots the camera");
        game.Wait(2);
        hand.Tap(game.Mission.mainDriver.arButton.Node.Area!);
        game.Wait(2);
        hand.Tap(game.Mission.mainDriver.arButton.Node.Area!);
        game.Wait(2);
        Push(game, 1, 0, () => game.Hero.Node.Place.X > 310, "walks on");
        Assert.True(game.Mission.mainDriver.exitButton is { Interactable: true, Node.IsShown: true });
    }

    /// <summary>Chapter 2: the guard whom the camera has called falls while the hero is to put on his glasses, and the talk about that takes the screen.</summary>
    [Fact]
    public void Whoever_is_told_something_else_in_the_lesson_about_the_glasses_can_finish_it()
    {
        using var game = new PlayedGame(BuiltContent.All, folder, 1);
        game.Open(game.World.Resources.Load<LevelTable>("Level2")!);
        new SkilledPlayer(game).Listen();
        game.Hero.rigidBody.MoveTo(new(308, 40.2f));
        game.Wait(1);
        Push(game, -1, 0, () => game.Mission.arTutorialEnabled, "comes to the lesson");
        game.Wait(3);
        CCCameraController camera = game.World.FindAll<CCCameraController>().Find(static one => one.tutorialCam)!;
        camera.StartCamShootTutorial();
        game.Until(() => game.Mission.mainDriver!.exitButton is { Node.IsShown: false }, 5, "listens");
        game.Until(() => game.Mission.mainDriver!.exitButton is { Node.IsShown: true }, 30, "has the buttons again");

        var hand = new Hand(game, 8);
        hand.Tap(game.Mission.mainDriver!.arButton.Node.Area!);
        game.Until(() => camera.hackIcon is { Node.IsShown: true }, 5, "sees the camera through the glasses");
        hand.Tap(game.Mission.mainDriver.mainCamera!.ToScreen(camera.hackIcon!.Node.Place));
        game.Until(() => game.Mission is { arTutorialEnabled: false, inputController.MovementEnabled: true }, 30, "has hacked it");
    }

    /// <summary>Chapter 3: behind the next door the hero says something else, which cuts off the talk about the computer.</summary>
    [Fact]
    public void Whoever_walks_on_at_once_after_the_hack_has_searched_the_laboratory()
    {
        using var game = new PlayedGame(BuiltContent.All, folder, 1);
        LevelTable level = game.World.Resources.Load<LevelTable>("Level3")!;
        game.Open(level);
        new Walkthrough(game, level, "quiet", isAlone: true).Skip("37", new(426, 10));
        Objective search = Array.Find(game.Mission.objectiveController.levelObjectives!, static asked => asked.objectiveType == ObjectiveType.kSearchLab)!;
        var player = new SkilledPlayer(game);
        player.Use(429.3f, ClickableType.kActionHackSystem);
        game.Until(() => game.World.Find("pc_lab")!.GetBelow<SecurityRoom>()!.isHacked, 30, "hacks the computer");
        game.Until(() => game.Hero.CanPlayerMoveUsingJoystick() && game.Mission.inputController.MovementEnabled, 10, "can walk on");
        player.Walk(470);
        game.Wait(20);
        Assert.Equal(1, search.completedCount);
    }

    /// <summary>Chapter 5: the invisible wall behind the glass has to fall with the boss.</summary>
    [Fact]
    public void Whoever_shoots_the_pane_before_the_boss_comes_gets_out_after_the_fight()
    {
        using var game = new PlayedGame(BuiltContent.All, folder, 1);
        LevelTable level = game.World.Resources.Load<LevelTable>("Level5")!;
        game.Open(level);
        GlassScattering pane = game.World.Find("pane_boss")!.GetBelow<GlassScattering>()!;
        var way = new Walkthrough(game, level, "quiet", isAlone: true);
        // In a wide window the pane is in the picture before the boss comes.
        game.World.Screen.Size = new(2560, 1080);
        way.Skip("39", new(127, 190));
        var hand = new Hand(game, 7);
        game.Mission.mainDriver!.weaponSelectionScript!.EquipWeapon(Constants.GUN);
        hand.Tap(game.Mission.mainDriver.mainCamera!.ToScreen(pane.Node.Place + new Vector2(0, 14)));
        game.Until(() => pane.glassBroken, 5, "shoots the pane");
        way.Play();
        Assert.Empty(game.Faults);
    }

    /// <summary>Chapter 4 lowers a crate when the hero comes, and chapter 5 shows where the professor is.</summary>
    [Theory]
    [InlineData("Level4", 671, 685, 40, "crate")]
    [InlineData("Level3", 416, 431, 10, "checkpoint")]
    [InlineData("Level5", 168, 148, 130, "professor")]
    public void Whoever_leaps_high_through_a_room_misses_nothing_that_waits_there(string name, float from, float to, float floor, string what)
    {
        using PlayedGame game = OpenAlone(name);
        var player = new SkilledPlayer(game);
        game.Hero.rigidBody.MoveTo(new(from, floor + 0.2f));
        game.Wait(1);
        player.Jump(to - 3, to + 3, floor);
        game.Until(() => what switch
        {
            "crate" => game.World.FindAll<MovingBox>().Exists(static crate => crate.isActive),
            "checkpoint" => game.Mission.currentCheckPoint is { finished: true },
            _ => Array.Exists(game.Mission.objectiveController.levelObjectives!,
                static asked => asked is { objectiveType: ObjectiveType.kLocateTheProfessor2, completedCount: 1 }),
        }, 30, $"meets the {what}");
    }

    /// <summary>Chapter 6: the guard at the gate has the pass, and the hero need not go near his body.</summary>
    [Fact]
    public void Whoever_shoots_the_guard_with_the_pass_from_afar_has_it()
    {
        using var game = new PlayedGame(BuiltContent.All, folder, 1);
        game.Open(game.World.Resources.Load<LevelTable>("Level6")!);
        new SkilledPlayer(game).Listen();
        EnemyPatrol guard = game.Mission.enemyController.enemiesList.Find(static one => one.id == 4)!;
        Objective pass = Array.Find(game.Mission.objectiveController.levelObjectives!, static asked => asked.objectiveType == ObjectiveType.kInfiltrateMordecastHQ)!;
        game.Hero.rigidBody.MoveTo(new(190, 10.2f));
        game.Wait(1);
        game.Mission.mainDriver!.weaponSelectionScript!.EquipWeapon(Constants.GUN);
        for (int shots = 0; !guard.isEnemyDied && shots < 20; shots++)
        {
            new Hand(game, 7).Tap(game.Mission.mainDriver.mainCamera!.ToScreen(guard.Node.Place + new Vector2(0, 4)));
            game.Wait(1.5f);
        }
        Assert.True(guard.isEnemyDied);
        game.Wait(3);
        Assert.Equal(1, pass.completedCount);
    }

    /// <summary>The road behind the gate of chapter 4 is where the mission ends.</summary>
    [Fact]
    public void Nobody_leaps_over_the_gate_that_the_last_computer_opens()
    {
        using PlayedGame game = OpenAlone("Level4");
        Assert.Throws<StuckException>(() => new SkilledPlayer(game).Jump(24, 40, 10));
        Assert.False(game.Mission.missionCompleted);
    }

    /// <summary>From the balcony of chapter 8 the hero can leap into the ravine, and in chapter 7 to where the lift table would carry him.</summary>
    [Theory]
    [InlineData("Level8", 690, 70, 712)]
    [InlineData("Level7_2", 282, 100, 300)]
    public void Nobody_leaps_past_a_computer_that_opens_the_way(string name, float from, float floor, float to)
    {
        using PlayedGame game = OpenAlone(name);
        game.Hero.rigidBody.MoveTo(new(from, floor + 0.2f));
        game.Wait(1);
        Assert.Throws<StuckException>(() => new SkilledPlayer(game).Walk(to, seconds: 10));
    }

    /// <summary>Chapter 9: below the organ a door is locked that only the last computer opens.</summary>
    [Fact]
    public void Whoever_falls_into_the_great_pipe_too_early_comes_up_again()
    {
        using PlayedGame game = OpenAlone("Level9");
        game.Hero.rigidBody.MoveTo(new(320, 160.2f));
        game.Wait(1);
        new SkilledPlayer(game).Walk(341);
        game.Until(() => game.Hero.Node.Place.Y < 100, 10, "falls");
        game.Until(() => game.Hero.Node.Place.Y > 150, 30, "comes up again");
    }

    /// <summary>Chapter 9: a collectible lies on the gallery before the organ. From the nave below, no way leads up again before the church blows up.</summary>
    [Fact]
    public void Whoever_takes_the_collectible_on_the_gallery_neither_walks_nor_leaps_down_into_the_nave()
    {
        using PlayedGame game = OpenAlone("Level9");
        game.Hero.rigidBody.MoveTo(new(244, 160.2f));
        game.Wait(1);
        WalkOn();
        new SkilledPlayer(game).Dash(-20, 55);
        game.Wait(2);
        WalkOn();
        Assert.Equal(160, game.Hero.Node.Place.Y, 0.5f);

        void WalkOn()
        {
            double enough = game.Now + 4;
            Push(game, -1, 0, () => game.Now > enough, "walks on");
        }
    }

    /// <summary>Chapter 9: only the professor knows the word, and the next computer blows up the church above him.</summary>
    [Theory]
    [InlineData(150, 40, 90, "leaps")]
    [InlineData(160, 70, 0, "dashes")]
    public void Whoever_leaps_or_dashes_past_the_professor_goes_back_to_him(float from, float x, float y, string what)
    {
        using PlayedGame game = OpenAlone("Level9");
        game.Hero.rigidBody.MoveTo(new(from, 10.2f));
        game.Wait(1);
        Drag(game, x, y);
        game.Until(() => game.Hero.Node.Place.X > 175, 3, what);
        NarrativeEnemyBehaviour professor = game.World.FindFirst<NarrativeEnemyBehaviour>()!;
        game.Until(() => professor.isDead, 60, "hears the professor");
    }

    /// <summary>Whoever dashes on while a guard fights him gets out of the cell, and nothing takes him back.</summary>
    [Fact]
    public void Whoever_has_fled_past_the_professor_cannot_blow_up_the_church_before_he_has_heard_him()
    {
        using PlayedGame game = OpenAlone("Level9");
        game.Mission.objectiveController.UpdateObjective(ObjectiveType.kDisableServers);
        game.Hero.rigidBody.MoveTo(new(230, 10.2f));
        // By then the hint about that objective has gone.
        game.Wait(15);
        var player = new SkilledPlayer(game);
        player.Use(247, ClickableType.kActionHackSystem);
        game.Until(() => new MenuPlayer(game).Read("dalmerHint") == "• FIND THE PROFESSOR.", 2, "is told what to do first");
        player.Rescue();
        player.Hack(252);
        game.Until(() => game.Mission.mainDriver!.isSelfDestructionMode, 5, "has to flee");
    }

    /// <summary>He may have died right after the leap. Nobody takes him across the whole room then.</summary>
    [Fact]
    public void Whoever_comes_to_the_professor_a_second_time_walks_there_himself()
    {
        using PlayedGame game = OpenAlone("Level9");
        foreach (Vector2 place in (Vector2[])[new(170, 30), new(100, 10.2f), new(145, 10.2f)])
        {
            game.Hero.rigidBody.MoveTo(place);
            game.Wait(0.2f);
        }
        game.Wait(2);
        Assert.Equal(145, game.Hero.Node.Place.X, 0.5f);
    }

    /// <summary>Chapter 1: the hero stands behind his first opponent, who has not noticed him.</summary>
    private PlayedGame OpenBeforeFirstFight(float x)
    {
        var game = new PlayedGame(BuiltContent.All, folder, 1);
        game.Open(game.World.Resources.Load<LevelTable>("Level1")!);
        new SkilledPlayer(game).Listen();
        game.Hero.HasJumpBoots = true;
        game.Hero.rigidBody.MoveTo(new(x, 100.2f));
        game.Wait(0.5f);
        return game;
    }

    private PlayedGame OpenAlone(string level)
    {
        var game = new PlayedGame(BuiltContent.All, folder, 1);
        game.Open(game.World.Resources.Load<LevelTable>(level)!);
        foreach (EnemyPatrol guard in game.Mission.enemyController.enemiesList)
            guard.Node.Active = false;
        new SkilledPlayer(game).Listen();
        return game;
    }

    private static SkilledPlayer GoToFirstLeap(PlayedGame game)
    {
        game.Open(game.World.Resources.Load<LevelTable>("Level1")!);
        var player = new SkilledPlayer(game);
        player.Listen();
        game.Hero.rigidBody.MoveTo(new(112, 40.2f));
        game.Wait(0.5f);
        Push(game, 1, 0, static () => DialogueController.instance is { displaying: true }, "hears about the leap");
        player.Listen();
        game.Until(static () => DialogueController.instance is { showingControls: true }, 5, "is shown how to leap");
        return player;
    }

    private static void Push(PlayedGame game, float x, float y, Func<bool> until, string what)
    {
        var thumb = new Hand(game, 7);
        Vector2 stick = game.Mission.JoyStickController!.Node.Parent!.Get<Area>()!.ScreenMiddle;
        thumb.Down(stick);
        game.Wait(0.25f);
        thumb.Move(stick + 30 * new Vector2(x, y));
        game.Until(until, 20, what);
        thumb.Up();
    }

    /// <summary>A leap or a dash, aimed from the middle of the screen.</summary>
    private static void Drag(PlayedGame game, float x, float y)
    {
        var hand = new Hand(game, 8);
        Vector2 middle = game.World.Screen.Size / 2;
        hand.Down(middle);
        game.Wait(0.25f);
        hand.Move(middle + new Vector2(x, y));
        game.Wait(0.25f);
        hand.Up();
    }

    public void Dispose() => Directory.Delete(folder, recursive: true);
}
