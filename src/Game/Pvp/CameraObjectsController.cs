namespace Velbrand;

/// <summary>The cameras of a replay.</summary>
public sealed class CameraObjectsController : Component
{
    public List<CCCameraController> camerasList = [];
}
