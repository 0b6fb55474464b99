/*
 * Turns layers and a note into samples. Parts places the layers in time and has Make render them:
 * Source creates the raw sound, Through sends it through body, vowel and filters, and Shape adds
 * drive, tremolo and envelope. A source can itself be an instrument, so Play, Parts and Make may
 * call each other recursively. The three dictionaries start empty and are only read here, so they
 * must be filled before anything is played.
 */
namespace Velbrand.Sounds;

/// <summary>Makes layers and whole notes from what the recipe books define.</summary>
internal sealed class Bench(Func<string, (float[] Samples, bool Loop)?> clips)
{
    public Dictionary<string, Layer[]> Instruments { get; } = [];
    public Dictionary<string, Material> Materials { get; } = [];
    public Dictionary<string, string> Vowels { get; } = [];

    /// <summary>A finished layer and where it belongs.</summary>
    public readonly record struct Part(float[] Samples, int At, double Gain, double Pan, double Wet);

    /// <summary>One layer on its way through its stages. Loop: samples after which it must meet its own start, or 0.</summary>
    private readonly record struct Job(Layer Layer, Note Note, Dice Dice, int Length, int Loop)
    {
        public float[] Draw(Curve curve) => curve.Draw(Length, Note, Dice, Loop);

        /// <summary>In a loop, the nearest rate that has a whole number of turns.</summary>
        public double Whole(double rate) =>
            Loop == 0 ? rate : Math.Max(1, Math.Round(rate * Loop / Sound.Rate)) * Sound.Rate / Loop;
    }

    private static bool Wave(Layer layer) => layer.Play is "sine" or "triangle" or "saw" or "square";

    /// <summary>
    /// Such a source has nothing that ends it, so in a loop it must be faded over into its own
    /// start. Other layers are rendered once, even in a loop.
    /// </summary>
    private static bool Endless(Layer layer) =>
        layer is { Env: null, Push: null } && (Wave(layer) || layer.Play is "noise" or "pink" or "brown" or "pulses" or "cords");

    /// <summary>One note of an instrument.</summary>
    public float[] Play(string instrument, Note note, Dice dice)
    {
        if (!Instruments.TryGetValue(instrument, out Layer[]? layers))
            throw new RecipeException($"nothing called '{instrument}'");
        // Parts renders while it is enumerated; without the array, finding the length and mixing
        // would each render everything again. The 0 means that a note of an instrument does not
        // loop.
        Part[] parts = Parts(layers, note, dice, 0).ToArray();
        float[] result = new float[parts.Max(p => p.At + p.Samples.Length)];
        // The mix has one channel, so Pan and Wet of the parts have no effect within an
        // instrument.
        foreach (Part part in parts)
            Sound.Add(result, part.Samples, part.At, part.Gain * note.Force);
        return result;
    }

    public IEnumerable<Part> Parts(Layer[] layers, Note note, Dice dice, int loop)
    {
        for (int l = 0; l < layers.Length; l++)
            for (int i = 0; i < layers[l].At.Count; i++)
            {
                Layer layer = layers[l];
                // Gives each stroke of each layer its own number, such as 1997 for layer 2, stroke
                // 3. Numbers stay distinct while a layer has no more than 997 strokes.
                Dice own = dice.For(l * 997 + i);
                double at = Math.Max(0, layer.At.Get(i, note, own) + layer.Loose * own.Spread());
                double gain = Sound.Factor(layer.Gain + layer.Vary * own.Spread());
                // A layer that enters late still ends with the note: entering at 0.5 s in a note
                // of 2 s leaves 1.5 s. The minimum keeps the length above zero when it enters
                // after the end.
                Note rest = note with { Seconds = Math.Max(0.001, note.Seconds - at) };
                // A wide layer is rendered twice with different dice, one copy to each side of
                // Pan. At 0.7 each, the powers of the two add up to about that of one.
                foreach (int side in layer.Wide == 0 ? [0] : new[] { -1, 1 })
                    yield return new(Make(layer, rest, own.For(side), loop), Sound.Samples(at),
                        side == 0 ? gain : gain * 0.7, layer.Pan + side * layer.Wide, layer.Wet);
            }
    }

