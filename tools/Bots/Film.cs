/*
 * Follow hooks Look to the game's frames, and Look saves a numbered picture whenever the time
 * played reaches the next due moment. Shoot saves one at once under a given name, but needs Follow
 * first, which sets the game.
 */
namespace Velbrand.Bots;

/// <summary>Saves a picture of the game every few seconds.</summary>
public sealed class Film(string folder, float every, double from = 0, double to = double.PositiveInfinity) : IDisposable
{
    private readonly OffScreen screen = new();
    private readonly string folder = Directory.CreateDirectory(folder).FullName;
    private PlayedGame? game;
    private double next = from, before;
    private int count;

    /// <param name="before">Seconds played before this game started.</param>
    public void Follow(PlayedGame game, double before = 0)
    {
        (this.game, this.before) = (game, before);
        game.Framed += Look;
    }

    public void Shoot(string name)
    {
        Shot shot = screen.Shoot(game!.World);
        shot.Save(Path.Combine(folder, $"{name}.png"));
    }

    public void Dispose() => screen.Dispose();

    private void Look()
    {
        double now = before + game!.Now;
        if (now < next || now > to)
            return;
        // Counted from this frame, not from the moment that was due, so numbered pictures are at
        // least this far apart.
        next = now + every;
        Shoot($"{++count:000}");
    }
}
