using System.Reflection;

namespace Velbrand.Engine;

/// <summary>
/// The methods that clips call. A type's method is looked up once, when the first animator that may call it is made; after that a
/// call costs a look into a table.
/// </summary>
internal static class AnimationCalls
{
    private static readonly Dictionary<(Type, string), Action<Component>?> known = [];
    private static readonly MethodInfo bind = typeof(AnimationCalls).GetMethod(nameof(Bind), BindingFlags.NonPublic | BindingFlags.Static)!;

    /// <summary>Calls it on the components of the animator's object that have it, switched off ones included.</summary>
    public static void Raise(ClipEvent due, Animator animator)
    {
        List<Component> components = animator.Node.Components;
        for (int i = 0; i < components.Count; i++)
        {
            Component component = components[i];
            if (!component.IsLeaving && Find(component.GetType(), due) is { } call)
                animator.World.Guard(component, call);
        }
    }

    /// <summary>Looks up everything that a controller can call on an object, so that no frame has to.</summary>
    public static void Prepare(AnimationController controller, Node node)
    {
        foreach (ClipChoice choice in controller.Clips)
            foreach (ClipEvent call in choice.Clip!.Events)
                foreach (Component component in node.Components)
                    Find(component.GetType(), call);
    }

    private static Action<Component>? Find(Type type, ClipEvent call)
    {
        if (call.Receiver is not null && !IsNamed(type, call.Receiver))
            return null;
        lock (known)
        {
            if (!known.TryGetValue((type, call.Method), out Action<Component>? found))
                known[(type, call.Method)] = found = Create(type, call.Method);
            return found;
        }
    }

    private static bool IsNamed(Type type, string name)
    {
        for (Type? at = type; at is not null; at = at.BaseType)
            if (at.Name == name)
                return true;
        return false;
    }

    private static Action<Component>? Create(Type type, string name)
    {
        MethodInfo? method = type.GetMethod(name, BindingFlags.Public | BindingFlags.Instance, []);
        if (method is null || method.ReturnType != typeof(void) || method.DeclaringType == typeof(Component))
            return null;
        return (Action<Component>)bind.MakeGenericMethod(type).Invoke(null, [method])!;
    }

    private static Action<Component> Bind<T>(MethodInfo method) where T : Component
    {
        Action<T> call = method.CreateDelegate<Action<T>>();
        return component => call((T)component);
    }
}
