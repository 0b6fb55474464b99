namespace Velbrand;

// In the tower the picture is always the same size. It looks ahead, and moves up and down with the floors, not with leaps.
public sealed partial class CameraController
{
    private const float ClimbTime = 0.25f;

    /// <summary>
    /// This far above the middle of the picture the hero's head reaches the controls: from there the camera follows him, but keeps the floor in
    /// sight.
    /// </summary>
    private const float Headroom = 9, MostRise = 10;

    private float climbSpeed;

    private static QVPlayerControl? Runner => Mission?.qvPlayerController;

    /// <param name="isCut">The hero came by the lift.</param>
    public void FollowRunner(bool isCut = false)
    {
        if (Runner is not { Gone: false } runner || Tower.Instance is not { } tower)
            return;
        TowerView view = tower.Plan.View;
        lens.FlatSize = halfHeight = view.High / 2 * Widening;
        // A somersault may carry the hero higher than the next floor will be.
        float floor = MathF.Min(Tower.HeightOf(tower.Floor), tower.HeightBelow(runner.Node.Place.Y));
        float middle = floor + view.Above;
        // Under the open sky somersaults go higher than under any ceiling.
        float rise = Math.Clamp(runner.Node.Place.Y - Headroom - middle, 0, MostRise);
        Vector2 goal = new(runner.Node.Place.X + view.Ahead, middle + rise);
        if (isCut)
            climbSpeed = 0;
        float height = isCut ? goal.Y : Maths.Follow(Node.Place.Y, goal.Y, ref climbSpeed, ClimbTime, World.Time.RealDelta);
        Vector3 before = Node.Position;
        Node.Place = new(goal.X, height);
        // In a leap, a shot shakes the picture until the next one: the camera would never climb.
        cameraShake?.GoAlong(Node.Position - before);
    }
}
