/*
 * Checks which pages a Painter has on the card after painting a stage: what is in view, near it or
 * expected gets a place, and what is no longer needed may lose its own. A page's Place is null
 * while it is not there, and Paint returns false while something in view is missing, so the tests
 * paint repeatedly until the result comes or the time is up. The painting runs inside
 * DrawingThread.Run, and what that returns is checked afterwards. The helpers at the end build the
 * scene of white squares before a camera.
 */
namespace Velbrand.Engine.Tests;

/// <summary>Pages of pictures come to the graphics card while the game goes on.</summary>
public sealed class PageLoadingTests
{
    private const int Side = 64;

    [DrawingFact]
    public async Task The_last_picture_stays_until_what_has_come_into_view_is_loaded()
    {
        // The page's reader blocks on this until Set, so the second Paint surely finds the page
        // missing, however fast the machine is.
        using var disk = new ManualResetEventSlim();
        (bool before, bool meanwhile, Colour after) = await DrawingThread.Run(screen =>
        {
            using var stage = new Stage();
            AddCamera(stage);
            stage.Frames(1);
            // With hardly any patience Paint comes back without the page instead of waiting for a
            // reader that is held up.
            screen.Painter.Patience = TimeSpan.FromMilliseconds(1);
            try
            {
                bool before = screen.Painter.Paint(stage.World);
                AddSquare(0, Page(disk, side: 512));
                stage.Frames(1);
                bool isThere = screen.Painter.Paint(stage.World);
                disk.Set();
                Assert.True(SpinWait.SpinUntil(() => screen.Painter.Paint(stage.World), 20_000));
                return (before, isThere, screen.Shoot(stage.World)[50, 50]);
            }
            finally
            {
                // The painter was handed in, not made here, so it must not keep the short
                // patience.
                screen.Painter.Patience = TimeSpan.MaxValue;
            }
        });
        Assert.Equal((true, false, Colour.White), (before, meanwhile, after));
    }

    [DrawingFact]
    public async Task What_lies_beside_the_view_is_loaded_before_it_comes_into_view()
    {
        (PicturePage near, PicturePage far) = (Page(), Page());
        await DrawingThread.Run(screen =>
        {
            using var stage = new Stage();
            AddCamera(stage);
            // The view ends at x = 2: the square at 3.5 is near enough to be loaded ahead, the one
            // at 9 is not.
            AddSquare(3.5f, near);
            AddSquare(9, far);
            stage.Frames(1);
            return SpinWait.SpinUntil(() => screen.Painter.Paint(stage.World) && near.Place is not null, 20_000);
        });
        Assert.Equal((true, false), (near.Place is not null, far.Place is not null));
    }

    [DrawingFact]
    public async Task What_has_been_out_of_view_for_longest_goes_when_there_is_too_much()
    {
        const int large = 2048;
        byte[] packed = Pack(large);
        // At four bytes a pixel a page takes 16 MiB unpacked, so the 14 come to 224 MiB, more than
        // the painter keeps. They share one packed array, which is therefore made only once.
        PicturePage[] pages = [.. Enumerable.Range(0, 14).Select(_ => Page(packed: packed, side: large))];
        bool[] kept = await DrawingThread.Run(screen =>
        {
            using var stage = new Stage();
            AddCamera(stage);
            PictureRenderer square = AddSquare(0, pages[0]);
            foreach (PicturePage page in pages)
            {
                square.Sprite = Sprite(page);
                stage.Frames(1);
                for (int i = 0; i < 20; i++)
                    screen.Painter.Paint(stage.World);
            }
            return pages.Select(static page => page.Place is not null).ToArray();
        });
        Assert.False(kept[0]);
        Assert.All(kept[^8..], Assert.True);
        Array.ForEach(pages, static page => page.Release());
    }

    [DrawingFact]
    public async Task A_film_right_after_the_start_finds_room_for_its_first_picture()
    {
        PicturePage film = Page(side: 1024);
        bool hasCome = await DrawingThread.Run(screen =>
        {
            // Another painter has all of the card before it, as the game has at its start.
            using var painter = new Painter(screen.Device);
            using var stage = new Stage();
            AddCamera(stage);
            AddSquare(0, Page());
            stage.Frames(1);
            painter.Paint(stage.World);
            // The film is in no square; being expected is the only thing that brings it in.
            stage.World.Screen.Expected = [film];
            return SpinWait.SpinUntil(() => painter.Paint(stage.World) && film.Place is not null, 20_000);
        });
        Assert.True(hasCome);
    }

