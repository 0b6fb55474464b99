namespace Velbrand;

// What a lesson gives the player and takes away. Which lesson it is, Lessons knows.
public sealed partial class PlayerControl
{
    private const int LeapsExplained = 2;

    /// <summary>Marks where the lessons are.</summary>
    public IEnumerator<Wait> SetCombatTutorialFlags(int index, float delay)
    {
        if (Teacher is not { } lesson)
            yield break;
        lesson.currentDialogueIndex = index;
        lesson.combatTutorialShowing = true;
        yield return delay;
        lesson.combatTutorialShowing = true;
        if (!Lessons.GivesPistol)
            yield break;
        // All the player can do is take the weapon.
        foreach (Node part in lesson.HUD)
            part.Active = true;
        Controls.TakeMoves(lesson);
        Mission?.mainDriver?.weaponSelectionScript?.MoveWeaponsSlide();
    }

    /// <summary>The player has read the text: the hero may leap, and his turn starts again.</summary>
    public void SetCombatJumpTutorialParameters()
    {
        if (Mission is not { } mission || Teacher is not { } lesson)
            return;
        if (Lessons.IsFirstLeap)
        {
            mission.CreateAuraEffectForJumpTutorial(trajectoryL1EndPoint, new(0, 10), new(2, 20));
            DrawCurve(trajectoryL1EndPoint, 26, 29, combatGradient: true);
        }
        LessonStep.Freedom? given = Lessons.Current?.Gives;
        enableCombatTimer |= given is LessonStep.Freedom.TimedTurn or LessonStep.Freedom.ArmedTurn;
        if (given is LessonStep.Freedom.ArmedTurn)
        {
            lesson.EnableOnlyHudPanel();
            mission.mainDriver?.weaponSelectionScript?.DisableWeaponSlide();
            mission.mainDriver?.weaponSelectionScript?.OpenSlideForCombat(true);
        }
        shootLearned |= Lessons.TeachesToShoot;

        Controls.LetGo(lesson);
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

    /// <summary>The hero has leapt, or his time has run out.</summary>
    public void DismissJumpTutorial()
    {
        Lessons.HeroDoes(LessonStep.Act.Leap, this);
        Mission?.RemoveTutorialAura();
        RemoveCurveLine();
    }

    /// <summary>Reminds the player to keep leaping, at most twice.</summary>
    /// <param name="other">A guard has fallen: on to the next one.</param>
    public void ShowJumpLoopStep(bool other)
    {
        if (!other && (!IsPlayerInCombatMode || isDead || Taught.Leaps >= LeapsExplained))
            return;
        enableCombatTimer = false;
        if (!other)
            Taught.Leaps++;
        Lessons.Say(other ? Lessons.NextOpponent : Lessons.LeapAgain);
    }

    /// <summary>Chapter 2 explains the first hit, or why there was none.</summary>
    public void ShowDamageStep()
    {
        if (!Taught.ActsFromPause && !Taught.ExplainsHit)
        {
            enableCombatTimer = false;
            return;
        }
        if (Taught.ActsFromPause && Teacher is { displaying: false })
        {
            Lessons.Say(Lessons.NoDamageTaken);
            Taught.ActsFromPause = false;
        }
        if (Taught.ExplainsHit)
            Lessons.Say(Taught.IsHurt ? Lessons.DamageTaken : Lessons.NoDamageTaken);
        Taught.ExplainsHit = false;
    }

    /// <summary>The player has taken the pistol.</summary>
    public void DismissGunWeapnTutorialAndSetPlayerParameters()
    {
        Teacher?.DismissDialogue(true);
        SetCombatJumpTutorialParameters();
        Mission?.enemyController.ShowTutorialArrow();
    }

    /// <summary>The player has taken the shoe knife, or the pistol after it.</summary>
    public void EnableTrajectoryAfterShoeKinfeSelection(bool showNextStep)
    {
        Taught.TakesShoeKnife = false;
        if (Teacher is { } lesson)
            Controls.LetGo(lesson);
        Mission?.mainDriver?.weaponSelectionScript?.DisableWeaponSlide();
        Lessons.HeroHasWeapon(isExplained: showNextStep);
    }

    /// <summary>Ends a leap on the spot.</summary>
    /// <param name="tutorial">The hero stays where he is. False: the boss appears.</param>
    public void CallJumpEndForTutorial(bool tutorial)
    {
        if (isJumping || jumpStarted)
        {
            rigidBody.Velocity = Vector2.Zero;
            spawnVantrel |= !tutorial;
            (deed as Leaping)?.Land(mayRoll: false);
            if (tutorial)
                Controls.Take(deed);
        }
        else if (isDashing && !tutorial)
        {
            spawnVantrel = true;
            onDashEnd();
        }
    }
}
