/*
 * Builds a wall and a crate with a gap of 1.8 or 2 between them, brings the hero over the gap by
 * walking or leaping, and checks that he ends on top of the crate and can still leave it.
 */
namespace Velbrand.Tests;

/// <summary>A crate that was pushed not quite up to a wall.</summary>
public sealed class TightGapTests
{
    /// <summary>
    /// Wall is the X of the wall's right face: its block is centred at -21 and 2 wide.
    /// </summary>
    private const float Wall = -20, Crate = 6;

    /// <param name="gap">From the wall to the crate. The hero is 2 wide.</param>
    [Theory]
    [InlineData(1.8f, false)]
    [InlineData(2, false)]
    [InlineData(1.8f, true)]
    [InlineData(2, true)]
    public void He_does_not_stay_stuck_in_it(float gap, bool leaps)
    {
        using var stage = new FieldStage();
        FieldStage.Block(FieldStage.Site + new Vector2(Wall - 1, 15), new(2, 30));
        FieldStage.Block(FieldStage.Site + new Vector2(Wall + gap + Crate / 2, Crate / 2), new(Crate, Crate));
        if (leaps)
        {
            // With a gap of 1.8 the crate reaches from -18.2 to -12.2, and he starts on the ground
            // at -6.2.
            stage.Put(FieldStage.Site + new Vector2(Wall + gap + 2 * Crate, 0));
            stage.Aim(new(-20, 62));
            stage.LiftFinger();
            stage.Wait(3);
        }
        else
        {
            stage.Put(FieldStage.Site + new Vector2(Wall + gap + 3, Crate));
            stage.PushStick(JoyStickDirection.Left, 0.5f);
            stage.Wait(1);
        }
        // Way.Y counts from the ground, not from his start, so 6 means the top of the crate.
        Assert.Equal((true, Crate), (stage.Hero.CanDrag, MathF.Round(stage.Way.Y, 1)));
        stage.PushStick(JoyStickDirection.Right, 1);
        Assert.Equal(0, stage.Way.Y, 0.1f);
    }
}
