namespace Velbrand;

// Built-in opponents: five for a beginner's first raids, and all of them when no other player is found.
public sealed partial class PVPController
{
    private const string FirstBots = "PVP_BOTS/";

    public BotUserListModal? botList, pvpBots;

    /// <summary>The opponent is a built-in one: from the usual list, or from the list of the first raids.</summary>
    public bool isBotGameplay, isPvpBotGamePlay;
    public int botIndex;

    /// <summary>How many built-in opponents the player has visited, from his saved record.</summary>
    public int pvpBotIndex
    {
        get => Player.userInfo?.pvpBotBattleCount ?? 0;
        set => Player.userInfo?.pvpBotBattleCount = value;
    }

    public List<string> botIds = [], botNames = [];

    public bool IsBuiltInOpponent => isBotGameplay || isPvpBotGamePlay;

    public void RefreshBotsList()
    {
        botList = BotUserListModal.Load();
        pvpBots = BotUserListModal.Load();
        botIds = [.. botList?.identities.Select(static identity => identity.Id) ?? []];
        botNames = [.. botList?.identities.Select(static identity => identity.Name) ?? []];
    }

    public void CheckAndProceedBotGameplay()
    {
        botIndex = 0;
        PerformBotGamePlay();
    }

    public void CheckAndProceedPVPBotGameplay() => PerformPVPBotGamePlay();

    public void PerformPVPBotGamePlay()
    {
        isPvpBotGamePlay = true;
        if (botIds.Count > 0)
        {
            int who = World.Random.Next(botIds.Count);
            (currentOpponentId, currentGuestName) = (botIds[who], botNames[who]);
        }
        int index = pvpBotIndex - 1;
        if (index < 0 || index >= (pvpBots?.users.Length ?? 0) - 1)
        {
            GetRandomPVPusers();
            return;
        }
        string house = pvpBots!.users[index].sessionPath;
        Open(GameSession.LoadFromBotFile(FirstBots + house), house);
    }

    public void PerformBotGamePlay()
    {
        isBotGameplay = true;
        if (botList is null || botIndex >= botList.users.Length)
        {
            TellNobodyIsThere();
            return;
        }
        // Each raid starts with the next opponent of the list, in a circle.
        int turn = Math.Max(0, pvpBotIndex - LastFirstBot - 1);
        BotUserModal bot = botList.users[(botIndex + turn) % botList.users.Length];
        currentGuestName = bot.name;
        Open(LoadSessionForBotFile(bot.sessionPath), bot.name);
    }

    public GameSession LoadSessionForBotFile(string botpath) => GameSession.LoadFromBotFile(botpath);

    /// <summary>The first raid, without a search.</summary>
    public void LoadPvPTutorialSession()
    {
        Manager.levelStates.LevelType = LOADED_LEVEL_TYPE.PVP;
        (currentOpponentId, currentGuestName) = (botIds[1], botNames[1]);
        TellSearchStart();
        Manager.LoadScene(SceneNames.Mission, RaidHouse.Of(currentOpponentId), LOADED_LEVEL_TYPE.PVP, LoadTime.Mission);
    }
}
