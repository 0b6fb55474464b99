namespace Velbrand;

/// <summary>What the stick asks of the hero.</summary>
internal sealed class Stick(PlayerControl hero)
{
    /// <summary>Seconds. A guard who notices the hero stops the world a little before the fight begins.</summary>
    private const float Patience = 1;

    private JoyStickDirection counted;
    private double stoppedAt = double.NaN;

    /// <summary>By a finger that went down on it.</summary>
    public bool IsHeld { get; private set; }

    /// <summary>How far the stick is pushed, as last accepted.</summary>
    public Vector2 Way { get; set; }

    public JoyStickDirection Direction { get; private set; }

    /// <summary>For how many updates the stick has been pushed in the same direction.</summary>
    public int HeldFor { get; set; }

    public bool IsSideways => Direction is JoyStickDirection.Left or JoyStickDirection.Right;

    public void Move(Vector2 way, TouchState touch, JoyStickDirection direction)
    {
        Direction = direction;
        switch (touch)
        {
            case TouchState.Began:
                Way = Vector2.Zero;
                IsHeld = true;
                stoppedAt = double.NaN;
                break;
            case TouchState.Touching when !IsHeld:
                return;
            case TouchState.Touching:
                hero.LeaveGuardAlone(way.X);
                EndVainWait();
                Way = hero.IsTimeStopped ? Vector2.Zero : way;
                hero.AnswerStick();
                break;
            default:
                IsHeld = false;
                Way = Vector2.Zero;
                break;
        }
        Count(direction);
    }

    /// <summary>Outside a fight the world waits only for a quiet blow. Whatever has taken it from the hero, a push of the stick ends the wait.</summary>
    private void EndVainWait()
    {
        double now = hero.World.Time.Now;
        if (!hero.WaitsInVain)
            stoppedAt = double.NaN;
        else if (double.IsNaN(stoppedAt))
            stoppedAt = now;
        else if (now - stoppedAt > Patience)
            LevelManager.Instance?.timeManager.Resume();
    }

    private void Count(JoyStickDirection direction)
    {
        if (counted == JoyStickDirection.None)
            counted = direction;
        else if (counted == direction)
            HeldFor++;
        else
            (counted, HeldFor) = (direction, 0);
    }
}
