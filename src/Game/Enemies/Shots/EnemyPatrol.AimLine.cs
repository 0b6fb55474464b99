namespace Velbrand;

// The red line that warns the hero of a shot.
public sealed partial class EnemyPatrol
{
    private const int LineOrder = 32;

    private static readonly Colour danger = new(1, 0, 0);

    /// <summary>A line that is weaker at the gun.</summary>
    public void SetLineRendererGradient() => alphaGradient = new() { Colours = { new(1, danger) }, Alphas = { new(0, 0.5f), new(1, 1) } };

    public void CreateTargetTrajectoryPath()
    {
        if (isEnemyDied || enemyFallDown || forceMove || !shooting)
            return;
        bool isArmHidden = propertiesComponent.currentEnemyType == EnemyType.kThessin && HandSprite is not { Active: true };
        Vector3 start = isArmHidden && Wrist is { } wrist ? wrist.Position : GetGunPoint();
        DrawLine(start, playerShootPosition, danger, 0);
    }

    public void DestoryTrajectoryPath()
    {
        CancelLater(CreateTargetTrajectoryPath);
        foreach (Node line in trajectoryLines)
            line.Destroy();
        trajectoryLines.Clear();
    }

    /// <summary>It stays until the shot is over.</summary>
    public void DrawLine(Vector3 start, Vector3 end, Colour colour, float duration)
    {
        var line = new Node("aim");
        LineRenderer drawn = line.Add<LineRenderer>();
        if (lineMaterial is { } material)
            drawn.Material = material;
        drawn.Colour = colour;
        drawn.SortingLayer = SortingLayer.UI;
        drawn.Order = IsDog ? LineOrder - 1 : LineOrder;
        drawn.Set(new(start.X, start.Y), new(end.X, end.Y));
        trajectoryLines.Add(line);
    }
}
