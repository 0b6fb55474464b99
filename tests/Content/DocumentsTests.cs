/*
 * Checks that copying a folder of JSON documents stops at a missing comma, with a message that
 * begins with the document's relative path and the line, all in a temporary folder that Dispose
 * deletes.
 */
namespace Velbrand.Content.Tests;

public sealed class DocumentsTests : IDisposable
{
    private readonly DirectoryInfo root = Directory.CreateTempSubdirectory("documents");

    public void Dispose() => root.Delete(recursive: true);

    [Fact]
    public void One_that_lacks_a_comma_is_named_with_the_line()
    {
        string content = root.CreateSubdirectory("content/texts").Parent!.FullName, output = root.CreateSubdirectory("out").FullName;
        File.WriteAllText(Path.Combine(content, "texts", "en.json"), "{\n  \"yes\": \"Yes\" // comments are fine\n  \"no\": \"No\"\n}");
        string fault = Assert.Throws<InvalidDataException>(() => Documents.Copy(content, output, except: "sounds")).Message;
        Assert.StartsWith("texts/en.json, line 3: ", fault, StringComparison.Ordinal);
    }
}
