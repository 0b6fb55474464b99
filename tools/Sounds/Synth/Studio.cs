/*
 * Loads all recipe files of a folder into shared lookups, then renders clips from them by name and
 * take. Render calls Mix for the dry sound and the part that goes to the room, adds the room's
 * answer, filters, presses, trims and finishes. Mix gathers the layers from the bench and, if the
 * clip has a score, lets Play render its players in parallel through Line. Random choices come
 * from dice seeded with names, takes and fixed numbers. Loops are rendered longer than they last,
 * folded back to their length and padded with their own material while they are worked on.
 */
using System.Collections.Concurrent;

namespace Velbrand.Sounds;

/// <summary>Reads a folder of recipes and makes any of their clips. Same recipes, same samples.</summary>
public sealed class Studio
{
    private readonly Dictionary<string, (Family Family, ClipRecipe Clip)> clips = [];
    private readonly Dictionary<string, Player> band = [];
    /// <summary>
    /// Building a room measures it with a click, so this waits until a clip first asks for the
    /// room.
    /// </summary>
    private readonly Dictionary<string, Lazy<Room>> rooms = [];
    private readonly Bench bench;
    /// <summary>
    /// Filled by players rendering in parallel, hence concurrent. The arrays are shared between
    /// songs and must not be changed after they are stored.
    /// </summary>
    private readonly ConcurrentDictionary<(string, double, double, int), float[]> drums = [];

    public Studio(string folder)
    {
        // Lets a clip serve as a sample in other clips: its first take, mono and without room. The
        // lookup happens only when the bench asks, so a clip may come from a file that is read
        // later.
        bench = new(name => clips.TryGetValue(name, out (Family Family, ClipRecipe Clip) found) ? (Mix(name, 1, false).Dry.Left, found.Clip.Loop) : null);
        // The file system promises no order, so sorting keeps the order of names the same on every
        // machine.
        foreach (string path in Directory.GetFiles(folder, "*.json").Order(StringComparer.Ordinal))
        {
            var book = Book.Read(path);
            Family family = book.Family ?? new();
            family.Name = Path.GetFileNameWithoutExtension(path);
            // Clip names are shared by the whole folder: Add throws if two files use the same one.
            // The same goes for players and rooms.
            foreach ((string name, ClipRecipe clip) in book.Clips)
                clips.Add(name, (family, clip));
            foreach ((string name, Layer[] layers) in book.Instruments)
                bench.Instruments.Add(name, layers);
            foreach ((string name, Player player) in book.Band)
                band.Add(name, player);
            foreach ((string name, Material material) in book.Materials)
                bench.Materials.Add(name, material);
            foreach ((string name, string vowel) in book.Vowels)
                bench.Vowels.Add(name, vowel);
            foreach ((string name, RoomRecipe room) in book.Rooms)
                rooms.Add(name, new(() => new(room)));
        }
    }

    public IEnumerable<string> Names => clips.Keys;

    /// <summary>All files to render: a clip with several takes is name.wav, name.2.wav and so on.</summary>
    public IEnumerable<(string Name, int Take, string File)> Files =>
        from name in Names
        from take in Enumerable.Range(1, clips[name].Clip.Takes)
        select (name, take, take == 1 ? $"{name}.wav" : $"{name}.{take}.wav");

    public ClipRecipe Clip(string name) => clips[name].Clip;
    /// <summary>
    /// A folder given by the clip wins over that of its family.
    /// </summary>
    public string FolderOf(string name) => clips[name].Clip.Folder ?? clips[name].Family.Folder;
    public Family FamilyOf(string name) => clips[name].Family;

    /// <summary>One clip, ready to be saved; "take" picks one of its versions.</summary>
    public Sound Render(string name, int take = 1)
    {
        (Family family, ClipRecipe clip) = clips[name];
        try
        {
            (Sound dry, float[] wet) = Mix(name, take, family.Stereo);
            // a loop is worked on with its own end before it and its start after it, so that nothing shows at the seam
            Place? place = clip.Room ?? family.Room;
            Room? room = place == null
                ? null
                : rooms.GetValueOrDefault(place.Room)?.Value ?? throw new RecipeException($"no room '{place.Room}'");
            (int before, int after) = clip.Loop ? (Sound.Samples(1 + (room?.Decay ?? 0)), 256) : (0, 0);
            // The run-in is a second plus the room's decay, so filters and echoes have settled by
            // the first sample of the loop. With a decay of 0.4 that is 61740 samples. Dry and wet
            // need the same padding to stay aligned.
            Sound sound = dry.Each(side => Around(side, before, after));
            if (room != null)
            {
                Sound answer = room.Answer(Around(wet, before, after), Sound.Factor(place!.Level));
                Sound.Add(sound.Left, answer.Left, 0, 1);
                // Both sides of a mono sound are one array, so adding the right answer too would
                // put a second answer on the same samples.
                if (!sound.Mono)
                    Sound.Add(sound.Right, answer.Right, 0, 1);
            }
            foreach (float[] side in sound.Sides)
            {
                (clip.Tone ?? family.Tone)?.Run(side);
                // A filter remembers earlier samples, so each side needs a new one.
                var floor = new Filter();
                floor.Pass(Side.Above, 25);
                floor.Run(side);
            }
            // The first take is coloured as well, but only if the clip has several.
            if (clip.Takes > 1)
                Turn(sound, new Dice($"{name} {take} turned"));
            Master.Press(sound, clip.Press ?? family.Press);
            // Fades would tear a gap into the seam of a loop.
            if (!clip.Loop)
                Trim(sound);
            // The padding of a loop is still in the sound here, so its sizes are passed on.
            return Master.Finish(sound, family.Loudness + clip.Level, family.Peak, before, after);
        }
        catch (Exception e) when (e.GetBaseException() is RecipeException or FormatException)
        {
            // An error inside Parallel.For arrives wrapped in another exception; the innermost
            // message is the one that helps the writer of the recipe.
            throw new RecipeException($"{family.Name}, {name}: {e.GetBaseException().Message}");
        }
    }

