namespace Velbrand.Engine;

/// <summary>How something gets from one key to the next.</summary>
internal enum KeyEase
{
    /// <summary>A little too far and back; between two keys it holds first and needs only the last tenth of a second.</summary>
    Snap,
    Soft,
    Even,
    /// <summary>Faster and faster.</summary>
    Fall,
    /// <summary>Slower and slower.</summary>
    Rise,
    /// <summary>Holds, then jumps.</summary>
    Cut,
}

internal static class KeyEases
{
    private const float SnapTime = 0.1f;

    public static readonly string Names = string.Join(", ", Enum.GetNames<KeyEase>()).ToLowerInvariant();

    /// <summary>How far it has got after a part of its time.</summary>
    public static float At(this KeyEase ease, float part)
    {
        float f = Math.Clamp(part, 0, 1), left = f - 1;
        return ease switch
        {
            KeyEase.Soft => 0.5f - MathF.Cos(f * MathF.PI) / 2,
            KeyEase.Even => f,
            KeyEase.Fall => f * f,
            KeyEase.Rise => 1 - left * left,
            KeyEase.Cut => f < 1 ? 0 : 1,
            _ => 1 + 2.3f * left * left * left + 1.3f * left * left,
        };
    }

    /// <summary>How far it is between two keys.</summary>
    public static float Between(this KeyEase ease, float since, float gap)
    {
        if (gap <= 0)
            return 1;
        float go = ease == KeyEase.Snap ? Math.Min(SnapTime, gap) : gap;
        return ease.At((since - (gap - go)) / go);
    }
}
