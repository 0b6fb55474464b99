namespace Velbrand;

// Others come while the player is at home, too.
public sealed partial class GameSessionHandler
{
    /// <summary>Subtracts what new raids have cost, so that the bar agrees with the news of them.</summary>
    /// <param name="sums">The server's sums over all raids.</param>
    internal void SettleRaids(ServerReply sums)
    {
        // A mission saves at its checkpoints only, and one that began offline knows nothing of the server: both learn of it at the next launch.
        if (gameSession is not { } session || LevelManager.Instance is not null || GameManager.Instance.isOfflineMode)
            return;
        // The record does not have yet what he has won since the last save.
        Save(session);
        session.SettleRaids(sums);
        (intel, honorPoints, defenseWon, shieldEndTime) = (session.intel, session.honorPoints, session.defenseWon, session.shieldEndTime);
        UpdateScore(0, 0, 0, 0, forceAdd: true);
    }
}
