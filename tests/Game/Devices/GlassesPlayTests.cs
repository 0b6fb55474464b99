/*
 * Plays whole levels to check that the glasses and their lesson get along with fights, leaps,
 * ladders, hiding, a moving camera and narrow windows. A test opens a level, either by itself or
 * through OpenWithoutGuards, sets up a situation by moving the hero or changing his state, and
 * runs the game with Wait and Until. A Hand taps the same glasses button to put them on and to
 * take them off. Whether they are on is read from the static GlassesView.IsOn, while the lesson
 * itself shows in arTutorialEnabled of the mission.
 */
using Velbrand.Bots;

namespace Velbrand.Tests;

/// <summary>The glasses meet a fight, a leap and a ladder. While the hero is taught to use them, he has no stick.</summary>
public sealed class GlassesPlayTests : IDisposable
{
    /// <summary>
    /// The X where the lesson of Level3 begins, and the height of the floor there. The hero is put
    /// down 0.2 above it.
    /// </summary>
    private const float Zone = 149.5f, Floor = 10;

    /// <summary>
    /// The test framework builds a new instance for each case, so no case finds the folder of
    /// another.
    /// </summary>
    private readonly string folder = Directory.CreateTempSubdirectory("velbrand").FullName;

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_lesson_waits_until_a_fight_is_over_whichever_began_first(bool isFoundFirst)
    {
        using var game = new PlayedGame(BuiltContent.All, folder, 1);
        game.Open(game.World.Resources.Load<LevelTable>("Level3")!);
        var player = new SkilledPlayer(game);
        player.Listen();
        (LevelManager mission, PlayerControl hero) = (game.Mission, game.Hero);
        // The hero must survive until the guard is dead, or the lesson could not follow the fight.
        hero.lifes = hero.totalLives = 100_000;
        EnemyPatrol guard = mission.enemyController.enemiesList.Find(static guard => guard.id == 8)!;
        // At 149.5 he stands in the place of the lesson at once. At 159.5 the guard finds him
        // first, and he has to dash back into it.
        hero.rigidBody.MoveTo(new(isFoundFirst ? Zone + 10 : Zone, Floor + 0.2f));
        if (!isFoundFirst)
            game.Until(() => mission.arTutorialEnabled, 3, "is taught");

        guard.Node.Position = guard.Node.Position with { X = Zone + 25 };
        guard.IsFacingRight = false;
        // Both are asked: it has to be his turn, and the stick has to answer. If the lesson had
        // kept the stick, this would run out of time.
        game.Until(() => hero.isPlayersTurn && hero.CanDrag, 20, "may act in the fight");
        if (isFoundFirst)
        {
            // Zone minus his present place is below zero, so he dashes left, back into the place
            // of the lesson, from wherever the fight has moved him.
            player.Dash(Zone - hero.Node.Place.X);
            game.Until(() => hero.isPlayersTurn && hero.CanDrag, 20, "may act in the fight again");
        }
        // In one case the fight has to have ended a lesson that was already on, in the other it
        // has to keep one from beginning.
        Assert.False(mission.arTutorialEnabled);

        guard.Die(default);
        game.Until(() => mission.arTutorialEnabled, 5, "is taught when the fight is over");
    }

