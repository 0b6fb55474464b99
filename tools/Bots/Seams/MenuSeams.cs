namespace Velbrand.Bots;

/// <summary>
/// Runs many evenings in parallel on which two things are pressed on each screen, shortly after one another.
/// Each fault is reported with the options that reproduce it.
/// </summary>
public sealed class MenuSeams(GameContent content, string folder)
{
    /// <summary>How many other screens are visited before the one to be tested.</summary>
    private const int Others = 2;

    /// <summary>A fault was found: where, after which presses, and what was wrong.</summary>
    public event Action<string>? Faulted;

    /// <summary>Only for a single evening, which stays on the thread that may draw.</summary>
    public Film? Film { get; init; }

    /// <param name="names">Names of screens separated by commas; null: all of them.</param>
    /// <returns>The number of evenings with a fault.</returns>
    public int Play(string? names, int firstSeed, int evenings)
    {
        MenuScreen[] screens = [.. MenuScreen.All.Where(screen => names is null || names.Split(',').Contains(screen.Name))];
        if (screens.Length == 0)
            throw new FormatException($"--only {names}: expected some of {string.Join(',', MenuScreen.All.Select(static screen => screen.Name))}");
        using var saves = new MenuSaves(content, folder);
        int bad = 0;
        Parallel.For(firstSeed, firstSeed + evenings, new ParallelOptions { MaxDegreeOfParallelism = Math.Min(evenings, Environment.ProcessorCount) }, seed =>
        {
            MenuScreen[] evening = Choose(screens, seed);
            using var menu = new DisturbedMenu(content, saves.Copy(evening[0].Won, seed), evening, seed) { Film = Film };
            menu.Play();
            if (menu.Faults.Count == 0)
                return;
            lock (screens)
            {
                bad++;
                string only = names is null ? "" : $" --only {names}";
                Faulted?.Invoke($"Seams menus{only} --seed {seed}: {menu.Story}{string.Concat(menu.Faults.Select(static fault => $"\n    {fault}"))}");
            }
        });
        return bad;
    }

    /// <summary>Every screen has its turn, after some screens that need no mission.</summary>
    private static MenuScreen[] Choose(MenuScreen[] screens, int seed)
    {
        MenuScreen last = screens[seed % screens.Length];
        MenuScreen[] others = [.. screens.Where(screen => screen.Won == last.Won && !screen.IsEnding)];
        return others.Length == 0 ? [last] : [.. new Random(seed).GetItems(others, Others), last];
    }
}
