namespace Velbrand;

/// <summary>A camera that watches its stretch of floor.</summary>
public sealed partial class CCCameraController : Component;