    /// <summary>Nobody strikes the same spot twice or stands in the same place: each take has a colour of its own.</summary>
    private static void Turn(Sound sound, Dice dice)
    {
        (double tilt, double spot, double gain, double weight) = (dice.Spread(), 300 * Math.Pow(2, 3 * dice.Next()), dice.Spread(), dice.Spread());
        // The values are drawn before this loop so that left and right get the same colour.
        foreach (float[] side in sound.Sides)
        {
            Filter low = new(), middle = new(), high = new();
            low.LowShelf(220, 3 * weight);
            middle.Bell(spot, 4.5 * gain, 0.9);
            high.HighShelf(1800, 2.2 * tilt);
            low.Run(side);
            middle.Run(side);
            high.Run(side);
        }
    }

    /// <summary>One player of a score alone, and what he was asked to play: for checking pitches.</summary>
    public (float[] Samples, List<Stroke> Strokes, double Tempo) Solo(string name, string player)
    {
        Score score = clips[name].Clip.Score!;
        var reading = new Reading(score);
        // The 4 extra seconds leave room for the last notes to ring out.
        float[] samples = Line(score, reading, player, new Dice(name), Sound.Samples(reading.Seconds + 4), 0);
        return (samples, reading.Line(player, Centre(band[player])), score.Tempo);
    }

    public IEnumerable<string> PlayersOf(string name) => clips[name].Clip.Score is { } score ? new Reading(score).Players : [];

    /// <summary>All layers and the score of a clip, and what of it goes into the room.</summary>
    private (Sound Dry, float[] Wet) Mix(string name, int take, bool stereo)
    {
        ClipRecipe clip = clips[name].Clip;
        var dice = new Dice(take == 1 ? name : $"{name} {take}");
        Reading? reading = clip.Score == null ? null : new Reading(clip.Score);
        // A length given by the clip wins over that of its score; without either there is nothing
        // to go by.
        double seconds = clip.Seconds > 0 ? clip.Seconds : reading?.Seconds ?? throw new RecipeException("how many seconds?");
        int length = Sound.Samples(seconds);
        // Six more seconds catch the tails that Fold then lays over the start of the loop.
        int whole = clip.Loop ? length + Sound.Samples(6) : length;
        var desk = new Desk(whole, !stereo);
        foreach (Bench.Part part in bench.Parts(clip.Layers, new(440, seconds), dice, clip.Loop ? length : 0))
            desk.Add(part.Samples, part.At, part.Gain, part.Pan, part.Wet);
        if (clip.Score is { } score)
        {
            (Desk song, float[] sum) = Play(score, reading!, dice, whole, !stereo, clip.Loop ? seconds : 0);
            // Dividing by the peak of the summed lines makes Gain independent of how many players
            // there are and how loud they are. The lower limit avoids dividing by zero when the
            // score is silent.
            desk.Add(song, Sound.Samples(score.At), Sound.Factor(score.Gain) / Math.Max(1e-6, Sound.Peak(sum)));
        }
        return clip.Loop ? (desk.Dry.Each(side => Fold(side, length)), Fold(desk.Wet, length)) : (desk.Dry, desk.Wet);
    }

