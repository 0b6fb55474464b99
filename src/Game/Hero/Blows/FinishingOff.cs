/*
 * Puts the hero beside a guard on the floor and drives the knife in. Begin turns the hero, picks
 * one of two clips with its sound and carries him into place, and Land deals the wound when the
 * clip reaches the hit. StabEnemy starts this blow for a stab index other than FromBehind, and
 * sets IsFromAir when the game is paused in mid-air.
 */
namespace Velbrand;

/// <summary>The hero finishes off a guard who lies on the floor.</summary>
internal sealed class FinishingOff(PlayerControl hero, EnemyPatrol enemy) : Blow(hero)
{
    private const float Beside = 2, BladeIn = 0.7f;

    public override EnemyPatrol Enemy => enemy;

    public bool IsFromAir { get; init; }

    public override bool IsStab => false;

    protected override bool HoldsTimers => false;

    public override void Begin()
    {
        base.Begin();
        if (IsFromAir)
            Hero.IsFacingRight = !enemy.IsFacingRight;
        else
            Hero.CheckAndFlip(enemy.Node.Place.X - Hero.Node.Place.X);
        bool slits = !IsFromAir && Hero.World.Random.Next(1, 10) <= 5;
        Play("StabAfterJump");
        Hero.Animator.Set("StabJump", slits ? 0 : 1);
        PlayerControl.PlayBlow(slits ? "sfx_knife_slice" : "sfx_knife_stab", BladeIn);
        // On the guard's floor, at the hero's own depth.
        var place = new Vector3(Hero.PlaceBeside(enemy, -Beside * Hero.Ahead), enemy.Node.Place.Y, Hero.Node.Position.Z);
        if (IsFromAir)
        {
            Carry(place, 0.5f);
            return;
        }
        // A hero on foot less than 1 from the guard's centre stays where he is, except beside an
        // Oslan guard, for whom he is always moved.
        if (enemy.enemyBehaviour.IsEnemyOslanType() || MathF.Abs(enemy.bounds.Centre.X - Hero.Node.Place.X) >= 1)
            Carry(place, 0.1f);
        PlayerControl.Report("knife_usage");
        PlayerControl.PlaySteadily("sfx_stealth_kill");
    }

    /// <summary>The blade goes in.</summary>
    public override void Land()
    {
        // Once this is set, IsAboutToStab stops counting the guard as waiting for the knife.
        HasLanded = true;
        enemy.EnemyStabbed(Hero.WoundWith(Constants.KNIFE, Hero.GetStabAttackDamage(), HitBy.Blade, DeathClip.Stab));
        Hero.HandlePlayersTurnCompletion();
    }
}
