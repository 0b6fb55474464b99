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
    ("scene", SceneWork.Proof),
    ("figures", FigureWork.Posing),
    ("level", DocumentWork.Level),
    ("assembly", MissionWork.Assembly),
    ("mission", MissionWork.Frame),
    ("picture", MissionWork.Picture),
];
Race.Run([.. all.Where(work => args.Length == 0 || args.Contains(work.Name)).Select(static work => work.Prepare())]);
