namespace Velbrand;

/// <summary>The distances of the figures from the eye. The hero passes in front of the guards; the back walls are at 36.</summary>
internal static class Depths
{
    public const float Hero = 11, Guards = 11.5f;
}
