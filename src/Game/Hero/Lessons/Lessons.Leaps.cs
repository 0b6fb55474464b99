using static Velbrand.LessonStep;

namespace Velbrand;

// What the lessons say about leaps and dashes, and about the pause in mid-air.
internal static partial class Lessons
{
    /// <summary>How often the pause is explained.</summary>
    private const int PausesExplained = 2;

    /// <summary>Seconds until the lesson says what a hit has cost.</summary>
    private const float Result = 0.5f;

    /// <summary>Chapter 1 has reached the fight that practises everything.</summary>
    private static bool IsPractice => !IsHard && Chapter == 1 && Said >= Practice;

    /// <summary>Chapter 2 has reached its first leap under fire.</summary>
    private static bool IsDamageLesson => !IsHard && Chapter == 2 && Said >= UnderFire;

    /// <summary>The hero has leapt over his first opponent: now the player learns to shoot.</summary>
    public static void LeapIsOver(PlayerControl hero)
    {
        if (IsHard)
        {
            hero.shootLearned = true;
            return;
        }
        if (Chapter != 1 || Said != Leap || KnowsFirstChapter)
            return;
        hero.shootLearned = true;
        if (Director is not { } director || !director.CheckCombatTutorialEnemyAlive())
            return;
        if (hero.weaponType == WeaponType.Gun)
        {
            Teacher?.DismissDialogue(false);
            director.ShowTutorialArrow();
            return;
        }
        Say(Pistol);
        hero.StartRoutine(hero.FightLesson.SetCombatTutorialFlags(Pistol, 0));
    }

    /// <summary>The player has read how to leap, and the hero stands: shooting is taught without the leap.</summary>
    public static void HandOutPistol(PlayerControl hero)
    {
        const float delay = 0.5f;
        hero.shootLearned = true;
        Teacher?.DisplayDialogue(Pistol, displayDelay: delay);
        hero.StartRoutine(hero.FightLesson.SetCombatTutorialFlags(Pistol, delay));
    }

    /// <summary>The hero leaps or dashes.</summary>
    public static void HeroSetsOff(PlayerControl hero) => hero.Taught.HasLeapt = true;

    /// <summary>The hero has got up from his landing.</summary>
    public static void HeroStands(PlayerControl hero) => hero.Taught.HasLeapt = false;

    public static void HeroPauses(PlayerControl hero)
    {
        Taught taught = hero.Taught;
        if (IsPractice)
        {
            if (taught.Pauses < PausesExplained
                && (!taught.Pause || Director?.CheckTwoEnemiesAreAliveInLastCombatTutorial() is true))
            {
                hero.enableCombatTimer = false;
                Say(Pause);
                taught.Pause = true;
                taught.Pauses++;
            }
            if (taught.DashIsNext)
            {
                Say(Dash);
                taught.DashIsNext = false;
            }
        }
        if (IsDamageLesson && taught.ExplainsHit)
        {
            taught.ActsFromPause = true;
            hero.enableCombatTimer = false;
            Say(ActFromPause);
        }
        taught.HasLeapt = false;
    }

    public static void PauseIsOver(PlayerControl hero)
    {
        if (!Asks(1, Pause))
            return;
        Teacher!.DismissDialogue(false);
        HeroSetsOff(hero);
    }

    public static void HeroHasLanded(PlayerControl hero)
    {
        if (IsPractice && hero.Taught is { HasLeapt: true, RepeatsLeap: true })
            hero.FightLesson.ShowJumpLoopStep(false);
        if (!IsDamageLesson || !hero.Taught.ExplainsHit)
            return;
        hero.enableCombatTimer = false;
        hero.Later(Result, hero.FightLesson.ShowDamageStep);
    }

    public static void HeroIsHit(PlayerControl hero)
    {
        hero.Taught.IsHurt = true;
        if (hero.Taught.ExplainsHit && IsDamageLesson)
            hero.FightLesson.ShowDamageStep();
    }

    public static void HeroHasDashed(PlayerControl hero)
    {
        bool isRepeated = IsPractice && hero.Taught is { HasLeapt: true, RepeatsLeap: true };
        HeroHasLanded(hero);
        if (isRepeated)
            hero.Taught.HasLeapt = false;
    }

    /// <summary>Doing what the dialogue asks for completes the lesson.</summary>
    public static void HeroDoes(Act act, PlayerControl hero)
    {
        if (Teacher is not { displaying: true } lesson || Current is not { } step || !step.DoneBy.HasFlag(act))
            return;
        int done = Said;
        if (done == Leap && act is Act.Leap or Act.Dash)
        {
            EndFirstLeap(lesson, hero);
            return;
        }
        bool isUnderFire = Chapter == 2;
        hero.Taught.ExplainsHit |= isUnderFire;
        // A guard who finds the hero here is struck with whatever he holds.
        hero.Taught.TakesShoeKnife = false;
        lesson.DismissDialogue(false);
        Slide?.DisableTutorialArrow();
        // The player let the time run out.
        if (act != Act.Leap || !hero.isTurnAction)
            return;
        if (isUnderFire)
        {
            hero.enableCombatTimer = false;
            hero.Later(Result, hero.FightLesson.ShowDamageStep);
        }
        else if (done != Stab && !hero.isPaused)
            hero.FightLesson.ShowJumpLoopStep(false);
    }

    /// <summary>Without the pistol the player is told to take it; with it the lesson shows whom to shoot.</summary>
    private static void EndFirstLeap(DialogueController lesson, PlayerControl hero)
    {
        bool hasPistol = hero.weaponType == WeaponType.Gun;
        lesson.DismissDialogue(!hasPistol);
        if (hasPistol)
            Director?.ShowTutorialArrow();
    }
}
