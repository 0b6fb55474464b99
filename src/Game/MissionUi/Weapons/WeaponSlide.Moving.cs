namespace Velbrand;

// The slide comes out from under the weapon in the hero's hand, and goes back.
public sealed partial class WeaponSlide
{
    /// <summary>Seconds for each weapon on the slide.</summary>
    private const float Pace = 0.07f;

    private Area slideRT = null!;
    private Routine? slideMover;
    /// <summary>Left while the slide comes out, right while it goes back.</summary>
    private Direction direction;

    private float SlideX
    {
        get => slideRT.AnchoredPosition.X;
        set => slideRT.AnchoredPosition = slideRT.AnchoredPosition with { X = value };
    }

    /// <summary>The slide's place out of sight.</summary>
    private float ClosedX => slideRT.Width;

    /// <summary>The last weapon is beside the one in the hero's hand.</summary>
    private float OpenX => MathF.Abs(weaponSlots[activeSlots].AnchoredPosition.X) - weaponSlots[1].Width / 2;

    /// <summary>Fights keep the slide open.</summary>
    public void OpenSlideForCombat(bool status)
    {
        if (activeSlots > 0)
            Move(status);
    }

    /// <summary>Moves the slide out or back, unless a lesson or a fight holds it.</summary>
    public void MoveWeaponsSlide()
    {
        HandOutPistol();
        bool isHeld = Hero is { } hero && Lessons.HoldsSlide(hero, isPointing: weaponTutorialArrow is { IsShown: true });
        if (isHeld || activeSlots < 1 || Loadout.Count < 2)
            return;
        if (Lessons.GivesPistol)
        {
            if (Hero?.weaponType != WeaponType.Gun)
                Move(outwards: true);
        }
        else if (!IsHeroFighting)
            Move(outwards: !slide.Active || direction == Direction.Right);
    }

    /// <summary>Hides the slide at once.</summary>
    public void DisableWeaponSlide()
    {
        DisableTutorialArrow();
        slide.Active = false;
    }

    private void Close()
    {
        slideMover?.Stop();
        direction = Direction.None;
        SlideX = ClosedX;
        slide.Active = false;
    }

    /// <summary>A hidden slide stays as it is: its movement restarts when it is shown again.</summary>
    private void Move(bool outwards)
    {
        slideMover?.Stop();
        if (Node.IsShown)
            slideMover = StartRoutine(WeaponsSlideMover(outwards));
    }

    private IEnumerator<Wait> WeaponsSlideMover(bool outwards)
    {
        float target = outwards ? OpenX : ClosedX, duration = activeSlots * Pace;
        if (outwards)
            slide.Active = true;
        direction = outwards ? Direction.Left : Direction.Right;
        for (float elapsed = 0; elapsed <= duration;)
        {
            elapsed += World.Time.Delta;
            // Moves from its present place, so it slows down towards the end.
            SlideX = float.Lerp(SlideX, target, Maths.Share(elapsed / duration, World.Time.Delta));
            yield return Wait.Frame;
        }
        SlideX = target;
        direction = Direction.None;
        if (outwards)
            PointAtWeapon();
        else
            DisableWeaponSlide();
    }
}
