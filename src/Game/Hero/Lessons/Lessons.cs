namespace Velbrand;

/// <summary>
/// What the first two chapters teach in a fight. Other code reports here what happens; only the lesson knows which of its dialogues that answers,
/// which guards take part, and what is said next.
/// </summary>
internal static partial class Lessons
{
    /// <summary>How often a guard on the ground is explained.</summary>
    private const int StabsExplained = 2;

    private static int Chapter => GameManager.Instance.currentChapterIndex;

    private static bool IsHard => GameManager.Instance.hardLevelSelected;

    private static DialogueController? Teacher => DialogueController.instance;

    private static EnemyController? Director => LevelManager.Instance?.enemyController;

    private static WeaponSlide? Slide => LevelManager.Instance?.mainDriver?.weaponSelectionScript;

    /// <summary>The player has been through the fights of chapter 1 before.</summary>
    public static bool KnowsFirstChapter => GameManager.Instance.gameSessionHandler.userInfo is { firstLevelTutorialFinished: true };

    /// <summary>The only guard in the first fight.</summary>
    public static bool IsFirstOpponent(EnemyPatrol guard) => Chapter == 1 && guard.id == 1;

    /// <summary>The guard whom the hero has to shoot from where he stands.</summary>
    public static bool IsTarget(EnemyPatrol guard) => Chapter == 1 && guard.id == 4;

    /// <summary>One of the two guards in the last fight of chapter 1, which practises everything.</summary>
    public static bool IsLastOpponent(EnemyPatrol guard) => Chapter == 1 && guard.id is 2 or 6;

    /// <summary>One of the guards in chapter 2 who show what a hit costs.</summary>
    public static bool IsMarksman(EnemyPatrol guard) => Chapter == 2 && guard.id is 8 or 9 or 14;

    /// <summary>The player is to take the shoe knife, and the hero may not walk away from it.</summary>
    public static bool HoldsHero => Asks(1, ShoeKnife);

    /// <summary>The player may already act while the last practice is being explained.</summary>
    public static bool LeavesControls => Asks(1, Practice, LeapAgain);

    /// <summary>A player who learns how a fight works has time to read.</summary>
    public static bool StopsClock => Teacher is { combatTutorialShowing: true, currentDialogueIndex: Turns or Pistol };

    /// <summary>In the first fight the only choice is what the lesson asks for.</summary>
    public static bool HidesChoices => Teacher is { combatTutorialShowing: true, currentDialogueIndex: <= Pistol };

    /// <summary>The first guards who aim explain how a fight works.</summary>
    public static void GuardAims(EnemyPatrol guard, PlayerControl hero)
    {
        if (IsHard || Teacher is not { } lesson)
            return;
        if (IsFirstOpponent(guard) && hero is { shootLearned: false, Taught.Turns: false } && !KnowsFirstChapter)
        {
            hero.Taught.Turns = true;
            Say(Turns);
            hero.StartRoutine(hero.FightLesson.SetCombatTutorialFlags(Turns, 0));
            lesson.DialogueEndAction += guard.CombatTutorialOneFinished;
        }
        else if (IsLastOpponent(guard) && !hero.Taught.Practice)
        {
            hero.Taught.Practice = hero.Taught.RepeatsLeap = true;
            hero.enableCombatTimer = false;
            Say(Practice);
        }
        else if (IsMarksman(guard) && !hero.Taught.UnderFire)
        {
            hero.Taught.UnderFire = true;
            // What has hurt him before this fight explains nothing here.
            hero.Taught.IsHurt = false;
            hero.enableCombatTimer = false;
            Say(UnderFire);
        }
        else if (hero is { HasJumpBoots: true, shootLearned: false } && !IsFirstOpponent(guard) && !IsTarget(guard))
            hero.FightLesson.ShowDashSoon(guard);
    }

    /// <summary>The guard lies on the ground, where a knife kills him.</summary>
    public static void GuardLies(EnemyPatrol guard, PlayerControl hero)
    {
        EnemyController director = guard.enemyController;
        if (!IsLastOpponent(guard) || !guard.showStabStep || director.stabStepShownCount >= StabsExplained)
            return;
        guard.showStabStep = false;
        director.stabStepShownCount++;
        director.DisableStabTutorialStepForLastCombatTutorialInFirstLevel();
        hero.Taught.RepeatsLeap = false;
        Say(Stab);
    }

    public static void GuardDied(EnemyPatrol guard)
    {
        EnemyController director = guard.enemyController;
        if (Chapter == 1)
        {
            if (IsLastOpponent(guard))
                EndPractice(guard);
            if (IsFirstOpponent(guard))
                EndFirstFight(guard);
            if (IsTarget(guard))
                EndShot();
            if (IsLastOpponent(guard) && director.CheckTwoEnemiesDeadInLastCombatTutorial())
            {
                Say(AllAreDown);
                guard.DismissPhoneTutorilStepAction();
            }
        }
        else if (IsMarksman(guard) && !IsHard && director.CheckOnlyOneEnemyAliveInLeve2())
            Say(OneIsLeft, guard.CheckAndDisplayMidairTutorialStep);
    }

    /// <summary>Nobody aims at the hero any more, whoever or whatever ended the fight: a text about jumping clear would stay for the next one.</summary>
    public static void FightIsOver()
    {
        if (IsUnderFire)
            Teacher!.DismissDialogue(false);
    }

    /// <summary>The guard has been shot at, or has died of something else: the hero need not stand still for the shot any more.</summary>
    public static void EndShot()
    {
        if (!IsShotLesson)
            return;
        Teacher!.isHUDActive = false;
        Teacher.DismissDialogue(false);
    }

    private static void EndFirstFight(EnemyPatrol guard)
    {
        guard.TutorialTrigger?.Active = false;
        Teacher?.isHUDActive = false;
        Slide?.DisableWeaponSlide();
        Teacher?.DismissDialogue(false);
        Teacher?.EnableHUD();
        Say(FirstIsDown);
    }

    private static void EndPractice(EnemyPatrol guard)
    {
        if (Asks(1, Practice, Stab))
            Teacher!.DismissDialogue(false);
        if (guard.player is not { } hero)
            return;
        hero.RemoveCurveLine();
        if (!hero.IsPlayerInCombatMode)
            return;
        hero.FightLesson.ShowJumpLoopStep(true);
        hero.Taught.DashIsNext = true;
    }

    public static void Say(int dialogue, DialogueController.Callback? then = null) =>
        Teacher?.DisplayDialogue(dialogue, onDialogueEnd: then, disableHUD: true);
}
