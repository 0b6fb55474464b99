namespace Velbrand;

/// <summary>
/// Raids on other players' houses: looks for an opponent, opens his house, and reports the result.
/// </summary>
public sealed partial class PVPController : Component
{
    private const string RadarTemplate = "Prefabs/DevPrefabs/PVPCanvas";

    public delegate void PvPSearchDidStart();

    /// <summary>A search began, or went on to the next one.</summary>
    public event PvPSearchDidStart? OnPvPSearchStart;

    public OWPvPHandler? owPvPHandler;

    /// <summary>The overlay of the search. It stays during the change of scene.</summary>
    public Node? searchAnimObj;
    public bool pvpSearchAnimRunning;

    // The opponent
    public string currentOpponentId = "", currentGuestName = "", oppName = "", oppDeviceName = "";
    public long currentGuestTotalIntel;

    /// <summary>The player has agreed that his next raid ends his shield.</summary>
    internal bool EndsShield { get; set; }

    internal bool IsRadarShown => Radar is { Node.Active: true };

    private PvPSearchAnimation? Radar => searchAnimObj?.GetBelow<PvPSearchAnimation>(hidden: true);

    private static GameManager Manager => GameManager.Instance;

    private static GameSessionHandler Player => GameManager.Instance.gameSessionHandler;

    public override void Created()
    {
        owPvPHandler = Manager.owPvPHandler = Manager.AddComponent<OWPvPHandler>();
        Manager.replayManager = Manager.AddComponent<ReplayManager>();
        RefreshBotsList();
        StartRoutine(LoadAnimation());
    }

    public override void Destroyed() => searchAnimObj?.Destroy();

    public IEnumerator<Wait> LoadAnimation()
    {
        yield return Wait.EndOfFrame;
        searchAnimObj ??= World.Resources.Load<Template>(RadarTemplate)?.Build();
        searchAnimObj?.Persist();
    }

    public void HideSearchAnim() => Radar?.OnPvPSearchEnd(PvPSearchAnimation.Abort);

    /// <summary>Opens the opponent's house.</summary>
    private void Open(GameSession session, string owner)
    {
        StopWaiting();
        Player.pvpGameSession = session;
        Manager.gamePlayType = GamePlayType.PVP;
        Manager.LoadScene(SceneNames.Mission, RaidHouse.Of(owner), LOADED_LEVEL_TYPE.PVP, LoadTime.Mission);
    }

    /// <summary>The player sees the house. Until now the program could end, behind the radar, without a raid.</summary>
    internal void TakePrice()
    {
        whenBegun?.Invoke();
        whenBegun = null;
        if (EndsShield)
            Player.DisableShieldForRaid();
        EndsShield = false;
    }

    /// <summary>For developers: opens the house of a built-in opponent without a search.</summary>
    internal void Visit(string house)
    {
        isBotGameplay = true;
        if (botList is { users: [var owner, ..] })
            (currentGuestName, Player.pvpGameSession) = (owner.name, LoadSessionForBotFile(owner.sessionPath));
        Manager.gamePlayType = GamePlayType.PVP;
        Manager.LoadScene(SceneNames.Mission, house, LOADED_LEVEL_TYPE.PVP, 0);
    }

    private void TellSearchStart() => OnPvPSearchStart?.Invoke();
}
