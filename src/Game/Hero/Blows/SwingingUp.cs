namespace Velbrand;

/// <summary>From a hold the hero swings himself up at a guard who stands at the ledge and has to make room.</summary>
/// <param name="top">Where the hero would stand if he climbed up.</param>
internal sealed class SwingingUp(PlayerControl hero, EnemyPatrol enemy, Vector3 top) : Stab(hero)
{
    private const float StepTime = 0.2f, Room = 2;

    public override EnemyPatrol Enemy => enemy;

    public override void Begin()
    {
        base.Begin();
        Hero.rigidBody.GravityScale = 0;
        Play(Hero.HoldsShoeKnife ? "HangToClimbUpWithShoe" : "HangToClimbUpAndStab");
        Hero.SpendBlade();
        PlayerControl.PlayBlow("sfx_stealth_kill");
        PlayerControl.PlayBlow("sfx_knife_slice", 0.2f);
        Vector3 there = enemy.Node.Position;
        // A guard may stand at the very edge, from which the hero would slip.
        float x = Hero.IsFacingRight ? MathF.Max(there.X, top.X) : MathF.Min(there.X, top.X);
        var goal = new Vector3(x, there.Y, Hero.Node.Position.Z);
        enemy.Node.MoveTo(there with { X = x + Room * Hero.Ahead }, StepTime);
        Carry(Hero.Node.Position with { Y = top.Y }, StepTime, () => Carry(goal, StepTime));
    }

    /// <summary>Nobody reacts to a hero who is still on his way up: the guard would stay on his feet, and kick him back over the edge.</summary>
    protected override void Hurt(EnemyPatrol victim)
    {
        base.Hurt(victim);
        victim.ThrowDown(Hero.WoundWith(Constants.KNIFE, 0, HitBy.Blade));
    }

    protected override void StrikeBoss(EnemyPatrol boss)
    {
        EnemyController? director = LevelManager.Instance?.enemyController;
        director?.CheckAndAlertAllEnemiesInTheFloor(boss);
        if (Hero.StrikesWithBlade)
            boss.KickEnemyWithShoeKnife(Hero.WoundWithShoe(HitBy.Blade));
        else
            boss.PunchPlayer(damagePlayer: true, "StabAttackJump");
        director?.UpdateEnemiesTurn();
        director?.ShootBulletAfterStabAction();
        base.StrikeBoss(boss);
    }

    protected override void End(bool isCutOff)
    {
        base.End(isCutOff);
        Hero.rigidBody.GravityScale = PlayerControl.UsualGravity;
    }
}
