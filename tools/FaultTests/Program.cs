/*
 * Serves both as the test runner and as the processes that the trials start. The first argument is
 * checked for "game", "evening" or "server", and these return before a trial is chosen. Otherwise
 * the arguments are names of trials, which run one after another.
 */
using System.Diagnostics;
using Velbrand.Server;
using Velbrand.FaultTests;

const string Help = """
    Runs the game and the server against full disks, lost connections, kills and crowds, and reports whether any progress was lost.

    faulttests [NAME …]   runs these tests, or all of them:
    """;

// The programs that the trials start and kill.
switch (args)
{
    case ["game", var folder]:
        return PlayedProcess.Run(folder);
    case ["evening", var folder, var seed]:
        return EveningProcess.Run(folder, int.Parse(seed));
    case ["server", ..]:
        GameServer.Create(args[1..]).Run();
        return 0;
}

(string Name, Action<Action<string>> Run)[] trials = [.. DiskTrials.All, .. ServerTrials.All, .. KillTrials.All, .. CopyTrials.All, .. ComputerTrials.All, .. CrowdTrials.All, .. PairTrials.All, .. EveningTrials.All];
// One unknown name stops the run before the first trial. "--help" arrives here in the same way,
// and alone it ends with 0 instead of 2.
if (args.Any(name => !trials.Any(trial => trial.Name == name)))
{
    Console.WriteLine(Help + string.Concat(trials.Select(static trial => $"\n  {trial.Name}")));
    return args is ["--help" or "-h"] ? 0 : 2;
}

int lost = 0;
foreach ((string name, Action<Action<string>> run) in trials.Where(trial => args.Length == 0 || args.Contains(trial.Name)))
{
    var watch = Stopwatch.StartNew();
    Console.WriteLine(name);
    string result = "nothing lost";
    try
    {
        run(static what => Console.WriteLine($"    {what}"));
    }
    catch (Exception fault)
    {
        // A trial fails by throwing; it is counted, and the next one still runs.
        lost++;
        result = $"FAILED: {fault.Message}";
    }
    Console.WriteLine($"    {result}, {watch.Elapsed.TotalSeconds:0} s");
}
return lost == 0 ? 0 : 1;
