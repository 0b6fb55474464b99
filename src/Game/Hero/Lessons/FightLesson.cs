namespace Velbrand;

/// <summary>What a lesson about fighting gives the player and takes away. Which lesson it is, <see cref="Lessons"/> knows.</summary>
internal sealed class FightLesson(PlayerControl hero)
{
    private const int LeapsExplained = 2;

    /// <summary>Seconds until a player who does nothing is shown a dash, and until he sees it again.</summary>
    private const float Patience = 3, Pause = 8;

    private EnemyPatrol? finder;

    private static LevelManager? Mission => LevelManager.Instance;

    private static DialogueController? Teacher => DialogueController.instance;

    /// <summary>Marks where the lessons are.</summary>
    public IEnumerator<Wait> SetCombatTutorialFlags(int index, float delay)
    {
        if (Teacher is not { } lesson)
            yield break;
        lesson.currentDialogueIndex = index;
        lesson.combatTutorialShowing = true;
        yield return delay;
        // The player may have drawn the pistol before the text could ask for it.
        if (!lesson.displaying)
            yield break;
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
        // From a ladder or from the pause in mid-air that leap can be impossible, and the arc allows no other.
        if (Lessons.IsFirstLeap && hero is { IsGrounded: true, IsInLadder: false })
        {
            mission.CreateAuraEffectForJumpTutorial(hero.trajectoryL1EndPoint, new(0, 10), new(2, 20));
            hero.DrawCurve(hero.trajectoryL1EndPoint, 26, 29, combatGradient: true);
        }
        LessonStep.Freedom? given = Lessons.Current?.Gives;
        hero.enableCombatTimer |= given is LessonStep.Freedom.TimedTurn or LessonStep.Freedom.ArmedTurn;
        if (given is LessonStep.Freedom.ArmedTurn)
        {
            lesson.EnableOnlyHudPanel();
            mission.mainDriver?.weaponSelectionScript?.DisableWeaponSlide();
            mission.mainDriver?.weaponSelectionScript?.OpenSlideForCombat(true);
            hero.shootLearned = true;
        }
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
        // The last guard may have fallen while the player was reading.
        if (hero is { enableCombatTimer: true, IsPlayerInCombatMode: true })
            Mission?.mainDriver?.ShowCombatTimerText();
        hero.setCombatTime();
        Mission?.mainDriver?.UpdateCombatTimerText(hero.counter);
    }

    /// <summary>A guard has found the hero before any lesson about fights, and waits for the player, who may not know what to do.</summary>
    public void ShowDashSoon(EnemyPatrol guard)
    {
        finder = guard;
        hero.CancelLater(ShowDash);
        hero.Later(Patience, ShowDash);
    }

    private void ShowDash()
    {
        if (finder is not { IsHolding: true } guard)
            return;
        if (Teacher is { displaying: false, showingControls: false } lesson)
            lesson.ShowDashHint(toTheLeft: guard.Node.Place.X < hero.Node.Place.X);
        hero.Later(Pause, ShowDash);
    }

    /// <summary>The hero has leapt, or his time has run out.</summary>
    public void DismissJumpTutorial()
    {
        Lessons.HeroDoes(LessonStep.Act.Leap, hero);
        Mission?.RemoveTutorialAura();
        hero.RemoveCurveLine();
    }

    /// <summary>Reminds the player to keep leaping, at most twice.</summary>
    /// <param name="other">A guard has fallen: on to the next one.</param>
    public void ShowJumpLoopStep(bool other)
    {
        if (!other && (!hero.IsPlayerInCombatMode || hero.isDead || hero.Taught.Leaps >= LeapsExplained))
            return;
        hero.enableCombatTimer = false;
        if (!other)
            hero.Taught.Leaps++;
        Lessons.Say(other ? Lessons.NextOpponent : Lessons.LeapAgain);
    }

    /// <summary>Chapter 2 explains the first hit, or why there was none.</summary>
    public void ShowDamageStep()
    {
        if (!hero.Taught.ActsFromPause && !hero.Taught.ExplainsHit)
        {
            hero.enableCombatTimer = false;
            return;
        }
        if (hero.Taught.ActsFromPause && Teacher is { displaying: false })
        {
            Lessons.Say(Lessons.NoDamageTaken);
            hero.Taught.ActsFromPause = false;
        }
        if (hero.Taught.ExplainsHit)
            Lessons.Say(hero.Taught.IsHurt ? Lessons.DamageTaken : Lessons.NoDamageTaken);
        hero.Taught.ExplainsHit = false;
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
        hero.Taught.TakesShoeKnife = false;
        if (Teacher is { } lesson)
            Controls.LetGo(lesson);
        Mission?.mainDriver?.weaponSelectionScript?.DisableWeaponSlide();
        Lessons.HeroHasWeapon(isExplained: showNextStep);
    }

    /// <summary>Ends a leap on the spot.</summary>
    /// <param name="tutorial">The hero stays where he is. False: he comes down, and the boss appears.</param>
    public void CallJumpEndForTutorial(bool tutorial)
    {
        if (hero.isJumping || hero.jumpStarted)
        {
            hero.rigidBody.Velocity = Vector2.Zero;
            hero.spawnVantrel |= !tutorial;
            if (tutorial)
            {
                (hero.deed as Leaping)?.Land(mayRoll: false);
                Controls.Take(hero.deed);
            }
            else if (hero.deed is Leaping)
                hero.Do(new Falling(hero));
        }
        else if (hero.isDashing && !tutorial)
        {
            hero.spawnVantrel = true;
            hero.onDashEnd();
        }
    }
}
