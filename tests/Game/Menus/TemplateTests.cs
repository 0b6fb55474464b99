/*
 * Builds each JSON template in the Interface, Panels and Screens folders on one shared canvas,
 * then runs a frame so that faults in their first update show up too.
 */
namespace Velbrand.Tests;

public sealed class TemplateTests
{
    /// <summary>The stage fails the test when a document has a fault.</summary>
    [Fact]
    public void Every_screen_can_be_built()
    {
        using var stage = new MenuStage();
        foreach (string folder in (string[])["Interface", "Panels", "Screens"])
            foreach (string file in new ContentFolder(ContentSource.Root).List($"templates/Prefabs/{folder}", ".json"))
                stage.World.Resources.Load<Template>(file["templates/".Length..^".json".Length])!.Build(parent: stage.Canvas);
        stage.World.Frame(0.02f);
    }
}
