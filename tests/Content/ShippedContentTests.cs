namespace Velbrand.Content.Tests;

public class ShippedContentTests
{
    /// <summary>What authors see with "check" must not wait until somebody plays that far.</summary>
    [Fact]
    public void NothingIsWrongInPicturesRoomsAndCutScenes()
    {
        var folder = new DirectoryInfo(AppContext.BaseDirectory);
        while (!File.Exists(Path.Combine(folder.FullName, "Velbrand.slnx")))
            folder = folder.Parent!;
        Assert.Empty(ContentCheck.Find(Path.Combine(folder.FullName, "content")));
    }
}
