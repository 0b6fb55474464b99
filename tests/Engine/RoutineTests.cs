/*
 * Checks when routines and delayed calls run, and what ends them. After waits once and then writes
 * its word to log, so the log shows which routines went on and in what order. They belong to the
 * component they are started on and move on as the stage runs frames or lets time pass. A
 * routine's handle can itself be waited for, which ties the two together.
 */
namespace Velbrand.Engine.Tests;

public sealed class RoutineTests : IDisposable
{
    private readonly Stage stage = new();
    private readonly List<string> log = [];
    /// <summary>
    /// Fields are initialised in the order they are written, so the stage is there before this node
    /// is made.
    /// </summary>
    private readonly Recorder owner = new Node("owner").Add<Recorder>();

    public void Dispose() => stage.Dispose();

    private IEnumerator<Wait> After(Wait wait, string word)
    {
        yield return wait;
        log.Add(word);
    }

    private IEnumerator<Wait> AtOnce()
    {
        log.Add("at once");
        yield break;
    }

    [Fact]
    public void One_that_ends_before_its_first_wait_is_done_when_its_handle_arrives()
    {
        // A routine runs up to its first wait at once; here there is none, so the handle is
        // already done and waiting for it costs no frame.
        Routine routine = owner.StartRoutine(AtOnce());
        Assert.True(routine.IsDone);
        owner.StartRoutine(After(routine, "went on"));
        Assert.Equal(["at once", "went on"], log);
    }

    [Fact]
    public void A_routine_that_waits_for_another_goes_on_when_that_is_stopped()
    {
        Routine routine = owner.StartRoutine(After(10, "never"));
        owner.StartRoutine(After(routine, "went on"));
        // For the one that waits, being stopped counts as an end, though the stopped routine never
        // logs.
        routine.Stop();
        stage.Frames(1);
        Assert.Equal(["went on"], log);
    }

    [Fact]
    public void A_routine_that_waits_for_another_goes_on_in_the_frame_in_which_that_ends()
    {
        Routine routine = owner.StartRoutine(After(0.1f, "ended"));
        owner.StartRoutine(After(routine, "went on"));
        while (!routine.IsDone)
            stage.Frames(1);
        Assert.Equal(["ended", "went on"], log);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_called_routine_is_stopped_with_its_caller_unless_another_one_waits(bool isAwaited)
    {
        Routine called = owner.StartRoutine(After(0.1f, "called"));
        Routine caller = owner.StartRoutine(After(called, "never"));
        if (isAwaited)
            owner.StartRoutine(After(called, "went on"));
        // When the caller was the only one to wait for it, called stops as well and the log stays
        // empty.
        caller.Stop();
        stage.Pass(0.2f);
        Assert.Equal(isAwaited ? ["called", "went on"] : [], log);
    }

    [Fact]
    public void A_called_routine_ends_with_the_last_one_that_waits_for_it()
    {
        Routine called = owner.StartRoutine(After(0.1f, "never"));
        Routine[] callers = [owner.StartRoutine(After(called, "never")), owner.StartRoutine(After(called, "never"))];
        callers[0].Stop();
        Assert.False(called.IsDone);
        callers[1].Stop();
        Assert.True(called.IsDone);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(0.008f)]
    public void A_wait_of_nothing_still_costs_a_frame(float seconds)
    {
        // Neither wait goes on inside StartRoutine; the next frame is the earliest, and both are
        // over by then.
        owner.StartRoutine(After(seconds, "later"));
        Assert.Empty(log);
        stage.Frames(1);
        Assert.Equal(["later"], log);
    }

    [Fact]
    public void Switching_off_stops_nothing_hiding_ends_routines_but_no_call()
    {
        Recorder other = new Node("other").Add<Recorder>();
        owner.StartRoutine(After(0.1f, "routine"));
        owner.On = false;
        stage.Pass(0.2f);
        Assert.Equal(["routine"], log);

        Routine own = owner.StartRoutine(After(0.1f, "never"));
        other.StartRoutine(After(0.1f, "started elsewhere"));
        owner.Later(0.1f, Return);
        // Hiding ends the node's own routine at once, but the call booked with Later survives and
        // shows the node again. It comes after the routine of other, which is due at the same time
        // but was booked earlier.
        owner.Node.Active = false;
        Assert.True(own.IsDone);
        stage.Pass(0.2f);
        Assert.Equal(["routine", "started elsewhere", "back"], log);
        Assert.True(owner.Node.IsShown);
    }

    private void Return()
    {
        log.Add("back");
        owner.Node.Active = true;
    }

    [Fact]
    public void What_is_due_in_one_frame_runs_by_due_time_then_by_booking()
    {
        // The two frames end at 0.1 and 0.2, so everything here falls due in the second. The times
        // 0.11, 0.15 and 0.19 decide first; the five at 0.15 keep the order of their start.
        owner.StartRoutine(After(0.19f, "last"));
        for (int i = 0; i < 5; i++)
            owner.StartRoutine(After(0.15f, $"{i}"));
        owner.Later(0.11f, () => log.Add("first"));
        stage.Frames(2, 0.1f);
        Assert.Equal(["first", "0", "1", "2", "3", "4", "last"], log);
    }

    [Fact]
    public void Calls_are_cancelled_by_their_method_or_all_at_once()
    {
        owner.Later(0.1f, Return);
        owner.Later(0.2f, Return);
        owner.Later(0.1f, Other);
        Assert.True(owner.IsLater(Return));
        // Both bookings of Return go, the one of Other stays.
        owner.CancelLater(Return);
        Assert.False(owner.IsLater(Return));
        stage.Pass(0.3f);
        Assert.Equal(["other"], log);
        owner.Later(0.1f, Other);
        owner.Node.Destroy();
        stage.Pass(0.3f);
        Assert.Equal(["other"], log);
    }

    private void Other() => log.Add("other");

    [Fact]
    public void A_routine_may_stop_itself_and_start_again()
    {
        int rounds = 0;
        IEnumerator<Wait> Round()
        {
            rounds++;
            if (rounds < 3)
            {
                // Rounds 1 and 2 stop themselves here and start the next one. They still run on to
                // their wait, but not past it; otherwise "round 3", read from the shared counter,
                // would be logged three times.
                owner.StopAllRoutines();
                owner.StartRoutine(Round());
            }
            yield return 0.1f;
            log.Add($"round {rounds}");
        }
        owner.StartRoutine(Round());
        stage.Pass(0.3f);
        Assert.Equal(["round 3"], log);
    }
}
