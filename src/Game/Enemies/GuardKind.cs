namespace Velbrand;

/// <summary>How a guard is built: each figure has its own clips to fight, to be hit and to die.</summary>
internal enum GuardFigure
{
    Soldier,
    Rifleman,
    Gunner,
    Rocketeer,
    Brawler,
    Dog,
    Boss,
}

/// <summary>What guards of a kind can do. All kinds are listed in <see cref="GuardKinds"/>.</summary>
/// <param name="Template">Below Prefabs/Lvl_Prefabs/Enemies.</param>
/// <param name="Code">The guard of the catalogue that gives him his values.</param>
internal sealed record GuardKind(string Template, string Code, GuardFigure Figure = GuardFigure.Soldier)
{
    /// <summary>The sound of a shot, and how far its pitch varies up and down.</summary>
    public (string Name, float Spread) Sound { get; init; } = ("sfx_handgun", 0.15f);

    /// <summary>How far the guard sees: near, usual, and once he is alert.</summary>
    public (float Near, float Usual, float Alert) Sight { get; init; } = (22, 32, 55);

    public float KickReach { get; init; } = 4;

    /// <summary>How close behind the guard the hero must be to kill him quietly.</summary>
    public float QuietReach { get; init; } = 6;

    /// <summary>Seconds for which the guard stands on a mine before it goes off.</summary>
    public float MineDelay { get; init; }

    /// <summary>The guard's last hit leaves little of the hero.</summary>
    public bool TearsApart { get; init; }

    /// <summary>Cut in two from behind, the guard's body slides away.</summary>
    public bool SlidesWhenCut { get; init; }

    /// <summary>No dart puts it to sleep, and no blade kills it at once.</summary>
    public bool IsMachine { get; init; }

    public bool IsDog => Figure == GuardFigure.Dog;

    public bool IsLivingDog => IsDog && !IsMachine;

    public bool IsBoss => Figure == GuardFigure.Boss;

    /// <summary>The guard punches when the hero is near, shoots with a hand that leaves his arm, and notices what is behind him.</summary>
    public bool HasRobotArm => Figure == GuardFigure.Brawler;

    public bool FiresRockets => Figure == GuardFigure.Rocketeer;

    /// <summary>So big that the guard's blows throw the hero down.</summary>
    public bool IsGiant => Figure is GuardFigure.Gunner or GuardFigure.Rocketeer;
}
