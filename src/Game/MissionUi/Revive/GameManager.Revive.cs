namespace Velbrand;

// The offer to bring the fallen hero back for badges. No mission makes it: the checkpoint serves better.
public sealed partial class GameManager
{
    private const string ReviveTemplate = "Prefabs/Panels/ReviveAlert";
    private const float ReviveDelay = 0.75f;
    private const int RevivePrice = 3;

    public void CheckForPlayerRevive()
    {
        if (LevelManager.Instance?.playerController is not null)
            Later(ReviveDelay, DisplayReviveAlert);
    }

    public void DisplayReviveAlert()
    {
        if (checkingRevive || World.Resources.Load<Template>(ReviveTemplate)?.Build(parent: MainCanvas.MainCanvasInstance?.Node)
            .Get<ReviveAlertView>() is not { } offer)
            return;
        checkingRevive = true;
        offer.AlertDismissAction += ReviveAlertDismissed;
        offer.AlertOKAction += ReviveDone;
    }

    public void ReviveDone(bool status)
    {
        checkingRevive = false;
        LevelManager.Instance?.playerController?.ReviveFinished();
    }

    public void ReviveAlertDismissed(bool status)
    {
        checkingRevive = false;
        LevelManager.Instance?.playerController?.reviveAvailable = false;
        LoseRevive();
    }

    /// <summary>The answer when a common alert makes the offer.</summary>
    public void ReviveDismissAlert(bool rightButton, bool isBackButton)
    {
        if (rightButton)
        {
            LoseRevive();
            return;
        }
        if (gameSessionHandler.badges >= RevivePrice)
        {
            gameSessionHandler.UpdateScore(0, 0, -RevivePrice, 0, forceAdd: false);
            LevelManager.Instance?.playerController?.SetIdleState();
            LevelManager.Instance?.playerController?.IsPlayerAccessible = true;
            return;
        }
        uiManager.alertController.Tell("alert", "noEnoughBadges");
    }

    /// <summary>The health that a revival would have given is taken instead.</summary>
    private void LoseRevive() => LevelManager.Instance?.playerController?.CheckAndDie(new(owDataHolder.masterValues?.revive ?? 0));
}
