namespace Velbrand.Bots;

/// <summary>One finger of the player.</summary>
public sealed class Hand(PlayedGame game, int finger)
{
    private Vector2 start, place;

    public bool IsDown { get; private set; }

    private Touches Touches => game.World.Touches;

    /// <param name="point">Pixels from the lower left corner, as all points here.</param>
    public void Down(Vector2 point)
    {
        // Beyond the edge of the window nobody can touch the game.
        if (!game.IsInWindow(point))
        {
            game.Think(FormattableString.Invariant($"taps beyond the window's edge at ({point.X:0}, {point.Y:0})"));
            return;
        }
        (start, place, IsDown) = (point, point, true);
        Touches.Down(finger, point);
    }

    public void Move(Vector2 point)
    {
        if (!IsDown || point == place)
            return;
        place = point;
        Touches.Move(finger, point);
    }

    public void Up()
    {
        if (IsDown)
            Touches.Up(finger, place);
        IsDown = false;
    }

    /// <summary>Puts the finger back after something took it off the screen, and repeats what it did.</summary>
    public void Return()
    {
        const float rest = 0.25f;
        if (!IsDown)
            return;
        Touches.Down(finger, start);
        game.Wait(rest);
        Touches.Move(finger, place);
        game.Frame();
    }

    /// <summary>A quick touch.</summary>
    public void Tap(Vector2 point)
    {
        Up();
        game.Frame();
        Down(point);
        game.Wait(0.05f);
        Up();
        game.Frame();
        game.Frame();
    }

    public void Tap(Area area) => Tap(area.ScreenMiddle);
}
