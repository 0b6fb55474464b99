/*
 * Samples the state of a played game about every quarter of a second and complains when something
 * has been wrong for too long. The constructor hooks Check to the game's frames; Check sees
 * whether a mission is being played and lets CheckMission turn each rule into a named condition.
 * The conditions end up in Lasts, directly or through Stays, and since remembers when each one
 * began. A slower survey looks for nodes with impossible positions. A complaint sets IsLost, after
 * which no further round starts, though the current one runs to its end and may complain again.
 */
namespace Velbrand.Bots;

/// <summary>Checks rules that must always hold while a bot plays.</summary>
public sealed class Watch
{
    /// <summary>
    /// Seconds between two rounds. What comes and goes between them is not noticed.
    /// </summary>
    private const float Look = 0.25f;

    /// <summary>The longest time in seconds that a player may be without control.</summary>
    private const float Patience = 60;

    /// <summary>A lesson may wait for something that a player without a plan finds late.</summary>
    private const float LessonPatience = 600;

    /// <summary>How far the hero may lean, leap or fall outside a room.</summary>
    private const float Margin = 6;

    /// <summary>Lines of the log that report no fault.</summary>
    private static readonly string[] news =
    [
        "characters from", "OnSessionSyncCompletion", "Language: ", "hard selcted", "episodeData;", "There is no key for enciphered saves",
        "OnTriggerPublished", "MoveEnemyFromLift", "tween complete",
    ];

    /// <summary>Logged before a sound is read.</summary>
    private const string ReadingSound = "clip not found in sounds list.";

    private readonly PlayedGame game;
    private readonly Action<string> complain;
    /// <summary>
    /// When each condition that holds now was first seen. The key is the text of the complaint, so
    /// a text must stay the same from round to round and differ from those of other rules; a
    /// changing number in it would start the count anew each time.
    /// </summary>
    private readonly Dictionary<string, double> since = [];
    private LevelTable? level;
    /// <summary>
    /// The base name that level was loaded for.
    /// </summary>
    private string layout = "";
    private double next, nextSurvey;
    private Vector2 lastPlace;

    /// <summary>
    /// The watch never unsubscribes, so it lives as long as the game does.
    /// </summary>
    public Watch(PlayedGame game, Action<string> complain)
    {
        (this.game, this.complain) = (game, complain);
        game.Framed += Check;
    }

    /// <summary>The player cannot go on.</summary>
    public bool IsLost { get; private set; }

    /// <summary>
    /// The sound message is matched at the end of a line, the others at its beginning: "Language: "
    /// followed by anything is news, but not with other words before it.
    /// </summary>
    public static bool IsNews(string line) => line.EndsWith(ReadingSound) || Array.Exists(news, line.StartsWith);

    private void Check()
    {
        if (game.Now < next || IsLost)
            return;
        next = game.Now + Look;
        if (game.Now > nextSurvey)
        {
            // The survey visits every component, hidden ones too, so it runs far less often than
            // the other checks.
            nextSurvey = game.Now + 5;
            LookForNonsense();
        }
        // A missing mission or hero fails the pattern as well, so loading, defeat and a finished
        // mission all count as not playing.
        bool isPlaying = LevelManager.Instance is { missionCompleted: false, playerController: { isDead: false, Node.IsShown: true } };
        Lasts("no mission is running", !isPlaying, 120);
        // Outside a mission the other conditions are forgotten. Otherwise their old start times
        // would be held against the next mission, and the loading time would count as part of
        // them. Only the condition that is being timed here is kept.
        if (isPlaying)
            CheckMission(game.Mission, game.Hero);
        else
            foreach (string other in since.Keys.ToArray())
                if (other != "no mission is running")
                    since.Remove(other);
    }

