namespace Velbrand;

// The view through the AR glasses: time stands still, everything but people is grey, and devices can be tapped.
public sealed partial class CameraController
{
    private const float GlassesDepth = -100, RoomDepthInGlasses = -90, GlassesTime = 0.5f, GlassesHeight = 5, Grain = 0.35f;

    /// <summary>Draws people in colour over the grey picture; on only while the glasses are.</summary>
    public Camera? arCam;
    /// <summary>Distorts the whole picture.</summary>
    public Camera? uiCam;

    private Tween? arTween;

    /// <summary>The shape of the window in which the view was chosen.</summary>
    private float aspectInGlasses;

    /// <summary>From putting the glasses on until the hero takes them off; the view through them lasts a moment longer.</summary>
    public bool WearsGlasses { get; private set; }

    /// <summary>The glasses are on: the way into the AR view is over.</summary>
    public event Action? OnEnterARMode;
    /// <summary>The hero takes the glasses off: the way back begins.</summary>
    public event Action? OnExitARMode;

    public void EnableARMode()
    {
        if (Mission is not { } mission || hero is null)
            return;
        hero.SetARGlassesTrigger();
        currentCameraState = CameraState.ARMode;
        WearsGlasses = true;
        mission.timeManager.Pause(this);
        Node.GetOrAdd<HackController>().hackObjectType = HackObjectType.ARCamera;
        Controls.TakeMoves(this);
        roomDepth = RoomDepthInGlasses;
        HideArrows(currentRoomEnemies);
        ShowThroughGlasses(true);
        aspectInGlasses = lens.Aspect;
        arTween?.Destroy();
        arTween = Node.MoveTo(new Vector3(MiddleInGlasses, GlassesDepth), GlassesTime).OnStep(() => CheckForBounds(withHero: false)).Then(() =>
        {
            mission.mainDriver?.inTransitionToArMode = false;
            mission.mainDriver?.SetArButtonInteractable(true);
            OnEnterARMode?.Invoke();
            arTween = null;
        });
    }

    public void DisableARMode()
    {
        if (currentCameraState != CameraState.ARMode)
            return;
        TakeGlassesOff();
        // Moves down to the hero again: on the lowest floor most of what the glasses show is above him.
        arTween = Node.MoveTo(Node.Position with { Z = roomDepth }, GlassesTime).OnStep(() => CheckForBounds(withHero: true)).Then(BackToGame);
        OnExitARMode?.Invoke();
    }

    /// <summary>Without a transition: the hero is revived.</summary>
    public void DisableARModeNoTransition()
    {
        TakeGlassesOff();
        OnExitARMode?.Invoke();
        BackToGame();
    }

    /// <summary>Widens with the camera's movement and no later: when the glasses are on, devices in the picture offer themselves, once.</summary>
    private float HalfHeightInGlasses
    {
        get
        {
            float way = -GlassesDepth - depthBefore, done = way > 0 ? Math.Clamp((-Node.Position.Z - depthBefore) / way, 0, 1) : 1;
            return float.Lerp(halfHeightBefore, Whole(GlassesDepth), done);
        }
    }

    /// <summary>
    /// Over the hero, but with the device of the lesson in a narrow picture too: until it is hacked, the player cannot take the glasses off.
    /// </summary>
    private Vector2 MiddleInGlasses
    {
        get
        {
            Vector2 middle = HeroPlace + new Vector2(0, GlassesHeight);
            if (ARTutorial.Running?.Target is not { Node.Place.X: var device })
                return middle;
            float reach = Whole(GlassesDepth) * lens.Aspect - Right;
            return middle with { X = Math.Clamp(middle.X, device - reach, device + reach) };
        }
    }

    /// <summary>In a window that has taken another shape, the hero or the device of the lesson could be outside.</summary>
    private void FitGlasses()
    {
        if (!WearsGlasses || arTween is not null || isRoaming || aspectInGlasses == lens.Aspect)
            return;
        aspectInGlasses = lens.Aspect;
        Node.Place = MiddleInGlasses;
        CheckForBounds(withHero: false);
    }

    private void TakeGlassesOff()
    {
        arTween?.Destroy();
        arTween = null;
        if (WearsGlasses)
            Controls.Give(this);
        WearsGlasses = false;
        Node.Get<HackController>()?.Remove();
        ShowThroughGlasses(false);
        if (roomFollow is { } room)
            setRoomExtents(room);
        else
            roomDepth = minRoomZoom;
    }

    private void BackToGame()
    {
        arTween = null;
        currentCameraState = CameraState.Gameplay;
        // The hero may be on his way into a hiding spot.
        if (hero is { deed: OnFoot })
            hero.SetIdleState();
        Mission?.timeManager.Resume(this);
    }

    private void ShowThroughGlasses(bool isOn)
    {
        Layer people = Layers.Enemy | Layers.Hero;
        lens.Layers = isOn ? new(lens.Layers.Bits & ~people.Bits) : lens.Layers | people;
        lens.Grey = isOn ? 1 : 0;
        lens.Film = isOn ? Grain : 0;
        arCam?.On = isOn;
        uiCam?.On = isOn;
    }
}
