namespace Velbrand.Engine;

// What happens in a frame, in this order.
public sealed partial class World
{
    private readonly CallList<PhysicsStepCall> steps;
    private readonly CallList<EachFrameCall> frames;
    private readonly CallList<LateFrameCall> lateFrames;
    private readonly List<Component> owed = [];
    private readonly List<object> doomed = [];
    private List<Routine> atEnd = [];

    /// <summary>Routines that go on when this frame is over.</summary>
    internal List<Routine> EndOfFrame { get; private set; } = [];

    /// <summary>Lets one frame pass.</summary>
    /// <param name="seconds">Real time since the last one.</param>
    /// <param name="draw">Draws the picture, where there is anything to draw on.</param>
    public void Frame(float seconds, Action? draw = null)
    {
        current = this;
        Time.Advance(seconds);
        LetSoundsPass(seconds);
        Touches.Update();
        Keys.Update();
        Interface.Claim();
        Scenes.Advance();
        StartOwed();

        while (Time.TakeStep())
        {
            Physics.BeginStep();
            steps.Run();
            Physics.Step();
        }
        Physics.ShowBetweenSteps(Time.BetweenSteps);

        Interface.Dispatch();
        frames.Run();
        Tweens.Run();
        Delays.WakeDue();
        Animators.Run();
        lateFrames.Run();
        RemoveDoomed();

        Interface.Layout();
        Screen.Look();
        draw?.Invoke();

        (atEnd, EndOfFrame) = (EndOfFrame, atEnd);
        foreach (Routine routine in atEnd)
            routine.GoOn();
        atEnd.Clear();
        RemoveDoomed();
    }

    /// <summary>This component still has to get its first-frame call.</summary>
    internal void Owe(Component component) => owed.Add(component);

    private void StartOwed()
    {
        if (owed.Count == 0)
            return;
        // A component that comes to life during this pass waits for the next frame.
        int count = owed.Count;
        for (int i = 0; i < count; i++)
            owed[i].Begin();
        // Hidden ones are owed again when they are shown.
        owed.RemoveRange(0, count);
    }

    internal void Enlist(Component component)
    {
        Calls calls = component.Wants;
        if ((calls & Calls.PhysicsStep) != 0)
            steps.Add(component);
        if ((calls & Calls.EachFrame) != 0)
            frames.Add(component);
        if ((calls & Calls.LateFrame) != 0)
            lateFrames.Add(component);
    }

    /// <summary>A node or component was asked to go.</summary>
    internal void Doom(object leaving) => doomed.Add(leaving);

    private void RemoveDoomed()
    {
        if (doomed.Count == 0)
            return;
        // Disabled and destroyed calls may ask for more.
        for (int i = 0; i < doomed.Count; i++)
        {
            if (doomed[i] is Node node)
                node.Remove();
            else if (doomed[i] is Component component)
            {
                component.End();
                component.Node.Components.Remove(component);
            }
        }
        doomed.Clear();
        steps.SomeoneLeft();
        frames.SomeoneLeft();
        lateFrames.SomeoneLeft();
        Screen.SomeoneLeft();
    }

    // What the parts of the engine need to hear of objects.

    /// <summary>A node hangs below another one, has another place among its siblings, was switched on or off, or has gone.</summary>
    internal void FamilyChanged(Node node, Node? before, bool keptPlace = false) => Interface.FamilyChanged(node, before, keptPlace);

    internal void Left() => Screen.SomeoneLeft();
}
