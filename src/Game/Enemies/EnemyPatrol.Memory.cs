namespace Velbrand;

// What only the guard himself has to remember.
public sealed partial class EnemyPatrol
{
    // Turns, shots and blows
    /// <summary>His last shot has alarmed nobody yet.</summary>
    private bool isBulletShooted;
    /// <summary>Seconds since his shots began to go astray; none when he aims well.</summary>
    private float? astray;
    private Vector3 wristPosition;
    private bool kickedByPlayer;

    // Lying, falling, dead
    private Tween? enemyTween;

    // The boss
    private bool vantrelEnteredCombat;
    private Vector2 vantrelColliderOffset;
}
