namespace Velbrand.Engine.Tests;

/// <summary>Without a font every character is half as wide as it is high.</summary>
public sealed class TextTests
{
    [Theory]
    [InlineData("one two three", 40, 2, 35)] // "one two" and "three"
    [InlineData("one two three", 45, 2, 35)] // no word is cut where there is room for a part of it
    [InlineData("one  two", 20, 2, 15)] // spaces at the end of a line take no room
    [InlineData("one\ntwo\n", 0, 3, 15)]
    [InlineData("abcdefgh", 20, 2, 20)] // a word without a place to break
    [InlineData("one two-three", 40, 2, 40)] // a line may end with a hyphen
    [InlineData("one two-three", 45, 2, 45)] // but only where the whole word has no room
    [InlineData("one push-it.", 45, 2, 40)] // and never before the little that follows it
    [InlineData("潜入屋顶", 10, 2, 10)]
    [InlineData("潜入。屋顶", 10, 3, 10)] // a full stop never begins a line
    [InlineData("「潜入」屋", 15, 2, 15)]
    [InlineData("문을 침입하다.", 25, 2, 25)] // Korean words are not cut
    [InlineData("新カメラ", 15, 2, 15)] // a foreign word is not cut
    [InlineData("敵のいる部屋", 25, 2, 20)] // Japanese lines end with a phrase where they can
    [InlineData("<color=#28E1FFFF>ab</color> c<d", 0, 1, 30)] // tags are not seen, other signs are
    [InlineData("", 40, 1, 0)]
    public void Lines_break_at_their_room(string text, float width, int lines, float widest)
    {
        var block = new TextBlock();
        block.Set(text, null, new(10), new(width, 0));
        Assert.Equal((lines, widest), (block.LineCount, block.Extent.X));
    }

    [Fact]
    public void A_text_shrinks_until_it_fits_and_no_further()
    {
        var block = new TextBlock();
        block.Set("four four", null, new(40, MinSize: 10, Wrap: false), new(90, 100));
        Assert.InRange(block.Size, 19.5f, 20);
        block.Set("a very long text for so little room", null, new(40, MinSize: 10), new(30, 12));
        Assert.Equal(10, block.Size);
    }

    /// <summary>The last word would begin on the first line, and jump to the next one when it no longer fits.</summary>
    [Fact]
    public void A_text_that_is_being_written_has_its_lines_from_the_start()
    {
        using var stage = new Stage();
        Node place = new("text", new Node("canvas").Add<Canvas>().Node);
        place.Add(new Area { Size = new(40, 100) });
        var label = new Label { Size = 10 };
        place.Add(label);
        label.WriteBeginning("one two three", 7);
        stage.Frames(1);
        Assert.Equal(("one two", 2 * Typeface.LineHeight * 10), (label.Text, label.TextHeight));
    }

    [Theory]
    [InlineData("12:34", 0.5f, 17.5f)] // the colon and the hundredths are half as wide
    [InlineData("1234", 0.5f, 20)]
    public void The_hundredths_of_a_clock_are_small(string text, float part, float width)
    {
        var block = new TextBlock();
        block.Set(text, null, new(10), default);
        block.Set(text, null, new(10, AfterColon: part), default);
        Assert.Equal(width, block.Extent.X);
    }
}
