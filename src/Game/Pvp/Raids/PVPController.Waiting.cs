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
        owPvPHandler?.DropSearch();
        StopWaiting();
        over();
    }

    /// <summary>Ends the search without an opponent, because the player cancelled it or there is no connection.</summary>
    internal void GiveUpWaiting()
    {
        owPvPHandler?.DropSearch();
        StayHome();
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
        hasFound = false;
        Manager.levelStates.LevelType = LOADED_LEVEL_TYPE.PVP;
        TellSearchStart();
    }

    private void StopWaiting() => whenOver = null;

    /// <summary>Ends the search, for which the player has paid nothing yet.</summary>
    private void StayHome()
    {
        StopWaiting();
        hasFound = true;
        (Manager.levelStates.LevelType, Manager.gamePlayType) = before;
        HideSearchAnim();
        whenBegun = null;
    }
}