    private void CheckMission(LevelManager mission, PlayerControl hero)
    {
        bool isLesson = DialogueController.instance is { displaying: true } or { combatTutorialShowing: true } || hero.Node.Get<Trajectory>()?.tutorialPosition is not null
            || mission.mainDriver?.weaponSelectionScript?.weaponTutorialArrow is { IsShown: true };
        bool isHeld = game.World.Time.Scale == 0 || mission.mainDriver is { showingCutscene: true }
            || mission.cameraController?.GetState() == CameraController.CameraState.ARMode;
        // While he learns or is held, only the long limit in Stays can be reached.
        bool isFree = !isLesson && !isHeld;
        Stays("the input is off", !mission.inputController.MovementEnabled, isFree);
        Stays("nobody ends the turn", hero.IsPlayerInCombatMode && !hero.isPlayersTurn, isFree);
        Stays("the stick does nothing", !hero.CanPlayerMoveUsingJoystick() && !hero.IsInAirVent && !hero.inAirBlowerRoom, isFree);

        Stays("time runs at another speed", game.World.Time.Scale is not (0 or 1), isFree);
        // A pause screen that is missing or gone counts as no menu. A scale of 0 also makes isHeld
        // true, so this condition runs against the long limit.
        Stays("time stands without a pause menu", game.World.Time.Scale == 0 && mission.mainDriver?.pauseScreen is not { Gone: false }, isFree);
        // The game pauses while the player chooses a move in a fight, or behind a guard's back.
        bool isHisMove = (hero.IsPlayerInCombatMode && hero.isPlayersTurn) || mission.singleActionController?.CurrentClickableObject is not null;
        Stays("the timers stand", mission.timeManager.IsPaused && !isHisMove, isFree);
        // A cut-scene covers the whole screen.
        Lasts("the hero cannot be seen", mission.mainDriver is not { showingCutscene: true } && !IsSeen(mission, hero.Node.Place + new Vector2(0, 3)), 15);
        // In that pose the hero is offered no blow and no shot. The pause menu may have opened meanwhile.
        Lasts("the hero crouches for a leap that nobody aims", hero.inTrajectoryAnticipation && !isHeld && game.World.Touches.Count == 0, 5);
        Lasts("the hero has more or less health than can be", hero.lifes < 0 || hero.lifes > hero.totalLives, 1);

        // The place is compared with the last one that counted as a move, not with that of the
        // last round, so slow movement adds up: two rounds of 0.15 in one direction make 0.3 and
        // count as a move. Trembling within 0.2 counts as standing.
        bool stands = Vector2.Distance(hero.Node.Place, lastPlace) < 0.2f;
        if (!stands)
            lastPlace = hero.Node.Place;
        // A player in a hiding place may wait there for minutes until a guard comes by.
        Stays("the hero does not get away from his place", stands && !hero.IsPlayerHidden, isFree, 2 * Patience);

        CheckPlace("the hero", hero.Node);
        foreach (EnemyPatrol guard in mission.enemyController.enemiesList)
            if (guard is { Gone: false, isEnemyDied: false, Node.IsShown: true })
            {
                // The guard's id is part of the text, which gives each guard a count of his own.
                CheckPlace($"guard {guard.id}", guard.Node);
                Lasts($"guard {guard.id} is at his shot", guard is { On: true, shooting: true } && !mission.timeManager.IsPaused && game.World.Time.Scale > 0, 15);
            }
    }

    private void CheckPlace(string who, Node node)
    {
        // The table is loaded again only when the base name changes, not for each node. Without a
        // table, places are not checked.
        if (GameManager.Instance.CurrentBaseName != layout)
        {
            layout = GameManager.Instance.CurrentBaseName;
            level = game.World.Resources.Load<LevelTable>(layout);
        }
        Vector2 place = node.Place;
        if (level is null)
            return;
        // One room that holds the place is enough. A room from 0 to 40 with its floor at 0 and its
        // top at 20 allows x between -6 and 46 and y between -1 and 26: below the floor there is
        // hardly any leeway.
        bool isInside = Array.Exists(level.Rooms, room => place.X > room.X0 - Margin && place.X < room.X1 + Margin
            && place.Y > room.Floor - 1 && place.Y < room.Top + Margin);
        // While time stands the count is dropped, and it begins again from zero afterwards.
        Lasts($"{who} is outside the rooms", !isInside && game.World.Time.Scale > 0, 3);
    }

    /// <summary>
    /// Without a driver or a camera there is nothing to judge by, and the place counts as seen.
    /// </summary>
    private static bool IsSeen(LevelManager mission, Vector2 place) => mission.mainDriver?.mainCamera is not { View: var view }
        || (place.X > view.Min.X && place.Y > view.Min.Y && place.X < view.Max.X && place.Y < view.Max.Y);

