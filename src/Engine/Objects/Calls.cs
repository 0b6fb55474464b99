using System.Runtime.InteropServices;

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

    /// <summary>A class may have methods of its own by the same name.</summary>
    private static Calls Overrides(Type type, string method, Calls call)
    {
        Type[] parameters = [.. typeof(Component).GetMethod(method)!.GetParameters().Select(static p => p.ParameterType)];
        return type.GetMethod(method, parameters)!.DeclaringType == typeof(Component) ? Calls.None : call;
    }
}

/// <summary>One of the repeated calls.</summary>
internal interface ICall
{
    static abstract void Give(Component component);
}

internal struct PhysicsStepCall : ICall
{
    public static void Give(Component component) => component.PhysicsStep();
}

internal struct EachFrameCall : ICall
{
    public static void Give(Component component) => component.EachFrame();
}

internal struct LateFrameCall : ICall
{
    public static void Give(Component component) => component.LateFrame();
}

/// <summary>The components that get a call, in the order in which they came to life.</summary>
internal sealed class CallList<T>(World world) where T : struct, ICall
{
    private readonly List<Component> components = [];
    private bool hasLeft;
    private int at;

    public void Add(Component component) => components.Add(component);

    public void SomeoneLeft() => hasLeft = true;

    /// <summary>Calls all that are present right now. What a call adds joins at the next pass, what it stops is skipped.</summary>
    public void Run()
    {
        if (hasLeft)
        {
            hasLeft = false;
            components.RemoveAll(static c => c.Gone);
        }
        int count = components.Count;
        for (at = 0; at < count; at++)
        {
            try
            {
                RunUpTo(count);
            }
            catch (Exception fault) when (World.IsReportable(fault))
            {
                world.Report(components[at], fault);
            }
        }
    }

    private void RunUpTo(int count)
    {
        // The list may grow meanwhile; the span keeps those that were there.
        Span<Component> present = CollectionsMarshal.AsSpan(components)[..count];
        for (int i = at; i < present.Length; i++)
        {
            at = i;
            if (present[i].IsPresent)
                T.Give(present[i]);
        }
    }
}
