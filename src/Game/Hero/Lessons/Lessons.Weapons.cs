namespace Velbrand;

// Chapter 1 teaches to change weapons: the lesson names one, and waits until the player has taken it.
internal static partial class Lessons
{
    /// <summary>In the first fight the player is given a pistol.</summary>
    public static bool GivesPistol => Teacher is { combatTutorialShowing: true, currentDialogueIndex: Pistol };

    /// <summary>The weapon that the slide points at.</summary>
    public static string? WeaponToTake => GivesPistol || Teacher is { displaying: true } ? Wanted : null;

    /// <summary>The hero learns to shoot from where he stands.</summary>
    public static bool IsShotLesson => Asks(1, TakePistolToShoot, Shoot) || Asks(1, ShootNow);

    private static string? Wanted => (Chapter, Said) switch
    {
        (1, ShoeKnife or TakeShoeKnife) => Constants.SHOE_KNIFE,
        (1, Pistol or TakePistol or TakePistolToShoot) => Constants.GUN,
        _ => null,
    };

    /// <summary>The lesson waits for another weapon.</summary>
    public static bool Refuses(string weapon) =>
        (Asks(1, Pistol) || Chapter == 1 && Said is TakeShoeKnife or TakePistolToShoot) && weapon != Wanted;

    public static void HeroTakesWeapon(PlayerControl hero)
    {
        if (Asks(1, Pistol))
            hero.FightLesson.DismissGunWeapnTutorialAndSetPlayerParameters();
        else if (Chapter == 1 && Said is ShoeKnife or TakeShoeKnife)
            hero.FightLesson.EnableTrajectoryAfterShoeKinfeSelection(false);
    }

    /// <summary>Without the pistol the player does not need the arrow at the target: he learns to stab the guard on the ground.</summary>
    public static void HeroChangesWeapon(PlayerControl hero)
    {
        if (hero.weaponType == WeaponType.Gun || Director?.enemiesList.Find(static guard =>
            IsLastOpponent(guard) && guard is { isEnemyDied: false, TutorialArrow.Active: true }) is not { } pupil)
            return;
        pupil.showStabStep = true;
        pupil.TutorialArrow!.Active = false;
    }

    /// <summary>Goes on to how the new weapon is used.</summary>
    /// <param name="isExplained">False: the player already knows.</param>
    public static void HeroHasWeapon(bool isExplained)
    {
        int use = Said switch { TakeShoeKnife => UseShoeKnife, TakePistol => UsePistol, TakePistolToShoot => ShootNow, _ => 0 };
        if (use == 0)
            return;
        Teacher?.DismissDialogue(false);
        if (isExplained)
            Say(use);
    }

    /// <summary>The slide stays as it is. The lesson goes on once the player has taken its weapon.</summary>
    /// <param name="isPointing">The slide shows which weapon.</param>
    public static bool HoldsSlide(PlayerControl hero, bool isPointing)
    {
        if (Chapter != 1 || !(hero.Taught.TakesShoeKnife || Teacher is { displaying: true }))
            return false;
        bool hasPistol = hero.weaponType == WeaponType.Gun, hasShoeKnife = hero.weaponType == WeaponType.ShoeKnife;
        switch (Said)
        {
            case ShoeKnife or TakeShoeKnife:
                bool isFirst = Said == ShoeKnife;
                if (hasShoeKnife)
                    hero.FightLesson.EnableTrajectoryAfterShoeKinfeSelection(true);
                return hasShoeKnife || (isFirst && isPointing);
            case TakePistol or TakePistolToShoot:
                if (hasPistol)
                    hero.FightLesson.EnableTrajectoryAfterShoeKinfeSelection(true);
                return isPointing || hasPistol;
            case UseShoeKnife or Shoot or ShootNow:
                return isPointing || hasPistol || hasShoeKnife;
            default:
                return false;
        }
    }
}
