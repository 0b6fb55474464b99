namespace Velbrand;

/// <summary>The stick, kept in one direction on purpose: what starts moves that nobody wants by accident.</summary>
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
