/*
 * Builds several weapon choosers by hand on a running mission and checks which weapon the hero
 * holds after a drag, a click or a tap. The constructor gives the player exactly two armories, A
 * and B, so choosers with five places have to repeat them as A, B, A, B, A. Places makes the five
 * items that the wheel and the ring share, while the dial and the list build their own. The last
 * test turns to WeaponsController, which keeps a list of codes and a count of hacks.
 */
namespace Velbrand.Tests;

/// <summary>The choosers beside the weapon bar. No mission of the campaign has one, so each is put together here.</summary>
public sealed class WeaponWheelTests : IDisposable
{
    private const string A = Constants.GUN, B = Constants.KNIFE;

    private readonly MissionStage stage = new();
    private readonly PlayerControl hero;

    public WeaponWheelTests()
    {
        stage.Play("Level4", 4);
        stage.Wait(0.2f);
        hero = stage.Mission.playerController!;
        OWDataHolder master = stage.Manager.owDataHolder;
        // The order matters, as the choosers deal the weapons out in the order of this list.
        stage.Player.selectedArmories = [master.GetArmory(A)!, master.GetArmory(B)!];
    }

    public void Dispose() => stage.Dispose();

    private static Press At(float x, float y) => new(0, new(x, y), default, default);

    /// <summary>
    /// Five items at heights 0, -100, -200, -300 and -400, so the middle one lies at -200. Each has
    /// a child named Weapon with an image of its own. The spread builds them at once, so the list
    /// can be gone through again without making new nodes.
    /// </summary>
    private List<Node> Places(Node parent) => [.. Enumerable.Range(0, 5).Select(place =>
    {
        var item = new Node($"place{place}", parent);
        item.Add<Image>().Area.AnchoredPosition = new(0, -100 * place);
        new Node("Weapon", item).Add<Image>();
        return item;
    })];

    [Fact]
    public void The_wheel_turns_by_one_at_a_drag_or_a_tap_and_the_hero_takes_what_comes_to_the_middle()
    {
        var wheel = new Node("wheel", stage.Mission.mainDriver!.canvas.Node);
        List<Node> items = Places(wheel);
        WeaponScroll scroll = wheel.Add<WeaponScroll>();
        scroll.weaponsList = [.. items];
        // Gives the wheel time to set itself up: it renames the items from place0 and so on to
        // weapon codes and fades them towards both ends.
        stage.Wait(0.5f);
        Assert.Equal([A, B, A, B, A], scroll.weaponsList.Select(static item => item.Name));
        Assert.Equal(A, hero.selectedWeapon);
        Assert.Equal([0, 0.6f, 1, 0.6f, 0], items.Select(static item => item.Get<Image>()!.Alpha));

        scroll.DragBegan(At(0, 0));
        // A drag of 2 is too short to turn the wheel; at 5 it moves on by one place, from A to B.
        scroll.Dragged(At(0, 2));
        Assert.Equal(A, hero.selectedWeapon);
        scroll.Dragged(At(0, 5));
        Assert.Equal(B, hero.selectedWeapon);
        // The wheel has to come to rest first.
        scroll.Dragged(At(0, 50));
        // Long enough for the turn to end. Had the pull to 50 counted as well, items[4] would be
        // in the middle instead of items[3].
        stage.Wait(0.7f);
        Assert.Equal(items[3], scroll.weaponsList[2]);
        Assert.Equal(-200, items[3].Area!.AnchoredPosition.Y, 0.01f);

        // A click on the item already in the middle changes nothing; the next one, items[4], moves
        // up and brings A.
        items[3].Get<Button>()!.Clicked.Raise();
        Assert.Equal(B, hero.selectedWeapon);
        items[4].Get<Button>()!.Clicked.Raise();
        Assert.Equal(A, hero.selectedWeapon);
    }