    /// <summary>A guard on the floor rises to his hands meanwhile. If a grenade has ended the fight, the glasses can be put on that early.</summary>
    [Theory]
    [InlineData(true), InlineData(false)]
    public void Whoever_looks_through_them_beside_a_guard_on_the_floor_can_take_them_off_and_the_guard_rises(bool isCalm)
    {
        using var game = new PlayedGame(BuiltContent.All, folder, 1);
        game.Open(game.World.Resources.Load<LevelTable>("Level6")!);
        var player = new SkilledPlayer(game);
        player.Listen();
        EnemyPatrol guard = game.Mission.enemyController.enemiesList.Find(static guard => guard.id == 5)!;
        // With its updates disabled the guard starts no fight of its own. The other case leaves
        // them on and ends the fight with a grenade further down.
        guard.updateDisabled = isCalm;
        // The guard has to live through the dash and the grenade, because the end of the test
        // waits for it to stand up.
        guard.propertiesComponent.lives = 1000;
        // He starts 12 to the left of the guard, so the dash of 12 ends right at it.
        game.Hero.rigidBody.MoveTo(guard.Node.Place + new Vector2(-12, 0.2f));
        game.Wait(1);
        player.Dash(12);
        game.Until(() => guard.IsEnemyFallDown, 3, "knocks the guard down");
        if (!isCalm)
        {
            // The hit has to come in this very state, between lying and standing, so the test
            // waits for the animation by its name.
            game.Until(() => guard.animator.State == "HalfStand", 5, "sees the guard lean on his hands");
            guard.HitByCufflinkMine(1, guard.Node.Position, Constants.GRENADE);
        }
        // The method itself is handed over, so it is asked again until it allows the glasses.
        game.Until(game.Hero.CanPlayerEnterArMode, 3, "may put his glasses on");
        var hand = new Hand(game, 7);
        Area button = game.Mission.mainDriver!.arButton.Node.Get<Area>()!;
        hand.Tap(button);
        game.Until(static () => GlassesView.IsOn, 2, "puts them on");
        game.Wait(4);
        hand.Tap(button);
        game.Until(static () => !GlassesView.IsOn, 2, "takes them off");
        // The guard must go on rising after the view has changed back. One that stayed frozen on
        // the floor would use up the limit.
        game.Until(() => !guard.IsEnemyFallDown, 20, "sees the guard stand");
    }

    /// <summary>The button kept the shot at a guard, which cannot be fired there.</summary>
    [Fact]
    public void Through_the_glasses_the_action_button_hacks_though_a_guard_could_be_shot_at()
    {
        using var game = new PlayedGame(BuiltContent.All, folder, 1);
        game.Open(game.World.Resources.Load<LevelTable>("Level5")!);
        new SkilledPlayer(game).Listen();
        EnemyPatrol guard = game.Mission.enemyController.enemiesList.Find(static guard => guard.id == 2)!;
        // The guard looks left and the hero stands 25 to its right, so he is behind its back and
        // can aim undisturbed.
        guard.IsFacingRight = false;
        game.Hero.rigidBody.MoveTo(guard.Node.Place + new Vector2(25, 0.2f));
        game.Hero.UpdateSelectedWeapon(Constants.GUN);
        // Both must hold at once, the offered shot and the permission for the glasses. Without the
        // first the test would prove nothing about the button.
        game.Until(() => guard.shootButton is { Node.IsShown: true } && game.Hero.CanPlayerEnterArMode(), 3, "may shoot at the guard");
        var hand = new Hand(game, 7);
        hand.Tap(game.Mission.mainDriver!.arButton.Node.Get<Area>()!);
        // The icons are searched anew at each check, since the one for the gun is shown only after
        // the glasses are on.
        game.Until(() => game.World.FindAll<Clickable>().Exists(static icon => icon is { clickType: ClickableType.kActionSentryGunHack, Node.IsShown: true }), 3, "is offered a gun");
        Assert.False(guard.shootButton!.Node.IsShown);
        // This one button serves several actions. It has to follow the icon seen through the
        // glasses and not the guard chosen before.
        hand.Tap(game.Mission.mainDriver.allInOneButton.Node.Get<Area>()!);
        game.Until(() => game.World.FindAll<SentryGun>().Exists(static gun => gun.IsHacked()), 20, "hacks it");
    }

    /// <summary>Otherwise he would have no glasses for the rest of the chapter.</summary>
    [Fact]
    public void Whoever_leaps_over_the_place_of_the_lesson_is_taught_where_he_lands()
    {
        using PlayedGame game = OpenWithoutGuards("Level2");
        game.Hero.HasJumpBoots = true;
        game.Hero.rigidBody.MoveTo(new(293.5f, 40.2f));
        game.Wait(1);
        // The leap starts at 304 and aims at 310, while the lesson begins around 298.5 in the
        // other tests of this level.
        new SkilledPlayer(game).Jump(304, 310, 40);
        game.Until(() => game.Mission.arTutorialEnabled, 3, "is taught");
        Assert.True(game.Hero.Node.Place.X > 301);
        game.Until(() => game.Mission.mainDriver!.arButton.Node.IsShown, 15, "has his glasses");
    }

