/*
 * Hooks into the game's frames and takes a picture whenever the game's own clock has reached the
 * next due time. Dispose unhooks it first, so that no frame draws on a disposed screen.
 */
namespace Velbrand.Player;

/// <summary>Saves a picture of the game every few seconds.</summary>
public sealed class Film : IDisposable
{
    private readonly OffScreen screen = new();
    private readonly PlayedGame game;
    private readonly string folder;
    private readonly float every;
    private double next;
    private int count;

    public Film(PlayedGame game, string folder, float every)
    {
        (this.game, this.folder, this.every) = (game, Directory.CreateDirectory(folder).FullName, every);
        game.Framed += Look;
    }

    public void Shoot(string name)
    {
        Shot shot = screen.Shoot(game.World);
        shot.Save(Path.Combine(folder, $"{name}.png"));
    }

    public void Dispose()
    {
        game.Framed -= Look;
        screen.Dispose();
    }

    private void Look()
    {
        if (game.Now < next)
            return;
        // Counts from the actual shot: one taken at 2.5 with an interval of 2 makes 4.5 the next.
        next = game.Now + every;
        Shoot($"{++count:000}");
    }
}
