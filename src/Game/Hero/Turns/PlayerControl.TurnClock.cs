namespace Velbrand;

// In a fight his time to act runs out.
public sealed partial class PlayerControl
{
    private void CountTurn()
    {
        if (!inCombatMode || !isPlayersTurn || isTurnAction || IsTurnHeld())
            return;
        if (counter > 0)
        {
            counter = MathF.Max(0, counter - Clock.Step);
            Mission?.mainDriver?.UpdateCombatTimerText(counter);
            return;
        }
        AutomaticTurnCompletion();
        setCombatTime();
    }

    /// <summary>Films stop the clock for everybody, what there is to read only for those who play the easier game.</summary>
    private bool IsTurnHeld()
    {
        if (Mission?.mainDriver is { showingCutscene: true })
            return true;
        return !Game.hardLevelSelected
            && (!enableCombatTimer || Teacher is { isTyping: true } or { combatTutorialShowing: true, currentDialogueIndex: 9 or 11 });
    }
}
