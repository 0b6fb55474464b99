namespace Velbrand;

/// <summary>
/// What a mission needs to resume from its last checkpoint after the player has left it. It belongs to the session handler, collects end states
/// as they happen, and is written at each checkpoint.
/// </summary>
public sealed class ReloadLevelSession
{
    internal const string PlayedTime = "levelTime";

    private const string PlainWord = "level", OnTheWay = "crossing", LeftIn = "session";

    private static readonly SavedForm<ReloadLevelSession> Form = new SavedForm<ReloadLevelSession>()
        .Text("level", r => ref r.level)
        .Float("placeX", r => ref r.place.X)
        .Float("placeY", r => ref r.place.Y)
        .List("playerWeaponInfo", r => ref r.playerWeaponInfo, ArmoryModel.GetBaseJson, ArmoryModel.GetBaseModel)
        .List("interactables", r => ref r.interactables, InteractableObject.GetBaseJson, InteractableObject.GetBaseModel)
        .Flag("hasJumpBoots", r => ref r.hasJumpBoots)
        .Flag("shootLearned", r => ref r.shootLearned)
        .Text("weaponInHand", r => ref r.weaponInHand)
        .Flag("arButtonStatus", r => ref r.arButtonStatus)
        .Int("arCount", r => ref r.arCount)
        .Int("playerArmor", r => ref r.playerArmor)
        .Int("playerHealth", r => ref r.playerHealth)
        .Int("playerKeys", r => ref r.carried.Keys)
        .Int("playerUsb", r => ref r.carried.Drives)
        .Int("playerRetinas", r => ref r.carried.Retinas)
        .Int("playerDocuments", r => ref r.carried.Documents)
        .Int("dialogueIndex", r => ref r.dialogueIndex)
        .Flag("isBeingRead", r => ref r.isBeingRead)
        .Int("stealthKillCount", r => ref r.stealthKillCount)
        .Int("computersHackedCount", r => ref r.computersHackedCount)
        .Int("enemiesKilledCount", r => ref r.enemiesKilledCount)
        .Int("cctvDetectionCount", r => ref r.cctvDetectionCount)
        .Flag("extendedLevelGamePlay_L7", r => ref r.extendedLevelGamePlay_L7)
        .Ints("objectiveCounts", r => ref r.objectiveCounts)
        .Int("objectiveIndex", r => ref r.objectiveIndex)
        .Int("guardsBefore", r => ref r.guardsBefore)
        .Int("computersBefore", r => ref r.computersBefore)
        .Long("intelBefore", r => ref r.intelBefore)
        .Flag("wasSeen", r => ref r.wasSeen)
        .Flag("alarmTriggered", r => ref r.alarmTriggered)
        .Flag("isHard", r => ref r.isHard)
        .Ints("guardsWithoutKeys", r => ref r.guardsWithoutKeys);

    /// <summary>
    /// The level, and where its checkpoint is. The session has both too, but it may come from another computer, or have been saved just before the
    /// power failed.
    /// </summary>
    public string level = "";
    public Vector2 place;
    public List<ArmoryModel> playerWeaponInfo = [];
    /// <summary>End states in the order in which they were reached.</summary>
    public List<InteractableObject> interactables = [];
    public bool hasJumpBoots;
    public bool shootLearned;
    /// <summary>What the hero held at the checkpoint.</summary>
    public string weaponInHand = "";
    public bool arButtonStatus;
    public int arCount;
    public int playerArmor;
    public int playerHealth;
    public Carried carried;
    public int dialogueIndex;
    /// <summary>The player was reading that dialogue when he reached the checkpoint. Whoever left there has not read its end.</summary>
    public bool isBeingRead;
    public int stealthKillCount;
    public int computersHackedCount;
    public int enemiesKilledCount;
    public int cctvDetectionCount;
    public bool extendedLevelGamePlay_L7;
    /// <summary>Steps done for each objective.</summary>
    public List<int> objectiveCounts = [];
    /// <summary>The objective that the hint shows.</summary>
    public int objectiveIndex;
    /// <summary>Numbers of guards and computers in the first part of level 7.</summary>
    public int guardsBefore, computersBefore;
    /// <summary>The intel of the first part of level 7. That of other computers is added up again when the mission resumes.</summary>
    public long intelBefore;
    /// <summary>A guard has seen the hero in this mission, or a camera has called for help.</summary>
    public bool wasSeen, alarmTriggered;
    /// <summary>The mission keeps the difficulty with which it was begun, whatever the settings say by then.</summary>
    public bool isHard;
    /// <summary>Guards who live, but gave what they had when they fell asleep.</summary>
    public List<int> guardsWithoutKeys = [];
    /// <summary>The hero is on his way from the first part of level 7 into the second.</summary>
    public Crossing? crossing;

    public ref int playerKeys => ref carried.Keys;
    public ref int playerUsb => ref carried.Drives;

    public static implicit operator JsonRecord(ReloadLevelSession record)
    {
        JsonRecord json = Form.Write(record);
        return record.crossing is { } crossing ? json.Put(OnTheWay, crossing) : json;
    }

