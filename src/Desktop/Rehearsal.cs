namespace Velbrand.Desktop;

/// <summary>Plays without a window, in frames of equal length that do not wait for real time; only what is to be saved gets drawn.</summary>
internal static class Rehearsal
{
    private const float FrameLength = 1 / 60f;

    public static void Run(Options options)
    {
        TouchScript? script = options.Script is { } file ? Read(file) : null;
        using World world = Start.Open(options, new(ContentFolder.Find()), options.Size ?? new(1920, 1080));
        world.Scenes.LoadsAtOnce = true;
        // Made for the first picture only: without one, the machine need not be able to draw.
        OffScreen? screen = null;
        string? wanted = null;
        if (script is not null)
            script.ShotWanted += name => wanted = name;

        while (!world.WantsToQuit && !EndSignals.Raised)
        {
            script?.Advance(world);
            world.Frame(FrameLength);
            bool isLast = IsLast(options, world, script);
            if (isLast)
                wanted ??= options.Shot;
            if (wanted is not null)
            {
                (screen ??= new()).Shoot(world).Save(wanted);
                Console.WriteLine($"{world.Time.RealNow:0.00} s: {wanted}");
                wanted = null;
            }
            if (isLast)
                break;
        }
        screen?.Dispose();
    }

    private static bool IsLast(Options options, World world, TouchScript? script)
    {
        if (options.Frames is { } frames)
            return world.Time.Frame >= frames;
        return options.Shot is not null ? world.Time.RealNow >= options.After : script is null or { IsDone: true };
    }

    private static TouchScript Read(string file)
    {
        try
        {
            return TouchScript.Parse(File.ReadAllText(file));
        }
        catch (FormatException fault)
        {
            throw new FormatException($"{file}, {fault.Message}");
        }
    }
}
