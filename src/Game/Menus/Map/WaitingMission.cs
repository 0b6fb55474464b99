namespace Velbrand;

/// <summary>The mission that the player has left at a checkpoint. Whichever way he comes to its chapter, he can go on there.</summary>
internal static class WaitingMission
{
    private static GameManager Manager => GameManager.Instance;

    private static GameSessionHandler Player => Manager.gameSessionHandler;

    /// <summary>The level in which it waits; null when there is none, or no retry left for it.</summary>
    private static string? LevelCode => Player.gameSession is { LevelRetryCount: > 0, currentSavedLevelCode: { Length: > 0 } level }
        && ReloadLevelSession.HasSavedFileOf(level) ? level : null;

    /// <summary>"Hard" or "Normal", as the mission was begun and will go on; empty if the player has chosen the same now.</summary>
    public static string OtherMode => IsHard == Manager.hardLevelSelected ? "" : LocalizationManager.Instance.GetText(IsHard ? "uiHard" : "uiNormal");

    public static bool IsHard => ReloadLevelSession.LoadFromSavedFile().isHard;

    public static bool IsIn(string level) => LevelCode == level;

    /// <summary>Asks over the brief of the chosen chapter, if the mission waits there: begun anew, it would lose its checkpoint.</summary>
    public static void Offer()
    {
        if (!IsIn(Manager.currentLevelCode))
            return;
        LocalizationManager texts = LocalizationManager.Instance;
        string mode = OtherMode is { Length: > 0 } other ? $" · {other}" : "";
        AlertController alerts = Manager.uiManager.AlertControllerInstance;
        alerts.Ask(texts.GetText("uiResume") + mode, texts.GetText("uiResumeTitle"), texts.GetText("uiRestart"), texts.GetText("uiResume"), Answered);
        alerts.LetBackKeyAnswer();

        // The back key decides nothing. Left open, the brief would begin the chapter anew.
        static void Answered(bool isRightButton, bool isBack)
        {
            if (isBack)
                Manager.uiManager.BackClick();
            else if (isRightButton)
                GoOn();
        }
    }

    /// <summary>Only one mission can wait: another one takes its place at its own first checkpoint. The player is warned before he begins that.</summary>
    public static void WarnBefore(string next, Action begin)
    {
        if (LevelCode is { } level && level != next)
            Warn($"{LocalizationManager.Instance.GetText("TL02")} {next.TrimStart('L')}", level, begin);
        else
            begin();
    }

    /// <summary>Says which checkpoint the new mission will replace.</summary>
    public static void Warn(string title, string level, Action begin)
    {
        LocalizationManager texts = LocalizationManager.Instance;
        Manager.uiManager.AlertControllerInstance.Ask(title,
            $"{texts.GetText("TL72")}\n{texts.GetText("checkpointIsLost").Replace("#", level.TrimStart('L'))}",
            texts.GetText("TL75"), texts.GetText("TL74"), Answered, AlertController.Warning);

        void Answered(bool isSure, bool isBack)
        {
            if (isSure)
                begin();
        }
    }

    /// <summary>Returns false when the chosen chapter does not exist.</summary>
    public static bool GoOn()
    {
        if (Manager.owDataHolder.GetLevel(Manager.currentLevelCode) is not { } level)
            return false;
        // If the player left between the two parts of level 7, he starts the second as if he had stayed.
        ReloadLevelSession record = ReloadLevelSession.LoadFromSavedFile();
        (Manager.ReloadGameplayFromSavePoint, Manager.hardLevelSelected) = (record.crossing is null, record.isHard);
        Player.FillDefaultSelectedWeaponList();
        Manager.gamePlayType = GamePlayType.Campaign;
        Player.currentLevel = level.objectCode;
        Manager.LoadScene(SceneNames.Mission, LayoutOf(level, record), LOADED_LEVEL_TYPE.CAMPAIGN_MANUAL_LEVEL, LoadTime.Mission);
        return true;
    }

    /// <summary>Level 7 has two parts.</summary>
    private static string LayoutOf(LevelModel level, ReloadLevelSession record)
    {
        if (level.prefabName is not ("Level7" or "Level7_1"))
            return level.prefabName;
        bool isSecondPart = Player.gameSession!.currentSavedLevelCode == "L7" && record.extendedLevelGamePlay_L7;
        return isSecondPart ? "Level7_2" : "Level7_1";
    }
}
