/*
 * Tests the weapon bar of a running mission, from the order of its slots to taps that come too
 * often. The constructor starts the mission, gives the player four armories out of order and has
 * the bar rebuilt, so each test begins with the same three slots. Tests read the bar through
 * Shown, which lists the codes in the active slots with the weapon in hand first. They act on it
 * either by direct calls or by taps on the screen, and for taps the hero has to be released first.
 */
namespace Velbrand.Tests;

public sealed class WeaponBarTests : IDisposable
{
    private readonly MissionStage stage = new();

    public WeaponBarTests()
    {
        stage.Play("Level3", 3);
        DialogueController.instance!.DismissDialogue(false);
        DialogueController.instance.DisableHUD();
        DialogueController.instance.EnableHUD();
        // Out of order on purpose, so that the bar has to sort them. Of these four, o94 gets no
        // slot.
        stage.Player.selectedArmories = [.. new[] { "o198", "o88", "o59", "o94" }.Select(static code => new ArmoryModel { objectCode = code })];
        // Fills the slots from the new list; until then the bar knows nothing of the assignment
        // above.
        Bar.ResetWeaponsAfterCheckpoint();
        stage.Wait(0.3f);
    }

    /// <summary>
    /// Looked up anew at each use, so it follows the mission's current driver.
    /// </summary>
    private WeaponSlide Bar => stage.Mission.mainDriver!.weaponSelectionScript!;

    /// <summary>The contents of the slots.</summary>
    private string Shown => string.Join(' ', Bar.weaponSlots.Where(static slot => slot.Node.Active)
        .Select(static slot => slot.Node.GetBelow<WeaponItem>(hidden: true)!.objectCode));

    public void Dispose() => stage.Dispose();

    [Fact]
    public void Weapons_lie_in_order_and_change_places()
    {
        Assert.Equal("o59 o88 o198", Shown);
        Assert.False(Bar.slide.IsShown);
        // While the bar is closed, a click on the first slot opens it and chooses nothing.
        Bar.OnClickedWeapon(0);
        stage.Wait(0.3f);
        Assert.True(Bar.slide.IsShown);
        // The chosen weapon changes places with the one in hand: slots 0 and 2 swap, slot 1 stays.
        Bar.OnClickedWeapon(2);
        Assert.Equal("o198 o88 o59", Shown);
        stage.Wait(0.3f);
        Assert.False(Bar.slide.IsShown);
        Bar.EquipWeapon("o59");
        Assert.Equal("o59 o88 o198", Shown);
    }

    [Fact]
    public void A_hero_without_ammunition_takes_another_weapon_unless_he_throws()
    {
        Bar.EquipWeapon("o88");
        // With o88 in hand the bar read o88 o59 o198; once it is empty, o59 takes the first slot
        // back. The empty o198 below keeps its place.
        Use("o88");
        Assert.Equal("o59 o88 o198", Shown);
        Bar.EquipWeapon("o198");
        Use("o198");
        Assert.StartsWith("o198", Shown);
    }

    [Fact]
    public void An_empty_gun_is_red_even_if_he_carries_nothing_else()
    {
        stage.Player.selectedArmories.RemoveAll(static weapon => weapon.objectCode != Constants.GUN);
        // The list was cut down to the gun behind the bar's back, so the slots must be filled
        // again.
        Bar.RepopulateWeaponSlide();
        Assert.Equal(Bar.greenSelectedBG, Ground());
        Use(Constants.GUN);
        Assert.Equal(Bar.redSelectedBG, Ground());

        Sprite? Ground() => Bar.weaponSlots[0].Node.Get<Image>()!.Sprite;
    }

    /// <summary>The slots go away under the finger that has just chosen.</summary>
    [Fact]
    public void Whoever_taps_on_a_grenade_twice_does_not_throw_it()
    {
        ArmoryModel grenades = stage.Player.selectedArmories.Find(static weapon => weapon.objectCode == Constants.GRENADE)!;
        grenades.ammoCount = 3;
        stage.SendGuardsAway();
        stage.ReleaseHero();
        stage.Tap(Bar.weaponSlots[0]);
        stage.Wait(0.5f);
        // Kept as a point on the screen, because the slot itself is gone when the later taps fall
        // on the same spot.
        Vector2 slot = Bar.weaponSlots[2].ScreenMiddle;
        stage.Tap(slot);
        stage.Wait(0.8f);
        // Comes 0.8 s after the choice and must not throw: the count stays at 3. The same tap 2 s
        // later does throw, which leaves 2.
        stage.Tap(slot);
        stage.Wait(2);
        Assert.Equal((WeaponType.Granade, 3), (stage.Mission.playerController!.weaponType, grenades.ammoCount));
        stage.Tap(slot);
        stage.Wait(2);
        Assert.Equal(2, grenades.ammoCount);
    }