    /// <summary>A guard may follow him through the door from the cloakroom, and he leaps away from him.</summary>
    [Fact]
    public void Whoever_fights_his_way_past_the_place_of_the_lesson_is_taught_after_the_fight()
    {
        using PlayedGame game = OpenWithoutGuards("Level2");
        // The flag alone plays the part of a fight, as the guards of the level are switched off.
        game.Hero.IsPlayerInCombatMode = true;
        game.Hero.rigidBody.MoveTo(new(298.5f, 40.2f));
        // Each stop lasts half a second, so that the game notices him in the place of the lesson
        // and then beyond it. Two moves without a frame between them would look like one.
        game.Wait(0.5f);
        game.Hero.rigidBody.MoveTo(new(308, 40.2f));
        game.Wait(0.5f);
        Assert.False(game.Mission.arTutorialEnabled);
        // Nothing but the flag changes here, and he is not moved back, so the lesson has to
        // remember that he passed.
        game.Hero.IsPlayerInCombatMode = false;
        game.Until(() => game.Mission.arTutorialEnabled, 3, "is taught");
    }

    /// <summary>A guard may have opened the door for him.</summary>
    [Fact]
    public void Whoever_fights_on_into_the_next_room_has_them_without_the_lesson()
    {
        using PlayedGame game = OpenWithoutGuards("Level2");
        game.Hero.IsPlayerInCombatMode = true;
        // The first stop is the place of the lesson, the second lies in the next room, where it is
        // too late to teach him.
        foreach (float x in (float[])[298.5f, 386])
        {
            game.Hero.rigidBody.MoveTo(new(x, 40.2f));
            game.Wait(0.5f);
        }
        Assert.False(game.Mission.mainDriver!.arButton.Node.IsShown);
        game.Hero.IsPlayerInCombatMode = false;
        game.Until(() => game.Mission.mainDriver.arButton.Node.IsShown, 3, "has his glasses");
    }

    /// <summary>
    /// A lesson that is waiting for him to land has to be dropped when he dies in the air.
    /// </summary>
    [Fact]
    public void Whoever_dies_in_that_leap_is_not_taught_before_he_comes_again()
    {
        using PlayedGame game = OpenWithoutGuards("Level2");
        game.Hero.HasJumpBoots = true;
        game.Hero.rigidBody.MoveTo(new(293.5f, 40.2f));
        game.Wait(1);
        // The handler watches the running game during the leap and strikes once he is in the air
        // beyond 301. Asking for isDead keeps it from striking again in later frames.
        game.Framed += () =>
        {
            if (game.Hero is { isDead: false, IsJumping: true, Node.Place.X: > 301 })
                game.Hero.CheckAndDie(new(5000) { IgnoresArmour = true });
        };
        // The bot cannot finish a leap in which the hero dies, so its exception is expected. The
        // next line makes sure that the death was the cause.
        Assert.ThrowsAny<Exception>(() => new SkilledPlayer(game).Jump(304, 310, 40));
        Assert.True(game.Hero.isDead);
        // A lesson that was still waiting would have this time to begin.
        game.Wait(1);
        Assert.False(game.Mission.arTutorialEnabled);
    }

    /// <summary>The fight may take him past the place of the lesson.</summary>
    [Fact]
    public void Whoever_is_found_as_the_lesson_begins_has_his_glasses_after_the_fight()
    {
        using PlayedGame game = OpenWithoutGuards("Level2");
        game.Hero.rigidBody.MoveTo(new(298.5f, 40.2f));
        game.Until(() => game.Mission.arTutorialEnabled, 3, "is taught");
        game.Hero.IsPlayerInCombatMode = true;
        // The lesson has to give way to the fight by itself, before he is moved on.
        game.Until(() => !game.Mission.arTutorialEnabled, 3, "may fight");
        // The move and the end of the fight come without a frame between them, so when the game
        // sees that the fight is over he is already far past the place of the lesson.
        game.Hero.rigidBody.MoveTo(new(360, 40.2f));
        game.Hero.IsPlayerInCombatMode = false;
        game.Wait(3);
        Assert.True(game.Mission.mainDriver!.arButton.Node.IsShown);
    }

