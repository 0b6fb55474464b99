namespace Velbrand.Bots;

/// <summary>
/// Many evenings on which somebody presses two things on each screen, shortly after one another: as many at once as the machine has cores.
/// Each fault is told with the options that show it again.
/// </summary>
public sealed class MenuSeams(GameContent content, string folder)
{
    /// <summary>How many screens he sees before the one whose turn it is.</summary>
    private const int Others = 2;

    /// <summary>The player could not go on as he should: where, after which presses, and what was wrong.</summary>
    public event Action<string>? Faulted;

    /// <summary>Only for a single evening: that stays on the thread which may draw.</summary>
    public Film? Film { get; init; }

    /// <param name="names">Some of the screens, parted by commas; none = all of them.</param>
    /// <returns>How many of them showed a fault.</returns>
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

    /// <summary>Each screen has its turn; before it comes what needs no mission.</summary>
    private static MenuScreen[] Choose(MenuScreen[] screens, int seed)
    {
        MenuScreen last = screens[seed % screens.Length];
        MenuScreen[] others = [.. screens.Where(screen => screen.Won == last.Won && !screen.IsEnding)];
        return others.Length == 0 ? [last] : [.. new Random(seed).GetItems(others, Others), last];
    }
}
