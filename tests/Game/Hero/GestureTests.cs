/*
 * Plays touches into a running level on a 1920 by 1080 screen and checks which gestures the input
 * controller reports. The constructor hooks handlers to its static events, and these write short
 * lines such as "move Touching Right" or "aim Began" into told, which most checks read. Down, Move
 * and Up change one finger and then run one frame of 0.02 s, so that a touch also costs time.
 * Longer rests come from stage.Wait. Dispose unhooks the handlers, because static events would
 * otherwise go on reporting to a finished test.
 */
namespace Velbrand.Tests;

public sealed class GestureTests : IDisposable
{
    // Pixels: where the stick is pushed, the open world, and the pause button.
    private static readonly Vector2 stick = new(400, 400), world = new(1100, 500), pause = new(1850, 1000);

    private readonly MissionStage stage = new();
    private readonly List<string> told = [];

    /// <summary>
    /// The handlers are hooked up last, so that nothing reported while the level starts gets into
    /// told. The screen gets its size before the level is played, because the pixel places above
    /// are meant for that size.
    /// </summary>
    public GestureTests()
    {
        stage.World.Screen.Size = new(1920, 1080);
        stage.Play("Level1", 1);
        stage.Mission.playerController!.HasJumpBoots = true;
        DialogueController.instance!.DismissDialogue(false);
        DialogueController.instance.DisableHUD();
        DialogueController.instance.EnableHUD();
        InputController.OnMoving += Moved;
        InputController.OnDragging += Dragged;
        InputController.OnSingleTap += Tapped;
        InputController.OnDoubleTap += TappedTwice;
        InputController.OnMultiTap += TappedOften;
    }

    private InputController Input => stage.Mission.inputController;

    /// <summary>
    /// xUnit makes a new instance for each test case, so each begins with an empty told and must
    /// take its own handlers off again.
    /// </summary>
    public void Dispose()
    {
        InputController.OnMoving -= Moved;
        InputController.OnDragging -= Dragged;
        InputController.OnSingleTap -= Tapped;
        InputController.OnDoubleTap -= TappedTwice;
        InputController.OnMultiTap -= TappedOften;
        stage.Dispose();
    }

    /// <summary>
    /// A single tap is told only once no second one can follow, hence the wait of 0.4 s. The finger
    /// is lifted at x 1102, yet the tap is told as 1100, where it came down. Three taps give the
    /// double at the second and "many" on top of it.
    /// </summary>
    [Theory]
    [InlineData(1, "tap 1100")]
    [InlineData(2, "double")]
    [InlineData(3, "double, many")]
    public void Quick_taps_are_counted(int taps, string expected)
    {
        stage.Wait(3); // The camera comes to rest.
        for (int i = 0; i < taps; i++)
        {
            Down(world);
            Up(world + new Vector2(2, 0));
        }
        stage.Wait(0.4f);
        Assert.Equal(expected, string.Join(", ", told));
    }

    /// <summary>Until then it could have become a double tap.</summary>
    [Fact]
    public void A_tap_just_before_a_film_takes_the_controls_is_dropped()
    {
        stage.Wait(3);
        Down(world);
        Up(world);
        // The finger is already up, but the tap is still held back. Taking the controls in this
        // gap must drop it, or the wait below would bring "tap 1100".
        Controls.Take(this);
        stage.Wait(0.4f);
        Assert.Empty(told);
    }

    /// <summary>Each tap ends too late to be the second half of a double tap, and the next one begins too soon for it to be a single one.</summary>
    [Fact]
    public void Whoever_taps_on_steadily_is_heard_before_he_stops()
    {
        int heard = 0;
        void Hear(Vector2 place) => heard++;
        stage.Wait(3);
        InputController.OnNextTap += Hear;
        // One round takes about 0.25 s: two touch frames of 0.02 s and rests of 0.08 and 0.13 s.
        // Four such taps must raise OnNextTap twice.
        for (int i = 0; i < 4; i++)
        {
            Down(world);
            stage.Wait(0.08f);
            Up(world);
            stage.Wait(0.13f);
        }
        InputController.OnNextTap -= Hear;
        Assert.Equal(2, heard);
    }

