namespace Velbrand.Bots;

// Alone he would never leave the first rooms: when a mission begins, somebody leads him some part of the way.
public sealed partial class ClumsyPlayer
{
    private const float GuidesPatience = 60;

    private LevelManager? led;
    private double enough, waitsSince;
    private Vector2 waitsAt;

    /// <summary>He has seen enough of this mission and begins it again.</summary>
    private bool WantsToBeginAgain => Now > enough && !game.Hero.IsPlayerInCombatMode;

    private void FollowGuide()
    {
        if (ReferenceEquals(led, game.Mission))
            return;
        led = game.Mission;
        if (!GameManager.Instance.ReloadGameplayFromSavePoint && Chance(0.85))
            Walk();
        enough = Now + Between(30, 500);
    }

    private void Walk()
    {
        string[] ways = [.. level.Others["walks"].EnumerateObject().Select(static walk => walk.Name)];
        string way = Any(ways);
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
            // He goes on alone from wherever they are.
        }
        finally
        {
            game.Framed -= StopWaiting;
        }
        Count($"led on {way} for {done} steps of {all}");
    }

    /// <summary>The guide waits for guards without end, in a hiding spot too. Alone he soon goes on.</summary>
    private void StopWaiting()
    {
        if (LevelManager.Instance?.playerController is { } hero && Vector2.Distance(hero.Node.Place, waitsAt) > 0.2f)
            (waitsAt, waitsSince) = (hero.Node.Place, game.Now);
        if (watch.IsLost || game.Now - waitsSince > GuidesPatience)
            throw new OperationCanceledException();
    }
}
