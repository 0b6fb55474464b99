/*
 * Keeps what a stop refers to in public fields, several of which may be null; both methods only
 * call Open.Seam.
 */
namespace Velbrand;

// Replace by the real ones.
public sealed partial class ElevatorStop
{
    public List<string> triggersList = [];

    public Clickable? upIcon, downIcon, openIcon;
    public TwoPanelDoor? door;
    public bool isStaircase, isDarkEffect;
    public Elevator? elevator;

    public void SetIconPositions() => Open.Seam();

    public void assignElevatorIcons() => Open.Seam();
}
