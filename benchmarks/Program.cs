using System.Diagnostics;
using Velbrand.Benchmarks;

// Names on the command line choose some of them: dotnet run -c Release --project benchmarks -- physics tweens
(string Name, Func<Contest> Prepare)[] all =
[
    ("objects", ObjectWork.Moving),
    ("family", ObjectWork.Turning),
    ("routines", TimeWork.Routines),
    ("tweens", TimeWork.Tweens),
    ("physics", PhysicsWork.BusyLevel),
    ("casts", PhysicsWork.AimSearch),
    ("pictures", DrawingWork.Pictures),
    ("scene", SceneWork.Room),
    ("figures", FigureWork.Posing),
    ("level", DocumentWork.Level),
    ("assembly", MissionWork.Assembly),
    ("mission", MissionWork.Frame),
    ("picture", MissionWork.Picture),
];
// Each group runs in a process of its own: drawing leaves memory in a state that slows others, and a new level ends the running one.
string[] groups = ["objects family routines tweens physics casts figures assembly", "pictures", "scene level mission picture"];
if (args.FirstOrDefault(name => !all.Any(work => work.Name == name)) is { } unknown)
{
    Console.Error.WriteLine($"{unknown} is none of: {string.Join(", ", all.Select(static work => work.Name))}");
    return 2;
}
if (args.Length == 0)
    return groups.Max(Run);
Race.Run([.. all.Where(work => args.Contains(work.Name)).Select(static work => work.Prepare())]);
return 0;

static int Run(string group)
{
    using Process process = Process.Start(Environment.ProcessPath!, group);
    process.WaitForExit();
    return process.ExitCode;
}
