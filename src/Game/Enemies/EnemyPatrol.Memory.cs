namespace Velbrand;

// What only the guard himself remembers.
public sealed partial class EnemyPatrol
{
    /// <summary>The game's timers are paused, and the guard stands still until they go on.</summary>
    private bool waits;

    // Turns, shots and blows
    /// <summary>The guard's last shot has alarmed nobody yet.</summary>
    private bool isBulletShooted;
    /// <summary>Seconds since the guard's shots began to miss; null while he aims well.</summary>
    private float? astray;

    // Lying, falling, dead
    private Tween? enemyTween;

    // The boss
    private Vector2 vantrelColliderOffset;
}
