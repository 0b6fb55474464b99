namespace Velbrand;

/// <summary>The stick, held in one direction on purpose: required for moves that nobody should start by accident.</summary>
internal static class HeldStick
{
    private const int LongEnough = 9;

    /// <summary>None while the hero is busy or fights.</summary>
    public static JoyStickDirection Of(PlayerControl hero) =>
        hero is { IsPlayerInCombatMode: false, IsPlayerAccessible: true } && hero.GetJoyStickDirectionThresholdValue() > LongEnough
            && hero.CanPlayerMoveUsingJoystick()
            ? hero.GetJoyStickDirection()
            : JoyStickDirection.None;
}