    /// <summary>The first tap opens the bar, or puts the weapon that the hero held into that slot: the next one would undo it.</summary>
    [Theory]
    [InlineData(false, 2, 0.1f)]
    [InlineData(true, 2, 0.1f)]
    [InlineData(true, 4, 0.2f)]
    public void Whoever_double_clicks_or_taps_on_takes_a_weapon_as_well(bool isFight, int taps, float pause)
    {
        stage.SendGuardsAway();
        stage.ReleaseHero();
        // A fight opens the bar by itself; otherwise the first slot has to be tapped, and its
        // repeated taps must not close the bar again.
        if (isFight)
            stage.Mission.playerController!.IsPlayerInCombatMode = true;
        else
            Tap(0);
        stage.Wait(0.6f);
        Assert.True(Bar.slide.IsShown);
        // Two or four taps must swap once. If each one counted, an even number would end at o59
        // o88 o198 again.
        Tap(2);
        Assert.Equal("o198 o88 o59", Shown);

        void Tap(int slot)
        {
            Vector2 place = Bar.weaponSlots[slot].ScreenMiddle;
            for (int i = 0; i < taps; i++)
            {
                stage.Tap(place);
                stage.Wait(pause);
            }
        }
    }

    [Fact]
    public void A_found_weapon_comes_last()
    {
        stage.Player.selectedArmories.Add(new() { objectCode = "o61" });
        // Puts the weapon behind the others without sorting; the rebuild below then moves it to
        // second place.
        Bar.AddNewWeapon("o61");
        Assert.Equal("o59 o88 o198 o61", Shown);
        Bar.RepopulateWeaponSlide();
        Assert.Equal("o59 o61 o88 o198", Shown);
    }

    /// <summary>A retry puts them back in order, after each choice in between.</summary>
    [Fact]
    public void Only_the_weapon_in_his_hand_is_larger()
    {
        AssertSizes();
        Bar.EquipWeapon("o198");
        AssertSizes();
        Bar.ResetWeaponsAfterCheckpoint();
        AssertSizes();

        void AssertSizes() => Assert.Equal([true, false, false],
            Bar.weaponSlots.Where(static slot => slot.Node.Active).Select(static slot => slot.Node.GetBelow<WeaponItem>(hidden: true)!.Node.Scale.X > 1));
    }

    /// <summary>A blade would not win what a gun has just lost, and a grenade in hand leaves the action button without a use.</summary>
    [Theory]
    [InlineData(Constants.GUN, Constants.GUN)]
    [InlineData(Constants.GRENADE, Constants.KNIFE)]
    public void Whoever_reached_the_checkpoint_with_a_gun_in_his_hand_has_it_there_after_a_retry(string held, string expected)
    {
        Bar.EquipWeapon(held);
        stage.Mission.SaveCheckpoint(stage.Hero.Place);
        // Takes the knife after saving, so that a gun in hand after the retry can come from
        // nothing but the checkpoint.
        Bar.EquipWeapon(Constants.KNIFE);
        stage.Mission.CreateNewPlayerFromCheckPoint();
        Assert.StartsWith(expected, Shown);
        // The controller is read again here, since the retry creates a new player.
        Assert.Equal(expected, stage.Mission.playerController!.selectedWeapon);
    }

    /// <summary>
    /// Empties the weapon and tells the bar, which is not informed by the count alone. The code
    /// must be among the player's armories, or Find returns null and this throws.
    /// </summary>
    private void Use(string code)
    {
        stage.Player.selectedArmories.Find(weapon => weapon.objectCode == code)!.ammoCount = 0;
        Bar.SetOutOfAmmoImage();
    }
}
