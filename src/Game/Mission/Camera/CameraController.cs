namespace Velbrand;

/// <summary>The camera that frames the mission. Its state tells everything else whether the AR view is on.</summary>
public sealed partial class CameraController : Component
{
    public enum CameraState
    {
        /// <summary>Before the game begins: a view of the whole level.</summary>
        None = 0,
        Gameplay = 1,
        ARMode = 2,
    }

    public CameraState currentCameraState;

    /// <summary>The room that the hero is in, while it is framed.</summary>
    public BoxCollider? roomFollow;

    public CameraState GetState() => currentCameraState;
}
