namespace Velbrand;

/// <summary>The way over an edge: up first, then over.</summary>
internal static class OverEdge
{
    /// <summary>Seconds in which the hero pulls himself up on the spot, and then swings over.</summary>
    public const float PullUp = 0.48f, Over = 0.32f;

    /// <summary>The control point of the hero's arc: behind him, a little above where he arrives.</summary>
    public static Vector3 Bend(Vector3 from, Vector3 goal, float ahead) => new(from.X - 1.5f * ahead, goal.Y + 0.5f, from.Z);

    public static IEnumerator<Wait> Along(Node node, Vector3 start, Vector3 control, Vector3 end, float duration)
    {
        for (float elapsed = node.World.Time.Delta; elapsed < duration; elapsed += node.World.Time.Delta)
        {
            float t = elapsed / duration;
            node.Position = Vector3.Lerp(Vector3.Lerp(start, control, t), Vector3.Lerp(control, end, t), t);
            yield return Wait.Frame;
        }
        node.Position = end;
    }
}
