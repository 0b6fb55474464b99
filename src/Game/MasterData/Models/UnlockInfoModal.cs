namespace Velbrand;

/// <summary>How many copies of a base item, and how far upgraded, one level of the security room allows.</summary>
public sealed class UnlockInfoModal : ILevelRow
{
    public int level;
    public int count;
    public int maxUpgradeLimit;
    /// <summary>Level at which the upgrade limit rises next; 0 when it never does.</summary>
    public int nextUpgradeUnlockLevel;
    /// <summary>Level at which more copies are allowed; 0 when never.</summary>
    public int nextObjectUnlockLevel;

    int ILevelRow.Level => level;
}