    /// <summary>
    /// On the stick a rest alone begins a move without direction, and on the world a rest alone
    /// begins an aim. Touching is told again and again, so Distinct keeps the first of each line.
    /// "move Touching None" is left out because it only tells of the thumb lying there before it
    /// pushes.
    /// </summary>
    [Fact]
    public void A_finger_that_rests_pushes_the_stick_or_aims()
    {
        Down(stick);
        stage.Wait(0.3f);
        Move(stick + new Vector2(60, 20));
        Up(stick + new Vector2(60, 20));
        Down(world);
        stage.Wait(0.6f);
        Up(world);
        Assert.Equal(["move Began None", "move Touching Right", "move Ended Right", "aim Began", "aim Touching", "aim Ended"], told.Distinct()
            .Where(static line => line != "move Touching None"));
    }

    /// <summary>
    /// The thumb covers 60 pixels in steps of 10 a frame and then lies still. The last line counts
    /// here: the rest must not turn the push into something else or end it.
    /// </summary>
    [Fact]
    public void A_finger_that_pushed_the_stick_before_it_rests_moves_the_hero()
    {
        Down(stick);
        for (int way = 10; way <= 60; way += 10)
            Move(stick + new Vector2(way, 0));
        stage.Wait(0.3f);
        Assert.Equal("move Touching Right", told[^1]);
    }

    /// <summary>
    /// The finger goes from x 550 to 415 at height 300, close by the stick at (400, 400). The first
    /// line decides, for the gesture must follow from where the finger came down and not from what
    /// it passes later.
    /// </summary>
    [Fact]
    public void A_drag_from_a_hero_beside_the_stick_aims_though_it_leads_over_the_stick()
    {
        var hero = new Vector2(550, 300);
        Down(hero);
        for (int way = 15; way <= 135; way += 15)
            Move(hero - new Vector2(way, 0));
        stage.Wait(0.3f);
        Assert.Equal("aim Began", told[0]);
    }

    /// <summary>The camera shows the hero and whoever attacks him, so that the hero can stand far to the left.</summary>
    [Theory]
    [InlineData(true, false, "aim Began")]
    [InlineData(false, false, "move Began None")]
    // There he still climbs.
    [InlineData(true, true, "move Began None")]
    public void A_drag_from_a_hero_under_the_stick_aims_in_a_fight(bool isFight, bool isOnLadder, string expected)
    {
        stage.Wait(3); // The camera comes to rest.
        Camera camera = stage.Mission.mainDriver!.mainCamera!;
        stage.Mission.cameraController!.On = false;
        // Moves the camera until the stick lies over a point 4 above the hero's place. If he
        // stands at (10, 0) and the stick shows (2, 1), the camera goes by (8, 3) and the stick
        // then shows (10, 4). The camera controller is off so that it cannot undo this.
        camera.Node.Place += stage.Hero.Place + new Vector2(0, 4) - camera.ToWorld(stick);
        stage.Mission.playerController!.IsPlayerInCombatMode = isFight;
        stage.Mission.playerController.IsInLadder = isOnLadder;
        // Whatever was reported while the scene was set up must not count as the first line.
        told.Clear();
        Down(stick);
        Move(stick + new Vector2(60, 90));
        Assert.Equal(expected, told[0]);
    }

    /// <summary>Slow hands rest on whom they tap. Whoever pushes the stick, or only lays his thumb there, means no shot.</summary>
    [Theory]
    [InlineData(true, 0.35f, 5, true)]
    [InlineData(true, 0.35f, 60, false)]
    [InlineData(true, 0.8f, 0, false)]
    [InlineData(false, 0.35f, 5, false)]
    public void A_slow_tap_on_a_guard_under_the_stick_counts_in_a_fight(bool isFight, float seconds, float way, bool isTap)
    {
        stage.Wait(3); // The camera comes to rest.
        Camera camera = stage.Mission.mainDriver!.mainCamera!;
        stage.Mission.cameraController!.On = false;
        EnemyPatrol guard = stage.World.FindFirst<EnemyPatrol>()!;
        guard.On = false;
        // The guard's place is put 3 below the stick's point in the world, so that the finger
        // comes down on him above that place. He is switched off first, to stay where he is put.
        guard.Node.Place = camera.ToWorld(stick) - new Vector2(0, 3);
        stage.Mission.playerController!.IsPlayerInCombatMode = isFight;
        told.Clear();
        Down(stick);
        stage.Wait(seconds);
        Move(stick + new Vector2(way, 0));
        Up(stick + new Vector2(way, 0));
        // Two frames are enough here, far less than the 0.4 s that other tests grant a single tap.
        // The expected "tap 400" is the x of the stick, where the finger came down, even when it
        // is lifted at 405.
        stage.Wait(0.04f);
        Assert.Equal(isTap, told.Contains("tap 400"));
    }

