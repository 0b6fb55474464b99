namespace Velbrand;

/// <summary>The lamp or skylight over a ladder that a computer lets down: it shows "open" once that computer is hacked.</summary>
public sealed class LadderSign : Component
{
    public SecurityRoom computer = null!;

    private bool? shown;

    public override void LateFrame()
    {
        if (shown == computer.isHacked)
            return;
        shown = computer.isHacked;
        foreach (Node part in Node.Children)
        {
            if (part.Name != "still")
                part.Active = computer.isHacked == (part.Name == "open");
        }
    }
}
