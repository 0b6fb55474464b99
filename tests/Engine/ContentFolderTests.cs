/*
 * Checks that a ContentFolder finds files regardless of letter case and opens nothing outside its
 * root. Each test works in its own temporary folder, which Dispose deletes.
 */
namespace Velbrand.Engine.Tests;

public sealed class ContentFolderTests : IDisposable
{
    private readonly string root = Directory.CreateTempSubdirectory("content").FullName;

    public void Dispose() => Directory.Delete(root, recursive: true);

    [Fact]
    public void Only_what_lies_in_the_folder_can_be_opened()
    {
        Directory.CreateDirectory(Path.Combine(root, "built/Texts"));
        File.WriteAllText(Path.Combine(root, "built/Texts/en.json"), "{}");
        string secret = Path.Combine(root, "secret.json");
        File.WriteAllText(secret, "secret");
        // The content root is one level below the temporary folder, so the secret is a real file
        // just outside it.
        var content = new ContentFolder(Path.Combine(root, "built"));

        Assert.Equal("{}", content.ReadText("texts/EN.json"));
        Assert.Equal(["Texts/en.json"], content.List("texts", ".json"));
        // Two ways up, an absolute path, which Path.Combine would take in place of the root, a
        // folder and an empty path.
        foreach (string path in (string[])["../secret.json", "texts/../../secret.json", secret, "texts", ""])
        {
            Assert.False(content.Has(path));
            Assert.Contains($"\"{path}\"", Assert.Throws<FileNotFoundException>(() => content.Open(path)).Message);
        }
    }

    [Fact]
    public void The_mark_that_editors_write_before_a_text_does_not_belong_to_it()
    {
        // WriteAllText adds no mark of its own, so it is written here as a character.
        File.WriteAllText(Path.Combine(root, "en.json"), "\uFEFF{}");
        Assert.Equal("{}", new ContentFolder(root).ReadText("en.json"));
    }
}
