namespace Velbrand;

// Slow motion with the camera near the hero.
public sealed partial class ReplayManager
{
    private const float ZoomTime = 0.1f, NearDepth = -20;

    public float replaySpeed, camZoomReplaySpeed = 0.5f;
    public Vector3 cameraStartPosition;

    /// <param name="isZoomIn">To the hero, or back.</param>
    /// <param name="doZoom">The camera moves too, not only the clock.</param>
    public void setCameraZoomLevel(bool isZoomIn, bool doZoom)
    {
        if (doZoom && Mission is { cameraController: { } camera, playerController: { } hero })
        {
            if (isZoomIn)
                cameraStartPosition = camera.GetCameraPosition();
            camera.SetMaxZoomDistance(isZoomIn ? new(hero.Node.Place, NearDepth) : cameraStartPosition, null, ZoomTime, checkForMovementEnable: false);
        }
        GameManager.Instance.timeManager.Pace = isZoomIn ? camZoomReplaySpeed : replaySpeed;
    }

    public float chnageReplaySpeed() => replaySpeed;
}
