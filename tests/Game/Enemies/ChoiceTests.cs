/*
 * Checks which action icons appear over a guard for a given weapon, distance and situation. The
 * guard stands at x = 100 and faces left, towards the hero. Most tests call Choose, which arms and
 * places the hero and makes the guard decide again, and then compare Shown, the names of the
 * visible icons. Icons are not recomputed when a test merely changes a field: it has to call
 * CheckAndEnablePlayerSelectedWeapon again, let the world run, or trigger an event that clears
 * them.
 */
namespace Velbrand.Tests;

/// <summary>What the hero is offered over a guard.</summary>
public sealed class ChoiceTests : IDisposable
{
    private readonly GuardStage stage = new();
    private readonly EnemyPatrol guard;

    public ChoiceTests()
    {
        stage.Wall(20);
        stage.Wall(260);
        stage.Floor(0, 300);
        DialogueController talk = new Node("Talk").Add<DialogueController>();
        talk.isHUDActive = true;
        guard = stage.Guard(100, left: true);
        // These flags are the common ground of the cases: guard and hero can see and reach each
        // other, so a missing icon comes from what the test itself changes.
        guard.isVisible = guard.canSeePlayer = true;
        stage.Hero.shootLearned = stage.Hero.IsPlayerAccessible = stage.Hero.IsActive = true;
    }

    public void Dispose() => stage.Dispose();

    [Theory]
    [InlineData(WeaponType.Gun, 25, "shoot")]
    [InlineData(WeaponType.Gun, 10, "shoot")]
    [InlineData(WeaponType.Gun, 200, "")]
    [InlineData(WeaponType.PoisonDart, 25, "dart")]
    [InlineData(WeaponType.Knife, 25, "")]
    [InlineData(WeaponType.CufflinkMine, 25, "")]
    public void From_afar_the_weapon_in_hand_decides(WeaponType weapon, float distance, string icon)
    {
        // The scope of 60 takes in the distances 10 and 25 and leaves out 200.
        guard.propertiesComponent.tertiaryScope = 60;
        Choose(weapon, distance);
        Assert.Equal(icon, Shown());
    }

    [Theory]
    [InlineData(WeaponType.Knife)]
    [InlineData(WeaponType.CufflinkMine)]
    public void A_dog_can_be_shot_from_nearby_while_the_hero_holds_a_gun(WeaponType next)
    {
        EnemyPatrol dog = stage.Guard(150, "RoboticDog", left: true);
        dog.isVisible = dog.canSeePlayer = true;
        stage.Hero.weaponType = WeaponType.Gun;
        // The hero is 7 units from the dog, a distance at which a blow might be expected, yet the
        // gun still gets its shot.
        stage.Hero.Node.Position = new(143, 0, 0);
        dog.CheckAndEnablePlayerSelectedWeapon();
        Assert.True(dog.shootButton!.Node.IsShown);
        stage.Hero.weaponType = next;
        dog.CheckAndEnablePlayerSelectedWeapon();
        Assert.False(dog.shootButton.Node.IsShown);
    }

    [Fact]
    public void A_hidden_hero_is_offered_no_shot()
    {
        Choose(WeaponType.Gun, 25);
        stage.Hero.PretendToHide();
        guard.CheckAndEnablePlayerSelectedWeapon();
        Assert.Equal("", Shown());
    }

    [Theory]
    [InlineData(WeaponType.Gun, "shoot")]
    [InlineData(WeaponType.PoisonDart, "dart")]
    public void Behind_a_crate_the_hero_is_offered_no_shot_until_he_is_above_it(WeaponType weapon, string icon)
    {
        guard.propertiesComponent.tertiaryScope = 60;
        Choose(weapon, 25);
        // The icon is checked without the crate first, so that its absence afterwards can only
        // come from the crate.
        Assert.Equal(icon, Shown());
        // The crate at 85 stands between the hero at 75 and the guard at 100.
        stage.Wall(85).Tag = Tags.MovingCrate;
        Choose(weapon, 25);
        Assert.Equal("", Shown());
        // From 40 up the line to the guard passes over the crate, although the hero is now
        // directly above it.
        stage.PutHero(85, 40);
        guard.CheckAndEnablePlayerSelectedWeapon();
        Assert.Equal(icon, Shown());
    }

    [Fact]
    public void Nearby_a_guard_who_shoots_can_be_struck_and_one_behind_the_hero_not()
    {
        guard.Shoot();
        Assert.True(guard.shooting);
        Choose(WeaponType.Knife, 5);
        // Either blow will do, but only one at a time: two visible icons would be joined into one
        // text that matches neither.
        Assert.Contains(Shown(), new[] { "knife", "fist" });
        // Only the height differs from the call before. The hero is still 5 units away, but 4
        // units up, and the blow is withdrawn.
        stage.Hero.Node.Position = new(95, 4, 0);
        guard.CheckAndEnablePlayerSelectedWeapon();
        Assert.Equal("", Shown());
    }

    [Theory]
    [InlineData(true, WeaponType.Gun, 25, "shoot")]
    [InlineData(false, WeaponType.Gun, 5, "shoot")]
    [InlineData(true, WeaponType.Knife, 5, "")]
    public void During_his_shot_he_keeps_the_icon_of_the_next_but_is_offered_no_blow(bool aims, WeaponType weapon, float distance, string icon)
    {
        if (aims)
            guard.Shoot();
        Choose(weapon, distance);
        // An icon must be there before the shot begins, so that the empty result of the last case
        // is a withdrawal and not a lack from the start.
        Assert.NotEqual("", Shown());
        stage.Hero.Pretend(static hero => new Shooting(hero));
        guard.CheckAndEnablePlayerSelectedWeapon();
        Assert.Equal(icon, Shown());
    }

