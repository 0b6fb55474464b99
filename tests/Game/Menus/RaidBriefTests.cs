/*
 * Plays the way from the hideout into the brief of a raid, mostly with simulated taps, and checks
 * which weapons are shown and packed there. Each test starts with OpenRaid, which opens the
 * seventh menu item of the hub and then, through OpenBrief, the brief behind it. Carried reads the
 * weapons from the item views on the brief, Packed from the models that the brief holds, so a test
 * can ask both what is seen and what is stored. The hub and the brief are looked up again at each
 * use, because going back removes the brief and opening it brings another search result.
 */
namespace Velbrand.Tests;

/// <summary>From the hideout to the door of a raid, by touch alone.</summary>
public sealed class RaidBriefTests : IDisposable
{
    private readonly MainMenuStage stage = new(SceneNames.BaseBuilder);

    private MainMenuHandler Hub => stage.World.FindFirst<MainMenuHandler>()!;

    /// <summary>The one that is seen: the brief of the campaign waits in the same scene under the same name.</summary>
    private LevelScreen Brief => stage.World.FindFirst<LevelScreen>()!;

    /// <summary>
    /// The query runs anew whenever it is enumerated. A test that wants to compare with an earlier
    /// state must copy it into an array first, as the ones that remove the knife do.
    /// </summary>
    private IEnumerable<string> Carried => Brief.Node.GetAllBelow<LevelWeaponItem>().Select(static item => item.weaponCode);

    /// <summary>
    /// OfType leaves out empty entries and entries of another type, so only places that really hold
    /// a weapon are compared, in their stored order.
    /// </summary>
    private IEnumerable<string> Packed => Brief.selectedArmory.OfType<ArmoryModel>().Select(static weapon => weapon.objectCode);

    public void Dispose() => stage.Dispose();

    [Fact]
    public void A_tapped_weapon_is_explained_and_the_way_on_and_back_stays_open()
    {
        OpenRaid();
        LevelScreen brief = Brief;
        stage.Tap(brief.Node.GetBelow<LevelWeaponItem>()!.Node);
        Assert.True(brief.weaponTutorialPanel!.IsShown);
        Assert.True(brief.knifeTutorial!.IsShown);
        stage.Tap(brief.weaponTutorialPanel);
        Assert.False(brief.weaponTutorialPanel.IsShown);
        Assert.True(brief.startButton.IsShown);
        stage.Tap(brief.Node.Find("stage/back"));
        // Going back must take the brief out of the scene's search as well as hide it; the second
        // OpenBrief then has to bring a usable one.
        Assert.Null(stage.World.FindFirst<LevelScreen>());
        OpenBrief();
        Assert.True(Brief.startButton.IsShown);
    }

    [Fact]
    public void What_the_chapters_hand_out_is_packed_from_the_first_raid_on()
    {
        stage.Player.CurrentCampaignLevel = 2;
        OpenRaid();
        Assert.Equal([Constants.KNIFE, Constants.SHOE_KNIFE, Constants.GUN], Carried);
        stage.Back();
        // The level is raised while the brief is closed. Only opening it again shows whether the
        // weapons are worked out afresh: three at level 2, four at level 4.
        stage.Player.CurrentCampaignLevel = 4;
        stage.Tap(Hub.menuItems[6].menuItemPanel!.Find("sheet/open"));
        Assert.Equal(4, Carried.Count());
    }

    [Fact]
    public void Whoever_has_no_weapon_yet_finds_the_knife_that_he_is_lent_among_his_weapons()
    {
        OpenRaid();
        Assert.Equal([Constants.KNIFE], Carried);
        // Single throws when no button or more than one has this name, so a renamed or doubled
        // button fails here and not in a later assertion.
        stage.Tap(Brief.LevelInfoPanel.GetAllBelow<Button>().Single(static button => button.Node.Name == "armoryButton").Node);
        ArmoryCellV2 knife = Brief.Node.GetBelow<ArmoryCellV2>()!;
        stage.Tap(knife.removeButton.Node);
        stage.Pass(0.5f);
        Assert.Empty(Packed);
        stage.Tap(knife.equipeButton.Node);
        Assert.Equal([Constants.KNIFE], Packed);
    }

    /// <summary>Below the button that leads to the weapons lies the last one that the player carries.</summary>
    [Fact]
    public void Whoever_double_clicks_takes_his_weapons_along_and_can_change_them()
    {
        stage.Player.CurrentCampaignLevel = 4;
        OpenRaid();
        string[] carried = [.. Carried];
        stage.DoubleClick(Brief.LevelInfoPanel.GetAllBelow<Button>().Single(static button => button.Node.Name == "armoryButton").Node);
        // The second click lands on the page that the first one has opened. It must not take out
        // the weapon that lies there, so the packed list still equals the one read before, order
        // included.
        Assert.Equal(carried, Packed);

        ArmoryCellV2 knife = Brief.Node.GetBelow<ArmoryCellV2>()!;
        stage.DoubleClick(knife.removeButton.Node);
        // The knife is the first entry, so exactly that one is missing. If the second click also
        // counted, on this or another card, the rest would differ from carried[1..].
        Assert.Equal(carried[1..], Packed);
        stage.DoubleClick(knife.equipeButton.Node);
        // The comparison includes the order: the knife has to return to the front and not to the
        // end of the list.
        Assert.Equal(carried, Packed);
        stage.DoubleClick(knife.equipeButton.Node.Parent!.Find("info"));
        Assert.True(knife.Node.Find("back")!.IsShown);
    }

