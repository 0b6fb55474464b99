/*
 * Drives a running mission by simulated keys and touches and checks what the game makes of them.
 * The constructor brings the stage into play and then hooks Moved and Tapped to static events,
 * which fill told and taps. Tests press keys through Press or Hold, or frame by frame, and then
 * compare these records, the weapon bar or the open screens. Time passes only while the stage
 * waits or the world is given a frame, so two calls without either between them fall into the same
 * frame.
 */
namespace Velbrand.Tests;

/// <summary>Keys are pressed as on a keyboard; what follows is what a finger would have done.</summary>
public sealed class KeyboardTests : IDisposable
{
    private readonly MissionStage stage = new();
    private readonly List<string> told = [];
    private int taps;

    public KeyboardTests()
    {
        stage.Play("Level3", 3);
        stage.SendGuardsAway();
        DialogueController.instance!.DismissDialogue(false);
        DialogueController.instance.DisableHUD();
        DialogueController.instance.EnableHUD();
        // The handlers come last, so that events raised by the preparation above leave no trace in
        // told or taps.
        InputController.OnMoving += Moved;
        InputController.OnSingleTap += Tapped;
    }

    private WeaponSlide Bar => stage.Mission.mainDriver!.weaponSelectionScript!;

    public void Dispose()
    {
        // The events are static and outlive the test: a handler left behind would keep this
        // instance alive and go on recording during the next test.
        InputController.OnMoving -= Moved;
        InputController.OnSingleTap -= Tapped;
        stage.Dispose();
    }

    [Fact]
    public void The_stick_is_held_by_keys_and_the_mouse_stays_free()
    {
        // Hold does not release, so D stays down until its release near the end, through the touch
        // and through Left.
        Hold(Key.D, 0.2f);
        stage.World.Touches.Down(1, new(1100, 700));
        stage.World.Touches.Up(1, new(1100, 700));
        stage.Wait(0.5f);
        // The newer key wins while both are down. When Left is released, the stick turns back to
        // Right, because D is still held.
        stage.World.Keys.Press(Key.Left);
        stage.Wait(0.2f);
        stage.World.Keys.Release(Key.Left);
        stage.Wait(0.1f);
        stage.World.Keys.Release(Key.D);
        stage.Wait(0.1f);
        // Before Left comes, the stick ends and begins once more; the touch is the only input in
        // between, and D takes the stick up again without a new press.
        Assert.Equal(["Began None", "Touching Right", "Ended Right", "Began None", "Touching Right", "Touching Left", "Touching Right", "Ended Right"],
            told);
        Assert.Equal(1, taps);
    }

    /// <summary>Before a ladder the player corrects his place by short presses. On a slow computer they are over within a frame.</summary>
    [Theory]
    [InlineData(100)]
    [InlineData(50)]
    [InlineData(20)]
    [InlineData(10)]
    public void A_key_leads_equally_far_whatever_the_frames(int rate)
    {
        stage.ReleaseHero();
        stage.Wait(0.5f);
        // A fifth of a second at each rate: 20 frames of 0.01 s at 100, but 2 frames of 0.1 s at
        // 10.
        Assert.Equal(4.8f, Walk(rate / 5), 0.1f);
        // Whole-number division makes these presses uneven: 5 frames at 100, 2 at 50, 1 at 20 and
        // 0 at 10, where the key goes down and up without a frame between. Hence a range and not
        // one distance.
        Assert.InRange(Walk(rate / 20), 0.9f, 2.5f);

        float Walk(int frames)
        {
            float start = stage.Hero.Place.X;
            stage.World.Keys.Press(Key.D);
            Pass(frames);
            stage.World.Keys.Release(Key.D);
            // Half a second after the release still counts, so the way he runs on is part of the
            // distance.
            Pass(rate / 2);
            return stage.Hero.Place.X - start;
        }

        void Pass(int frames)
        {
            for (int i = 0; i < frames; i++)
                stage.World.Frame(1f / rate);
        }
    }

    [Fact]
    public void A_key_reaches_nothing_that_a_finger_would_not()
    {
        int uses = 0;
        Offer(() => uses++);
        Press(Key.Space);
        Assert.Equal(1, uses);
        stage.World.Touches.PressBack();
        stage.Wait(0.1f);
        Press(Key.E);
        Hold(Key.D, 0.2f);
        // Behind the pause neither E nor the held D gets through: uses stays at 1 from the Space
        // before it, and no movement has been told.
        Assert.Equal((1, 0), (uses, told.Count));
        Press(Key.Enter);
        Assert.True(stage.Mission.mainDriver!.pauseScreen is null or { Gone: true });
    }

    [Fact]
    public void Keys_turn_the_pages_of_a_new_weapon()
    {
        WeaponUnlockScreen screen = stage.World.Resources.Load<Template>("Prefabs/DevPrefabs/Weapon_Unlock")!.Build().Get<WeaponUnlockScreen>()!;
        screen.UpdateWeaponInfo(Constants.KNIFE, "name", "new");
        stage.Wait(0.6f);
        Press(Key.E);
        Assert.True(screen.WeponTutorialView.IsShown);
        stage.Wait(0.6f);
        Press(Key.Enter);
        Assert.True(screen.Gone);
    }

