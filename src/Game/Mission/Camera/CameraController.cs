namespace Velbrand;

/// <summary>The camera that frames the mission. Its state tells everything else whether the AR view is on.</summary>
public sealed partial class CameraController : Component
{
    public delegate void Callback();

    public enum CameraState
    {
        /// <summary>Before the game begins: a view of the whole level.</summary>
        None = 0,
        Gameplay = 1,
        ARMode = 2,
    }

    /// <summary>The glasses are on: the way into the AR view is over.</summary>
    public event Action? OnEnterARMode;
    /// <summary>The hero takes the glasses off: the way back begins.</summary>
    public event Action? OnExitARMode;

    public CameraState currentCameraState;
    /// <summary>The whole level.</summary>
    public BoxCollider? extents;
    /// <summary>The room that the hero is in, while it is framed.</summary>
    public BoxCollider? roomFollow;
    public CameraShake? cameraShake;
    /// <summary>He can be stabbed from behind now.</summary>
    public EnemyPatrol? stealthAttackEnemy;

    public CameraState GetState() => currentCameraState;
}
