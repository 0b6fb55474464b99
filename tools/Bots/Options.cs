using System.Globalization;

namespace Velbrand.Bots;

/// <summary>What stands on the command line: a level, a way to play it, and options.</summary>
internal sealed class Options
{
    public const string Help = """
        player LEVEL WAY [options]
          WAY               one of the ways in the level's table: quiet, loud, complete; or clumsy: anything, and then what goes wrong;
                            or all: each of them several times, and how often he came through (LEVEL may be all too, or Level1,Level2)
          LEVEL Tower has players in place of ways: poor, fair, good or all; --seeds tells how many runs, --say what they do;
                            with --hours nothing hurts them, and the memory is told
          LEVEL Campaign is one player's whole life: quiet, loud, complete or mixed, to chapter --to, with --hard once more on hard;
                            --raids tells how many after each chapter, with --breaks he leaves each mission and goes on the next day
          Seams menus       --seeds evenings (1000) on which two things are pressed shortly after one another on each screen, and the player must
                            be able to go on; --only A,B names screens, and --seed N alone is one evening
          Seams missions    lets something happen in each new state of a mission, from a pause to a death, and checks that it can still be
                            finished; --only A,B names levels, --event A,B what happens, --seeds how often
          --hard            on hard; with all: on hard only, and
          --normal          on normal only
          --alone           without guards
          --keys            by keyboard and mouse
          --skip STEP       begins at that step, by number or kind, such as boss, and
          --at X,Y          at that place; ends after it, or after
          --steps N         so many
          --careless PART   so many of his moves against a boss are blunders (0)
          --seed N          another course of chance
          --seeds N         with all: how many (5), and
          --ways A,B        which ways
          --after STEP      until that step nothing hurts him; for rooms far behind
          --film FOLDER     saves a picture every few seconds
          --every SECONDS   how often (2)
          --from SECOND     where the film begins, and
          --to SECOND       where it ends
          --hours N         how long the clumsy player plays otherwise (1)
          --event NAME      what happens in each new state of the mission: pause, hasty, window, sleep, size, death, quit, guards, victim,
                            ammo, find, checkpoint or win
          --trace FILE      writes down the state of the hero and the guards, to compare two runs
          --pace            measures the time and the memory that frames and pictures take (with -c Release)
        """;

    private static readonly string[] switches = ["--hard", "--normal", "--alone", "--keys", "--say", "--pace", "--breaks"];
    private static readonly string[] values =
        ["--skip", "--at", "--steps", "--careless", "--seed", "--seeds", "--ways", "--after", "--film", "--every", "--from", "--to", "--hours", "--trace", "--raids", "--only", "--event"];

    private readonly Dictionary<string, string> given = [];

    private Options(string level, string way) => (Level, Way) = (level, way);

    public string Level { get; }

    public string Way { get; }

    public int Seed => (int)(Number("--seed") ?? 1);

    /// <summary>Whatever cannot be understood is an error that names it.</summary>
    public static Options Read(string[] args)
    {
        if (args is not [[not '-', ..] level, [not '-', ..] way, .. var more])
            throw new FormatException("expected a level and a way, such as Level1 quiet");
        var options = new Options(level, way);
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
                throw new FormatException($"{name}: something is missing behind it");
        }
        return options;
    }

    public bool Has(string name) => given.ContainsKey(name);

    public string? Text(string name) => given.GetValueOrDefault(name);

    public float? Number(string name) => Text(name) is { } text ? Number(name, text) : null;

    public Vector2? Place(string name) => Text(name) is not { } text ? null : text.Split(',') is [var x, var y]
        ? new(Number(name, x), Number(name, y)) : throw new FormatException($"{name} {text}: expected a place such as 120,10");

    /// <summary>None, when nobody wants a film.</summary>
    public Film? OpenFilm() => Text("--film") is { } folder ? new(folder, Number("--every") ?? 2, Number("--from") ?? 0, Number("--to") ?? double.PositiveInfinity) : null;

    private static float Number(string name, string text) =>
        float.TryParse(text, CultureInfo.InvariantCulture, out float number) ? number : throw new FormatException($"{name} {text}: expected a number");
}
