/*
 * Moves an animator through its states and clips. Step first notices a new showing, then takes a
 * pending trigger or a changed bool, then lets Advance run the clip, raise its events and go on to
 * the next state. Enter, Start and Begin build on each other: Enter also reports the state that
 * was left, Start settles the state and its floats, Begin sets the clock to 0 for a clip. Event
 * handlers may start another clip in the middle of Advance, which notices it by Beginnings.
 */
namespace Velbrand.Engine;

// The state machine. Playing allocates nothing.
public sealed partial class Animator
{
    private const float Nearly = 0.0001f;

    /// <summary>
    /// leftByHiding waits for the next Step, because NoticeShowing also runs inside getters such as
    /// State, where no handler should be called.
    /// </summary>
    private AnimationState? state, leftByHiding;
    private AnimationClip clip = null!;
    private ObjectPlayer? objects;
    private string? then;
    private int nextEvent, showing = -1;
    /// <summary>
    /// The floats by which clips are picked: copied from values when a state starts, and at each
    /// step for the live ones.
    /// </summary>
    private float[] taken = [];

    /// <summary>Seconds since the clip began, or since its last turn.</summary>
    internal float Time { get; private set; }

    internal AnimationClip Clip => clip;

    /// <summary>Counts how often a clip has begun.</summary>
    internal int Beginnings { get; private set; }

    /// <summary>The last start that followed a hidden object: it does not blend from the pose before.</summary>
    internal int FreshBeginning { get; private set; }

    /// <summary>The figure that it moves.</summary>
    internal FigureRenderer? Figure { get; set; }

    internal bool IsListed { get; set; }

    private bool Runs => IsRunning && !IsLeaving && !Node.IsLeaving && Speed > 0;

    private void Load(AnimationController controller)
    {
        values = new float[controller.Live.Length];
        taken = new float[controller.Live.Length];
        pending.Clear();
        state = null;
        // Lets the next NoticeShowing on a shown node start the home state.
        showing = -1;
    }

    /// <summary>Hiding has ended everything, however short it was.</summary>
    private void NoticeShowing()
    {
        if (Controller is null || showing == Node.Showings || !Node.IsShown)
            return;
        showing = Node.Showings;
        pending.Clear();
        objects?.PutBack();
        // Hidden twice before a step, it still reports the state that was left first.
        leftByHiding ??= state;
        Start(Controller.Home);
        FreshBeginning = Beginnings;
    }

    /// <summary>Lets game time pass: transitions, then the clip with its events, then the pose.</summary>
    internal void Step(float seconds)
    {
        if (Controller is null || !Runs)
            return;
        NoticeShowing();
        if (leftByHiding is { } left)
        {
            // Cleared before the call, so that a handler that throws does not get the same state
            // again at the next step.
            leftByHiding = null;
            LeftState?.Invoke(left.Name);
        }
        TakeTransition(Controller);
        Advance(Controller, seconds * Speed);
        Figure?.Advance(seconds, seconds * Speed);
    }

    /// <summary>
    /// A trigger goes before a changed bool. A bool that goes off ends only a state that belongs to
    /// a bool: if "jump" was fired and "run" goes off meanwhile, jump plays on.
    /// </summary>
    private void TakeTransition(AnimationController controller)
    {
        if (pending.Count > 0)
        {
            AnimationState last = pending[^1];
            // Emptied before Enter, so that a trigger fired by a LeftState handler waits for the
            // next step.
            pending.Clear();
            if (!state!.IsHeld || state != last)
                Enter(last);
        }
        else if (boolChanged && Home != state && (Home != controller.Home || IsOfBool(state!)))
            Enter(controller.Home);
        boolChanged = false;
        if (state!.IsLive)
        {
            Take(state);
            // If live floats now pick another clip, it begins at 0 within the same state, without
            // LeftState.
            ClipChoice choice = state.What.Pick(taken);
            if (choice.Clip != clip)
                Begin(choice);
        }
    }

    /// <summary>
    /// Events come before the turn, so one at the very end is still raised. In a loop of 0.5
    /// seconds at 0.4, a step of 0.2 gives 0.6: the events left are raised, then it goes on at 0.1
    /// with the first event. A clip with a turn of 0 leaves the loop at once, or it would turn
    /// forever.
    /// </summary>
    private void Advance(AnimationController controller, float seconds)
    {
        float now = Time + seconds;
        while (true)
        {
            if (nextEvent < clip.Events.Length && clip.Events[nextEvent].At <= now + Nearly)
            {
                ClipEvent due = clip.Events[nextEvent++];
                int beginning = Beginnings;
                // Handlers see the pose of their moment; who stops the animator keeps it, and later events wait.
                Time = due.At;
                ShowMoment();
                AnimationCalls.Raise(due, this);
                // After a new beginning, now belongs to the old clip, so the rest of the step is
                // dropped.
                if (Beginnings != beginning || !Runs)
                    return;
            }
            else if (now < clip.Turn || clip.Turn == 0)
                break;
            else if (clip.Loops)
            {
                (now, nextEvent) = (now - clip.Turn, 0);
                objects?.BeginTurn();
            }
            else if (then == AnimationController.Stay)
            {
                // nextEvent stays past the last event, so waiting at the end raises nothing twice.
                now = clip.Turn;
                break;
            }
            else
            {
                // What is left of the step goes to the next clip: 0.55 in a clip of 0.5 starts
                // that one at 0.05.
                now -= clip.Turn;
                Time = clip.Turn;
                objects?.Show(Time);
                Enter(then is not null && controller.States.TryGetValue(then, out AnimationState? next) ? next : controller.Home);
            }
        }
        Time = now;
        objects?.Show(now);
    }

    private void ShowMoment()
    {
        objects?.Show(Time);
        Figure?.Show();
    }

    /// <summary>The state of the first bool that is on, or the document's home state.</summary>
    private AnimationState Home
    {
        get
        {
            foreach ((_, int number, AnimationState own) in Controller!.Bools)
                if (values[number] != 0)
                    return own;
            return Controller.Home;
        }
    }

    private bool IsOfBool(AnimationState which)
    {
        foreach ((_, _, AnimationState own) in Controller!.Bools)
            if (own == which)
                return true;
        return false;
    }

    /// <summary>
    /// LeftState comes last, so a handler sees the new state, and a Play from it is not
    /// overwritten.
    /// </summary>
    private void Enter(AnimationState next)
    {
        AnimationState? before = state;
        Start(next);
        if (before is not null)
            LeftState?.Invoke(before.Name);
    }

    private void Start(AnimationState next)
    {
        // Whoever asks for the document's home gets the state of the first bool that is on; other
        // states are taken as asked.
        state = next == Controller!.Home ? Home : next;
        foreach (int number in state.Floats)
            taken[number] = values[number];
        Begin(state.What.Pick(taken));
    }

    /// <summary>Live floats count at every step.</summary>
    private void Take(AnimationState of)
    {
        foreach (int number in of.Floats)
            if (Controller!.Live[number])
                taken[number] = values[number];
    }

    /// <summary>
    /// Needs state to be set already, because a choice without its own Then uses that of the state.
    /// </summary>
    private void Begin(ClipChoice what)
    {
        (clip, Aim, then, Time, nextEvent) = (what.Clip!, what.Aim, what.Then ?? state!.Then, 0, 0);
        Beginnings++;
        if (clip is ObjectClip moves)
            (objects ??= new(Node, Controller!.Name)).Begin(moves);
    }
}
