namespace Velbrand.Sounds;

/// <summary>Where sound begins: waves, noise, knocks, strings and vocal cords.</summary>
internal static class Sources
{
    private const double Turn = 2 * Math.PI;

    /// <summary>Sine, triangle, saw or square. A sine can be bent by a second one (ratio, depth) into bells and growls.</summary>
    public static float[] Wave(string shape, float[] freq, double ratio, float[]? depth)
    {
        float[] result = new float[freq.Length];
        (double phase, double second) = (0.0, 0.0);
        for (int i = 0; i < result.Length; i++)
        {
            float step = freq[i] / Sound.Rate;
            result[i] = (float)(shape switch
            {
                "sine" => Math.Sin(Turn * phase + (depth == null ? 0 : depth[i] * Math.Sin(Turn * second))),
                "triangle" => 1 - 4 * Math.Abs(phase - 0.5),
                "saw" => 2 * phase - 1 - Corner(phase, step),
                _ => (phase < 0.5 ? 1 : -1) + Corner(phase, step) - Corner((phase + 0.5) % 1, step),
            });
            phase = (phase + step) % 1;
            second = (second + step * ratio) % 1;
        }
        return result;
    }

    /// <summary>Rounds a jump in a wave so that it does not mirror tones down from above the hearing range.</summary>
    private static double Corner(double phase, double step)
    {
        if (phase < step)
        {
            double t = phase / step;
            return t + t - t * t - 1;
        }
        if (phase > 1 - step)
        {
            double t = (phase - 1) / step;
            return t * t + t + t + 1;
        }
        return 0;
    }

    /// <summary>
    /// White noise, or pink (3 dB an octave softer upwards), or brown (6 dB). Nothing real hisses evenly: dust, cloth and fire
    /// come in lumps (1).
    /// </summary>
    public static float[] Noise(string colour, int length, double uneven, Dice dice)
    {
        float[] result = new float[length];
        (Lumps deep, Lumps fine) = (new Lumps(uneven, dice.For(1)), new Lumps(uneven, dice.For(2)));
        double a = 0, b = 0, c = 0, below = 0;
        for (int i = 0; i < length; i++)
        {
            double white = dice.Spread();
            if (colour == "pink")
            {
                a = 0.99765 * a + white * 0.0990460;
                b = 0.96300 * b + white * 0.2965164;
                c = 0.57000 * c + white * 1.0526913;
                white = (a + b + c + white * 0.1848) * 0.2;
            }
            else if (colour == "brown")
                white = a = 0.997 * a + white * 0.06;
            if (uneven > 0)
            {
                // what rumbles and what hisses comes from different grains
                below += (white - below) * 0.12;
                white = below * deep.Next() + (white - below) * fine.Next();
            }
            result[i] = (float)white;
        }
        return result;
    }

    /// <summary>A force that changes every few milliseconds.</summary>
    private struct Lumps(double uneven, Dice dice)
    {
        private double goal = 1, force = 1, wait;

        public double Next()
        {
            if (--wait < 0)
            {
                wait = Sound.Rate * (0.001 + 0.011 * dice.Next());
                goal = 1 - uneven + uneven * Math.Min(3.5, -1.2 * Math.Log(1 - dice.Next()));
            }
            return force += (goal - force) * 0.02;
        }
    }

    /// <summary>Single clicks at a rate: even as a ratchet (0) or uneven as rain and rust (1).</summary>
    public static float[] Pulses(float[] rate, double uneven, Dice dice)
    {
        float[] result = new float[rate.Length];
        double wait = 1.0;
        for (int i = 0; i < result.Length; i++)
        {
            if ((wait -= rate[i] / Sound.Rate) > 0)
                continue;
            result[i] = (float)(1 - uneven * 0.8 * dice.Next());
            wait += 1 - uneven + uneven * -Math.Log(1 - dice.Next());
        }
        return result;
    }

    /// <summary>
    /// The push of something that touches for some milliseconds: the softer, the longer, the duller. Uneven things (1) touch with
    /// many small points instead of one.
    /// </summary>
    public static float[] Hit(int length, double milliseconds, double uneven, Dice dice)
    {
        float[] result = new float[length];
        double touch = Math.Max(2, milliseconds / 1000 * Sound.Rate);
        for (int i = 0; i < Math.Min(length, touch); i++)
        {
            double push = Math.Pow(Math.Sin(Math.PI * (i + 0.5) / touch), 2);
            result[i] = (float)(push * (1 - uneven + (0.3 + 0.7 * uneven) * dice.Spread()));
        }
        return result;
    }

