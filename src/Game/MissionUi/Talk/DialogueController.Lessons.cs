namespace Velbrand;

// Dialogues that are steps of a lesson: they stand until the player has done what they say.
public sealed partial class DialogueController
{
    private static readonly int[] firstChapterSteps = [10, 11, 12, 19, 21, 24, 25, 28, 29, 30, 31, 32, 33, 34];

    /// <summary>A lesson about fights is on the screen.</summary>
    public bool combatTutorialShowing;

    /// <summary>The lesson about lasers keeps the hero from climbing back down.</summary>
    public bool laserLadderTutorialOn;

    /// <summary>
    /// A line is to be read for as long as the game waits for what it says: the blow from behind, the shoe knife that has to be taken.
    /// </summary>
    private bool IsBeingDone => Manager.currentChapterIndex == 1 && Mission is { playerController: { } hero }
        && (currentDialogueIndex == 5 && hero.inStealthAttackPose || currentDialogueIndex == 18 && hero.shoeKinfeStep);

    /// <summary>He has been found: how to hide and to stab from behind is of no use now.</summary>
    public void EndStealthLesson()
    {
        if (displaying && Manager.currentChapterIndex == 1 && currentDialogueIndex is (4 or 5 or 27))
            DismissDialogue(false);
    }

    /// <summary>Nothing has to be done before it goes.</summary>
    public bool CanAutoDismiss() => !firstChapterSteps.Contains(currentDialogueIndex);

    private static bool IsGlassesLesson => Mission is { arTutorialEnabled: true };

    private static bool IsStep(int dialogue) => IsGlassesLesson || Manager.currentChapterIndex switch
    {
        1 => firstChapterSteps.Contains(dialogue),
        2 => dialogue == 12,
        _ => false,
    };

    /// <summary>Only the first lines of the lesson about jumps can be skipped.</summary>
    private static bool CanSkip(int dialogue, bool isLastLine) =>
        !IsStep(dialogue) || (dialogue == 10 && !isLastLine && !IsGlassesLesson);

    /// <summary>The hero's part of the lesson begins when the line has been read.</summary>
    private static void TeachAfterLine(int dialogue, int line)
    {
        switch (Manager.currentChapterIndex, dialogue)
        {
            case (1, 10) when line > 2:
            case (1, 29) when line > 0:
            case (1, >= 30 and <= 34):
            case (2, 12):
                Mission?.playerController?.SetCombatJumpTutorialParameters();
                break;
            case (2, 14):
            case (2, 13 or 15) when line > 0:
                TeachFight();
                break;
        }
    }

    private void TeachWeaponAfterLine(int dialogue, int line)
    {
        if (Manager.currentChapterIndex != 1 || (dialogue is not (21 or 24 or 25 or 28) && (dialogue != 19 || line == 0)))
            return;
        if (dialogue is 25 or 28)
            Mission?.playerController?.shootLearned = true;
        TeachWeapon();
    }

    /// <summary>From here on his turns are timed.</summary>
    private static void TeachFight()
    {
        if (Mission?.playerController is not { } hero)
            return;
        hero.enableCombatTimer = true;
        hero.SetCombatJumpTutorialParameters();
    }

    /// <summary>All that he can do now is to take the weapon that the lesson is about.</summary>
    private void TeachWeapon()
    {
        hudDisabledByDialogueController = false;
        EnableHUD();
        if (Mission is not { } mission)
            return;
        mission.inputController.MobilityEnabled = false;
        mission.mainDriver?.weaponSelectionScript?.MoveWeaponsSlide();
        mission.JoyStickController?.canvasGroup?.Alpha = 0;
    }

    private void TeachShoeKnife()
    {
        Mission?.playerController?.shoeKinfeStep = true;
        TeachWeapon();
    }

    /// <summary>He has jumped; now he learns to shoot.</summary>
    private void TeachPistol(PlayerControl hero)
    {
        hero.shootLearned = true;
        DisplayDialogue(11, ping: false, displayDelay: 0.5f, null, disableHUD: false, hudAppearDelay: 0, darkenScreen: false);
        hero.StartRoutine(hero.SetCombatTutorialFlags(11, 0.5f));
    }
}
