namespace Velbrand;

// His half of the fight in turns.
public sealed partial class PlayerControl
{
    public bool inCombatMode;
    /// <summary>A lesson that waits for him holds his clock.</summary>
    public bool enableCombatTimer;
    public bool isPlayerTargeted, isPlayerDetectedAtleaseOnce;
    public bool CanShowDetectedText = true;
    public bool playerJumpedOrDashed, attackedInMidAir;
    /// <summary>What the camera frames while a fight hangs in mid-air.</summary>
    public Vector2? pauseCamPosition;

    private bool callEnemyShootFromPauseEnd, pauseEndFromNonCombat;

    public bool isPlayersTurn => Turn is { IsHeros: true };

    /// <summary>His time ran out.</summary>
    public bool isTurnAction => Turn is { HasRunOut: true };

    public bool turnBeforeJumpCompletion => Turn is { WaitsForLanding: true };

    /// <summary>Seconds left of his turn.</summary>
    public float counter => Turn?.Left ?? 0;

    /// <summary>Outside a mission he fights nobody.</summary>
    private static FightTurn? Turn => Mission?.enemyController.Turn;
}
