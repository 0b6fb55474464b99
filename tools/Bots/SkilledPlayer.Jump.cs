namespace Velbrand.Bots;

public sealed partial class SkilledPlayer
{
    /// <summary>Launch speed per length of the drag. Negative when the player has chosen to pull back instead.</summary>
    private static float Sensitivity => GameManager.Instance.IsTrajectoryControlReversed ? -0.4f : 0.4f;

    /// <summary>Upward speeds to try, the steepest last.</summary>
    private static readonly float[] heights = [55, 70, 82, 45, 35];

    /// <summary>Aims until the landing mark is at the target, and lets go.</summary>
    public void Jump(float from, float to, float y)
    {
        Listen();
        // Just after a leap, or while a blow ends, aiming is not possible: then the player tries again.
        for (int tries = 4; !Aim(from, to, y); tries--)
        {
            if (tries == 0)
                throw new StuckException(FormattableString.Invariant($"no jump lands between {from} and {to} at {y}, {game.Place()}"));
            game.Wait(0.5f);
        }
        hand.Up();
        game.Until(() => Hero.IsJumping, 2, "jumps");
        game.Until(() => !Hero.IsJumping && (Hero.isPaused || Hero.CanPlayerMoveUsingJoystick()), 10, "lands");
    }

    /// <summary>Dashes along the floor or down.</summary>
    public void Dash(float x, float y = 0)
    {
        // A finger that hardly moves aims at nothing, however near the guard stands.
        const float shortest = 6;
        if (y == 0 && MathF.Abs(x) < shortest)
            x = MathF.CopySign(shortest, x);
        Listen();
        Vector2 start = EmptySpot();
        hand.Down(start);
        game.Wait(Rest);
        hand.Move(start + new Vector2(x, y) / (Sensitivity * 0.65f) * Scale);
        game.Frame();
        game.Frame();
        hand.Up();
        game.Wait(0.5f);
    }

    /// <summary>Dashes through a pane, again if something stops the hero before it.</summary>
    public void Smash(GlassScattering pane)
    {
        for (int tries = 4; !pane.glassBroken && tries > 0; tries--)
            Dash(pane.Node.Place.X + 6 * MathF.Sign(pane.Node.Place.X - X) - X);
    }

    /// <summary>Keeps the finger down on the right aim, or lifts it.</summary>
    private bool Aim(float from, float to, float y)
    {
        Vector2 start = EmptySpot();
        hand.Down(start);
        game.Wait(Rest);
        // The middle of the floor over there is best, but anywhere on it will do.
        float middle = MathF.Min(2, (to - from) / 2), edge = MathF.Max(middle, (to - from) / 2 - 2);
        if (FindAim(start, (from + to) / 2, middle, y) || FindAim(start, (from + to) / 2, edge, y))
            return true;
        hand.Move(start);
        game.Frame();
        hand.Up();
        return false;
    }

    private bool FindAim(Vector2 start, float wanted, float room, float y)
    {
        // A floating floor moves while the player aims.
        const float bobbing = 4.5f;
        foreach (float up in heights)
        {
            float low = 0, high = 40 * MathF.Sign(wanted - X);
            for (int i = 0; i < 12; i++)
            {
                float along = (low + high) / 2;
                hand.Move(start + new Vector2(along, up) / Sensitivity * Scale);
                game.Frame();
                game.Frame();
                if (Mark() is not { } mark)
                    continue;
                if (MathF.Abs(mark.X - wanted) <= room && MathF.Abs(mark.Y - y) < bobbing)
                    return true;
                if (MathF.Abs(mark.X - X) < MathF.Abs(wanted - X))
                    low = along;
                else
                    high = along;
            }
        }
        return false;
    }

    private Vector2? Mark() => Hero.Node.Get<Trajectory>()?.trajectoryEndPoint is { IsShown: true } mark ? mark.Place : null;

    /// <summary>A place on the right half of the screen where nothing can be touched.</summary>
    private Vector2 EmptySpot()
    {
        Vector2 size = game.World.Screen.Size;
        for (float y = 0.35f; y < 0.8f; y += 0.1f)
            for (float x = 0.6f; x < 0.95f; x += 0.08f)
            {
                Vector2 point = new Vector2(x, y) * size;
                if (!Utility.IsUIObject(point) && Clickable.GetClickableAtPosition(point) is null)
                    return point;
            }
        throw new StuckException($"no free place on the screen, {game.Place()}");
    }
}
