namespace Velbrand;

/// <summary>With the umbrella the hero hooks loose things and hurls them at a guard.</summary>
internal sealed class Swinging(PlayerControl hero)
{
    private const float Reach = 5, HandHeight = 2.5f, Beside = 2.5f, SwingTime = 1.4f;

    private Swingable? thing;

    /// <summary>A hero who has leapt away from the thing shoots.</summary>
    public bool CanSwing => thing is not null && hero.isGrounded;

    /// <summary>Every frame: marks the thing that is near enough.</summary>
    public void CheckForSwingableObjects()
    {
        if (hero.weaponType != WeaponType.UmbrellaGun)
        {
            thing?.Highlighted = false;
            return;
        }
        if (!hero.isGrounded || hero.IsPlayerHidden)
            return;
        Vector2 hand = hero.Node.Place + new Vector2(0, HandHeight);
        Swingable? found = hero.World.Physics.Find(Probe.Circle(hand, Reach), Layers.Swingable, out Hit hit) ? hit.Node.Get<Swingable>() : null;
        if (found != thing)
            thing?.Highlighted = false;
        thing = found;
        found?.Highlighted = true;
    }

    public void SwingObjectAtEnemy(EnemyPatrol guard)
    {
        if (thing is not { } hooked || !hero.CanShoot
            || guard.isStabButtonEnabled() || guard.IsEnemyFallDown || guard.meleeAttackMode || guard.IsEnemyDisabled())
            return;
        hero.TargtedEnemy = guard.Node;
        hero.Animator.Fire("UmbrellaSwing");
        float x = hooked.Node.Place.X + (guard.Node.Place.X >= hero.Node.Place.X ? -Beside : Beside);
        hero.GoToPosition(hero.Node.Position with { X = x }, FaceTarget, 0.5f);
        hero.StartRoutine(SwingObect(guard));
    }

    private void FaceTarget()
    {
        if (hero.TargtedEnemy is { } target)
            hero.CheckAndFlip(target.Place.X - hero.Node.Place.X);
    }

    private IEnumerator<Wait> SwingObect(EnemyPatrol guard)
    {
        yield return SwingTime;
        if (!hero.isDead)
            thing?.Launch(guard, 100, hero.IsFacingRight ? -1000 : 1000);
    }
}
