/*
 * Turns random choices into touches on the running game: pushes of the stick, leaps, taps and
 * fumbling with several fingers. Gestures are made step by step, with waits between them, so that
 * frames pass and the game sees each stage. The thumb has its own touch and deadline: Push may
 * return while it is still down, and HoldThumb lifts it later, during the frames that other
 * actions let pass. Places in the world go through TapPlace, which turns them into screen points.
 */
namespace Velbrand.Bots;

/// <summary>Two hands that do something to the game without a plan: the one thumb on the stick, the other hand everywhere else.</summary>
internal sealed class ClumsyHands
{
    private const float Rest = 0.25f;

    private readonly PlayedGame game;
    /// <summary>
    /// Shared with the clumsy player who passes it in. One draw more or less, here or there, shifts
    /// all later choices of the same seed.
    /// </summary>
    private readonly Random chance;
    private readonly Hand thumb, hand;
    /// <summary>
    /// Compared with the game's own clock, not with the seconds summed over several starts.
    /// </summary>
    private double thumbUntil;

    public ClumsyHands(PlayedGame game, Random chance)
    {
        (this.game, this.chance, thumb, hand) = (game, chance, new(game, 1), new(game, 2));
        game.Framed += HoldThumb;
    }

    private Vector2 AnyPoint => new Vector2(chance.NextSingle(), chance.NextSingle()) * Size;

    private Vector2 Size => game.World.Screen.Size;

    /// <summary>Moves the stick, mostly along the floor. It may stay pushed while the other hand does something.</summary>
    /// <param name="isRight">Straight to the right.</param>
    public void Push(bool isRight = false)
    {
        if (LevelManager.Instance?.JoyStickController?.Node.Parent?.Get<Area>() is not { } stick)
            return;
        // In 70 of 100 pushes the stick goes right or left, at most 0.3 radians off the
        // horizontal; otherwise any direction is possible.
        float angle = isRight ? 0 : chance.Happens(0.7) ? (chance.Happens(0.5) ? 0 : MathF.PI) + chance.Between(-0.3f, 0.3f) : chance.Between(0, MathF.Tau);
        Vector2 middle = stick.ScreenMiddle;
        // The stick may still be held from an earlier push. The frame in between lets the game
        // notice the release before the new touch.
        thumb.Up();
        game.Frame();
        float seconds = chance.Between(0.1f, 5);
        // Must be set before the thumb goes down: the wait below lets frames pass, and HoldThumb
        // would lift the thumb at once if the old deadline were over.
        thumbUntil = game.Now + Rest + seconds;
        thumb.Down(middle);
        game.Wait(Rest);
        thumb.Move(middle + new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * chance.Between(5, 40));
        // In one of five cases the method returns at once, and the stick stays pushed during the
        // next actions.
        if (chance.Happens(0.8))
            game.Wait(seconds);
    }

    private void HoldThumb()
    {
        if (thumb.IsDown && game.Now > thumbUntil)
            thumb.Up();
    }

    /// <summary>Aims a jump or a dash in a random direction, and lets go or cancels it.</summary>
    public void Leap()
    {
        Vector2 start = new Vector2(chance.Between(0.4f, 0.95f), chance.Between(0.25f, 0.9f)) * Size;
        hand.Down(start);
        game.Wait(Rest);
        Vector2 way = default;
        // One to four turns, as the upper bound is exclusive. Each is measured from the start, not
        // from the turn before.
        for (int turns = chance.Next(1, 5); turns > 0; turns--)
        {
            way = new Vector2(chance.Between(-0.25f, 0.25f), chance.Between(-0.1f, 0.35f)) * Size;
            hand.Move(start + way);
            game.Wait(chance.Between(0.03f, 0.4f));
        }
        // Going back to the start before letting go is what cancels the leap.
        if (chance.Happens(0.1))
        {
            hand.Move(start);
            game.Frame();
        }
        hand.Up();
        game.Wait(chance.Between(0, 1.5f));
    }

