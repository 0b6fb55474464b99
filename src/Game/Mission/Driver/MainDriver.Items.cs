namespace Velbrand;

// What the hero carries for locks. A number that changed pulses; things that he does not have are hidden.
public sealed partial class MainDriver
{
    private const float PulseDelay = 0.3f, PulseTime = 0.4f;

    public MissionBottomHudController missionBottomHUD = null!;
    public Label keyPanelText = null!, flashPanelText = null!, retinaPanelText = null!, docPanelText = null!;

    private int curKeys, curFlash, curRetina, curDocs;

    public void refreshLockables(bool withAnim)
    {
        UpdateCounts(pulse: false);
        ShowCells();
        if (withAnim)
            missionBottomHUD.BottomHudVisibility();
        UpdateCounts(pulse: true);
        // A door where the hero stands checks its lock again when it is switched on.
        foreach (TwoPanelDoor door in World.FindAll<TwoPanelDoor>())
        {
            if (!Array.Exists(door.eventSources, static point => point is { playerOnCol: true }))
                continue;
            door.Node.Active = false;
            door.Node.Active = true;
        }
    }

    /// <summary>The hero has used something at a lock: the number drops first, then an empty cell goes.</summary>
    public void deductLockables() => StartRoutine(Recount());

    public void AnimateText(Node tt)
    {
        Tween back = tt.ScaleTo(Vector3.One, PulseTime);
        tt.ScaleTo(new(0.8f), PulseTime).After(PulseDelay).Then(back);
    }

    /// <summary>Has no effect: the cells stay. So does the next one.</summary>
    public void HideBottomPanel()
    {
    }

    public void OpenCollectiblePanel()
    {
    }

    private IEnumerator<Wait> Recount()
    {
        yield return 1;
        UpdateCounts(pulse: true);
        yield return 1.5f;
        ShowCells();
    }

    private void UpdateCounts(bool pulse)
    {
        PlayerControl? hero = Mission?.playerController;
        MissionBottomHudController cells = missionBottomHUD;
        Count(keyPanelText, cells.keyPanel, hero?.keysCount ?? 0, ref curKeys);
        Count(flashPanelText, cells.flashPanel, hero?.flashDrivesCount ?? 0, ref curFlash);
        Count(retinaPanelText, cells.retinaPanel, hero?.retinakeysCount ?? 0, ref curRetina);
        Count(docPanelText, cells.docsPanel, hero?.docKeysCount ?? 0, ref curDocs);

        void Count(Label text, Node cell, int carried, ref int shown)
        {
            int now = Math.Max(0, carried);
            text.Number = now;
            if (!pulse || now == shown)
                return;
            shown = now;
            AnimateText(cell);
        }
    }

    private void ShowCells()
    {
        MissionBottomHudController cells = missionBottomHUD;
        cells.Node.Active = true;
        cells.keyPanel.Active = keyPanelText.Number > 0;
        cells.flashPanel.Active = flashPanelText.Number > 0;
        cells.retinaPanel.Active = retinaPanelText.Number > 0;
        cells.docsPanel.Active = docPanelText.Number > 0;
    }
}
