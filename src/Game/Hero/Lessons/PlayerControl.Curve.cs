namespace Velbrand;

// The arc that shows where a lesson wants the hero to jump.
public sealed partial class PlayerControl
{
    private const string Curve = "Prefabs/Ingame_Prefabs/CurveObject";

    /// <summary>Where the first jump is to land, and the curve that shows it.</summary>
    public Vector3 trajectoryL1EndPoint;
    public Node? jumpTutorialTrajectory;

    /// <summary>Until the curve is removed, the hero only starts along it.</summary>
    public void DrawCurve(Vector3 endPosition, float height, int segments, bool combatGradient)
    {
        RemoveCurveLine();
        if (endPosition.X == Node.Place.X || World.Resources.Load<Template>(Curve)?.Build() is not { } curve)
            return;
        jumpTutorialTrajectory = curve;
        Vector2 middle = curve.GetOrAdd<CurveRenderer>()
            .DrawCurve(Node.Position + new Vector3(0, 3, 1), endPosition, height, segments, combatGradient);
        Mission?.JoyStickController?.isTrajectoryDrawing = true;
        trajectory?.tutorialPosition = endPosition;
        // Whether an aim is right is shown while the player aims.
        if (Mission?.mainDriver is not { trajectoryTutorialCheck: { } sign, mainCamera: { } camera })
            return;
        sign.Node.Area!.AnchorMin = sign.Node.Area.AnchorMax = camera.ToViewport(middle);
    }

    public void RemoveCurveLine()
    {
        Teacher?.EndJumpHint();
        if (jumpTutorialTrajectory is null)
            return;
        jumpTutorialTrajectory.Destroy();
        jumpTutorialTrajectory = null;
        Mission?.JoyStickController?.isTrajectoryDrawing = false;
        trajectory?.tutorialPosition = null;
        Mission?.mainDriver?.trajectoryTutorialCheck?.Node.Active = false;
    }

    /// <summary>Shown once there is a text about it, and the hero stands far enough away.</summary>
    public IEnumerator<Wait> DrawCurveTrajectoryInTutorial(Vector3 endPosition, float delay)
    {
        yield return delay;
        if (Lessons.IsFirstLeap)
            DrawCurve(endPosition, 26, 29, combatGradient: true);
        else if (Lessons.IsUnderFire && MathF.Abs(endPosition.X - Node.Place.X) >= 15)
            DrawCurve(endPosition, 6, 30, combatGradient: false);
    }
}
