/*
 * Checks the TimeManager by running a World at 60 frames a second and comparing what the callbacks
 * wrote into calls. Play turns seconds into whole frames, and First, Second and Renewed add their
 * names, so that both order and number of calls can be read from the list. The world is made
 * before the timers are fetched, as fields are initialised from top to bottom. The tests on
 * absence set the server time by hand between telling the world that the game left and that it
 * came back.
 */
namespace Velbrand.Tests;

public sealed class TimeManagerTests : IDisposable
{
    private const float FrameTime = 1 / 60f;

    private readonly World world = new();
    private readonly TimeManager timers = GameManager.Instance.timeManager;
    private readonly List<string> calls = [];

    public void Dispose() => world.Dispose();

    private void Play(float seconds)
    {
        // Rounds to whole frames: 0.95 s gives 57, and 0.12 s gives 7, about 0.117 s, just past a
        // timer of 0.1 s.
        for (float frames = MathF.Round(seconds / FrameTime); frames > 0; frames--)
            world.Frame(FrameTime);
    }

    private void First() => calls.Add("first");

    private void Second() => calls.Add("second");

    private void Renewed()
    {
        calls.Add("renewed");
        timers.AddTimer(1, Renewed);
    }

    [Fact]
    public void A_timer_calls_once_and_never_too_early()
    {
        timers.AddTimer(1, First);

        Play(0.95f);
        Assert.Empty(calls);
        Play(2);
        Assert.Equal(["first"], calls);
    }

    [Fact]
    public void Timers_that_end_or_are_removed_in_a_pass_make_nobody_miss_his_turn()
    {
        // Removes both Second timers during the pass in which they fall due; the two First timers
        // behind them must still get their call.
        timers.AddTimer(0.1f, () => timers.RemoveTimer(Second));
        timers.AddTimer(0.1f, Second);
        timers.AddTimer(0.1f, Second);
        timers.AddTimer(0.1f, First);
        timers.AddTimer(0.1f, First);

        Play(0.12f);
        Assert.Equal(["first", "first"], calls);
    }

    [Fact]
    public void The_world_waits_until_nobody_needs_it_to_and_reports_that_once()
    {
        timers.OnPause += () => calls.Add($"pause {timers.IsPaused}");
        timers.OnResume += () => calls.Add($"resume {timers.IsPaused}");
        timers.AddTimer(0.5f, First);

        // A Resume without a Pause must report nothing and must not cancel a later pause.
        timers.Resume(this);
        timers.Pause(this);
        timers.Pause(this);
        // The list serves as a second owner, so the pause outlasts both calls of Resume by the
        // first.
        timers.Pause(calls);
        Play(3);
        timers.Resume(this);
        timers.Resume(this);
        Assert.True(timers.IsPaused);
        timers.Resume(calls);
        Assert.Equal(["pause True", "resume False"], calls);
        Play(0.7f);
        Assert.Equal("first", calls[^1]);
    }

    [Fact]
    public void An_owner_can_hold_and_drop_his_timers()
    {
        object guard = new(), door = new();
        timers.AddTimer(0.5f, First, guard);
        timers.AddTimer(0.5f, Second, door);

        timers.PauseTimerForGameObject(guard, true);
        Play(0.7f);
        Assert.Equal(["second"], calls);
        timers.PauseTimerForGameObject(guard, false);
        // The 0.7 s on hold did not count: 0.5 s were left, and 0.3 s do not use them up.
        Play(0.3f);
        Assert.Equal(["second"], calls);
        timers.RemoveAllTimers(guard);
        Play(1);
        Assert.Equal(["second"], calls);
    }

    [Fact]
    public void A_long_absence_ends_timers_once_even_one_that_renews_itself()
    {
        ServerTimer.Instance.ServerStartupTime = 1000;
        timers.AddTimer(1, Renewed);
        timers.AddTimer(15, First);

        world.Tell(Notice.WentToBackground);
        // Thirty seconds away outlast both timers. Renewed adds a new timer of 1 s during its
        // call, which must not be charged with the rest of the absence, or it would be called
        // again and again.
        ServerTimer.Instance.ServerStartupTime = 1030;
        world.Tell(Notice.CameBack);
        Play(FrameTime);
        Assert.Equal(["renewed", "first"], calls);
    }

    [Fact]
    public void A_clock_set_back_while_he_is_away_holds_no_timer()
    {
        ServerTimer.Instance.ServerStartupTime = 5000;
        timers.AddTimer(1, First);
        world.Tell(Notice.WentToBackground);
        // The time away now comes out as -4000 s; counted as it stands, it would hold First back
        // for over an hour.
        ServerTimer.Instance.ServerStartupTime = 1000;
        world.Tell(Notice.CameBack);
        Play(1.2f);
        Assert.Equal(["first"], calls);
    }

    [Fact]
    public void Time_away_from_a_paused_game_does_not_count()
    {
        ServerTimer.Instance.ServerStartupTime = 1000;
        timers.AddTimer(15, First);

        timers.Pause(this);
        world.Tell(Notice.WentToBackground);
        // These 30 s would end the timer of 15 s, but the pause began before the game left, so
        // just the 1 s after Resume counts.
        ServerTimer.Instance.ServerStartupTime = 1030;
        world.Tell(Notice.CameBack);
        timers.Resume(this);
        Play(1);
        Assert.Empty(calls);
    }

    [Fact]
    public void A_change_of_scene_drops_timers_and_keeps_the_pause()
    {
        Play(0.1f);
        timers.AddTimer(0.1f, First);
        timers.Pause(this);

        GameManager.Instance.sceneSwitcher.LoadLevelAsynchrounously(SceneNames.Mission, 1);
        Assert.True(timers.IsPaused);
        timers.Resume(this);
        Play(1);
        Assert.Empty(calls);
    }

    [Fact]
    public void A_countdown_shows_its_rest_and_hides_when_it_is_over()
    {
        var panel = new Node("countdown") { Active = false };
        Label label = new Node("text", panel).Add<Label>();
        timers.AddTimer(8, First, displayText: label);
        Assert.True(panel.Active);

        Play(0.5f + FrameTime);
        // 8 s less 31 frames leaves about 7.48 s, written as seconds and hundredths: 07:48.
        Assert.Matches("^07:[45]\\d$", label.Text);
        Play(8);
        Assert.False(panel.Active);
        // Above a minute the seconds run on and are not turned into minutes.
        Assert.Equal("104:25", Timer.Remaining(104.25f));
    }
}
