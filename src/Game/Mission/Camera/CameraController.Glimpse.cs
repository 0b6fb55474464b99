namespace Velbrand;

// The camera may show a place in a room that is still covered.
public sealed partial class CameraController
{
    /// <summary>Lifts the covers on both sides of a place, because doors are between two rooms.</summary>
    private void LookInto(Vector2 place, float seconds)
    {
        const float aside = 4, above = 3;
        foreach (float side in (ReadOnlySpan<float>)[-aside, aside])
            World.RoomAt(place + new Vector2(side, above))?.Node.Get<DarkRoomBehaviour>()?.Glimpse(seconds);
    }
}
