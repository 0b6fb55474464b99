/*
 * Renders all sounds and reports where one breaks the limits of its family, resembles another or
 * is played out of tune. Run measures the whole set first, since even a single requested sound is
 * compared with the rest. Judge and CheckTuning then add to one shared list of faults, which is
 * printed last and decides the result. The list is not cleared, so a Check serves for one Run.
 */
namespace Velbrand.Sounds;

/// <summary>Compares sounds with the limits of their families and with each other. It finds faults, not beauty.</summary>
internal sealed class Check(Studio studio)
{
    private const double WorstNote = 15; // cents

    private readonly List<string> faults = [];

    private sealed record Heard(string Name, string File, Measure Measure);

    /// <param name="names">Parts of the names of sounds to check; empty: all. They are always compared with all sounds.</param>
    public bool Run(string[] names)
    {
        bool Asked(string name) => names.Length == 0 || names.Any(name.Contains);
        // Rendering uses several cores; AsOrdered keeps the table in the order of the studio's
        // files.
        Heard[] all = studio.Files.AsParallel().AsOrdered()
            .Select(f => new Heard(f.Name, f.File, Measure.Of(studio.Render(f.Name, f.Take), studio.Clip(f.Name).Loop))).ToArray();
        Console.WriteLine("file                                   s   peak   loud  centre  low boxy harsh  air   rise  nearest other");
        foreach (Heard sound in all.Where(s => Asked(s.Name)))
            Judge(sound, all);
        foreach (string name in studio.Names.Where(Asked))
            foreach (string player in studio.PlayersOf(name))
                CheckTuning(name, player);

        foreach (string fault in faults)
            Console.WriteLine(fault);
        Console.WriteLine($"{all.Count(s => Asked(s.Name))} sounds, {faults.Count} faults");
        return faults.Count == 0;
    }

    private void Judge(Heard sound, Heard[] all)
    {
        (ClipRecipe clip, Family family, Measure m) = (studio.Clip(sound.Name), studio.FamilyOf(sound.Name), sound.Measure);
        var others = all.Where(o => o.File != sound.File && CouldBeTakenFor(sound, o))
            .Select(o => (Sound: o, Apart: Measure.Apart(m, o.Measure))).OrderBy(o => o.Apart).ToArray();
        var nearest = others.First(o => o.Sound.Name != sound.Name);
        // Without a second take the default tuple gives 0, and the limit of 6 dB below stands
        // alone.
        double ownTake = others.FirstOrDefault(o => o.Sound.Name == sound.Name).Apart;
        Console.WriteLine($"{sound.File,-34}{m.Seconds,6:0.00}{m.Peak,7:0.0}{m.Loudness,7:0.0}{m.Centre,8:0}{m.Low,5:0}{m.Boxy,5:0}"
            + $"{m.Harsh,6:0}{m.Air,5:0}{m.Rise,7:0}  {nearest.Apart:0.0} {nearest.Sound.File}");

        void Fault(bool wrong, string what)
        {
            if (wrong)
                faults.Add($"{sound.File}: {what}");
        }
        double loudness = family.Loudness + clip.Level;
        Fault(m.Peak > family.Peak, $"peak {m.Peak:0.0} dB");
        Fault(Math.Abs(m.Loudness - loudness) > 0.5, $"loudness {m.Loudness:0.0}, wanted {loudness}");
        Fault(m.Offset > 0.001, $"offset {m.Offset:0.0000}");
        // Measure leaves the two hard ends false for a loop and Seam 0 for anything else, so a
        // clip is judged either at its ends or at its loop point.
        Fault(m.StartsHard, "click at the start");
        Fault(m.EndsHard, "click at the end");
        Fault(m.Seam > 2, $"click at the loop point ({m.Seam:0.0})");
        Fault(m.Centre < family.Centre[0] || m.Centre > family.Centre[1], $"spectral centre {m.Centre:0} Hz");
        Fault(m.Boxy > family.Boxy, $"boxy: {m.Boxy:0} % between 250 and 700 Hz");
        Fault(m.Harsh > family.Harsh, $"harsh: {m.Harsh:0} % between 2.5 and 6 kHz");
        Fault(m.Low < family.Body, $"thin: {m.Low:0} % below 200 Hz");
        Fault(m.Rise > family.Rise, $"slow: {m.Rise:0} ms to rise");
        // Another sound must be no nearer than 6 dB, nor nearer than the closest other take of
        // this one: with takes 8 dB apart, a stranger at 7 is a fault.
        Fault(nearest.Apart < Math.Max(6, ownTake), $"sounds like {nearest.Sound.File} ({nearest.Apart:0.0} dB apart)");
    }

    /// <summary>Whether two sounds should differ. A long sound is never confused with a short one, and a scene may quote a clip.</summary>
    private bool CouldBeTakenFor(Heard one, Heard other)
    {
        bool Quotes(Heard a, Heard b) => studio.Clip(a.Name).Layers.Any(l => l.Play == b.Name);
        // The bounds are exclusive: 2 s against 8 s gives 0.25 and is not compared.
        double ratio = one.Measure.Seconds / other.Measure.Seconds;
        return ratio is > 0.25 and < 4 && !Quotes(one, other) && !Quotes(other, one);
    }

    /// <summary>Checks whether one player of the music plays the notes that are written.</summary>
    private void CheckTuning(string name, string player)
    {
        (float[] samples, List<Stroke> strokes, double tempo) = studio.Solo(name, player);
        double beat = 60 / tempo;
        double worst = 0.0;
        // A chord has no single pitch to look for, so it is left out.
        foreach (Stroke note in strokes.Where(n => n.Pitches.Length == 1 && n.Length * beat > 0.22).Take(60))
        {
            double written = Chord.Freq(note.Pitches[0]);
            // Listening starts 35 % into the note, past its attack, and lasts half the note but at
            // most 0.4 s: a note of 0.5 s is heard from 0.175 to 0.425 s.
            int from = Sound.Samples((note.Beat + note.Length * 0.35) * beat);
            double heard = Measure.Pitch(samples, from, Sound.Samples(Math.Min(note.Length * beat * 0.5, 0.4)), written);
            // An octave is 1200 cents. Measure.Pitch searches 150 cents to either side, so no
            // larger error is reported, and a silent stretch comes out as 150 too.
            worst = Math.Max(worst, Math.Abs(1200 * Math.Log2(heard / written)));
        }
        if (worst > WorstNote)
            faults.Add($"{name}, {player}: a note is {worst:0} cents off");
    }
}
