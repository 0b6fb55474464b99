namespace Velbrand;

/// <summary>The sign over a door: squares of amber while it is locked, rings of mint when it can be opened.</summary>
public sealed class DoorSign : Component
{
    public TwoPanelDoor door = null!;

    private bool? shown;

    public override void LateFrame()
    {
        if (shown == door.isDoorLocked)
            return;
        shown = door.isDoorLocked;
        // Signs have one to three lamps, each a pair of parts: "locked" and "open", or "lock1" and "lock1-open".
        foreach (Node part in Node.Children)
        {
            if (part.Name.StartsWith("lock", StringComparison.Ordinal) || part.Name == "open")
                part.Active = door.isDoorLocked != part.Name.EndsWith("open", StringComparison.Ordinal);
        }
    }
}
