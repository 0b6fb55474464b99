/*
 * Checks the passport, the panel for the player's name and how they read the save. Each test
 * changes the session or the game data first and opens the screen afterwards through Open, because
 * the screen is filled from them as it opens. The test runner makes a new instance for each case,
 * so the stage in the field is fresh every time and Dispose ends it.
 */
namespace Velbrand.Tests;

public sealed class ProfileTests : IDisposable
{
    private readonly MainMenuStage stage = new();

    private GameSession Session => stage.Player.gameSession!;

    public void Dispose() => stage.Dispose();

    /// <summary>
    /// Level 3 begins at 300 points and the next at 600, so 450 fills half the bar. The stars are i
    /// % 3 for six levels, 1 + 2 + 0 + 1 + 2 + 0 = 6.
    /// </summary>
    [Fact]
    public void The_passport_shows_the_progress_of_the_player()
    {
        GameManager.Instance.owDataHolder.levelsInfo = [.. new[] { 0, 100, 300, 600 }.Select(static points => new OWLevelsInfo { points = points })];
        (stage.Player.level, stage.Player.xp) = (3, 450);
        Session.episodeData[0].AllLevels = [.. Enumerable.Range(1, 6).Select(static i => new LevelModel { objectCode = $"L{i}", stars = i % 3 })];
        Session.armoryData.UnlockArmory(Constants.GUN);
        Session.armoryData.UnlockArmory(Constants.UMBRELLAGUN);
        Session.armoryData.UnlockArmory(Constants.POISON_DART);
        Session.armoryData.UpdateArmoryLevel(Constants.GUN, 2);
        GameManager.Instance.owDataHolder.GetArmory(Constants.UMBRELLAGUN)!.unlockLevel = 4;
        LocalizationManager.Instance.LoadLanguage(GameConstants.ENGLISH);
        ProfileScreen profile = Open<ProfileScreen>("ProfilePanel");

        Assert.Equal((0.5f, "5/10", 6), (profile.levelProgressBar.Fill, profile.campaignProgress.Text, profile.starsWon.Number));
        ProfileArmoryItem card = CardOf(Constants.GUN)!;
        // Weapon levels are stored from zero: the stored 2 is entry 2 of the data and reads as 3
        // on the card.
        ArmoryLevelData[] levels = GameManager.Instance.owDataHolder.GetArmory(Constants.GUN)!.armoryLevelData;
        Assert.Equal(("3", $"{levels[2].damage}", $"{levels[2].ammoUseLimit}"), (card.levelNoText.Text, card.damageText.Text, card.ammoCountText.Text));
        Assert.Equal("12 SEC", CardOf(Constants.POISON_DART)!.damageText.Text);
    }

    /// <summary>He need not have opened the armory or a brief before.</summary>
    [Fact]
    public void The_passport_shows_the_weapons_of_a_chapter_that_has_just_opened()
    {
        Session.episodeData[0].AllLevels = [.. Enumerable.Range(1, 5).Select(static i => new LevelModel { objectCode = $"L{i}", levelUnlocked = true })];
        Open<ProfileScreen>("ProfilePanel");
        Assert.NotNull(CardOf(Constants.GRENADE));
    }

    /// <summary>
    /// The number of the added chapter is the highest an int can hold. The progress must stop at
    /// the ten chapters there are.
    /// </summary>
    [Fact]
    public void The_passport_opens_with_more_chapters_in_the_save_than_there_are()
    {
        Session.episodeData[0].AllLevels.Add(new LevelModel { objectCode = $"L{int.MaxValue}", levelUnlocked = true });
        Assert.Equal("10/10", Open<ProfileScreen>("ProfilePanel").campaignProgress.Text);
    }

    /// <summary>
    /// Each level counts for three stars at most, so two levels give 6. Adding up the raw numbers
    /// would go beyond the range of an int.
    /// </summary>
    [Fact]
    public void The_passport_opens_with_more_stars_in_the_save_than_can_be_won()
    {
        Session.episodeData[0].AllLevels = [.. Enumerable.Range(1, 2).Select(static i => new LevelModel { objectCode = $"L{i}", stars = int.MaxValue })];
        Assert.Equal(6, Open<ProfileScreen>("ProfilePanel").starsWon.Number);
    }

    [Theory]
    [InlineData(0, false)]
    [InlineData(100, true)]
    public void The_passport_is_silent_about_a_room_without_output(int perMinute, bool isShown)
    {
        // The output is changed in the game data for the player's current level, which is where
        // the passport looks it up.
        GameManager.Instance.owDataHolder.GetUpgradeInfoForEntity(Constants.SECURITY_ROOM_CATEGORY, Constants.SECURITY_ROOM, stage.Player.FetchLevel())!
            .recurringIncom!.intel = perMinute;
        ProfileScreen profile = Open<ProfileScreen>("ProfilePanel");
        Assert.Equal((isShown, true), (profile.intelGenerated.Node.IsShown, profile.storage.Node.IsShown));
        // The facts below it move up.
        Area storage = profile.storage.Node.Parent!.Area!;
        // The distance from the top in whole rows: storage lies in row 1 below the intel row, and
        // in row 0 when that one is hidden.
        Assert.Equal(isShown ? 1 : 0, (int)(-storage.AnchoredPosition.Y / storage.Height));
    }

    /// <summary>
    /// The test gives the answer of the word check itself, so no real check has to run. A single
    /// letter is refused even when the word is clean, and the button stays usable for another try.
    /// </summary>
    [Theory]
    [InlineData("X", false, "", true)]
    [InlineData("Fox", true, "", true)]
    [InlineData("Fox", false, "Fox", false)]
    public void A_name_counts_when_it_is_long_enough_and_clean(string name, bool isOffensive, string expected, bool isRefused)
    {
        ProfileNameScreen panel = Open<ProfileNameScreen>("ProfileNamePanel");
        panel.OnEditButtonActionClicked();
        panel.nameField.Text = name;
        panel.CurseWordCheckCompletedWithStatus(isOffensive);
        Assert.Equal((expected, isRefused), (Session.GuestProfileName, panel.crossMark.Active));
        Assert.True(panel.okButton.Interactable);
    }

    /// <summary>
    /// The tick goes away after a while, and what follows may act only on its own panel. Three
    /// seconds later the settings must still be open and the name kept.
    /// </summary>
    [Fact]
    public void Leaving_before_the_tick_is_gone_stays_on_the_next_screen()
    {
        ProfileNameScreen panel = Open<ProfileNameScreen>("ProfileNamePanel");
        foreach (char letter in "Fox")
            stage.World.Interface.Type(letter);
        stage.Tap(panel.okButton.Node);
        Assert.True(panel.tickMark.IsShown);
        stage.Back();
        SettingsHandler settings = Open<SettingsHandler>("Settings_Panel");
        stage.Pass(3);
        Assert.Equal((true, "Fox"), (settings.Node.IsShown, Session.GuestProfileName));
    }

    /// <summary>
    /// Cards are recognised by the picture of the weapon; null means that the passport shows no
    /// card for it.
    /// </summary>
    private ProfileArmoryItem? CardOf(string weapon) =>
        stage.World.FindAll<ProfileArmoryItem>().Find(card => card.itemImage.Sprite == WeaponPicture.Of(weapon));

    private T Open<T>(string screen) where T : Component
    {
        T made = stage.Screens.CreateScreen(screen)!.Get<T>()!;
        // Gives the new screen a moment to fill itself in before a test reads it.
        stage.Pass(0.04f);
        return made;
    }
}
