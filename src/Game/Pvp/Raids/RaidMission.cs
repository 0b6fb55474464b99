/*
 * Runs a raid on top of a normal mission, from taking over the level to settling the result.
 * TakeOver adds the component and puts the campaign's place aside; FirstFrame loads the house,
 * waits for the radar to go and starts the repeated looks for new stars. TakeObjectives supplies
 * the stars that these looks check. The raid is settled either by End, which also shows the
 * result, or by a quit notice, which counts as a defeat. Destroyed gives the campaign its place
 * back.
 */
using System.Text.Json;

namespace Velbrand;

/// <summary>
/// The mission part of a raid: the three stars that can be won in every house, and the result for both players.
/// </summary>
public sealed class RaidMission : Component
{
    /// <summary>The battle's result on the server, as the attacker sees it. For the raided player the two are swapped.</summary>
    internal const int Won = 1, Lost = 2;

    private const string LevelCode = "PVP", ResultScreen = "Victory/RaidResult";
    private const float Look = 0.25f;
    private const int HonorOfStar = 10, HonorOfDefeat = 5, MostIntel = 100, Share = 10, ShieldTime = 3600;

    private LevelTable? house;
    private (string Code, string Level, int Chapter) campaign;
    private Objective[] stars = [];
    private int shown;
    private bool isOver;

    /// <summary>The player sees the house. As long as the radar covers it, he still waits for his raid.</summary>
    private bool hasBegun;
    private RaidRecorder? recorder;

    private static GameManager Manager => GameManager.Instance;

    private static GameSessionHandler Player => Manager.gameSessionHandler;

    private static PVPController? Raids => Manager.pvpController;

    /// <summary>A raid has no lessons and no dialogues. The campaign stays as it was.</summary>
    public static void TakeOver(LevelManager mission)
    {
        mission.raid = mission.Node.Add<RaidMission>();
        // Must come before the next statement, which overwrites the same three values; otherwise
        // Destroyed would put "PVP" back as the campaign's level.
        mission.raid.campaign = (Manager.currentLevelCode, Player.currentLevel, Manager.currentChapterIndex);
        (Manager.currentLevelCode, Player.currentLevel, Manager.currentChapterIndex) = (LevelCode, LevelCode, 0);
        Manager.hardLevelSelected = Manager.ReloadGameplayFromSavePoint = false;
        foreach (ArmoryModel weapon in Player.selectedArmories)
            weapon.usedAmmoCount = 0;
    }

    public override void Destroyed() =>
        (Manager.currentLevelCode, Player.currentLevel, Manager.currentChapterIndex) = campaign;

    /// <summary>Whoever closes the program in the middle of a raid has left the house, and loses as much as by the pause menu.</summary>
    public override void Noticed(Notice notice)
    {
        // While the radar is shown nothing is lost yet, and after End the raid is already settled,
        // so a notice must not book a second result.
        if (notice != Notice.Quitting || isOver || !hasBegun)
            return;
        Settle(isWon: false, 0, -HonorOfDefeat, 0);
        Player.SaveAndUploadSession(updateToServer: true);
    }

    public override void FirstFrame()
    {
        // TakeObjectives reads this table, and returns no stars if it is called before the table
        // is here.
        house = World.Resources.Load<LevelTable>(Manager.CurrentBaseName);
        StartRoutine(BeginWhenSeen());
        if (OWApiHandler.HasServer)
            Raids?.UpdateStartbattleStatus();
        recorder = Node.Add<RaidRecorder>();
        Later(Look, LookAround);
    }

    /// <summary>Reads the raid's objectives from the house's document.</summary>
    public Objective[] TakeObjectives() => stars = house?.Others.TryGetValue("objectives", out JsonElement rows) is true
        ? [.. rows.EnumerateArray().Select(static row => new Objective
        {
            objectiveType = Enum.Parse<ObjectiveType>(row.GetProperty("type").GetString()!),
            totalCount = row.GetProperty("count").GetInt32(),
            name = row.GetProperty("name").GetString()!,
            description = row.GetProperty("text").GetString()!,
        })]
        : [];

    /// <summary>Ends the raid: credits both players and shows the result.</summary>
    public void End(LevelManager mission, bool isWon)
    {
        isOver = true;
        bool hasIntel = isWon && IsDone(ObjectiveType.IntelReceived);
        // Only a win with the intel star brings intel: a tenth of what the opponent owns, at most
        // 100. Of 750 that is 75, of 2500 it is 100 and not 250, and below 10 the whole division
        // leaves 0.
        long owned = Player.pvpGameSession?.intel ?? 0, intel = hasIntel ? Math.Clamp(owned / Share, 0, MostIntel) : 0;
        // Three stars bring 30 points, while a defeat costs 5 whatever stars were won.
        int honor = isWon ? HonorOfStar * mission.objectiveController.levelStars : -HonorOfDefeat, damage = DamageOf(mission);
        recorder?.Finish(isWon);
        (int honorBefore, long intelBefore) = (Player.honorPoints, Player.intel);
        // The balances were read just before, so that the screen shows the true change and not the
        // amount asked for: with 3 honour points, a defeat that costs 5 is shown as 3.
        Settle(isWon, intel, honor, mission.objectiveController.levelStars);
        // Honour cannot fall below 0, and intel stops at the storage.
        if (Open(mission) is { } screen)
            Tell(screen, isWon, Player.intel - intelBefore, Math.Abs(Player.honorPoints - honorBefore), damage);
        // The result screen has just added the experience.
        Player.SaveAndUploadSession(updateToServer: true);
    }

