using System.Runtime.InteropServices;

namespace Velbrand.Engine;

/// <summary>
/// What a world shows: its cameras, everything they can see, and the size of the picture. Without a window it works the same,
/// so that objects learn whether they would be seen.
/// </summary>
public sealed class Screen(World world)
{
    private readonly List<Renderer> renderers = [];
    private readonly List<Camera> cameras = [];
    private readonly DrawOrder order = new();
    private bool someoneLeft;
    private int looked;

    /// <summary>Width and height in pixels.</summary>
    public Vector2 Size
    {
        get;
        set
        {
            field = Vector2.Max(value, Vector2.One);
            world.Interface.ScreenSize = field;
        }
    } = new(1920, 1080);

    /// <summary>Whether the game takes up the whole display. The window follows.</summary>
    public bool IsWhole { get; set; }

    /// <summary>Whether all pictures that are in view or may soon be are loaded.</summary>
    public bool IsUpToDate { get; internal set; } = true;

    /// <summary>Whether anybody draws it.</summary>
    internal bool IsPainted { get; set; }

    /// <summary>What is to be loaded because it is sure to be drawn soon.</summary>
    internal PicturePage[] Expected { get; set; } = [];

    /// <summary>The interface hides all that the cameras see. That is not drawn then, and there is more time for loading pictures.</summary>
    public bool IsCovered { get; set; }

    /// <summary>Never 0; a usual value where the system does not know.</summary>
    public float DotsPerInch
    {
        get;
        set => field = value > 0 ? value : UsualDotsPerInch;
    } = UsualDotsPerInch;

    private const float UsualDotsPerInch = 160;

    /// <summary>Pixels to a unit of the interface, which is drawn for 1920 x 1080.</summary>
    public float Scale => MathF.Min(Size.X / 1920, Size.Y / 1080);

    /// <summary>All cameras that there are, in the order in which they draw.</summary>
    public ReadOnlySpan<Camera> Cameras => CollectionsMarshal.AsSpan(cameras);

    internal void Add(Camera camera)
    {
        camera.Screen = this;
        cameras.Add(camera);
    }

    internal void Add(Renderer renderer) => renderers.Add(renderer);

    internal void SomeoneLeft() => someoneLeft = true;

    /// <summary>Works out which camera sees which object, and notifies the objects for which that has changed.</summary>
    internal void Look()
    {
        if (someoneLeft)
        {
            someoneLeft = false;
            cameras.RemoveAll(static c => c.Gone);
            renderers.RemoveAll(static r => r.Gone);
            order.Clear();
        }
        SortCameras();
        // What a notice brings to life is looked at in the next frame.
        looked = renderers.Count;
        for (int i = 0; i < looked; i++)
        {
            Renderer renderer = renderers[i];
            renderer.UpdateSeen(cameras);
            order.Note(renderer, i);
        }
    }

    /// <summary>Everything that there was at the last look, in the order in which it came.</summary>
    internal ReadOnlySpan<Renderer> Renderers => CollectionsMarshal.AsSpan(renderers)[..looked];

    /// <summary>The places of those in their list, back to front.</summary>
    internal ReadOnlySpan<int> BackToFront => order.Sort(looked);

    /// <summary>There are few, and they are nearly always in order.</summary>
    private void SortCameras()
    {
        for (int i = 1; i < cameras.Count; i++)
        {
            Camera camera = cameras[i];
            int at = i;
            for (; at > 0 && cameras[at - 1].Order > camera.Order; at--)
                cameras[at] = cameras[at - 1];
            cameras[at] = camera;
        }
        for (int i = 0; i < cameras.Count; i++)
            cameras[i].Aim(1u << Math.Min(i, 31));
    }
}
