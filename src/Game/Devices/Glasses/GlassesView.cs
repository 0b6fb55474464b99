namespace Velbrand;

/// <summary>The hero's view through the glasses, and where the player taps in it.</summary>
internal static class GlassesView
{
    public static bool IsOn => LevelManager.Instance?.cameraController?.GetState() == CameraController.CameraState.ARMode;

    /// <summary>Whether a finger has just gone down on the world, and where.</summary>
    public static bool IsTapped(World world, out Vector2 place)
    {
        place = default;
        if (!IsOn || !world.Touches.WentDown || Utility.IsUIObject(world.Touches.Pointer) || LevelManager.Instance is not { mainDriver.mainCamera: { } camera } mission)
            return false;
        // The glasses bend the picture: near its rim a camera is not where it seems to be.
        Vector2 pointer = world.Touches.Pointer;
        place = camera.ToWorld(mission.cameraController?.uiCam?.ThroughFisheye(pointer) ?? pointer);
        return true;
    }
}
