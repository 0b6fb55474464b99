namespace Velbrand;

// The radar that is shown during the search, for as long as any request may take. The back key cancels the search.
public sealed partial class PVPController
{
    private double waitsUntil;

    /// <summary>Called when no answer has come in time.</summary>
    private Action? whenOver;

    /// <summary>The level played before, restored when the search is cancelled.</summary>
    private (LOADED_LEVEL_TYPE Level, GamePlayType Play) before;

    internal bool IsWaiting => whenOver is not null;

    public override void EachFrame()
    {
        if (!IsWaiting || World.Time.RealNow < waitsUntil)
            return;
        Action over = whenOver!;
        StopWaiting();
        over();
    }

    /// <summary>Ends the search without an opponent: the player cancelled it, or nobody can be visited. He has paid nothing yet.</summary>
    internal void GiveUpWaiting()
    {
        StopWaiting();
        (Manager.levelStates.LevelType, Manager.gamePlayType) = before;
        HideSearchAnim();
        whenBegun = null;
    }

    /// <summary>Shows the radar. Whatever arrives from an earlier wait is dropped.</summary>
    private void BeginWaiting(Action whenOver)
    {
        owPvPHandler?.DropSearch();
        whenBegun = null;
        if (!IsWaiting)
            before = (Manager.levelStates.LevelType, Manager.gamePlayType);
        this.whenOver = whenOver;
        waitsUntil = World.Time.RealNow + GameConstants.REQUEST_TIMEOUT;
        Manager.levelStates.LevelType = LOADED_LEVEL_TYPE.PVP;
        TellSearchStart();
    }

    private void StopWaiting()
    {
        owPvPHandler?.DropSearch();
        whenOver = null;
    }
}
