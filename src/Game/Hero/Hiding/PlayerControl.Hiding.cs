namespace Velbrand;

// What hiding spots and clips ask of the hero.
public sealed partial class PlayerControl
{
    internal const float UsualMeleeRange = 15;

    /// <summary>False while anybody fights the hero.</summary>
    public bool canPlayerHide => !inCombatMode;

    /// <summary>True from the first step in to the last one out, or until a leap out has begun.</summary>
    public bool IsPlayerHidden => deed is Hiding or LeapingOut { IsRising: true };

    /// <summary>The hero is on his way in or out.</summary>
    public bool movingInHide => deed is Hiding { IsMoving: true };

    public PlayerHider? playerHiderInstance => (deed as Hiding)?.Spot;

    public Vector3 playerHidingPosition => (deed as Hiding)?.Rest ?? default;

    public Vector3 hidePosition => (deed as Hiding)?.Goal ?? default;

    public Vector3 hideEndPosition => (deed as Hiding)?.Rest ?? default;

    public bool hideEndTriggered => deed is Hiding { Settles: true };

    public bool playerInHideAttack => deed is LeapingOut;

    public bool hideAttackAnimationPlaying => deed is LeapingOut { Strikes: true };

    public Vector3 hideAttackPosition => (deed as LeapingOut)?.Goal ?? default;

    /// <summary>Shorter while the hero hides.</summary>
    public float MeleeAttackRange => deed is Hiding { IsLeaving: false, Spot: var spot } ? spot.Reach : UsualMeleeRange;

    /// <summary>The clip of the way in or out has ended.</summary>
    public void HideCompleted() => (deed as Hiding)?.Arrive();

    /// <summary>The strike out of a hiding spot is over.</summary>
    public void HideAttackCompleted() => (deed as LeapingOut)?.Finish();
}
