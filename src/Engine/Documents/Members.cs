using System.Collections.Concurrent;
using System.Reflection;

namespace Velbrand.Engine;

/// <summary>A public field or property that documents may fill.</summary>
internal sealed record Member(string Name, Type Type, Action<object, object?> Set, Func<object, object?>? Get);

/// <summary>The members of a type by name; letter case decides only where two differ by nothing else.</summary>
internal sealed class Members
{
    private static readonly ConcurrentDictionary<Type, Members> known = [];

    private readonly Dictionary<string, Member> exact = [], loose = new(StringComparer.OrdinalIgnoreCase);

    private Members(Type type)
    {
        const BindingFlags open = BindingFlags.Public | BindingFlags.Instance;
        foreach (FieldInfo field in type.GetFields(open))
            if (!field.IsInitOnly)
                Add(new(field.Name, field.FieldType, field.SetValue, field.GetValue));
        foreach (PropertyInfo property in type.GetProperties(open))
            // The component's own switch has a key of its own.
            if (property.DeclaringType != typeof(Component) && property.GetIndexParameters().Length == 0)
            {
                bool canSet = property.SetMethod is { IsPublic: true };
                bool fillsInPlace = property.PropertyType == typeof(Signal);
                if (canSet || fillsInPlace)
                    Add(new(property.Name, property.PropertyType, canSet ? property.SetValue : static (_, _) => { },
                        property.GetMethod is null || property.IsDefined(typeof(DerivedAttribute)) ? null : property.GetValue));
            }
    }

    public static Members Of(Type type) => known.GetOrAdd(type, static t => new(t));

    public IEnumerable<Member> All => exact.Values;

    public Member? Find(string name) => exact.GetValueOrDefault(name) ?? loose.GetValueOrDefault(name);

    private void Add(Member member)
    {
        exact.TryAdd(member.Name, member);
        loose.TryAdd(member.Name, member);
    }

    public override string ToString() => exact.Count == 0 ? "none" : string.Join(", ", exact.Keys.Order());
}

/// <summary>Another way to say what other properties hold: documents may write it, copies of an object leave it out.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class DerivedAttribute : Attribute;
