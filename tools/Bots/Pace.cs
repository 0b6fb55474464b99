/*
 * Wraps World.Frame to find out what each frame costs. PlayedGame.Frame calls Frame here instead
 * of the world once its Pace is set; Doing names what the hero does, and the cost goes into the
 * Tally of that name. Slow frames after the doors open are kept with their causes, and LookForLeak
 * watches a sliding row of frames for steady allocation. Tell prints all of it and can be called
 * once the frames have run.
 */
using System.Runtime;

namespace Velbrand.Bots;

/// <summary>
/// Measures time and memory of each frame, separately for each thing that the hero does. What starts may
/// allocate, what continues may not: so it also notes when frame after frame allocates.
/// </summary>
public sealed class Pace
{
    /// <summary>
    /// Both are counts: 30 frames are half a second only at 60 a second, and Told limits how many
    /// long frames Tell lists.
    /// </summary>
    private const int HalfSecond = 30, Told = 20;

    /// <summary>Milliseconds. A frame has 16, and half of them are for the graphics card.</summary>
    private const double Long = 8;

    /// <summary>Share of half a second. Text that is typed out allocates in every other frame, a fault in nearly all.</summary>
    private const int TooMany = HalfSecond * 2 / 3;

    private readonly Dictionary<string, Tally> tallies = [];
    /// <summary>
    /// Bytes allocated by the latest frames, fewer than HalfSecond of them between calls.
    /// </summary>
    private readonly Queue<long> last = [];
    private readonly List<string> leaks = [];
    private readonly List<(double Time, string Where)> longFrames = [];
    private readonly PlayedGame game;
    private readonly Action draw;
    private Vector2 place;
    private double drawing;

    public Pace(PlayedGame game)
    {
        this.game = game;
        // Kept in a field because turning the method into a delegate at each call would allocate
        // inside the measured span, and every frame would seem to allocate.
        draw = Draw;
    }

    /// <summary>When and at what nearly every frame of half a second allocated.</summary>
    public IReadOnlyList<string> Leaks => leaks;

    /// <summary>Runs one frame and notes its cost.</summary>
    public void Frame(float seconds)
    {
        // Asked before the readings start, so the frame is filed under what the hero did as it
        // began and the asking costs it nothing.
        string doing = Doing();
        long bytes = GC.GetAllocatedBytesForCurrentThread();
        TimeSpan compiled = JitInfo.GetCompilationTime(currentThread: true);
        TimeSpan collected = GC.GetTotalPauseDuration();
        double start = ThreadClock.Milliseconds;
        // Draw sets this only if the world calls it; without the reset, a frame without drawing
        // would show the time of an earlier one.
        drawing = 0;
        game.World.Frame(seconds, draw);
        double time = ThreadClock.Milliseconds - start;
        double compiling = (JitInfo.GetCompilationTime(currentThread: true) - compiled).TotalMilliseconds;
        double collecting = (GC.GetTotalPauseDuration() - collected).TotalMilliseconds;
        bytes = GC.GetAllocatedBytesForCurrentThread() - bytes;

        // All bookkeeping comes after the last reading, so new tallies, growing lists and messages
        // do not count as the game's allocations.
        if (!tallies.TryGetValue(doing, out Tally? tally))
            tallies.Add(doing, tally = new());
        tally.Add(time, bytes);
        if (game.IsOpen && time > Long)
            longFrames.Add((time, FormattableString.Invariant($"{time:0.0} ms, of these {compiling:0.0} compiling, {collecting:0.0} collecting garbage and {drawing:0.0} pictures, {game.Place()} and {doing}")));
        LookForLeak(doing, bytes);
    }

    public void Tell(TextWriter text)
    {
        text.WriteLine("he             frames   ms: mean  99 of 100   worst   frames that allocate   bytes a frame");
        foreach ((string doing, Tally tally) in tallies.OrderByDescending(static pair => pair.Value.Count))
            text.WriteLine(FormattableString.Invariant(
                $"{doing,-14} {tally.Count,6}   {tally.Mean,8:0.00}  {tally.Slow,9:0.00}  {tally.Worst,6:0.0}   {tally.Allocating,18:0.0} %   {tally.Bytes,13:0}"));
        // The 8 and 16 are written out in the text and must be changed together with Long.
        text.WriteLine($"since the doors opened: {longFrames.Count} frames over 8 ms, {longFrames.Count(static frame => frame.Time > 2 * Long)} over 16 ms");
        foreach ((_, string where) in longFrames.OrderByDescending(static frame => frame.Time).Take(Told))
            text.WriteLine($"  {where}");
        foreach (string leak in leaks)
            text.WriteLine($"allocates in frame after frame: {leak}");
    }

    private void Draw()
    {
        double start = ThreadClock.Milliseconds;
        game.Draw?.Invoke();
        drawing = ThreadClock.Milliseconds - start;
    }

    private void LookForLeak(string doing, long bytes)
    {
        last.Enqueue(bytes);
        if (last.Count < HalfSecond)
            return;
        // TooMany is 30 * 2 / 3 = 20, so 21 allocating frames of 30 are a leak and 20 are not.
        if (last.Count(static allocated => allocated > 0) > TooMany)
        {
            // Element 15 of the 30 sorted counts. At most 9 of them can be zero here, so the
            // number reported is above zero.
            leaks.Add(FormattableString.Invariant($"{game.Place()} and {doing}, {last.Order().ElementAt(HalfSecond / 2)} bytes"));
            // Starting afresh means a lasting leak is noted once in 30 frames, not in each;
            // otherwise only the oldest frame leaves and the row slides on.
            last.Clear();
        }
        else
            last.Dequeue();
    }

    private string Doing()
    {
        if (LevelManager.Instance is not { playerController: { } hero } mission)
            return "waits";
        // Compares with the place of the previous call, so Doing must run just once a frame; a
        // second call would always find him standing.
        bool stands = hero.Node.Place == place;
        place = hero.Node.Place;
        // The first match wins: a hero who jumps during a fight counts as fighting.
        return hero switch
        {
            { isDead: true } => "is dead",
            { IsPlayerInCombatMode: true } => "fights",
            { playerInsiderElevator: true } => "rides a lift",
            { IsPlayerHidden: true } => "hides",
            { IsJumping: true } => "jumps",
            { IsInLadder: true } => "climbs",
            _ when !mission.inputController.MovementEnabled => "listens",
            _ => stands ? "stands" : "moves",
        };
    }

    /// <summary>
    /// Frame adds the first time right after creating one, so the averages and the maximum never
    /// meet an empty list.
    /// </summary>
    private sealed class Tally
    {
        private readonly List<double> times = [];
        private long bytes;
        private int allocating;

        public int Count => times.Count;

        public double Mean => times.Average();

        /// <summary>
        /// With 200 frames this is element 198, the second slowest; with 100 or fewer it is the
        /// slowest.
        /// </summary>
        public double Slow => times.Order().ElementAt(times.Count * 99 / 100);

        public double Worst => times.Max();

        public double Allocating => 100.0 * allocating / Count;

        public double Bytes => (double)bytes / Count;

        public void Add(double time, long allocated)
        {
            times.Add(time);
            bytes += allocated;
            if (allocated > 0)
                allocating++;
        }
    }
}
