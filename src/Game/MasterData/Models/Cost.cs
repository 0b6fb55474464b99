namespace Velbrand;

/// <summary>A price or a reward in the three currencies.</summary>
public sealed class Cost
{
    public int badges;
    public int intel;
    public int points;
}