    private float[] Make(Layer layer, Note note, Dice dice, int loop)
    {
        if (loop > 0 && Endless(layer))
        {
            // what never stops runs on beyond the end of the loop and is faded over into its start
            int fade = Math.Min(loop / 3, Sound.Rate / 2);
            // A loop of 3 s is rendered as 3.5 s, one of 0.9 s as 1.2 s. The result keeps this
            // tail, and the start reaches its full level only once the tail is laid over it.
            var job = new Job(layer, note, dice, loop + fade, loop);
            float[] samples = Shape(job, Through(job, Source(job)));
            // equal waves meet in step; noises do not, so their powers must add up instead
            bool inStep = Wave(layer) && layer.Freq is not { Moves: true };
            for (int i = 0; i < fade; i++)
            {
                // Taken at the middle of the step, so that the two factors mirror each other: 0.25
                // and 0.75 for waves in step, or a sine and cosine whose squares add up to 1.
                double part = (i + 0.5) / fade;
                samples[i] *= (float)(inStep ? part : Math.Sin(part * Math.PI / 2));
                samples[loop + i] *= (float)(inStep ? 1 - part : Math.Cos(part * Math.PI / 2));
            }
            return Full(samples);
        }

        double ring = layer.Body?.Ring.Value ?? 0;
        // The end of Push decides if there is one, otherwise the kind of source does. For a hit,
        // three times the time covers a force down to 1/9, because Source divides by the root of
        // the force.
        double source = layer.Push?.Silence(note) ?? layer.Play switch
        {
            "hit" => layer.Soft.Value / 1000 * 3, // the softest touch is three times as long
            "string" => layer.Ring,
            _ => note.Seconds,
        };
        // An envelope sets the length alone; without one, the ringing of the body is added to the
        // source. A hit with Soft 2 and a ring of 1 s lasts 1.006 s.
        var once = new Job(layer, note, dice, Math.Max(8, Sound.Samples(layer.Env?.Silence(note) ?? source + ring)), 0);
        return Full(Shape(once, Through(once, Source(once))));
    }

    private float[] Source(Job job)
    {
        (Layer layer, Note note, Dice dice) = (job.Layer, job.Note, job.Dice);
        float[] Freq()
        {
            float[] freq = layer.Freq == null ? Enumerable.Repeat((float)note.Freq, job.Length).ToArray() : job.Draw(layer.Freq);
            // A steady pitch is rounded to whole turns so that the loop closes: in half a second,
            // 220.7 Hz makes 110.35 turns and becomes 220 Hz. A moving pitch stays as drawn.
            if (layer.Freq is not { Moves: true })
                Array.Fill(freq, (float)job.Whole(freq[0]));
            if (layer.Vibrato is not { } vibrato)
                return freq;
            double rate = job.Whole(vibrato.Get(0, note, dice));
            (double depth, double delay) = (vibrato.Get(1, note, dice), vibrato.Get(2, note, dice));
            // Depth is in semitones: 0.5 bends the pitch by up to 3 %. The vibrato grows evenly
            // during the delay, and a delay of 0 never reaches the division.
            for (int i = 0; i < freq.Length; i++)
            {
                double time = (double)i / Sound.Rate;
                double there = time < delay ? time / delay : 1;
                freq[i] *= (float)Math.Pow(2, depth / 12 * Math.Sin(2 * Math.PI * rate * time) * there);
            }
            return freq;
        }

        // a finger that plays softly also touches longer
        double soft = layer.Soft.For(note, dice) / Math.Sqrt(note.Force);
        // A name that is no built-in source falls through to Other. A string takes just the first
        // value of the pitch, so glides and vibrato do not reach it.
        float[] samples = layer.Play switch
        {
            _ when Wave(layer) => Sources.Wave(layer.Play, Freq(), layer.Ratio, layer.Bend == null ? null : job.Draw(layer.Bend)),
            "noise" or "pink" or "brown" => Sources.Noise(layer.Play, job.Length, layer.Uneven, dice),
            "pulses" => Sources.Pulses(Freq(), layer.Uneven, dice),
            "hit" => Sources.Hit(job.Length, soft, layer.Uneven, dice),
            "string" => Sources.String(job.Length, Freq()[0], layer.Ring, layer.Shine, layer.Pick, soft, dice),
            "cords" => Sources.Cords(Freq(), job.Draw(layer.Breath), job.Draw(layer.Rough), dice),
            _ => Other(job),
        };
        // Push shapes the source before body and filters, so a body can ring on after it; Env
        // comes at the very end and silences the ringing too.
        if (layer.Push != null)
            Times(samples, job.Draw(layer.Push));
        return samples;
    }

