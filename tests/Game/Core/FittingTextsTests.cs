/*
 * Builds each interface template in each language, puts the translated texts into their labels and
 * measures them without drawing. The test gathers the misfits of a whole language before it fails,
 * so one run names them all.
 */
namespace Velbrand.Tests;

/// <summary>Translations are longer than what they translate, and places stay as wide as they are.</summary>
public sealed class FittingTextsTests
{
    [Theory]
    [InlineData("en")]
    [InlineData("es")]
    [InlineData("fr")]
    [InlineData("de")]
    [InlineData("pt")]
    [InlineData("ru")]
    [InlineData("ko")]
    [InlineData("ja")]
    public void Every_text_of_the_interface_fits_its_place(string language)
    {
        using var world = new World();
        BuiltContent.AddTo(world);
        LocalizationManager.Instance.LoadLanguage(language);
        List<string> tooLong = [];
        int seen = 0;
        foreach (string template in ContentFolder.Find().List("templates", ".json").Select(static file => file["templates/".Length..^".json".Length]))
        {
            // Nothing wakes up in here.
            Node shelf = new("shelf") { Active = false };
            // Areas that stretch with their parent need a size to be measured against.
            shelf.Add<Area>().Size = new(1920, 1080);
            world.Resources.Load<Template>(template)!.Build(parent: shelf);
            // The shelf is inactive, so its texts are found only if hidden ones count.
            foreach (TextLocalizer text in shelf.GetAllBelow<TextLocalizer>(hidden: true))
                if (text.TargetKeys[0].Length > 0 && text.Node.Get<Label>() is { } label)
                {
                    seen++;
                    label.Text = LocalizationManager.Instance.GetText(text.TargetKeys[0]);
                    if (!Fits(label))
                        tooLong.Add($"{template}, {text.Node.Path}: {label.Text}");
                }
            shelf.Destroy();
        }
        Assert.Empty(tooLong);
        // Guards against passing because no texts were found.
        Assert.InRange(seen, 200, int.MaxValue);
    }

    private static bool Fits(Label label)
    {
        const float smallest = 0.7f, nearly = 0.1f;
        var text = new TextBlock();
        // A label that names no smallest size may shrink to 0.7 of its own: one of size 40 is
        // measured at 28.
        float size = label.MinSize > 0 ? label.MinSize : label.Size * smallest;
        text.Set(label.Text, World.Current.Resources.Load<Typeface>(label.Font), new(size, Spacing: label.Spacing, Wrap: label.Wrap), label.Area.Size);
        // A single line is held to the width only, while wrapped text must keep to the height as
        // well.
        return text.Extent.X <= label.Area.Width + nearly && (text.LineCount == 1 || text.Extent.Y <= label.Area.Height + nearly);
    }
}
