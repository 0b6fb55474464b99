/*
 * Moves a node along a three-point path to a target, then destroys it. Init stores the target and
 * calls play, which records both ends, lets Bow derive the middle point from them, and starts the
 * movement and, outside the base builder, the shrinking.
 */
namespace Velbrand;

/// <summary>Flies in an arc to another object, shrinks on the way, and disappears.</summary>
public sealed class MoveObjectOnBezierCurve : Component
{
    private const float Flight = 1, LeastWidth = 20, Small = 0.35f, ShrinkTime = 0.65f;

    public Node? sourceObject, destObject;
    public bool isBaseBuilder;

    private Vector3 objStartPos, objEndPos;

    public void Init(Node destination, bool isBase)
    {
        (destObject, isBaseBuilder) = (destination, isBase);
        play();
    }

    public void play()
    {
        if (destObject is not { } target)
            return;
        // Stored in the field as well, because destroyAfterAnimation removes whatever sourceObject
        // holds.
        Node source = sourceObject ??= Node;
        (objStartPos, objEndPos) = (source.Position, target.Position);
        Vector3 bow = default;
        if (Node.Get<BezierCurve>() is { } curve)
        {
            source.Active = true;
            curve.checkAndCreatemotionforCurve(objEndPos);
            bow = Bow();
        }
        source.MoveAlong([objStartPos, bow, objEndPos], Flight).Ease(Ease.Linear).Then(destroyAfterAnimation);
        // Starts after 0.35 and lasts 0.65, so it ends together with the flight.
        if (!isBaseBuilder)
            source.ScaleTo(source.Scale with { X = Small, Y = Small }, ShrinkTime).After(Flight - ShrinkTime);
    }

    public void destroyAfterAnimation() => sourceObject?.Destroy(0.1f);

    /// <summary>A point half way up and beyond the end, so that the thing comes back to it.</summary>
    private Vector3 Bow()
    {
        (Vector3 from, Vector3 to) = (objStartPos, objEndPos);
        // From (300, 100) to (100, 300) the bow is (-100, 200). LeastWidth keeps an arc when the
        // ends are nearly above each other: X from 100 to 105 gives 125.
        float wide = MathF.Max(MathF.Abs(MathF.Abs(to.X) - MathF.Abs(from.X)), LeastWidth);
        float high = MathF.Abs(MathF.Abs(to.Y) - MathF.Abs(from.Y)) / 2;
        return new(to.X + (from.X > to.X ? -wide : wide), from.Y + (from.Y > to.Y ? -high : high), from.Z);
    }
}
