namespace Velbrand;

/// <summary>What the stick asks of the hero.</summary>
internal sealed class Stick(PlayerControl hero)
{
    private const int UpdatesASecond = 60;

    private JoyStickDirection counted;
    private float held;

    /// <summary>By a finger that went down on it.</summary>
    public bool IsHeld { get; private set; }

    /// <summary>How far the stick is pushed, as last accepted.</summary>
    public Vector2 Way { get; set; }

    public JoyStickDirection Direction { get; private set; }

    /// <summary>
    /// For how many updates the stick has been pushed in the same direction, at 60 a second. Were they frames, the hero would stand before a duct for
    /// almost a second on a slow machine.
    /// </summary>
    public int HeldFor
    {
        get => (int)MathF.Round(held * UpdatesASecond);
        set => held = (float)value / UpdatesASecond;
    }

    public bool IsSideways => Direction is JoyStickDirection.Left or JoyStickDirection.Right;

    public void Move(Vector2 way, TouchState touch, JoyStickDirection direction)
    {
        Direction = direction;
        switch (touch)
        {
            case TouchState.Began:
                Way = Vector2.Zero;
                IsHeld = true;
                break;
            case TouchState.Touching when !IsHeld:
                return;
            case TouchState.Touching:
                hero.LeaveGuardAlone(way.X);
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

    private void Count(JoyStickDirection direction)
    {
        if (counted == JoyStickDirection.None)
            counted = direction;
        else if (counted == direction)
            held += hero.World.Time.RealDelta;
        else
            (counted, held) = (direction, 0);
    }
}
