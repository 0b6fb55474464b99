namespace Velbrand;

/// <summary>How high an arm points.</summary>
internal static class Aiming
{
    /// <returns>Degrees above what lies straight ahead, whichever way that is.</returns>
    public static float Angle(Vector2 from, Vector2 to) => float.RadiansToDegrees(MathF.Atan2(to.Y - from.Y, MathF.Abs(to.X - from.X)));
}
