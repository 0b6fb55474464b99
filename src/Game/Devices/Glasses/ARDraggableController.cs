/*
 * Follows the first finger from a camera to the hero and starts a timed hack when it is lifted
 * there. EachFrame turns the touch into a world position and passes it to selectARCamera,
 * updateLine or LetGo, according to the finger's phase. A release over the hero leads through
 * yesButtonAction and the bar to loadingCompleted, which has the hero hack the camera; a release
 * elsewhere ends in resetARDetection. If ARTutoral has set a highlight, the hero's mark is shown
 * during the whole drag.
 */
namespace Velbrand;

/// <summary>
/// Another way to hack a camera, for levels that include it: the player drags a line from the camera to the hero, and a bar over the hero fills.
/// </summary>
public sealed class ARDraggableController : Component
{
    private const string Parts = "Prefabs/Ingame_Prefabs/AR/";
    private const float HackTime = 2, Jitter = 0.2f, Step = 0.5f;

    private static readonly Colour found = new(1, 0, 0);
    private static readonly Vector3 overHero = new(0, 3, -1), barPlace = new(5, 8, 0);

    /// <summary>The mount of the camera from which the line comes.</summary>
    public Node? currentSelectedObject;
    /// <summary>Shows the player which camera to hack.</summary>
    public Node? heilightCameraObject;

    private LineRenderer? arLine;
    private HackMark? mark;
    private PictureRenderer? heroDetected;
    private HealthBar? bar;
    /// <summary>
    /// True from the touch on a camera until the finger is lifted; currentSelectedObject outlasts
    /// it, because the bar still has to fill.
    /// </summary>
    private bool isObjectSelected;
    private Vector2 touchPos, previousTouchPos;

    private static PlayerControl? Hero => LevelManager.Instance?.playerController;

    public override void FirstFrame()
    {
        arLine = Build("ARLineObject", null)?.Get<LineRenderer>();
        mark = HackMark.Build(Node, Vector3.Zero);
        // Without a hero his mark and the bar stay null, and yesButtonAction then does nothing.
        if (Hero is not { } hero)
            return;
        heroDetected = Build("HeroDetected", hero.Node)?.Get<PictureRenderer>();
        heroDetected?.Node.LocalPosition = overHero;
        heroDetected?.Node.Active = false;
        bar = Build("TimeIndicatorBar", hero.Node)?.Get<HealthBar>();
    }

    public override void EachFrame()
    {
        if (World.Touches.Count == 0 || LevelManager.Instance?.mainDriver?.mainCamera is not { } camera)
            return;
        Finger finger = World.Touches[0];
        touchPos = camera.ToWorld(finger.Position);
        if (finger.Phase == TouchPhase.Began)
            selectARCamera();
        else if (finger.Phase is TouchPhase.Ended or TouchPhase.Cancelled)
            LetGo();
        else if (isObjectSelected)
            updateLine();
    }

    public override void Destroyed()
    {
        // The line has no parent, and other pieces hang under the hero or a camera mount, so they
        // would not go with this node.
        arLine?.Node.Destroy();
        mark?.Destroy();
        heroDetected?.Node.Destroy();
        bar?.Node.Destroy();
        heilightCameraObject?.Destroy();
    }

    /// <summary>The camera under the finger, if there is one.</summary>
    public void selectARCamera()
    {
        resetLine();
        Hit hit = default;
        // The span has room for one hit, so a single object is taken even where several overlap.
        if (World.Physics.Tap(touchPos, Layers.AREffected, new Span<Hit>(ref hit)) == 0)
            return;
        isObjectSelected = true;
        currentSelectedObject = hit.Node;
        previousTouchPos = touchPos;
        mark?.ShowAt(new(hit.Collider.Bounds.Centre, hit.Node.Position.Z));
        // Without a highlight the hero's mark waits until the finger is over him.
        if (heilightCameraObject is null)
            return;
        heilightCameraObject.Active = false;
        PaintHero(isShown: true, Colour.White);
    }

    public void updateLine()
    {
        if (currentSelectedObject is not { } camera)
            return;
        // The distance is measured from the last accepted position, not from the last frame. A
        // move of 0.3 redraws the line but keeps that position; at 0.6 in all the hero is tested
        // too and the position moves up, so the next redraw needs another 0.2.
        float moved = Vector2.Distance(touchPos, previousTouchPos);
        if (moved > Jitter)
            arLine?.Set(camera.Place, touchPos);
        if (moved <= Step)
            return;
        previousTouchPos = touchPos;
        bool isOver = IsOverHero();
        // With a highlight the mark stays visible and only changes colour; without one it appears
        // only over the hero.
        PaintHero(isOver || heilightCameraObject is not null, isOver ? found : Colour.White);
    }

    public void resetLine() => arLine?.Clear();

    public void yesButtonAction(Node sender)
    {
        if (bar is not { } progress || Hero is not { } hero)
            return;
        // The bar sits behind the hero: at X -5 when he faces right, at 5 when he faces left.
        progress.Node.LocalPosition = hero.IsFacingRight ? barPlace with { X = -barPlace.X } : barPlace;
        progress.OnEventTriggered += loadingCompleted;
        progress.ShowLoadingBar(HackTime);
        heilightCameraObject?.Active = false;
    }

    public void noButtonAction(Node sender) => resetARDetection();

    public void loadingCompleted(Node sender)
    {
        // The camera has to be handed over before the reset, which clears currentSelectedObject.
        if (currentSelectedObject is { } camera)
            Hero?.HackObject(camera);
        resetARDetection();
    }

    /// <summary>
    /// Clears the selection and the marks only; the line and isObjectSelected are left to LetGo.
    /// </summary>
    public void resetARDetection()
    {
        currentSelectedObject = null;
        mark?.Show(false);
        PaintHero(isShown: false, Colour.White);
        Hero?.DisablePlayerTurnIndicator();
    }

    /// <summary>Marks the first camera that is on the screen.</summary>
    public IEnumerator<Wait> ARTutoral()
    {
        yield return 1;
        foreach (CCCameraHolder mount in World.FindAll<CCCameraHolder>())
        {
            // A mount out of view, or one whose highlight cannot be built, is passed over and the
            // search goes on.
            if (mount.Node.GetBelow<PictureRenderer>() is not { IsInView: true } || Build("ARCameraTutorail", mount.Node) is not { } highlight)
                continue;
            (highlight.LocalPosition, highlight.Scale) = (new(8, -2, -9), new(4));
            heilightCameraObject = highlight;
            yield break;
        }
    }

    private void LetGo()
    {
        // The hero is tested again here, since updateLine tests him only after moves of more than
        // 0.5 and its result may be out of date.
        if (isObjectSelected && IsOverHero())
            yesButtonAction(Node);
        else if (isObjectSelected)
        {
            // The line was dropped elsewhere, so the highlight that selectARCamera hid comes back
            // for another try.
            heilightCameraObject?.Active = true;
            resetARDetection();
        }
        isObjectSelected = false;
        resetLine();
    }

    private bool IsOverHero()
    {
        Hit hit = default;
        // Only the number of hits matters; the hit itself is thrown away.
        return World.Physics.Tap(touchPos, Layers.HeroTouch, new Span<Hit>(ref hit)) > 0;
    }

    private void PaintHero(bool isShown, Colour colour)
    {
        heroDetected?.Node.Active = isShown;
        heroDetected?.Colour = colour;
    }

    private Node? Build(string part, Node? parent) => World.Resources.Load<Template>(Parts + part)?.Build(parent: parent);
}
