namespace Velbrand.Bots;

// What the clumsy player does in a mission.
public sealed partial class ClumsyPlayer
{
    private const float Rest = 0.25f;

    private double thumbUntil;

    private static bool MayActInMission => LevelManager.Instance is { missionCompleted: false, playerController: { isDead: false, Node.IsShown: true } }
        && !GameManager.Instance.IsLoading;

    private Vector2 Size => game.World.Screen.Size;

    private Vector2 AnyPoint => new Vector2(chance.NextSingle(), chance.NextSingle()) * Size;

    private void ActInMission()
    {
        FollowGuide();
        if (!MayActInMission)
            return;
        if (WantsToBeginAgain)
            game.World.Touches.PressBack();
        Vector2 place = game.Hero.Node.Place;
        Count($"in {Array.Find(level.Rooms, room => room.Holds(place.X, place.Y))?.Id}{(game.Hero.IsPlayerInCombatMode ? ", fighting" : "")}");
        if (game.Mission is { mainDriver.arButton: { } glasses, cameraController: { } camera } && camera.GetState() == CameraController.CameraState.ARMode
            && Chance(0.1))
            hand.Tap(glasses.Node.Get<Area>()!);
        switch (chance.Next(1000))
        {
            case < 330:
                Push();
                break;
            case < 480:
                Leap();
                break;
            case < 560:
                TapGuard();
                break;
            case < 640:
                TapIcon();
                break;
            case < 800:
                PressAction();
                break;
            case < 860:
                hand.Tap(AnyPoint);
                break;
            case < 910:
                TapButton(static _ => true);
                break;
            case < 940:
                if (game.Mission.mainDriver?.weaponSelectionScript is { weaponSlots.Length: > 0 } bar)
                    hand.Tap(Any(bar.weaponSlots));
                break;
            case < 960:
                DoAsTold();
                break;
            case < 980:
                game.Wait(Between(0.2f, 6));
                break;
            case < 985:
                game.World.Touches.PressBack();
                game.Wait(0.5f);
                break;
            case < 990:
                LookAway();
                break;
            case < 993:
                Restart();
                break;
            default:
                Fumble();
                break;
        }
    }

    /// <summary>Moves the stick, mostly along the floor. It may stay pushed while the other hand does something.</summary>
    private void Push()
    {
        if (LevelManager.Instance?.JoyStickController?.Node.Parent?.Get<Area>() is not { } stick)
            return;
        float angle = Chance(0.7) ? (Chance(0.5) ? 0 : MathF.PI) + Between(-0.3f, 0.3f) : Between(0, MathF.Tau);
        Vector2 middle = stick.ScreenMiddle;
        thumb.Up();
        game.Frame();
        float seconds = Between(0.1f, 5);
        thumbUntil = game.Now + Rest + seconds;
        thumb.Down(middle);
        game.Wait(Rest);
        thumb.Move(middle + new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * Between(5, 40));
        if (Chance(0.8))
            game.Wait(seconds);
    }

    private void HoldThumb()
    {
        if (thumb.IsDown && game.Now > thumbUntil)
            thumb.Up();
    }

    /// <summary>Aims a jump or a dash in a random direction, and lets go or cancels it.</summary>
    private void Leap()
    {
        Vector2 start = new Vector2(Between(0.4f, 0.95f), Between(0.25f, 0.9f)) * Size;
        hand.Down(start);
        game.Wait(Rest);
        Vector2 way = default;
        for (int turns = chance.Next(1, 5); turns > 0; turns--)
        {
            way = new Vector2(Between(-0.25f, 0.25f), Between(-0.1f, 0.35f)) * Size;
            hand.Move(start + way);
            game.Wait(Between(0.03f, 0.4f));
        }
        if (Chance(0.1))
        {
            hand.Move(start);
            game.Frame();
        }
        hand.Up();
        game.Wait(Between(0, 1.5f));
    }

    /// <summary>Some lessons continue only after the player has done what they ask for.</summary>
    private void DoAsTold()
    {
        var pupil = new SkilledPlayer(game);
        try
        {
            if (game.Hero.Node.Get<Trajectory>()?.tutorialPosition is { } wanted)
                pupil.Jump(wanted.X - 3, wanted.X + 3, wanted.Y);
            else if (game.Mission.mainDriver?.worldArrow is { IsShown: true } arrow)
                TapPlace(arrow.Place - new Vector2(0, 6));
            else
                pupil.Listen();
        }
        catch (StuckException)
        {
            Count("told what he does not understand");
        }
    }

    private void TapGuard()
    {
        List<EnemyPatrol> guards = game.Mission.enemyController.enemiesList.FindAll(
            guard => guard is { Gone: false, isEnemyDied: false } && Vector2.Distance(guard.Node.Place, game.Hero.Node.Place) < 60);
        if (guards.Count > 0)
            TapPlace(Any(guards).Node.Place + new Vector2(0, 3));
    }

    private void TapIcon()
    {
        List<Clickable> icons = game.World.FindAll<Clickable>();
        if (icons.Count > 0)
            TapPlace(Any(icons).Node.Place);
    }

    private void PressAction()
    {
        if (game.Mission.mainDriver?.allInOneButton is { Node.IsShown: true } button)
            hand.Tap(button.Node.Get<Area>()!);
        game.Wait(Between(0, 1));
    }

    private void TapPlace(Vector2 place)
    {
        if (game.Mission.mainDriver?.mainCamera is not { } camera)
            return;
        Vector2 point = camera.ToScreen(place);
        if (point.X > 0 && point.Y > 0 && point.X < Size.X && point.Y < Size.Y)
            hand.Tap(point);
    }

    /// <summary>A telephone call, or another window.</summary>
    private void LookAway()
    {
        game.World.Touches.CancelAll();
        game.World.Tell(Notice.WentToBackground);
        game.Wait(0.1f);
        game.World.Tell(Notice.CameBack);
        game.Wait(0.2f);
    }

    /// <summary>Several fingers at once.</summary>
    private void Fumble()
    {
        Hand[] fingers = [new(game, 3), new(game, 4), new(game, 5)];
        for (int i = 0; i < 12; i++)
        {
            Hand finger = Any(fingers);
            if (!finger.IsDown)
                finger.Down(AnyPoint);
            else if (Chance(0.5))
                finger.Move(AnyPoint);
            else
                finger.Up();
            game.Wait(Between(0, 0.3f));
        }
        foreach (Hand finger in fingers)
            finger.Up();
        game.Frame();
    }
}