    [Fact]
    public void The_dial_stops_with_a_weapon_at_the_marker()
    {
        // The marker lies 10 to the right of the dial's centre, just where the slot with angle 0
        // is put.
        Node dial = new("dial") { Place = new(900, 900) }, marker = new("marker") { Place = new(910, 900) };
        marker.Add<BoxCollider>().Size = new(0.2f);
        CircularWeaponScroll scroll = new Node("scroll").Add<CircularWeaponScroll>();
        (scroll.CircularView, scroll.centerObject, scroll.angle) = (dial, marker, 72);
        for (int i = 0; i < 5; i++)
        {
            // Five slots at steps of 72 degrees fill the circle of radius 10. Neighbours are about
            // 11.8 apart and each box is 2 wide, so the small marker touches one slot at a time.
            float angle = i * 72 * MathF.PI / 180;
            var slot = new Node($"slot{i}", dial) { Layer = Layers.Weapon, LocalPosition = new(10 * MathF.Cos(angle), 10 * MathF.Sin(angle), 0) };
            slot.Add<BoxCollider>().Size = new(2);
            scroll.slots.Add(slot);
        }
        stage.Wait(0.1f);
        Assert.Equal([A, B, A, B, A], scroll.weaponsList.Select(static item => item.Name));

        scroll.OnClickedWeapon(scroll.weaponsList[3]);
        // The turn takes time; the index, the weapon and the finished flag are compared after it.
        stage.Wait(1);
        // One place back, and two degrees beyond: the second slot lies at the marker.
        Assert.Equal((4, A, true), (scroll.selectedIndex, hero.selectedWeapon, scroll.rotationFinished));
    }

    [Fact]
    public void The_ring_lays_itself_around_the_chosen_one()
    {
        var ring = new Node("ring", stage.Mission.mainDriver!.canvas.Node);
        List<Node> items = Places(ring);
        CircularWeaponSelection selection = ring.Add<CircularWeaponSelection>();
        (selection.Weaponslist, selection.Angleslist) = ([.. items], [0, 10, 20, 30, 40]);
        // Takes down the five positions before anything moves, as the ring hands them out again in
        // the new order.
        selection.WeaponsPositionsList = [.. items.Select(static item => item.Area!.AnchoredPosition)];

        selection.SetDefaultWeapon();
        // The last item comes to the front and the others move back by one. So items[4] gets the
        // first position, height 0, and items[2] the fourth angle, 30.
        Assert.Equal([items[4], items[0], items[1], items[2], items[3]], selection.Weaponslist);
        Assert.Equal((0, 30), (items[4].Area!.AnchoredPosition.Y, items[2].LocalRotation.Z));
    }

    [Fact]
    public void The_list_folds_out_and_hands_over_what_is_tapped()
    {
        var list = new Node("list", stage.Mission.mainDriver!.canvas.Node);
        WeaponSelection selection = list.Add<WeaponSelection>();
        selection.WeaponSelectionPanel = new Node("panel", list);
        selection.WeaponSelectionPanel.Add<Image>().Area.Size = new(10, 80);
        selection.selectedWeaponImage = new Node("hand", list).Add<Image>();
        // The entries start hidden, so those active after the toggle were shown by it. Knife stays
        // folded away.
        foreach (string name in (string[])["Knife", "Gun", "UmbrellaGun", "ShoesKnife"])
            selection.weaponsList.Add(new Node(name, list) { Active = false });
        stage.Wait(0.04f);

        selection.ToggleWeaponsList();
        Assert.Equal(["Gun", "UmbrellaGun", "ShoesKnife"], selection.weaponsList.Where(static entry => entry.Active).Select(static entry => entry.Name));
        // The panel grows in width from 10 to 784 and keeps its height of 80.
        Assert.Equal(new Vector2(784, 80), selection.WeaponSelectionPanel.Area!.Size);
        // Hands over by the name of the entry: Gun becomes the gun's code in the hero's hand, and
        // the picture of the weapon held is scaled to 0.7.
        selection.WeaponSelected(selection.weaponsList[1]);
        Assert.Equal((Constants.GUN, 0.7f), (hero.selectedWeapon, selection.selectedWeaponImage.Node.Scale.X));
        selection.ToggleWeaponsList();
        Assert.False(selection.WeaponSelectionPanel.Active);
    }

    [Fact]
    public void Charges_of_the_own_count_never_show_less_than_nothing()
    {
        WeaponsController weapons = new Node("weapons").Add<WeaponsController>();
        // Adding o88 twice leaves one entry, and disabling o61, which was never added, does no
        // harm.
        foreach (string name in (string[])["o88", "o59", "o88"])
            weapons.AddWeapon(name);
        weapons.DisableWeapon("o61");
        Assert.Equal(["o59", "o88"], weapons.AvailableWeapons);
        for (int i = 0; i < 3; i++)
            weapons.UpdateArModeHackCount();
        // The count itself rises to 3, while the text stops at 0 instead of going below.
        Assert.Equal((3, "0"), (weapons.ArModeHackCount, stage.Mission.mainDriver!.ArHackCountText.Text));
    }
}
