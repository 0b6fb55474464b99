namespace Velbrand;

// Replace by the real ones.
public sealed partial class LadderController : Component
{
    public List<LadderStop> ladderStopsList = [];
}