    /// <summary>
    /// Ninety pixels in a single frame begin the aim at once, with no wait between the move and the
    /// check.
    /// </summary>
    [Fact]
    public void A_fast_finger_does_not_have_to_rest()
    {
        Down(world);
        Move(world + new Vector2(90, 0));
        Assert.Equal(["aim Began"], told);
    }

    /// <summary>A mouse that still moves when it clicks on a guard must not make the hero dash at him.</summary>
    [Theory]
    [InlineData(20)]
    [InlineData(60)]
    [InlineData(144)]
    [InlineData(240)]
    public void A_finger_need_be_neither_faster_nor_slower_on_another_display(int rate)
    {
        Assert.Equal("", string.Join(", ", Slide(500)));
        Assert.Equal("aim Began", Slide(1500)[0]);

        // Slides for about 0.15 s at any rate, which makes 3 frames at 20 a second and 36 at 240.
        // The speed is in pixels a second: 500 leads about 75 pixels far and must stay silent,
        // 1500 about 225 and must aim. The lines are copied before the finger is lifted, and told
        // is emptied for the next slide.
        List<string> Slide(float speed)
        {
            Down(world);
            for (int i = 1; i <= rate * 0.15f; i++)
            {
                stage.World.Touches.Move(1, world + new Vector2(speed * i / rate, 0));
                stage.World.Frame(1f / rate);
            }
            List<string> heard = [.. told];
            Up(world);
            told.Clear();
            return heard;
        }
    }

    /// <summary>The finger is lifted while it moves, or sets off after a rest.</summary>
    [Theory]
    [InlineData(60, 0)]
    [InlineData(20, 0)]
    [InlineData(10, 0)]
    [InlineData(60, 0.25f)]
    [InlineData(20, 0.25f)]
    public void A_brisk_aim_is_as_long_as_the_finger_went(int rate, float rest)
    {
        const float way = 300, seconds = 0.1f;
        Vector2 drag = default;
        void Note(Vector2 place, Vector2 length, TouchState state) => drag = length;
        InputController.OnDragging += Note;
        Down(world);
        stage.Wait(rest);
        // Touches and frames are driven directly, since Move and Up would run frames of 0.02 s
        // whatever the rate. At 20 frames a second one move to 150 pixels comes before the lift.
        // At 10 there is none, and the whole way arrives with the lift.
        for (float time = 1f / rate; time < seconds; time += 1f / rate)
        {
            stage.World.Touches.Move(1, world + new Vector2(way * time / seconds, 0));
            stage.World.Frame(1f / rate);
        }
        stage.World.Touches.Up(1, world + new Vector2(way, 0));
        stage.World.Frame(1f / rate);
        InputController.OnDragging -= Note;
        // Note has kept the length of the last report. It must be the full 300 pixels divided by
        // the scaling factor, to within 1, including the stretch covered in the frame of the lift.
        Assert.Equal(way / InputController.ScalingFactor, drag.X, 1f);
    }

    /// <summary>
    /// The finger moves 150 pixels away and is lifted where it came down. The last length must
    /// therefore come from the place of the lift, for the one from the move before would still be
    /// far from zero.
    /// </summary>
    [Fact]
    public void An_aim_is_taken_back_in_the_very_frame_in_which_the_finger_is_lifted()
    {
        Vector2 drag = default;
        void Note(Vector2 place, Vector2 length, TouchState state) => drag = length;
        InputController.OnDragging += Note;
        Down(world);
        stage.Wait(0.25f);
        Move(world + new Vector2(150, 0));
        Up(world);
        InputController.OnDragging -= Note;
        Assert.Equal(0, drag.X, 1f);
    }

    [Fact]
    public void A_second_finger_on_the_world_breaks_off_and_one_on_the_interface_does_not()
    {
        Push();
        Down(pause, finger: 2);
        Assert.Equal("move Touching Right", told[^1]);
        Down(world, finger: 3);
        // The thumb goes back to the middle of the stick, and the cancelled push must remain the
        // last word. It is told with the direction it had, Right.
        Move(stick);
        Assert.Equal("move Cancelled Right", told[^1]);
    }

