/*
 * Builds small SVG drawings into packed pages in a temporary folder, reads them back through a
 * PictureIndex and compares places, parts and single pixels. The constructor writes the palette,
 * room and level that a build needs; a test adds drawings with Draw or replaces documents with
 * Write, calls Build and looks at points with ColourAt. Output and store stay under the same root,
 * so a second Build in a test meets what the first one left. The distance test needs none of this
 * and drives a Packer directly.
 */
namespace Velbrand.Content.Tests;

/// <summary>Small drawings go through the whole build; what is checked is what the game reads.</summary>
public sealed class PictureBuildTests : IDisposable
{
    private const string Red = "#FF0000", Blue = "#0000FF", Wall = "#0C1924";
    private readonly string root = Directory.CreateTempSubdirectory("pictures").FullName;

    public PictureBuildTests()
    {
        // Sets correspond by position: the first of "harbour", #0C1924, becomes #152E3C in
        // "cells", and the second, #152E3C, becomes #00FF00. That overlap is what the repainting
        // test relies on.
        Write("palette.json", """
            { "colors": { "red": { "hex": "#FF0000" } }, "rooms": {
              "harbour": ["#0C1924", "#152E3C", "#1F4757", "#346778"], "cells": ["#152E3C", "#00FF00", "#35463B", "#566A57"] } }
            """);
        // The bench belongs to the cell through this list, a door through its place at x 20 on the
        // cell's edge. The crate is named nowhere.
        Write("rooms/level1.json", """{ "rooms": { "cell": { "colours": "cells", "things": ["bench 3"]} } }""");
        Write("levels/Level1.json", """
            { "rooms": [{ "id": "cell", "x0": 0, "x1": 20, "floor": 0, "height": 30 }], "doors": [{ "x": 20, "y": 0 }] }
            """);
        Directory.CreateDirectory(Path.Combine(root, "stories"));
        Directory.CreateDirectory(Path.Combine(root, "pictures"));
    }

    public void Dispose() => Directory.Delete(root, recursive: true);

