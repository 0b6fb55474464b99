/*
 * Parses and checks the command line once, in the constructor, and then answers questions about
 * it. Whatever is wrong raises an ArgumentException, which Program prints before it quits with 1.
 * Accepted options are kept in one dictionary, from which the indexer, Number, Data and
 * OpenDatabase read.
 */
using System.Globalization;

namespace Velbrand.Server;

/// <summary>The server's command line. Unknown options are refused, since a typo would be noticed late.</summary>
public sealed class ServerOptions
{
    /// <summary>
    /// Only printed, never parsed: an option added here must also be entered in the arrays below,
    /// or the constructor refuses it.
    /// </summary>
    public const string Help = """
        dotnet run --project src/Server -- [options]
          --data FOLDER        folder for everything the server stores (players)
          --database ADDRESS   store the players in PostgreSQL, which several servers can share:
                               "Host=localhost;Username=velbrand;Password=…"
          --urls ADDRESS       address to listen on (http://127.0.0.1:5080, this machine only; with --certificate https://*:5080)
          --certificate FILE   certificate chain for https, as PEM
          --key FILE           private key, if it is not in the certificate file
          --proxy ADDRESS      trust X-Forwarded-For from this reverse proxy, or from a network such as 172.16.0.0/12;
                               separate several by commas
          --gameinfo FILE      master data to serve instead of the game's own; the news are in announcements.json beside it
          --words FILE         list of words that are not allowed in names, instead of the built-in one

        Limits:
          --accounts NUMBER    new players per hour from one address (20); for each of them, three raids an hour count
          --requests NUMBER    requests per minute, and connections at once, from one address (600)
          --space MEGABYTES    storage for a player's earlier sessions, for a player's replays, and for all messages, replays and unusually
                               large sessions of a day from one address (8 each)
          --raid SECONDS       shortest raid that counts (10)

        Commands, also while the server runs. Each prints its result and quits:
          --player TEXT        find players by name or public id
          --remove PLAYER      delete the player with this public id
          --letters            list the messages that players sent to support
          --events             list the events that games reported
          --backup FILE        save a copy of the database
        """;

    /// <summary>
    /// The group decides how an option is read: words and numbers need a value, and flags have
    /// none. Systems are beginnings of names, so that settings for Kestrel and logging, such as
    /// Logging:LogLevel:Default, pass with a value that is not checked here.
    /// </summary>
    private static readonly string[] words = ["data", "database", "urls", "certificate", "key", "proxy", "gameinfo", "words", "player", "remove", "backup"],
        numbers = ["accounts", "requests", "space", "raid"], flags = ["letters", "events"], systems = ["Kestrel:", "Logging:"];

    /// <summary>
    /// Ignores case, as Has does; otherwise --Data would be accepted but not found under "data".
    /// </summary>
    private readonly Dictionary<string, string> given = new(StringComparer.OrdinalIgnoreCase);

    public ServerOptions(string[] arguments)
    {
        for (int i = 0; i < arguments.Length; i++)
        {
            // Split at the first equals sign only, since a value may contain more:
            // --database=Host=localhost gives the value Host=localhost.
            string[] parts = arguments[i].Split('=', 2);
            // An argument without the two dashes gets an empty name, which matches no option and
            // is refused below.
            string name = parts[0].StartsWith("--", StringComparison.Ordinal) ? parts[0][2..] : "";
            bool isFlag = Has(flags, name);
            if (!isFlag && !Has(words, name) && !Has(numbers, name) && !systems.Any(system => name.StartsWith(system, StringComparison.OrdinalIgnoreCase)))
                throw new ArgumentException($"{arguments[i]}: there is no such option; see --help");
            // Without an equals sign, the next argument is the value, and ++i keeps the loop from
            // reading it as an option. At the end of the line there is none, and the empty text is
            // refused below. If an option is given twice, the last one counts.
            given[name] = isFlag ? "" : parts.Length == 2 ? parts[1] : arguments.ElementAtOrDefault(++i) ?? "";
            if (!isFlag && given[name].Length == 0)
                throw new ArgumentException($"--{name} needs a value");
            // A shortest raid of 0 seconds is allowed, while the other numbers must be at least 1.
            int least = name.Equals("raid", StringComparison.OrdinalIgnoreCase) ? 0 : 1;
            // NumberStyles.None admits digits alone: +5, -1 and a number beyond int.MaxValue are
            // refused here.
            if (Has(numbers, name) && !(int.TryParse(given[name], NumberStyles.None, CultureInfo.InvariantCulture, out int number) && number >= least))
                throw new ArgumentException($"--{name} {given[name]}: expected a whole number, {least} or more");
        }
    }

    public string Data => this["data"] ?? "players";

    /// <summary>
    /// Null if the option was not given. A flag that was given is an empty text, so test for null
    /// and not for emptiness.
    /// </summary>
    public string? this[string name] => given.GetValueOrDefault(name);

    /// <summary>
    /// Parsing cannot fail for the names in numbers, because the constructor has checked their
    /// values.
    /// </summary>
    public int Number(string name, int otherwise) => this[name] is { } number ? int.Parse(number, CultureInfo.InvariantCulture) : otherwise;

    public Database OpenDatabase() => Database.Open(Data, this["database"]);

    private static bool Has(string[] names, string name) => names.Contains(name, StringComparer.OrdinalIgnoreCase);
}
