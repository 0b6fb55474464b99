namespace Velbrand;

// His first fights are lessons: what he may do, when his time counts, and what is said next.
public sealed partial class PlayerControl
{
    /// <summary>Marks where the lessons are.</summary>
    public IEnumerator<Wait> SetCombatTutorialFlags(int index, float delay)
    {
        if (Teacher is not { } lesson)
            yield break;
        lesson.currentDialogueIndex = index;
        lesson.combatTutorialShowing |= index > 8;
        yield return delay;
        lesson.combatTutorialShowing = true;
        if (index == 12)
            SetCombatJumpTutorialParameters();
        if (index != 11)
            yield break;
        // All he can do is to take the pistol.
        foreach (Node part in lesson.HUD)
            part.Active = true;
        Mission?.inputController.MobilityEnabled = false;
        Mission?.mainDriver?.weaponSelectionScript?.MoveWeaponsSlide();
    }

    /// <summary>What was said has been read: he may leap, and his turn begins anew.</summary>
    public void SetCombatJumpTutorialParameters()
    {
        if (Mission is not { } mission || Teacher is not { } lesson)
            return;
        int dialogue = lesson.currentDialogueIndex;
        if (dialogue == 10)
        {
            mission.CreateAuraEffectForJumpTutorial(trajectoryL1EndPoint, new(0, 10), new(2, 20));
            DrawCurve(trajectoryL1EndPoint, 26, 29, true);
        }
        bool isSecondChapter = dialogue == 12 && Chapter == 2;
        if (dialogue is >= 29 and <= 34 || isSecondChapter)
            enableCombatTimer = true;
        if (dialogue is >= 30 and <= 34 || isSecondChapter)
        {
            lesson.EnableOnlyHudPanel();
            mission.mainDriver?.weaponSelectionScript?.DisableWeaponSlide();
            mission.mainDriver?.weaponSelectionScript?.OpenSlideForCombat(true);
        }
        shootLearned |= dialogue == 30 || isSecondChapter;

        mission.inputController.canEnableMobility = true;
        mission.inputController.MobilityEnabled = true;
        EnableCombatTimerAfterDialogue();
        if (mission.JoyStickController is { } stick)
        {
            stick.IsVisible = false;
            stick.canvasGroup?.Alpha = 0;
        }
    }

    public void EnableCombatTimerAfterDialogue()
    {
        if (enableCombatTimer)
            Mission?.mainDriver?.ShowCombatTimerText();
        setCombatTime();
        Mission?.mainDriver?.UpdateCombatTimerText(counter);
    }

    /// <summary>He has leapt, or his time has run out.</summary>
    public void DismissJumpTutorial()
    {
        if (Teacher is { displaying: true } lesson)
            Answer(lesson);
        Mission?.RemoveTutorialAura();
        RemoveCurveLine();
    }

    private void Answer(DialogueController lesson)
    {
        switch (lesson.currentDialogueIndex)
        {
            case 10:
                EndFirstLeap(lesson);
                break;
            case 29 or 31 or 32:
                lesson.DismissDialogue(false);
                if (!isPaused && isTurnAction)
                    ShowJumpLoopStep(false);
                break;
            case 34:
                lesson.DismissDialogue(false);
                break;
            case 12 when Chapter == 2:
                showDamageStep = true;
                lesson.DismissDialogue(false);
                if (!isTurnAction)
                    break;
                enableCombatTimer = false;
                Later(0.5f, ShowDamageStep);
                break;
        }
    }

    /// <summary>Says again that he should keep leaping; twice is enough.</summary>
    /// <param name="other">A guard has fallen: on to the next one.</param>
    public void ShowJumpLoopStep(bool other)
    {
        if (!other && (!IsPlayerInCombatMode || isDead || jumpLoopStepCount > 1))
            return;
        enableCombatTimer = false;
        if (!other)
            jumpLoopStepCount++;
        Say(other ? 32 : 31);
    }

    /// <summary>He has taken the pistol.</summary>
    public void DismissGunWeapnTutorialAndSetPlayerParameters()
    {
        Teacher?.DismissDialogue(true);
        SetCombatJumpTutorialParameters();
        Mission?.enemyController.ShowTutorialArrow();
    }

    /// <summary>He has taken the shoe knife, or the pistol after it.</summary>
    public void EnableTrajectoryAfterShoeKinfeSelection(bool showNextStep)
    {
        shoeKinfeStep = false;
        if (Mission is { } mission)
        {
            mission.inputController.canEnableMobility = true;
            mission.inputController.IsEnabled = true;
            mission.mainDriver?.weaponSelectionScript?.DisableWeaponSlide();
        }
        if (Teacher is not { currentDialogueIndex: 19 or 21 or 24 } lesson)
            return;
        int dialogue = lesson.currentDialogueIndex;
        lesson.DismissDialogue(false);
        if (showNextStep)
            Say(dialogue == 24 ? 28 : dialogue + 1);
    }

    /// <summary>Ends a leap on the spot.</summary>
    /// <param name="tutorial">He stays where he is; else the boss appears.</param>
    public void CallJumpEndForTutorial(bool tutorial)
    {
        if (isJumping || jumpStarted)
        {
            rigidBody.Velocity = Vector2.Zero;
            if (tutorial)
                Mission?.inputController.IsEnabled = false;
            else
                spawnVantrel = true;
            (deed as Leaping)?.Land(mayRoll: false);
        }
        else if (isDashing && !tutorial)
        {
            spawnVantrel = true;
            onDashEnd();
        }
    }
}
