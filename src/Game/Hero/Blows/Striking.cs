namespace Velbrand;

/// <summary>The hero strikes face to face, on the ground.</summary>
internal sealed class Striking(PlayerControl hero, EnemyPatrol enemy) : Stab(hero)
{
    private const float Reach = 3.5f, StepTime = 0.3f;

    public override EnemyPatrol Enemy => enemy;

    public override void Begin()
    {
        base.Begin();
        Play(Hero.HoldsShoeKnife ? "ShoeKnifeKick" : "KnifeGroundAttack");
        float side = enemy.IsFacingRight ? Reach : -Reach, own = enemy.Node.Place.X < Hero.Node.Place.X ? Reach : -Reach;
        // Without a floor on either side of the enemy, the hero stays on his own.
        if (!HasFloorBefore(side))
            side = HasFloorBefore(-side) ? -side : own;
        Carry(Hero.Node.Position with { X = enemy.Node.Place.X + side }, StepTime);
        Hero.IsFacingRight = side < 0;
        if (Hero.HoldsShoeKnife)
            PlayerControl.PlayBlow("sfx_knife_slice", 0.3f);
        else
        {
            PlayerControl.PlaySteadily("sfx_stealth_kill");
            PlayerControl.PlayBlow("sfx_knife_stab", 0.2f);
            PlayerControl.PlayBlow("sfx_knife_slice", 0.75f);
        }
        Hero.SpendBlade();
    }

    /// <summary>The hero does not step into a wall or over an edge to stand face to face.</summary>
    private bool HasFloorBefore(float side)
    {
        PhysicsSpace physics = Hero.World.Physics;
        Vector2 chest = enemy.Node.Place + new Vector2(0, 3), place = chest + new Vector2(side, 0);
        return !physics.Find(Probe.Line(chest, place), Layers.Ground, out _)
            && physics.Find(Probe.Line(place, place - new Vector2(0, 5)), Layers.Ground, out _);
    }
}
