/*
 * Converts one JSON value to the type of the field that takes it. The static Read answers a JSON
 * null with null and otherwise packs its arguments into a ValueReader, whose own Read picks a
 * branch by the target type. Lists, maps and records call the static Read again for each part,
 * with an Origin one step deeper. A value of the wrong kind is reported and becomes null, and the
 * caller decides what null means for its field. References, signals and assets depend on the
 * ReadContext.
 */
using System.Collections;
using System.Reflection;
using System.Text.Json;

namespace Velbrand.Engine;

/// <summary>For whom a value is read: references are looked up from there.</summary>
internal sealed record ReadContext(Component? Owner, Scope? Scope, World? World);

/// <summary>Turns what a document says into what a field holds.</summary>
internal readonly struct ValueReader
{
    /// <summary>
    /// The element type is known only at run time, so these generic methods are closed over it by
    /// reflection. They have to stay static and not public, or GetMethod with these flags gives
    /// null.
    /// </summary>
    private static readonly MethodInfo listOf = typeof(ValueReader).GetMethod(nameof(ReadList), BindingFlags.NonPublic | BindingFlags.Static)!,
        mapOf = typeof(ValueReader).GetMethod(nameof(ReadMap), BindingFlags.NonPublic | BindingFlags.Static)!;

    private readonly JsonElement json;
    private readonly Type type;
    private readonly ReadContext context;
    private readonly Origin origin;
    private readonly object? present;

    /// <summary>
    /// A nullable type is read as the type inside it: for float? the branches see float, and a
    /// boxed float can be stored in either.
    /// </summary>
    private ValueReader(JsonElement json, Type type, ReadContext context, Origin origin, object? present) =>
        (this.json, this.type, this.context, this.origin, this.present) = (json, Nullable.GetUnderlyingType(type) ?? type, context, origin, present);

    /// <summary>The value, or null after a fault was reported.</summary>
    /// <param name="present">What the field holds now: signals and plain records are filled in place.</param>
    public static object? Read(JsonElement json, Type type, ReadContext context, Origin origin, object? present = null) =>
        json.ValueKind == JsonValueKind.Null ? null : new ValueReader(json, type, context, origin, present).Read();

    /// <summary>
    /// The first branch that fits wins, so the order counts: ReadRecord would take nearly any
    /// struct or class, and must come after all types that have a notation of their own.
    /// </summary>
    private object? Read()
    {
        if (type == typeof(string))
            return json.ValueKind == JsonValueKind.String ? json.GetString() : Wrong("a text");
        if (type == typeof(bool))
            return json.ValueKind is JsonValueKind.True or JsonValueKind.False ? json.GetBoolean() : Wrong("true or false");
        if (type.IsEnum)
            return ReadEnum();
        if (type.IsPrimitive)
            return json.ValueKind == JsonValueKind.Number ? Number() : Wrong("a number");
        if (type == typeof(Vector2))
            return Numbers(2) is { } v ? new Vector2(v[0], v[1]) : null;
        if (type == typeof(Vector3))
            return Numbers(3) is { } v ? new Vector3(v[0], v[1], v[2]) : null;
        if (type == typeof(Colour))
            return json.ValueKind == JsonValueKind.String && Colour.TryParse(json.GetString()!, out Colour colour)
                ? colour : Wrong("a colour: #RRGGBB, #RRGGBBAA or a name of the palette, perhaps with an alpha: \"void 0.7\"");
        if (type == typeof(Layer))
            return ReadLayer();
        // New handlers join those the signal has already, so what a template bound stays when the
        // object using it binds more.
        if (type == typeof(Signal))
            return Binding.Read(json, context, origin, (Signal?)present ?? new());
        // An interface stands for a component that implements it. Generic ones are left to the
        // list types below.
        if (type == typeof(Node) || type.IsSubclassOf(typeof(Component)) || (type.IsInterface && !type.IsGenericType))
            return ReadReference();
        // Asked before arrays and records, so a class that Resources can read is written as a path
        // and not as { } with fields.
        if (context.World?.Resources.Reads(type) == true)
            return ReadAsset(context.World.Resources);
        if (type.IsArray)
            return ListOf(type.GetElementType()!, asArray: true);
        if (type.IsGenericType && type.GetGenericTypeDefinition() is var generic)
        {
            Type[] parts = type.GetGenericArguments();
            // A List<T> is made for all three, since it implements both interfaces.
            if (generic == typeof(List<>) || generic == typeof(IReadOnlyList<>) || generic == typeof(IList<>))
                return ListOf(parts[0], asArray: false);
            // JSON names are texts, so a dictionary with any other key type is not read as a map.
            if (generic == typeof(Dictionary<,>) && parts[0] == typeof(string))
                return json.ValueKind == JsonValueKind.Object
                    ? mapOf.MakeGenericMethod(parts[1]).Invoke(null, [json, context, origin]) : Wrong("{ } with names");
        }
        return ReadRecord();
    }

    /// <summary>
    /// Always gives null, so that a branch can report and return in one expression.
    /// </summary>
    private object? Wrong(string expected)
    {
        origin.Report($"expected {expected}, found {Origin.Show(json)}");
        return null;
    }

    private object? Number()
    {
        if (type == typeof(float))
            return json.GetSingle();
        if (type == typeof(double))
            return json.GetDouble();
        // Whole numbers go through long first. For a byte field 1.5 fails here, while 300 passes
        // and then overflows in ChangeType, which gives the other fault.
        if (!json.TryGetInt64(out long whole))
            return Wrong("a whole number");
        try
        {
            return Convert.ChangeType(whole, type, null);
        }
        catch (OverflowException)
        {
            return Wrong($"a number that fits {type.Name}");
        }
    }

    private object? ReadEnum()
    {
        // A number is taken without a check against the names of the enum. Texts ignore letter
        // case.
        if (json.ValueKind == JsonValueKind.Number && json.TryGetInt64(out long number))
            return Enum.ToObject(type, number);
        if (json.ValueKind == JsonValueKind.String && Enum.TryParse(type, json.GetString(), ignoreCase: true, out object? named))
            return named;
        return Wrong($"one of {string.Join(", ", Enum.GetNames(type))}");
    }

    private float[]? Numbers(int count)
    {
        float[] numbers = new float[count];
        // Two numbers are enough for a Vector3, and the third stays 0: [3, 4] gives (3, 4, 0). A
        // Vector2 takes exactly two.
        if (json.ValueKind == JsonValueKind.Array && json.GetArrayLength() is var given && given <= count && given >= 2)
        {
            int i = 0;
            foreach (JsonElement one in json.EnumerateArray())
            {
                if (one.ValueKind != JsonValueKind.Number)
                    break;
                numbers[i++] = one.GetSingle();
            }
            // An entry that is no number ends the loop early: for [1, "a", 2] i is 1 and given is
            // 3, so the fault below is reported.
            if (i == given)
                return numbers;
        }
        Wrong(count == 2 ? "[x, y]" : "[x, y] or [x, y, z]");
        return null;
    }

    private object? ReadLayer()
    {
        // One name and a list of names take the same way from here. An empty list gives
        // Layer.None.
        string[] names = json.ValueKind == JsonValueKind.Array
            ? [.. json.EnumerateArray().Select(static one => one.ToString())] : [json.ToString()];
        Layer layers = Layer.None;
        foreach (string name in names)
        {
            // One unknown name rejects the whole value, so no partly filled mask is stored.
            if (!Layer.Knows(name))
                return Wrong("a known layer");
            layers |= Layer.Named(name);
        }
        return layers;
    }

    private object? ReadReference()
    {
        // Without an owner there is no node from which a relative path could start.
        if (json.ValueKind != JsonValueKind.String || context.Owner is null)
            return Wrong("an object's id or path");
        string reference = json.GetString()!;
        Node? node = context.Scope?.Find(reference, context.Owner.Node);
        if (node is null)
            return Wrong("an object of this document: its id, \"./Child\" or \"/Child\"");
        if (type == typeof(Node))
            return node;
        // Takes the first component that is of the type, derives from it or implements it.
        return node.Components.Find(type.IsInstanceOfType) ?? Wrong($"an object with a {type.Name}");
    }

    private object? ReadAsset(Resources resources)
    {
        if (json.ValueKind != JsonValueKind.String)
            return Wrong($"the path of a {type.Name}");
        // An empty path means "none" and gives null without a fault; a path that loads nothing is
        // reported.
        return json.GetString()!.Length == 0 ? null : resources.Load(type, json.GetString()!) ?? Wrong($"the path of a {type.Name}");
    }

    private object? ListOf(Type element, bool asArray) => json.ValueKind == JsonValueKind.Array
        ? listOf.MakeGenericMethod(element).Invoke(null, [json, context, origin, asArray]) : Wrong("a list");

    private object? ReadRecord()
    {
        if (json.ValueKind != JsonValueKind.Object)
            return Wrong($"{{ }} with the fields of {type.Name}");
        // A struct can be created without a declared constructor, a class needs a public one
        // without parameters.
        if (!type.IsValueType && type.GetConstructor([]) is null)
            return Wrong($"something else: a {type.Name} cannot be written in a document");
        // A class instance that the field holds is changed itself. A struct is changed in its box,
        // so the caller has to store the result. Writing only y over x = 1, y = 2 keeps x = 1.
        object record = present ?? Activator.CreateInstance(type)!;
        Members members = Members.Of(type);
        foreach (JsonProperty field in json.EnumerateObject())
        {
            if (members.Find(field.Name) is not { } member)
            {
                if (field.Name != "note")
                    origin.Report($"there is no field \"{field.Name}\"; {type.Name} has {members}");
                continue;
            }
            // The member's present value is passed down, so records inside records are filled in
            // place as well.
            object? value = Read(field.Value, member.Type, context, origin.In(member.Name), member.Get?.Invoke(record));
            if (value is not null || !member.Type.IsValueType)
                member.Set(record, value);
        }
        return record;
    }

    private static IList ReadList<T>(JsonElement json, ReadContext context, Origin origin, bool asArray)
    {
        var list = new List<T>(json.GetArrayLength());
        // The count is still the number of entries before this one, so the third is reported as
        // "[2]".
        foreach (JsonElement one in json.EnumerateArray())
            list.Add((T?)Read(one, typeof(T), context, origin.In($"[{list.Count}]")) ?? default!);
        return asArray ? list.ToArray() : list;
    }

    private static Dictionary<string, T> ReadMap<T>(JsonElement json, ReadContext context, Origin origin)
    {
        var map = new Dictionary<string, T>();
        // An entry that reads as null, by a fault or a written null, is left out of the map. Of
        // two entries with the same name the later one stays.
        foreach (JsonProperty one in json.EnumerateObject())
            if (Read(one.Value, typeof(T), context, origin.In(one.Name)) is T value)
                map[one.Name] = value;
        return map;
    }
}
