using System.Diagnostics;
using Microsoft.Xna.Framework.Graphics;

namespace Velbrand.Engine;

/// <summary>
/// The pages of pictures on the graphics card: those in view, and those that will soon be. It takes milliseconds to bring a page
/// there, so it comes in bits, and a frame gives them only so much of its time.
/// </summary>
internal sealed class Textures : IDisposable
{
    /// <summary>Frames after which something out of view hardly comes back at once.</summary>
    private const int AWhile = 120;
    /// <summary>Frames within which all that lies in view or beside it has been asked for.</summary>
    private const int Near = 32;

    /// <summary>How many pages are unpacked ahead of the one that goes to the graphics card; all at once would take a gigabyte.</summary>
    private const int Ahead = 8;

    /// <summary>What a frame gives to pages that nobody needs yet.</summary>
    private static readonly TimeSpan spare = TimeSpan.FromMilliseconds(1.5), much = TimeSpan.FromMilliseconds(12);

    private static readonly uint[] white = [0xffffffff];

    private readonly GraphicsDevice device;
    /// <summary>The main one first: what lies on the same board is drawn in few calls. Others come and go.</summary>
    private readonly List<Board> boards = [];
    private readonly List<PicturePage> loaded = [], missing = [], foreseen = [];
    private int frame, fullUntil;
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

    /// <summary>Whether pages are asked for that will only be needed soon.</summary>
    public bool LooksAhead { get; set; }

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
        page.LastAsked = frame;
        if (!LooksAhead)
            page.LastDrawn = frame;
        if (page.Place is { } place)
            return place.Board.Texture;
        if (LooksAhead && frame < fullUntil)
            return White;
        List<PicturePage> wanted = LooksAhead ? foreseen : missing;
        if (!wanted.Contains(page))
            wanted.Add(page);
        return White;
    }

    /// <summary>A page is certain to be needed soon: it comes before all that only may be.</summary>
    public void Foresee(PicturePage page)
    {
        page.LastDrawn = page.LastAsked = frame;
        if (page.Place is not null || page.IsDue)
            return;
        page.IsDue = true;
        foreseen.Remove(page);
        foreseen.Insert(foreseen.FindLastIndex(static other => other.IsDue) + 1, page);
    }

    /// <summary>Before a frame is drawn: goes on with what will be needed soon.</summary>
    /// <param name="hasTime">Whether nothing moves that could falter.</param>
    public void BeginFrame(bool hasTime)
    {
        frame++;
        IsLate = false;
        // What was late may be out of view by now.
        foreach (PicturePage page in missing)
        {
            page.IsDue = true;
            foreseen.Remove(page);
        }
        foreseen.InsertRange(0, missing);
        missing.Clear();
        if (hasTime && !hadTime && boards.Count > 0)
            GatherOnMain();
        else if (boards.Count > 1 && frame % AWhile == 0 && !IsInView(boards[^1]))
            GiveBack(boards[^1]);
        hadTime = hasTime;
        if (foreseen.Count == 0)
            return;
        long start = AwaitCard();
        while (foreseen.Count > 0)
        {
            PicturePage page = foreseen[0];
            if (page.Place is null && frame - page.LastAsked < AWhile)
            {
                StartFirst(foreseen);
                if (!page.Delivery!.IsUnpacked || !Finish(page, start, hasTime ? much : spare))
                {
                    if (frame < fullUntil)
                        GiveUp();
                    return;
                }
            }
            else if (page.Place is null)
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
            if (!Finish(missing[0], start, Patience))
            {
                IsLate = true;
                return false;
            }
            missing.RemoveAt(0);
        }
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

    /// <summary>There is no room for what only may be needed.</summary>
    private void GiveUp()
    {
        foreach (PicturePage page in foreseen)
            if (!page.IsDue)
                page.Release();
        foreseen.RemoveAll(static page => !page.IsDue);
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
        (page.Place, page.Delivery, page.IsDue) = (place, null, false);
        loaded.Remove(page);
        loaded.Add(page);
        Arrivals++;
        return true;
    }

    /// <returns>null = it has to wait until something goes, because it is not in view yet.</returns>
    private BoardPlace? FindPlace(PicturePage page)
    {
        bool isMissing = missing.Contains(page), isNeeded = isMissing || page.IsDue;
        do
        {
            if (TryFindPlace(page) is { } place)
                return place;
        }
        while (hasMain && ReleaseUnseen(page.ByteCount, isNeeded));
        if (!isMissing && boards.Count > 0 && (hasMain || !isNeeded))
        {
            if (!isNeeded)
                fullUntil = frame + AWhile;
            return null;
        }
        if (boards.Count == 0 || hasMain)
            boards.Add(new(device, Board.MostWidth / 2, page.Height));
        else
            AddMain();
        return TryFindPlace(page) ?? throw new InvalidDataException($"{page.File}: {page.Width} x {page.Height} pixels are too many for a texture.");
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
            if (board.Take(page.Width, page.Height) is { } place)
                return place;
        return null;
    }

    /// <summary>Those go first that were out of view for longest.</summary>
    /// <param name="bytes">So much is enough.</param>
    /// <param name="isNeeded">Whether it is for something that is sure to be drawn. What only lies near the view gives way to that.</param>
    /// <returns>Whether anybody has gone.</returns>
    private bool ReleaseUnseen(int bytes, bool isNeeded)
    {
        loaded.Sort(static (one, other) => one.LastAsked.CompareTo(other.LastAsked));
        foreach (PicturePage page in loaded)
            if (bytes > 0 && (isNeeded ? frame - page.LastDrawn > 1 : frame - page.LastAsked >= Near))
            {
                bytes -= page.ByteCount;
                page.Release();
            }
        return loaded.RemoveAll(static page => page.Place is null) > 0;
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
        fullUntil = 0;
    }

    private bool IsInView(Board board) => loaded.Exists(page => page.Place?.Board == board && frame - page.LastDrawn < AWhile);

    private void GiveBack(Board board)
    {
        foreach (PicturePage page in loaded.Concat(foreseen))
            if ((page.Place ?? page.Delivery?.Place)?.Board == board)
                page.Release();
        loaded.RemoveAll(static page => page.Place is null);
        boards.Remove(board);
        board.Dispose();
    }

    public void Dispose()
    {
        foreach (PicturePage page in loaded.Concat(missing).Concat(foreseen))
            page.Release();
        boards.ForEach(static board => board.Dispose());
        White.Dispose();
    }
}
