namespace Velbrand;

// Moves the camera close to a level, and back.
public sealed partial class CampaignLevelsManager
{
    private const float WholeSize = 1000, NearSize = 550;

    /// <summary>How far beside the level the camera looks, to leave room for the choice of the difficulty.</summary>
    private const float Aside = 150;
    private const float TouchDelay = 0.1f;

    /// <summary>Half the width of the drawn map, in units of the world.</summary>
    private const float Edge = 2222;

    public Camera? zoomCam;
    public bool triggerActive;
    public float duration = 0.25f, toSize = -350, currentSize = 1000;

    private float size = WholeSize;

    internal bool IsNear => size < WholeSize;

    /// <summary>How much more of the map a high window shows. Very wide ones show no more than was drawn.</summary>
    private static float Widening(Camera camera)
    {
        float height = (MainCanvas.MainCanvasInstance?.Node.Area?.Height ?? Canvas.Room.Y) / Canvas.Room.Y;
        return MathF.Min(height, Edge / (WholeSize * camera.Aspect));
    }

    /// <summary>Half the height that is seen when no level is near.</summary>
    internal static float WholeView(Camera camera) => WholeSize * Widening(camera);

    public override void LateFrame() => zoomCam?.FlatSize = size * Widening(zoomCam);

    public void CameraZoomIn(Vector2 target)
    {
        MapCanvas.MapCanvasInstance?.Mode = CanvasMode.World;
        MainCanvas.MainCanvasInstance?.TakeTouches(this);
        (currentSize, toSize) = (WholeSize, NearSize);
        DismissNarrativeView();
        float x = target.X + (target.X >= 0 ? -Aside : Aside);
        // In a very wide window the edge of the map is near.
        float most = zoomCam is { } camera ? MathF.Max(Edge - NearSize * Widening(camera) * camera.Aspect, 0) : Edge;
        StartRoutine(Zoom(target with { X = Math.Clamp(x, -most, most) }));
    }

    public void CameraZoomOut()
    {
        (currentSize, toSize) = (NearSize, WholeSize);
        if (!Node.IsShown || !IsNear)
            return;
        StartRoutine(Zoom(Vector2.Zero));
        ShowNarrativeView(story);
    }

    public IEnumerator<Wait> Zoom(Vector2 targetPos)
    {
        if (zoomCam is not { } camera)
            yield break;
        (float from, float to) = (currentSize, toSize);
        Vector2 start = camera.Node.Place;
        for (float time = 0; time <= duration; time += World.Time.Delta)
        {
            size = Maths.Mix(from, to, time / duration);
            camera.Node.Place = Vector2.Lerp(start, targetPos, time / duration);
            yield return Wait.Frame;
        }
        (size, camera.Node.Place) = (to, targetPos);
        yield return TouchDelay;
        MainCanvas.MainCanvasInstance?.LetTouchesGo(this);
    }

    public IEnumerator<Wait> MyDelay()
    {
        triggerActive = true;
        yield return duration;
        triggerActive = false;
    }

    /// <summary>The player may have left the map while the camera was near.</summary>
    private void ShowWhole()
    {
        size = WholeSize;
        zoomCam?.Node.Place = Vector2.Zero;
    }

    /// <summary>The player may leave the map while the camera moves, or while a tap is being handled.</summary>
    private void GiveTouchesBack()
    {
        if (MainCanvas.MainCanvasInstance is not { } canvas)
            return;
        canvas.canTapButton = true;
        canvas.LetTouchesGo(this);
    }
}
