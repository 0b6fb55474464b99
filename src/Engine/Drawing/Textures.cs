using System.Diagnostics;
using Microsoft.Xna.Framework.Graphics;

namespace Velbrand.Engine;

/// <summary>
/// The pages of pictures on the graphics card: those in view, and those that will soon be. It takes milliseconds to bring a page
/// there, so it comes in bits, and a frame gives them only so much of its time.
/// A page takes the place of those that were needed longer ago. What is more urgent counts as needed later.
/// </summary>
internal sealed class Textures : IDisposable
{
    /// <summary>Frames after which something out of view hardly comes back at once.</summary>
    private const int AWhile = 120;
    /// <summary>Frames within which all that lies in view or beside it has been asked for.</summary>
    private const int Near = 32;

    private const int MostMoves = 6;

    /// <summary>How many pages are unpacked ahead of the one that goes to the graphics card; all at once would take a gigabyte.</summary>
    private const int Ahead = 4;

    /// <summary>What a frame gives to pages that nobody needs yet.</summary>
    private static readonly TimeSpan spare = TimeSpan.FromMilliseconds(1.5), much = TimeSpan.FromMilliseconds(12);

    private static readonly uint[] white = [0xffffffff];

    private readonly GraphicsDevice device;
    /// <summary>The main one first: what lies on the same board is drawn in few calls. Others come and go.</summary>
    private readonly List<Board> boards = [];
    private readonly List<PicturePage> missing = [], foreseen = [];
    private int frame, firstMove, moveCount;
    private TimeSpan left;
    private bool hasMain, hadTime;

    public Textures(GraphicsDevice device)
    {
        this.device = device;
        White = new(device, 1, 1);
        White.SetData(white);
    }

    public Texture2D White { get; }

    /// <summary>For quads without a picture: best a part of the texture that those around them use too.</summary>
    public (Texture2D Texture, Cut Cut) Plain => boards.Count > 0 ? (boards[0].Texture, boards[0].White) : (White, Cut.Whole);

    /// <summary>What a frame gives to pages that are in view already.</summary>
    public TimeSpan Patience { get; set; } = TimeSpan.MaxValue;

    /// <summary>Whether something in view has not arrived in time, so that this frame has no picture.</summary>
    public bool IsLate { get; private set; }

    /// <summary>How urgent the pages are that are asked for now.</summary>
    public Need Need { get; set; }

    /// <summary>Whether everything foreseen has come.</summary>
    public bool IsIdle => foreseen.Count == 0;

    /// <summary>How many pages have arrived since the beginning.</summary>
    public int Arrivals { get; private set; }

    /// <summary>What the boards take, with their smaller copies.</summary>
    public long ByteCount
    {
        get
        {
            long bytes = 0;
            foreach (Board board in boards)
                bytes += board.ByteCount;
            return bytes;
        }
    }

    /// <summary>A page that is not there yet is white until <see cref="LoadMissing"/>.</summary>
    public Texture2D Of(PicturePage page)
    {
        page.NeededAt = Math.Max(page.NeededAt, NeededAt(Need));
        if (Need == Need.Now)
            page.LastDrawn = frame;
        if (page.Place is { } place)
            return place.Board.Texture;
        if (Need == Need.Now)
        {
            if (!missing.Contains(page))
                missing.Add(page);
        }
        else if (frame >= page.RefusedUntil)
            Enqueue(page);
        return White;
    }

    /// <summary>A page is certain to be drawn soon.</summary>
    public void Foresee(PicturePage page)
    {
        page.NeededAt = NeededAt(Need.Now);
        if (page.Place is null)
            Enqueue(page);
    }

    private int NeededAt(Need need) => frame + (Need.Soon - need) * Near;

    /// <summary>The more urgent goes first, otherwise the one that came first. A page that has become more urgent moves up.</summary>
    private void Enqueue(PicturePage page)
    {
        int place = foreseen.IndexOf(page);
        if (place < 0)
        {
            place = foreseen.Count;
            foreseen.Add(page);
        }
        for (; place > 0 && foreseen[place - 1].NeededAt <= page.NeededAt - Near; place--)
            (foreseen[place - 1], foreseen[place]) = (page, foreseen[place - 1]);
    }

    /// <summary>Before a frame is drawn: goes on with what will be needed soon.</summary>
    /// <param name="hasTime">Whether nothing moves that could falter.</param>
    public void BeginFrame(bool hasTime)
    {
        frame++;
        IsLate = false;
        // What was late may be out of view by now.
        foreach (PicturePage page in missing)
            foreseen.Remove(page);
        foreseen.InsertRange(0, missing);
        missing.Clear();
        left = Patience;
        if (hasTime && !hadTime && boards.Count > 0)
            GatherOnMain();
        else if (boards.Count > 1 && frame % AWhile == 0 && !IsInView(boards[^1]))
            GiveBack(boards[^1]);
        hadTime = hasTime;
        if (foreseen.Count == 0)
            return;
        long start = AwaitCard();
        TimeSpan time = hasTime ? much : spare;
        while (foreseen.Count > 0 && Stopwatch.GetElapsedTime(start) < time)
        {
            PicturePage page = foreseen[0];
            if (page.Place is null && frame - page.NeededAt < AWhile)
            {
                // The place comes first: unpacking what has none would be in vain.
                if ((page.Delivery?.Place ?? FindPlace(page)) is { } place)
                {
                    StartFirst(foreseen);
                    page.Delivery!.Place = place;
                    if (!page.Delivery.IsUnpacked || !Finish(page, start, time))
                        return;
                }
                else if (page.NeededAt > frame)
                    return;
                else
                    page.RefusedUntil = frame + AWhile;
            }
            if (page.Place is null)
                page.Release();
            foreseen.RemoveAt(0);
        }
    }

