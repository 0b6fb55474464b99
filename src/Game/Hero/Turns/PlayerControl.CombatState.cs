namespace Velbrand;

// His half of the fight in turns.
public sealed partial class PlayerControl
{
    public bool inCombatMode, isPlayersTurn, isTurnAction, turnBeforeJumpCompletion;
    /// <summary>Seconds left of his turn.</summary>
    public float counter = 10;
    public bool enableCombatTimer;
    public bool isPlayerTargeted, isPlayerDetectedAtleaseOnce;
    public bool CanShowDetectedText = true;
    public bool callEnemyShootFromPauseEnd, pauseEndFromNonCombat;
    public bool playerJumpedOrDashed, attackedInMidAir;
    /// <summary>What the camera frames while a fight hangs in mid-air.</summary>
    public Vector2? pauseCamPosition;
}
