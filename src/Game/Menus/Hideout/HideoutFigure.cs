namespace Velbrand;

/// <summary>A number about the player that the hideout shows.</summary>
public enum HideoutCount
{
    Name,
    Stars,
    Level,
    Badges,
    Weapons,
    Honour,
    Chapters,
    News,

    /// <summary>The highest floor that the player has reached in the tower.</summary>
    Floor,
}

/// <summary>Keeps a number in the hideout up to date.</summary>
public sealed class HideoutFigure : Component
{
    private const int Weapons = 8, Chapters = 10;

    public HideoutCount shows;

    private bool isCovered;

    private static GameSessionHandler Player => GameManager.Instance.gameSessionHandler;

    public override void Enabled() => Show();

    /// <summary>Updates the figure after another screen was open, where the hero may have changed.</summary>
    public override void EachFrame()
    {
        bool wasCovered = isCovered;
        isCovered = GameManager.Instance.uiManager.panelSwitcher.ScreenTraceStack.Count > 0;
        if (wasCovered && !isCovered)
            Show();
    }

    internal void Show()
    {
        if (Player is null)
            return;
        Node.Get<Label>()?.Text = Text;
        if (shows == HideoutCount.Badges)
            Node.Parent?.Find("what")?.Get<TextLocalizer>()?.TargetID = Player.badges == 1 ? "oneBadge" : "badge";
    }

    private string Text => shows switch
    {
        HideoutCount.Name => Player.NameInCapitals,
        HideoutCount.Stars => OutOf(CampaignLevels.Stars, CampaignLevels.StarsOfLevel * Chapters),
        HideoutCount.Level => $"{LocalizationManager.Instance.GetText("uiLevel")} {Player.level}",
        HideoutCount.Badges => Invariant.Text(Player.badges),
        HideoutCount.Weapons => $"{CountWeapons()}/{Weapons}",
        HideoutCount.Honour => Invariant.Text(Player.honorPoints),
        HideoutCount.Chapters => OutOf(CampaignLevels.Won, Chapters),
        HideoutCount.News => Invariant.Text(GameManager.Instance.offersController?.allOffers?.Count(Player.IsNew) ?? 0),
        HideoutCount.Floor => Invariant.Text(Tower.Record),
        _ => "",
    };

    /// <summary>A player may have won chapters of a later version, too.</summary>
    private static string OutOf(int count, int all) => $"{Math.Min(count, all)}/{all}";

    /// <summary>Those of a chapter that has just opened count too.</summary>
    private static int CountWeapons()
    {
        Player.KeepChapterWeapons();
        return Player.gameSession?.armoryData.GetUnlockArmoriesWeaponsCodes().Length ?? 0;
    }
}
