namespace Velbrand.Tests;

public sealed class DashTests
{
    /// <param name="x">Where he dashes to.</param>
    /// <param name="wall">Where a wall stands; 0 = none.</param>
    /// <param name="end">Where he comes to stand.</param>
    [Theory]
    [InlineData(35, 0, 35)]
    [InlineData(-20, 0, -20)]
    [InlineData(35, 20, 18)]
    public void He_slides_to_the_mark_or_to_the_first_wall(float x, float wall, float end)
    {
        using var stage = new LeapStage();
        PlayerControl hero = stage.Hero;
        if (wall != 0)
            LeapStage.Block(LeapStage.Start + new Vector2(wall, 10), new(2, 20));
        hero.StartDash(new(x, 0), LeapStage.Start + new Vector2(x, 0));

        stage.WaitFor(() => !hero.isDashing, longest: 0.5f);
        stage.WaitFor(() => hero.CanDrag);

        Assert.Equal(end, stage.Way.X, 1f);
        Assert.Equal(0, stage.Way.Y, 0.1f);
        Assert.Equal(x > 0, hero.IsFacingRight);
    }

    [Fact]
    public void A_dash_over_an_edge_ends_in_a_fall_and_a_landing()
    {
        using var stage = new LeapStage(20);
        PlayerControl hero = stage.Hero;
        LeapStage.Floor(LeapStage.Start + new Vector2(30, -40), 60);
        hero.StartDash(new(25, 0), LeapStage.Start + new Vector2(25, 0));

        stage.WaitFor(() => !hero.isDashing && hero.CanDrag);

        Assert.Equal(25, stage.Way.X, 1f);
        Assert.Equal(-40, stage.Way.Y, 0.1f);
    }
}
