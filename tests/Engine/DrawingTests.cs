namespace Velbrand.Engine.Tests;

public sealed class DrawingTests
{
    private static readonly Colour red = new(1, 0, 0), green = new(0, 1, 0), blue = new(0, 0, 1);

    [Fact]
    public async Task AClosedDoorHidesWhatStandsDeeperWhateverItsOrder()
    {
        Shot shot = await DrawingThread.Run(screen =>
        {
            using var stage = new Stage();
            AddCamera(stage);
            AddSquare("door", new(0, 0, 12), red).Closed = true;
            AddSquare("hero", new(1, 0, 30), green).Order = 32;
            AddSquare("window", new(-1, 0, 12), blue).Order = -1;
            stage.Frames(1);
            return screen.Shoot(stage.World);
        });
        Assert.Equal([blue, red, green], new[] { shot[20, 50], shot[50, 50], shot[80, 50] });
    }

    /// <summary>Shows 4 units in 100 pixels, from -2 to 2.</summary>
    private static Camera AddCamera(Stage stage)
    {
        stage.World.Screen.Size = new(100, 100);
        Camera camera = new Node("camera") { Position = new(0, 0, -2) }.Add<Camera>();
        camera.FieldOfView = 90;
        return camera;
    }

    /// <summary>A square of two units around its place.</summary>
    private static PictureRenderer AddSquare(string name, Vector3 position, Colour colour)
    {
        PictureRenderer square = new Node(name) { Position = position }.Add<PictureRenderer>();
        (square.Sprite, square.Colour) = (White(80), colour);
        return square;
    }

    private static Sprite White(int side) => new()
    {
        Name = "white", Page = new(() => new MemoryStream(Packed(side * side * 4)), "", side, side),
        Width = side, Height = side, Corner = new(-side / 2f), Size = new(side),
    };

    private static byte[] Packed(int length)
    {
        using var packed = new MemoryStream();
        PicturePage.Write(packed, Enumerable.Repeat((byte)255, length).ToArray());
        return packed.ToArray();
    }
}
