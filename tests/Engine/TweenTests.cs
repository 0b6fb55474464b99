/*
 * Runs tweens on one node through simulated time and checks where the values land and which
 * callbacks are heard, in what order. A test starts its tweens, lets stage.Pass move the world on
 * by some seconds, then compares the node and the log that the callbacks write to. The expected
 * numbers follow from adding up the passed seconds and setting them against durations and delays.
 * xUnit makes a new instance for each case, so stage, node and log start fresh, and Dispose ends
 * the stage.
 */
namespace Velbrand.Engine.Tests;

public sealed class TweenTests : IDisposable
{
    /// <summary>
    /// Field initialisers run in textual order, so the stage exists before the node, which is
    /// handed no world and yet is moved by this stage.
    /// </summary>
    private readonly Stage stage = new();
    private readonly Node node = new("thing");
    private readonly List<string> log = [];

    public void Dispose() => stage.Dispose();

    [Theory]
    [InlineData(0.02f)]
    [InlineData(0.07f)]
    public void Arrives_exactly_though_its_object_is_hidden(float frame)
    {
        var target = new Vector3(12.3f, -4.56f, 7.89f);
        node.MoveTo(target, 0.5f).Then(() => log.Add("arrived"));
        node.Active = false;
        stage.Pass(0.4f, frame);
        // 0.4 of 0.5 seconds are over, so nothing has arrived. The next 0.2 go past the end, and
        // the position is then compared without tolerance: stopping a rounding error short of the
        // target would fail.
        Assert.Empty(log);
        Assert.NotEqual(target, node.Position);
        stage.Pass(0.2f, frame);
        Assert.Equal(target, node.Position);
        Assert.Equal(["arrived"], log);
    }

    [Fact]
    public void What_destroys_the_object_silences_all_its_other_tweens()
    {
        node.ScaleTo(Vector3.Zero, 0.1f).Then(() =>
        {
            log.Add("first");
            node.Destroy();
        });
        // Ends at the same time as the scaling above, whose callback destroys the node first. So
        // it must stay silent even within that frame, and the blend, due at 0.3, later on.
        node.MoveTo(Vector3.One, 0.1f).Then(() => log.Add("second"));
        node.Blend(0, 1, 0.3f, static _ => { }).Then(() => log.Add("third"));
        stage.Pass(0.5f);
        Assert.Equal(["first"], log);
    }

    [Fact]
    public void A_destroyed_tween_never_arrives_nor_does_its_chain()
    {
        Tween tween = node.MoveTo(new Vector2(10, 0), 1).Then(() => log.Add("arrived"))
            .Then(node.MoveTo(new Vector2(20, 0), 1).Then(() => log.Add("chain")));
        stage.Pass(0.5f);
        // Destroyed halfway through the first move. The 2 seconds that follow would be enough for
        // the rest of it and for the chained one.
        tween.Destroy();
        Vector2 place = node.Place;
        stage.Pass(2);
        Assert.Equal(place, node.Place);
        Assert.Empty(log);
    }

    [Fact]
    public void Starts_from_where_the_value_is_after_the_delay()
    {
        node.MoveTo(new Vector2(10, 0), 1).After(0.5f).Ease(Ease.Linear).OnBegin(() => log.Add($"from {node.Place.X}"));
        // Set during the delay and replaced before it ends, so a start read too early would show
        // up as "from -90" or "from 10" less than nothing in the log.
        node.Place = new(-90, 0);
        stage.Pass(0.4f);
        node.Place = new(0, 0);
        stage.Pass(0.6f);
        Assert.Equal(["from 0"], log);
        // One second has passed, 0.5 of it delay, so half of the linear way from 0 to 10 is done.
        Assert.Equal(5, node.Place.X, 0.25f);
    }

    [Fact]
    public void A_chain_pauses_between_its_parts_and_loses_no_time()
    {
        node.MoveTo(new Vector2(10, 0), 0.3f).Then(() => log.Add("there"))
            .Then(node.MoveTo(new Vector2(0, 0), 0.3f).After(0.2f).OnBegin(() => log.Add("back")).Then(() => log.Add("home")));
        // The first part ends at 0.3, the pause at 0.5, the second part at 0.8. The looks are at
        // 0.4, 0.7 and 0.82, so the joints together may lose hardly more than one short frame.
        stage.Pass(0.4f);
        Assert.Equal((10, "there"), (node.Place.X, string.Join(" ", log)));
        stage.Pass(0.3f);
        Assert.Equal("there back", string.Join(" ", log));
        stage.Pass(0.12f);
        Assert.Equal((0, "there back home"), (node.Place.X, string.Join(" ", log)));
    }

