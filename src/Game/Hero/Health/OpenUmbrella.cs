namespace Velbrand;

/// <summary>The canopy of the umbrella gun stops hits from the front, until it is torn.</summary>
internal static class OpenUmbrella
{
    /// <param name="isRocket">Half of a rocket's damage always comes through.</param>
    /// <returns>The damage that comes through.</returns>
    public static int Stop(ArmoryModel umbrella, int damage, bool isRocket)
    {
        int left = umbrella.armourHealth - damage;
        umbrella.armourHealth = Math.Max(0, left);
        return isRocket ? damage / 2 : Math.Max(0, -left);
    }
}
