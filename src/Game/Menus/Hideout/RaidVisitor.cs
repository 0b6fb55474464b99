namespace Velbrand;

/// <summary>Tells the player once, in his hideout, that he was raided while he was away, and offers revenge.</summary>
internal static class RaidVisitor
{
    /// <summary>Preference: the last raid that the player was told about.</summary>
    private const string Told = "toldRaid";

    [ThreadStatic] private static Dictionary<string, object?>? visitor;

    private static GameManager Manager => GameManager.Instance;

    private static AlertController Alerts => Manager.uiManager.AlertControllerInstance;

    /// <summary>The log of raids on the player has arrived. He may have left the hideout meanwhile.</summary>
    public static void Tell(Dictionary<string, object?>? lastRaid)
    {
        if (lastRaid is null || World.Current.FindFirst<MainMenuHandler>() is null || Value("challengeId") is not { Length: > 0 } id
            || id == Preferences.Player.Text(Told))
            return;
        Preferences.Player.Set(Told, id);
        visitor = lastRaid;
        LocalizationManager texts = LocalizationManager.Instance;
        string message = texts.GetText("raidVisitor").Replace("%", Value("intel")).Replace("#", PVPController.ShownName(lastRaid));
        Alerts.Ask(texts.GetText("uiRaid"), message, texts.GetText("raidRevenge"), texts.GetText("okay"), Answer);

        string Value(string key) => JsonTree.Text(lastRaid.GetValueOrDefault(key));
    }

    /// <param name="isRight">The player wants no revenge.</param>
    private static void Answer(bool isRight, bool isBack)
    {
        if (isRight)
            return;
        if (!RaidEntry.HasShield)
        {
            Go();
            return;
        }
        RaidEntry.AskAboutShield(AnswerAboutShield);
    }

    /// <param name="isRight">The player keeps his shield, and does not raid.</param>
    private static void AnswerAboutShield(bool isRight, bool isBack)
    {
        if (isRight)
            return;
        Manager.gameSessionHandler.DisableShieldForRaid();
        Go();
    }

    private static void Go()
    {
        RaidEntry.PackWeapons();
        Manager.pvpController?.TakeRevenge(visitor!);
    }
}
