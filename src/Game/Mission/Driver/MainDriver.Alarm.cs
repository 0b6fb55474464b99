namespace Velbrand;

// Red light and a clock: an alarm that the player has to stop, or a base that blows itself up. Only the second one kills when it runs out.
public sealed partial class MainDriver
{
    private const int AlarmTime = 15;

    /// <summary>While it is shown, a countdown runs.</summary>
    public Node countDownTimerText = null!;
    public Label countDownCaption = null!;
    public Label TimerText = null!;
    /// <summary>Time left until a hacked computer ends the mission.</summary>
    public Label? levelCountdown;
    public Node canvasRedTexture = null!;

    /// <summary>Ticks so far, and the second of the next one.</summary>
    public int count;
    public float nextTime = 1;
    public float selfDestructionModeTime = 150;
    public bool isSelfDestructionMode;

    /// <summary>An alarm has brought guards in this mission.</summary>
    public bool alarmsTriggered;

    public void ShowCountDownTimer()
    {
        ShowCaption("enemiesAlerted");
        countDownTimerText.Active = true;
    }

    /// <summary>The base will blow up, and the way out opens.</summary>
    public void ShowLevelShutDownTimer()
    {
        isSelfDestructionMode = true;
        countDownTimerText.Active = TimerText.Node.Active = true;
        ShowCaption("selfDestruct");
        World.Find("LevelFinishTrigger")?.Find("LevelFinish")?.Active = true;
    }

    public void DisableCountDownTimer()
    {
        countDownTimerText.Active = false;
        (nextTime, count) = (1, 0);
        ShowRedLight(false);
    }

    public void EnableRedAlertForCanvas() => ShowRedLight(true);

    public void DisableRedAlertForCanvas()
    {
        if (!isSelfDestructionMode)
            ShowRedLight(false);
    }

    private void CountDown()
    {
        if (!countDownTimerText.IsShown)
            return;
        ShowRedLight(true);
        float length = isSelfDestructionMode ? selfDestructionModeTime : AlarmTime;
        if (isSelfDestructionMode && count >= length + 1)
        {
            ShowMissionFailedScreen();
            DisableCountDownTimer();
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

    private void ShowCaption(string text) => countDownCaption.Text = Invariant.Upper(LocalizationManager.Instance.GetText(text));

    private void ShowRedLight(bool isOn)
    {
        canvasRedTexture.Get<Animator>()?.On = isOn;
        canvasRedTexture.Active = isOn;
    }
}