    /// <summary>All players of a score, and the sum of their lines.</summary>
    private (Desk Song, float[] Sum) Play(Score score, Reading reading, Dice dice, int length, bool mono, double loop)
    {
        // All lines of a long piece at once would take half a gigabyte.
        const int atOnce = 4;
        var song = new Desk(length, mono);
        float[] sum = new float[length];
        // A wide player gets two seats with different dice numbers, so the two stray differently
        // instead of being copies. An unknown name counts as one seat here and is reported by
        // Line.
        var seats = reading.Players.SelectMany((name, i) => (band.GetValueOrDefault(name)?.Wide ?? 0) == 0
            ? new[] { (Name: name, Part: 1000 + i, Side: 0) }
            : [(name, 1000 + i, -1), (name, 2000 + i, 1)]);
        foreach ((string Name, int Part, int Side)[] row in seats.Chunk(atOnce))
        {
            float[][] lines = new float[row.Length][];
            Parallel.For(0, row.Length, i => lines[i] = Line(score, reading, row[i].Name, dice.For(row[i].Part), length, loop));
            // Mixing waits until the whole group is done and follows the order of seats, because
            // float sums depend on their order.
            foreach (((string name, _, int side), float[] line) in row.Zip(lines))
            {
                Player player = band[name];
                // Two different lines at 0.7 carry about the energy of one at full gain, as 2 *
                // 0.49 is 0.98.
                song.Add(line, 0, side == 0 ? 1 : 0.7, player.Pan + side * player.Wide, player.Wet);
                Sound.Add(sum, line, 0, 1);
            }
        }
        return (song, sum);
    }

    private static double Centre(Player player) => Chord.Note(player.Centre);

    /// <summary>All that one player plays. In a loop, what comes a little before the first beat belongs to the end.</summary>
    private float[] Line(Score score, Reading reading, string name, Dice dice, int length, double loop)
    {
        if (!band.TryGetValue(name, out Player? player))
            throw new RecipeException($"no player '{name}' in the band");
        float[] result = new float[length];
        double beat = 60 / score.Tempo;
        double gain = Sound.Factor(player.Gain + score.Mix.GetValueOrDefault(name));
        int number = 0;
        foreach (Stroke stroke in reading.Line(name, Centre(player)))
        {
            // Dice of its own for each stroke, so the number of rolls one stroke takes does not
            // alter the next.
            Dice own = dice.For(number++);
            double force = stroke.Force * (1 + 0.08 * own.Bell());
            double time = stroke.Beat * beat + player.Late + player.Loose * own.Bell();
            // In a loop of 10 seconds, -0.01 becomes 9.99; elsewhere the stroke moves to the
            // start.
            if (time < 0)
                time = loop > 0 ? time + loop : 0;
            if (stroke.Pitches.Length == 0)
            {
                // eight versions of a drum stroke are enough for all songs
                float[] samples = drums.GetOrAdd((player.Play, stroke.Length * beat, stroke.Force, (int)(own.Next() * 8)),
                    key => bench.Play(key.Item1, new(440, key.Item2, key.Item3), new($"{key.Item1} {key.Item4}")));
                // The stored drum was played at the written force, so the small deviation is
                // applied as gain: 0.75 instead of 0.72 gives about 1.04.
                Sound.Add(result, samples, Sound.Samples(time), gain * force / stroke.Force);
            }
            for (int i = 0; i < stroke.Pitches.Length; i++)
            {
                var note = new Note(Chord.Freq(stroke.Pitches[i]), stroke.Length * beat, force);
                // Dividing by the root of the number of notes keeps a chord about as loud as a
                // single note: four notes get half the gain each.
                Sound.Add(result, bench.Play(player.Play, note, own.For(i)), Sound.Samples(time + i * player.Strum),
                    gain / Math.Sqrt(stroke.Pitches.Length));
            }
        }
        player.Tone?.Run(result);
        return result;
    }

    /// <summary>No click at the start, and the end fades away.</summary>
    private static void Trim(Sound sound)
    {
        (int start, int end) = (24, (int)Math.Min(sound.Length * 0.12, Sound.Rate * 0.5));
        foreach (float[] side in sound.Sides)
        {
            for (int i = 0; i < start; i++)
                side[i] *= (float)i / start;
            for (int i = 0; i < end; i++)
                side[^(i + 1)] *= (float)Math.Pow(Math.Sin(Math.PI / 2 * i / end), 2);
        }
    }

    /// <summary>What sounds beyond the end of a loop is heard at its start.</summary>
    private static float[] Fold(float[] samples, int length)
    {
        float[] result = samples[..length];
        // The remainder lets a tail go round more than once: 6 seconds beyond a loop of 2 seconds
        // are laid over it three times.
        for (int i = length; i < samples.Length; i++)
            result[i % length] += samples[i];
        return result;
    }

    private static float[] Around(float[] loop, int before, int after)
    {
        // Without a run-in the array itself is returned, not a copy, so later steps work on the
        // caller's samples.
        if (before == 0)
            return loop;
        float[] result = new float[before + loop.Length + after];
        // The start is chosen so that index "before" falls on the first sample of the loop, even
        // if the run-in is longer than the loop: 250 before a loop of 100 starts at 50, and (50 +
        // 250) % 100 is 0.
        for (int i = 0, from = loop.Length - before % loop.Length; i < result.Length; i++)
            result[i] = loop[(from + i) % loop.Length];
        return result;
    }
}