    /// <summary>On a screen of 4:3 the camera was outside the picture, and the player could neither hack it nor take the glasses off.</summary>
    [Theory]
    [InlineData(960, 720)]
    [InlineData(720, 1280)]
    public void The_lesson_can_be_finished_in_a_narrow_window(int width, int height)
    {
        using PlayedGame game = OpenWithoutGuards("Level2");
        // The size is set before the lesson begins, so the lesson places its camera for the narrow
        // picture.
        game.World.Screen.Size = new(width, height);
        game.Hero.rigidBody.MoveTo(new(294, 40.2f));
        game.Wait(1);
        new SkilledPlayer(game).Walk(299);
        Assert.True(game.Mission.arTutorialEnabled);
        Button glasses = game.Mission.mainDriver!.arButton;
        // A button that is shown need not take a tap yet, so both are asked.
        game.Until(() => glasses is { Interactable: true, Node.IsShown: true }, 10, "is given his glasses");
        var hand = new Hand(game, 1);
        hand.Tap(glasses.Node.Area!);

        // The condition below stores the icon here when it finds one, so that its place can be
        // used afterwards.
        Clickable? camera = null;
        game.Until(() => (camera = game.World.FindAll<Clickable>().Find(static icon => icon is { clickType: ClickableType.kActionCameraHack, Node.IsShown: true })) is not null,
            10, "is offered the camera");
        // Under a computer in colour the grey arrow could not be seen.
        Assert.True(game.Mission.mainDriver.worldArrow is { IsShown: true } arrow && game.Mission.cameraController!.arCam!.Layers.Meets(arrow.Layer));
        Vector2 place = game.Mission.mainDriver.mainCamera!.ToScreen(camera!.Node.Place);
        // Only the width is checked, from 0 to 960 or from 0 to 720, because a narrow window cuts
        // off the sides.
        Assert.InRange(place.X, 0, width);
        hand.Tap(place);
        game.Until(() => !game.Mission.arTutorialEnabled && game.Mission.inputController.MovementEnabled, 30, "has learned it, and can walk on");
    }

    /// <summary>"Look through the glasses and tap a camera": the glasses bend the rim of the picture, where the first one always is.</summary>
    [Fact]
    public void A_camera_is_hacked_by_a_tap_where_the_glasses_show_it()
    {
        using PlayedGame game = OpenWithoutGuards("Level2");
        game.Hero.rigidBody.MoveTo(new(294, 40.2f));
        game.Wait(1);
        new SkilledPlayer(game).Walk(299);
        MainDriver driver = game.Mission.mainDriver!;
        game.Until(() => driver.arButton is { Interactable: true, Node.IsShown: true }, 10, "is given his glasses");
        var hand = new Hand(game, 1);
        hand.Tap(driver.arButton.Node.Area!);
        CCCameraController eye = game.World.FindAll<CCCameraController>().Find(static eye => eye.tutorialCam)!;
        game.Until(() => eye.hackIcon is { Node.IsShown: true }, 10, "is offered the camera");
        game.Wait(1);
        // The flat place is where the camera would be seen without the bending. The search for the
        // bent place starts from it.
        Vector2 flat = driver.mainCamera!.ToScreen(eye.cameraBoxCollider.Bounds.Centre), seen = flat;
        // ThroughFisheye leads from a tapped place to the flat one, and here the way back is
        // needed. Each round adds what is still missing: if flat is 100 and a tap at 100 leads to
        // 80, the next try is 120, and if that leads to 98, the next is 122. After 20 rounds the
        // rest is small.
        for (int i = 0; i < 20; i++)
            seen += flat - game.Mission.cameraController!.uiCam!.ThroughFisheye(seen);
        // If the glasses hardly moved the camera in the picture, a tap at the flat place would do
        // as well, and the test would show nothing.
        Assert.True(Vector2.Distance(seen, flat) > 10);
        hand.Tap(seen);
        game.Until(eye.IsHacked, 3, "hacks it");
    }

    /// <summary>
    /// The climb begins in the short time between the tap on the button and the change of the view.
    /// </summary>
    [Fact]
    public void Whoever_begins_to_climb_as_he_puts_them_on_can_take_them_off()
    {
        using PlayedGame game = OpenWithoutGuards("Level6");
        game.Hero.rigidBody.MoveTo(new(50, 40.2f));
        game.Wait(2);
        MainDriver driver = game.Mission.mainDriver!;
        var hand = new Hand(game, 1);
        hand.Tap(driver.arButton.Node.Area!);
        game.Wait(0.1f);
        // The nearest ladder is the one he stands at.
        LadderStop ladder = game.World.FindAll<LadderStop>().MinBy(stop => Vector2.Distance(stop.Node.Place, game.Hero.Node.Place))!;
        Assert.False(ladder.openIcon!.Node.IsShown);
        // Its icon is already hidden, so the event is raised directly, as if the tap had come just
        // before.
        ladder.OnEventTriggered(ladder);
        game.Until(static () => GlassesView.IsOn, 5, "looks through the glasses");
        Assert.Equal("OnLadder", game.Hero.Doing);
        game.Wait(3);
        hand.Tap(driver.arButton.Node.Area!);
        // The two patterns belong together: he is either off the ladder or standing on it, but not
        // halfway onto it. In both cases the glasses must be off and time must run.
        game.Until(() => !GlassesView.IsOn && game.Hero is { isInLadder: false } or { Doing: "OnLadder" } && !game.Mission.timeManager.IsPaused, 5, "sees the world again");
        Assert.True(driver.exitButton.Interactable);
    }

