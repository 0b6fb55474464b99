namespace Velbrand.Tests;

public sealed class MainMenuTests : IDisposable
{
    private readonly MainMenuStage stage = new();

    private UIManager Screens => stage.Screens;

    private GameSession Session => stage.Player.gameSession!;

    private MainMenu Menu => stage.Menu;

    private ChapterBehaviour First => Menu.Node.GetBelow<ChapterBehaviour>()!;

    public void Dispose() => stage.Dispose();

    [Fact]
    public void AChapterWithACheckpointOffersToGoOn()
    {
        ReloadLevelSession.SaveToFile(new());
        (Session.LevelRetryCount, Session.currentSavedLevelCode) = (2, "L1");
        First.OnChapterClick();
        Assert.True(Menu.resumePopUp.Node.IsShown);
        Assert.Equal("2", Menu.RetryCountText.Text);
        Assert.Equal(First.Node.Area!.ScreenMiddle, Menu.resumePopUp.ScreenMiddle);
        Menu.OnRestartLevelClicked();
        Assert.False(ReloadLevelSession.HasSavedFile);
        Assert.Equal((2, "L1"), (Session.LevelRetryCount, Session.currentSavedLevelCode));
        Assert.Equal("LevelSelectionScreenV2", Screens.panelSwitcher.CurrentScreenObject!.Name);
    }

    [Theory]
    [InlineData(0, "L1")]
    [InlineData(2, "L4")]
    public void ACheckpointThatDoesNotCountIsForgotten(int retries, string saved)
    {
        ReloadLevelSession.SaveToFile(new());
        (Session.LevelRetryCount, Session.currentSavedLevelCode) = (retries, saved);
        First.OnChapterClick();
        Assert.False(Menu.resumePopUp.Node.IsShown);
        Assert.False(ReloadLevelSession.HasSavedFile);
        Assert.Equal("", Session.currentSavedLevelCode);
        Assert.Single(Screens.panelSwitcher.ScreenTraceStack);
    }

    [Fact]
    public void TheBackKeyClosesWhatLiesOnTop()
    {
        Menu.ShowSettingsPanel();
        Screens.alertController.ShowCommonAlert("a", "b");
        stage.Back();
        Assert.True(Screens.alertController.CurrentAlert == null);
        Assert.True(Menu.settingsPanel.IsShown);
        stage.Back();
        Assert.False(Menu.settingsPanel.IsShown);
        stage.Back();
        stage.Back();
        Assert.True(Screens.alertController.CurrentAlert == null);
        Assert.False(stage.World.WantsToQuit);
        stage.Back();
        Screens.alertController.CurrentAlert!.Get<AlertView>()!.OnRightButtonClick();
        Assert.True(stage.World.WantsToQuit);
    }

    [Fact]
    public void QuestsOfThePlayerAreCopiesAndPayOnce()
    {
        Menu.ShowAchievements();
        QuestModal quest = Session.questsList[0];
        Assert.Equal(GameManager.Instance.owDataHolder.questsInfo.Count, Session.questsList.Count);
        (quest.currentCount, quest.isCompleted) = (quest.totalCount, true);
        Assert.False(GameManager.Instance.owDataHolder.questsInfo.Exists(static known => known.isCompleted));

        Menu.LoadAchievements();
        QuestItemView row = Menu.Node.GetAllBelow<QuestItemView>().First(view => view.rewardModal == quest);
        long before = stage.Player.intel;
        row.CollectAction(0);
        row.CollectAction(0);
        Assert.Equal(before + quest.reward!.intel, stage.Player.intel);
    }

    [Theory]
    [InlineData(2, 0)]
    [InlineData(3, 50)]
    public void AFullCollectionPaysOnce(int found, int expected)
    {
        Session.allCollections.AddRange(Enumerable.Range(20, found).Select(static i => new CollectibleObjectModal { collectibleCode = $"C{i}" }));
        Menu.ShowCollections();
        CollectionsPanel panel = stage.World.FindFirst<CollectionsPanel>()!;
        stage.Pass(0.04f);
        panel.ShowCollectionScreen(6);
        Assert.Equal(expected > 0, panel.collectButton.Node.IsShown);
        long before = stage.Player.intel;
        for (int i = 0; i < 2 && expected > 0; i++)
        {
            panel.CollectAction();
            panel.ShowCollectionScreen(6);
        }
        Assert.Equal((before + expected, expected == 0), (stage.Player.intel, panel.collectButton.Interactable));
    }

    [Theory]
    [InlineData("a@bc.de", true)]
    [InlineData("ab@mail.example.org", true)]
    [InlineData("ab@c", false)]
    [InlineData("@mail.com", false)]
    [InlineData("a@b@mail.com", false)]
    public void OrdinaryAddressesAreAccepted(string address, bool expected) => Assert.Equal(expected, SettingsHandler.IsAddress(address));
}
