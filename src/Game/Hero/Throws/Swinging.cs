namespace Velbrand;

/// <summary>With the umbrella the hero hooks loose things and hurls them at a guard.</summary>
internal sealed class Swinging(PlayerControl hero)
{
    private const float Reach = 5, HandHeight = 2.5f;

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
        hero.Do(new Hurling(hero, hooked, guard));
    }
}