    [Fact]
    public void Repeats_from_its_start_until_it_is_destroyed()
    {
        Tween pulse = node.ScaleTo(new(3, 3, 1), 0.2f).Ease(Ease.Linear).Repeat().Then(() => log.Add("turn"));
        stage.Pass(0.9f);
        // 0.9 seconds hold four whole turns of 0.2 and half of a fifth, which puts the scale
        // midway between 1 and 3.
        Assert.Equal(4, log.Count);
        Assert.Equal(2, node.Scale.X, 0.25f);
        pulse.Destroy();
        stage.Pass(1);
        Assert.Equal(4, log.Count);
    }

    [Fact]
    public void Stands_still_while_paused_and_while_time_does()
    {
        Tween tween = node.MoveTo(new Vector2(10, 0), 1).Ease(Ease.Linear);
        stage.Pass(0.5f);
        float half = node.Place.X;
        tween.Pause();
        stage.Pass(1);
        Assert.Equal(half, node.Place.X);
        tween.Resume();
        stage.World.Time.Scale = 0;
        stage.Pass(1);
        Assert.Equal(half, node.Place.X);
        stage.World.Time.Scale = 1;
        // Half a second was left when the tween was paused. 0.44 brings it to 0.94, not yet done,
        // and 0.08 more to 1.02.
        stage.Pass(0.44f);
        Assert.False(tween.IsDone);
        stage.Pass(0.08f);
        Assert.True(tween.IsDone);
    }

    [Fact]
    public void The_later_made_writes_last_and_arrives_last()
    {
        node.MoveTo(new Vector2(10, 0), 0.1f).Then(() => log.Add("old"));
        node.MoveTo(new Vector2(20, 0), 0.1f).Then(() => log.Add("new"));
        stage.Pass(0.2f);
        Assert.Equal(20, node.Place.X);
        Assert.Equal(["old", "new"], log);
    }

    [Theory]
    [InlineData(350, 10, 0)]
    [InlineData(10, -90, -40)]
    [InlineData(0, 90, 45)]
    public void Turns_the_short_way(float from, float to, float half)
    {
        node.LocalRotation = new(0, 0, from);
        node.TurnTo(new(0, 0, to), 1);
        stage.Pass(0.5f);
        // The remainder folds the difference into -180 to 180, so 359 and -1 count as the same
        // angle. From 350 to 10 the short way is 20 degrees through 360, with its middle at 0; the
        // long way would be at 180.
        Assert.Equal(0, MathF.IEEERemainder(node.Angle - half, 360), 5f);
        stage.Pass(0.6f);
        Assert.Equal(to, node.Angle);
    }

    [Theory]
    [InlineData(Ease.Sine)]
    [InlineData(Ease.SineIn)]
    [InlineData(Ease.SineOut)]
    [InlineData(Ease.Bounce)]
    [InlineData(Ease.Linear)]
    public void Every_ease_leads_from_the_start_to_the_end_without_a_jump(Ease ease)
    {
        float last = 0;
        for (int i = 0; i <= 1000; i++)
        {
            float part = ease.At(i / 1000f);
            // A thousandth of the time may change the value by a hundredth at most, up or down, so
            // an ease may turn back but not leap. The first round compares with 0 and so checks
            // the start too.
            Assert.InRange(part - last, -0.01f, 0.01f);
            last = part;
        }
        Assert.Equal(0, ease.At(0), 0.00001f);
        Assert.Equal(1, last, 0.00001f);
    }

    [Fact]
    public void A_path_goes_through_its_points()
    {
        Vector3[] points = [new(0, 0, 0), new(10, 10, 0), new(20, 0, 5)];
        node.MoveAlong(points, 1).Ease(Ease.Linear);
        stage.Frames(1);
        stage.Pass(0.5f);
        // The two legs are about 14.1 and 15 long, so half the time leads close to the middle
        // point but not exactly onto it.
        Assert.Equal(0, Vector3.Distance(points[1], node.Position), 0.5f);
        stage.Pass(0.6f);
        Assert.Equal(points[2], node.Position);
    }

    [Fact]
    public void Runs_without_garbage()
    {
        for (int i = 0; i < 100; i++)
            node.MoveTo(new Vector3(i, 0, 0), 1).Repeat();
        // Lets all the tweens begin and repeat once before the measurement, so what their start
        // allocates is not counted.
        stage.Pass(1.5f);
        Assert.Equal(0, Garbage.Of(() =>
        {
            for (int i = 0; i < 100; i++)
                stage.World.Tweens.Run();
        }));
    }
}
