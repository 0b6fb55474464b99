using System.Text.Json;

namespace Velbrand.Bots;

// After a defeat the player tries again from the last checkpoint, where some of the next steps are done already.
public sealed partial class Walkthrough
{
    /// <summary>Where the last checkpoint was saved: a resumed mission has other objects, but the same place.</summary>
    private Vector2 checkpoint;

    /// <summary>Where the hero is crawling to.</summary>
    private Vector2? ductEnd;
    private int troubles, disturbances;

    /// <summary>The current step is interrupted when a guard attacks.</summary>
    private bool needsPeace;

    /// <summary>Plays to the end, despite defeats, as long as the game offers a retry from a checkpoint.</summary>
    /// <returns>The number of defeats.</returns>
    public int PlayUntilWon()
    {
        for (int defeats = 0; ; defeats++)
            try
            {
                Play();
                return defeats;
            }
            catch (DefeatException defeat)
            {
                Did?.Invoke($"DEFEAT: {defeat.Message}");
                TryAgain();
            }
    }

    private void TryAgain()
    {
        player.LetGo();
        if (game.Mission is not { HasActiveCheckPoint: true } || GameManager.Instance.gameSessionHandler.gameSession is not { LevelRetryCount: > 0 })
            throw new StuckException($"has no retry left, {game.Place()}");
        new MenuPlayer(game).Press("retryFailureButton");
        game.Until(static () => LevelManager.Instance is { HasFailed: false, playerController: { isDead: false, Node.IsShown: true } }, 20, "lives again");
        game.Wait(2);
        Done = DoneAtCheckpoint;
    }

    /// <summary>An interrupted step is worth another try; one that fails again and again is not.</summary>
    private bool IsWorthAnotherTry(StuckException trouble)
    {
        const int most = 4;
        if (isAlone || troubles >= most)
            return false;
        troubles++;
        game.Think($"tries again: {trouble.Message}");
        player.LetGo();
        return true;
    }

    private T? Find<T>(JsonElement step) where T : Component =>
        game.World.Find(step.GetProperty("id").GetString()!)?.GetBelow<T>(hidden: true);

    private void LookForDefeat()
    {
        NoteCheckpoint();
        if (game.IsInterrupted || LevelManager.Instance is not { } mission)
            return;
        if (mission.HasFailed)
            throw new DefeatException(game.Place());
        if (needsPeace && !player.IsFighting && mission.playerController is { IsPlayerInCombatMode: true })
            throw new DisturbedException(game.Place());
    }

    /// <summary>The hero may reach a checkpoint while the player is already leaving.</summary>
    private void NoteCheckpoint()
    {
        if (GameManager.Instance.gameSessionHandler.levelSession.place is var place && place == checkpoint)
            return;
        checkpoint = place;
        // Whoever starts again at the end of a duct would crawl back.
        const float near = 8;
        DoneAtCheckpoint = ductEnd is { } end && Vector2.Distance(end, place) < near ? Done + 1 : Done;
    }

    /// <summary>The next guard is to be killed quietly, so nobody may see the hero before.</summary>
    private static bool IsQuiet(ReadOnlySpan<JsonElement> steps)
    {
        foreach (JsonElement step in steps)
            switch (step.GetProperty("do").GetString())
            {
                case "fight" or "called" or "boss":
                    return false;
                case "stab" or "dart" or "mine" or "slip":
                    return true;
            }
        return true;
    }

    /// <summary>Whether the hero is where the step leads, or it has been done.</summary>
    private bool IsBehindHim(ReadOnlySpan<JsonElement> steps)
    {
        JsonElement step = steps[0];
        const float near = 8, level = 1.5f;
        (float x, float y) = (game.Hero.Node.Place.X, game.Hero.Node.Place.Y);
        switch (step.GetProperty("do").GetString())
        {
            case "climb" or "lift":
                return MathF.Abs(y - Number(step, "y")) < level;
            case "jump":
                JsonElement land = step.GetProperty("land");
                return MathF.Abs(y - Number(step, "y")) < level && x > land[0].GetSingle() - near && x < land[1].GetSingle() + near;
            case "ride":
                return MathF.Abs(y - HeightAfter(step, heights[Done])) < level && MathF.Abs(x - Number(step, "to")) < near;
            case "ledge":
                LevelThing ledge = Thing("ledges", step);
                return MathF.Abs(y - ledge.Y) < level && (x > ledge.X) == (ledge.Side == "right");
            case "hide":
                return !isAlone && steps is [_, var next, ..] && next.GetProperty("do").GetString() == "stab" && Guard(next.GetProperty("guard")) is not { isEnemyDied: false };
            case "safe":
                return Find<CollectibleSafe>(step) is { isHacked: true };
            case "hack":
                return Find<SecurityRoom>(step) is { isHacked: true };
            default:
                return false;
        }
    }
}
