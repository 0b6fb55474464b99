namespace Velbrand.Bots;

/// <summary>
/// A mission whose player dies and quits at every checkpoint, in any order: at once, somewhere on his way, and when he has done all that leads to
/// the next one. Each time he comes back everything must be as it was there, and he has to finish the mission.
/// </summary>
public sealed class RememberedMission
{
    public const string Event = "return";

    private const float LongestPlay = 4000, LongestWay = 60;

    private static readonly string[] between = ["pause", "hasty", "window", "sleep", "size", "guards", "victim", "ammo", "find"];

    /// <summary>Time to land, for doors to shut and for texts to go.</summary>
    private const float Settling = 2;

    private readonly PlayedGame game;
    private readonly LevelTable level;
    private readonly string wayName;
    private readonly Random chance;

    private Walkthrough way = null!;
    private MissionEvents events = null!;
    private MissionCheckPoint? known;
    private LevelState? there;
    private string name = "";
    private int stepThere, lostAt = -1;
    private double due = double.PositiveInfinity;
    private bool isFirstTry, isSound = true;

    public RememberedMission(PlayedGame game, LevelTable level, string wayName, int seed) =>
        (this.game, this.level, this.wayName, chance) = (game, level, wayName, new Random(seed));

    /// <summary>Something is wrong with the game.</summary>
    public event Action<string>? Complained;

    /// <summary>What the player does.</summary>
    public event Action<string>? Did;

    /// <summary>How often he has come back.</summary>
    public int Returns { get; private set; }

    /// <returns>Whether the mission was finished without a fault.</returns>
    public bool Play()
    {
        PlayedGame.MarkReached(Math.Max(2, level.Chapter));
        game.Framed += Look;
        Begin(0);
        try
        {
            while (!IsThrough())
                Did?.Invoke("goes on");
        }
        catch (Exception end) when (end is DeadEndException or StuckException)
        {
            Complain(end.Message);
        }
        finally
        {
            game.Framed -= Look;
        }
        foreach (Exception fault in game.Faults)
            Complain(fault.ToString());
        return isSound;
    }

    private void Begin(int step)
    {
        way = new Walkthrough(game, level, wayName) { Done = step, DoneAtCheckpoint = step };
        way.Did += text => Did?.Invoke(text);
        events = new MissionEvents(game, level.Chapter, way, chance, Complain);
    }

    private bool IsThrough()
    {
        try
        {
            way.PlayUntilWon();
            return true;
        }
        catch (LeftException)
        {
            Begin(IsAtNext ? way.Done : stepThere);
        }
        catch (WonException)
        {
            return true;
        }
        catch (StuckException stuck) when (LevelManager.Instance is { HasFailed: false, HasActiveCheckPoint: true } && way.Done > lostAt)
        {
            // His plan may not fit: then he tries once more.
            lostAt = way.Done;
            Did?.Invoke($"LOST: {stuck.Message}");
            Retry();
            Begin(stepThere);
        }
        return false;
    }

    private void Look()
    {
        if (game.IsInterrupted)
            return;
        // The player may retry after every defeat.
        GameManager.Instance.gameSessionHandler.gameSession?.LevelRetryCount = 9;
        if (game.Now > LongestPlay)
            throw new DeadEndException($"the mission does not end, {game.Place()}");
        if (GameManager.Instance.IsLoading
            || LevelManager.Instance is not { HasFailed: false, missionCompleted: false, playerController: { isDead: false } hero } mission)
            return;
        if (mission is { HasActiveCheckPoint: true, currentCheckPoint: { } reached } && reached != known)
        {
            (stepThere, isFirstTry) = (way.Done, true);
            there = WaitForConsequences(mission, hero);
            name = reached.Node.Name;
            due = game.Now + LongestWay * chance.NextSingle();
            ComeBack($"at {name}");
        }
        else if (game.Now > due)
        {
            due = double.PositiveInfinity;
            ComeBack("on the way");
        }
        else if (isFirstTry && game.World.FindAll<MissionCheckPoint>().Exists(next => next is { finished: false, indicator: false } && next != known && IsNear(next, hero)))
        {
            isFirstTry = false;
            // He does more than his plan asks for.
            foreach (string what in (string[])["find", "ammo", "guards"])
                events.Happen(what);
            ComeBack("before the next checkpoint");
        }
    }