    /// <summary>The view takes a moment to change, and icons can be tapped again before it has.</summary>
    [Fact]
    public void Guards_go_on_though_he_hides_as_soon_as_he_takes_them_off()
    {
        using PlayedGame game = OpenWithoutGuards("Level6", except: 2);
        EnemyPatrol guard = game.Mission.enemyController.enemiesList.Find(static guard => guard.id == 2)!;
        game.Hero.rigidBody.MoveTo(new(108, 40.2f));
        game.Wait(2);
        MainDriver driver = game.Mission.mainDriver!;
        // The icon is looked up before the glasses go on, while it is still shown. Its place is
        // needed for the tap later.
        Clickable icon = game.World.FindAll<Clickable>().Find(static icon => icon is { clickType: ClickableType.kActionHider, Node.IsShown: true })!;
        var hand = new Hand(game, 1);
        hand.Tap(driver.arButton.Node.Area!);
        game.Wait(2);
        // While he looks through the glasses the guard's animation stands still. That makes the
        // last check of the test meaningful.
        Assert.False(guard.animator.On);
        hand.Tap(driver.arButton.Node.Area!);
        hand.Tap(driver.mainCamera!.ToScreen(icon.Node.Place));
        // Both taps have come before the view changed, which is the case in question. If the
        // glasses were off by now, the test would miss it.
        Assert.True(GlassesView.IsOn);
        // His time runs again, so the guard may already turn to something else.
        guard.Do(new Resting(guard, isAtEnd: false));
        game.Until(() => !GlassesView.IsOn && game.Hero.IsPlayerHidden, 5, "hides");
        // Neither the hiding nor the new task may leave the animation stopped.
        Assert.True(guard.animator.On);
    }

    /// <summary>As after the boss's flight. The camera stayed where it was then, and the hero walked out of the picture.</summary>
    [Fact]
    public void Glasses_tapped_while_the_camera_is_on_its_way_do_not_keep_it_from_the_hero()
    {
        using PlayedGame game = OpenWithoutGuards("Level6");
        game.Hero.rigidBody.MoveTo(new(50, 40.2f));
        game.Wait(2);
        (CameraController camera, MainDriver driver) = (game.Mission.cameraController!, game.Mission.mainDriver!);
        // This sends the camera on a way of its own, with its present position as the goal, so
        // that the tap below meets it before it follows the hero again.
        camera.SetMaxZoomDistance(camera.GetCameraPosition(), null, 0.5f, checkForMovementEnable: true);
        var hand = new Hand(game, 1);
        hand.Tap(driver.arButton.Node.Area!);
        game.Wait(2);
        // The tap may have been refused or obeyed. Both are allowed, so the glasses are taken off
        // only if they are on.
        if (GlassesView.IsOn)
            hand.Tap(driver.arButton.Node.Area!);
        game.Until(() => !GlassesView.IsOn && !camera.IsRoaming(), 5, "is followed by the camera");
    }

    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <summary>
    /// Opens a level in which only the guard with the id in except stays active, and lets a bot
    /// listen. The caller owns the game and must dispose it, before Dispose deletes the folder.
    /// </summary>
    private PlayedGame OpenWithoutGuards(string level, int except = 0)
    {
        var game = new PlayedGame(BuiltContent.All, folder, 1);
        game.Open(game.World.Resources.Load<LevelTable>(level)!);
        new SkilledPlayer(game).Listen();
        foreach (EnemyPatrol guard in game.Mission.enemyController.enemiesList)
            guard.Node.Active = guard.id == except;
        return game;
    }
}