    private static void Tell(VictoryScreen screen, bool isWon, long intel, int honor, int damage)
    {
        screen.baseBuilderDescription.Text = Invariant.Upper(Raids?.currentGuestName ?? "");
        Dictionary<string, object?> info = new() { ["damage"] = damage };
        // A zero is left out, because VictoryScreen leaves a line untouched when its entry is
        // missing.
        if (honor > 0)
            info["honorPoints"] = honor;
        if (intel > 0)
            info["intel"] = intel;
        if (isWon)
            screen.UpdateScreenForSuccess(info);
        else
            screen.UpdateScreenForFailure(info);
    }

    /// <summary>
    /// Books the result for the player and passes the same amounts with the opposite sign to the
    /// raid controller: a win of 75 intel and 20 points passes -75 and -20, a defeat passes +5
    /// points. Without a controller only the player's side is booked.
    /// </summary>
    private static void Settle(bool isWon, long intel, int honor, int stars)
    {
        Player.UpdateScore(0, intel, 0, 0, forceAdd: false);
        Player.honorPoints = Math.Max(0, Player.honorPoints + honor);
        GameManager.Instance.owApiHandler?.ForgetLastWeek();
        Player.weeklyHonorPoints = Math.Max(0, Player.weeklyHonorPoints + honor);
        if (isWon)
            Player.attacksWon++;
        if (Raids is { } raids)
        {
            (raids.pvpIntel, raids.pvpHonorPoints, raids.pvpStars) = (intel, honor, stars);
            raids.updateIntel(-intel);
            raids.updateHonorPoints(-honor);
            if (isWon)
                raids.updateShieldTime(ServerTimer.Instance.ServerTimeStamp + ShieldTime);
            else
                Player.pvpGameSession?.defenseWon += 1;
            raids.EndRaid(Invariant.Text(isWon ? Won : Lost));
        }
    }

    private static VictoryScreen? Open(LevelManager mission)
    {
        Node? screen = Manager.uiManager?.CreateScreen(ResultScreen, isFirst: true, IsLoadFromResources: true);
        if (screen is not null && mission.mainDriver is { } driver)
            screen.Attach(driver.Node);
        return screen?.GetBelow<VictoryScreen>(hidden: true);
    }

    /// <summary>How many guards, cameras and guns the hero has put out of action, in percent.</summary>
    private static int DamageOf(LevelManager mission)
    {
        // With 5 guards, 2 cameras and 1 gun, three kills and one hacked camera give 100 * 4 / 8 =
        // 50. Fractions are dropped, so 2 of 3 is 66, and a house with none of them gives 0
        // instead of a division by zero.
        int all = mission.GuardsInAll + mission.cameras.Length + mission.sentryGuns.Length;
        int done = mission.enemiesKilled + mission.sentryGuns.Count(static gun => gun.IsHacked() || gun.isSentryGunDied)
            + mission.cameras.Count(static camera => camera.IsHacked() || camera.isCameraDead);
        return all == 0 ? 0 : Math.Min(100, 100 * done / all);
    }

    private IEnumerator<Wait> BeginWhenSeen()
    {
        while (Raids is { IsRadarShown: true })
            yield return Wait.Frame;
        hasBegun = true;
        Raids?.TakePrice();
    }

    private void LookAround()
    {
        // Returning here ends the looks for good, as the timer is only set again at the bottom.
        if (LevelManager.Instance is not { missionCompleted: false, playerController: { } hero } mission)
            return;
        // The point lies one unit above the hero's place, so a hero slightly below the floor's
        // line still counts as inside.
        Vector2 place = hero.Node.Place + Vector2.UnitY;
        if (!IsDone(ObjectiveType.ReachSpecificPlace) && IsIndoors(place))
            mission.objectiveController.UpdateObjective(ObjectiveType.ReachSpecificPlace);
        if (!IsDone(ObjectiveType.IntelReceived) && Array.Exists(mission.rooms, static room => room is { isServer: true, isHacked: true }))
            mission.objectiveController.UpdateObjective(ObjectiveType.IntelReceived);
        TellNewStars();
        Later(Look, LookAround);
    }

    private bool IsIndoors(Vector2 place)
    {
        // The sides and the top are excluded but the floor is not, so a point on the line between
        // two stacked rooms belongs to the upper one alone.
        foreach (LevelRoom room in house?.Rooms ?? [])
            if (!room.Open && place.X > room.X0 && place.X < room.X1 && place.Y >= room.Floor && place.Y < room.Top)
                return true;
        return false;
    }

    private bool IsDone(ObjectiveType type)
    {
        foreach (Objective star in stars)
            if (star.objectiveType == type)
                return star.IsDone;
        return false;
    }

    private void TellNewStars()
    {
        LevelManager mission = LevelManager.Instance!;
        int won = mission.objectiveController.levelStars;
        // While news must wait, the count in shown stays behind, so the next look tries again. Two
        // stars won in that time share one announcement, which speaks of the intel if that star is
        // among them.
        if (won <= shown || mission.mainDriver is { MustNewsWait: true })
            return;
        PVPStarPopUp.Show(IsDone(ObjectiveType.IntelReceived) ? "raidStarIntel" : "raidStarIn");
        shown = won;
    }
}
