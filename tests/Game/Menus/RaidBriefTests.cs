namespace Velbrand.Tests;

/// <summary>From the hideout to the door of a raid, by touch alone.</summary>
public sealed class RaidBriefTests : IDisposable
{
    private readonly MainMenuStage stage = new(SceneNames.BaseBuilder);

    private MainMenuHandler Hub => stage.World.FindFirst<MainMenuHandler>()!;

    /// <summary>The one that is seen: the brief of the campaign waits in the same scene under the same name.</summary>
    private LevelScreen Brief => stage.World.FindFirst<LevelScreen>()!;

    private IEnumerable<string> Carried => Brief.Node.GetAllBelow<LevelWeaponItem>().Select(static item => item.weaponCode);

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
        Assert.Null(stage.World.FindFirst<LevelScreen>());
        stage.Tap(Hub.menuItems[6].menuItemPanel!.Find("sheet/open"));
        Assert.True(Brief.startButton.IsShown);
    }

    [Fact]
    public void What_the_chapters_hand_out_is_packed_from_the_first_raid_on()
    {
        stage.Player.CurrentCampaignLevel = 2;
        OpenRaid();
        Assert.Equal([Constants.KNIFE, Constants.SHOE_KNIFE, Constants.GUN], Carried);
        stage.Back();
        stage.Player.CurrentCampaignLevel = 4;
        stage.Tap(Hub.menuItems[6].menuItemPanel!.Find("sheet/open"));
        Assert.Equal(4, Carried.Count());
    }

    private void OpenRaid()
    {
        stage.Tap(Hub.menuItems[6].Node);
        stage.Pass(1);
        stage.Tap(Hub.menuItems[6].menuItemPanel!.Find("sheet/open"));
    }
}
