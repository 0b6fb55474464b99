namespace Velbrand;

/// <summary>
/// A gap that is hardly narrower than the hero, such as the one between a crate and a wall, holds him by his sides: he no longer falls, and there is
/// no ground under his feet. He steps onto its lower edge.
/// </summary>
internal sealed class TightGap(PlayerControl hero)
{
    private const float Patience = 0.2f, Still = 0.01f;

    /// <summary>The hero's round end rests on edges up to this far above his feet, and to each side.</summary>
    private const float Reach = 1.1f;

    /// <summary>From the edge to where the hero stands firmly.</summary>
    private const float Foothold = 0.5f;

    private readonly Hit[] edges = new Hit[8];
    private float held;

    /// <param name="fallen">The hero's way since the last physics step.</param>
    public void Watch(Vector2 fallen)
    {
        bool isHeld = hero is { isGrounded: false, isOnStaircases: false, IsCarriedByAir: false, deed: OnFoot or Falling or Leaping { HasLeft: true } }
            && hero.rigidBody.Frozen == Axes.Rotation && fallen.Length() < Still;
        held = isHeld ? held + Clock.Step : 0;
        if (held >= Patience)
            StepOut();
    }

    private void StepOut()
    {
        held = 0;
        Vector2 feet = hero.Node.Place;
        int count = hero.World.Physics.Find(Probe.Box(feet + new Vector2(0, Reach / 2), new(2 * Reach, Reach)), Layers.Ground, edges);
        Box? lowest = null;
        foreach (Hit edge in edges.AsSpan(0, count))
        {
            Box side = edge.Collider.Bounds;
            if (side.Max.Y <= feet.Y + Reach && !(side.Max.Y >= lowest?.Max.Y))
                lowest = side;
        }
        if (lowest is { } step)
            hero.rigidBody.MoveTo(new(feet.X < step.Centre.X ? step.Min.X + Foothold : step.Max.X - Foothold, step.Max.Y));
    }
}
