namespace Velbrand;

// Other players raid the player's house while he is in the game, too.
public sealed partial class GameSessionHandler
{
    /// <summary>Subtracts what new raids have cost, so that the bar agrees with the news of them.</summary>
    /// <param name="sums">The server's sums over all raids.</param>
    internal void SettleRaids(ServerReply sums)
    {
        // A new record gives way to the server's until it is saved. During a mission nothing is saved between checkpoints: the server's next answer
        // after it counts.
        if (gameSession is not { IsNew: false } session || session.KnowsOf(sums) || LevelManager.Instance is not null)
            return;
        // The record does not have yet what the player has won since the last save.
        Save(session);
        session.SettleRaids(sums);
        (intel, honorPoints, defenseWon, shieldEndTime) = (session.intel, session.honorPoints, session.defenseWon, session.shieldEndTime);
        UpdateScore(0, 0, 0, 0, forceAdd: true);
    }
}
