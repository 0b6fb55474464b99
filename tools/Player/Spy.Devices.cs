namespace Velbrand.Player;

// Computers, and what he reaches through his glasses.
public sealed partial class Spy
{
    /// <summary>Types until the computer is his, and watches what follows from it.</summary>
    public void Hack(float x)
    {
        Walk(x - 4.7f);
        if (!Offers(ClickableType.kActionHackSystem))
            Walk(x);
        game.Until(() => Offers(ClickableType.kActionHackSystem), 3, "stands at the computer");
        Press();
        game.Until(() => Hero.isPlayerHacking, 5, "types");
        game.Until(() => !Hero.isPlayerHacking && Hero.CanPlayerMoveUsingJoystick(), 30, "has hacked it");
        game.Wait(1);
        Listen();
    }

    /// <summary>Puts the glasses on and taps a device until it is his; a lesson may have words to say between.</summary>
    public void HackThroughGlasses(Vector2 place)
    {
        IHackable target = game.World.FindAll<IHackable>().MinBy(device => Vector2.Distance(((Component)device).Node.Place, place))!;
        Node device = ((Component)target).Node;
        Button button = Mission.mainDriver!.arButton;
        for (double end = game.Now + 60; !target.IsHacked() || WearsGlasses || Mission.arTutorialEnabled; game.Wait(0.5f))
        {
            if (game.Now > end)
                throw new StuckException($"does not hack {device.Name} through his glasses, {game.Place()}");
            bool isBusy = Mission.hackingObjects.Count > 0 || Mission.mainDriver.inTransitionToArMode;
            if (WearsGlasses && !target.IsHacked() && !isBusy)
                hand.Tap(Mission.mainDriver.mainCamera!.ToScreen(device.Place));
            else if (button is { Interactable: true, Node.IsShown: true } && !isBusy)
                hand.Tap(button.Node.Get<Area>()!);
        }
        Listen();
    }

    private bool WearsGlasses => Mission.cameraController?.GetState() == CameraController.CameraState.ARMode;
}
