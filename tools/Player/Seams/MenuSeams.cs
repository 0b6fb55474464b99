namespace Velbrand.Player;

/// <summary>
/// Presses two things on each screen of the menus, shortly after one another, again and again: as many games at once as the machine has
/// cores. Each fault is told with the command that shows it again.
/// </summary>
public sealed class MenuSeams(GameContent content, string folder)
{
    /// <summary>The player could not go on as he should: where, after which presses, and what was wrong.</summary>
    public event Action<string>? Faulted;

    /// <summary>Only for a single try.</summary>
    public Film? Film { get; init; }

    /// <param name="names">Some of the screens, parted by commas; none = all of them.</param>
    /// <returns>How many tries showed a fault.</returns>
    public int Play(string? names, int firstSeed, int tries)
    {
        MenuScreen[] screens = [.. MenuScreen.All.Where(screen => names is null || names.Split(',').Contains(screen.Name))];
        if (screens.Length == 0)
            throw new FormatException($"--only {names}: expected some of {string.Join(',', MenuScreen.All.Select(static screen => screen.Name))}");
        using var saves = new MenuSaves(content, folder);
        int bad = 0;
        Parallel.For(firstSeed, firstSeed + tries, new ParallelOptions { MaxDegreeOfParallelism = Environment.ProcessorCount }, seed =>
        {
            MenuScreen screen = screens[seed % screens.Length];
            using var menu = new DisturbedMenu(content, saves.Copy(screen.Won, seed), screen, seed) { Film = Film };
            menu.Play();
            if (menu.Faults.Count == 0)
                return;
            lock (screens)
            {
                bad++;
                Faulted?.Invoke($"Seams menus --only {screen.Name} --seed {seed}: {menu.Story}{string.Concat(menu.Faults.Select(static fault => $"\n    {fault}"))}");
            }
        });
        return bad;
    }
}