    /// <param name="way">In the world. The player drags the other way if he has chosen to pull back.</param>
    public void Dash(Vector2 way)
    {
        Vector2 start = new Vector2(chance.Between(0.5f, 0.8f), chance.Between(0.35f, 0.7f)) * Size;
        hand.Down(start);
        game.Wait(Rest);
        // Scales the way to the height of the screen: 2.6 to the right becomes 10 at a height of
        // 1536 and 5 at 768, or -5 when the control is reversed.
        hand.Move(start + way / (GameManager.Instance.IsTrajectoryControlReversed ? -0.26f : 0.26f) * Size.Y / 1536);
        game.Frame();
        game.Frame();
        hand.Up();
    }

    public void TapGuard()
    {
        // Guards farther than 60 from the hero are left out, so a tap is not wasted on distant
        // ones.
        List<EnemyPatrol> guards = game.Mission.enemyController.enemiesList.FindAll(
            guard => guard is { Gone: false, isEnemyDied: false } && Vector2.Distance(guard.Node.Place, game.Hero.Node.Place) < 60);
        if (guards.Count > 0)
            TapPlace(chance.Any(guards).Node.Place + new Vector2(0, 3));
    }

    public void TapIcon()
    {
        // Takes icons from the whole world, so the chosen one may be off the screen; TapPlace then
        // does nothing.
        List<Clickable> icons = game.World.FindAll<Clickable>();
        if (icons.Count > 0)
            TapPlace(chance.Any(icons).Node.Place);
    }

    public void PressAction()
    {
        if (game.Mission.mainDriver?.allInOneButton is { Node.IsShown: true } button)
            hand.Tap(button.Node.Get<Area>()!);
        // Waits even if no button was shown, so that time passes in either case.
        game.Wait(chance.Between(0, 1));
    }

    public void TapPlace(Vector2 place)
    {
        if (game.Mission.mainDriver?.mainCamera is not { } camera)
            return;
        Vector2 point = camera.ToScreen(place);
        // Points on the edge or outside it are dropped, since no finger could reach them.
        if (point.X > 0 && point.Y > 0 && point.X < Size.X && point.Y < Size.Y)
            hand.Tap(point);
    }

    /// <summary>Several fingers at once.</summary>
    public void Fumble()
    {
        // Touches 3 to 5 leave 1 and 2 alone, so the stick can stay pushed meanwhile.
        Hand[] fingers = [new(game, 3), new(game, 4), new(game, 5)];
        for (int i = 0; i < 12; i++)
        {
            Hand finger = chance.Any(fingers);
            if (!finger.IsDown)
                finger.Down(AnyPoint);
            else if (chance.Happens(0.5))
                finger.Move(AnyPoint);
            else
                finger.Up();
            game.Wait(chance.Between(0, 0.3f));
        }
        // Whatever the twelve steps left down is lifted here, and the last frame lets the game see
        // it.
        foreach (Hand finger in fingers)
            finger.Up();
        game.Frame();
    }

    /// <summary>Some lessons continue only after the player has done what they ask for.</summary>
    public void DoAsTold()
    {
        var pupil = new SkilledPlayer(game);
        try
        {
            // A wanted jump comes first, with 3 to spare on either side, then the arrow in the
            // world. With neither, the pupil listens.
            if (game.Hero.Node.Get<Trajectory>()?.tutorialPosition is { } wanted)
                pupil.Jump(wanted.X - 3, wanted.X + 3, wanted.Y);
            else if (game.Mission.mainDriver?.worldArrow is { IsShown: true } arrow)
                TapPlace(arrow.Place - new Vector2(0, 6));
            else
                pupil.Listen();
        }
        catch (StuckException)
        {
            // He has not understood it.
        }
    }

    /// <summary>A telephone call, or another window.</summary>
    public void LookAway()
    {
        game.World.Touches.CancelAll();
        game.World.Tell(Notice.WentToBackground);
        game.Wait(0.1f);
        game.World.Tell(Notice.CameBack);
        game.Wait(0.2f);
    }

    public void Tap(Area area) => hand.Tap(area);

    public void TapAnywhere() => hand.Tap(AnyPoint);

    public void TapWeapon()
    {
        // A bar without slots is passed over, as there would be nothing to choose from.
        if (game.Mission.mainDriver?.weaponSelectionScript is { weaponSlots.Length: > 0 } bar)
            hand.Tap(chance.Any(bar.weaponSlots));
    }

    public void TapGlasses()
    {
        if (game.Mission.mainDriver?.arButton is { } glasses)
            hand.Tap(glasses.Node.Get<Area>()!);
    }
}
