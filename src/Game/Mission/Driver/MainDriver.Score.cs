namespace Velbrand;

// What was earned on the way.
public sealed partial class MainDriver
{
    public long collectedIntel;
    public int collectedXp, collectedBadges;

    public void AddScore(long intel, int xp, int badges)
    {
        collectedIntel += intel;
        collectedXp += xp;
        collectedBadges += badges;
    }
}
