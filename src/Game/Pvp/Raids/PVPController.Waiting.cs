namespace Velbrand;

// The player waits under the radar for an opponent: as long as for any other answer. The back key cancels.
public sealed partial class PVPController
{
    private double waitsUntil;

    /// <summary>Called when the time is over.</summary>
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

    /// <summary>The player has cancelled the search.</summary>
    internal void GiveUpWaiting()
    {
        owPvPHandler?.DropSearch();
        StayHome();
    }

    /// <summary>Shows the radar. Whatever arrives from an earlier wait is dropped.</summary>
    private void BeginWaiting(Action whenOver)
    {
        owPvPHandler?.DropSearch();
        if (!IsWaiting)
            before = (Manager.levelStates.LevelType, Manager.gamePlayType);
        this.whenOver = whenOver;
        waitsUntil = World.Time.RealNow + GameConstants.REQUEST_TIMEOUT;
        hasFound = false;
        Manager.levelStates.LevelType = LOADED_LEVEL_TYPE.PVP;
        TellSearchStart();
    }

    private void StopWaiting() => whenOver = null;

    /// <summary>No opponent was found: the price is paid back.</summary>
    private void StayHome()
    {
        StopWaiting();
        hasFound = true;
        (Manager.levelStates.LevelType, Manager.gamePlayType) = before;
        HideSearchAnim();
        refused?.Invoke();
        refused = null;
    }
}
