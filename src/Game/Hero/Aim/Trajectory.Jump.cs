namespace Velbrand;

// The arc of a jump: the hero's flight, drawn ahead until it meets the ground.
public sealed partial class Trajectory
{
    /// <summary>Seconds between two points of the arc, and how many points are checked.</summary>
    private const float Step = 0.05f;
    private const int Steps = 200;

    /// <summary>How far above the hero's feet the arc is drawn, and how much room it keeps under a ceiling.</summary>
    internal const float Chest = 3;
    private const float Headroom = 8;

    /// <summary>How many times a launch is made a little flatter to pass below a ceiling.</summary>
    private const int MostTries = 100;

    /// <summary>In a fight a jump with more points than this pauses in mid-air, after this part of them.</summary>
    private const float LongJump = 30;
    private const int PausePercentage = 67;

    private static readonly Vector2 slowest = new(-40, 0), fastest = new(40, 82.5f);

    /// <summary>Length of the arc.</summary>
    private float length;

    private bool IsInFight => hero.IsPlayerInCombatMode;

    private void AimJump(Vector2 drag)
    {
        isDash = false;
        trajectoryVector = Vector2.Clamp(drag * Sensitivity, slowest, fastest);
        DrawArc(FindLanding());
        if (line.Count < 2)
        {
            trajectoryVector = Vector2.Zero;
            finalPosition = hero.Node.Place;
            trajectoryEndPoint?.Active = false;
            return;
        }
        finalPosition = line[line.Count - 1];
        length = LengthTo(line.Count - 1);
        line.Dashes = line.Count;
        line.Gradient = IsInFight && length > LongJump ? pauseGradient : alphaGradient;
        Mark(line[line.Count - 2].Y);
    }

    /// <summary>How many points lead to the landing; 0: there is none. Makes the launch flatter where a ceiling is in the way.</summary>
    private int FindLanding()
    {
        int tries = 0;
        for (int step = 0; step < Steps; step++)
        {
            Vector2 head = PointAt(step, height: Chest / 2);
            if (tries < MostTries && IsBlocked(head, head + new Vector2(0, Headroom)))
            {
                trajectoryVector.Y *= 0.99f;
                tries++;
                step = -1;
            }
            else if (IsBlocked(head, PointAt(step + 2, Chest)))
                return tries < MostTries ? step + 3 : 0;
        }
        return 0;
    }

    /// <param name="count">How many points; 0: as far as nothing is in the way.</param>
    private void DrawArc(int count)
    {
        line.Clear();
        for (int i = 0; i < (count > 0 ? count : Steps + 2); i++)
        {
            Vector2 point = PointAt(i - 0.5f, Chest);
            line.Add(point);
            if (count == 0 && IsBlocked(hero.Node.Place, point))
                return;
        }
    }

    private Vector2 PointAt(float step, float height)
    {
        float time = step * Step;
        return hero.Node.Place + new Vector2(0, height) + (trajectoryVector + World.Physics.Gravity * (PlayerControl.UsualGravity * time / 2)) * time;
    }

    /// <summary>How far along the arc the jump pauses; null: it does not.</summary>
    private float? PausePoint()
    {
        if (!IsInFight || length <= LongJump)
            return null;
        int point = (PausePercentage * line.Count + 99) / 100;
        return LengthTo(point < line.Count ? point : line.Count - 2);
    }

    private float LengthTo(int point)
    {
        float sum = 0;
        for (int i = 1; i <= point; i++)
            sum += Vector2.Distance(line[i - 1], line[i]);
        return sum;
    }

    private void Mark(float height)
    {
        if (trajectoryEndPoint is not { } mark)
            return;
        var above = new Vector2(finalPosition.X, height);
        float floor = World.Physics.Find(Probe.Line(above, above - new Vector2(0, 11)), Layers.Ground, out Hit ground)
            ? ground.Point.Y + 0.15f
            : finalPosition.Y;
        mark.Place = new(finalPosition.X, floor + 0.03f);
        mark.Angle = 0;
        mark.Active = true;
    }

    private bool IsBlocked(Vector2 from, Vector2 to) => World.Physics.Find(Probe.Line(from, to), Layers.Ground, out _);
}
