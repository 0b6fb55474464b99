using System.Runtime.InteropServices;
using Microsoft.Xna.Framework.Graphics;
using Rectangle = Microsoft.Xna.Framework.Rectangle;

namespace Velbrand.Benchmarks;

internal static partial class DrawingWork
{
    private const int FramesOfMemory = 500;
    private const int Count = 20_000, Pages = 8, PageSide = 64, Side = 16, Width = 1280, Height = 720;

    private static readonly Lazy<OffScreen> screen = new(static () =>
    {
        // Drawn by software, the pixels would cost far more than what is measured: this driver takes everything and draws nothing.
        if (OperatingSystem.IsLinux())
            SetVariable("GALLIUM_NOOP", "true", 1);
        return new();
    });

    /// <summary>A process has one for all.</summary>
    public static OffScreen Screen => screen.Value;

    /// <summary>Pictures of eight textures in shuffled order; the floor is the library's own batch with the same ones.</summary>
    public static Contest Pictures()
    {
        var random = new Random(1);
        (int Page, Vector2 Place)[] pictures = [.. Enumerable.Range(0, Count)
            .Select(_ => (random.Next(Pages), new Vector2(random.Next(Width - Side), random.Next(Height - Side))))];

        var world = new World();
        world.Screen.Size = new(Width, Height);
        new Node { Place = new Vector2(Width, Height) / 2 }.Add<Camera>().FlatSize = Height / 2;
        Sprite[] sprites = [.. Enumerable.Range(0, Pages).Select(static _ => Plain())];
        foreach ((int page, Vector2 place) in pictures)
        {
            PictureRenderer picture = new Node { Place = place }.Add<PictureRenderer>();
            (picture.Sprite, picture.Order) = (sprites[page], page);
        }
        world.Frame(0);

        GraphicsDevice device = Screen.Device;
        var target = new RenderTarget2D(device, Width, Height);
        var batch = new SpriteBatch(device);
        Texture2D[] textures = [.. Enumerable.Range(0, Pages).Select(_ => new Texture2D(device, PageSide, PageSide))];

        int frame = 0;
        return new("sorting and submitting 20,000 pictures", () =>
        {
            if (frame++ % FramesOfMemory == 0 && OperatingSystem.IsLinux())
                MakeMemoryReady();
            Screen.Painter.Paint(world, target);
            EndFrame();
        }, () =>
        {
            device.SetRenderTarget(target);
            batch.Begin(SpriteSortMode.FrontToBack);
            foreach ((int page, Vector2 place) in pictures)
                batch.Draw(textures[page], new(place.X, place.Y), new Rectangle(0, 0, Side, Side), Microsoft.Xna.Framework.Color.White, 0,
                    default, 1, SpriteEffects.None, (float)page / Pages);
            batch.End();
            EndFrame();
        }, AtMost: 0.6, () => Contest.Expect("pictures in view", world.FindAll<PictureRenderer>().Count(static p => p.IsInView), Count));

        // Only then does the driver let go of what the frame needed.
        void EndFrame()
        {
            device.SetRenderTarget(null);
            device.Present();
        }
    }

    /// <summary>One unit of the world is one pixel here.</summary>
    private static Sprite Plain() => new()
    {
        Name = "plain", Width = Side, Height = Side, Scale = 1 / PictureRenderer.UnitsPerWorld, Size = new(Side * PictureRenderer.UnitsPerWorld),
        Page = new(static () => Packed(new byte[PageSide * PageSide * 4]), "", PageSide, PageSide),
    };

    private static MemoryStream Packed(byte[] pixels)
    {
        var packed = new MemoryStream();
        PicturePage.Write(packed, pixels);
        packed.Position = 0;
        return packed;
    }

    /// <summary>
    /// That driver never gives back the buffers that it was sent, as a real one does. Without this, half of the time would be the
    /// system's, which has to clear new memory for each. The one frame that does it is among the slow ones, which do not count.
    /// </summary>
    private static unsafe void MakeMemoryReady()
    {
        const int trimThreshold = -1, mapThreshold = -3, blockSize = 30 << 20, blockCount = 40;
        SetOption(trimThreshold, int.MaxValue);
        SetOption(mapThreshold, 32 << 20);
        nint[] blocks = new nint[blockCount];
        for (int i = 0; i < blockCount; i++)
        {
            blocks[i] = (nint)NativeMemory.Alloc(blockSize);
            NativeMemory.Fill((void*)blocks[i], blockSize, 1);
        }
        foreach (nint block in blocks)
            NativeMemory.Free((void*)block);
    }

    [LibraryImport("libc", EntryPoint = "mallopt")]
    private static partial int SetOption(int option, int value);

    /// <summary>Variables that .NET sets do not reach the driver.</summary>
    [LibraryImport("libc", EntryPoint = "setenv", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int SetVariable(string name, string value, int overwrite);
}
