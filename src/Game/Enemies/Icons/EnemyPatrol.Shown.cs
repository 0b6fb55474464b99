/*
 * Lets other classes read the icons, bars and arrows that the guard's GuardSigns component holds.
 * The properties keep no copy, so once CreateButtons has put a live icon into Signs, the next read
 * returns that one.
 */
namespace Velbrand;

// What shows over a guard, readable by other classes.
public sealed partial class EnemyPatrol
{
    /// <summary>
    /// The first read takes the component from the node, or adds one if there is none, and keeps
    /// it. Its fields may be null, so callers have to check.
    /// </summary>
    internal GuardSigns Signs => field ??= Node.Get<GuardSigns>() ?? Node.Add<GuardSigns>();

    public Clickable? stabButton => Signs.stabButton;

    public Clickable? shootButton => Signs.shootButton;

    public Clickable? knifeButton => Signs.knifeButton;

    public Clickable? shoeKnifeButton => Signs.shoeKnifeButton;

    public Clickable? poisonDartButton => Signs.poisonDartButton;

    public Clickable? handActionButton => Signs.handActionButton;

    public Clickable? kickActionButton => Signs.kickActionButton;

    public PictureRenderer? VisionScopeSprite => Signs.VisionScopeSprite;

    public Node? HealthPointsBg => Signs.HealthPointsBg;

    public PictureRenderer? HealthProgressBar => Signs.HealthProgressBar;

    public Node? damageTakenBar => Signs.damageTakenBar;

    public Node? TurnIndicator => Signs.TurnIndicator;

    public Node? TutorialArrow => Signs.TutorialArrow;

    public Node? DartTimer => Signs.DartTimer;

    public Node? dartFillBar => Signs.dartFillBar;

    public Node? CriticalHit => Signs.CriticalHit;

    public Node? indicatorArrow => Signs.indicatorArrow;
}
