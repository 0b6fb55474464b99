/*
 * Lets a caller finish a hack at once, show the intel text for a while, or set the picture of the
 * computer's store. EnableIntelReceivedtext starts the timer that ends in
 * DisableIntelReceivedtext, while UpdateIntelIndicators turns an amount into a level name for
 * ShowCharge.
 */
namespace Velbrand;

// For levels and animations that control a computer directly.
public sealed partial class SecurityRoom
{
    private const float IntelTextTime = 2;

    public Node? intelReceivedtext;

    /// <summary>The same as a tap.</summary>
    public void HandleInteractionInReplay(Node sender) => OnEventTriggered(sender);

    /// <summary>The computer was hacked from elsewhere, at once.</summary>
    public void hackComputerOnSecurityRoomHacked(Node sender)
    {
        // A repeated call must not complete the same hack twice.
        if (isHacked)
            return;
        if (healthBar is { } bar)
            PlaceBar(bar);
        OnHackDidComplted(true);
    }

    public void EnableIntelReceivedtext()
    {
        if (intelReceivedtext is not { } text)
            return;
        text.Active = true;
        // Only the sign of the computer's X scale counts: -2 gives -1, and 0 would leave the text
        // without width.
        text.Scale = text.Scale with { X = MathF.Sign(Node.Scale.X) };
        Later(IntelTextTime, DisableIntelReceivedtext);
    }

    public void DisableIntelReceivedtext()
    {
        intelReceivedtext?.Active = false;
        // A computer with a bar disappears together with its text.
        if (healthBar is not null)
            Node.Active = false;
    }

    /// <summary>How full the computer's store is, in thirds.</summary>
    public void UpdateIntelIndicators(long currentIntel, long maxIntel)
    {
        // A store without capacity counts as empty, which avoids dividing by zero; the cast keeps
        // the fraction that whole numbers would lose.
        float full = maxIntel > 0 ? (float)currentIntel / maxIntel : 0;
        // The arms are tried from the top, so 50 of 100 gives 0.5, fails the 0.3 limit and becomes
        // Level1.
        string? level = full switch
        {
            <= 0 => null,
            <= 0.3f => "Level0",
            <= 0.6f => "Level1",
            <= 0.9f => "Level2",
            >= 1 => "Level3",
            _ => null,
        };
        if (level is not null)
            ShowCharge(level);
        else
            LevelcomputerMeshReference?.Find("SM_IntelCharger/Level_Hack")?.Active = false;
    }
}
