namespace Velbrand;

// The first chapter teaches to change weapons: it says which one, and holds the slide until he has it.
public sealed partial class WeaponSlide
{
    private const float SlotWidth = 140;

    /// <summary>Points at the weapon that he should take.</summary>
    public Node? weaponTutorialArrow;

    private float tutorialArrowXpos;

    private static DialogueController? Teacher => DialogueController.instance;

    private static int Lesson => Teacher?.currentDialogueIndex ?? 0;

    private static bool IsTeaching => Teacher is { displaying: true };

    private static bool IsFirstChapter => GameManager.Instance.currentLevelCode == "L1";

    private static bool IsShoeKnifeLesson => IsFirstChapter && Lesson == 19;

    /// <summary>In his first fight he is given a pistol.</summary>
    private static bool IsPistolLesson => Teacher is { combatTutorialShowing: true, currentDialogueIndex: 11 };

    public void DisableTutorialArrow() => weaponTutorialArrow?.Active = false;

    private void HandOutPistol()
    {
        if (!IsPistolLesson || Loadout.Exists(static weapon => weapon.objectCode == Constants.GUN)
            || GameManager.Instance.gameSessionHandler.gameSession?.armoryData.GetArmory(Constants.GUN) is not { } pistol)
            return;
        Loadout.Add(pistol);
        RepopulateWeaponSlide();
    }

    private static bool LessonAllows(string weaponCode)
    {
        if (IsTeaching && Lesson == 11)
        {
            if (weaponCode != Constants.GUN)
                return false;
            Hero?.DismissGunWeapnTutorialAndSetPlayerParameters();
        }
        if (!IsFirstChapter)
            return true;
        if ((Lesson == 19 && weaponCode != Constants.SHOE_KNIFE) || (Lesson == 24 && weaponCode != Constants.GUN))
            return false;
        if (Lesson is 18 or 19)
            Hero?.EnableTrajectoryAfterShoeKinfeSelection(false);
        return true;
    }

    /// <summary>Whether the slide stays as it is. The lesson goes on once he has the weapon it is about.</summary>
    private bool IsHeldByLesson()
    {
        if (!IsFirstChapter || Hero is not { } hero)
            return false;
        bool isPointing = weaponTutorialArrow is { IsShown: true };
        WeaponType weapon = hero.weaponType;
        switch (Lesson)
        {
            case 21 when IsTeaching && (isPointing || weapon == WeaponType.Gun):
                if (weapon == WeaponType.Gun)
                    hero.EnableTrajectoryAfterShoeKinfeSelection(true);
                return true;
            case 24 when IsTeaching || hero.shoeKinfeStep:
                return isPointing && weapon != WeaponType.Gun;
            case 18 or 19 or 20 or 25 or 28 when IsTeaching || hero.shoeKinfeStep:
                if (!isPointing && weapon is not (WeaponType.ShoeKnife or WeaponType.Gun))
                    return false;
                if (Lesson is not (18 or 19))
                    return true;
                if (weapon == WeaponType.ShoeKnife)
                    hero.EnableTrajectoryAfterShoeKinfeSelection(true);
                return Lesson == 18 || weapon == WeaponType.ShoeKnife;
            default:
                return false;
        }
    }

    private void PointAtWeapon()
    {
        string? weapon = IsPistolLesson ? Constants.GUN
            : !IsFirstChapter || !IsTeaching ? null
            : Lesson is 18 or 19 ? Constants.SHOE_KNIFE
            : Lesson is 21 or 24 ? Constants.GUN
            : null;
        if (weapon is null || weaponTutorialArrow is not { Area: { } area } arrow)
            return;
        int slot = SlotOf(weapon);
        float x = slot > 0 ? tutorialArrowXpos - (activeSlots - slot + 1) * SlotWidth : tutorialArrowXpos;
        area.AnchoredPosition = area.AnchoredPosition with { X = x };
        arrow.Active = true;
    }
}
