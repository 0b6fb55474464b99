namespace Velbrand;

/// <summary>The cameras of a replay.</summary>
public sealed partial class CameraObjectsController : Component;
