namespace Velbrand;

/// <summary>Tells the player once, in his hideout, of each raid while he was away, the last one first, and offers revenge.</summary>
internal static class RaidVisitor
{
    private const string Intel = "intel", Honour = "honorPoints";

    /// <summary>The log names only the last ten raids. But when the server forgets one of them an older one returns, which is no news.</summary>
    private const int MostTold = 100;

    [ThreadStatic] private static List<Dictionary<string, object?>>? visits;
    [ThreadStatic] private static Dictionary<string, object?>? visitor;
    [ThreadStatic] private static AlertQueueClass? question;

    /// <summary>When the raids were whose revenge waits until the player's shield is down. Each raid gives him one, so most revenges meet it.</summary>
    [ThreadStatic] private static HashSet<string>? postponed;

    private static GameManager Manager => GameManager.Instance;

    /// <summary>
    /// Preference of each player on this computer: when the raids were that he was told about. Their numbers change when he takes revenge.
    /// </summary>
    private static string Told => $"toldRaids {Manager.gameSessionHandler.userInfo?.PublicId}";

    private static AlertController Alerts => Manager.uiManager.AlertControllerInstance;

    /// <summary>Another scene is there already, or on its way, or will be when a house is found: there the alert would lie over a running mission.</summary>
    private static bool HasLeft => World.Current.FindFirst<MainMenuHandler>() is null || Manager.pvpController is { IsWaiting: true }
        || Manager.sceneSwitcher is { IsChanging: true, CurrentLoadedLevel: not SceneNames.BaseBuilder };

    /// <summary>The log of raids on the player has arrived. He may have left the hideout meanwhile.</summary>
    /// <param name="raids">Those that he has not beaten off, the last one first.</param>
    public static void Tell(List<Dictionary<string, object?>> raids)
    {
        visits = raids = raids.FindAll(HasTaken);
        if (HasLeft || question is not null && Alerts.AlertQueue.Contains(question))
            return;
        string[] told = Preferences.Player.Text(Told).Split(' ');
        visitor = raids.Find(raid => !told.Contains(TimeOf(raid)) && !(RaidEntry.HasShield && postponed?.Contains(TimeOf(raid)) is true));
        // On a new computer the whole log would be news.
        if (!Preferences.Player.Has(Told))
            Preferences.Player.Set(Told, string.Join(' ', raids.Where(static raid => raid != visitor).Select(TimeOf)));
        if (visitor is null)
            return;
        LocalizationManager texts = LocalizationManager.Instance;
        string message = texts.GetText("raidVisitor").Replace("%", Invariant.Text(Loss(visitor, Intel))).Replace("#", PVPController.ShownName(visitor));
        if (Loss(visitor, Honour) is > 0 and var honour)
            message += $"\n{texts.GetText("uiHonor")} -{Invariant.Text(honour)}";
        Alerts.Ask(texts.GetText("uiRaid"), message, texts.GetText("raidRevenge"), texts.GetText("okay"), Answer, AlertController.Notice);
        Alerts.LetBackKeyAnswer();
        question = Alerts.AlertQueue.Last();
    }

    /// <summary>Behind a shield there is nothing to take. A stranger who came again and again all the same would only make the player read his name.</summary>
    private static bool HasTaken(Dictionary<string, object?> raid) => Loss(raid, Intel) > 0 || Loss(raid, Honour) > 0;

    private static long Loss(Dictionary<string, object?> raid, string what) => Invariant.Long(JsonTree.Text(raid.GetValueOrDefault(what)));

    private static string TimeOf(Dictionary<string, object?> raid) => JsonTree.Text(raid.GetValueOrDefault("ts"));

    /// <param name="isRight">The player wants no revenge.</param>
    private static void Answer(bool isRight, bool isBack)
    {
        // After the back key it closes only now; the next raid is told all the same.
        question = null;
        if (isRight)
        {
            NoteTold();
            Tell(visits!);
            return;
        }
        if (!RaidEntry.HasShield)
        {
            Go();
            return;
        }
        RaidEntry.AskAboutShield(AnswerAboutShield);
    }

    /// <param name="isRight">The player keeps his shield, and does not raid now.</param>
    private static void AnswerAboutShield(bool isRight, bool isBack)
    {
        if (!isRight)
        {
            Go();
            return;
        }
        (postponed ??= []).Add(TimeOf(visitor!));
        Tell(visits!);
    }

    private static void Go()
    {
        RaidEntry.PackWeapons();
        Manager.pvpController?.TakeRevenge(visitor!, whenBegun: NoteTold);
    }

    /// <summary>
    /// Not before the player has declined his revenge, or is in the house: until then the program or the network may fail, and he is asked again.
    /// </summary>
    private static void NoteTold() =>
        Preferences.Player.Set(Told, string.Join(' ', [.. Preferences.Player.Text(Told).Split(' ').TakeLast(MostTold), TimeOf(visitor!)]));
}