    /// <summary>A second click of the arrow must not leave the brief, whose own arrow lies at the same place.</summary>
    [Fact]
    public void The_arrow_above_the_weapons_leads_back_to_the_brief_which_shows_what_was_chosen()
    {
        stage.Player.CurrentCampaignLevel = 4;
        OpenRaid();
        string[] carried = [.. Carried];
        stage.Tap(Brief.LevelInfoPanel.GetAllBelow<Button>().Single(static button => button.Node.Name == "armoryButton").Node);
        stage.Tap(Brief.Node.GetBelow<ArmoryCellV2>()!.removeButton.Node);
        stage.DoubleClick(Brief.ArmoryInfoPanel.Find("pageBack"));
        Assert.True(Brief.startButton.IsShown);
        // The brief is read again here, from its own item views, so this proves that the change
        // made among the weapons has reached the page before it.
        Assert.Equal(carried[1..], Carried);
    }

    /// <summary>A large card invites two fingers.</summary>
    [Fact]
    public void Nothing_stays_behind_of_a_weapon_that_two_fingers_have_carried()
    {
        stage.Player.CurrentCampaignLevel = 4;
        OpenRaid();
        stage.Tap(Brief.LevelInfoPanel.GetAllBelow<Button>().Single(static button => button.Node.Name == "armoryButton").Node);
        stage.Pass(0.5f);
        Vector2 card = Brief.Node.GetBelow<ArmoryCellV2>()!.Node.Area!.ScreenMiddle;
        // Counted before a finger touches the card, as the measure for both later counts.
        int pictures = Brief.Node.GetAllBelow<Image>().Count();
        for (int finger = 1; finger <= 2; finger++)
            stage.World.Touches.Down(finger, card);
        stage.Pass(0.02f);
        for (int finger = 1; finger <= 2; finger++)
            stage.World.Touches.Move(finger, card + new Vector2(0, 50));
        stage.Pass(0.02f);
        // Two fingers move the same card, yet only one additional picture may exist while it is
        // carried.
        Assert.Equal(pictures + 1, Brief.Node.GetAllBelow<Image>().Count());
        // Both fingers are lifted at the place where they went down, and shortly afterwards the
        // number of pictures has to be the old one.
        for (int finger = 1; finger <= 2; finger++)
            stage.World.Touches.Up(finger, card);
        stage.Pass(0.06f);
        Assert.Equal(pictures, Brief.Node.GetAllBelow<Image>().Count());
    }

    /// <summary>Five weapons filled the screen exactly: grenades, mine and darts lay beside it, and nothing said so.</summary>
    [Fact]
    public void Whoever_has_many_weapons_sees_that_their_row_goes_on()
    {
        stage.Player.CurrentCampaignLevel = 8;
        OpenRaid();
        Brief.NextClick();
        stage.Pass(0.1f);
        Area[] cards = [.. Brief.Node.GetAllBelow<ArmoryCellV2>().Select(static card => card.Node.Area!)];
        // The window is two levels above a card; the node between them is the row that holds the
        // cards.
        Area window = cards[0].Node.Parent!.Parent!.Area!;
        // Width is measured in units of the interface, ScreenMiddle in those of the screen. The
        // scale converts half the width before it is added to the middle, which gives the right
        // edge.
        float edge = window.ScreenMiddle.X + window.Width * stage.World.Screen.Scale / 2;
        // A card is cut by the edge when its middle is nearer to it than half its width. A card
        // 200 wide on the screen counts at a distance of 60, but not at 100, where it only touches
        // the edge.
        Assert.Contains(cards, card => MathF.Abs(card.ScreenMiddle.X - edge) < card.Width * stage.World.Screen.Scale / 2);
    }

    private void OpenRaid()
    {
        stage.Tap(Hub.menuItems[6].Node);
        stage.Pass(1);
        OpenBrief();
    }

    /// <summary>
    /// Needs the sheet of the menu item to be open already, as OpenRaid leaves it. It therefore
    /// also serves to open the brief again after a step back.
    /// </summary>
    private void OpenBrief()
    {
        stage.Tap(Hub.menuItems[6].menuItemPanel!.Find("sheet/open"));
        stage.Pass(1.6f);
    }
}
