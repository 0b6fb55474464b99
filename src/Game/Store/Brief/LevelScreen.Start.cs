/*
 * Takes the player from the brief into the mission and reports the steps on the way.
 * StartButtonClick leads to Begin, directly or as the callback of WaitingMission.WarnBefore. Begin
 * stores the loadout in Player, and yesButtonClickAction then reports those weapons and either
 * loads the campaign level or turns to pvpController for a raid. UpdateAnalytics sends an event
 * for the levels L2 and L3 only.
 */
namespace Velbrand;

// Starts the mission, and reports it.
public sealed partial class LevelScreen
{
    /// <summary>
    /// OfType skips the empty slots and closes the gaps: slots A, null, B, null give the list A, B.
    /// </summary>
    private List<ArmoryModel> Loadout => [.. selectedArmory.OfType<ArmoryModel>()];

    public void StartButtonClick()
    {
        if (IsCampaign && levelData is { } level)
            WaitingMission.WarnBefore(level.objectCode, Begin);
        else
            Begin();
    }

    private void Begin()
    {
        OnCameraZoomOut?.Invoke();
        // Must come before yesButtonClickAction, which reads the weapons from Player and not from
        // the slots.
        Player.selectedArmories = Loadout;
        yesButtonClickAction();
    }

    public void yesButtonClickAction()
    {
        Dictionary<string, object?> details = PlayerDetails.Collect();
        // TryAdd keeps the first entry, so a weapon whose name is already a key neither overwrites
        // it nor throws.
        foreach (ArmoryModel weapon in Player.selectedArmories)
            if (Manager.owDataHolder.GetArmory(weapon.objectCode) is { } known)
                details.TryAdd(known.objectName, weapon.objectLevel);
        UpdateAnalytics("start", null);
        if (IsCampaign)
        {
            details["battleType"] = "Campaign";
            LoadCampaignMission();
        }
        else if (IsRaid)
            Manager.pvpController?.GetRandomPVPusers();
        AnalyticsManager.FireAnalyticsEvent("weapon_selection", details);
    }

    public void LoadCampaignMission()
    {
        if (levelData is not { } level)
            return;
        Player.selectedArmories = Loadout;
        Player.currentLevel = level.objectCode;
        // Whatever way led here, and whatever was resumed before: this mission starts from the beginning.
        Manager.ReloadGameplayFromSavePoint = false;
        // Chapter index 11 takes precedence over the level's own prefabName; after that only
        // Level7 is swapped for another layout.
        string layout = Manager.currentChapterIndex == 11 ? "Level11" : level.prefabName == "Level7" ? "Level7_1" : level.prefabName;
        Manager.LoadScene(SceneNames.Mission, layout, LOADED_LEVEL_TYPE.CAMPAIGN_MANUAL_LEVEL, LoadTime.Mission);
        Node.Active = false;
    }

    /// <summary>How far new players come in the first briefs.</summary>
    public void UpdateAnalytics(string type, string? param)
    {
        int step = type switch
        {
            "weapon" or "brief" => 2,
            "remove" or "add" => 3,
            "campaign" or "start" => 4,
            _ => 0,
        };
        // L3 counts one step further than L2: "start" is step 4 and gives L2_A04 or L3_A05. An
        // unknown type has step 0, so the name stays empty and nothing is sent.
        string name = levelData?.objectCode switch
        {
            "L2" when step > 0 => $"L2_A0{step}",
            "L3" when step > 0 => $"L3_A0{step + 1}",
            _ => "",
        };
        if (name.Length == 0)
            return;
        var details = new Dictionary<string, object?> { ["drivenType"] = type };
        if (param is not null)
            details["weapon"] = param;
        AnalyticsManager.FireAnalyticsEvent(name, details);
    }

    /// <summary>
    /// A refusal goes on to NextClick, which opens the armory in the campaign and the weapon page
    /// otherwise.
    /// </summary>
    public void OnAlertAction(bool yesButtonClick, bool isBackButton)
    {
        if (yesButtonClick)
            yesButtonClickAction();
        else
            NextClick();
    }

    public void PurchaseAlertDismissed(bool status)
    {
        if (status)
            Manager.uiManager.BackClick();
    }
}
