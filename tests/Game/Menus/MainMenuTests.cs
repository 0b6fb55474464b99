namespace Velbrand.Tests;

public sealed class MainMenuTests : IDisposable
{
    private readonly PlayerStage stage = new();
    private readonly MainMenu menu;

    public MainMenuTests()
    {
        MenuStage.AddContent(stage.World, []);
        stage.World.Resources.Read<AnimationController>(static _ => null);
        stage.World.Resources.Read<Figure>(static _ => null);
        stage.Manager.owDataHolder = OWDataHolder.LoadDataFromResources()!;
        stage.Player.ResumeUserSession();
        stage.World.Scenes.Source = static name => Blueprint.Parse(name, ContentSource.Read($"scenes/{name}.json"));
        stage.World.Scenes.Load(SceneNames.MainMenu);
        Pass(0.1f);
        menu = stage.World.FindFirst<MainMenu>()!;
    }

    private static UIManager Screens => GameManager.Instance.uiManager;

    private GameSession Session => stage.Player.gameSession!;

    private ChapterBehaviour First => menu.Node.GetBelow<ChapterBehaviour>()!;

    public void Dispose() => stage.Dispose();

    [Fact]
    public void AChapterWithACheckpointOffersToGoOn()
    {
        ReloadLevelSession.SaveToFile(new());
        (Session.LevelRetryCount, Session.currentSavedLevelCode) = (2, "L1");
        First.OnChapterClick();
        Assert.True(menu.resumePopUp.Node.IsShown);
        Assert.Equal("2", menu.RetryCountText.Text);
        Assert.Equal(First.Node.Area!.ScreenMiddle, menu.resumePopUp.ScreenMiddle);
        menu.OnRestartLevelClicked();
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
        Assert.False(menu.resumePopUp.Node.IsShown);
        Assert.False(ReloadLevelSession.HasSavedFile);
        Assert.Equal("", Session.currentSavedLevelCode);
        Assert.Single(Screens.panelSwitcher.ScreenTraceStack);
    }

    [Fact]
    public void TheBackKeyClosesWhatLiesOnTop()
    {
        menu.ShowSettingsPanel();
        Screens.alertController.ShowCommonAlert("a", "b");
        Back();
        Assert.True(Screens.alertController.CurrentAlert == null);
        Assert.True(menu.settingsPanel.IsShown);
        Back();
        Assert.False(menu.settingsPanel.IsShown);
        Back();
        Back();
        Assert.True(Screens.alertController.CurrentAlert == null);
        Assert.False(stage.World.WantsToQuit);
        Back();
        Screens.alertController.CurrentAlert!.Get<AlertView>()!.OnRightButtonClick();
        Assert.True(stage.World.WantsToQuit);
    }

    [Fact]
    public void QuestsOfThePlayerAreCopiesAndPayOnce()
    {
        menu.ShowAchievements();
        QuestModal quest = Session.questsList[0];
        Assert.Equal(stage.Manager.owDataHolder.questsInfo.Count, Session.questsList.Count);
        (quest.currentCount, quest.isCompleted) = (quest.totalCount, true);
        Assert.False(stage.Manager.owDataHolder.questsInfo.Exists(static known => known.isCompleted));

        menu.LoadAchievements();
        QuestItemView row = menu.Node.GetAllBelow<QuestItemView>().First(view => view.rewardModal == quest);
        long before = stage.Player.intel;
        row.CollectAction(0);
        row.CollectAction(0);
        Assert.Equal(before + quest.reward!.intel, stage.Player.intel);
    }

    [Theory]
    [InlineData("a@bc.de", true)]
    [InlineData("ab@mail.example.org", true)]
    [InlineData("ab@c", false)]
    [InlineData("@mail.com", false)]
    [InlineData("a@b@mail.com", false)]
    public void OrdinaryAddressesAreAccepted(string address, bool expected) => Assert.Equal(expected, SettingsHandler.IsAddress(address));

    private void Back()
    {
        stage.World.Touches.PressBack();
        Pass(0.04f);
    }

    private void Pass(float seconds)
    {
        for (float time = 0; time < seconds; time += 0.02f)
            stage.World.Frame(0.02f);
    }
}
