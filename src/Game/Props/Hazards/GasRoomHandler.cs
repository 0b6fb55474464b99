namespace Velbrand;

/// <summary>A room full of gas. It hurts the hero every second, and before long the mission is lost.</summary>
public sealed class GasRoomHandler : Component, IHarmful
{
    /// <summary>How often the gas hurts the hero.</summary>
    public int timeSpan = 20;
    /// <summary>When the gas hurts the hero next, in game time.</summary>
    public float nextTime = 1;
    public int count;

    private bool isTimerStarted;

    private static PlayerControl? Hero => LevelManager.Instance?.playerController;

    /// <summary>The hero of the tower, who takes the place of the campaign's hero there.</summary>
    private static QVPlayerControl? Runner => LevelManager.Instance?.qvPlayerController;

    private static bool IsAlive => Hero is { isDead: false } || Runner is { isDead: false };

    public override void TouchBegan(in Contact contact)
    {
        if (!contact.IsHero() || !IsAlive)
            return;
        isTimerStarted = true;
        Mark(true);
        LevelManager.Instance?.mainDriver?.EnableRedAlertForCanvas();
    }

    public override void TouchEnded(in Contact contact)
    {
        if (contact.IsHero() && IsAlive)
            LetGo();
    }

    public override void EachFrame()
    {
        if (!isTimerStarted)
            return;
        if (IsAlive)
            Breathe();
        if (isTimerStarted && !IsAlive)
            LetGo();
    }

    public void UpdatePlayerHealth()
    {
        Hero?.UpdateDamageInGasRoom();
        Runner?.UpdateDamageInGasRoom();
    }

    private void Breathe()
    {
        if (count >= timeSpan)
        {
            isTimerStarted = false;
            LevelManager.Instance?.LevelFailed();
            return;
        }
        float now = (float)World.Time.Now;
        if (now < nextTime)
            return;
        nextTime = MathF.Floor(now) + 1;
        count++;
        UpdatePlayerHealth();
    }

    private void LetGo()
    {
        (isTimerStarted, nextTime, count) = (false, 1, 0);
        Mark(false);
        LevelManager.Instance?.mainDriver?.DisableRedAlertForCanvas();
    }

    private static void Mark(bool isInside)
    {
        Hero?.inGasRoom = isInside;
        Runner?.inGasRoom = isInside;
    }
}
