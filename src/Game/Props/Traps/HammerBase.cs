/*
 * Kills a living hero who begins to touch this floor while the linked trap is moving down, and
 * shows the blood marks. It then hands itself to LevelManager, and its Undo hides the marks again.
 */
namespace Velbrand;

/// <summary>The floor under a hammer. It keeps the traces of its victims.</summary>
public sealed class HammerBase : Component, IRemembered
{
    private const float Narrow = 5, Margin = 2.2f;

    public Node? bloodDrip, bloodBase;
    public HammerTrap? trap;

    private Box baseBounds;

    public override void Created() => baseBounds = Node.Get<BoxCollider>()?.Bounds ?? default;

    public override void FirstFrame() => ShowBlood(false);

    public override void TouchBegan(in Contact contact)
    {
        if (trap is not { movingDown: true } || contact.Hero() is not { isDead: false } hero)
            return;
        if (baseBounds.Size.X > Narrow)
        {
            // Keeps the marks 2.2 inside both edges: on a base from 0 to 10, a hero at 9 leaves
            // them at 7.8. The width check above keeps the limits in order, since Math.Clamp
            // throws when the lower exceeds the upper.
            float x = Math.Clamp(hero.bounds.Centre.X, baseBounds.Min.X + Margin, baseBounds.Max.X - Margin);
            MoveTo(bloodDrip, x);
            MoveTo(bloodBase, x);
        }
        ShowBlood(true);
        hero.MovingPlatformDeathCrush(false);
        LevelManager.Instance?.NoteForRevive(this);
    }

    void IRemembered.Undo() => ResetAfterCheckPoint();

    public void ResetAfterCheckPoint() => ShowBlood(false);

    private static void MoveTo(Node? mark, float x) => mark?.Position = mark.Position with { X = x };

    private void ShowBlood(bool isShown)
    {
        bloodDrip?.Active = isShown;
        bloodBase?.Active = isShown;
    }
}
