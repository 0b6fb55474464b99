namespace Velbrand.Bots;

public sealed partial class SkilledPlayer
{
    /// <summary>Of the hero on a level floor.</summary>
    private const float Pace = 24;

    private float heldAt;
    private double heldSince;

    /// <summary>In a long frame the hero walks farther than that. By keys he gets half as near as his shortest step is long.</summary>
    private float Near => MathF.Max(0.6f, Pace * game.World.Time.RealDelta * (game.HasKeyboard ? 0.5f : 1));

    /// <summary>Walks along the floor, through the doors on the way.</summary>
    public void Walk(float to, float seconds = 60, bool stopAtThings = false)
    {
        if (Hero.IsPlayerHidden)
            WaitForBacks();
        TakeMedikit();
        double end = game.Now + seconds, patience = game.Now + Patience;
        float floor = Y;
        while (!Mission.missionCompleted && !Mission.arTutorialEnabled && !IsToLeap && MathF.Abs(X - to) >= Near)
        {
            int side = MathF.Sign(to - X);
            bool IsThere() => Mission.missionCompleted || Mission.arTutorialEnabled || (to - X) * side < Near;
            if (game.Now > end)
                throw new StuckException($"cannot walk to {to:0.#}, {game.Place()}");
            Listen();
            if (Hero.IsPlayerInCombatMode)
            {
                Defend();
                if (MathF.Abs(Y - floor) > Walkthrough.OneFloor)
                    throw new DisturbedException(game.Place());
                continue;
            }
            if (Unaware() is { } unaware)
            {
                Stab(unaware);
                continue;
            }
            if (IsCareful && !isCrossing && Watcher() is { } watcher)
            {
                if (game.Now < patience)
                    Avoid(watcher);
                else
                {
                    Attack(watcher);
                    end = game.Now + seconds;
                }
                if (MathF.Abs(Y - floor) > Walkthrough.OneFloor)
                    throw new DisturbedException(game.Place());
                continue;
            }
            if (GetPastDanger(to))
                continue;
            float before = X;
            // Whoever releases a key when he sees the hero there is too late on a slow machine: he learns how long to press it.
            Push(side, 0, () => (!game.HasKeyboard && IsThere()) || IsHeldUp() || Hero.IsPlayerInCombatMode || (IsCareful && !isCrossing && Watcher() is not null),
                game.HasKeyboard ? MathF.Abs(to - X) / Pace : 5);
            if (MathF.Abs(X - before) > 0.1f)
                continue;
            if (Offers(ClickableType.kActionDoor))
                OpenDoor();
            else if (stopAtThings)
                return;
            else if (IsHeldUp())
                GetOverCrate(to);
        }
    }

    /// <summary>The first leap is taught, and the stick does nothing.</summary>
    private bool IsToLeap => Mission.JoyStickController is { isTrajectoryDrawing: true } && !Hero.IsPlayerInCombatMode;

    /// <summary>Whether the hero has stood still for a moment though the stick is pushed.</summary>
    private bool IsHeldUp()
    {
        if (MathF.Abs(X - heldAt) > 0.05f)
            (heldAt, heldSince) = (X, game.Now);
        return game.Now - heldSince > 0.4f;
    }

    /// <summary>Holds the stick to one side until a condition holds or the time is over.</summary>
    private bool Push(float x, float y, Func<bool> until, float seconds)
    {
        while (IsPageOpen)
        {
            if (game.HasKeyboard)
                Press();
            else
                hand.Tap(game.World.Screen.Size / 2);
            game.Wait(0.5f);
        }
        if (game.HasKeyboard)
        {
            game.Wait(Rest);
            return HoldKeys([.. (Key[])(x < 0 ? [Key.A] : x > 0 ? [Key.D] : []), .. (Key[])(y < 0 ? [Key.S] : y > 0 ? [Key.W] : [])], until, seconds);
        }
        Vector2 middle = Mission.JoyStickController!.Node.Parent!.Get<Area>()!.ScreenMiddle;
        Vector2 pushed = middle + new Vector2(x, y) * 60 * Scale;
        thumb.Down(middle);
        game.Wait(Rest);
        thumb.Move(pushed);
        heldSince = game.Now;
        double end = game.Now + seconds;
        while (!until() && game.Now < end)
            game.Frame();
        thumb.Up();
        game.Frame();
        return until();
    }

    private bool HoldKeys(Key[] keys, Func<bool> until, float seconds)
    {
        foreach (Key key in keys)
            game.World.Keys.Press(key);
        heldSince = game.Now;
        try
        {
            for (double end = game.Now + seconds; !until() && game.Now < end;)
                game.Frame();
        }
        finally
        {
            // Whatever disturbs the player, no key stays down.
            foreach (Key key in keys)
                game.World.Keys.Release(key);
        }
        game.Frame();
        game.Frame();
        return until();
    }
}
