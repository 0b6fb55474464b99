using static Velbrand.LessonStep;

namespace Velbrand;

// The dialogues of the first chapters that ask for something, by their numbers in content/data/Dialogues.json.
internal static partial class Lessons
{
    // Chapter 1: past the first guard, the first fight, the shoe knife, the forced shot, and the last fight, which practises everything.
    public const int Hide = 4, StabFromBehind = 5, HideAgain = 27, PlanFirst = 35;
    public const int Turns = 9, Leap = 10, Pistol = 11, KnockDown = 12, FirstIsDown = 36;
    public const int ShoeKnife = 18, TakeShoeKnife = 19, UseShoeKnife = 20, TakePistol = 21, UsePistol = 22;
    public const int TakePistolToShoot = 24, Shoot = 25, ShootNow = 28;
    public const int Practice = 29, Pause = 30, LeapAgain = 31, NextOpponent = 32, Dash = 33, Stab = 34, AllAreDown = 37;

    // Chapter 2: what a hit costs, and how to avoid it.
    public const int UnderFire = 12, ActFromPause = 13, DamageTaken = 14, NoDamageTaken = 15, OneIsLeft = 16;

    // Chapter 4: past the guarded stairs.
    public const int TryVents = 1;

    internal static readonly Dictionary<(int Chapter, int Dialogue), LessonStep> steps = new()
    {
        [(1, Leap)] = new() { Waits = true, Gives = Freedom.Turn, AfterLine = 3, DoneBy = Act.Leap | Act.Dash | Act.Strike | Act.Kick },
        [(1, Pistol)] = new() { Waits = true, DoneBy = Act.Strike | Act.Kick },
        [(1, KnockDown)] = new() { Waits = true },
        [(1, ShoeKnife)] = new() { DoneBy = Act.Dash | Act.Strike | Act.Kick },
        [(1, TakeShoeKnife)] = new() { Waits = true, Gives = Freedom.Weapon, AfterLine = 1 },
        [(1, TakePistol)] = new() { Waits = true, Gives = Freedom.Weapon },
        [(1, TakePistolToShoot)] = new() { Waits = true, Gives = Freedom.Weapon },
        [(1, Shoot)] = new() { Waits = true, Gives = Freedom.WeaponAndShot },
        [(1, ShootNow)] = new() { Waits = true, Gives = Freedom.WeaponAndShot },
        [(1, Practice)] = new() { Waits = true, Gives = Freedom.TimedTurn, AfterLine = 1, DoneBy = Act.Any },
        [(1, Pause)] = new() { Waits = true, Gives = Freedom.ArmedTurn, DoneBy = Act.Dash },
        [(1, LeapAgain)] = new() { Waits = true, Gives = Freedom.ArmedTurn, DoneBy = Act.Leap | Act.Dash },
        [(1, NextOpponent)] = new() { Waits = true, Gives = Freedom.ArmedTurn, DoneBy = Act.Leap },
        [(1, Dash)] = new() { Waits = true, Gives = Freedom.ArmedTurn, DoneBy = Act.Dash | Act.Kick },
        [(1, Stab)] = new() { Waits = true, Gives = Freedom.ArmedTurn, DoneBy = Act.Leap | Act.Dash },
        [(2, UnderFire)] = new() { Waits = true, Gives = Freedom.ArmedTurn, DoneBy = Act.Any },
        [(2, ActFromPause)] = new() { Gives = Freedom.TimedTurn, AfterLine = 1 },
        [(2, DamageTaken)] = new() { Gives = Freedom.TimedTurn },
        [(2, NoDamageTaken)] = new() { Gives = Freedom.TimedTurn, AfterLine = 1 },
    };

    /// <summary>The dialogue on the screen, or the last one.</summary>
    private static int Said => Teacher?.currentDialogueIndex ?? 0;

    /// <summary>What that dialogue asks for, if anything.</summary>
    public static LessonStep? Current => steps.GetValueOrDefault((Chapter, Said));

    /// <summary>How to hide, to stab from behind and to get past guards: useless once a guard has found the hero.</summary>
    public static bool IsStealthLesson =>
        Asks(1, Hide, StabFromBehind) || Asks(1, HideAgain) || Asks(1, PlanFirst) || Asks(4, TryVents);

    /// <summary>The hero is to leap over his first opponent, and the lesson shows where to.</summary>
    public static bool IsFirstLeap => Chapter == 1 && Said == Leap;

    /// <summary>
    /// The player aims while this text is on the screen, in the area where dialogue boxes usually are: from the pause in mid-air, or along the
    /// curve of the lesson.
    /// </summary>
    public static bool LeavesRoomToAim =>
        IsFirstLeap || (LevelManager.Instance?.playerController is { isPaused: true } && (Chapter != 1 || Said is not (FirstIsDown or AllAreDown)));

    public static bool IsUnderFire => Asks(2, UnderFire);

    /// <summary>The player has taken the pistol as told, and may use it.</summary>
    public static bool IsFirstShot => Chapter == 1 && Said == UsePistol;

    /// <summary>The player is about to do what the text still says: the blow from behind, the shoe knife.</summary>
    public static bool IsBeingDone => Chapter == 1 && LevelManager.Instance?.playerController is { } hero
        && (Said == StabFromBehind && hero.inStealthAttackPose || Said == ShoeKnife && hero.Taught.TakesShoeKnife);

    /// <summary>This dialogue is on the screen, and waits for the player.</summary>
    private static bool Asks(int chapter, int dialogue) => Asks(chapter, dialogue, dialogue);

    private static bool Asks(int chapter, int first, int last) =>
        Chapter == chapter && Teacher is { displaying: true, currentDialogueIndex: var said } && said >= first && said <= last;
}
