namespace Velbrand;

// The red line that warns the hero of a shot.
public sealed partial class EnemyPatrol
{
    private float lineAtGun = 1;

    /// <summary>For clips: from now on the line is fainter at the gun.</summary>
    public void SetLineRendererGradient() => lineAtGun = 0.5f;

    public void CreateTargetTrajectoryPath()
    {
        if (isEnemyDied || enemyFallDown || forceMove || !shooting)
            return;
        bool isArmHidden = Kind.HasRobotArm && HandSprite is not { Active: true };
        Vector3 start = isArmHidden && Wrist is { } wrist ? wrist.Position : GetGunPoint();
        DrawLine(start, playerShootPosition, AimLine.Danger, 0);
    }

    public void DestoryTrajectoryPath()
    {
        CancelLater(CreateTargetTrajectoryPath);
        foreach (Node line in trajectoryLines)
            line.Destroy();
        trajectoryLines.Clear();
    }

    /// <summary>The line stays until the shot is over.</summary>
    public void DrawLine(Vector3 start, Vector3 end, Colour colour, float duration)
    {
        var line = new AimLine(colour, lineMaterial, IsDog ? AimLine.UsualOrder - 1 : AimLine.UsualOrder) { Start = lineAtGun };
        line.Show(new(start.X, start.Y), new(end.X, end.Y));
        trajectoryLines.Add(line.Node);
    }
}
