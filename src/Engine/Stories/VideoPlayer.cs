namespace Velbrand.Engine;

/// <summary>
/// Plays a cut-scene in front of a camera, over everything that the camera shows. In this order: <see cref="Address"/>,
/// <see cref="Prepare"/>, the notice <see cref="Prepared"/>, <see cref="Play"/>, the notice <see cref="Ended"/> at its natural end. A
/// cut-scene that is missing gives both notices too, so nobody waits in vain. It runs in real time, without a sound of its own.
/// </summary>
public sealed class VideoPlayer : Renderer
{
    /// <summary>The longest wait for a cut-scene to load.</summary>
    private const float LongestPreparation = 5;

    private static readonly Colour paper = new(0.957f, 0.922f, 0.851f);

    private Task<Story?>? reading;
    private Story? story;
    private StoryPainter? painter;
    /// <summary>What the next panel is drawn from.</summary>
    private PicturePage[] ahead = [];
    private int aheadOf = -1;
    private float waited, clock;
    private double last;
    private bool isPlaying, isShown;

    /// <summary>A file of the streaming folder; its name without ending is the code of the cut-scene.</summary>
    public string Address { get; set; } = "";

    /// <summary>The camera that shows it; null: all cameras.</summary>
    public Camera? Camera { get; set; }

    /// <summary>It can be played at once.</summary>
    public event Action? Prepared;

    /// <summary>It has been shown to its end.</summary>
    public event Action? Ended;

    public bool IsPrepared { get; private set; }

    public bool IsPlaying => isPlaying && !IsPaused;

    /// <summary>The picture is held; only breathing goes on.</summary>
    public bool IsPaused { get; private set; }

    /// <summary>Seconds since its beginning.</summary>
    public float Time { get; private set; }

    /// <summary>Seconds; 0 while it is not prepared.</summary>
    public float Length => story?.Length ?? 0;

    public override Box Bounds => ShowingCamera?.View ?? new(Node.Place, Node.Place);

    private protected override bool IsFor(Camera camera) => isShown && ReferenceEquals(camera, ShowingCamera);

    /// <summary>Reads the cut-scene beside the frames.</summary>
    public void Prepare()
    {
        Stop();
        (IsPrepared, waited, story, painter) = (false, 0, null, null);
        (Resources resources, string address) = (World.Resources, Address);
        reading = Task.Run(() => Read(resources, address));
        if (World.Scenes.LoadsAtOnce)
            reading.Wait();
    }

    /// <summary>From the beginning. It need not be prepared before.</summary>
    public void Play()
    {
        if (reading is null)
            Prepare();
        (Time, isPlaying, IsPaused, isShown) = (0, true, false, true);
        last = World.Time.RealNow;
    }

    public void Pause() => IsPaused = true;

    public void Resume() => IsPaused = false;

    /// <summary>On to the next panel, or from the last one to the end.</summary>
    /// <returns>The second at which it goes on.</returns>
    public float Turn()
    {
        if (IsPlaying && story is not null)
            Time = story.PanelAt(Time).Number + 1 is var next && next < story.Panels.Count ? story.Panels[next].Start : Length;
        return Time;
    }

    /// <summary>Takes the picture away, without a notice.</summary>
    public void Stop()
    {
        if (isShown)
            story?.Release();
        (isPlaying, IsPaused, isShown, Time, ahead, aheadOf) = (false, false, false, 0, [], -1);
        World.Screen.Expected = [];
        ForgetUnseen();
        reading = null;
    }

    public override void Destroyed() => Stop();

    public override void Created() => (SortingLayer, Order) = (SortingLayer.UI, int.MaxValue);

    public override void Enabled() => last = World.Time.RealNow;

    public override void EachFrame()
    {
        float seconds = (float)(World.Time.RealNow - last);
        last = World.Time.RealNow;
        clock += seconds;
        if (reading is not null && !IsPrepared)
            AwaitReading(seconds);
        else if (IsPlaying)
            Advance(seconds);
    }

    protected internal override void Draw(QuadBatch quads)
    {
        if (!isShown || painter is null || ShowingCamera is not { } camera)
            return;
        Box view = camera.View;
        quads.Depth = float.MinValue;
        // Screens of another shape show more paper.
        quads.Add(view.Min, new(view.Max.X, view.Min.Y), view.Max, new(view.Min.X, view.Max.Y), new(paper));
        float unit = MathF.Min(view.Size.X / StoryPanel.Width, view.Size.Y / StoryPanel.Height);
        Matrix3x2 page = Matrix3x2.CreateTranslation(-StoryPanel.Width / 2, -StoryPanel.Height / 2) * Matrix3x2.CreateScale(unit, -unit)
            * Matrix3x2.CreateTranslation(view.Centre);
        painter.Draw(quads, page, Time, clock);
    }

    private Camera? ShowingCamera
    {
        get
        {
            if (Camera is not null)
                return Camera;
            foreach (Camera camera in World.Screen.Cameras)
                if (camera.IsRunning)
                    return camera;
            return null;
        }
    }

    /// <summary>Whether there is a cut-scene of that address.</summary>
    public static bool Knows(Resources resources, string address) => Find(resources, address) is not null;

    private static Story? Find(Resources resources, string address) =>
        resources.Load<Story>("stories/" + Path.GetFileNameWithoutExtension(address.Replace('\\', '/')));

    private static Story? Read(Resources resources, string address)
    {
        Story? story = Find(resources, address);
        story?.Panels[0].Load();
        return story;
    }

    private void AwaitReading(float seconds)
    {
        waited += seconds;
        if (waited < LongestPreparation && !(reading!.IsCompleted && HasFirstPanel()))
            return;
        story = reading!.IsCompletedSuccessfully ? reading.Result : null;
        if (story is null)
            Log.Write($"there is no cut-scene \"{Address}\" that could be played");
        else
            painter = new(story);
        IsPrepared = true;
        Prepared?.Invoke();
    }

    /// <summary>Whether the pages of the first panel are on the graphics card, if there is one.</summary>
    private bool HasFirstPanel()
    {
        if (!World.Screen.IsPainted || !reading!.IsCompletedSuccessfully || reading.Result is not { } read)
            return true;
        if (ahead.Length == 0)
            World.Screen.Expected = ahead = [.. read.Panels[0].Pages];
        return Array.TrueForAll(ahead, static page => page.Place is not null);
    }

    private void Advance(float seconds)
    {
        Time = MathF.Min(Time + seconds, Length);
        if (story is not null)
            LookAhead(story.Panels, story.PanelAt(Time).Number);
        if (Time < Length)
            return;
        // The last picture stays until the player is stopped.
        isPlaying = false;
        Ended?.Invoke();
    }

    /// <summary>What was made ready and never drawn. It may still be on its way.</summary>
    private void ForgetUnseen() =>
        reading?.ContinueWith(static read => read.Result?.Forget(), TaskContinuationOptions.OnlyOnRanToCompletion);

    private void LookAhead(List<StoryPanel> panels, int number)
    {
        if (number == aheadOf)
            return;
        aheadOf = number;
        World.Screen.Expected = ahead = number + 1 < panels.Count ? [.. panels[number + 1].Pages] : [];
    }
}
