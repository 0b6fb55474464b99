using System.Reflection;

namespace Velbrand.Engine;

/// <summary>The component classes that documents can name, from the engine and from every assembly that was added.</summary>
public static class ComponentTypes
{
    private static readonly Dictionary<string, Type> types = [];
    private static readonly HashSet<Assembly> assemblies = [];

    static ComponentTypes() => Add(typeof(Component).Assembly);

    public static void Add(Assembly assembly)
    {
        lock (types)
        {
            if (!assemblies.Add(assembly))
                return;
            foreach (Type type in assembly.GetTypes())
                if (!type.IsAbstract && type.IsSubclassOf(typeof(Component)) && type.GetConstructor([]) is not null)
                    types[NameOf(type)] = type;
        }
    }

    /// <summary>In documents every component begins with a capital letter.</summary>
    internal static string NameOf(Type type) => char.IsUpper(type.Name[0]) ? type.Name : char.ToUpperInvariant(type.Name[0]) + type.Name[1..];

    internal static Type? Find(string name)
    {
        lock (types)
            return types.GetValueOrDefault(name);
    }

    /// <summary>The nearest known name, if one is near.</summary>
    internal static string Suggest(string name)
    {
        lock (types)
        {
            string? near = types.Keys.FirstOrDefault(k => k.Equals(name, StringComparison.OrdinalIgnoreCase))
                ?? types.Keys.FirstOrDefault(k => k.Length > 3 && (k.Contains(name, StringComparison.OrdinalIgnoreCase)
                    || name.Contains(k, StringComparison.OrdinalIgnoreCase)));
            return near is null ? "" : $"; is it \"{near}\"?";
        }
    }
}
