/*
 * Parses the JSON of a document into plans, without making any object. ReadAll and Read give an
 * ObjectPlan for each object, and Take sorts every key into a property, a nested plan or a
 * ComponentPlan. Values of the object itself are read at once, since they need no other object.
 * Component fields are only matched to members and kept as JSON until Builder calls
 * ComponentPlan.Fill. The JSON therefore has to outlive its JsonDocument, which is why Template
 * clones the root before it calls ReadAll.
 */
using System.Text.Json;

namespace Velbrand.Engine;

/// <summary>
/// One object of a document. Keys in lower case describe the object itself, a key with a capital letter is a component of that type.
/// </summary>
internal sealed class ObjectPlan
{
    /// <summary>
    /// Empty when not written; Builder then keeps the name that a template gave.
    /// </summary>
    public string Name { get; private set; } = "";
    /// <summary>
    /// Here and in the nullable properties below, null means that the document gave no usable
    /// value. Builder then leaves the node's value alone, so that of a template stays.
    /// </summary>
    public string? Id { get; private set; }
    public string? Template { get; private set; }
    public bool? Active { get; private set; }
    public Layer? Layer { get; private set; }
    public string? Tag { get; private set; }
    public Vector3? Position { get; private set; }
    public Vector3? Rotation { get; private set; }
    public Vector3? Scale { get; private set; }
    public List<ComponentPlan> Components { get; } = [];
    public ObjectPlan[] Children { get; private set; } = [];

    /// <summary>What is different from the template, by the path of the child.</summary>
    public List<(string Path, ObjectPlan What)> Changes { get; } = [];

    public Origin Origin { get; }

    private ObjectPlan(Origin origin) => Origin = origin;

    public static ObjectPlan[] ReadAll(JsonElement json, Origin origin)
    {
        if (json.ValueKind == JsonValueKind.Object)
            return [Read(json, origin)];
        // The index tells nameless objects apart in faults: the second child of "Room" is
        // "Room[1]", and "Room[1]/Door" if it has that name.
        if (json.ValueKind == JsonValueKind.Array)
            return [.. json.EnumerateArray().Select((one, i) => Read(one, origin with { Place = $"{origin.Place}[{i}]" }))];
        origin.Report("expected an object or a list of objects");
        return [];
    }

    private static ObjectPlan Read(JsonElement json, Origin origin)
    {
        if (json.ValueKind != JsonValueKind.Object)
        {
            origin.Report($"expected an object, found {Origin.Show(json)}");
            // An empty plan keeps the entry's place in the list, and Builder makes a nameless
            // object of it.
            return new(origin);
        }
        // Looked up ahead of the loop, so that faults in keys written before the name show it too.
        if (json.TryGetProperty("name", out JsonElement named) && named.ValueKind == JsonValueKind.String)
            origin = origin.In(named.GetString()!);
        var plan = new ObjectPlan(origin);
        foreach (JsonProperty property in json.EnumerateObject())
            plan.Take(property);
        return plan;
    }

    private void Take(JsonProperty property)
    {
        JsonElement value = property.Value;
        switch (property.Name)
        {
            case "name": Name = Value<string>() ?? ""; break;
            case "id": Id = Value<string>(); break;
            case "template": Template = Value<string>(); break;
            case "active": Active = Value<bool?>(); break;
            case "layer": Layer = Value<Layer?>(); break;
            case "tag": Tag = Value<string>(); break;
            case "position": Position = Value<Vector3?>(); break;
            // A single number turns about the third axis only: 90 becomes (0, 0, 90).
            case "rotation": Rotation = value.ValueKind == JsonValueKind.Number ? new(0, 0, value.GetSingle()) : Value<Vector3?>(); break;
            case "scale": Scale = value.ValueKind == JsonValueKind.Number ? new(value.GetSingle()) : Value<Vector3?>(); break;
            case "children": Children = ReadAll(value, Origin); break;
            case "change":
                // A change is read like any object, so it can bring components and children of its
                // own. The key is the path from the template's root to the child.
                foreach (JsonProperty change in value.EnumerateObject())
                    Changes.Add((change.Name, Read(change.Value, Origin.In(change.Name))));
                break;
            // Accepted with any content and dropped, so documents can carry remarks.
            case "note": break;
            case var type when type.Length > 0 && char.IsAsciiLetterUpper(type[0]): TakeComponents(type, value); break;
            default:
                Origin.Report($"unknown key \"{property.Name}\"; expected name, id, template, active, layer, tag, position, rotation, "
                    + "scale, children, change, note or a component with a capital letter");
                break;
        }

        // Without owner, scope and world no reference or asset can be read, which these keys do
        // not need. T must be nullable for a value type: a fault gives null, and casting that to a
        // plain bool would throw.
        T? Value<T>() => (T?)ValueReader.Read(value, typeof(T), new(null, null, null), Origin.In(property.Name));
    }

