namespace Velbrand;

// Whoever wants to go raiding waits under the radar until a door opens: as long as for any other answer, and the back key ends it.
public sealed partial class PVPController
{
    private double waitsUntil;

    /// <summary>What the time being over means to him.</summary>
    private Action? whenOver;

    /// <summary>What was being played before, for whoever stays at home.</summary>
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

    /// <summary>He has changed his mind.</summary>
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

    /// <summary>No door has opened; what he has paid for it comes back.</summary>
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
