/*
 * Turns pairs of name and value from the command line into settings for the start of the game.
 * Read walks the pairs and hands each to Take, which checks the form of numbers and sizes but
 * keeps names and paths as they stand; whether a scene or level exists shows only in Start.Open. A
 * wrong option ends in a FormatException, which Start.Run prints above the help before it returns
 * 2.
 */
using System.Globalization;

namespace Velbrand.Desktop;

/// <summary>The command line.</summary>
internal sealed class Options
{
    public const string Help = """
        velbrand [options]
          --scene NAME      start with this scene
          --level NAME      start with this level, such as Level3
          --size WxH        size of the window or screenshot, such as 1280x720
          --data FOLDER     keep saved games in this folder

        Without a window, as fast as the machine can:
          --play SCRIPT     play a script of touches (see the README)
          --shot FILE       save a screenshot as PNG and quit
          --after SECONDS   game time at which the screenshot is taken (1)
          --frames N        quit after N frames of 1/60 second
        """;

    public string Scene { get; private set; } = SceneNames.Launch;

    /// <summary>A level to play at once.</summary>
    public string? Level { get; private set; }

    public Vector2? Size { get; private set; }

    public string? Data { get; private set; }

    public string? Script { get; private set; }

    public string? Shot { get; private set; }

    /// <summary>
    /// Counts only for a shot without --frames: with both, Rehearsal takes the picture at the last
    /// frame instead.
    /// </summary>
    public float After { get; private set; } = 1;

    public int? Frames { get; private set; }

    /// <summary>Whether the game runs without a window and without waiting for real time.</summary>
    public bool IsRehearsal => Script is not null || Shot is not null || Frames is not null;

    /// <summary>Throws an error that says what was expected when an option is wrong.</summary>
    public static Options Read(string[] args)
    {
        var options = new Options();
        for (int i = 0; i < args.Length; i += 2)
        {
            // The length is tested first, so that a lone last name such as "--play" is refused
            // before args[i + 1] reads past the end.
            if (i + 1 == args.Length || args[i + 1].Length == 0)
                throw new FormatException($"{args[i]}: unknown option, or its value is missing");
            options.Take(args[i], args[i + 1]);
        }
        return options;
    }

    private void Take(string name, string value)
    {
        switch (name)
        {
            case "--scene":
                Scene = value;
                break;
            case "--level":
                Level = value;
                break;
            case "--size":
                // Only two parts around a small x pass: "1280" gives one and "1x2x3" three, and
                // both are refused.
                Size = value.Split('x') is [var width, var height]
                    ? new(Side(name, width), Side(name, height))
                    : throw Expected(name, value, "1280x720");
                break;
            case "--data":
                Data = value;
                break;
            case "--play":
                Script = value;
                break;
            case "--shot":
                Shot = value;
                break;
            case "--after":
                After = float.TryParse(value, CultureInfo.InvariantCulture, out float seconds) ? seconds : throw Expected(name, value, "2.5");
                break;
            case "--frames":
                Frames = Number(name, value, "600");
                break;
            default:
                throw new FormatException($"unknown option {name}");
        }
    }

    /// <summary>A screenshot with longer sides can take more memory than there is.</summary>
    private static int Side(string name, string value) => Number(name, value, "1280x720") is <= 16384 and var side ? side : throw Expected(name, value, "1280x720");

    /// <summary>
    /// Zero, negative numbers and numbers too large for an int are refused just as letters are, so
    /// a result is at least 1.
    /// </summary>
    private static int Number(string name, string value, string example) =>
        int.TryParse(value, CultureInfo.InvariantCulture, out int number) && number > 0 ? number : throw Expected(name, value, example);

    /// <summary>
    /// Returns the error for the caller to throw inside a conditional expression. For "0x720", Side
    /// passes on its own part only, so the message reads "--size 0: expected something like
    /// 1280x720".
    /// </summary>
    private static FormatException Expected(string name, string value, string example) =>
        new($"{name} {value}: expected something like {example}");
}
