namespace Velbrand;

/// <summary>Out of a hold he swings himself up at somebody who stands at the ledge, and who has to make room.</summary>
/// <param name="ledge">Its height.</param>
internal sealed class SwingingUp(PlayerControl hero, EnemyPatrol enemy, float ledge) : Deed(hero)
{
    private const float StepTime = 0.2f, Room = 2;

    public override void Begin()
    {
        Hero.isEnemyStabbed = true;
        Hero.rigidBody.GravityScale = 0;
        Play(Hero.HoldsShoeKnife ? "HangToClimbUpWithShoe" : "HangToClimbUpAndStab");
        Hero.SpendBlade();
        PlayerControl.PlayBlow("sfx_stealth_kill");
        Vector3 goal = enemy.Node.Position with { Z = Hero.Node.Position.Z };
        enemy.Node.MoveTo(enemy.Node.Position + new Vector3(Room * Hero.Ahead, 0, 0), StepTime);
        Carry(Hero.Node.Position with { Y = ledge }, StepTime, () => Carry(goal, StepTime));
    }

    /// <summary>The blow has landed.</summary>
    public void Finish() => Done();

    protected override void End(bool isCutOff)
    {
        Hero.rigidBody.GravityScale = PlayerControl.Weight;
        if (Hero.isEnemyStabbed)
            Hero.GiveUpAttack();
    }
}
