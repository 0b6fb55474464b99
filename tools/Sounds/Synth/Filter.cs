/*
 * Filters samples one at a time, as a mix of the input and two running values, band and low. Pass,
 * Bell or a shelf must set the coefficients before Next or Run, since an untuned filter gives only
 * silence. Retuning leaves both states alone, so a sweep goes on from where it was.
 */
namespace Velbrand.Sounds;

public enum Side { Below, Above, Around }

/// <summary>One two-pole filter for everything: it can be swept fast without clicks.</summary>
public struct Filter
{
    private double a1, a2, a3, direct, band, low;
    private double state1, state2;

    /// <summary>Passes what lies below, above or around the frequency; q sharpens the corner.</summary>
    public void Pass(Side side, double freq, double q = 0.707)
    {
        Tune(Angle(freq), 1 / q);
        (direct, band, low) = side switch { Side.Below => (0, 0, 1), Side.Above => (1, -1 / q, -1), _ => (0.0, 1 / q, 0.0) };
    }

    /// <summary>Lifts or lowers a region by some decibels.</summary>
    public void Bell(double freq, double gain, double q)
    {
        // The centre is scaled by a squared, hence 40 and not 20: 6 dB gives a = 1.41 and about
        // twice the amplitude there.
        double a = Math.Pow(10, gain / 40);
        Tune(Angle(freq), 1 / (q * a));
        (direct, band, low) = (1, (a * a - 1) / (q * a), 0);
    }

    public void LowShelf(double freq, double gain, double q = 0.707)
    {
        double a = Math.Pow(10, gain / 40);
        Tune(Angle(freq) / Math.Sqrt(a), 1 / q);
        (direct, band, low) = (1, (a - 1) / q, a * a - 1);
    }

    public void HighShelf(double freq, double gain, double q = 0.707)
    {
        double a = Math.Pow(10, gain / 40);
        Tune(Angle(freq) * Math.Sqrt(a), 1 / q);
        (direct, band, low) = (a * a, (1 - a) * a / q, 1 - a * a);
    }

    /// <summary>
    /// The tangent runs off to infinity at half the sample rate, so the frequency is held to 0.47
    /// of the rate.
    /// </summary>
    private static double Angle(double freq) => Math.Tan(Math.PI * Math.Clamp(freq, 5, Sound.Rate * 0.47) / Sound.Rate);

    private void Tune(double g, double k)
    {
        a1 = 1 / (1 + g * (g + k));
        a2 = g * a1;
        a3 = g * a2;
    }

    public double Next(double x)
    {
        double v3 = x - state2;
        double v1 = a1 * state1 + a2 * v3;
        double v2 = state2 + a2 * state1 + a3 * v3;
        state1 = 2 * v1 - state1;
        state2 = 2 * v2 - state2;
        return direct * x + band * v1 + low * v2;
    }

    public void Run(float[] samples)
    {
        for (int i = 0; i < samples.Length; i++)
            samples[i] = (float)Next(samples[i]);
    }
}