    /// <summary>
    /// A plucked string: one turn of its wave runs round and loses a little each time. "ring" is how long the
    /// note itself lasts, "shine" its eighth partial, "pick" where it is plucked (0 bridge, 0.5 middle).
    /// </summary>
    public static float[] String(int length, double freq, double ring, double shine, double pick, double milliseconds, Dice dice)
    {
        double turn = Sound.Rate / freq;
        (double w1, double w8) = (Turn / turn, Math.Min(8 * Turn / turn, 2.6));
        (double loss1, double loss8) = (Math.Pow(10, -3 / (freq * ring)), Math.Pow(10, -3 / (freq * shine)));
        double Pass(double a, double w) => (1 - a) / Math.Sqrt(1 + a * a - 2 * a * Math.Cos(w));
        (double low, double high) = (0.0, 0.995);
        for (int i = 0; i < 40; i++)
        {
            double middle = (low + high) / 2;
            if (Pass(middle, w8) / Pass(middle, w1) > loss8 / loss1)
                low = middle;
            else
                high = middle;
        }
        double soft = low;
        double keep = Math.Min(loss1 / Pass(soft, w1), 0.99999);
        double delay = turn - Math.Atan2(soft * Math.Sin(w1), 1 - soft * Math.Cos(w1)) / w1;
        int size = (int)(delay - 0.4);
        double bend = Math.Sin((1 - (delay - size)) * w1 / 2) / Math.Sin((1 + (delay - size)) * w1 / 2);

        // the finger lets go: a corner that runs both ways, rounded by the finger's width
        double[] line = new double[size];
        for (int i = 0; i < size; i++)
            line[i] = (i < pick * size ? 1 - pick : -pick) + 0.04 * dice.Spread();
        int round = (int)Math.Clamp(milliseconds / 1000 * Sound.Rate, 1, size / 3.0);
        for (int pass = 0; pass < 2; pass++)
        {
            double[] source = (double[])line.Clone();
            double sum = 0.0;
            for (int i = 0; i < round; i++)
                sum += source[i];
            for (int i = 0; i < size; i++)
            {
                line[i] = sum / round;
                sum += source[(i + round) % size] - source[i];
            }
        }

        float[] result = new float[length];
        double filtered = 0, bentIn = 0, bentOut = 0;
        for (int i = 0, at = 0; i < length; i++)
        {
            double x = line[at];
            result[i] = (float)x;
            filtered = keep * (1 - soft) * x + soft * filtered;
            bentOut = bend * (filtered - bentOut) + bentIn;
            bentIn = filtered;
            line[at] = bentOut;
            if (++at == size)
                at = 0;
        }
        return result;
    }

    /// <summary>Vocal cords: pulses of air with breath between them; "rough" makes them stumble.</summary>
    public static float[] Cords(float[] freq, float[] breath, float[] rough, Dice dice)
    {
        const double open = 0.62;
        float[] result = new float[freq.Length];
        var pressed = new Filter(); // a cry closes them harder than speech
        pressed.HighShelf(1400, 11);
        (double phase, double speed, double force, bool odd, double drift) = (0.0, 1.0, 1.0, false, 0.0);
        for (int i = 0; i < result.Length; i++)
        {
            double step = freq[i] / Sound.Rate * speed;
            phase += step;
            if (phase >= 1)
            {
                phase -= 1;
                odd = !odd;
                drift = 0.9 * drift + 0.008 * dice.Bell(); // no throat holds a note
                speed = Math.Clamp(1 + drift + (0.012 + 0.14 * rough[i]) * dice.Bell(), 0.5, 1.8);
                force = (1 - 0.5 * rough[i] * dice.Next()) * (odd ? 1 - 0.45 * rough[i] : 1);
            }
            double t = phase / open;
            double flow = t < 1 ? 6.75 * t * t * (1 - t) : 0;
            double pulse = (t < 1 ? 2 * t - 3 * t * t : 0) + 0.5 * Corner((phase - open + 1) % 1, step);
            double air = dice.Spread() * (0.15 + flow) * breath[i] * 0.8;
            result[i] = (float)(pressed.Next(force * pulse) * (1 - 0.8 * breath[i]) + air);
        }
        return result;
    }
}
