/*
 * Gives the run a temporary data folder, reads the options and hands over to the player that fits
 * the level and the way. The local functions below set such a player up, connect film, trace and
 * console to it, and pass on its result as the exit code. Unusable options, file errors and
 * missing graphics end in exit code 2 with a message on the error stream. The folder is deleted at
 * the end, whichever way the run went.
 */
using Velbrand;
using Velbrand.Bots;

// Plays a level by touches, faster than real time, and reports how it went.
if (args is ["--help" or "-h"])
{
    Console.WriteLine(Options.Help);
    return 0;
}
string folder = Directory.CreateTempSubdirectory("velbrand").FullName;
// Set before the options are read and the content is loaded, so that whatever asks for the
// variable later in this process finds the temporary folder.
Environment.SetEnvironmentVariable("VELBRAND_DATA", folder);
try
{
    var options = Options.Read(args);
    if (options.Text("--frame-rate") is { } rate)
        FrameTimes.Set(rate);
    if (options.Text("--window") is { } size)
        PlayedGame.SetWindow(size);
    var content = new GameContent(ContentFolder.Find());
    // The first arm that fits wins, so the order counts: Campaign with the way "all" goes to
    // PlayCampaign, which refuses it, and not to AllRoutes.
    return options switch
    {
        { Level: Tower.Name } => PlayTower(content, options),
        { Level: "Campaign" } => PlayCampaign(content, options),
        { Level: "Seams", Way: "menus" } => PressInMenus(content, options),
        { Level: "Seams", Way: "fights" } => new FightSeams(content, folder, options).Play(),
        { Level: "Seams", Way: "missions" } => new MissionSeams(content, options).Play(),
        { Way: "clumsy" } => PlayClumsily(content, options),
        { Way: "all" } => new AllRoutes(content, options).Play(),
        _ => new LevelTrial(content, folder, options).Play(),
    };
}
catch (FormatException fault)
{
    Console.Error.WriteLine($"{fault.Message}; see --help");
    return 2;
}
catch (Exception fault) when (fault is IOException or UnauthorizedAccessException or NoGraphicsException)
{
    Console.Error.WriteLine(fault.Message);
    return 2;
}
finally
{
    Directory.Delete(folder, recursive: true);
}

int PlayTower(GameContent content, Options options)
{
    using Film? film = options.OpenFilm();
    using Trace? trace = options.Text("--trace") is { } path ? new(path) : null;
    return new TowerTrial(content, folder, (int)(options.Number("--seeds") ?? 1), options.Seed)
    {
        // An --hours of 2 arrives here as 120, a missing one as 0.
        Film = film, Trace = trace, IsTold = options.Has("--say"), IsMeasured = options.Has("--pace"), Unhurt = 60 * (options.Number("--hours") ?? 0),
    }.Play(options.Way);
}

int PressInMenus(GameContent content, Options options)
{
    const int usual = 1000;
    // --seeds decides if given; a lone --seed means one evening, to repeat it, and only a single
    // evening is filmed.
    int evenings = (int)(options.Number("--seeds") ?? (options.Has("--seed") ? 1 : usual));
    using Film? film = evenings == 1 ? options.OpenFilm() : null;
    var seams = new MenuSeams(content, folder) { Film = film };
    seams.Faulted += Console.WriteLine;
    int bad = seams.Play(options.Text("--only"), options.Seed, evenings);
    Console.WriteLine($"{evenings} evenings, {bad} with faults");
    return bad == 0 ? 0 : 1;
}

int PlayCampaign(GameContent content, Options options)
{
    // Checked before the trial is built; the exception is caught at the top and becomes exit code
    // 2.
    if (options.Way is not ("quiet" or "loud" or "complete" or "mixed"))
        throw new FormatException($"there is no route {options.Way} through the campaign");
    using var life = new CampaignTrial(content, folder, options);
    return life.Play();
}

int PlayClumsily(GameContent content, Options options)
{
    using var player = new ClumsyPlayer(content, options.Level, folder, options.Seed);
    using Film? film = options.OpenFilm();
    using Trace? trace = options.Text("--trace") is { } path ? new(path) : null;
    player.Complained += Console.WriteLine;
    player.Started += started => film?.Follow(started, player.Before);
    player.Lost += () => film?.Shoot(FormattableString.Invariant($"lost after {player.Now:0} s"));
    player.Started += started => trace?.Follow(started);
    // Counted in seconds: --to goes before --hours, --hours 2 gives 7200, and neither gives one
    // hour.
    player.Play(options.Number("--to") ?? 3600 * (options.Number("--hours") ?? 1));
    foreach ((string what, int times) in player.Counts.OrderByDescending(static count => count.Value))
        Console.WriteLine($"{times,6} {what}");
    return player.IsContent ? 0 : 1;
}