    /// <summary>A component's fields, or a list of them where an object has several of one type.</summary>
    private void TakeComponents(string type, JsonElement value)
    {
        if (ComponentTypes.Find(type) is not { } known)
        {
            Origin.Report($"there is no component \"{type}\"{ComponentTypes.Suggest(type)}");
            return;
        }
        // Each entry becomes a component of its own; an empty list adds none.
        if (value.ValueKind == JsonValueKind.Array)
            foreach (JsonElement one in value.EnumerateArray())
                Components.Add(new(known, one, Origin.In(type)));
        else
            Components.Add(new(known, value, Origin.In(type)));
    }
}

/// <summary>A component of an object, with the fields that the document gives it.</summary>
internal sealed class ComponentPlan
{
    private readonly Origin origin;
    /// <summary>
    /// Kept unread because references can be looked up only in Fill, and because one plan serves
    /// many builds: each of them reads its own lists from here.
    /// </summary>
    private readonly List<(Member Member, JsonElement Value)> fields = [];

    public ComponentPlan(Type type, JsonElement json, Origin origin)
    {
        (Type, this.origin) = (type, origin);
        // Null and true ask for the component just as its constructor leaves it, or as the
        // template has it.
        if (json.ValueKind is JsonValueKind.Null or JsonValueKind.True)
            return;
        if (json.ValueKind != JsonValueKind.Object)
        {
            origin.Report($"expected {{ }} with fields, found {Origin.Show(json)}");
            return;
        }
        foreach (JsonProperty field in json.EnumerateObject())
        {
            // Only a literal false switches the component off. The key is tested before the
            // members, so it never reaches them.
            if (field.Name == "on")
                On = field.Value.ValueKind != JsonValueKind.False;
            else if (Members.Of(type).Find(field.Name) is { } member)
                fields.Add((member, field.Value));
            else if (field.Name != "note")
                origin.Report($"there is no field \"{field.Name}\"; {type.Name} has {Members.Of(type)}");
        }
    }

    public Type Type { get; }

    public bool? On { get; }

    public void Fill(Component component, Scope scope)
    {
        var context = new ReadContext(component, scope, component.World);
        foreach ((Member member, JsonElement value) in fields)
        {
            Origin place = origin.In(member.Name);
            // The present value goes along so that a record of which only some fields are written
            // keeps the others.
            object? read = ValueReader.Read(value, member.Type, context, place, member.Get?.Invoke(component));
            // Null comes from a written null or from a fault. A value type then keeps what it had,
            // while a reference type is set to null.
            if (read is not null || !member.Type.IsValueType)
                member.Set(component, read);
        }
        // Without the key the component keeps its state, such as the one that a template's plan
        // set just before.
        if (On is { } on)
            component.On = on;
    }
}

/// <summary>Where in which document something stands, for faults.</summary>
internal sealed record Origin(string Document, string Place = "")
{
    /// <summary>
    /// Gives a new Origin and leaves this one unchanged, so one Origin can serve for all keys of an
    /// object.
    /// </summary>
    public Origin In(string part) => this with { Place = Place.Length == 0 ? part : $"{Place}/{part}" };

    public void Report(string fault) => Faults.Report(Document, Place, fault);

    public static string Show(JsonElement json)
    {
        string text = json.GetRawText();
        // Text of 61 characters or more is cut to 57 and three dots, so a fault shows 60 at most.
        return text.Length <= 60 ? text : text[..57] + "...";
    }
}
