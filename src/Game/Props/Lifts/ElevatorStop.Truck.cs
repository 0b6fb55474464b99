namespace Velbrand;

// The truck at the end of the first part of level 7. Whoever walks up to it gets in, and it takes him to the second part.
public sealed partial class ElevatorStop
{
    /// <summary>The hero cannot call it, choose where it goes or get off.</summary>
    private void BeTruck()
    {
        foreach (Clickable? icon in (Clickable?[])[openIcon, upIcon, downIcon])
            icon?.Node.Active = false;
        (openIcon, upIcon, downIcon, door) = (null, null, null, null);
    }

    /// <summary>The truck waits until nobody fights the hero. Once he is in it, nobody sees him any more.</summary>
    private void StartTruck()
    {
        if (player is not { isDead: false, IsPlayerInCombatMode: false, playerInsiderElevator: false } hero)
            return;
        HandleInteraction("open");
        // He may still be in the middle of a leap.
        if (hero.deed is not InLift ride)
            return;
        foreach (Node thing in EffectedObjects)
            thing.Get<Animator>()?.On = true;
        Sound.Play("sfx_engine_start", volume: 0.7f);
        ride.Run(LeaveByTruck());
    }

    /// <summary>Everything that the hero has goes with him to the second part of the level.</summary>
    private static IEnumerator<Wait> LeaveByTruck()
    {
        yield return 1.5f;
        // No clock and no arrows over the black screen.
        DialogueController.instance?.DisableHUD();
        Mission?.mainDriver?.FadeInDarkBg();
        yield return 0.5f;
        Mission?.LoadExtendedLevel();
    }

    /// <summary>The hero has died in it: the truck stands open for his next try.</summary>
    private void OpenTruck()
    {
        foreach (Node thing in EffectedObjects)
        {
            if (thing.Get<Animator>() is not { } animator)
                continue;
            animator.On = false;
            animator.PutBack();
        }
    }
}
