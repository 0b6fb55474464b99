namespace Velbrand;

// Dialogues that are steps of a lesson: they stay until the player has done what they say.
public sealed partial class DialogueController
{
    /// <summary>A lesson about fights is on the screen.</summary>
    public bool combatTutorialShowing;

    /// <summary>The lesson about lasers keeps the hero from climbing back down.</summary>
    public bool laserLadderTutorialOn;

    private static bool IsGlassesLesson => Mission is { arTutorialEnabled: true };

    /// <summary>A guard has found the hero.</summary>
    public void EndStealthLesson()
    {
        if (Lessons.IsStealthLesson)
            DismissDialogue(false);
    }

    /// <summary>The dialogue does not wait for an act of the player.</summary>
    public bool CanAutoDismiss() => Lessons.Current is not { Waits: true };

    /// <summary>A tap does not replace what the player is to do. Only the first lines of the lesson about jumps can be skipped.</summary>
    private static bool CanSkip(bool isLastLine) =>
        !IsGlassesLesson && !Lessons.IsBeingDone && (Lessons.Current is not { Waits: true } || (Lessons.IsFirstLeap && !isLastLine));

    /// <summary>The hero's part of the lesson begins when the line has been read.</summary>
    private void TeachAfterLine(int line)
    {
        if (Lessons.Current is not { } step || line < step.AfterLine || Mission?.playerController is not { } hero)
            return;
        if (step.GivesTurn)
            hero.FightLesson.SetCombatJumpTutorialParameters();
        else if (step.Gives != LessonStep.Freedom.None)
        {
            hero.shootLearned |= step.Gives == LessonStep.Freedom.WeaponAndShot;
            SetParametersForWeaponTutorial();
        }
    }

    /// <summary>All that the player can do now is take the weapon of the lesson.</summary>
    private void SetParametersForWeaponTutorial()
    {
        hudDisabledByDialogueController = false;
        EnableHUD();
        Controls.TakeMoves(this);
        if (Mission is not { } mission)
            return;
        mission.mainDriver?.weaponSelectionScript?.MoveWeaponsSlide();
        mission.JoyStickController?.canvasGroup?.Alpha = 0;
    }

    private void TeachShoeKnife()
    {
        Mission?.playerController?.Taught.TakesShoeKnife = true;
        SetParametersForWeaponTutorial();
    }
}
