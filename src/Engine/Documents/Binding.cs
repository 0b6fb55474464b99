/*
 * Turns what a document writes for a signal into handlers on that signal. Read walks the JSON,
 * Find resolves the text to a component and a method, and a Binding joins the two with an optional
 * fixed argument. The signal receives the Binding's own Call, so the handler's target is the
 * Binding, by which Copier recognises it and rebinds it through CopyTo.
 */
using System.Reflection;
using System.Text.Json;

namespace Velbrand.Engine;

/// <summary>
/// A method that a document binds to a signal: <c>"door.DoorComponent.Open"</c>, or <c>{ "call": "…", "with": 3 }</c> with one fixed
/// argument. The object is written as everywhere, and may be left out when it is the own one.
/// </summary>
internal sealed class Binding(Component target, MethodInfo method, object? argument)
{
    /// <summary>
    /// Without parameters this is a direct delegate. With one, every call goes through reflection,
    /// so an exception in the method arrives wrapped in a TargetInvocationException.
    /// </summary>
    private readonly Action call = method.GetParameters().Length == 0
        ? method.CreateDelegate<Action>(target) : () => method.Invoke(target, [argument]);

    public void Call() => call();

    /// <summary>The same call on the copy of its target.</summary>
    public Binding CopyTo(Component other) => new(other, method, argument);

    public Component Target => target;

    public static Signal Read(JsonElement json, ReadContext context, Origin origin, Signal signal)
    {
        if (json.ValueKind == JsonValueKind.Array)
        {
            foreach (JsonElement one in json.EnumerateArray())
                Read(one, context, origin, signal);
            return signal;
        }
        // The default has the kind Undefined, which Find takes as "no argument". A written null
        // has the kind Null and counts as an argument.
        JsonElement argument = default;
        JsonElement name = json;
        if (json.ValueKind == JsonValueKind.Object && json.TryGetProperty("call", out name))
            json.TryGetProperty("with", out argument);
        if (name.ValueKind != JsonValueKind.String || context.Owner is null
            || Find(name.GetString()!, argument, context, origin) is not { } binding)
            origin.Report($"expected a method to call, such as \"door.DoorComponent.Open\", found {Origin.Show(json)}");
        else
            signal.Add(binding.Call);
        return signal;
    }

    private static Binding? Find(string text, JsonElement argument, ReadContext context, Origin origin)
    {
        // For "door.DoorComponent.Open" methodAt is 19 and typeAt is 5, which gives the path
        // "door". "Open" alone gives 0 and 0: no type, and the path "." for the own object.
        int methodAt = text.LastIndexOf('.') + 1, typeAt = methodAt < 2 ? 0 : text.LastIndexOf('.', methodAt - 2) + 1;
        string type = methodAt < 2 ? "" : text[typeAt..(methodAt - 1)];
        string path = typeAt < 2 ? "." : text[..(typeAt - 1)];
        Node? node = context.Scope?.Find(path.Length == 0 ? "." : path, context.Owner!.Node);
        bool hasArgument = argument.ValueKind != JsonValueKind.Undefined;
        foreach (Component component in node?.Components ?? [])
        {
            if (type.Length > 0 && ComponentTypes.NameOf(component.GetType()) != type)
                continue;
            foreach (MethodInfo method in component.GetType().GetMethods())
            {
                ParameterInfo[] parameters = method.GetParameters();
                // Overloads are told apart by the number of parameters only; the first that fits
                // is taken.
                if (method.Name != text[methodAt..] || method.ReturnType != typeof(void) || parameters.Length != (hasArgument ? 1 : 0))
                    continue;
                return new(component, method, hasArgument ? ValueReader.Read(argument, parameters[0].ParameterType, context, origin) : null);
            }
        }
        return null;
    }
}
