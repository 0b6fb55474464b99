namespace Velbrand;

/// <summary>
/// Hacks the camera that the player taps while the hero looks through his glasses. It exists only while he wears them, and hacks one camera at a
/// time.
/// </summary>
public sealed class HackController : Component
{
    /// <summary>Right over the camera's health.</summary>
    private static readonly Vector3 barPlace = new(4, 5, 0);

    public HackObjectType hackObjectType;
    /// <summary>The mount of the camera that is being hacked.</summary>
    public Node? currentSelectedObject;

    private HealthBar? progressionBar;

    /// <summary>A hack has ended.</summary>
    public event Action<HackObjectType>? OnObjectHack;

    private static LevelManager? Mission => LevelManager.Instance;

    internal bool IsHacking => currentSelectedObject is not null;

    public override void Created() =>
        progressionBar = World.Resources.Load<Template>("Prefabs/Ingame_Prefabs/AR/TimeIndicatorBar")?.Build().Get<HealthBar>();

    public override void EachFrame()
    {
        Hit hit = default;
        if (GlassesView.IsTapped(World, out Vector2 place) && World.Physics.Tap(place, Layers.AREffected, new Span<Hit>(ref hit)) > 0)
            hackObject(hit.Node);
    }

    public override void Destroyed()
    {
        Mission?.hackingObjects.Remove(Node);
        progressionBar?.Node.Destroy();
    }

    /// <summary>Starts the hack if the object is the mount of a camera that still works.</summary>
    public void hackObject(Node obj)
    {
        if (obj.Get<CCCameraHolder>() is { targetCameraController: { arHacked: false, canTrackPlayer: true } })
            HackCamera(obj);
    }

    public void HackCamera(Node obj)
    {
        if (IsHacking || Mission is not { mainDriver: { } driver } mission || !driver.CanHackInArMode()
            || obj.Get<CCCameraHolder>()?.targetCameraController is not { } camera || !ARTutorial.Allows(camera))
            return;
        currentSelectedObject = obj;
        mission.hackingObjects.Add(Node);
        driver.SetArButtonInteractable(false);
        if (progressionBar is { } bar)
        {
            bar.Node.Attach(obj);
            bar.Node.LocalPosition = barPlace;
            Facing.PutUpright(bar.Node);
            bar.OnEventTriggered += HackingCompleted;
            bar.ShowLoadingBar(camera.GetHackTime());
        }
        mission.playerController?.HackObject(obj);
        mission.playerController?.SetARHackTrigger();
    }

    /// <summary>The mark on the hacked camera stops pulsing.</summary>
    public void resetDetection() => currentSelectedObject?.Get<CCCameraHolder>()?.targetCameraController?.HideHackMark();

    /// <summary>The bar is full.</summary>
    public void HackingCompleted(Node obj)
    {
        resetDetection();
        currentSelectedObject = null;
        Mission?.hackingObjects.Remove(Node);
        Mission?.mainDriver?.EnableArButtonAfterHack();
        OnObjectHack?.Invoke(hackObjectType);
    }
}
