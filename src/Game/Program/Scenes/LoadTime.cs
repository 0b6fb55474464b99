namespace Velbrand;

/// <summary>Seconds for which the doors stay closed while a scene loads.</summary>
internal static class LoadTime
{
    public const float Usual = 1.5f;

    /// <summary>The loading bar recognises a mission by this value.</summary>
    public const float Mission = 2.5f;
}
