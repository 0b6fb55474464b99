namespace Velbrand.Engine;

/// <summary>Which of the repeated calls a component class overrides; the others are never made.</summary>
[Flags]
internal enum Calls
{
    None = 0,
    PhysicsStep = 1,
    EachFrame = 2,
    LateFrame = 4,
    Touch = 8,
    TouchStayed = 16,
    View = 32,
}

internal static class CallsOf
{
    private static readonly System.Collections.Concurrent.ConcurrentDictionary<Type, Calls> known = [];

    public static Calls Type(Type type) => known.GetOrAdd(type, static t =>
        Overrides(t, nameof(Component.PhysicsStep), Calls.PhysicsStep)
        | Overrides(t, nameof(Component.EachFrame), Calls.EachFrame)
        | Overrides(t, nameof(Component.LateFrame), Calls.LateFrame)
        | Overrides(t, nameof(Component.TouchBegan), Calls.Touch)
        | Overrides(t, nameof(Component.TouchEnded), Calls.Touch)
        | Overrides(t, nameof(Component.TouchStayed), Calls.TouchStayed)
        | Overrides(t, nameof(Component.CameIntoView), Calls.View)
        | Overrides(t, nameof(Component.LeftView), Calls.View));

    private static Calls Overrides(Type type, string method, Calls call) =>
        type.GetMethod(method)!.DeclaringType == typeof(Component) ? Calls.None : call;
}

/// <summary>The components that get one of the calls, in the order in which they came to life.</summary>
internal sealed class CallList(Action<Component> call)
{
    private readonly List<Component> components = [];
    private bool hasLeft;

    public void Add(Component component) => components.Add(component);

    public void SomeoneLeft() => hasLeft = true;

    /// <summary>Calls all that run right now. What a call adds joins at the next pass, what it stops is skipped.</summary>
    public void Run(World world)
    {
        if (hasLeft)
        {
            hasLeft = false;
            components.RemoveAll(static c => c.Gone);
        }
        int count = components.Count;
        for (int i = 0; i < count; i++)
        {
            try
            {
                for (; i < count; i++)
                {
                    Component component = components[i];
                    if (component.IsRunning && component.Node.IsPresent && !component.IsLeaving)
                        call(component);
                }
            }
            catch (Exception fault) when (World.IsReportable(fault))
            {
                world.Report(components[i], fault);
            }
        }
    }
}
