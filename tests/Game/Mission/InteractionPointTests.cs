/*
 * Checks when an EventSource shows its icon to the hero and when the SingleActionController offers
 * that icon as the current action. The constructor plays Level1, sends the hero away from the gate
 * and builds one door there, so a test starts with its point out of his reach. A test then changes
 * something, moves the hero with stage.Walk or lets time pass with stage.Wait, and reads the
 * result through IsIconShown and Offered. The two are read separately because an icon can be shown
 * while nothing is offered. Tests about doors of a real level call Play again and look their point
 * up there.
 */
namespace Velbrand.Tests;

/// <summary>What the hero is offered where he stands, and what locks keep from him.</summary>
public sealed class InteractionPointTests : IDisposable
{
    /// <summary>
    /// With these numbers here is (26, 500), four units left of the gate, and away is fifty units
    /// to its right. Static initialisers run in the order they are written, so gate has to stand
    /// before here.
    /// </summary>
    private static readonly Vector2 gate = new(30, 500), here = gate - new Vector2(4, 0), away = new(80, 500);

    private readonly MissionStage stage = new();
    private readonly Node door;
    private readonly EventSource point;

    /// <summary>
    /// xUnit creates the class anew for each test case, so no case sees the locks or keys of
    /// another. The hero walks away before the door is built, so the point does not begin with him
    /// beside it.
    /// </summary>
    public InteractionPointTests()
    {
        stage.Play("Level1", 1);
        // Adds a controller where the mission has none, since Offered reads it without a null
        // check and would throw.
        stage.Mission.singleActionController ??= stage.Mission.Node.Add<SingleActionController>();
        stage.Walk(away);
        door = Build("Prefabs/Ingame_Prefabs/Door", gate);
        point = PointOf(door);
    }

    /// <summary>
    /// Null means that the button has nothing to offer. It is read anew at each use, so a test can
    /// compare it before and after a wait.
    /// </summary>
    private static Clickable? Offered => LevelManager.Instance!.singleActionController!.CurrentClickableObject;

    /// <summary>
    /// Looked up at each use and not kept in a field, because a test may call Play a second time,
    /// and Tap takes the controller out of the mission for a moment.
    /// </summary>
    private PlayerControl Hero => stage.Mission.playerController!;

    public void Dispose() => stage.Dispose();

    [Fact]
    public void An_action_is_offered_to_a_hero_who_is_near_and_free()
    {
        Assert.False(IsIconShown(point));
        stage.Walk(here);
        Assert.True(IsIconShown(point));
        Assert.Same(point.triggerIcon, Offered);

        // The pause is taken in the name of the test object, and Resume below is given the same
        // object. The short wait after each lets the icon and the button react before they are
        // read.
        stage.Mission.timeManager.Pause(this);
        stage.Wait(0.02f);
        Assert.False(IsIconShown(point));
        Assert.Null(Offered);
        stage.Mission.timeManager.Resume(this);
        stage.Wait(0.02f);
        Assert.True(IsIconShown(point));
        Assert.Same(point.triggerIcon, Offered);

        // Under the pause menu everything stays as it is.
        stage.Mission.timeManager.HoldTimers(this);
        stage.Wait(0.02f);
        Assert.True(IsIconShown(point));
        stage.Mission.timeManager.LetTimersGo(this);

        stage.Walk(away);
        Assert.False(IsIconShown(point));
        Assert.Null(Offered);
    }

    /// <summary>The view takes half a second to change back, and the button showed the door meanwhile.</summary>
    [Fact]
    public void Whoever_has_just_taken_his_glasses_off_can_open_the_door_before_him()
    {
        stage.SendGuardsAway();
        // The door is found by its node name, and the hero is set four units to its left, as with
        // the door of the constructor.
        TwoPanelDoor cellar = stage.World.FindAll<TwoPanelDoor>().First(static one => one.Node.Name == "d_coal");
        stage.Walk(cellar.Node.Place - new Vector2(4, 0));
        CameraController camera = stage.Mission.cameraController!;
        camera.EnableARMode();
        stage.Wait(1);
        Assert.Null(Offered);
        camera.DisableARMode();
        // A tenth of a second lies well inside the half second that the view needs to change back,
        // so the action falls into just the time in question. A longer wait would let the test
        // pass without checking it.
        stage.Wait(0.1f);
        stage.Mission.singleActionController!.performAction();
        stage.Wait(0.5f);
        Assert.True(cellar.isOpen);
    }

