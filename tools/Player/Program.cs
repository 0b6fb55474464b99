/*
 * Reads the options, makes a fresh data folder and hands over to one of four kinds of run: the
 * tower, the clumsy player, every way in turn, or a single walkthrough. The first three return
 * early, so what follows them concerns only the walkthrough. There the game is opened first, then
 * the camera, the trace and the handlers that print or interfere are attached, and only then does
 * the walkthrough play. The exit code is 0 for a good run, 1 for a failed one and 2 for missing
 * arguments.
 */
using System.Globalization;
using Velbrand;
using Velbrand.Player;

// Plays a level by touches, faster than real time, and says how it went.
const string Help = """
    player LEVEL WAY [options]
      WAY               one of the ways in the level's table: quiet, loud, complete; or clumsy: anything, and then what goes wrong;
                        or all: each of them several times, and how often he came through (LEVEL may be all too, or Level1,Level2)
      LEVEL Tower has players in place of ways: poor, fair, good or all; --seeds tells how many runs, --say what they do;
                        with --hours nothing hurts them, and the memory is told
      --hard            on hard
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
      --trace FILE      writes down the state of the hero and the guards, to compare two runs
      --pace            measures the time and the memory that frames take (with -c Release)
    """;

if (args.Length < 2)
{
    Console.WriteLine(Help);
    return 2;
}
string? film = Value("--film");
int seed = int.Parse(Value("--seed") ?? "1", CultureInfo.InvariantCulture);
float every = Number("--every") ?? 2;

string folder = Directory.CreateTempSubdirectory("velbrand").FullName;
// Set before a game is created, so that each run begins in an empty folder and not with the
// progress of an earlier one.
Environment.SetEnvironmentVariable("VELBRAND_DATA", folder);
var content = new GameContent(ContentFolder.Find());
using Trace? trace = Value("--trace") is { } path ? new Trace(path) : null;
if (args[0] == Tower.Name)
{
    using Film? towerCamera = film is null ? null : new Film(film, every, Number("--from") ?? 0);
    // Hours become minutes here: "--hours 2" gives 120, and without the option nothing is spared
    // him.
    return new TowerTrial(content, (int)(Number("--seeds") ?? 1), seed) { Film = towerCamera, IsTold = args.Contains("--say"), Unhurt = 60 * (Number("--hours") ?? 0) }.Play(args[1]);
}
if (args[1] == "clumsy")
    return PlayClumsily();
// "--hard" plays only hard and "--normal" only normal; with neither, both are played, and with
// both, hard wins.
if (args[1] == "all")
    return new EveryWay(content, args[0], Value("--ways")?.Split(','), (int)(Number("--seeds") ?? 5), args.Contains("--hard") ? [true] : args.Contains("--normal") ? [false] : [false, true]).Play();
using var game = new PlayedGame(content, folder, seed);
LevelTable level = game.World.Resources.Load<LevelTable>(args[0]) ?? throw new ArgumentException($"no level {args[0]}");
game.Open(level, args.Contains("--hard"));
game.HasKeyboard = args.Contains("--keys");
using Film? camera = film is null ? null : new Film(film, every, Number("--from") ?? 0);
camera?.Follow(game);
trace?.Follow(game);
if (args.Contains("--pace"))
    game.Pace = new Pace(game);
var way = new Walkthrough(game, level, args[1], args.Contains("--alone")) { Carelessness = Number("--careless") ?? 0 };
if (Value("--skip") is { } fight)
{
    // "--skip" needs "--at" with two numbers: "3.5,-2" becomes the place (3.5, -2).
    float[] place = [.. Value("--at")!.Split(',').Select(static number => float.Parse(number, CultureInfo.InvariantCulture))];
    way.Skip(fight, new(place[0], place[1]));
}
way.Did += Console.WriteLine;
game.Thought += what => Console.WriteLine($"      {what}, {game.Place()}");
// Set anew in each frame, because the controller may be another one after a restart. With "--after
// 5" he is spared while Done is 0 to 4.
if (Number("--after") is { } step)
    game.Framed += () => LevelManager.Instance?.playerController?.skipHealthDeduction = way.Done < step;
// The exception is the way out of a running walkthrough. It ends in the catch below, so a film cut
// off by "--to" also gets the picture "stuck" and exit code 1.
if (Number("--to") is { } until)
    game.Framed += () =>
    {
        if (game.Now > until)
            throw new StuckException($"has seen enough, {game.Place()}");
    };
using var listener = new Listener(game);
listener.Hears += dialogue => Console.WriteLine(FormattableString.Invariant($"    {game.Now:0.0} s: dialogue {dialogue}"));
try
{
    if (Value("--skip") is not null)
    {
        // Counts from the step skipped to: with Done at 4 and "--steps 3", last is 6; without
        // "--steps" it is 4.
        int last = way.Done + (int)(Number("--steps") ?? 1) - 1;
        way.Play(() => way.Done >= last);
        Console.WriteLine($"won in {game.Turns} turns, {game.Hero.lifes} of {game.Hero.totalLives} left");
        return 0;
    }
    int defeats = way.PlayUntilWon();
    Console.WriteLine($"done, {game.Place()}; fights: {game.Fights}; defeats: {defeats}");
    // A film shows the result too.
    if (camera is not null)
        game.Wait(6);
    foreach (Exception fault in game.Faults)
        Console.WriteLine(fault);
    // Faults collected on the way make the run fail even though the level was won.
    return game.Faults.Count == 0 ? 0 : 1;
}
catch (StuckException stuck)
{
    Console.WriteLine(stuck.Message);
    camera?.Shoot("stuck");
    return 1;
}
finally
{
    // Stands in finally so that the measurements are printed after a win, a stuck run or an
    // unexpected exception alike.
    game.Pace?.Tell(Console.Out);
}

int PlayClumsily()
{
    using var player = new ClumsyPlayer(content, args[0], folder, seed);
    using Film? camera = film is null ? null : new Film(film, every, Number("--from") ?? 0);
    player.Complained += Console.WriteLine;
    // The player starts his games himself, so the camera can only be attached when one is
    // announced; Before goes along with it.
    player.Started += started => camera?.Follow(started, player.Before);
    player.Lost += () => camera?.Shoot(FormattableString.Invariant($"lost after {player.Now:0} s"));
    player.Started += started => trace?.Follow(started);
    // The limit is in seconds: "--to" comes first, otherwise "--hours 0.5" gives 1800, and neither
    // gives 3600.
    player.Play(Number("--to") ?? 3600 * (Number("--hours") ?? 1));
    foreach ((string what, int times) in player.Counts.OrderByDescending(static count => count.Value))
        Console.WriteLine($"{times,6} {what}");
    return player.IsContent ? 0 : 1;
}

// Reads a decimal point whatever the language of the system; text that is no number throws.
float? Number(string name) => Value(name) is { } text ? float.Parse(text, CultureInfo.InvariantCulture) : null;

// Takes the word after the first occurrence of the name as it stands, so negative numbers work
// too. A name that is absent or comes last gives null, and the caller's default applies.
string? Value(string name) => Array.IndexOf(args, name) is >= 0 and var at && at + 1 < args.Length ? args[at + 1] : null;
