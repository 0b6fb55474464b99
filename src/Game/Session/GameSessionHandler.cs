namespace Velbrand;

/// <summary>
/// The player's current state. During play its values count; <see cref="SaveAndUploadSession"/> copies them into the session
/// record and writes that.
/// </summary>
public sealed partial class GameSessionHandler : Component
{
    private const int SecurityRoomLevel = 10;

    public GameSession? gameSession;
    /// <summary>The session of the opponent in a raid.</summary>
    public GameSession? pvpGameSession;
    /// <summary>This device's record, as it is saved.</summary>
    public UserInfo? userInfo;

    public int level;
    public int xp;
    public long intel;
    public int badges;
    /// <summary>How much intel the player can store.</summary>
    public long totalIntelStorage;
    public int campaignLevelNumber;
    public int honorPoints;
    public int weeklyHonorPoints;
    // Server times
    public long shieldEndTime;
    public long shieldCoolDown;
    public long energyFreeTime;
    public int attacksWon;
    public int defenseWon;

    public string currentEpisode = "";
    /// <summary>Code of the campaign level being played.</summary>
    public string currentLevel = "";
    /// <summary>The weapons for the next mission, in the order of their slots.</summary>
    public List<ArmoryModel> selectedArmories = [];
    public int totalEquipEnergy;
    /// <summary>What the mission needs to go on from its last checkpoint.</summary>
    public ReloadLevelSession levelSession = new();
    public LevelUpValidator levelValidator = new();

    /// <summary>This launch has started a new game because the player's saves could not be read.</summary>
    internal bool isProgressLost;

    /// <summary>Raised with the changes of experience, intel, badges and level, before any limit has cut them.</summary>
    public event Action<int, long, int, int>? OnUpdateScore;

    /// <summary>Never raised: nothing in this build gives blueprints.</summary>
    public event Action<BluePrintModel.BluePrintType, int> OnUpdateBluePrint
    {
        add { }
        remove { }
    }

    public int GameLevel => level;

    /// <summary>The name that others see: the chosen one, or the one given by the game.</summary>
    public string ProfileName => gameSession is { nameEdited: true } ? gameSession.GuestProfileName : userInfo?.profileName ?? "";

    /// <summary>As his own screens write it: without a name, the player is the hero.</summary>
    internal string NameInCapitals => Invariant.Upper(ProfileName is { Length: > 0 } name ? name : LocalizationManager.Instance.GetText("nameZuvek"));

    public override void Created() => LoadLocalUserDeatils();

    public void LoadLocalUserDeatils() => userInfo = UserInfo.LoadFromFile();

    /// <summary>
    /// Changes the scores. A gain of intel stops at the storage unless it is forced; a loss always counts; nothing falls below 0.
    /// </summary>
    public void UpdateScore(int _xp, long _intel, int _badges, int _level, bool forceAdd)
    {
        if (_xp > 0)
        {
            xp += _xp;
            levelValidator.CheckForLevelUp(xp, level);
        }
        if (_level > 0)
        {
            level += _level;
            if (userInfo is not null)
                userInfo.userGameLevel = level;
        }
        badges = Math.Max(0, badges + _badges);
        long sum = intel + _intel;
        if (forceAdd || sum <= totalIntelStorage || (_intel < 0 && intel >= totalIntelStorage))
            intel = sum;
        else if (intel < totalIntelStorage)
            intel = totalIntelStorage;
        intel = Math.Max(0, intel);
        totalIntelStorage = Math.Max(0, totalIntelStorage);
        SaveSoon();
        OnUpdateScore?.Invoke(_xp, _intel, _badges, _level);
    }

    /// <summary>Writes the session and the device's record, and sends the session to the server when asked.</summary>
    public void SaveAndUploadSession(bool updateToServer, bool useCoroutine = false)
    {
        if (gameSession is not null)
            Save(gameSession);
        if (updateToServer && GameManager.Instance is { owApiHandler: { } server })
            server.UploadUserSession(useCoroutine);
    }

    private void Save(GameSession session)
    {
        isChanged = false;
        session.level = level;
        session.xp = xp;
        session.intel = intel;
        session.badgeTurnover += Math.Abs(badges - session.badges);
        session.badges = badges;
        session.intelCap = totalIntelStorage;
        session.honorPoints = honorPoints;
        session.weeklyHonorPoints = weeklyHonorPoints;
        session.shieldEndTime = shieldEndTime;
        session.shieldCoolDown = shieldCoolDown;
        session.energyFreeTime = energyFreeTime;
        session.attacksWon = attacksWon;
        session.defenseWon = defenseWon;
        session.localTimeStamp = (int)DateTimeOffset.UtcNow.ToUnixTimeSeconds();

        userInfo ??= UserInfo.LoadFromFile();
        if (session.nameEdited)
            userInfo.profileName = session.GuestProfileName;
        userInfo.sessionSaveNumber++;
        // The session file has its own number, so that it is not taken for newer than it is when only one file could be written.
        (session.launch, session.save) = (userInfo.sessionNumber, userInfo.sessionSaveNumber);
        GameSession.SaveToFile(session);
        UserInfo.SaveToFile(userInfo);
    }
}
