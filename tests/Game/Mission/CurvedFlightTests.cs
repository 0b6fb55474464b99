/*
 * Checks the curve on which collected things fly, first its bending point alone and then a whole
 * flight in steps of 0.02 seconds. The flight test builds a small group of nodes by hand and calls
 * the steps of MoveObjectController itself, after AnimateInit has given it the target.
 */
namespace Velbrand.Tests;

public sealed class CurvedFlightTests : IDisposable
{
    private readonly PlayerStage stage = new();

    public void Dispose() => stage.Dispose();

    [Theory]
    [InlineData(2, 2, 6, 4, 5, 3)]
    [InlineData(2, 2, 8, 4, 6.5f, 3)]
    [InlineData(2, 2, 2.5f, 2.8f, 2.25f, 2.4f)]
    [InlineData(-2, 2, 2, 4, 1, 3)]
    [InlineData(0, 2, 8, 4, 4, 3)]
    public void The_way_bends_along_its_longer_side(float x, float y, float toX, float toY, float bendX, float bendY)
    {
        // From (2, 2) to (8, 4) the bend lies at three quarters of the width and half the height:
        // 2 + 0.75 * 6 = 6.5, and 3. The steep row and the one starting at x = 0 expect the plain
        // middle.
        BezierCurve curve = new Node("curve") { LocalPosition = new(x, y, 0) }.Add<BezierCurve>();
        curve.checkAndCreatemotionforCurve(new(toX, toY, 0));
        Assert.Equal(bendX, curve.bendingPoint.X, 0.001f);
        Assert.Equal(bendY, curve.bendingPoint.Y, 0.001f);
    }

    [Fact]
    public void Things_fly_in_a_bow_and_all_is_gone_afterwards()
    {
        Node group = new("group"), target = new("target") { Position = new(10, 5, 0) }, thing = new("thing", group);
        thing.Add<BezierCurve>();
        MoveObjectController controller = new Node("controller", group).Add<MoveObjectController>();
        controller.objects = [thing.Add<MoveObjectOnBezierCurve>()];
        controller.AnimateInit(target, ObjectAnimType.SafeIntel, false);
        controller.moveObject1();
        controller.moveObject4();

        float furthest = 0, highest = 0;
        // 45 frames make 0.9 seconds. The peaks are gathered on the way, since the end position
        // alone would not show the bow.
        for (int i = 0; i < 45; i++)
        {
            stage.World.Frame(0.02f);
            (furthest, highest) = (MathF.Max(furthest, thing.Position.X), MathF.Max(highest, thing.Position.Y));
        }
        // The thing swings out to more than twice the target's x of 10 but stays below 6, while
        // the target itself rises from 5 to above 10.
        Assert.True(furthest > 20);
        Assert.True(highest < 6, $"{highest}");
        Assert.True(target.Position.Y > 10);
        // Another 0.3 seconds, 1.2 in all, and the whole group has to be gone.
        for (int i = 0; i < 15; i++)
            stage.World.Frame(0.02f);
        Assert.True(group.Gone);
    }
}
