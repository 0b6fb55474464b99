namespace Velbrand;

/// <summary>The bar that fills while a camera sees the hero. When it is full, the mission is lost.</summary>
public sealed class DetectionBar : HudPart
{
    public Node CameraDetectionProgressbar = null!;
    public Image cameraProgressFill = null!;

    /// <summary>True while the bar fills; otherwise it drains.</summary>
    public bool incrementDetectionProgress;

    /// <summary>Seconds from empty to full, and back.</summary>
    public int heatTime = 6, coolDowntime = 12;

    /// <summary>Every frame of the mission that counts.</summary>
    internal void Run(PlayerControl hero)
    {
        if (GlassesView.IsOn || Dialogues is not { isHUDActive: true })
            return;
        if (incrementDetectionProgress)
            CameraDetectionProgressbar.Active = true;
        else if (cameraProgressFill.Fill <= 0)
        {
            CameraDetectionProgressbar.Active = false;
            return;
        }
        cameraProgressFill.Fill += incrementDetectionProgress ? World.Time.Delta / heatTime : -World.Time.Delta / coolDowntime;
        if (cameraProgressFill.Fill < 1 || hero.isDead)
            return;
        SoundManager.Instance.Stop("sfx_alarm");
        hero.PerformPlayerDeath();
    }
}
