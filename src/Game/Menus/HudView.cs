namespace Velbrand;

/// <summary>The bar over the menus: account level, intel, badges, energy, and how to get more.</summary>
public sealed partial class HudView : Component
{
    public Label? levelText, intelText, bedgesText, rewardTimeText, energyText, moreEnergyText, shieldText, honorText, maxIntelText,
        requiredXpText, questBadgeText, battelLogBadgeCount, leagueEndTime;
    public Image? levelProgressBar;
    public Node? energyDropDown, intelDropDown, honorPanel, shieldPanel, timerRewardPanel, questButton, questBadge, BattleLogBadge,
        honorLeaguebadge, honorIcon;

    // Rewards fly to these, which shake and shine when they arrive.
    public Node? intelAnim, intelIcon, intelGlow, badgeAnim, badgeIcon, badgeGlow, shieldAnim, shieldIcon, shieldGlow, energyAnim, energyIcon,
        energyGlow, energyDeduction, intelDeduction;

    /// <summary>The mission brief lies below the bar.</summary>
    public bool isWeaponSelectionActive;

    /// <summary>The intel that the bar showed last. A gain that raised it by less did not fit into the storage.</summary>
    private long shownIntel;

    private static GameSessionHandler Player => GameManager.Instance.gameSessionHandler;

    public override void FirstFrame()
    {
        Player.OnUpdateScore += Refresh;
        Refresh(0, 0, 0, 0);
    }

    public override void Enabled()
    {
        if (GameManager.Instance.gameSessionHandler is not { } player)
            return;
        player.UpdateHud();
        StartRoutine(KeepHours());
    }

    public override void Destroyed() => GameManager.Instance?.gameSessionHandler?.OnUpdateScore -= Refresh;

    public void UpdateHUDUI(int xp, long intel, int badges, int level)
    {
        ShowMaxIntel();
        intelText?.Text = Invariant.Text(intel);
        bedgesText?.Number = badges;
        levelText?.Number = level;
        ShowProgress();
        ShowHonour();
    }

    /// <summary>The parameters are the changes; the bar shows the sums.</summary>
    private void Refresh(int xp, long intel, int badges, int level)
    {
        bool wasCut = intel > 0 && Player.intel < shownIntel + intel;
        shownIntel = Player.intel;
        UpdateHUDUI(Player.xp, Player.intel, Player.badges, Player.level);
        updateQuetBadgeViewWithCount(Player.gameSession?.questsList.Count(static quest => quest.CanCollect) ?? 0);
        if (wasCut && intelDropDown is { Active: false } && Node.IsShown)
            AnimateIntelDropDown();
    }

    public int GetLevelUpXp(int level) => GameManager.Instance.owDataHolder.EndOfLevel(level);

    /// <summary>On the last level the bar is full.</summary>
    private void ShowProgress()
    {
        (int have, int needed) = GameManager.Instance.owDataHolder.LevelProgress;
        requiredXpText?.Text = needed > 0 ? $"{have}/{needed}" : "";
        levelProgressBar?.Fill = needed > 0 ? (float)have / needed : 1;
    }

    private void ShowMaxIntel() =>
        maxIntelText?.Text = $"{LocalizationManager.Instance.GetText("max")}: {Invariant.Text(Player.totalIntelStorage)}";
}

/// <summary>Keeps the text on its object equal to the player's intel.</summary>
public sealed class IntelTextUpdater : Component
{
    private Label? intelText;

    private static GameSessionHandler Player => GameManager.Instance.gameSessionHandler;

    public override void Created() => intelText = Node.Get<Label>();

    public override void FirstFrame()
    {
        RefreshIntel(0, 0, 0, 0);
        Player.OnUpdateScore += RefreshIntel;
    }

    public override void Destroyed() => GameManager.Instance?.gameSessionHandler?.OnUpdateScore -= RefreshIntel;

    public void RefreshIntel(int xp, long intel, int badges, int level) => intelText?.Text = Invariant.Text(Player.intel);
}