    /// <summary>What the hero did before the checkpoint may still open doors, or pay out when a talk is over: that must not be lost either.</summary>
    private LevelState WaitForConsequences(LevelManager mission, PlayerControl hero)
    {
        const float talk = 8;
        LevelState atOnce = new(mission);
        if (hero is not { Doing: "OnFoot", IsPlayerInCombatMode: false })
            return atOnce;
        way.LetGo();
        game.Interrupt(() =>
        {
            for (double end = game.Now + talk; game.Now < end && !hero.IsPlayerInCombatMode && !hero.isDead;)
                game.Frame();
        });
        return hero.IsPlayerInCombatMode || hero.isDead ? atOnce : new(mission);
    }

    private static bool IsNear(MissionCheckPoint zone, PlayerControl hero)
    {
        const float near = 6;
        return zone.Node.Get<BoxCollider>() is { Bounds: var box } && hero.Node.Place is var place
            && place.X > box.Min.X - near && place.X < box.Max.X + near && place.Y > box.Min.Y - near && place.Y < box.Max.Y;
    }

    /// <summary>Once or several times, with other events between.</summary>
    private void ComeBack(string where)
    {
        const int most = 4;
        Did?.Invoke($"EVENT: {where}, {game.Place()}");
        string how = where;
        for (int times = chance.Next(1, most + 1); times > 0; times--)
        {
            bool isAnotherDay = chance.Next(2) == 0;
            if (isAnotherDay)
                Resume();
            else
                Retry();
            Returns++;
            how += isAnotherDay ? ", quit" : ", died";
            Compare(how);
            if (times > 1 && chance.Next(2) == 0)
            {
                string what = between[chance.Next(between.Length)];
                events.Happen(what);
                how += $", {what}";
            }
        }
        if (!IsAtNext)
            known = game.Mission.currentCheckPoint;
        throw new LeftException(isResumed: true);
    }

    private void Retry()
    {
        way.LetGo();
        events.Happen("death");
        game.Interrupt(() =>
        {
            new MenuPlayer(game).Press("retryFailureButton");
            game.Until(static () => LevelManager.Instance is { HasFailed: false, playerController: { isDead: false, Node.IsShown: true } }, 20, "lives again");
        });
    }

    /// <summary>A film has no pause menu.</summary>
    private void Resume()
    {
        way.LetGo();
        for (int tries = 60; tries > 0; tries--)
            try
            {
                if (LevelManager.Instance is not { missionCompleted: false })
                    throw new WonException();
                // Until the boss comes there is nothing on the screen but the stick.
                if (DialogueController.instance?.IsHudDisabled() is true)
                {
                    Retry();
                    return;
                }
                events.Happen("quit");
                game.Interrupt(() => game.Wait(1));
            }
            catch (LeftException)
            {
                return;
            }
        throw new DeadEndException($"cannot quit, {game.Place()}");
    }

    private void Compare(string how)
    {
        game.Interrupt(() => game.Wait(Settling));
        if (IsAtNext)
            return;
        LevelState now = new(game.Mission);
        for (int i = 0; i < 5; i++)
        {
            game.Interrupt(() => game.Wait(0.3f));
            there!.Overlook(now, new(game.Mission));
        }
        foreach (string change in there!.LossesUntil(now))
            Complain($"{how}: {change}");
    }

    /// <summary>A find or a fall may lead him to the next checkpoint too early.</summary>
    private bool IsAtNext => game.Mission.currentCheckPoint is { } point && point.Node.Name != name;

    private void Complain(string fault)
    {
        isSound = false;
        Complained?.Invoke(fault);
    }
}
