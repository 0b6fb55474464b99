namespace Velbrand;

// The hero's half of a fight in turns.
public sealed partial class PlayerControl
{
    public bool inCombatMode;
    /// <summary>A lesson that waits for the player stops the hero's clock.</summary>
    public bool enableCombatTimer;
    public bool isPlayerTargeted, isPlayerDetectedAtleaseOnce;
    public bool playerJumpedOrDashed, attackedInMidAir;
    /// <summary>What the camera frames while a fight hangs in mid-air.</summary>
    public Vector2? pauseCamPosition;

    public bool isPlayersTurn => Turn is { IsHeros: true };

    /// <summary>The hero's time ran out.</summary>
    public bool isTurnAction => Turn is { HasRunOut: true };

    public bool turnBeforeJumpCompletion => Turn is { WaitsForLanding: true };

    /// <summary>Seconds left of the hero's turn.</summary>
    public float counter => Turn?.Left ?? 0;

    /// <summary>Null outside a mission, where the hero fights nobody.</summary>
    private static FightTurn? Turn => Mission?.enemyController.Turn;
}