    /// <summary>Chapter 1 begins behind a door that opens by a tap alone.</summary>
    [Theory]
    [InlineData(2, 0.3f)]
    [InlineData(4, 0.1f)]
    public void Whoever_taps_more_than_once_gets_out_of_his_cell(int taps, float pause)
    {
        stage.SendGuardsAway();
        stage.ReleaseHero();
        stage.Walk(new(44, 10));
        stage.Wait(0.5f);
        // The cell door is whichever door is nearest to the hero, so he has to have come to rest
        // first; hence the half second before.
        TwoPanelDoor cell = stage.World.FindAll<TwoPanelDoor>().MinBy(one => Vector2.Distance(one.Node.Place, Hero.Node.Place))!;
        // Both rows tap an even number of times. A door that the second tap shut again would
        // therefore end up closed and fail the check below.
        for (int i = 0; i < taps; i++)
        {
            stage.Tap(stage.Mission.mainDriver!.allInOneButton.Node.Area!);
            stage.Wait(pause);
        }
        stage.Wait(1);
        Assert.True(cell.isOpen);
    }

    [Theory]
    [InlineData(1, 2, "red_key", "x2")]
    [InlineData(2, 2, "green_key", "")]
    [InlineData(2, 0, "red_key", "")]
    public void A_lock_shows_what_it_takes(int carried, int needed, string picture, string count)
    {
        // Cleared first, so that a true value at the end can be put down to the hero's arrival.
        // The lock, the trigger and the keys are all set before he walks, and he finds them ready.
        // Needing 2 and carrying 1 gives the red key with "x2"; 2 of 2 gives the green one; a need
        // of 0 stays red and shut even with 2 keys in hand.
        door.Get<TwoPanelDoor>()!.keyRecieved = false;
        point.keyLocksList.Add(new() { keyCount = needed });
        point.EnabledTrigger();
        Hero.keysCount = carried;
        stage.Walk(here);

        Node icon = point.triggerIcon!.Node;
        Assert.EndsWith(picture, icon.Find("picture")!.Get<PictureRenderer>()!.Sprite!.Name);
        // The pattern fails both for a missing count and for a hidden one, so either of them is
        // compared as an empty string.
        Assert.Equal(count, icon.Find("RedBG/count") is { IsShown: true } text ? text.Get<WorldText>()!.Text : "");
        // The expected outcome follows from the picture: a green key means that the point is
        // offered and the door has its key, a red one that neither is so.
        bool isEnough = picture.StartsWith("green", StringComparison.Ordinal);
        Assert.Equal(isEnough, Offered is not null);
        Assert.Equal(isEnough, door.Get<TwoPanelDoor>()!.keyRecieved);
    }

    /// <summary>A guard who dies there leaves him what he carried.</summary>
    [Theory]
    [InlineData("Level7_1", 7, "d_bay")]
    [InlineData("Level8", 8, "jam2")]
    public void A_lock_at_which_the_hero_fights_for_its_key_opens_without_a_step_away(string level, int chapter, string name)
    {
        stage.Play(level, chapter);
        stage.SendGuardsAway();
        // The name given in the row belongs to the parent of the point, not to the point itself.
        EventSource locked = stage.World.FindAll<EventSource>().First(one => one.Node.Parent?.Name == name);
        stage.Walk(locked.Node.Place - Vector2.UnitX);
        Hero.IsPlayerInCombatMode = true;
        stage.Wait(0.1f);
        // He gets a key and a flash drive, so the rows need not say which of the two their lock
        // takes. He gets them during the fight, one unit from the lock, and does not move again
        // before the last check.
        Hero.AddKeys(1);
        Hero.AddFlashDrives(1);
        stage.Mission.mainDriver!.refreshLockables(true);
        stage.Wait(0.1f);
        Hero.IsPlayerInCombatMode = false;
        stage.Wait(0.1f);
        Assert.Equal((true, locked.triggerIcon), (IsIconShown(locked), Offered));
    }

