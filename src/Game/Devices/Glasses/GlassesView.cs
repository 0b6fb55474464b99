namespace Velbrand;

/// <summary>What the hero's glasses show, and where the player taps while he looks through them.</summary>
internal static class GlassesView
{
    public static bool IsOn => LevelManager.Instance?.cameraController?.GetState() == CameraController.CameraState.ARMode;

    /// <summary>A finger has just come down on the world: where.</summary>
    public static bool IsTapped(World world, out Vector2 place)
    {
        place = default;
        if (!IsOn || !world.Touches.WentDown || Utility.IsUIObject(world.Touches.Pointer) || LevelManager.Instance?.mainDriver?.mainCamera is not { } camera)
            return false;
        place = camera.ToWorld(world.Touches.Pointer);
        return true;
    }
}
