/*
 * Splits the command line into a level, a way and a table of named options, and turns their texts
 * into values when somebody asks. Read is the only way to get an instance: it checks names and
 * that values are present, but not what the values say. Has, Text, Number and Place then look in
 * the table, so a malformed number or place raises its FormatException only at the first query. An
 * option that a mode never asks for is accepted and ignored.
 */
using System.Globalization;

namespace Velbrand.Bots;

/// <summary>The command line: a level, a way to play it, and options.</summary>
internal sealed class Options
{
    /// <summary>
    /// Read does not consult this text. A new option needs a line here and an entry in switches or
    /// values, or Read rejects it as unknown.
    /// </summary>
    public const string Help = """
        Plays the game by touches, faster than real time, and reports how it went.

        bots LEVEL ROUTE      plays one route of a level, such as Level1 quiet: quiet, loud or complete
        bots LEVEL all        plays every route several times and reports how often it was finished; LEVEL may be Level1,Level2 or all
        bots LEVEL clumsy     plays at random to find faults
        bots Tower SKILL      plays the endless tower: poor, fair, good or all
        bots Campaign ROUTE   plays all chapters as one player: quiet, loud, complete or mixed
        bots Seams menus      presses two things shortly after one another on every screen and checks that the game can go on
        bots Seams fights     plays random fights all over the levels and checks that each can go on and end
        bots Seams missions   disturbs every state of a mission and checks that it can still be finished

        General:
          --seed N            random seed, or the first of several (1)
          --film FOLDER       save a picture every few seconds
          --every SECONDS     time between pictures (2)
          --from SECOND       time of the first picture
          --to SECOND         time of the last picture; a route ends there
          --frame-rate N      frames a second (60), or uneven ones, such as 20-144
          --window WxH        size of the window (1280x720)

        A route:
          --hard              play on hard
          --alone             remove the guards
          --keys              play with keyboard and mouse
          --careless SHARE    share of blunders against a boss, 0 to 1 (0)
          --skip STEP         start at this step, by number or kind such as boss; needs --at
          --at X,Y            where the hero stands then
          --steps N           with --skip: stop after N steps (1)
          --after STEP        the hero cannot be hurt before this step
          --event NAME        disturb every state of the mission: pause, hasty, window, glasses, sleep, size, death, quit, guards, victim, ammo,
                              find, checkpoint or win; return: die and quit at every checkpoint, and find everything as it was there
          --trace FILE        write down the state of the hero and his enemies, to compare two runs
          --pace              measure time and memory of frames and pictures (with -c Release)

        LEVEL all:
          --seeds N           runs of each route (5)
          --routes A,B        only these routes
          --hard, --normal    only this difficulty

        LEVEL clumsy:
          --hours N           how long to play (1)
          --trace FILE        as above

        Tower:
          --seeds N           number of runs (1)
          --say               print what the player does
          --hours N           play this long without being hurt, and report the memory used
          --trace FILE        as above
          --pace              measure a single run, as above

        Campaign:
          --to CHAPTER        last chapter
          --hard              then play all chapters again on hard
          --raids N           raids after each chapter (0)
          --breaks            quit every mission halfway and resume it the next day
          --say               print what the player does

        Seams:
          --only A,B          only these screens or levels
          --seeds N           number of runs (menus and fights: 1000, or 1 with --seed; missions: 1)
          --event A,B         missions: only these events
        """;

    /// <summary>
    /// These stand alone. An option listed here never takes the argument after it, so that argument
    /// must be an option itself.
    /// </summary>
    private static readonly string[] switches = ["--hard", "--normal", "--alone", "--keys", "--say", "--pace", "--breaks"];
    /// <summary>
    /// Each of these takes the next argument as its value, whatever that looks like.
    /// </summary>
    private static readonly string[] values =
        ["--skip", "--at", "--steps", "--careless", "--seed", "--seeds", "--routes", "--after", "--film", "--every", "--from", "--to", "--hours", "--trace", "--raids", "--only", "--event", "--frame-rate", "--window"];

    /// <summary>
    /// Option names with their dashes, and the raw text of their values; a switch has an empty
    /// text. If an option is given twice, the later one wins.
    /// </summary>
    private readonly Dictionary<string, string> given = [];

    private Options(string level, string way) => (Level, Way) = (level, way);

    /// <summary>
    /// Read makes sure that this is not empty and does not start with a dash. Whether such a level
    /// exists shows only when it is loaded.
    /// </summary>
    public string Level { get; }

    public string Way { get; }

    /// <summary>
    /// Read as a float and cut to a whole number, so 2.7 gives 2. Without --seed it is 1, which
    /// makes runs repeat the same chances by default.
    /// </summary>
    public int Seed => (int)(Number("--seed") ?? 1);

    /// <summary>What tells another process to play on the same machine as this one; nothing if it does anyway.</summary>
    public string[] Machine => [.. from name in (string[])["--frame-rate", "--window"] where Has(name) from part in (string[])[name, given[name]] select part];

    /// <summary>Throws an error that names the first argument it does not understand.</summary>
    public static Options Read(string[] args)
    {
        // Level and way must come first, before any option: "Level1 quiet --hard" leaves one
        // argument in more, while "--hard Level1 quiet" fails here.
        if (args is not [[not '-', ..] level, [not '-', ..] way, .. var more])
            throw new FormatException("expected a level and a route, such as Level1 quiet");
        var options = new Options(level, way);
        // An option with a value moves i twice, once in the condition below and once in the loop.
        // For "--seed 5 --hard", i is 0 at the name, 1 at the 5, and the next round starts at 2.
        for (int i = 0; i < more.Length; i++)
        {
            string name = more[i];
            if (switches.Contains(name))
                options.given[name] = "";
            else if (!values.Contains(name))
                throw new FormatException($"unknown option {name}");
            else if (++i < more.Length)
                options.given[name] = more[i];
            else
                throw new FormatException($"{name}: its value is missing");
        }
        return options;
    }

    /// <summary>
    /// The right question for switches; for an option with a value it tells only that it was given.
    /// </summary>
    public bool Has(string name) => given.ContainsKey(name);

    /// <summary>
    /// Null when the option was not given, which lets callers choose their own default with ?? or a
    /// pattern.
    /// </summary>
    public string? Text(string name) => given.GetValueOrDefault(name);

    /// <summary>
    /// Null means not given; a text that is no number throws instead of falling back to the
    /// caller's default.
    /// </summary>
    public float? Number(string name) => Text(name) is { } text ? Number(name, text) : null;

    /// <summary>
    /// Needs exactly two parts around one comma: "120,10" becomes (120, 10), while "120" or "1,2,3"
    /// throws.
    /// </summary>
    public Vector2? Place(string name) => Text(name) is not { } text ? null : text.Split(',') is [var x, var y]
        ? new(Number(name, x), Number(name, y)) : throw new FormatException($"{name} {text}: expected a place such as 120,10");

    /// <summary>Null without --film.</summary>
    public Film? OpenFilm() => Text("--film") is { } folder ? new(folder, Number("--every") ?? 2, Number("--from") ?? 0, Number("--to") ?? double.PositiveInfinity) : null;

    /// <summary>
    /// The invariant culture makes the dot the decimal point whatever the machine's language; the
    /// option's name is passed along only for the message.
    /// </summary>
    private static float Number(string name, string text) =>
        float.TryParse(text, CultureInfo.InvariantCulture, out float number) ? number : throw new FormatException($"{name} {text}: expected a number");
}
