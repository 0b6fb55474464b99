/*
 * Reads a tiny PNG from memory and checks the pixels and measures of the sprite that comes out,
 * then feeds in cut-off data and expects null.
 */
namespace Velbrand.Engine.Tests;

public sealed class LooseSpriteTests
{
    // Two pixels: red at half strength, blue.
    private static readonly byte[] Picture = Convert.FromBase64String(
        "iVBORw0KGgoAAAANSUhEUgAAAAIAAAABCAYAAAD0In+KAAAAEUlEQVR4nGP4z8DQwMDw/z8ADX4DfuoeFyEAAAAASUVORK5CYII=");

    [Fact]
    public void A_downloaded_picture_is_placed_by_its_pivot()
    {
        Sprite sprite = LooseSprite.Read(Picture, "poster", new Vector2(0.5f, 0), 100)!;
        byte[] pixels = new byte[sprite.Page!.ByteCount];
        sprite.Page.Read(pixels);

        // The sprite may lie anywhere on its page, at four bytes a pixel. Colour is multiplied by
        // alpha, so half-strength red holds 128 twice.
        Assert.Equal([128, 0, 0, 128, 0, 0, 255, 255], pixels.Skip((sprite.Y * sprite.Page.Width + sprite.X) * 4).Take(8));
        Assert.Equal(new Vector2(0.8f, 0.4f), sprite.Extent);
        // Relative to the pivot: half the width, 0.5 * 0.8, to the left.
        Assert.Equal(new Vector2(-0.4f, -0.4f), sprite.Corner);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(20)]
    [InlineData(45)]
    public void What_cannot_be_read_is_no_picture(int length) => Assert.Null(LooseSprite.Read(Picture[..length], "torn", default, 100));
}