    public static explicit operator ReloadLevelSession(JsonRecord json)
    {
        ReloadLevelSession record = Form.Read(json, new ReloadLevelSession());
        record.interactables.RemoveAll(interactable => !Enum.IsDefined(interactable.type));
        if (json.Has(OnTheWay))
            record.crossing = (Crossing)json.Record(OnTheWay);
        // In older records the player's session has the difficulty.
        if (!json.Has("isHard"))
            record.isHard = GameManager.Instance.gameSessionHandler?.gameSession is { HardModePlayed: true };
        // Older records have the counts only, and each credited step moves the hint on.
        if (!json.Has("objectiveIndex"))
            record.objectiveIndex = (int)record.objectiveCounts.Sum(static count => (long)count);
        // The file may have been edited by hand.
        (record.arCount, record.playerArmor, record.carried) = (Math.Max(0, record.arCount), Math.Max(0, record.playerArmor), record.carried.Checked);
        return record;
    }

    /// <summary>The record on disk, or a new one.</summary>
    public static ReloadLevelSession LoadFromSavedFile() => (ReloadLevelSession)JsonRecord.Parse(SavedText.Read(SavedFiles.Mission, PlainWord));

    public static void SaveToFile(ReloadLevelSession record) => SavedText.Write(SavedFiles.Mission, ((JsonRecord)record).ToString());

    /// <summary>How long the player took for the saved progress; a lost try counts too.</summary>
    public static long PlayedSeconds
    {
        get => Preferences.Player.Int(PlayedTime);
        set => Preferences.Player.Set(PlayedTime, (int)value);
    }

    public static bool HasSavedFile => GameFiles.Persistent.Exists(SavedFiles.Mission);

    /// <summary>Whether a mission in that level can be resumed. Older records do not name their level; reading a damaged one removes it.</summary>
    internal static bool HasSavedFileOf(string level) => LoadFromSavedFile().level is var saved && HasSavedFile && (saved == level || saved.Length == 0);

    /// <summary>There is nothing to resume any more: the mission was won, or lost for good.</summary>
    public static void DeleteSavedFile()
    {
        GameFiles.Persistent.Delete(SavedFiles.Mission);
        PlayedSeconds = 0;
    }

    /// <summary>Another player takes over this machine. The mission that each of them has left waits for him.</summary>
    /// <param name="session">The session of the player who leaves. When he returns, his newest one may know only of missions on other computers.</param>
    internal static void ChangePlayer(string from, GameSession? session, string to)
    {
        Preferences.Player.Set($"{PlayedTime} {from}", (int)PlayedSeconds);
        if (session is not null && SavedText.Read(SavedFiles.Mission, PlainWord) is { } left)
            SavedText.Write(SavedFiles.MissionOf(from), JsonRecord.Parse(left).Put(LeftIn, session).ToString());
        DeleteSavedFile();
        if (SavedText.Read(SavedFiles.MissionOf(to), PlainWord) is not { } waiting)
            return;
        SavedText.Write(SavedFiles.Mission, waiting);
        GameFiles.Persistent.Delete(SavedFiles.MissionOf(to));
        PlayedSeconds = Preferences.Player.Int($"{PlayedTime} {to}");
        GameSession.KeepCheckpointOf((GameSession)JsonRecord.Parse(waiting).Record(LeftIn));
    }

    /// <summary>The hero is back at the last checkpoint: what was done since then does not count. Only the helicopter and open hatches stay.</summary>
    public void ForgetSinceCheckpoint()
    {
        ReloadLevelSession saved = LoadFromSavedFile();
        foreach (InteractableObject end in interactables)
        {
            if (end.type is InteractableType.kChopper or InteractableType.kLadderStop
                && !saved.InteractablesContain(end.type, new(end.posx, end.posy), end.objectIndex))
                saved.interactables.Add(end);
        }
        (interactables, objectiveCounts, objectiveIndex) = (saved.interactables, saved.objectiveCounts, saved.objectiveIndex);
    }

    /// <summary>Records an end state once; guards give their number.</summary>
    public void AddInterationOfTypeAtPosition(InteractableType type, Node at, int index = -1) =>
        Add(new InteractableObject { type = type, objectIndex = index }, at);

    /// <summary>Records where a box was left. Pushed again, it keeps its start and gets the new place.</summary>
    public void AddInterationOfTypeAtPosition(InteractableType type, Node start, Vector2 savePosition)
    {
        InteractableObject box = Add(new InteractableObject { type = type, objectIndex = -1 }, start);
        box.savedPosX = savePosition.X;
        box.savedPosY = savePosition.Y;
    }

    /// <summary>Records how a camera or gun ended. A hacked one may still be destroyed.</summary>
    public void AddInterationOfTypeAtPosition(InteractableType type, Node at, DefenseSaveState saveState) =>
        Add(new InteractableObject { type = type, objectIndex = -1 }, at).defenseSaveState = saveState;

    public bool InteractablesContain(InteractableType type, Vector2 position, int index) => Find(type, position, index) is not null;

    private InteractableObject Add(InteractableObject interactable, Node at)
    {
        interactable.posx = at.Position.X;
        interactable.posy = at.Position.Y;
        if (Find(interactable.type, new Vector2(interactable.posx, interactable.posy), interactable.objectIndex) is { } known)
            return known;
        interactables.Add(interactable);
        return interactable;
    }

    private InteractableObject? Find(InteractableType type, Vector2 position, int index) =>
        interactables.FindLast(interactable => interactable.Is(type, position, index));
}
