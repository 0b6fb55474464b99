/*
 * Checks how JSON documents become nodes with components, and how templates are copied. Build
 * parses a text under the name "test" and builds it into the world of the stage, and AddTemplate
 * makes a text available to the "template" key. Problems do not throw but are collected in faults,
 * which a test expects to be empty or to hold a certain message. Panel and Lever are the
 * components that the documents fill.
 */
namespace Velbrand.Engine.Tests;

public sealed class DocumentTests : IDisposable
{
    private readonly Stage stage = new();
    private readonly FoundFaults faults = new();

    /// <summary>
    /// Documents name components by their class, so the classes of this assembly must be known
    /// before the first Build.
    /// </summary>
    public DocumentTests() => ComponentTypes.Add(typeof(DocumentTests).Assembly);

    public void Dispose()
    {
        faults.Dispose();
        stage.Dispose();
    }

    [Fact]
    public void References_lead_forwards_and_are_set_before_creation()
    {
        // "Switch" comes first but refers to "door", which is defined after it, so references can
        // be resolved only when the whole document is known.
        Node[] nodes = Build("""
            [ { "name": "Switch", "Lever": { "Door": "door", "Label": "open", "Spots": [[1, 2], [3, 4]], "Wiring": [{ "Target": "door/Hinge" }] } },
              { "name": "Door", "id": "door", "position": [5, 0], "Panel": {}, "children": [{ "name": "Hinge" }] } ]
            """);
        Lever lever = nodes[0].Get<Lever>()!;
        Assert.Same(nodes[1].Get<Panel>(), lever.SeenAtCreation);
        Assert.Equal(new Vector2(3, 4), lever.Spots[1]);
        Assert.Equal("Hinge", lever.Wiring[0].Target!.Name);
        Assert.Empty(faults.All);
    }

    [Fact]
    public void Every_copy_of_a_template_refers_to_itself()
    {
        // "panel.Panel.Open" ties the signal to a method: the id of a node, its component and the
        // method to call.
        AddTemplate("door", """{ "name": "Door", "Lever": { "Door": "panel", "Pulled": "panel.Panel.Open" }, "children": [{ "name": "P", "id": "panel", "Panel": { "Width": 3 } }] }""");
        // The change reaches the child by its name and applies to the first door only; the second
        // keeps the width 3.
        Node[] built = Build("""[ { "template": "door", "name": "A", "change": { "P": { "Panel": { "Width": 7 } } } }, { "template": "door" } ]""");
        Node copy = built[0].Copy();

        Node[] all = [.. built, copy];
        foreach (Node door in all)
        {
            Lever lever = door.Get<Lever>()!;
            // Each door must point to its own "P", not to that of the template or of the door it
            // was copied from.
            Assert.Same(door.Find("P"), lever.Door!.Node);
            lever.Pulled.Raise();
            // Exactly 1 shows that the signal reaches its own panel alone; a shared one would
            // count further with every door.
            Assert.Equal(1, lever.Door.Opened);
        }
        Assert.Equal([7, 3, 7], all.Select(d => d.Get<Lever>()!.Door!.Width));
        Assert.Equal(["A", "Door", "A(Clone)"], all.Select(d => d.Name));
        Assert.Empty(faults.All);
    }

    [Theory]
    [InlineData("""{ "name": "A", "Panel": { "Width": "wide" } }""", "A/Panel/Width: expected a number")]
    [InlineData("""{ "name": "A", "Panel": { "Widht": 1 } }""", "A/Panel: there is no field \"Widht\"")]
    [InlineData("""{ "name": "A", "Lever": { "Door": "gone" } }""", "A/Lever/Door: expected an object of this document")]
    [InlineData("""{ "name": "A", "panel": {} }""", "A: unknown key \"panel\"")]
    [InlineData("""{ "name": "A", "Pannel": {} }""", "A: there is no component \"Pannel\"")]
    [InlineData("""{ "name": "A", "layer": "Nowhere" }""", "A/layer: expected a known layer")]
    [InlineData("""[ { "name": "A", "id": "x" }, { "name": "B", "id": "x" } ]""", "B: the id \"x\" is taken already")]
    [InlineData("""{ "name": "A", "template": "nothing" }""", "A: there is no template \"nothing\"")]
    public void Faults_name_the_place_and_the_rest_loads(string json, string fault)
    {
        // A fault costs only the faulty value, so the node "A" is built in each case.
        Assert.Equal("A", Build(json)[0].Name);
        Assert.Contains(faults.All, f => f.StartsWith("test, ", StringComparison.Ordinal) && f.Contains(fault, StringComparison.Ordinal));
    }

    [Fact]
    public void A_hidden_template_is_copied_hidden_and_comes_to_life_when_shown()
    {
        Node row = Build("""{ "name": "Row", "active": false, "Recorder": {} }""")[0];
        Node copy = row.Copy();
        // As long as the copy is hidden, its component gets no calls, not even the one for its
        // creation.
        Assert.Empty(copy.Get<Recorder>()!.Calls);
        copy.Active = true;
        Assert.Equal(["created", "enabled"], copy.Get<Recorder>()!.Calls);
    }

    private Node[] Build(string json) => Template.Parse("test", json).BuildAll(stage.World);

    private void AddTemplate(string path, string json)
    {
        Template template = Template.Parse(path, json);
        // Answers for this one path and gives null for others.
        stage.World.Resources.Read<Template>(p => p == path ? template : null);
    }
}

internal sealed class Panel : Component
{
    public int Width { get; set; }

    public int Opened { get; private set; }

    public void Open() => Opened++;
}

internal sealed class Lever : Component
{
    public Panel? Door { get; set; }

    public string Label { get; set; } = "";

    public List<Vector2> Spots { get; set; } = [];

    public Wire[] Wiring { get; set; } = [];

    public Signal Pulled { get; } = new();

    /// <summary>
    /// Keeps what Door was when Created ran, which tells whether references are set before that
    /// call.
    /// </summary>
    public Panel? SeenAtCreation { get; private set; }

    public override void Created() => SeenAtCreation = Door;

    public sealed class Wire
    {
        public Node? Target { get; set; }
    }
}
