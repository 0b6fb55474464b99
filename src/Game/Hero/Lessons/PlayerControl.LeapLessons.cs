/*
 * Answers the hero's leaps, pauses, landings and dashes by the chapter and the number of the
 * current dialogue: it dismisses that dialogue, says the next one, or both. showJumpLoopStep is
 * set by a dash or the end of a pause and read at the landing, where it brings the reminder to
 * leap again. showDamageStep likewise carries chapter 2's first dash under fire to the explanation
 * of the hit. On the hard level the practice and the damage lesson are off.
 */
namespace Velbrand;

// What the first two chapters teach about jumps, dashes and the pause in mid-air.
public sealed partial class PlayerControl
{
    private static bool IsHard => GameManager.Instance.hardLevelSelected;

    /// <summary>The last fight of chapter 1, which practises all of it.</summary>
    private static bool IsLastPractice => !IsHard && Chapter == 1 && Lesson > 28;

    /// <summary>Chapter 2 from its first leap under fire on.</summary>
    private static bool IsDamageLesson => !IsHard && Chapter == 2 && Lesson > 11;

    private void LearnAfterLeap()
    {
        if (IsHard)
        {
            shootLearned = true;
            return;
        }
        if (Chapter != 1 || Lesson != 10 || GameManager.Instance.gameSessionHandler.userInfo is { firstLevelTutorialFinished: true })
            return;
        // Set before the guard is checked, so the hero can shoot from now on even if the lesson
        // ends here.
        shootLearned = true;
        if (Mission?.enemyController is not { } director || !director.CheckCombatTutorialEnemyAlive())
            return;
        if (weaponType == WeaponType.Gun)
        {
            Teacher?.DismissDialogue(false);
            director.ShowTutorialArrow();
            return;
        }
        Say(11);
        StartRoutine(SetCombatTutorialFlags(11, 0));
    }

    internal void LearnAtPause()
    {
        if (IsLastPractice)
        {
            // Counts 0 and 1 pass, which makes two explanations at most; once one has been shown,
            // the next also needs both guards of the last fight alive.
            if (pauseLoopStepCount <= 1
                && (!midairPauseStepShown || Mission?.enemyController.CheckTwoEnemiesAreAliveInLastCombatTutorial() is true))
            {
                enableCombatTimer = false;
                Say(30);
                midairPauseStepShown = true;
                pauseLoopStepCount++;
            }
            if (showDashStep)
            {
                Say(33);
                showDashStep = false;
            }
        }
        if (IsDamageLesson && showDamageStep)
        {
            actionFromMidair = true;
            enableCombatTimer = false;
            Say(13);
        }
    }

    /// <summary>He goes on from there.</summary>
    internal void LearnAfterPause()
    {
        if (Teacher is not { displaying: true, currentDialogueIndex: 30 } lesson)
            return;
        lesson.DismissDialogue(false);
        showJumpLoopStep = true;
    }

    internal void LearnAtLanding()
    {
        if (IsLastPractice && showJumpLoopStep && canShowJumpLoop)
            ShowJumpLoopStep(false);
        if (!IsDamageLesson || !showDamageStep)
            return;
        enableCombatTimer = false;
        // The half second leaves time for a hit to register before ShowDamageStep reads
        // tookDamage.
        Later(0.5f, ShowDamageStep);
    }

    internal void LearnAfterDash()
    {
        // Read before the landing is handled, so the result does not depend on what that changes.
        bool isRepeated = IsLastPractice && showJumpLoopStep && canShowJumpLoop;
        LearnAtLanding();
        if (isRepeated)
            showJumpLoopStep = false;
    }

    /// <summary>He does what the dialogue asks for.</summary>
    private void LearnAtDash()
    {
        if (Teacher is { displaying: true } lesson)
            AnswerByDash(lesson);
        RemoveCurveLine();
        showJumpLoopStep = true;
    }

    private void AnswerByDash(DialogueController lesson)
    {
        // Dialogue numbers repeat between chapters, so 12 and 18 are tied to one: 12 in chapter 1
        // matches no case, and a dash leaves it on the screen.
        switch (lesson.currentDialogueIndex)
        {
            case 10:
                EndFirstLeap(lesson);
                break;
            case 18 when Chapter == 1:
                lesson.DismissDialogue(false);
                Mission?.mainDriver?.weaponSelectionScript?.weaponTutorialArrow?.Active = false;
                break;
            case 12 when Chapter == 2:
                // From here the next pause or landing explains what the hit has cost.
                showDamageStep = true;
                lesson.DismissDialogue(false);
                break;
            case 29 or 30 or 31 or 33 or 34:
                lesson.DismissDialogue(false);
                break;
        }
    }
}
