namespace Velbrand;

/// <summary>Aims the hero's jumps and dashes: the line that shows where he will land, and the start of what was aimed.</summary>
public sealed partial class Trajectory : Component
{
    /// <summary>Shown where a jump lands.</summary>
    public Node? trajectoryEndPoint;
    /// <summary>Where the lesson wants the hero to land.</summary>
    public Vector3? tutorialPosition;

    public void OnDragging(Vector2 position, Vector2 dragDirection, TouchState touchState) => Open.Seam();

    /// <summary>Gives up the aim, whatever the finger does.</summary>
    public void cancelTrajectoryAfterCheckpoint() => Open.Seam();

    public void DestroyTrajectory() => Open.Seam();

    public void EnableTrajectory() => Open.Seam();
}
