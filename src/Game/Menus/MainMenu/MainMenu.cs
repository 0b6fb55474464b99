namespace Velbrand;

/// <summary>The main menu: which chapter to play and how hard, and the doors to everything else.</summary>
public sealed partial class MainMenu : WeaponGuide
{
    public Node armoryPanel = null!, LeaderBoardPanel = null!, settingsPanel = null!;
    public Label? levelText, intelText;
    public Node HardText = null!, NormalText = null!, NormalModeBorder = null!, HMBorder = null!;
    public Button leaderBoardButton = null!;
    public Node leaderBoardBadge = null!;

    /// <summary>The marks on the ranking's badge: the player's rank has gone up, or down.</summary>
    public Node rankUp = null!, rankDown = null!;

    private static GameManager Manager => GameManager.Instance;

    private static GameSessionHandler Player => Manager.gameSessionHandler;

    public override void FirstFrame()
    {
        GameManager.Instance.timeManager.Pace = 1;
        SoundManager.Instance.PlayMusic("music_main_menu", musicSourceIndex: 0);
        Player.OnUpdateScore += refreshScores;
        Manager.UpdateLeaderBoardBadge += CheckAndUpdateNotificationBadgeForLeaderBoard;
        Manager.showHardDifficultPopUp += ShowHardModeDifficultPopUp;
        Manager.ModeChanged += CheckAndUpdateBadgeStatus;
        leaderBoardButton.Interactable = OWApiHandler.HasServer && Player.gameSession?.leaderBoardScore > 0;
        leaderBoardButton.Node.Active = leaderBoardButton.Interactable;
        UpdateDifficultyModeText();
        CheckAndUpdateNotificationBadgeForLeaderBoard();
        refreshScores(0, 0, 0, 0);
        // A mission that the player has left may have brought finds and steps towards awards. A new record gives way to the server's until it is saved.
        if (Player.gameSession is { IsNew: false })
            Player.SaveSoon();
        Manager.owApiHandler?.RefreshRanking();
    }

    public override void Destroyed()
    {
        if (GameManager.Instance is not { } manager)
            return;
        manager.gameSessionHandler?.OnUpdateScore -= refreshScores;
        manager.UpdateLeaderBoardBadge -= CheckAndUpdateNotificationBadgeForLeaderBoard;
        manager.showHardDifficultPopUp -= ShowHardModeDifficultPopUp;
        manager.ModeChanged -= CheckAndUpdateBadgeStatus;
    }

    /// <summary>Shows the player's current values and ignores the arguments.</summary>
    public void refreshScores(int xp, long intel, int badges, int level)
    {
        levelText?.Number = Player.level;
        intelText?.Text = Invariant.Text(Player.intel);
    }

    public void UpdateDifficultyModeText()
    {
        bool isHard = Manager.hardLevelSelected;
        HardText.Active = HMBorder.Active = isHard;
        NormalText.Active = NormalModeBorder.Active = !isHard;
    }

    public void CheckAndUpdateNotificationBadgeForLeaderBoard()
    {
        // The player may have opened the ranking before the new list arrived.
        if (LeaderBoardPanel.Get<LeaderBoardHandler>() is { Node.IsShown: true, OpenedFirstTime: false } openRanking)
            openRanking.LoadLeaderBoardPage();
        (int before, int now) = (Player.gameSession?.oldUserRank ?? 0, Player.gameSession?.userRank ?? 0);
        leaderBoardBadge.Active = leaderBoardButton.Interactable && Player.gameSession is { lbResponseRecieved: true } && now != before;
        // The best rank is 1; 0 means none yet.
        rankUp.Active = before == 0 || now < before;
        rankDown.Active = !rankUp.Active;
    }

    public void CheckAndUpdateChapterLockStatus()
    {
        foreach (ChapterBehaviour card in Node.GetAllBelow<ChapterBehaviour>())
            card.CheckAndUpdateChapterLockStatus();
    }

    internal void ShowTaps()
    {
        foreach (ChapterBehaviour card in Node.GetAllBelow<ChapterBehaviour>())
            card.ShowTap();
    }

    public void CheckAndUpdateBadgeStatus()
    {
        UpdateDifficultyModeText();
        foreach (ChapterBehaviour card in Node.GetAllBelow<ChapterBehaviour>())
            card.UpdateBadgeStatus();
    }
}
