namespace Velbrand;

// Red light and a clock: an alarm that somebody has to stop, or a base that blows itself up.
public sealed partial class MainDriver
{
    /// <summary>While it is shown, a countdown runs.</summary>
    public Node countDownTimerText = null!;
    public Label TimerText = null!;
    public Node canvasRedTexture = null!;
    public Node playerDetectedText = null!;
    public Node? MissionFailedText, CombatPanel;

    /// <summary>Ticks so far, and the second of the next one.</summary>
    public int count;
    public float nextTime = 1;
    public float selfDestructionModeTime = 150;
    public bool isSelfDestructionMode;

    /// <summary>An alarm has brought guards in this mission.</summary>
    public bool alarmsTriggered;
}
