/*
 * Works out a bend between two points and offers two ways of travelling through it.
 * checkAndCreatemotionforCurve comes first, as it stores the ends and the bend that the rest
 * reads. After that, a caller can either step with getNextPoint and checkFordestinationReached, or
 * run movetoAndfroFromSourceTodestination as a routine. Both ways end by destroying the node.
 */
namespace Velbrand;

/// <summary>The point where a flying thing's way to another place bends, and a way through that point.</summary>
public sealed class BezierCurve : Component
{
    /// <summary>
    /// Has to stay below valueForDistanceReachedChecking, or a point from getNextPoint might not
    /// count as arrived.
    /// </summary>
    private const float Close = 0.01f;

    public Vector3 bendingPoint;
    public float fixedOffsetForLongDistance = 1.5f, fixedOffsetDistanceForShortDistance = 1, valueForDistanceReachedChecking = 0.1f;

    private Vector3 sourcePoint, destinationPosition, nextPosition;
    private bool isreachedTillBendingPoint;

    /// <summary>On which sides of zero the two ends lie, the start first.</summary>
    public enum positionCheck
    {
        /// <summary>
        /// getBendingPoint casts the result of Sides to these numbers, adding 4 for y, so the order
        /// here and there must agree.
        /// </summary>
        x1Andx2Positive = 0,
        x1Andx2Negative = 1,
        x1PositiveAndx2negative = 2,
        x1NegativeAndx2positive = 3,
        y1Andy2Positive = 4,
        y1Andy2Negative = 5,
        y1PositiveAndy2Negative = 6,
        y1NegativeAndy2positive = 7,
    }

    public override void FirstFrame() => nextPosition = Node.LocalPosition;

    public void checkAndCreatemotionforCurve(Vector3 destinationnode)
    {
        (sourcePoint, destinationPosition) = (Node.LocalPosition, destinationnode);
        bendingPoint = getBendingPoint();
    }

    /// <summary>Half way between the ends, moved along the longer side.</summary>
    public Vector3 getBendingPoint()
    {
        Vector3 middle = getMiddleNode(sourcePoint, destinationPosition);
        (Vector3 from, Vector3 to) = (sourcePoint, destinationPosition);
        // An end on an axis gets no offset. Otherwise, from (1, 2) to (7, 4) the middle is (4, 3);
        // the width of 6 exceeds the height of 2, so X moves by 1.5 and the bend is (5.5, 3).
        if (from.X == 0 || from.Y == 0 || to.X == 0 || to.Y == 0)
            return middle;
        return getPositionOnbasisOfCase((positionCheck)Sides(from.X, to.X), (positionCheck)(Sides(from.Y, to.Y) + 4), middle);
    }

    public Vector3 getPositionOnbasisOfCase(positionCheck caseXTomodify, positionCheck caseYTomodify, Vector3 modifingPoint)
    {
        float wide = Apart(sourcePoint.X, destinationPosition.X, caseXTomodify is positionCheck.x1Andx2Positive or positionCheck.x1Andx2Negative);
        float high = Apart(sourcePoint.Y, destinationPosition.Y, caseYTomodify is positionCheck.y1Andy2Positive or positionCheck.y1Andy2Negative);
        // Equal sides move the point along Y.
        return modifingPoint + (wide > high ? new Vector3(getOffset(wide), 0, 0) : new Vector3(0, getOffset(high), 0));
    }

    public float getOffset(float distance) => distance switch
    {
        < 1 => 0,
        > 5 => fixedOffsetForLongDistance,
        > 3 => fixedOffsetForLongDistance - 0.5f,
        _ => fixedOffsetDistanceForShortDistance,
    };

    /// <summary>
    /// Z comes from the destination instead of being averaged, so after one halving in getNextPoint
    /// only X and Y still differ.
    /// </summary>
    public Vector3 getMiddleNode(Vector3 sourceNode, Vector3 destinationNode) => ((sourceNode + destinationNode) / 2) with { Z = destinationNode.Z };

    /// <summary>Halves the distance to the bend, and after it the distance to the end, until none is left.</summary>
    public Vector3 getNextPoint(Vector3 node)
    {
        // One call runs the whole leg: from a distance of 1 it takes seven halvings to get below
        // 0.01. Only checkFordestinationReached switches to the second leg, so it must be called
        // in between.
        Vector3 target = isreachedTillBendingPoint ? destinationPosition : bendingPoint;
        nextPosition = node;
        do
            nextPosition = getMiddleNode(nextPosition, target);
        while (Vector3.Distance(nextPosition, target) >= Close);
        return nextPosition;
    }

    /// <summary>False at the end, where the component removes itself.</summary>
    public bool checkFordestinationReached(Vector3 currentNode)
    {
        // Stays true once set, since the thing leaves the bend again on its second leg. Being at
        // the destination does not count before the bend was reached.
        isreachedTillBendingPoint |= IsAt(currentNode, bendingPoint);
        if (!isreachedTillBendingPoint || !IsAt(currentNode, destinationPosition))
            return true;
        Node.Destroy();
        return false;
    }

    public bool isBothdistanceIsequal(Vector3 midPosition) =>
        MathF.Abs(Vector3.Distance(sourcePoint, midPosition) - Vector3.Distance(midPosition, destinationPosition)) <= 0.1f;

    public void animateInCurve(Vector3 destination, float delay) => Node.MoveLocalTo(destination, 2 * delay).Ease(Ease.Linear);

    /// <summary>
    /// Each move lasts 2 * delay. With 0.5, the move to the bend starts at 0 and the one to the end
    /// at 0.5; the node goes at 1.5, when the second has had its full time.
    /// </summary>
    public IEnumerator<Wait> movetoAndfroFromSourceTodestination(float delay)
    {
        animateInCurve(bendingPoint, delay);
        yield return delay;
        animateInCurve(destinationPosition, delay);
        yield return 2 * delay;
        Node.Destroy();
    }

    /// <summary>
    /// Zero would count as negative, but getBendingPoint returns before such a value gets here.
    /// </summary>
    private static int Sides(float from, float to) => (from > 0, to > 0) switch
    {
        (true, true) => 0,
        (false, false) => 1,
        (true, false) => 2,
        _ => 3,
    };

    private static float Apart(float from, float to, bool isOneSide)
    {
        (from, to) = (MathF.Abs(from), MathF.Abs(to));
        // From 1 to 7 the distance is 6; from -2 to 3 it is 2 + 3 = 5.
        return isOneSide ? MathF.Abs(from - to) : from + to;
    }

    /// <summary>
    /// Compares X and Y separately and ignores Z.
    /// </summary>
    private bool IsAt(Vector3 node, Vector3 place) =>
        MathF.Abs(node.X - place.X) <= valueForDistanceReachedChecking && MathF.Abs(node.Y - place.Y) <= valueForDistanceReachedChecking;
}
