using System.Globalization;
using Velbrand;
using Velbrand.Player;

// Plays a level by touches, faster than real time, and says how it went.
const string Help = """
    player LEVEL WAY [options]
      WAY               one of the ways in the level's table: quiet, loud, complete
      --hard            on hard
      --alone           without guards
      --seed N          another course of chance
      --film FOLDER     saves a picture every few seconds
      --every SECONDS   how often (2)
    """;

if (args.Length < 2)
{
    Console.WriteLine(Help);
    return 2;
}
string? film = Value("--film");
int seed = int.Parse(Value("--seed") ?? "1", CultureInfo.InvariantCulture);
float every = float.Parse(Value("--every") ?? "2", CultureInfo.InvariantCulture);

string folder = Directory.CreateTempSubdirectory("velbrand").FullName;
Environment.SetEnvironmentVariable("VELBRAND_DATA", folder);
using var game = new PlayedGame(new GameContent(ContentFolder.Find()), folder, seed);
LevelTable level = game.World.Resources.Load<LevelTable>(args[0]) ?? throw new ArgumentException($"no level {args[0]}");
game.Open(level, args.Contains("--hard"));
using Film? camera = film is null ? null : new Film(game, film, every);
var way = new Walkthrough(game, level, args[1], args.Contains("--alone"));
way.Did += Console.WriteLine;
try
{
    way.Play();
    Console.WriteLine($"done, {game.Place()}");
    return game.Faults.Count == 0 ? 0 : 1;
}
catch (StuckException stuck)
{
    Console.WriteLine(stuck.Message);
    camera?.Shoot("stuck");
    return 1;
}

string? Value(string name) => Array.IndexOf(args, name) is >= 0 and var at && at + 1 < args.Length ? args[at + 1] : null;