    /// <summary>
    /// Keeps two counts for one condition. The first runs only while the player is free, and a
    /// lesson or a pause in between sets it back to zero; the second runs on through both. Input
    /// that is off for 50 s, through a lesson of 20 s and for 50 s more passes the limit of 60 s
    /// unnoticed, but the second count then stands at 120 of 600 s.
    /// </summary>
    private void Stays(string what, bool isSo, bool isFree, float patience = Patience)
    {
        Lasts(what, isSo && isFree, patience);
        Lasts(what + " while he has to wait or to learn", isSo, LessonPatience);
    }

    /// <summary>Complains once when a condition has held for too long.</summary>
    private void Lasts(string what, bool isSo, float seconds)
    {
        // One round in which the condition does not hold is enough to forget it: the time must be
        // unbroken.
        if (!isSo)
        {
            since.Remove(what);
            return;
        }
        // The first sighting only starts the clock. Seen first at 10 with a limit of 60, it is
        // reported in the first round at 70 or later.
        if (!since.TryGetValue(what, out double start))
            since[what] = start = game.Now;
        if (game.Now - start < seconds)
            return;
        complain(FormattableString.Invariant($"{what} for {seconds:0} s; {Describe()}"));
        IsLost = true;
    }

    private void LookForNonsense()
    {
        foreach (Component component in game.World.FindAll<Component>(hidden: true))
        {
            Node node = component.Node;
            // One test covers all five numbers, because a sum with NaN or an infinity in it is
            // never finite.
            if (float.IsFinite(node.Place.X + node.Place.Y + node.Angle + node.WorldScale.X + node.WorldScale.Y))
                continue;
            complain($"{node.Path} is nowhere: {node.Position}, {node.Rotation}, {node.WorldScale}");
            IsLost = true;
            return;
        }
    }

    /// <summary>The hero, and those who have found him.</summary>
    public string Describe()
    {
        // Also works while no mission is loaded, when the scene and the loading state are all
        // there is to tell.
        if (LevelManager.Instance is not { playerController: { } hero } mission)
            return $"scene {game.World.Scenes.Active.Name}, loading {GameManager.Instance.IsLoading}";
        return FormattableString.Invariant($"hero ({hero.Node.Place.X:0.0}, {hero.Node.Place.Y:0.0}) {hero.Doing} {hero.Animator.State}")
            + Say(hero.IsPlayerInCombatMode, "fights") + Say(hero.isPlayersTurn, "his turn") + Say(hero.isTurnAction, "turn action")
            + Say(!hero.IsGrounded, "in the air") + Say(hero.onFire, "burns")
            + Say(!hero.isActive, "not active") + Say(game.World.Time.Scale == 0, "time stands")
            + Say(mission.timeManager.IsPaused, "timers stand") + Say(!mission.inputController.IsEnabled, "input off")
            + Say(!mission.inputController.canEnableMobility, "mobility barred")
            + Say(DialogueController.instance is { displaying: true }, $"dialogue {DialogueController.instance?.currentDialogueIndex}")
            + string.Concat(mission.enemyController.enemiesList.Where(static guard => guard is { Gone: false, isEnemyDied: false, playerDetected: true }).Select(
                static guard => FormattableString.Invariant($"; guard {guard.id} ({guard.Node.Place.X:0.0}, {guard.Node.Place.Y:0.0}) {guard.currentState} {guard.animator.State}")
                    + Say(guard.isPlayerVisible, "sees him") + Say(guard.shooting, "aims") + Say(guard.isEnemyPaused, "waits") + Say(guard.enemyFallDown, "lies")
                    + Say(!guard.forceWalkCompleted, "is on his way") + Say(!guard.animator.On, "stands still") + Say(!guard.kickingAnimationFinished, "kicks") + Say(guard.handsAnimating, "moves his arm")
                    + Say(guard.inForceSusipiciousMode, "is startled")));

        // The text is built before the call even when it is not wanted, so it must not fail then;
        // hence the ?. on the dialogue's index above.
        static string Say(bool isSo, string what) => isSo ? $", {what}" : "";
    }
}