    /// <summary>Loads the pages that were asked for in vain; answers whether they have come, so that everything must be asked again.</summary>
    public bool LoadMissing()
    {
        if (missing.Count == 0 || IsLate)
            return false;
        StartFirst(missing);
        long start = AwaitCard();
        while (missing.Count > 0)
        {
            StartFirst(missing);
            if (!Finish(missing[0], start, left))
            {
                IsLate = true;
                return false;
            }
            missing.RemoveAt(0);
        }
        if (left != TimeSpan.MaxValue)
            left -= Stopwatch.GetElapsedTime(start);
        return true;
    }

    /// <summary>
    /// Whatever is sent, the framework waits until all is drawn that was to be drawn before. That is no time of the pages: without
    /// this only one bit would go in each frame.
    /// </summary>
    /// <returns>When the sending begins.</returns>
    private long AwaitCard()
    {
        White.SetData(white);
        return Stopwatch.GetTimestamp();
    }

    private static void StartFirst(List<PicturePage> pages)
    {
        for (int i = 0; i < Ahead && i < pages.Count; i++)
            if (pages[i].Place is null)
                pages[i].Delivery ??= new(pages[i]);
    }

    /// <returns>Whether it has arrived in time.</returns>
    private bool Finish(PicturePage page, long start, TimeSpan time)
    {
        Delivery delivery = page.Delivery!;
        if (!delivery.Await(start, time) || (delivery.Place ??= FindPlace(page)) is not { } place || !delivery.Send(place, start, time))
            return false;
        (page.Place, page.Delivery) = (place, null);
        Arrivals++;
        return true;
    }

    /// <returns>null = it has to wait until something goes, because it is not in view yet.</returns>
    private BoardPlace? FindPlace(PicturePage page)
    {
        bool isMissing = missing.Contains(page);
        if (TryFindPlace(page) is { } free)
            return free;
        if (hasMain && (boards[0].MakeRoom(page, frame, isMissing ? Board.InView : page.NeededAt - Near)
            || isMissing && MayMove() && boards[0].MakeRoom(page, frame, int.MaxValue)))
            return TryFindPlace(page);
        if (!isMissing && boards.Count > 0 && (hasMain || page.NeededAt <= frame))
            return null;
        if (boards.Count == 0 || hasMain)
            boards.Add(new(device, Board.MostWidth / 2, page.Height));
        else
            AddMain();
        return TryFindPlace(page) ?? throw new InvalidDataException($"{page.File}: {page.Width} x {page.Height} pixels are too many for a texture.");
    }

    /// <summary>Whether others in view may be loaded again elsewhere to make room. If that does not help soon, the view needs another board.</summary>
    private bool MayMove()
    {
        if (frame - firstMove > AWhile)
            (firstMove, moveCount) = (frame, 0);
        return ++moveCount <= MostMoves;
    }

    /// <summary>It holds the largest views.</summary>
    private void AddMain()
    {
        const int height = 6656;
        boards.Insert(0, new(device, Board.MostWidth, height));
        hasMain = true;
    }

    private BoardPlace? TryFindPlace(PicturePage page)
    {
        foreach (Board board in boards)
            if (board.Take(page) is { } place)
                return place;
        return null;
    }

    /// <summary>
    /// The game starts with a small board, because a large one takes longer than a frame. When nothing moves that could falter, the
    /// main one takes over from all others, and what is in view is loaded again.
    /// </summary>
    private void GatherOnMain()
    {
        if (!hasMain)
            AddMain();
        while (boards.Count > 1)
            GiveBack(boards[^1]);
    }

    private bool IsInView(Board board) => board.Places.Any(place => frame - place.Page.LastDrawn < AWhile);

    private void GiveBack(Board board)
    {
        boards.Remove(board);
        board.Dispose();
    }

    public void Dispose()
    {
        foreach (PicturePage page in missing.Concat(foreseen))
            page.Release();
        boards.ForEach(static board => board.Dispose());
        White.Dispose();
    }
}

/// <summary>How urgent a page is.</summary>
internal enum Need
{
    /// <summary>It is in view, or certain to be soon.</summary>
    Now,
    /// <summary>It lies beside the view.</summary>
    Soon,
    /// <summary>It belongs to a part of the interface that may open at any moment.</summary>
    Perhaps,
}
