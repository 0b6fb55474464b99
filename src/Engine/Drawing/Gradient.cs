namespace Velbrand.Engine;

/// <summary>A value at a place between 0 and 1.</summary>
public readonly record struct GradientKey<T>(float Place, T Value);

/// <summary>Colours along a way from 0 to 1. Colour and alpha have keys of their own, each in order.</summary>
public sealed class Gradient
{
    public List<GradientKey<Colour>> Colours { get; } = [];

    public List<GradientKey<float>> Alphas { get; } = [];

    /// <summary>Jumps instead of blending: at each place the first key at or behind it counts.</summary>
    public bool Stepped { get; set; }

    /// <summary>White where there are no colours, and whole where there are no alphas.</summary>
    public Colour At(float place)
    {
        Colour colour = Colour.White;
        float alpha = 1;
        if (Colours.Count > 0)
        {
            float part = Find(Colours, place, out Colour before, out Colour after);
            colour = Colour.Mix(before, after, part);
        }
        if (Alphas.Count > 0)
        {
            float part = Find(Alphas, place, out float before, out float after);
            alpha = float.Lerp(before, after, part);
        }
        return colour with { A = alpha };
    }

    /// <summary>The values before and after a place, and how far it is from the one to the other.</summary>
    private float Find<T>(List<GradientKey<T>> keys, float place, out T before, out T after)
    {
        int next = 0;
        while (next < keys.Count - 1 && keys[next].Place < place)
            next++;
        GradientKey<T> from = keys[Math.Max(0, next - 1)], to = keys[next];
        (before, after) = (from.Value, to.Value);
        return Stepped || to.Place <= from.Place ? 1 : Math.Clamp((place - from.Place) / (to.Place - from.Place), 0, 1);
    }
}
