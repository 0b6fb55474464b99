namespace Velbrand.Bots;

// Computers, and devices that are hacked through the glasses.
public sealed partial class SkilledPlayer
{
    /// <summary>Hacks a computer and watches what follows from it.</summary>
    public void Hack(float x)
    {
        SecurityRoom computer = game.World.FindAll<SecurityRoom>().MinBy(found => Vector2.Distance(found.Node.Place, new(x, Y)))!;
        for (int tries = 5; !computer.isHacked; tries--)
        {
            if (tries == 0)
                throw new StuckException($"is never left alone at the computer, {game.Place()}");
            Walk(x - 4.7f);
            if (!Offers(ClickableType.kActionHackSystem))
                Walk(x);
            game.Until(() => Offers(ClickableType.kActionHackSystem) || Hero.IsPlayerInCombatMode, 3, "stands at the computer");
            Press();
            game.Until(() => Hero.isPlayerHacking || Hero.IsPlayerInCombatMode, 5, "types");
            game.Until(() => (!Hero.isPlayerHacking && Hero.CanPlayerMoveUsingJoystick()) || Hero.IsPlayerInCombatMode, 30, "has hacked it");
            Defend();
        }
        game.Wait(1);
        Listen();
    }

    /// <summary>Puts the glasses on and taps a device until it is hacked; a lesson may interrupt with a dialogue.</summary>
    public void HackThroughGlasses(Vector2 place)
    {
        if (DeviceAt(place, static _ => true) is not { Node: var device } found)
            return;
        var target = (IHackable)found;
        // Not the very edge of a device on the floor.
        Vector2 middle = device.Place + (found is DefenceGun ? Vector2.UnitY : Vector2.Zero);
        Button button = Mission.mainDriver!.arButton;
        for (double end = game.Now + 60; !target.IsHacked() || WearsGlasses || Mission.arTutorialEnabled; game.Wait(0.5f))
        {
            if (game.Now > end)
                throw new StuckException($"does not hack {device.Name} through his glasses, {game.Place()}");
            if (Defend())
                continue;
            if (!WearsGlasses && Mission.mainDriver.GetARAmmoCount() == 0)
            {
                game.Think("has no charge left for his glasses");
                return;
            }
            bool isBusy = Mission.hackingObjects.Count > 0 || Mission.mainDriver.inTransitionToArMode;
            if (WearsGlasses && !target.IsHacked() && !isBusy && !IsInPicture(middle))
                StepCloser(button, middle.X);
            else if (WearsGlasses && !target.IsHacked() && !isBusy)
                hand.Tap(SeenThroughGlasses(middle));
            else if (button is { Interactable: true, Node.IsShown: true } && !isBusy)
                hand.Tap(button.Node.Get<Area>()!);
        }
        Listen();
    }

    /// <summary>In a narrow window less is visible through the glasses, and more is behind the buttons.</summary>
    private void StepCloser(Button glasses, float x)
    {
        const float way = 10;
        hand.Tap(glasses.Node.Get<Area>()!);
        game.Until(() => !WearsGlasses && Hero.CanPlayerMoveUsingJoystick(), 3, "takes his glasses off");
        Walk(X + way * MathF.Sign(x - X));
    }

    /// <returns>Null when it was destroyed in a fight already.</returns>
    private Component? DeviceAt(Vector2 place, Func<Component, bool> isMeant)
    {
        const float near = 12;
        return game.World.FindAll<IHackable>().OfType<Component>().Where(found => isMeant(found) && Vector2.Distance(found.Node.Place, place) < near)
            .MinBy(found => Vector2.Distance(found.Node.Place, place));
    }

    /// <summary>The glasses bend the rim of the picture: a device is tapped where the player sees it.</summary>
    private Vector2 SeenThroughGlasses(Vector2 place)
    {
        Vector2 flat = ToScreen(place), seen = flat;
        for (int i = 0; i < 10; i++)
            seen += flat - Mission.cameraController!.uiCam!.ThroughFisheye(seen);
        return seen;
    }

    private bool WearsGlasses => Mission.cameraController?.GetState() == CameraController.CameraState.ARMode;
}
