namespace Velbrand;

/// <summary>A room full of gas. It hurts the hero every second, and before long the mission is lost.</summary>
public sealed class GasRoomHandler : Component
{
    public bool isTimerStarted;
    /// <summary>How often it hurts him.</summary>
    public int timeSpan = 20;
    /// <summary>When it does so next, in game time.</summary>
    public float nextTime = 1;
    public int count;

    private static PlayerControl? Hero => LevelManager.Instance?.playerController;

    public override void TouchBegan(in Contact contact)
    {
        if (!IsHero(contact) || Hero is not { isDead: false } hero)
            return;
        isTimerStarted = hero.inGasRoom = true;
        LevelManager.Instance?.mainDriver?.EnableRedAlertForCanvas();
    }

    public override void TouchEnded(in Contact contact)
    {
        if (IsHero(contact) && Hero is { isDead: false })
            LetGo();
    }

    public override void EachFrame()
    {
        if (!isTimerStarted || Hero is not { } hero)
            return;
        if (!hero.isDead)
            Breathe();
        if (isTimerStarted && hero.isDead)
            LetGo();
    }

    public void UpdatePlayerHealth() => Hero?.UpdateDamageInGasRoom();

    private static bool IsHero(in Contact contact) => contact.Other is BoxCollider && contact.Other.Node.Layer == Layers.Hero;

    private void Breathe()
    {
        if (count >= timeSpan)
        {
            isTimerStarted = false;
            LevelManager.Instance?.LevelFailed();
            return;
        }
        var now = (float)World.Time.Now;
        if (now < nextTime)
            return;
        nextTime = MathF.Floor(now) + 1;
        count++;
        UpdatePlayerHealth();
    }

    private void LetGo()
    {
        (isTimerStarted, nextTime, count) = (false, 1, 0);
        Hero?.inGasRoom = false;
        LevelManager.Instance?.mainDriver?.DisableRedAlertForCanvas();
    }
}
