/*
 * Fills the passport page from the player's session and the catalogue. Enabled runs RefreshPanel,
 * which stops when there is no session and otherwise calls the Show methods in turn, each writing
 * its own labels, bars or cards. The cards are copies of two hidden templates; they are thrown
 * away and built anew at each refresh. ChangeName opens the name panel on top and subscribes
 * ShowName to it, so an accepted name appears here without a full refresh.
 */
namespace Velbrand;

/// <summary>The player's passport: his name, his progress, his security room and his weapons.</summary>
public sealed class ProfileScreen : Component
{
    private const string NamePanel = "ProfileNamePanel";

    /// <summary>
    /// Holds the copies only, never the two templates: ShowCards destroys whatever is in it, and
    /// without the templates no further card could be made.
    /// </summary>
    private readonly List<Node> cards = [];

    public Label playerNameTxt = null!, levelValue = null!, honorValue = null!, attacksWon = null!, defenceWon = null!, starsWon = null!,
        campaignProgress = null!, securityRoomLevel = null!, intelGenerated = null!, storage = null!, hackTime = null!;
    public Image levelProgressBar = null!, campaignProgressBar = null!, securityRoomImage = null!;

    /// <summary>The security room's values at its level.</summary>
    public UpgradeInfoModal? currentLevelUpgradeModal;

    /// <summary>The hidden cards that all others are copied from.</summary>
    public ProfileArmoryItem armoryItem = null!;
    public ProfileBaseItem baseItem = null!;

    private static GameManager Manager => GameManager.Instance;

    private static GameSessionHandler Player => Manager.gameSessionHandler;

    private static LocalizationManager Texts => LocalizationManager.Instance;

    public override void Enabled() => RefreshPanel();

    public void RefreshPanel()
    {
        // The labels keep what they showed before. ShowCards counts on this check when it reads
        // the session without one of its own.
        if (Player.gameSession is null)
            return;
        ShowName();
        ShowLevel();
        honorValue.Number = Player.honorPoints;
        attacksWon.Number = Player.attacksWon;
        defenceWon.Number = Player.defenseWon;
        starsWon.Number = CampaignLevels.Stars;
        ShowCampaign();
        ShowSecurityRoom();
        ShowCards();
    }

    public int GetLevelUpXp(int currentLevel) => Manager.owDataHolder.EndOfLevel(currentLevel);

    public Sprite? GetImageFor(string categoryCode, string objectCode) => ProfileBaseItem.IconOf(categoryCode, objectCode);

    public void dismissAction() => Manager.uiManager.BackClick();

    /// <summary>The pen beside the player's name.</summary>
    public void ChangeName()
    {
        if (Manager.uiManager.CreateScreen(NamePanel, popPreviousScreen: false, keepPreviousScreenAlive: true)?.Get<ProfileNameScreen>() is not { } panel)
            return;
        // Taking the handler off first keeps it subscribed once when the same panel comes back on
        // a second tap; removing one that is not there does nothing.
        panel.callBack -= ShowName;
        panel.callBack += ShowName;
    }

    private void ShowName() => playerNameTxt.Text = Player.NameInCapitals;

    private void ShowLevel()
    {
        (int have, int needed) = Manager.owDataHolder.LevelProgress;
        levelValue.Text = LevelText(Player.GameLevel);
        // The cast comes before the division, as whole numbers would give 0 until the level is
        // full: 30 of 120 fills 0.25. When nothing is needed the bar is full, whereas the campaign
        // bar is empty without levels.
        levelProgressBar.Fill = needed > 0 ? (float)have / needed : 1;
    }

    private void ShowCampaign()
    {
        int all = CampaignLevels.Count, done = CampaignLevels.Passed;
        campaignProgress.Text = $"{done}/{all}";
        campaignProgressBar.Fill = all > 0 ? (float)done / all : 0;
    }

    private void ShowSecurityRoom()
    {
        int level = Player.FetchLevel();
        // May be null; the figures below then fall back to 0, which also hides the intel line.
        currentLevelUpgradeModal = Manager.owDataHolder.GetUpgradeInfoForEntity(Constants.SECURITY_ROOM_CATEGORY, Constants.SECURITY_ROOM, level);
        securityRoomImage.Sprite = World.Resources.Load<Sprite>($"Sprites/Store_Icons/SecurityRoom/{Constants.SECURITY_ROOM}_{level}");
        securityRoomLevel.Text = LevelText(level);
        int output = currentLevelUpgradeModal?.recurringIncom?.intel ?? 0;
        intelGenerated.Text = Counted("uiPerMinute", output);
        // The delivered catalogue has none at the highest level, at which all rooms are. The server may send another one.
        intelGenerated.Node.Parent?.Active = output > 0;
        storage.Text = Invariant.Text(currentLevelUpgradeModal?.maxStorage?.intel ?? 0);
        hackTime.Text = Counted("uiSeconds", currentLevelUpgradeModal?.hackTime ?? 0);
    }

    private void ShowCards()
    {
        foreach (Node card in cards)
            card.Destroy();
        // Emptied along with the nodes, or the next refresh would destroy the same cards again.
        cards.Clear();
        (armoryItem.Node.Active, baseItem.Node.Active) = (false, false);
        Player.KeepChapterWeapons();
        // A card needs both the unlock level and an entry in the session: a weapon for level 5
        // stays out at level 4 even if the player has it. The card's level comes from that entry,
        // not from the catalogue.
        foreach (ArmoryModel weapon in Manager.owDataHolder.GetAllVisibleArmory())
            if (weapon.unlockLevel <= Player.GameLevel && Player.gameSession!.armoryData.GetArmory(weapon.objectCode) is { } owned)
                AddCard(armoryItem.Node).Get<ProfileArmoryItem>()!.SetUI(ProfileArmoryItem.Describe(weapon, owned.objectLevel));
        // Objects are not added up, so two of a kind give two cards that each say 1. Both keys
        // must be present in each item, since the indexer throws on a missing one.
        foreach (Dictionary<string, object?> item in Player.GetAllBaseObjectsFromSession())
            AddCard(baseItem.Node).Get<ProfileBaseItem>()!.SetUI(JsonTree.Text(item["objectCode"]), "1", JsonTree.Text(item["categoryCode"]));
    }

    private Node AddCard(Node template)
    {
        Node card = template.Copy(template.Parent);
        // The template is hidden, so its copy has to be switched on.
        card.Active = true;
        cards.Add(card);
        return card;
    }

    private static string LevelText(int level) => $"{Texts.GetText("level")} {level}";

    /// <summary>
    /// Puts the number in place of each "#": "# s" with 45 gives "45 s". Whole numbers arrive as
    /// floats, which are exact up to 16,777,216.
    /// </summary>
    private static string Counted(string key, float number) => Texts.GetText(key).Replace("#", Invariant.Text(number));
}