    [Theory]
    [InlineData("Level3", 3, "pc_lab")]
    [InlineData("Level7_1", 7, "d_bay")]
    public void A_lock_to_which_the_hero_leaps_or_fights_his_way_sees_what_he_has_when_he_stands_there_in_peace(string level, int chapter, string name)
    {
        stage.Play(level, chapter);
        stage.SendGuardsAway();
        EventSource locked = stage.World.FindAll<EventSource>().First(one => one.Node.Parent?.Name == name);
        Hero.AddKeys(1);
        Hero.AddFlashDrives(1);
        stage.ReleaseHero();
        // The goal is one unit left of the lock and the start twenty units further left, so the
        // dash has to carry him into reach of the point.
        Vector2 goal = locked.Node.Place - Vector2.UnitX, before = goal - new Vector2(20, 0);
        stage.Walk(before);
        stage.Wait(1);
        // The goal takes the hero's own height, which keeps the dash level even if the lock hangs
        // higher or lower than he stands.
        Hero.StartDash(Vector2.UnitX, goal with { Y = Hero.Node.Place.Y });
        stage.Wait(1.5f);
        Assert.Equal((true, locked.triggerIcon), (IsIconShown(locked), Offered));

        stage.Walk(before);
        Hero.IsPlayerInCombatMode = true;
        stage.Walk(goal);
        // The fight is checked along with the icon. Had it ended on the way, a hidden icon would
        // say nothing about fights.
        Assert.Equal((true, false), (Hero.IsPlayerInCombatMode, IsIconShown(locked)));
        Hero.IsPlayerInCombatMode = false;
        stage.Wait(0.1f);
        Assert.Equal((true, locked.triggerIcon), (IsIconShown(locked), Offered));
    }

    [Fact]
    public void A_door_that_waits_for_a_computer_shows_one()
    {
        // No key lock is added before the trigger is enabled, unlike in the test of the locks, and
        // the point then shows the computer. Its icon only informs: it is visible, yet nothing is
        // offered.
        point.EnabledTrigger();
        stage.Walk(here);
        Assert.True(IsIconShown(point));
        Assert.EndsWith("SP_hack", point.triggerIcon!.Node.Find("picture")!.Get<PictureRenderer>()!.Sprite!.Name);
        Assert.Null(Offered);
    }

    /// <summary>Whoever comes from the other side could not move the crate away.</summary>
    [Fact]
    public void A_door_is_not_shut_on_a_crate_but_opens_all_the_same()
    {
        var leaf = new Node("leaf") { Layer = Layers.Ground, Place = gate + new Vector2(0, 3) };
        leaf.Add<BoxCollider>().Size = new(1, 6);
        var crate = new Node("crate") { Layer = Layers.Ground, Tag = Tags.MovingCrate, Place = gate + new Vector2(6, 3) };
        crate.Add<BoxCollider>().Size = new(4, 4);
        // The door is told by hand where its leaf is. The crate stands six units right of the gate
        // and the hero four units left of it, so the crate is on the far side from him.
        door.Get<TwoPanelDoor>()!.doorCollidercenter = new(leaf.Place, 0);
        stage.Walk(here);
        Assert.True(IsIconShown(point));
        // Switching the leaf off stands for an open door. With the leaf in place the icon was
        // shown in spite of the crate; from here on the action left is to shut the door, and the
        // crate forbids that.
        leaf.Active = false;
        stage.Wait(0.1f);
        Assert.False(IsIconShown(point));
        Assert.Null(Offered);

        crate.Place += new Vector2(20, 0);
        stage.Wait(0.1f);
        Assert.True(IsIconShown(point));
        Assert.Same(point.triggerIcon, Offered);
    }

