namespace Velbrand;

// How large the screen is, and what lies on it.
public static partial class Utility
{
    private const int SmallHeight = 1080;
    private const float LongestUsualShape = 2.1f;
    private const int FastSystemMemory = 1024;
    private const int FastGraphicsMemory = 128;

    private static Vector2 ScreenSize => World.Current.Screen.Size;

    public static bool IsSmallerDevice() => ScreenSize.Y <= SmallHeight;

    public static bool IsIphoneXResolutionScreen() => ScreenSize.X / ScreenSize.Y > LongestUsualShape;

    public static bool IsHighEndDevice() => Device.SystemMemory >= FastSystemMemory && Device.GraphicsMemory >= FastGraphicsMemory
        && MathF.Min(ScreenSize.X, ScreenSize.Y) >= SmallHeight;

    /// <summary>Whether the interface lies over the world at a point of the screen.</summary>
    public static bool IsUIObject(Vector2 screenPoint) =>
        World.Current.Interface.At(screenPoint) is { } node && node.Layer.Meets(Layer.Named("UI"));

    /// <summary>Whether two rectangles overlap; a common edge is not enough.</summary>
    public static bool IsInside(Box one, Box other) =>
        one.Max.X > other.Min.X && other.Max.X > one.Min.X && one.Max.Y > other.Min.Y && other.Max.Y > one.Min.Y;
}