    /// <summary>Small pages that stay in view lie between those that are not needed any more: together there is enough room, but in no place.</summary>
    [DrawingFact]
    public async Task A_large_page_finds_room_where_small_ones_in_view_are_scattered()
    {
        const int large = 4096, small = 512;
        byte[] packed = Pack(small);
        PicturePage[] pages = [.. Enumerable.Range(0, 192).Select(_ => Page(packed: packed, side: small))];
        PicturePage wide = Page(side: large);
        (long before, long after) = await DrawingThread.Run(screen =>
        {
            using var stage = new Stage();
            AddCamera(stage);
            PictureRenderer[] squares = [.. pages.Select(page => AddSquare(0, page))];
            stage.Frames(1);
            screen.Painter.Paint(stage.World);
            // One page in eight stays in view, 24 of 192. The other 168 cover far more than the 64
            // small pages that equal the wide one, but those in view lie scattered among them.
            for (int i = 0; i < squares.Length; i++)
                squares[i].Node.Active = i % 8 == 0;
            stage.Frames(1);
            screen.Painter.Paint(stage.World);
            screen.Painter.Paint(stage.World);
            long bytes = screen.Painter.Pages.Bytes;
            AddSquare(0, wide);
            stage.Frames(1);
            screen.Painter.Paint(stage.World);
            return (bytes, screen.Painter.Pages.Bytes);
        });
        // The wide page has to fit into the memory already taken: the bytes may not grow, and the
        // 24 pages in view must still have a place.
        Assert.InRange(after, 1, before);
        Assert.NotNull(wide.Place);
        Assert.All(pages.Where(static (_, i) => i % 8 == 0), static page => Assert.NotNull(page.Place));
        Array.ForEach([.. pages, wide], static page => page.Release());
    }

    [DrawingFact]
    public async Task What_finds_no_room_is_not_unpacked_and_comes_as_soon_as_it_is_expected()
    {
        const int large = 2048;
        byte[] packed = Pack(large);
        PicturePage[] pages = [.. Enumerable.Range(0, 14).Select(_ => Page(packed: packed, side: large))];
        int unpacked = 0;
        // Counts how often the page's data is opened, which shows whether unpacking was tried at
        // all.
        var beside = new PicturePage(() =>
        {
            unpacked++;
            return new MemoryStream(packed);
        }, "", large, large);
        (int inVain, bool hasCome) = await DrawingThread.Run(screen =>
        {
            using var painter = new Painter(screen.Device);
            using var stage = new Stage();
            AddCamera(stage);
            PictureRenderer[] squares = [.. pages.Select(page => AddSquare(0, page))];
            AddSquare(3.5f, beside);
            // The 14 pages in view leave no room, so beside gets no place and the 20 frames run in
            // full without opening it.
            Paint(20);
            int inVain = unpacked;
            squares[^1].Node.Active = false;
            stage.World.Screen.Expected = [beside];
            // A busy machine may take its time to unpack.
            Paint(4000);
            return (inVain, beside.Place is not null);

            // Stops as soon as beside has a place. With 5 ms of sleep a frame, 4000 frames allow
            // at least 20 seconds.
            void Paint(int frames)
            {
                for (int i = 0; i < frames && beside.Place is null; i++)
                {
                    stage.Frames(1);
                    painter.Paint(stage.World);
                    Thread.Sleep(5);
                }
            }
        });
        Assert.Equal((0, true), (inVain, hasCome));
    }

    /// <summary>Shows 4 units, from -2 to 2.</summary>
    private static void AddCamera(Stage stage)
    {
        stage.World.Screen.Size = new(100, 100);
        new Node("camera").Add<Camera>().FlatSize = 2;
    }

    private static PictureRenderer AddSquare(float x, PicturePage page)
    {
        PictureRenderer square = new Node("square") { Position = new(x, 0, 0) }.Add<PictureRenderer>();
        square.Sprite = Sprite(page);
        return square;
    }

    /// <summary>
    /// Takes 64 by 64 pixels whatever the side of the page; as the pages are white all over, it
    /// does not matter which.
    /// </summary>
    private static Sprite Sprite(PicturePage page) => new()
    {
        Name = "white", Page = page, Width = Side, Height = Side, Corner = new(-Side / 2), Size = new(Side), Origin = new(Side / 2),
    };

    /// <param name="disk">Reading waits for it.</param>
    private static PicturePage Page(ManualResetEventSlim? disk = null, byte[]? packed = null, int side = Side) => new(() =>
    {
        // Runs when the page is read, not when it is made; without a packed array the bytes are
        // packed anew at that moment.
        disk?.Wait();
        return new MemoryStream(packed ?? Pack(side));
    }, "", side, side);

    private static byte[] Pack(int side)
    {
        using var packed = new MemoryStream();
        // Four bytes of 255 a pixel give opaque white: 64 * 64 * 4 = 16,384 bytes for a page of
        // the usual side.
        PicturePage.Write(packed, Enumerable.Repeat((byte)255, side * side * 4).ToArray());
        return packed.ToArray();
    }
}
