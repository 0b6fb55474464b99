namespace Velbrand;

/// <summary>
/// What the hero carries for locks: a cell at the foot of the screen for each kind of thing. A number that changed pulses; what he does not have
/// is hidden.
/// </summary>
public sealed class MissionBottomHudController : Component
{
    private const float PulseDelay = 0.3f, PulseTime = 0.4f;

    public Node bottomPanel = null!, keyPanel = null!, flashPanel = null!, retinaPanel = null!, docsPanel = null!;
    public Node? bgPanel;
    public Label keyPanelText = null!, flashPanelText = null!, retinaPanelText = null!, docPanelText = null!;

    private int curKeys, curFlash, curRetina, curDocs;

    /// <summary>Has no effect: the cells stay.</summary>
    public void BottomHudVisibility()
    {
    }

    public void AnimateText(Node tt)
    {
        Tween back = tt.ScaleTo(Vector3.One, PulseTime);
        tt.ScaleTo(new(0.8f), PulseTime).After(PulseDelay).Then(back);
    }

    internal void Refresh()
    {
        UpdateCounts(pulse: false);
        ShowCells();
        UpdateCounts(pulse: true);
    }

    /// <summary>The hero has used something at a lock: the number drops first, then an empty cell goes.</summary>
    internal IEnumerator<Wait> Deduct()
    {
        yield return 1;
        UpdateCounts(pulse: true);
        yield return 1.5f;
        ShowCells();
    }

    private void UpdateCounts(bool pulse)
    {
        PlayerControl? hero = LevelManager.Instance?.playerController;
        Count(keyPanelText, keyPanel, hero?.keysCount ?? 0, ref curKeys);
        Count(flashPanelText, flashPanel, hero?.flashDrivesCount ?? 0, ref curFlash);
        Count(retinaPanelText, retinaPanel, hero?.retinakeysCount ?? 0, ref curRetina);
        Count(docPanelText, docsPanel, hero?.docKeysCount ?? 0, ref curDocs);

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
        Node.Active = true;
        keyPanel.Active = keyPanelText.Number > 0;
        flashPanel.Active = flashPanelText.Number > 0;
        retinaPanel.Active = retinaPanelText.Number > 0;
        docsPanel.Active = docPanelText.Number > 0;
    }
}
