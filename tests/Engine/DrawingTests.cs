/*
 * Draws small scenes and checks the colours of single pixels. Each test hands its scene to
 * DrawingThread.Run, which builds a Stage, runs one frame and returns a Shot; the pixels are
 * checked afterwards. The view is 100 pixels wide and high for 4 units, so x = 0 is pixel 50 and
 * one unit is 25 pixels, with y counted upwards.
 */
namespace Velbrand.Engine.Tests;

public sealed class DrawingTests
{
    private static readonly Colour red = new(1, 0, 0), green = new(0, 1, 0), blue = new(0, 0, 1);

    [DrawingFact]
    public async Task A_closed_door_hides_what_stands_deeper_whatever_its_order()
    {
        Shot shot = await DrawingThread.Run(screen =>
        {
            using var stage = new Stage();
            AddCamera(stage);
            AddSquare("door", new(0, 0, 12), red).Closed = true;
            // Order 32 alone would put the hero in front, but at depth 30 it stands behind the
            // closed door at 12. Both cover pixel 50, which must be red, and only the hero reaches
            // pixel 80.
            AddSquare("hero", new(1, 0, 30), green).Order = 32;
            // The window lies as deep as the door, and pixel 20 is outside the door.
            AddSquare("window", new(-1, 0, 12), blue).Order = -1;
            stage.Frames(1);
            return screen.Shoot(stage.World);
        });
        Assert.Equal([blue, red, green], new[] { shot[20, 50], shot[50, 50], shot[80, 50] });
    }

    /// <summary>What looks like one shape darkens what lies behind it once, however many pictures it is made of.</summary>
    [DrawingFact]
    public async Task A_union_of_see_through_pictures_covers_the_ground_once()
    {
        Shot shot = await DrawingThread.Run(screen =>
        {
            using var stage = new Stage();
            AddCamera(stage).Background = Colour.White;
            new Node("shadows").Add<Shadows>();
            stage.Frames(1);
            return screen.Shoot(stage.World);
        });
        Assert.Equal(0.5f, shot[25, 50].R, 0.01f); // one picture
        Assert.Equal(0.5f, shot[50, 50].R, 0.01f); // two
        Assert.Equal(0.25f, shot[90, 50].R, 0.01f); // the next union above the first
    }

    [DrawingFact]
    public async Task Two_bars_of_one_template_fill_independently()
    {
        Shot shot = await DrawingThread.Run(screen =>
        {
            using var stage = new Stage();
            AddCamera(stage);
            PictureRenderer bar = AddSquare("bar", new(0, 1, 0), red);
            bar.Size = new(4, 1);
            // The copy needs a material of its own, or the fill set below would shorten the first
            // bar too.
            PictureRenderer other = bar.Node.Copy().Get<PictureRenderer>()!;
            other.Node.Position = new(0, -1, 0);
            other.Material.Fill = 0.5f;
            // Both bars run from -2 to 2 and fill from the left, so half of 4 units ends at -2 + 2
            // = 0.
            Assert.Equal((2, 0), (bar.Bounds.Max.X, other.Bounds.Max.X));
            stage.Frames(1);
            return screen.Shoot(stage.World);
        });
        Assert.Equal([red, red, red, Colour.Black], new[] { shot[10, 75], shot[90, 75], shot[10, 25], shot[90, 25] });
    }

    [DrawingFact]
    public async Task Later_cameras_draw_into_a_picture_that_was_turned_grey()
    {
        Shot shot = await DrawingThread.Run(screen =>
        {
            using var stage = new Stage();
            Camera main = AddCamera(stage), extra = AddCamera(stage);
            Layer hero = Layer.Named("Hero");
            (main.Grey, main.Film, main.Layers) = (1, 0.001f, new(~hero.Bits));
            (extra.Order, extra.Clearing, extra.Layers) = (1, Clearing.Nothing, hero);
            AddSquare("door", new(-0.5f, 0, 12), red).Closed = true;
            AddSquare("hero", new(0.5f, 0, 30), green).Node.Layer = hero;
            stage.Frames(1);
            return screen.Shoot(stage.World);
        });
        // The hero reaches over this pixel too but is deeper than the door. The second camera
        // therefore has to respect the depth left by the first.
        Colour door = shot[50, 50];
        // Pure red counts for about 0.3 of the brightness, and grey has that value in every
        // channel.
        Assert.Equal(0.3f, door.R, 0.01f);
        Assert.Equal(0.3f, door.G, 0.01f);
        // The hero is drawn after the picture was turned grey, so it keeps its full colour.
        Assert.Equal(green, shot[80, 50]);
    }

    private sealed class Shadows : Renderer
    {
        private readonly Sprite sprite = White(80);

        public override Box Bounds => new(new(-2), new(2));

        protected internal override void Draw(QuadBatch quads)
        {
            // The second union holds the same square twice, which darkens once, and the third
            // covers that place again: 1 × 0.5 × 0.5 = 0.25.
            foreach (float[] places in new float[][] { [-1, 0], [1.5f, 1.5f], [1.5f] })
            {
                quads.BeginUnion(Colour.Black with { A = 0.5f });
                foreach (float x in places)
                    quads.Add(sprite, Matrix3x2.CreateScale(1 / 40f) * Matrix3x2.CreateTranslation(x, 0), Ink.White);
                quads.EndUnion();
            }
        }
    }

    /// <summary>Shows 4 units in 100 pixels, from -2 to 2.</summary>
    private static Camera AddCamera(Stage stage)
    {
        stage.World.Screen.Size = new(100, 100);
        // From 2 units away at 90 degrees, half the view is 2 × tan 45° = 2 units.
        Camera camera = new Node("camera") { Position = new(0, 0, -2) }.Add<Camera>();
        camera.FieldOfView = 90;
        return camera;
    }

    /// <summary>A square of two units around its place.</summary>
    private static PictureRenderer AddSquare(string name, Vector3 position, Colour colour)
    {
        // The sprite has 80 pixels for its 2 units, thus 40 pixels to a unit, the same scale that
        // Shadows uses.
        PictureRenderer square = new Node(name) { Position = position }.Add<PictureRenderer>();
        (square.Sprite, square.Colour) = (White(80), colour);
        return square;
    }

    /// <summary>
    /// White lets the colour of the renderer come out unchanged. The page gets a function that
    /// opens a new stream at each call, so it can be read more than once.
    /// </summary>
    internal static Sprite White(int side) => new()
    {
        Name = "white", Page = new(() => new MemoryStream(Packed(side * side * 4)), "", side, side),
        Width = side, Height = side, Corner = new(-side / 2f), Size = new(side), Origin = new(side / 2f),
    };

    /// <summary>
    /// Takes four bytes for each pixel, all 255, which is opaque white, and packs them with
    /// PicturePage.Write, the form in which a page expects its data.
    /// </summary>
    private static byte[] Packed(int length)
    {
        using var packed = new MemoryStream();
        PicturePage.Write(packed, Enumerable.Repeat((byte)255, length).ToArray());
        return packed.ToArray();
    }
}