    /// <summary>An instrument or a whole clip as the source of a layer.</summary>
    private float[] Other(Job job)
    {
        (Layer layer, Note note) = (job.Layer, job.Note);
        // A clip takes precedence over an instrument of the same name. If neither exists, Play
        // throws.
        var clip = clips(layer.Play);
        float[] Instrument() =>
            Play(layer.Play, new(layer.Freq?.First(note, job.Dice) ?? note.Freq, layer.Hold ?? note.Seconds, note.Force),
                job.Dice);
        float[] samples = clip?.Samples ?? Instrument();
        if (clip is { Loop: true })
            return Enumerable.Range(0, job.Length).Select(i => samples[i % samples.Length]).ToArray();
        // Without an envelope the source keeps its own length, which may differ from job.Length.
        // With one it is cut or filled with silence to match the envelope's curve.
        return layer.Env == null
            ? samples
            : [.. samples.Take(job.Length), .. new float[Math.Max(0, job.Length - samples.Length)]];
    }

    /// <summary>
    /// Body.Ring hands back a new result, while the later stages change the samples in place; carry
    /// on with the returned array.
    /// </summary>
    private float[] Through(Job job, float[] samples)
    {
        (Layer layer, Note note, Dice dice) = (job.Layer, job.Note, job.Dice);
        if (layer.Body is { } body)
        {
            if (!Materials.TryGetValue(body.Material, out Material? material))
                throw new RecipeException($"no material '{body.Material}'");
            samples = Body.Ring(samples, material, body.Pitch.For(note, dice), body.Ring.For(note, dice), dice);
        }
        if (layer.Vowel != null)
            Body.Speak(samples, layer.Vowel, Vowels, layer.Mouth);

        void Sweep(Side side, Curve? curve, double factor = 1)
        {
            if (curve == null)
                return;
            // Drawn for the actual number of samples, since a clip or instrument may not have the
            // job's length.
            float[] freq = curve.Draw(samples.Length, note, dice, job.Loop);
            var filter = new Filter();
            for (int i = 0; i < samples.Length; i++)
            {
                // A moving filter is set anew every 16 samples, a steady one once at the start.
                if (i % 16 == 0 && (i == 0 || curve.Moves))
                    filter.Pass(side, freq[i] * factor, layer.Q);
                samples[i] = (float)filter.Next(samples[i]);
            }
        }
        // A force of 0.25 halves the cutoff frequency.
        Sweep(Side.Below, layer.Low, Math.Sqrt(note.Force)); // soft notes are duller
        Sweep(Side.Above, layer.High);
        Sweep(Side.Around, layer.Band);
        layer.Tone?.Run(samples);
        return samples;
    }

    private float[] Shape(Job job, float[] samples)
    {
        Layer layer = job.Layer;
        if (layer.Drive > 0)
        {
            // Brought to full level first, so that the distortion depends on Drive and not on how
            // loud the source was. With Drive 1 a peak of 1 becomes 0.96, while 0.1 nearly doubles
            // to 0.2.
            Full(samples);
            for (int i = 0; i < samples.Length; i++)
                samples[i] = (float)Math.Tanh(samples[i] * (1 + layer.Drive));
        }
        if (layer.Tremolo is { } tremolo)
        {
            (double rate, double depth) = (job.Whole(tremolo.Get(0, job.Note, job.Dice)), tremolo.Get(1, job.Note, job.Dice));
            // Swings between 1 and 1 - depth, starting at full level.
            for (int i = 0; i < samples.Length; i++)
                samples[i] *= (float)(1 - depth * (0.5 - 0.5 * Math.Cos(2 * Math.PI * rate * i / Sound.Rate)));
        }
        // Applied after the drive, so a note that fades keeps its tone instead of growing cleaner.
        if (layer.Env != null)
            Times(samples, job.Draw(layer.Env));
        return samples;
    }

    /// <summary>
    /// Changes the samples in place; the curve must be at least as long as they are.
    /// </summary>
    private static void Times(float[] samples, float[] curve)
    {
        for (int i = 0; i < samples.Length; i++)
            samples[i] *= curve[i];
    }

    /// <summary>Brings the highest peak to 1.</summary>
    private static float[] Full(float[] samples)
    {
        // Near silence is left alone, as dividing by such a peak would fail or blow up rounding
        // noise. Since Make ends here, a layer's Gain sets its peak whatever its source.
        float peak = Sound.Peak(samples);
        if (peak > 1e-7f)
            for (int i = 0; i < samples.Length; i++)
                samples[i] /= peak;
        return samples;
    }
}
