namespace Velbrand;

/// <summary>The angle at which an arm has to point.</summary>
internal static class Aiming
{
    /// <returns>Degrees above the horizontal, whichever way the arm points.</returns>
    public static float Angle(Vector2 from, Vector2 to) => float.RadiansToDegrees(MathF.Atan2(to.Y - from.Y, MathF.Abs(to.X - from.X)));
}