    [Fact]
    public void A_lift_gives_way_to_a_door_and_a_hiding_spot_does_not()
    {
        Clickable other = new Node("other", new Node("its owner")).Add<Clickable>();
        other.clickType = ClickableType.kActionHider;
        stage.Walk(here);
        Assert.False(IsIconShown(point));

        stage.Walk(away);
        // The kind is changed while the hero is away, so his second arrival is judged against a
        // lift from the start.
        other.clickType = ClickableType.kActionElevator;
        stage.Walk(here);
        Assert.True(IsIconShown(point));
        Assert.Same(point.triggerIcon, Offered);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_door_before_him_comes_before_a_guard_far_away_but_in_a_fight(bool isDoorFirst)
    {
        // The door and the shot are brought in either order, so the result cannot depend on which
        // of them was there first.
        if (isDoorFirst)
            stage.Walk(here);
        Clickable shot = new Node("shot", new Node("guard")).Add<Clickable>();
        shot.clickType = ClickableType.kActionEnemyShoot;
        if (!isDoorFirst)
            stage.Walk(here);
        Assert.Same(point.triggerIcon, Offered);
        // He does not move here; the fight alone turns the choice from the door to the shot.
        Hero.IsPlayerInCombatMode = true;
        stage.Wait(0.1f);
        Assert.Same(shot, Offered);
    }

    [Fact]
    public void A_tap_that_comes_too_late_for_a_guard_does_not_bring_him_out_of_hiding()
    {
        stage.SendGuardsAway();
        stage.ReleaseHero();
        Vector2 place = stage.Mission.mainDriver!.allInOneButton.Node.Area!.ScreenMiddle;
        int left = 0;
        Clickable hiding = new Node("hiding", new Node("curtain")).Add<Clickable>(), knife = new Node("knife", new Node("guard")).Add<Clickable>();
        (hiding.clickType, knife.clickType) = (ClickableType.kActionHider, ClickableType.kActionEnemyStab);
        hiding.OnClick += _ => left++;
        stage.Wait(0.04f);
        // The knife goes directly before the tap with no frame between, so the tap is meant for
        // something that has just vanished. It must not pass to the hiding spot, which is what
        // remains.
        knife.Node.Active = false;
        stage.Tap(place);
        stage.Wait(1);
        // The hiding spot is offered by now but has not been clicked. The next tap then counts
        // exactly once, which shows that the button was not blocked for good.
        Assert.Equal((hiding, 0), (Offered, left));

        stage.Tap(place);
        Assert.Equal(1, left);
    }

    [Fact]
    public void A_point_unlocks_when_all_that_it_waits_for_were_used()
    {
        EventSource first = Publisher("first");
        EventSource second = Publisher("second");
        LevelControl relay = new Node("relay").Add<LevelControl>();
        relay.triggerPublishers = [first, second];
        // The names are set through configure, while the node is being built, so the point has its
        // list before Build lets any time pass.
        EventSource waiting = Build("Prefabs/Ingame_Prefabs/EventSource", here, node => node.Get<EventSource>()!.triggersList = ["first", "second"]).Get<EventSource>()!;
        stage.Wait(0.1f);
        Assert.False(waiting.collisionsNeeded);

        // The relay takes about three seconds: after 2.8 both names are still in the list, and
        // after 3.2 the used one is gone. The second tap on the same publisher must not strike out
        // the other name, so the point stays locked until "first" is used as well.
        Tap(second);
        stage.Wait(2.8f);
        Assert.Equal(2, waiting.triggersList.Count);
        stage.Wait(0.4f);
        Assert.Equal(["first"], waiting.triggersList);
        Tap(second);
        stage.Wait(3.2f);
        Assert.False(waiting.collisionsNeeded);
        Tap(first);
        stage.Wait(3.2f);
        Assert.True(waiting.collisionsNeeded);

        EventSource Publisher(string name)
        {
            EventSource made = Build("Prefabs/Ingame_Prefabs/EventSource", away).Get<EventSource>()!;
            made.triggerName = name;
            return made;
        }
    }

    [Fact]
    public void A_publisher_opens_what_waits_for_him_and_locks_the_rest_while_the_camera_shows_it()
    {
        TriggersController table = stage.Mission.unlockTriggersController;
        Node computer = Build("Prefabs/Ingame_Prefabs/SecurityRoom", away), second = Build("Prefabs/Ingame_Prefabs/SecurityRoom", away);
        Node locker = Build("Prefabs/Ingame_Prefabs/Door", here + new Vector2(40, 0));
        // The last argument tells what publishing does to the receiver. With true it starts locked
        // and is opened, with false it starts open and is locked. That is why the flags go from
        // (false, false, true) to (true, true, false).
        table.AddEventTrigger(computer, door, true);
        table.AddEventTrigger(computer, second, true);
        table.AddEventTrigger(computer, locker, false);
        EventSource hack = second.Find("SecurityRoomEventSource")!.Get<EventSource>()!;
        Assert.Equal((false, false, true), (point.collisionsNeeded, hack.collisionsNeeded, PointOf(locker).collisionsNeeded));

        stage.Mission.cameraController!.currentCameraState = CameraController.CameraState.Gameplay;
        table.OnTriggerPublished(computer);
        // Half a second is enough for the camera to be on its way but too little for the door to
        // be open. The twelve seconds after it cover the whole tour.
        stage.Wait(0.5f);
        Assert.True(stage.Mission.cameraController.IsRoaming());
        Assert.False(point.collisionsNeeded);
        stage.Wait(12);
        Assert.Equal((true, true, false), (point.collisionsNeeded, hack.collisionsNeeded, PointOf(locker).collisionsNeeded));
        Assert.False(stage.Mission.cameraController.IsRoaming());
        // The table still knows the publisher of a receiver after the event has run, and finds it
        // from the receiver's side.
        Assert.Same(computer, table.GetTriggerPublisherForReceiver(locker));
    }

    [Fact]
    public void A_guard_at_the_hiding_spot_hides_its_icon_until_he_leaves()
    {
        Node spot = Build("Prefabs/Ingame_Prefabs/Hider", here + new Vector2(0, 40));
        EventSource hiding = spot.Find("EventSource")!.Get<EventSource>()!;
        // The built spot is wired up by hand: the point learns which hider it serves and that its
        // action is hiding.
        hiding.hiderInstance = spot.Get<PlayerHider>();
        hiding.SetAnimTriggers(ClickableType.kActionHider);
        stage.Walk(spot.Place);
        Assert.True(IsIconShown(hiding));

        Hero.Do(new Hiding(Hero, spot.Get<PlayerHider>()!));
        var guard = new Node("guard") { Layer = Layers.Enemy, Place = spot.Place };
        // Without gravity the guard stays where he is put and cannot drop away from the spot
        // during the wait.
        guard.Add<Body>().GravityScale = 0;
        guard.Add<BoxCollider>().Size = new(2, 6);
        stage.Wait(0.2f);
        Assert.False(IsIconShown(hiding));
        guard.Place = away;
        stage.Wait(0.1f);
        Assert.True(IsIconShown(hiding));
    }

    private static bool IsIconShown(EventSource point) => point.triggerIcon!.Node.IsShown;

    /// <summary>
    /// Clicks the icon itself and not the screen, so the publisher need be neither near nor the
    /// current offer.
    /// </summary>
    private void Tap(EventSource point)
    {
        // Only the tap counts here, not what the hero is doing.
        PlayerControl hero = Hero;
        stage.Mission.playerController = null;
        point.triggerIcon!.OnClicked();
        // He is put back before any time passes, as Hero and the waits that follow count on him.
        stage.Mission.playerController = hero;
    }

    /// <summary>
    /// Builds the template at depth 0 and waits a moment before returning, so the components have
    /// begun to run when the caller looks at them. A template that cannot be loaded throws here.
    /// </summary>
    private Node Build(string template, Vector2 place, Action<Node>? configure = null)
    {
        Node made = stage.World.Resources.Load<Template>(template)!.Build(new Vector3(place, 0), configure: configure);
        stage.Wait(0.04f);
        return made;
    }

    /// <summary>
    /// Takes the left point of a door and links it to its panel unless the template has done so. A
    /// node without "EventSourceLeft" fails at this place and not later in a test.
    /// </summary>
    private static EventSource PointOf(Node door)
    {
        EventSource point = door.Find("EventSourceLeft")!.Get<EventSource>()!;
        point.PanelInstance ??= door.Get<TwoPanelDoor>();
        return point;
    }
}
