/*
 * Runs one walk through a level as the options ask and turns it into an exit code. Play opens the
 * game, hangs the wanted observers on it, then hands over to a disturbed or remembered mission or
 * to a Walkthrough. PlayAll takes that walk to its end, PlayFrom starts it at a chosen step. A
 * StuckException that comes up from the walk ends the run with 1.
 */
namespace Velbrand.Bots;

/// <summary>Plays one route of a level, and prints what the player does, hears and thinks.</summary>
internal sealed class LevelTrial(GameContent content, string folder, Options options)
{
    /// <returns>0 when the level was finished without a fault.</returns>
    public int Play()
    {
        using var game = new PlayedGame(content, folder, options.Seed) { HasKeyboard = options.Has("--keys") };
        LevelTable level = game.World.Resources.Load<LevelTable>(options.Level) ?? throw new FormatException($"there is no level {options.Level}");
        using PicturePace? pictures = options.Has("--pace") && options.Text("--film") is null ? new(game) : null;
        // PicturePace is already attached here, so it can count the pages loaded before the doors
        // open. Pace is set only later, so the frames that Open runs are missing from its figures.
        game.Open(level, options.Has("--hard"));
        using Film? film = options.OpenFilm();
        film?.Follow(game);
        using Trace? trace = options.Text("--trace") is { } path ? new(path) : null;
        trace?.Follow(game);
        if (options.Has("--pace"))
            game.Pace = new Pace(game);
        using var listener = new Listener(game);
        listener.Hears += dialogue => Console.WriteLine(FormattableString.Invariant($"    {game.Now:0.0} s: dialogue {dialogue}"));
        game.Thought += what => Console.WriteLine($"      {what}, {game.Place()}");
        // With --event the method returns here: no Walkthrough is made, so --careless, --skip and
        // --after have no effect.
        if (options.Text("--event") is { } what)
            return (what == RememberedMission.Event ? PlayRemembered(game, level) : PlayDisturbed(game, level, what)) ? 0 : 1;
        var way = new Walkthrough(game, level, options.Way, options.Has("--alone")) { Carelessness = options.Number("--careless") ?? 0 };
        way.Did += Console.WriteLine;
        Limit(game, way);
        try
        {
            return options.Text("--skip") is { } step ? PlayFrom(step, game, way) : PlayAll(game, way, film);
        }
        catch (StuckException stuck)
        {
            // DefeatException and DisturbedException derive from StuckException and land here too.
            // A FormatException, as for a missing --at, does not.
            Console.WriteLine(stuck.Message);
            film?.Shoot("stuck");
            return 1;
        }
        finally
        {
            game.Pace?.Tell(Console.Out);
            pictures?.Tell(Console.Out);
        }
    }

    private bool PlayDisturbed(PlayedGame game, LevelTable level, string what)
    {
        var mission = new DisturbedMission(game, level, options.Way, what, options.Seed);
        mission.Complained += static fault => Console.WriteLine($"FAULT: {fault}");
        mission.Did += Console.WriteLine;
        return mission.Play();
    }

    private bool PlayRemembered(PlayedGame game, LevelTable level)
    {
        var mission = new RememberedMission(game, level, options.Way, options.Seed);
        mission.Complained += static fault => Console.WriteLine($"FAULT: {fault}");
        mission.Did += Console.WriteLine;
        return mission.Play();
    }

    private static int PlayAll(PlayedGame game, Walkthrough way, Film? film)
    {
        int defeats = way.PlayUntilWon();
        Console.WriteLine($"done, {game.Place()}; fights: {game.Fights}; defeats: {defeats}");
        // A film shows the result too.
        if (film is not null)
            game.Wait(6);
        // Winning is not enough: a single exception from game code makes the result 1.
        foreach (Exception fault in game.Faults)
            Console.WriteLine(fault);
        return game.Faults.Count == 0 ? 0 : 1;
    }

    private int PlayFrom(string step, PlayedGame game, Walkthrough way)
    {
        way.Skip(step, options.Place("--at") ?? throw new FormatException("--skip also needs --at X,Y: where the hero stands then"));
        // If Done is 4 after Skip and --steps is 3, last is 6 and Play gets Done >= 6 as its
        // condition. Without --steps, last equals Done as Skip left it.
        int last = way.Done + (int)(options.Number("--steps") ?? 1) - 1;
        way.Play(() => way.Done >= last);
        Console.WriteLine($"won in {game.Turns} turns, {game.Hero.lifes} of {game.Hero.totalLives} left");
        return 0;
    }

    /// <summary>Applies --after and --to: until when the hero cannot be hurt, and when to stop.</summary>
    private void Limit(PlayedGame game, Walkthrough way)
    {
        // Worked out anew after each frame, so the protection ends by itself: with --after 3 it
        // holds while Done is below 3. While there is no hero, nothing is set.
        if (options.Number("--after") is { } step)
            game.Framed += () => LevelManager.Instance?.playerController?.skipHealthDeduction = way.Done < step;
        if (options.Number("--to") is { } end)
            game.Framed += () =>
            {
                // Framed is raised inside PlayedGame.Frame, so this breaks off whatever was
                // running frames; when it reaches Play, it is reported like any other stuck
                // player.
                if (game.Now > end)
                    throw new StuckException($"has seen enough, {game.Place()}");
            };
    }
}
