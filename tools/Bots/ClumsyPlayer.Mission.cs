/*
 * Takes one turn in a running mission: lets the guide lead first if the mission is new, notes the
 * room, then draws one random action for the hands. Act calls it again and again while
 * MayActInMission holds; pause menu and ended missions are handled elsewhere.
 */
namespace Velbrand.Bots;

// What the clumsy player does in a mission.
public sealed partial class ClumsyPlayer
{
    private static bool MayActInMission => LevelManager.Instance is { missionCompleted: false, playerController: { isDead: false, Node.IsShown: true } }
        && !GameManager.Instance.IsLoading;

    private void ActInMission()
    {
        FollowGuide();
        // The guide may have played for a long time, and the mission can be over or the hero dead
        // by now.
        if (!MayActInMission)
            return;
        // Only presses back; UsePauseMenu taps the restart button on a later turn, once the pause
        // screen is there.
        if (WantsToBeginAgain)
            game.World.Touches.PressBack();
        Vector2 place = game.Hero.Node.Place;
        Count($"in {Array.Find(level.Rooms, room => room.Holds(place.X, place.Y))?.Id}{(game.Hero.IsPlayerInCombatMode ? ", fighting" : "")}");
        if (game.Mission.cameraController?.GetState() == CameraController.CameraState.ARMode && chance.Happens(0.1))
            hands.TapGlasses();
        // The first bound above the number decides, so the bounds must rise. A share is the
        // distance to the bound before: 330 to 480 gives Leap 15 of 100, 990 to 993 gives Restart
        // 3 of 1000.
        switch (chance.Next(1000))
        {
            case < 330:
                hands.Push();
                break;
            case < 480:
                hands.Leap();
                break;
            case < 560:
                hands.TapGuard();
                break;
            case < 640:
                hands.TapIcon();
                break;
            case < 800:
                hands.PressAction();
                break;
            case < 860:
                hands.TapAnywhere();
                break;
            case < 910:
                TapButton(static _ => true);
                break;
            case < 940:
                hands.TapWeapon();
                break;
            case < 960:
                hands.DoAsTold();
                break;
            case < 980:
                game.Wait(chance.Between(0.2f, 6));
                break;
            case < 985:
                game.World.Touches.PressBack();
                game.Wait(0.5f);
                break;
            case < 990:
                hands.LookAway();
                break;
            case < 993:
                // Replaces game, hands, watch and level, so nothing kept from before may be used
                // after it.
                Restart();
                break;
            default:
                hands.Fumble();
                break;
        }
    }
}
