/*
 * Measures how long it takes to read a level's text and build its objects, with one contest whose
 * action makes a fresh world, builds into it and disposes of it again.
 */
namespace Velbrand.Benchmarks;

internal static class DocumentWork
{
    /// <summary>400 crates of two objects each, made from a template, with colliders and changes of their own.</summary>
    public static Contest Level()
    {
        const int count = 400;
        Template crate = Template.Parse("crate", """
            { "name": "Crate", "BoxCollider": { "Size": [6, 6] }, "children": [{ "name": "Top", "position": [0, 3], "BoxCollider": { "Size": [6, 0.2] } }] }
            """);
        string level = "[" + string.Join(",", Enumerable.Range(0, count).Select(static i =>
            $$"""{ "template": "crate", "name": "Crate {{i}}", "position": [{{i * 7}}, 10], "BoxCollider": { "Size": [5, {{i % 7 + 1}}] } }""")) + "]";
        int built = 0;
        return new("a level of 800 objects, read and built", () =>
        {
            using var world = new World();
            // Has to be registered before the level is built, which needs the crate that the level
            // names; the lookup knows only that path and gives null for others.
            world.Resources.Read<Template>(path => path == "crate" ? crate : null);
            Node[] nodes = Template.Parse("level", level).BuildAll(world);
            built = nodes.Sum(static node => 1 + node.ChildCount);
        }, null, 100, () => Contest.Expect("objects", built, 2 * count));
    }
}
