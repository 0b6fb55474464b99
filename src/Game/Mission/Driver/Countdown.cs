namespace Velbrand;

/// <summary>
/// Red light and a clock: an alarm that the player has to stop, or a base that blows itself up. Only the second one kills when it runs out.
/// </summary>
public sealed class Countdown : HudPart
{
    private const int AlarmTime = 15;

    /// <summary>While it is shown, a countdown runs.</summary>
    public Node countDownTimerText = null!;
    public CanvasGroup sheet = null!;
    public Label countDownCaption = null!;
    public Label TimerText = null!;
    public Node canvasRedTexture = null!;
    public float selfDestructionModeTime = 150;
    public bool isSelfDestructionMode;

    /// <summary>Ticks so far, and the second of the next one.</summary>
    private int count;
    private float nextTime = 1;

    /// <summary>In a close-up the clock stands still, and would cover the hero's life bar.</summary>
    public override void EachFrame() => sheet.Alpha = Mission?.playerController is { IsInCloseUp: true } ? 0 : 1;

    internal void BeginAlarm() => Begin("enemiesAlerted");

    /// <summary>The base will blow up.</summary>
    internal void BeginSelfDestruction()
    {
        isSelfDestructionMode = true;
        TimerText.Node.Active = true;
        Begin("selfDestruct");
    }

    internal void End()
    {
        countDownTimerText.Active = false;
        (nextTime, count) = (1, 0);
        ShowRedLight(false);
    }

    internal void ShowRedLight(bool isOn)
    {
        canvasRedTexture.Get<Animator>()?.On = isOn;
        canvasRedTexture.Active = isOn;
    }

    /// <summary>Every frame of the mission that counts.</summary>
    internal void Run()
    {
        if (!countDownTimerText.IsShown)
            return;
        ShowRedLight(true);
        float length = isSelfDestructionMode ? selfDestructionModeTime : AlarmTime;
        if (isSelfDestructionMode && count >= length + 1)
        {
            // The end of a talk would give the controls back.
            Dialogues?.DismissDialogue(false);
            Dialogues?.DisableHUD();
            Driver.PlaySongOfDefeat();
            Driver.ShowMissionFailedScreen();
            End();
            isSelfDestructionMode = false;
        }
        else if (World.Time.Now >= nextTime && count <= length)
        {
            nextTime = MathF.Floor((float)World.Time.Now) + 1;
            int left = (int)length - count++;
            TimerText.Number = left;
            Sound.Tick(left + 1, left);
        }
    }

    private void Begin(string caption)
    {
        countDownCaption.Text = Invariant.Upper(LocalizationManager.Instance.GetText(caption));
        countDownTimerText.Active = true;
    }
}
