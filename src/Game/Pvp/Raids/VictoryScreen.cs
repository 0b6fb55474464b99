/*
 * Fills the report at the end of a level and adds the experience for a raid. The caller picks
 * UpdateScreenForSuccess or UpdateScreenForFailure, which sets the common look, branches on the
 * kind of level and then calls Open to let the report fall. For a raid, the amounts come from the
 * caller's dictionary, while the stars are read from the level itself, so the level must still be
 * there. Analytics are sent on the way, with facts about the opponent or the tested house added
 * first.
 */
namespace Velbrand;

/// <summary>The end of a raid, a test of one's own house, or a training.</summary>
public sealed partial class VictoryScreen : UIBase
{
    public Image star1 = null!, star2 = null!, star3 = null!;

    /// <summary>Hidden images whose pictures the report uses.</summary>
    public Image starSuccess = null!, starFailure = null!, bgLinesFailure = null!;
    public Image[] colorElements = [];
    public Image bgLines = null!;
    public Label victoryText = null!, baseBuilderDescription = null!;
    public Label xpRewardText = null!, intelRewardText = null!, trophiesRewardText = null!, damageText = null!;
    public Node successBtn = null!, failureBtn = null!;
    public Image? briefCaseImage;

    /// <summary>The effects for one, two and three stars.</summary>
    public Node[] threeStarEffect = [];
    public bool isMissionfailed;

    private static GameManager Manager => GameManager.Instance;

    private static GameSessionHandler Player => Manager.gameSessionHandler;

    private static LOADED_LEVEL_TYPE Kind => Manager.levelStates.LevelType;

    /// <summary>
    /// Without a level this is 0, and the report shows no star as won.
    /// </summary>
    private static int Stars => LevelManager.Instance?.objectiveController.levelStars ?? 0;

    private Image[] AllStars => [star1, star2, star3];

    /// <param name="info">What the raid brought: "intel", "honorPoints", "damage".</param>
    public void UpdateScreenForSuccess(Dictionary<string, object?> info)
    {
        isMissionfailed = false;
        switch (Kind)
        {
            case LOADED_LEVEL_TYPE.CAMPAIGN_TUTORIAL:
                (baseBuilderDescription.Text, victoryText.Text) = (Translate("YOU HAVE COMPLETED THIS TRAINING"), Translate("SUCCESS"));
                break;
            case LOADED_LEVEL_TYPE.BASE_BUILDER_PLAY_TEST:
                ReportTest("base_save_sucess");
                (victoryText.Text, baseBuilderDescription.Text) = (Text("successfullySaved"), Text("baseSecured"));
                break;
            case LOADED_LEVEL_TYPE.PVP:
                ShowRaidWon(info);
                break;
        }
        SoundManager.Instance.PlayUISound("music_win", uiSourceIndex: 2);
        Open();
    }

    public void UpdateScreenForFailure(Dictionary<string, object?>? info)
    {
        // EnableButtons reads this later to choose between the two groups of buttons, so it is set
        // before Open.
        isMissionfailed = true;
        briefCaseImage?.Node.Parent?.Active = false;
        // The stars start out as lost here, even those that were won before the defeat.
        foreach (Image star in AllStars)
            star.Sprite = starFailure.Sprite;
        foreach (Image part in colorElements)
            part.Colour = new(1, 0, 0);
        bgLines.Sprite = bgLinesFailure.Sprite;
        (victoryText.Colour, victoryText.Text) = (new(1, 0, 0), Text("failure"));
        switch (Kind)
        {
            case LOADED_LEVEL_TYPE.CAMPAIGN_TUTORIAL:
                baseBuilderDescription.Text = Translate("YOU HAVE FAILED THIS TRAINING");
                break;
            case LOADED_LEVEL_TYPE.BASE_BUILDER_PLAY_TEST:
                ReportTest("base_save_failed");
                baseBuilderDescription.Text = Text("secureBase");
                break;
            case LOADED_LEVEL_TYPE.PVP:
                ShowRaidLost(info);
                break;
        }
        Open();
    }

    public Sprite? GetBriefCaseForType(int type) => Briefcases.PictureOf(type);

    public BluePrintModel.BluePrintType getBluePrintTypeForString(string? type) => BluePrintModel.TypeNamed(type);