    /// <summary>A quick press of the action button may not be over when the thumb comes down.</summary>
    [Fact]
    public void The_stick_answers_while_another_finger_is_on_a_button()
    {
        Down(pause, finger: 2);
        Push();
        Assert.Contains("move Touching Right", told);
    }

    [Fact]
    public void While_a_thumb_rests_on_the_stick_the_other_hand_taps_and_aims()
    {
        stage.Wait(3); // The camera comes to rest.
        Push();
        // The thumb is never lifted in this test. Finger 2 first taps and then comes down again to
        // rest, so both gestures have to work beside a push that is still held.
        Down(world, finger: 2);
        Up(world, finger: 2);
        stage.Wait(0.4f);
        Assert.Contains("tap 1100", told);
        Down(world, finger: 2);
        stage.Wait(0.3f);
        Assert.Contains("aim Began", told);
    }

    /// <summary>In a distant fight the hero stands under the stick, and a thumb that lies there touches him.</summary>
    [Fact]
    public void A_finger_that_only_rests_leaves_the_world_to_the_next()
    {
        stage.Wait(3); // The camera comes to rest.
        Down(world);
        // As long a rest can begin an aim, but this finger does not move. The tap of finger 2 at x
        // 1200 must still be told, and as the last line.
        stage.Wait(0.4f);
        Down(world + new Vector2(100, 100), finger: 2);
        Up(world + new Vector2(100, 100), finger: 2);
        stage.Wait(0.4f);
        Assert.Equal("tap 1200", told[^1]);
    }

    /// <summary>An old push could lead a hero who has leapt over an edge.</summary>
    [Theory]
    [InlineData(0, 0, "move Touching Right")]
    [InlineData(0.3f, 0, "move Touching Right")]
    [InlineData(0.3f, 90, "aim Ended")]
    public void After_a_tap_of_the_other_hand_the_thumb_pushes_on_and_after_an_aim_it_has_to_be_lifted(float rest, float way, string expected)
    {
        Push();
        Down(world, finger: 2);
        stage.Wait(rest);
        Up(world + new Vector2(way, 0), finger: 2);
        // Gives a push that goes on the time to be told again. A rest of 0.3 s without a move
        // still lets the thumb push on. With 90 pixels added it was an aim, and "aim Ended" must
        // stay last although the thumb has not left the stick.
        stage.Wait(0.1f);
        Assert.Equal(expected, told[^1]);
    }

    [Theory]
    [InlineData("another hand taps")]
    [InlineData("the world stands still")]
    public void The_stick_is_drawn_where_the_thumb_pushes_it(string after)
    {
        Push();
        Area knob = stage.Mission.JoyStickController!.knob!;
        if (after == "another hand taps")
        {
            Down(world, finger: 2);
            Up(world, finger: 2);
        }
        else
        {
            // The pause brings the knob back to the middle. After Resume it must return to the
            // thumb, which has not moved in the meantime.
            stage.Mission.timeManager.Pause(this);
            stage.Wait(0.1f);
            Assert.Equal(Vector2.Zero, knob.AnchoredPosition);
            stage.Mission.timeManager.Resume(this);
        }
        stage.Wait(0.1f);
        // Push ends 95 pixels to the right of the stick. Dividing by the scale turns pixels into
        // the knob's own units, so that a scale of 2 would give 47.5.
        Assert.Equal(new Vector2(95, 0) / stage.Mission.JoyStickController.Node.WorldScale.X, knob.AnchoredPosition);
    }

    /// <summary>
    /// The thumb touches the stick and leaves it without a push while finger 2 aims. No move line
    /// may appear, and the aim must end as usual instead of being cancelled.
    /// </summary>
    [Fact]
    public void A_thumb_that_comes_to_rest_on_the_stick_leaves_the_aim_alone()
    {
        Down(world, finger: 2);
        Move(world + new Vector2(90, 0), finger: 2);
        stage.Wait(0.3f);
        Down(stick);
        Up(stick);
        Up(world, finger: 2);
        Assert.Equal(["aim Began", "aim Touching", "aim Ended"], told.Distinct());
    }

    /// <summary>The thumb comes down during a tap, or while the other hand lies on the screen.</summary>
    [Theory]
    [InlineData(0, true)]
    [InlineData(0.5f, false)]
    public void The_stick_answers_whatever_the_other_hand_does_on_the_world(float rest, bool isLifted)
    {
        Down(world, finger: 2);
        // With no rest the other hand is only tapping. After 0.5 s it lies on the world and stays
        // there during the push.
        stage.Wait(rest);
        Push();
        if (isLifted)
            Up(world, finger: 2);
        stage.Wait(0.1f);
        Assert.Equal("move Touching Right", told[^1]);
    }

