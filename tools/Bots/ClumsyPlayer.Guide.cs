namespace Velbrand.Bots;

// Alone the clumsy player would never leave the first rooms, so the skilled player leads him for the first part of a mission.
public sealed partial class ClumsyPlayer
{
    private const float GuidesPatience = 60;

    private LevelManager? led;
    private double enough, waitsSince;
    private Vector2 waitsAt;

    /// <summary>Whether the player restarts the mission, after some time in it.</summary>
    private bool WantsToBeginAgain => Now > enough && !game.Hero.IsPlayerInCombatMode;

    private void FollowGuide()
    {
        if (ReferenceEquals(led, game.Mission))
            return;
        led = game.Mission;
        if (!GameManager.Instance.ReloadGameplayFromSavePoint && chance.Happens(0.85))
            Walk();
        enough = Now + chance.Between(30, 500);
    }

    private void Walk()
    {
        string[] ways = [.. level.Others["walks"].EnumerateObject().Select(static walk => walk.Name)];
        string way = chance.Any(ways);
        int all = level.Others["walks"].GetProperty(way).GetProperty("steps").GetArrayLength(), steps = chance.Next(1, all), done = 0;
        var guide = new Walkthrough(game, level, way);
        guide.Did += _ =>
        {
            if (++done == steps)
                throw new StuckException("the guide leaves him");
        };
        waitsSince = game.Now;
        game.Framed += StopWaiting;
        try
        {
            guide.Play();
        }
        catch (Exception fault) when (fault is StuckException or InvalidOperationException or OperationCanceledException)
        {
            // The clumsy player goes on alone from here.
        }
        finally
        {
            game.Framed -= StopWaiting;
        }
        Count($"led on {way} for {done} steps of {all}");
    }

    /// <summary>The guide may wait for guards for ever, also in a hiding spot. Then the clumsy player goes on alone.</summary>
    private void StopWaiting()
    {
        if (LevelManager.Instance?.playerController is { } hero && Vector2.Distance(hero.Node.Place, waitsAt) > 0.2f)
            (waitsAt, waitsSince) = (hero.Node.Place, game.Now);
        if (watch.IsLost || game.Now - waitsSince > GuidesPatience)
            throw new OperationCanceledException();
    }
}
