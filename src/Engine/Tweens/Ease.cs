namespace Velbrand.Engine;

/// <summary>How a tween gathers and loses speed.</summary>
public enum Ease
{
    /// <summary>Sets off and arrives gently: what a tween does if nothing else is said.</summary>
    Sine,
    Linear,
    SineIn,
    SineOut,
    Bounce,
}

internal static class Easing
{
    /// <summary>Which part of the way is done after a part of the time.</summary>
    public static float At(this Ease ease, float time) =>
        ease == Ease.Sine ? 0.5f + 0.5f * SineOfQuarters(2 * time - 1) : Rarer(ease, time);

    private static float Rarer(Ease ease, float time) => ease switch
    {
        Ease.SineIn => 1 + SineOfQuarters(time - 1),
        Ease.SineOut => SineOfQuarters(time),
        Ease.Bounce => time < 0.5f ? (1 - Fall(1 - 2 * time)) / 2 : (1 + Fall(2 * time - 1)) / 2,
        _ => time,
    };

    /// <summary>The sine of a number of quarter turns from -1 to 1, true to a ten-millionth and much faster than the exact one.</summary>
    private static float SineOfQuarters(float x)
    {
        float square = x * x;
        return x * (1.5707963f + square * (-0.6459640f + square * (0.0796899f + square * (-0.0046737f + square * 0.0001515f))));
    }

    /// <summary>Falls, and bounces three times, each time lower.</summary>
    private static float Fall(float time)
    {
        const float steep = 7.5625f, part = 2.75f;
        (float middle, float height) = time switch
        {
            < 1 / part => (0, 0),
            < 2 / part => (1.5f / part, 0.75f),
            < 2.5f / part => (2.25f / part, 0.9375f),
            _ => (2.625f / part, 0.984375f),
        };
        return steep * (time - middle) * (time - middle) + height;
    }
}
