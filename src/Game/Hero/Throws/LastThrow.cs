namespace Velbrand;

/// <summary>
/// Many tap on until they see their grenade go off. They mean that one: all others would follow it to the same place, and most guards need only one.
/// </summary>
internal sealed class LastThrow(World world)
{
    /// <summary>Seconds between two taps of a steady hand, as far as they are told: not while the hero throws or staggers.</summary>
    private const float Steady = 1.1f;

    /// <summary>Seconds from the throw until the player has seen the grenade go off.</summary>
    private const float UntilSeen = 2.6f;

    /// <summary>How far the picture moves meanwhile under a resting hand, or a guard on whom it taps.</summary>
    private const float SamePlace = 20;

    private double time = double.NegativeInfinity, lastTap = double.NegativeInfinity;
    private Vector2 goal;
    private bool isTappingOn;

    /// <summary>Every tap on the world, whatever it does.</summary>
    public void NoteTap()
    {
        double now = world.Time.RealNow;
        (isTappingOn, lastTap) = (now - lastTap < Steady, now);
    }

    /// <summary>The grenade or mine leaves the hero's hand.</summary>
    public void Note(Vector2 place) => (time, goal) = (world.Time.RealNow, place);

    /// <summary>Whether the last tap still meant that throw.</summary>
    public bool IsMeant(Vector2 place) => isTappingOn && world.Time.RealNow - time < UntilSeen && Vector2.Distance(place, goal) < SamePlace;
}
