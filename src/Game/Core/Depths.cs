namespace Velbrand;

/// <summary>How far from the eye the figures run: the hero passes before the guards, and the back walls stand at 36.</summary>
internal static class Depths
{
    public const float Hero = 11, Guards = 11.5f;
}
