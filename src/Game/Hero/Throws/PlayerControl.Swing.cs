/*
 * Marks the loose thing in reach of the umbrella and keeps it in swingableObj, which
 * CheckForSwingableObjects renews. SwingObjectAtEnemy sends the hero beside that thing and starts
 * SwingObect, which reads swingableObj again after its delay and launches what it then holds, or
 * nothing if it is null.
 */
namespace Velbrand;

// With the umbrella the hero hooks loose things and hurls them at a guard.
public sealed partial class PlayerControl
{
    private const float SwingReach = 5, Beside = 2.5f, SwingTime = 1.4f;

    /// <summary>Every frame: marks the things that are near enough.</summary>
    public void CheckForSwingableObjects()
    {
        if (weaponType != WeaponType.UmbrellaGun)
        {
            swingableObj?.Highlighted = false;
            return;
        }
        // In the air or in hiding the last thing found stays chosen and marked.
        if (!isGrounded || IsPlayerHidden)
            return;
        Vector2 middle = Node.Place + new Vector2(playerCenterOffset.X, playerCenterOffset.Y);
        Swingable? found = World.Physics.Find(Probe.Circle(middle, SwingReach), maskSwingable, out Hit hit) ? hit.Node.Get<Swingable>() : null;
        if (found != swingableObj)
            swingableObj?.Highlighted = false;
        swingableObj = found;
        canSwingObject = found is not null;
        found?.Highlighted = true;
    }

    public void SwingObjectAtEnemy(EnemyPatrol enemy)
    {
        if (swingableObj is not { } thing || !CanShoot
            || enemy.isStabButtonEnabled() || enemy.IsEnemyFallDown || enemy.meleeAttackMode || enemy.clickedOnStabButton || enemy.IsEnemyDisabled())
            return;
        TargtedEnemy = enemy.Node;
        animator.Fire("UmbrellaSwing");
        // A thing at 10 and a guard to the hero's right put him at 7.5, so that he hurls it away
        // from himself.
        float x = thing.Node.Place.X + (enemy.Node.Place.X >= Node.Place.X ? -Beside : Beside);
        GoToPosition(Node.Position with { X = x }, FaceTarget, 0.5f);
        // The 1.4 seconds run from the start of the walk, which takes 0.5 of them; FaceTarget
        // comes after the walk, and the launch reads the way the hero then faces.
        StartRoutine(SwingObect(SwingTime, enemy));
    }

    public void FaceTarget()
    {
        if (TargtedEnemy is { } target)
            CheckAndFlip(target.Place.X - Node.Place.X);
    }

    public IEnumerator<Wait> SwingObect(float delay, EnemyPatrol enemy)
    {
        yield return delay;
        swingableObj?.Launch(enemy, 100, IsFacingRight ? -1000 : 1000);
    }
}
