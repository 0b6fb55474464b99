/*
 * Turns a short written route into presses and mission outcomes that bring a played game to one
 * screen. MenuSeams picks screens out of All by index and by IsEnding, loads a save with the same
 * Won, and Reach then walks the steps in order, each starting where the one before it ended.
 * Button steps go through the MenuPlayer, while outcomes mostly act on the mission itself. A
 * screen holds no state of a game, so evenings that run in parallel can share it.
 */
namespace Velbrand.Bots;

/// <summary>A screen, or a moment after a mission, in which two presses may meet.</summary>
/// <param name="Won">How many chapters the player has won.</param>
/// <param name="Way">How to get there from the main menu: buttons, and in capitals the outcome of a mission.</param>
public sealed record MenuScreen(string Name, int Won, string Way)
{
    /// <summary>
    /// A space separates steps, so whatever is appended to these routes must begin with one. The
    /// chapters fit the saves: Chapter5 is the newest after 4 won, Chapter10 after 9.
    /// </summary>
    private const string Newest = "Chapter5/tapToPlay", Mission = Newest + " startButton", LastMission = "Chapter10/tapToPlay startButton",
        Raids = "MainMenu/hideout scrollMenu/raids raids/panel/sheet/open", Raid = Raids + " startButton",
        Map = "MainMenu/hideout scrollMenu/map map/panel/sheet/open", Store = "MainMenu/hideout scrollMenu/store store/panel/sheet/open",
        News = "MainMenu/hideout scrollMenu/news news/panel/sheet/open", TowerDoor = "MainMenu/hideout scrollMenu/tower";

    /// <summary>
    /// Must stay above All, because static fields are initialised in the order of the text and both
    /// All and For read it. The entries with 4 won chapters are also templates: For copies those
    /// that need neither a mission nor a certain chapter, and drops a copy whose name is already
    /// here, as "settings" for "won" would be a second "settings-won". MenuSeams picks by seed
    /// modulo the number of screens, so adding or moving an entry changes what a seed plays.
    /// </summary>
    private static readonly MenuScreen[] usual =
    [
        new("menu", 4, ""),
        new("menu-won", 10, ""),
        new("brief", 4, Newest),
        new("weapon", 4, Newest + " carry/cells/WeaponItem(Clone)"),
        new("mode", 4, "MainMenu/leftButton player/mode"),
        new("profile", 4, "player/level"),
        new("armory", 4, "buttons/armory"),
        new("guide", 4, "buttons/guide"),
        new("collection", 4, "buttons/collection"),
        new("finds", 4, "buttons/collection homeScreen/tab1"),
        new("awards", 4, "buttons/awards"),
        new("settings", 4, "buttons/settings"),
        new("settings-won", 10, "buttons/settings"),
        new("store", 4, "plates/badges"),
        new("resume", 4, Mission + " CHECKPOINT QUIT Chapter5/tapToPlay"),

        new("hideout", 4, "MainMenu/hideout"),
        new("hideout-name", 4, "MainMenu/hideout editModeButton"),
        new("hideout-armory", 4, "MainMenu/hideout scrollMenu/armory armory/panel/sheet/open"),
        new("hideout-store", 4, Store),
        new("hideout-intel", 4, Store + " tabs/intel"),
        new("news", 4, News),
        new("wheel", 4, News + " wheel/open"),
        new("raids", 4, Raids),
        new("map", 4, Map),
        new("map-level", 4, Map + " levels/L2"),
        new("map-brief", 4, Map + " levels/L2 choice/easy"),
        new("map-new", 4, Mission + " WIN successButtons/home scrollMenu/map map/panel/sheet/open"),

        new("pause", 4, Mission + " exitButton"),
        new("quit", 4, Mission + " QUIT"),
        new("won", 4, Mission + " WIN"),
        new("won-menu", 4, Mission + " WIN nextSuccessButton"),
        new("won-hideout", 4, Mission + " WIN successButtons/home"),
        new("won-last", 9, LastMission + " WIN"),
        new("won-last-menu", 9, LastMission + " WIN nextSuccessButton"),
        new("won-two-menu", 8, "Chapter9/tapToPlay startButton WIN successButtons/home scrollMenu/map map/panel/sheet/open levels/L10 choice/easy startButton WIN nextSuccessButton"),
        new("lost", 4, Mission + " DIE"),
        new("lost-checkpoint", 4, Mission + " CHECKPOINT DIE"),
        new("raid-won", 4, Raid + " WIN"),
        new("raid-lost", 4, Raid + " DIE"),
        new("raid-won-hideout", 4, Raid + " WIN successBtn/menu"),
        new("tower", 4, TowerDoor + " tower/panel/sheet/open FALL"),
        new("tower-door", 4, TowerDoor),
        new("tower-pause", 4, TowerDoor + " tower/panel/sheet/open exitButton"),
    ];