    [Theory]
    [InlineData(WeaponType.PoisonDart), InlineData(WeaponType.Gun)]
    public void A_guard_whom_the_shot_fells_has_no_icon_left(WeaponType weapon)
    {
        guard.propertiesComponent.tertiaryScope = 60;
        Choose(weapon, 25);
        Assert.NotEqual("", Shown());
        stage.Hero.Pretend(static hero => new Shooting(hero));
        if (weapon == WeaponType.PoisonDart)
            guard.InjectedByPoisonDart();
        else
            guard.FallDown(default);
        // Nothing asks the guard to choose again here, so the fall or the dart itself must take
        // the icon away.
        Assert.Equal("", Shown());
    }

    [Theory]
    [InlineData(111, 160, false)]
    [InlineData(151, 100, true)]
    public void At_either_end_of_a_floor_he_can_be_kicked_over_it(float x, float floor, bool left)
    {
        // This case uses a real level instead of the plain stage, and disposes of it when the test
        // ends.
        using var field = new FieldStage("Level5", 5);
        EnemyPatrol atEdge = LoneGuard.Put(field.Mission, new(x, floor), left);
        Assert.True(atEdge.enemyBehaviour.CheckForBalconyEndForKinfeAttack(stealth: true));
    }

    [Fact]
    public void At_an_edge_about_every_second_blow_is_a_kick_whatever_the_hero_holds()
    {
        // The edge is 3 units behind the guard as seen from the hero, near enough for a kick to
        // send him over.
        stage.Edge(103);
        int kicks = 0;
        for (int meeting = 0; meeting < 40; meeting++)
        {
            guard.Shoot();
            Choose(WeaponType.Gun, 5);
            string first = Shown();
            // The choice must hold for the whole meeting. If it were drawn again with each
            // refresh, the icon would change under the player's finger.
            for (int frame = 0; frame < 20; frame++)
                guard.CheckAndEnablePlayerSelectedWeapon();
            Assert.Equal(first, Shown());
            kicks += first == "kick" ? 1 : 0;
            // This ends the meeting, so that the next round draws anew.
            guard.enemyBehaviour.DisableStatusForButtons(null);
        }
        // Half of 40 meetings would be 20 kicks. Chance may move that by 10 either way, which for
        // a fair coin is more than three standard deviations.
        Assert.InRange(kicks, 10, 30);
    }

    [Theory]
    [InlineData(1, "shoeKnife")]
    [InlineData(0, "")]
    public void The_blade_in_his_shoe_is_offered_while_it_can_strike(int left, string icon)
    {
        ArmoryModel blade = stage.Manager.owDataHolder.GetArmory(Constants.SHOE_KNIFE)!;
        // The count is set on the same object that goes into the selection below, so the guard's
        // check sees it.
        blade.ammoCount = left;
        stage.Manager.gameSessionHandler.selectedArmories = [stage.Manager.owDataHolder.GetArmory(Constants.KNIFE)!, blade];
        guard.Shoot();
        Choose(WeaponType.ShoeKnife, 5);
        Assert.Equal(icon, Shown());
    }

    [Fact]
    public void The_blow_at_a_felled_guard_shows_while_the_hero_is_on_his_feet()
    {
        stage.Manager.gameSessionHandler.selectedArmories = [stage.Manager.owDataHolder.GetArmory(Constants.KNIFE)!];
        stage.PutHero(95);
        guard.isPlayerVisible = true;
        guard.Pretend(static guard => new Floored(guard) { IsStill = true });
        guard.EnableStabButton(StabIndex.OnFloor);
        stage.Wait(0.1f);
        Assert.Equal("stab", Shown());
        // The button was enabled once and is not touched again by the test. From here the passing
        // frames alone must hide it while the hero lies and bring it back when he is up.
        stage.Hero.Pretend(hero => new Lying(hero, guard));
        stage.Wait(0.1f);
        Assert.Equal("", Shown());
        stage.Hero.Pretend(null);
        stage.Wait(0.1f);
        Assert.Equal("stab", Shown());
    }

    [Fact]
    public void A_tap_while_the_hero_cannot_act_keeps_the_icon()
    {
        Choose(WeaponType.Gun, 25);
        stage.Hero.Pretend(hero => new Striking(hero, guard));
        // The tap is passed straight to the handler while the hero is busy striking. It must not
        // use up the icon, or the player would lose the shot without having fired.
        guard.OnShootButtonAction(guard.Node);
        Assert.Equal("shoot", Shown());
    }

    /// <summary>
    /// The distance is measured to the left of x = 100, where the constructor puts the guard, and
    /// the hero is set back on the ground. The refresh comes last because it reads the weapon and
    /// the place.
    /// </summary>
    private void Choose(WeaponType weapon, float distance)
    {
        stage.Hero.weaponType = weapon;
        stage.Hero.Node.Position = new(100 - distance, 0, 0);
        guard.CheckAndEnablePlayerSelectedWeapon();
    }

    /// <summary>
    /// No icon gives an empty text, and several are joined by spaces, so a comparison with one name
    /// also proves that no other icon is shown.
    /// </summary>
    private string Shown() => string.Join(" ",
        new[] { guard.stabButton, guard.shootButton, guard.knifeButton, guard.shoeKnifeButton, guard.poisonDartButton, guard.handActionButton, guard.kickActionButton }
            .Where(icon => icon!.Node.IsShown).Select(icon => icon!.Node.Name));
}
