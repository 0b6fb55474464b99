/*
 * Turns the arguments after the output file into a checked request that Table draws from. Read
 * walks through them, keeps plain words in More and hands each option with its value to Take,
 * which stores it over the default. Numbers checks the numeric values. Wrong input ends in a
 * FormatException, whose message the program prints before it returns 1.
 */
using System.Globalization;

namespace Velbrand.Viewer;

/// <summary>The command line.</summary>
internal sealed class Request
{
    public const string Help = """
        Draws part of the game into a PNG, with the game's own drawing code.

        viewer OUT.png picture Art/props/crate [MORE PICTURES]
        viewer OUT.png figure Zuvek [CLIP OR STATE] [--at 0,0.1,0.2]
        viewer OUT.png template Prefabs/Panels/Alerts/AlertPanel [TRIGGER] [--at 0.5]
        viewer OUT.png level Level1 [ROOM]                                              lists mistakes in the level too

        --at SECONDS      moments to draw, side by side (0.5)
        --size WxH        size of the PNG (as large as its content)
        --zoom PIXELS     pixels per unit of the world
        --back COLOUR     background, such as night or "#4DF2B1" (night)
        --language CODE   language of the texts (en)
        --hacked ID       draw the level after this computer was hacked
        """;

    /// <summary>A PNG with longer sides can take more memory than there is.</summary>
    private const int LargestSide = 16384;

    public required string Kind { get; init; }

    public required string Name { get; init; }

    /// <summary>The arguments after the name.</summary>
    public List<string> More { get; } = [];

    public float[] Moments { get; private set; } = [0.5f];

    /// <summary>
    /// Null as long as no size is given; Table then derives one from the content it frames.
    /// </summary>
    public Vector2? Size { get; private set; }

    /// <summary>
    /// Stays 0 without the option, which Table reads as "choose a zoom that fits".
    /// </summary>
    public float Zoom { get; private set; }

    public string Back { get; private set; } = "night";

    public string Language { get; private set; } = "en";

    public string? Hacked { get; private set; }

    /// <summary>
    /// An option takes the next argument as its value whatever that looks like, and the index skips
    /// it: "run --at 0,0.1" gives More "run" and two moments. Options and plain words may be mixed,
    /// and a repeated option overwrites the earlier value.
    /// </summary>
    public static Request Read(string kind, string name, string[] more)
    {
        var request = new Request { Kind = kind, Name = name };
        for (int i = 0; i < more.Length; i++)
            if (!more[i].StartsWith("--", StringComparison.Ordinal))
                request.More.Add(more[i]);
            else if (i + 1 < more.Length)
                request.Take(more[i], more[++i]);
            else
                throw new FormatException($"{more[i]}: its value is missing");
        return request;
    }

    private void Take(string option, string value)
    {
        switch (option)
        {
            case "--at":
                Moments = Numbers(option, value, ',');
                break;
            case "--size":
                // The pattern demands exactly two numbers, each from 1 to LargestSide, so
                // "1280x720" passes while "1280" and "0x720" are refused.
                Size = Numbers(option, value, 'x') is [>= 1 and <= LargestSide and var width, >= 1 and <= LargestSide and var height] ? new(width, height) : throw new FormatException($"{option} {value}: expected a size such as 1280x720");
                break;
            case "--zoom":
                Zoom = Numbers(option, value, ',')[0];
                break;
            case "--back":
                Back = value;
                break;
            case "--language":
                Language = value;
                break;
            case "--hacked":
                Hacked = value;
                break;
            default:
                throw new FormatException($"unknown option {option}\n\n{Help}");
        }
    }

    /// <summary>
    /// Returns at least one number, since splitting gives at least one part and an empty part fails
    /// to parse. Callers may therefore take the first or the largest unasked.
    /// </summary>
    private static float[] Numbers(string option, string text, char between)
    {
        string[] parts = text.Split(between);
        float[] numbers = new float[parts.Length];
        // The negated comparison also refuses NaN, which a plain "less than 0" would let through.
        for (int i = 0; i < parts.Length; i++)
            if (!float.TryParse(parts[i], CultureInfo.InvariantCulture, out numbers[i]) || !(numbers[i] >= 0))
                throw new FormatException($"{option} {text}: expected 0 or more in place of \"{parts[i]}\"");
        return numbers;
    }
}