    /// <summary>Nobody deletes his account by a key that seems to press "cancel".</summary>
    [Theory]
    [InlineData("", true)]
    [InlineData(AlertController.Warning, false)]
    public void Enter_presses_the_bright_button_of_an_alert(string panel, bool isRight)
    {
        // Null means that nobody has answered yet, which a plain bool could not tell from "no".
        bool? answer = null;
        stage.Manager.uiManager.alertController.Ask("sure?", "really?", "no", "yes", (isYes, _) => answer = isYes, panel);
        stage.Wait(0.4f);
        Press(Key.Space);
        Assert.Null(answer);
        Press(Key.Enter);
        Assert.Equal(isRight, answer);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_weapon_keeps_its_key(bool isOpen)
    {
        stage.Player.selectedArmories = [.. new[] { "o198", "o88", "o59" }.Select(static code => new ArmoryModel { objectCode = code })];
        Bar.ResetWeaponsAfterCheckpoint();
        stage.Wait(0.3f);
        if (isOpen)
            Bar.OnClickedWeapon(0);
        // Numbers count from the end of the list: One is o59, Two o88, Three o198. They stay so
        // although each choice moves a weapon into the first slot. One pressed twice keeps o59,
        // and Eight, which has no weapon, leaves o88 in place.
        foreach ((Key key, string weapon) in new[] { (Key.Three, "o198"), (Key.One, "o59"), (Key.One, "o59"), (Key.Two, "o88"), (Key.Eight, "o88") })
        {
            Press(key);
            stage.Wait(1);
            Assert.Equal(weapon, Bar.weaponSlots[0].Node.GetBelow<WeaponItem>()!.objectCode);
        }
    }

    [Fact]
    public void A_weapon_chosen_in_the_pause_menu_stays_in_its_place_when_the_game_goes_on()
    {
        stage.Player.selectedArmories = [.. new[] { "o88", "o59" }.Select(static code => new ArmoryModel { objectCode = code })];
        Bar.ResetWeaponsAfterCheckpoint();
        stage.Wait(0.3f);
        stage.World.Touches.PressBack();
        stage.Wait(0.5f);
        // During play this list and this key bring o88 into the first slot. Pressed under the
        // pause, Two must leave o59 there, even a second after the game has gone on.
        Press(Key.Two);
        Press(Key.Enter);
        Assert.True(stage.Mission.mainDriver!.pauseScreen is { Gone: true });
        stage.Wait(1);
        Assert.Equal("o59", Bar.weaponSlots[0].Node.GetBelow<WeaponItem>()!.objectCode);
    }

    /// <summary>A tap takes two frames to open the bar; a second one in the meantime would close it.</summary>
    [Fact]
    public void A_key_takes_its_weapon_on_a_slow_machine_too()
    {
        stage.Player.selectedArmories = [.. new[] { "o88", "o59" }.Select(static code => new ArmoryModel { objectCode = code })];
        Bar.ResetWeaponsAfterCheckpoint();
        stage.Wait(0.3f);
        stage.World.Keys.Press(Key.Two);
        stage.World.Keys.Release(Key.Two);
        // Ten frames of 0.15 s make 1.5 s, with the whole press over before the first of them.
        for (int frame = 0; frame < 10; frame++)
            stage.World.Frame(0.15f);
        Assert.Equal("o88", Bar.weaponSlots[0].Node.GetBelow<WeaponItem>()!.objectCode);
    }

    /// <summary>The two weapons change places. Two clicks there would count as a double click, and choose only the first one.</summary>
    [Fact]
    public void In_a_fight_two_quick_keys_choose_two_weapons()
    {
        stage.Player.selectedArmories = [.. new[] { "o198", "o88", "o59" }.Select(static code => new ArmoryModel { objectCode = code })];
        Bar.ResetWeaponsAfterCheckpoint();
        stage.Mission.playerController!.IsPlayerInCombatMode = true;
        Bar.OpenSlideForCombat(true);
        stage.Wait(0.5f);
        Press(Key.Three);
        Assert.Equal("o198", InHand());
        Press(Key.One);
        Assert.Equal("o59", InHand());

        string InHand() => Bar.weaponSlots[0].Node.GetBelow<WeaponItem>()!.objectCode;
    }

    /// <summary>
    /// Puts something clickable into the world and counts on the second of waiting for the hero to
    /// be able to use it.
    /// </summary>
    private void Offer(Action use)
    {
        Clickable icon = new Node("icon").Add<Clickable>();
        icon.OnClick += _ => use();
        stage.ReleaseHero();
        stage.Wait(1);
    }

    /// <summary>
    /// Down and up fall between two frames, so the game has to notice a press that no frame has
    /// seen held.
    /// </summary>
    private void Press(Key key)
    {
        stage.World.Keys.Press(key);
        stage.World.Keys.Release(key);
        stage.Wait(0.2f);
    }

    private void Hold(Key key, float seconds)
    {
        stage.World.Keys.Press(key);
        stage.Wait(seconds);
    }

    /// <summary>Each state once until the next one comes.</summary>
    private void Moved(Vector2 way, TouchState state, Vector2 delta, JoyStickDirection direction)
    {
        // The direction of a beginning is left out, so expected lists read "Began None" whichever
        // key started it.
        string line = $"{state} {(state == TouchState.Began ? JoyStickDirection.None : direction)}";
        if (told.LastOrDefault() != line)
            told.Add(line);
    }

    private void Tapped(Vector2 place) => taps++;
}
