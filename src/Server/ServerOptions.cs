using System.Globalization;

namespace Velbrand.Server;

/// <summary>What whoever starts the server says about it. Whatever it does not know it refuses: a slip of the finger would be found out late.</summary>
public sealed class ServerOptions
{
    public const string Help = """
        dotnet run --project src/Server -- [options]
          --data FOLDER        where everything lies (players)
          --database ADDRESS   keeps the players in PostgreSQL instead, which any number of servers may share:
                               "Host=localhost;Username=velbrand;Password=…"
          --urls ADDRESS       where it listens (http://127.0.0.1:5080, which only this machine reaches; with a certificate https://*:5080)
          --certificate FILE   for https, in the form PEM, with all that belong to it
          --key FILE           its key, if that is not in the same file
          --proxy ADDRESS      of a program in front of the server that tells where requests come from; several with commas
          --gameinfo FILE      other master data than the game's own; announcements.json beside it are the news
          --words FILE         other words that names may not hold

        What a stranger may do:
          --accounts NUMBER    new players from one address in an hour (20)
          --requests NUMBER    requests from one address in a minute (600)
          --space MEGABYTES    for one player's earlier sessions, for his replays, and for letters and reports from one address in a day (8)
          --raid SECONDS       the shortest raid that counts (10)

        Instead of serving, also while a server runs:
          --player TEXT        who has that name, or goes by it in letters
          --remove PLAYER      forgets a player, as he is called in letters
          --letters            what players have written
          --events             what games have reported
          --backup FILE        a copy of all players
        """;

    private static readonly string[] words = ["data", "database", "urls", "certificate", "key", "proxy", "gameinfo", "words", "player", "remove", "backup"],
        numbers = ["accounts", "requests", "space", "raid"], flags = ["letters", "events"], systems = ["Kestrel:", "Logging:"];

    private readonly Dictionary<string, string> given = new(StringComparer.OrdinalIgnoreCase);

    public ServerOptions(string[] arguments)
    {
        for (int i = 0; i < arguments.Length; i++)
        {
            string[] parts = arguments[i].Split('=', 2);
            string name = parts[0].StartsWith("--", StringComparison.Ordinal) ? parts[0][2..] : "";
            bool isFlag = Has(flags, name);
            if (!isFlag && !Has(words, name) && !Has(numbers, name) && !systems.Any(system => name.StartsWith(system, StringComparison.OrdinalIgnoreCase)))
                throw new ArgumentException($"{arguments[i]}: there is no such option; --help lists them");
            if (!isFlag && parts.Length == 1 && ++i == arguments.Length)
                throw new ArgumentException($"--{name} needs a value after it");
            given[name] = isFlag ? "" : parts.Length == 2 ? parts[1] : arguments[i];
            if (Has(numbers, name) && !(int.TryParse(given[name], NumberStyles.None, CultureInfo.InvariantCulture, out int number) && (number > 0 || name == "raid")))
                throw new ArgumentException($"--{name} {given[name]}: that is no number, or too small");
        }
    }

    public string Data => this["data"] ?? "players";

    public string? this[string name] => given.GetValueOrDefault(name);

    public int Number(string name, int otherwise) => this[name] is { } number ? int.Parse(number, CultureInfo.InvariantCulture) : otherwise;

    public Database OpenDatabase() => Database.Open(Data, this["database"]);

    private static bool Has(string[] names, string name) => names.Contains(name, StringComparer.OrdinalIgnoreCase);
}