    /// <summary>Both hands often come down at once.</summary>
    [Fact]
    public void A_thumb_that_had_no_time_to_push_before_the_other_hand_tapped_pushes_on()
    {
        Down(stick);
        Down(world, finger: 2);
        Up(world, finger: 2);
        // The only move of the thumb comes after the tap is over, so the touch on the stick must
        // have outlived the tap.
        Move(stick + new Vector2(90, 0));
        stage.Wait(0.1f);
        Assert.Equal("move Touching Right", told[^1]);
    }

    /// <summary>The thumb comes down while the hero is still busy with his victim, and stays there or not.</summary>
    [Theory]
    [InlineData(false, false, "move Touching Right")]
    [InlineData(false, true, "move Touching Right")]
    [InlineData(true, false, null)]
    public void A_push_that_begins_during_a_blow_moves_the_hero_after_it(bool isLifted, bool isOtherHandDown, string? expected)
    {
        object blow = new();
        if (isOtherHandDown)
            Down(world, finger: 2);
        // Controls are taken and given back with the same object. In between nothing may be told,
        // though the touches go on.
        Controls.Take(blow);
        Push();
        if (isLifted)
            Up(stick);
        stage.Wait(0.5f);
        Assert.Empty(told);
        Controls.Give(blow);
        // A thumb that is still down must be noticed now without another move. If it was lifted
        // during the blow, told stays empty and LastOrDefault gives null.
        stage.Wait(0.1f);
        Assert.Equal(expected, told.LastOrDefault());
    }

    [Fact]
    public void The_thumb_pushes_on_while_two_fingers_of_the_other_hand_are_still_down()
    {
        Push();
        Down(world, finger: 2);
        Down(world + new Vector2(100, 100), finger: 3);
        stage.Wait(0.1f);
        Assert.Equal("move Touching Right", told[^1]);
    }

    /// <summary>
    /// The button is pressed in the frame after the lift, while the tap is still held back. Exactly
    /// one line may follow, so the press must neither drop the tap nor make a double tap of it.
    /// </summary>
    [Fact]
    public void A_press_on_a_button_does_not_swallow_the_tap_before_it()
    {
        stage.Wait(3); // The camera comes to rest.
        Down(world);
        Up(world);
        Down(pause);
        stage.Wait(0.4f);
        Assert.Equal(["tap 1100"], told);
    }

    [Fact]
    public void The_stick_answers_while_a_finger_whose_aim_was_broken_off_is_still_down()
    {
        Down(world, finger: 2);
        Move(world + new Vector2(90, 0), finger: 2);
        Down(world, finger: 3);
        Assert.Equal("aim Cancelled", told[^1]);
        // Only finger 3, which broke off the aim, is lifted. Finger 2 stays down, and the push
        // must be told in the very frame of its last move.
        Up(world, finger: 3);
        Push();
        Assert.Equal("move Touching Right", told[^1]);
    }

    [Fact]
    public void A_finger_lifted_while_input_was_off_is_forgotten()
    {
        Push();
        Controls.TakeMoves(this);
        Assert.Single(told, static line => line.Contains("Cancelled"));
        Controls.Give(this);
        Controls.Take(this);
        // The lift happens while the controls are taken. The next push uses the same finger
        // number, and told is emptied before it so that an old line cannot satisfy the check.
        Up(stick);
        Controls.Give(this);
        told.Clear();
        Push();
        Assert.Contains("move Touching Right", told);
    }

    [Fact]
    public void An_icon_answers_only_a_finger_that_stays_on_it()
    {
        int taps = 0;
        PutIcon(world).OnClick += _ => taps++;
        stage.Mission.playerController!.Node.Active = true;
        Down(world);
        Up(world + new Vector2(300, 0));
        Assert.Equal(0, taps);
        Down(world);
        Up(world);
        // Whether the icon answers depends on whether the hero may be moved, so the expected count
        // is asked of him. The first press, lifted 300 pixels away, has added nothing in either
        // case.
        Assert.Equal(stage.Mission.playerController.CanPlayerMoveUsingJoystick() ? 1 : 0, taps);
        Assert.Empty(told);
    }

