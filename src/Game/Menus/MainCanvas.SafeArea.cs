namespace Velbrand;

/// <summary>How the device is held.</summary>
public enum ScreenOrientation
{
    Portrait = 1,
    PortraitUpsideDown,
    LandscapeLeft,
    LandscapeRight,
}

// Keeps the interface clear of notches and rounded corners.
public sealed partial class MainCanvas
{
    public ScreenOrientation lastOrientation = ScreenOrientation.LandscapeLeft;

    /// <summary>x, y, width and height in pixels, as last applied.</summary>
    public Vector4 lastSafeArea;

    public override void EachFrame()
    {
        if (safeAreaPanel is not null && Device.SafeArea != lastSafeArea)
            ApplySafeArea();
    }

    public void ApplySafeArea() => ApplySafeArea(Device.SafeArea, ScreenOrientation.LandscapeLeft);

    /// <summary>Shrinks the interface to the safe area, but only on the side with the notch.</summary>
    internal void ApplySafeArea(Vector4 area, ScreenOrientation orientation)
    {
        (lastSafeArea, lastOrientation) = (area, orientation);
        if (safeAreaPanel is not { } panel)
            return;
        Vector2 root = canvas.PixelSize, min = new Vector2(area.X, area.Y) / root, max = min + new Vector2(area.Z, area.W) / root;
        bool isLeft = orientation == ScreenOrientation.LandscapeLeft;
        panel.AnchorMin = min with { X = isLeft ? min.X : 0 };
        panel.AnchorMax = max with { X = isLeft ? 1 : max.X };
        panel.OffsetMin = panel.OffsetMax = Vector2.Zero;
        panel.AnchoredPosition = Vector2.Zero;
    }
}
