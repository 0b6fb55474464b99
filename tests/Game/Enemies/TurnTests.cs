namespace Velbrand.Tests;

/// <summary>Whose turn it is in a fight, and what ends it.</summary>
public sealed class TurnTests
{
    [Theory]
    [InlineData(6)]
    [InlineData(20)]
    public void Who_dashes_lets_those_who_aim_fire_and_spends_one_turn(float way)
    {
        using var duel = new Duel(175, 200);
        duel.WaitForTurn();
        Assert.False(duel.WasShotAt);
        duel.Spy.Dash(-way);
        Assert.True(duel.WasShotAt);

        duel.WaitForTurn();
        duel.Game.Wait(3);
        Assert.True(duel.Hero.isPlayersTurn);
        Assert.InRange(duel.Hero.counter, 5, 8);
    }

    [Fact]
    public void Who_lies_rises_after_two_turns_which_a_leap_spends_at_its_pause_and_its_end()
    {
        using var duel = new Duel(175, 200, 140);
        duel.WaitForTurn();
        EnemyPatrol lying = duel.Guards[0];
        lying.FallDown(0, 0);
        duel.Game.Until(() => lying.falldownCompleted, 3, "sees him lie");
        duel.WaitForTurn();
        duel.Spy.Dash(-8);
        duel.WaitForTurn();
        Assert.True(lying.IsEnemyFallDown);
    }
}