    /// <summary>The camera follows a hero who runs, and moves to whoever attacks him. The icon at a guard sinks when he begins to aim.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_tap_means_what_the_finger_came_down_on_though_the_camera_moves(bool isOnIcon)
    {
        int taps = 0;
        Vector2 place = default;
        Clickable icon = PutIcon(world);
        icon.OnClick += _ => taps++;
        icon.Node.Active = isOnIcon;
        Camera camera = stage.Mission.mainDriver!.mainCamera!;
        InputController.OnSingleTap += Look;
        stage.Mission.cameraController!.On = false;
        Down(world);
        // The camera moves on by 6 before the lift and again after it, and the icon sinks by 5,
        // well beyond its radius of 1. An active icon must still be clicked. Otherwise the tap
        // must lead to the spot in the world under the first touch, despite 12 units of camera
        // travel.
        camera.Node.Place += new Vector2(6, 0);
        icon.Node.Place -= new Vector2(0, 5);
        Up(world);
        camera.Node.Place += new Vector2(6, 0);
        stage.Wait(0.4f);
        InputController.OnSingleTap -= Look;
        Assert.Equal(isOnIcon ? 1 : 0, taps);
        // Look turns the reported point into a world place with the camera as it stands at that
        // moment. The icon's x has not changed by sinking and so still marks the first touch. With
        // a click no tap is told, and place keeps its zero.
        Assert.Equal(isOnIcon ? 0 : icon.Node.Place.X, place.X, 0.1f);

        void Look(Vector2 point) => place = camera.ToWorld(point);
    }

    /// <summary>In a fight the stick moves nobody, and slow hands press what lies under it.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_icon_under_the_stick_does_not_block_it(bool isFight)
    {
        int taps = 0;
        PutIcon(stick).OnClick += _ => taps++;
        stage.Mission.playerController!.IsPlayerInCombatMode = isFight;
        Down(stick);
        stage.Wait(0.3f);
        Move(stick + new Vector2(10, 0));
        Move(stick + new Vector2(15, 0));
        Up(stick + new Vector2(15, 0));
        // Outside a fight the push is told and the icon stays silent. In a fight it is the other
        // way round: one click, although the finger slid 15 pixels.
        Assert.Equal((!isFight, isFight ? 1 : 0), (told.Contains("move Touching Right"), taps));
    }

    /// <summary>
    /// Puts an icon of radius 1 under a pixel. The camera has to be at rest first, since the pixel
    /// is turned into a world place only once and a later camera move would carry the icon away
    /// from it.
    /// </summary>
    private Clickable PutIcon(Vector2 point)
    {
        stage.Wait(3); // The camera comes to rest.
        var node = new Node("icon") { Layer = Layers.SpriteButton, Place = stage.Mission.mainDriver!.mainCamera!.ToWorld(point) };
        node.Add<CircleCollider>().Radius = 1;
        return node.Add<Clickable>();
    }

    /// <summary>
    /// Leaves the thumb down, 95 pixels to the right of the stick, after three frames. A test that
    /// needs it lifted does so itself.
    /// </summary>
    private void Push()
    {
        Down(stick);
        Move(stick + new Vector2(90, 0));
        Move(stick + new Vector2(95, 0));
    }

    private void Down(Vector2 place, int finger = 1) => Frame(() => stage.World.Touches.Down(finger, place));

    private void Move(Vector2 place, int finger = 1) => Frame(() => stage.World.Touches.Move(finger, place));

    private void Up(Vector2 place, int finger = 1) => Frame(() => stage.World.Touches.Up(finger, place));

    /// <summary>
    /// The touch is set before the frame runs, so that this frame already sees it. A Down and an Up
    /// make a tap of two frames, 0.04 s.
    /// </summary>
    private void Frame(Action touch)
    {
        touch();
        stage.World.Frame(0.02f);
    }

    private void Moved(Vector2 way, TouchState state, Vector2 delta, JoyStickDirection direction) => told.Add($"move {state} {direction}");

    private void Dragged(Vector2 place, Vector2 way, TouchState state) => told.Add($"aim {state}");

    /// <summary>
    /// Only x is written, rounded to whole pixels, so a test tells taps apart by how far to the
    /// right they are.
    /// </summary>
    private void Tapped(Vector2 place) => told.Add($"tap {place.X:0}");

    private void TappedTwice(Vector2 place) => told.Add("double");

    private void TappedOften() => told.Add("many");
}