    private void ShowRaidWon(Dictionary<string, object?> info)
    {
        int stars = Stars;
        // Relies on at most three stars, since a fourth would run past the end of AllStars.
        for (int i = 0; i < stars; i++)
            AllStars[i].Sprite = starSuccess.Sprite;
        // The effects count from 0, so three stars play number 2. No star gives -1, which
        // PlayStarEffect ignores.
        Later(StarPause, () => PlayStarEffect(stars - 1));
        victoryText.Text = Text("success");
        int damage = info.TryGetValue("damage", out object? done) ? Invariant.Int($"{done}") : 0;
        // The best briefcase needs three stars and full damage. Otherwise the type is the stars
        // plus one: two stars give 3, and three stars with 90 percent give 4.
        briefCaseImage?.Sprite = GetBriefCaseForType(stars == AllStars.Length && damage >= 100 ? Briefcases.Best : stars + 1);
        // The upper limit is excluded, so this is 80 to 119.
        int experience = World.Random.Next(80, 120);
        xpRewardText.Text = $"+{experience}";
        ShowLine(intelRewardText, info, "intel", "+");
        // Only the experience is added, because RaidMission has already credited the intel and the
        // honour; adding them here would count them twice.
        Player.UpdateScore(experience, 0, 0, 0, forceAdd: false);
        ShowLine(trophiesRewardText, info, "honorPoints", "+");
        damageText.Text = $"{damage}%";
        Tell(static mission => mission.FireAnalytics("pvp_Battle_Victory", mission.objectiveController.levelStars));
    }

    private void ShowRaidLost(Dictionary<string, object?>? info)
    {
        // Without facts the method stops here, so neither experience nor analytics follow.
        if (info is null)
        {
            xpRewardText.Text = intelRewardText.Text = "0";
            return;
        }
        // The amount comes in as a positive number and gets its sign here: 5 lost points are shown
        // as "-5".
        ShowLine(trophiesRewardText, info, "honorPoints", "-");
        damageText.Text = $"{info.GetValueOrDefault("damage") ?? 0}%";
        Tell(static mission => mission.FireAnalyticsForBattleQuit("pvp_Battle_Defeat"));
        // Leaving the house alive gives no experience.
        int experience = LevelManager.Instance?.playerController is { isDead: false } ? 0 : World.Random.Next(50, 60);
        // A dead hero, or a level that is gone, gives 50 to 59.
        xpRewardText.Text = $"+{experience}";
        // RaidMission.End passes no intel after a defeat. An amount from another caller is both
        // shown and credited here, whereas ShowRaidWon only shows it.
        long intel = Invariant.Long($"{info.GetValueOrDefault("intel")}");
        if (intel != 0)
            ShowLine(intelRewardText, info, "intel", "+");
        Player.UpdateScore(experience, intel, 0, 0, forceAdd: false);
    }

    /// <summary>
    /// Reveals the line's parent only if there is an entry, so a line hidden in the prefab stays
    /// hidden without one.
    /// </summary>
    private static void ShowLine(Label line, Dictionary<string, object?> info, string key, string sign)
    {
        if (!info.TryGetValue(key, out object? value))
            return;
        line.Text = $"{sign}{value}";
        line.Node.Parent?.Active = true;
    }

    private static void Tell(Action<LevelManager> report)
    {
        if (LevelManager.Instance is not { } mission)
            return;
        // The changed facts are not handed on, so this relies on the mission's report reading the
        // same dictionary.
        if (mission.GetAnalyticsData() is { } facts)
        {
            (facts["opponentId"], facts["opponentName"]) = (Manager.pvpController?.currentOpponentId, Manager.pvpController?.currentGuestName);
            facts.Remove("xpReceived");
        }
        report(mission);
    }

    /// <summary>
    /// A passed and a failed test go through the same call, and only the name tells them apart.
    /// </summary>
    private static void ReportTest(string what)
    {
        if (LevelManager.Instance is not { } mission)
            return;
        if (mission.GetAnalyticsData() is { } facts)
            (facts["playersecurityroomlevel"], facts["currentIntel"], facts["currentBadges"]) =
                (Invariant.Text(Player.FetchLevel()), Invariant.Text(Player.intel), Invariant.Text(Player.badges));
        mission.FireAnalyticsForBattleQuit(what);
    }

    private static string Text(string key) => LocalizationManager.Instance.GetText(key);

    private static string Translate(string text) => LocalizationManager.Instance.Translate(text);
}
