namespace Velbrand;

/// <summary>Everything that shows over and around a guard, from his template: bars, icons to tap, arrows, his cone.</summary>
public sealed class GuardSigns : Component
{
    public Clickable? stabButton, shootButton, knifeButton, shoeKnifeButton, poisonDartButton, handActionButton, kickActionButton;
    public PictureRenderer? VisionScopeSprite;
    public Node? HealthPointsBg;
    public PictureRenderer? HealthProgressBar;
    /// <summary>Shows the health that the guard has just lost.</summary>
    public Node? damageTakenBar;
    public Node? TurnIndicator;
    public Node? TutorialArrow;
    public Node? DartTimer, dartFillBar;
    public Node? CriticalHit;
    /// <summary>The arrow at the edge of the screen that points at the guard.</summary>
    public Node? indicatorArrow;
}