    /// <summary>A new player, and one who has won everything, see other things on the same screens.</summary>
    public static readonly MenuScreen[] All = [.. usual, .. For("new", 0), .. For("won", GameConstants.LAST_CHAPTER)];

    /// <summary>The screens whose way does not depend on the chapters that are open.</summary>
    private static IEnumerable<MenuScreen> For(string player, int won) => usual
        .Where(static screen => screen.Won == 4 && screen.IsMenu && !Array.Exists((string[])["Chapter", "leftButton", "levels/"], screen.Way.Contains))
        .Select(screen => screen with { Name = $"{screen.Name}-{player}", Won = won })
        .Where(static screen => !Array.Exists(usual, known => known.Name == screen.Name));

    /// <summary>
    /// An empty Way gives no steps and so stays on the main menu. Without RemoveEmptyEntries it
    /// would give one empty step, which IsEnding would take for an outcome, since All is true for
    /// an empty string.
    /// </summary>
    private string[] Steps => Way.Split(' ', StringSplitOptions.RemoveEmptyEntries);

    /// <summary>Whether the screen comes after a mission.</summary>
    public bool IsEnding => Array.Exists(Steps, static step => step.All(char.IsUpper));

    /// <summary>Whether the screen is reached without a mission, and so can be visited again and again.</summary>
    public bool IsMenu => !IsEnding && !Way.Contains("startButton") && !Way.Contains("exitButton");

    /// <summary>Goes to the screen, which may still be moving in afterwards.</summary>
    public void Reach(PlayedGame game, MenuPlayer menu)
    {
        // Nothing waits after the last step, so the two presses under test can meet a screen that
        // is still moving in.
        foreach (string step in Steps)
            switch (step)
            {
                case "WIN":
                    // The mission has to be running before it can be ended. The stars come before
                    // MissionAchieved: 0 becomes 1, while 2 stays 2.
                    WaitForMission(game);
                    // Nobody wins without a star.
                    game.Mission.objectiveController.levelStars = Math.Max(1, game.Mission.objectiveController.levelStars);
                    game.Mission.MissionAchieved();
                    break;
                case "DIE":
                    WaitForMission(game);
                    game.Hero.CheckAndDie(new(5000) { IgnoresArmour = true });
                    break;
                case "FALL":
                    // The tower has a player control of its own, so this waits for that one
                    // instead of the one that WaitForMission looks for in the LevelManager.
                    game.Until(() => game.World.FindFirst<QVPlayerControl>() is not null, 60, "waits for the tower");
                    game.Wait(4);
                    game.World.FindFirst<QVPlayerControl>()!.CheckAndDie(new(5000) { IgnoresArmour = true });
                    break;
                case "CHECKPOINT":
                    WaitForMission(game);
                    // Puts the hero beside the first checkpoint instead of playing up to it, so
                    // the mission needs at least one. The game then has to activate it by itself,
                    // which the next line waits for; the DIE or QUIT that follows in a route
                    // counts on it.
                    game.Hero.Node.Place = game.World.FindAll<MissionCheckPoint>()[0].Node.Place + new Vector2(0, 0.1f);
                    game.Until(() => game.Mission.HasActiveCheckPoint, 5, "is at the checkpoint");
                    game.Wait(2);
                    break;
                case "QUIT":
                    // The three presses build on each other: the pause menu, its button for
                    // quitting, and the answer that confirms it.
                    menu.Press("exitButton");
                    menu.Press("quitToMenu");
                    menu.Press("right/button");
                    break;
                default:
                    // Any other word is taken as the path of a button, so a new outcome needs its
                    // own case above as well as a name in capitals only.
                    menu.Press(step);
                    break;
            }
    }

    private static void WaitForMission(PlayedGame game)
    {
        // While the level is loading, the manager or its hero may still be null; the pattern is
        // then false and the wait goes on.
        game.Until(static () => LevelManager.Instance?.playerController is { Node.IsShown: true }, 60, "waits for the mission");
        game.Wait(4);
    }
}