    private void Write(string path, string text)
    {
        string file = Path.Combine(root, path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
    }

    /// <summary>
    /// The default sheet runs from -20 to 20 both ways, so point 0,0 lies in its middle. What is
    /// given as "more" lands among the attributes of the svg element.
    /// </summary>
    private void Draw(string name, string inside, string sheet = "-20 -20 40 40", string more = "") =>
        Write($"pictures/{name}.svg", $"""<svg xmlns="http://www.w3.org/2000/svg" viewBox="{sheet}" {more}>{inside}</svg>""");

    /// <summary>As in a file: some languages write another minus.</summary>
    private static string Box(string colour, int x, int y, int size) =>
        FormattableString.Invariant($"""<path fill="{colour}" d="M{x},{y} h{size} v{size} h-{size} Z"/>""");

    /// <summary>
    /// Drawings and plan are made anew on each call, so files written or deleted since the last one
    /// are noticed. Another output and store give a build that can reuse nothing.
    /// </summary>
    private PictureIndex Build(string output = "out", string store = "store")
    {
        var drawings = new Drawings(root);
        new PictureBuild(drawings, Path.Combine(root, output, "pictures"), Path.Combine(root, store), "1").Run(new PicturePlan(root, drawings).Groups);
        return new(new ContentFolder(Path.Combine(root, output)));
    }

    /// <summary>The colour at a point of the drawing: "#FF0000", or "" for nothing.</summary>
    private static string ColourAt(Sprite sprite, float x, float y)
    {
        // Corner is where the sprite's first pixel lies in the drawing. With a corner of 2,-6 the
        // point 3,-5 is 1,1 from it, times the scale.
        Vector2 pixel = (new Vector2(x, y) - sprite.Corner) * sprite.Scale;
        // Beyond its edges the page may hold other sprites, so such points must not be read. The
        // test comes before the cast to int, which would turn -0.5 into 0.
        if (sprite.Page is null || pixel.X < 0 || pixel.Y < 0 || pixel.X >= sprite.Width || pixel.Y >= sprite.Height)
            return "";
        byte[] pixels = new byte[sprite.Page.ByteCount];
        sprite.Page.Read(pixels);
        // Rows are as wide as the whole page, not the sprite, and a pixel takes four bytes, the
        // last of them its alpha.
        int at = ((sprite.Y + (int)pixel.Y) * sprite.Page.Width + sprite.X + (int)pixel.X) * 4;
        return pixels[at + 3] == 0 ? "" : $"#{pixels[at]:X2}{pixels[at + 1]:X2}{pixels[at + 2]:X2}";
    }

    [Fact]
    public void A_picture_keeps_its_place_when_its_empty_edges_go()
    {
        // The box covers 2 to 10 across and -6 to 2 down. Size and origin still describe the whole
        // sheet, while corner and extent describe only the box.
        Draw("Art/icons/lock", Box(Red, 2, -6, 8), more: """data-slice="12" data-marks="hole:4 -2" """);
        Sprite lockSign = Build()["Art/icons/lock"];
        Assert.Equal((new Vector2(40, 40), new Vector2(20, 20), 12f), (lockSign.Size, lockSign.Origin, lockSign.Border));
        Assert.Equal(new Vector2(4, -2), lockSign.Marks["hole"]);
        Assert.Equal(new Vector2(2, -6), lockSign.Corner);
        Assert.Equal(new Vector2(8, 8), lockSign.Extent);
        Assert.Equal(Red, ColourAt(lockSign, 3, -5));
    }

    [Fact]
    public void Parts_move_by_themselves_and_the_whole_shows_what_is_seen_first()
    {
        // The head is moved by 5, so its blue box covers 5 to 9 across and 0 to 4 down. Its mark,
        // given in the drawing's coordinates, becomes the pivot of the part.
        Draw("Art/devices/camera", $"""
            <g id="still">{Box(Red, -10, -10, 4)}</g>
            <g id="head" transform="translate(5 0)">{Box(Blue, 0, 0, 4)}</g>
            <g id="wreck" display="none">{Box(Red, 10, 10, 4)}</g>
            """, more: """data-marks="head:5 1" """);
        Sprite camera = Build()["Art/devices/camera"];
        Assert.Equal([("still", false), ("head", false), ("wreck", true)], camera.Parts.Select(p => (p.Name, p.IsHidden)));
        Assert.Equal(new Vector2(5, 1), camera.Parts[1].Pivot);
        // The hidden wreck is missing from the whole picture at 11,11, yet its own sprite must
        // have it, or it could not be shown later.
        Assert.Equal((Red, Blue, ""), (ColourAt(camera, -9, -9), ColourAt(camera, 6, 1), ColourAt(camera, 11, 11)));
        Assert.Equal(("", Blue), (ColourAt(camera.Parts[1].Sprite, -9, -9), ColourAt(camera.Parts[1].Sprite, 6, 1)));
        Assert.Equal(Red, ColourAt(camera.Parts[2].Sprite, 11, 11));
    }

    [Fact]
    public void Rooms_repaint_their_pictures_and_the_doors_in_them()
    {
        Draw("Art/dressing/bench", Box(Wall, 0, 0, 4) + Box("#152E3C", 4, 0, 4));
        Draw("Art/props/door_stone", Box("#152E3C", 0, 0, 4));
        Draw("Art/props/crate", Box(Red, 0, 0, 4));
        PictureIndex pictures = Build();
        Sprite bench = pictures.Find("Art/dressing/bench", "cells")!;
        // one set's first colour is the other's second: neither may be replaced twice
        Assert.Equal(("#152E3C", "#00FF00"), (ColourAt(bench, 1, 1), ColourAt(bench, 5, 1)));
        Assert.Equal("#00FF00", ColourAt(pictures.Find("Art/props/door_stone", "cells")!, 1, 1));
        // With no room that names it and no colour from the sets, the crate needs no second
        // version, so the search must return the very same sprite.
        Assert.Same(pictures["Art/props/crate"], pictures.Find("Art/props/crate", "cells"));
    }

    [Fact]
    public void A_cut_scene_takes_pictures_apart_at_what_its_lines_move()
    {
        // The lines name only "wagon" and "lamp", so the group "unmoved" gets no part of its own
        // name.
        Write("stories/L1.json", """
            { "lines": [{ "panel": "train", "for": 2 }, { "move": "wagon", "to": [9, 0] }, { "off": "lamp" }] }
            """);
        Draw("Art/stories/L1/train", $"""
            <g id="mid">{Box(Red, -20, 0, 4)}<g id="wagon" data-pivot="3 4"><g transform="translate(0 5)">{Box(Blue, 0, 0, 4)}
            <g id="lamp">{Box(Red, 6, 0, 2)}</g></g></g><g id="unmoved">{Box(Red, -10, 0, 4)}</g></g>
            """);
        Sprite train = Build().Find("Art/stories/L1/train", "L1")!;
        // What lies before, in and after the wagon goes into nameless parts, which keeps the order
        // of drawing: the first red box in "mid", the blue box in "wagon", then the lamp, and last
        // the unmoved box in "mid" again.
        Assert.Equal([("mid", ""), ("", "mid"), ("wagon", "mid"), ("", "wagon"), ("lamp", "wagon"), ("", "mid")], train.Parts.Select(p => (p.Name, p.Parent)));
        Assert.Equal(new Vector2(3, 4), train.Parts[2].Pivot);
        // The wagon itself only carries the pivot and its children; its paint is in the nameless
        // part after it.
        Assert.Null(train.Parts[2].Sprite.Page);
        // The inner group moves everything down by 5: the blue box covers 0 to 4 across and 5 to 9
        // down, the lamp 6 to 8 and 5 to 7. So 7,6 is empty here and red in the lamp's part.
        Assert.Equal((Blue, ""), (ColourAt(train.Parts[3].Sprite, 1, 6), ColourAt(train.Parts[3].Sprite, 7, 6)));
        Assert.Equal(Red, ColourAt(train.Parts[4].Sprite, 7, 6));
    }

    [Fact]
    public void Only_what_has_changed_is_drawn_again()
    {
        // Only the difference between two counts is used, so it does not matter how many files the
        // first build stores.
        int Drawn() => Directory.GetFiles(Path.Combine(root, "store")).Length;
        foreach (string name in (string[])["icons/lock", "props/crate", "props/barrel", "props/sack"])
            Draw("Art/" + name, Box(Red, 0, 0, 8));
        Build();
        string icons = Path.Combine(root, "out/pictures/interface.pictures");
        (DateTime before, int drawn) = (File.GetLastWriteTimeUtc(icons), Drawn());
        Draw("Art/props/crate", Box(Blue, 0, 0, 8));
        File.Delete(Path.Combine(root, "pictures/Art/props/barrel.svg"));
        PictureIndex pictures = Build();
        // The blue crate adds one file to the store; the deleted barrel and the unchanged sack add
        // none. The file of the icons keeps its time because nothing in its group has changed.
        Assert.Equal((before, drawn + 1), (File.GetLastWriteTimeUtc(icons), Drawn()));
        Assert.Equal((Blue, Red), (ColourAt(pictures["Art/props/crate"], 1, 1), ColourAt(pictures["Art/props/sack"], 1, 1)));
        Assert.Null(pictures.Find("Art/props/barrel"));
    }

    [Fact]
    public void A_build_that_was_cut_off_leaves_no_trace()
    {
        Draw("Art/props/crate", Box(Red, 0, 0, 8));
        // An element that the build refuses, so the first run fails while the crate beside it is
        // in order.
        Draw("Art/props/sack", "<text/>");
        Assert.Throws<AggregateException>(() => Build());
        Draw("Art/props/sack", Box(Blue, 0, 0, 8));
        Build();
        // the power went while this group was written
        File.Delete(Path.Combine(root, "out/pictures/props.stamp"));
        File.WriteAllText(Path.Combine(root, "out/pictures/props.pixels"), "half");
        Build();
        // A build from nothing, with its own store, is the measure: each of its files must be
        // matched byte for byte by the folder that went through both accidents.
        Build("clean", "clean store");
        foreach (string file in Directory.GetFiles(Path.Combine(root, "clean/pictures")))
            Assert.Equal(File.ReadAllBytes(file), File.ReadAllBytes(Path.Combine(root, "out/pictures", Path.GetFileName(file))));
    }

    [Theory]
    [InlineData("""<text x="1">Hello</text>""", "<text>")]
    [InlineData("""<path fill="mint" d="M0,0 h4 v4 Z"/>""", "\"mint\"")]
    [InlineData("""<g transform="skewX(3)"/>""", "skewX")]
    public void A_fault_names_its_picture(string inside, string named)
    {
        Draw("Art/icons/broken", inside);
        // Faults in drawings arrive gathered in an AggregateException; the first one inside must
        // name the picture.
        Exception wrong = Assert.Throws<AggregateException>(() => Build()).InnerException!;
        Assert.Contains("Art/icons/broken.svg", wrong.Message);
        Assert.Contains(named, wrong.Message);
    }

    [Theory]
    [InlineData("rooms/level1.json", """{ "ground": 0 }""", ": \"rooms\" is missing")]
    [InlineData("rooms/level1.json", """{ "rooms": { "cell": { "wall": 3 } } }""", "String")]
    [InlineData("stories/L1.json", """{ "lines": [{ "panel": "a" }""", ", line 1: ")]
    public void A_fault_names_its_document(string document, string text, string told)
    {
        Write(document, text);
        // Unlike a fault in a drawing, one in a document arrives bare: Assert.Throws accepts only
        // this exact type.
        InvalidDataException wrong = Assert.Throws<InvalidDataException>(() => Build());
        Assert.StartsWith(document, wrong.Message);
        Assert.Contains(told, wrong.Message);
    }

    [Fact]
    public void Pictures_on_a_page_keep_their_distance()
    {
        // The fixed seed gives the same sizes on every run.
        var dice = new Random(7);
        var packer = new Packer(512, 8);
        var placed = new List<(int X, int Y, int Width, int Height)>();
        for (int i = 0; i < 400; i++)
        {
            (int width, int height) = (dice.Next(1, 90), dice.Next(1, 90));
            // Place gives null when a rectangle finds no room. The loop goes on, since a smaller
            // one may still fit: 400 rectangles of about 45 by 45 are some three times what the
            // page holds.
            if (packer.Place(width, height) is var (x, y))
                placed.Add((x, y, width, height));
        }
        Assert.True(placed.Sum(p => p.Width * p.Height) > 512 * 512 / 2, "half of the page is empty");
        Assert.All(placed, p => Assert.True(p.X >= 8 && p.Y >= 8 && p.X + p.Width + 8 <= packer.Width && p.Y + p.Height + 8 <= packer.Height));
        // Each pair is compared once. Two are too close only if they overlap on both axes after 8
        // is added: with X 8 and width 10, a neighbour at 26 passes and one at 25 does not, if
        // their rows meet.
        foreach ((int i, (int X, int Y, int Width, int Height) a) in placed.Index())
            Assert.DoesNotContain(placed.Skip(i + 1), b => a.X < b.X + b.Width + 8 && b.X < a.X + a.Width + 8 && a.Y < b.Y + b.Height + 8 && b.Y < a.Y + a.Height + 8);
    }
}
