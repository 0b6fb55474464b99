namespace Velbrand.Bots;

// A fight with the boss: the hero comes into his hall in any way, fights now well and now badly, and tries again after each defeat.
internal sealed partial class RandomFight
{
    /// <summary>The last checkpoint before the boss, and the way from his door to where he comes.</summary>
    private static readonly Dictionary<string, (Vector2 Checkpoint, float Door, float Goal)> halls = new()
    {
        ["Level5"] = (new(52, 190), 74, 133),
        ["Level10"] = (new(60, 70), 93, 112),
    };

    private bool meetsBoss;

    private EnemyPatrol? Boss => Guards.Find(IsBoss);

    private void FightBoss()
    {
        // The player may retry after every defeat.
        GameManager.Instance.gameSessionHandler.gameSession?.LevelRetryCount = 99;
        Hero.rigidBody.MoveTo(halls[levelName].Checkpoint + new Vector2(0, 0.2f));
        game.Wait(2);
        MeetBoss();
        for (int touches = chance.Next(10, 50); touches > 0; touches--)
        {
            if (LevelManager.Instance is { HasFailed: true } or { playerController.isDead: true })
                Retry();
            if (!IsRunning || Boss is null or { isEnemyDied: true })
                break;
            if (chance.Happens(0.4))
                FightWell(chance.Between(1, 15));
            else
                Touch();
            if (IsRunning)
                CheckNumbers();
        }
    }

    /// <summary>Walks, leaps or dashes into the hall until the boss comes.</summary>
    private void MeetBoss()
    {
        (Vector2 checkpoint, float door, float goal) = halls[levelName];
        for (int tries = 30; tries > 0 && IsRunning && Boss is null && Hero.Node.Place.X < goal - 2; tries--)
        {
            // A leap may have taken him out of the hall again.
            if (Hero.Node.Place.X < door)
                Hero.rigidBody.MoveTo(new(chance.Between(door, goal - 10), checkpoint.Y + 0.2f));
            Tell($"comes in ({Hero.Doing}, {Hero.Node.Place:0})");
            if (tries < 20 || chance.Happens(0.4))
                hands.Push(isRight: true);
            else if (chance.Happens(0.5))
                hands.Dash(new(chance.Between(10, 40), chance.Between(0, 20)));
            else
                hands.Leap();
            game.Wait(chance.Between(0, 1));
        }
        if (IsRunning)
            game.Until(() => !IsRunning || Boss is not null, 30, "waits for the boss");
        if (chance.Happens(0.7))
            Read();
    }

    private void FightWell(float seconds)
    {
        Tell($"fights well ({Hero.Doing}, {Boss?.Doing})");
        try
        {
            reader.FightBoss(seconds);
        }
        catch (StuckException)
        {
            // The time is up, or the hero is dead.
        }
    }

    private void Retry()
    {
        Tell("tries again");
        game.World.Touches.CancelAll();
        new MenuPlayer(game).Press("retryFailureButton");
        game.Until(static () => LevelManager.Instance is { HasFailed: false, playerController: { isDead: false, Node.IsShown: true } }, 20, "lives again");
        game.Wait(1);
        Read();
        if (Boss is null)
            MeetBoss();
    }
}
