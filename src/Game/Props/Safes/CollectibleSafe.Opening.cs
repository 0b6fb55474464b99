/*
 * Takes the hero from the request to the open safe. StartOpening either walks him up, after which
 * WalkedUp calls it again, or poses him at once and moves him to the safe, where Collect starts
 * the animation. HandleCallback follows 0.8 seconds later, sets isHacked, gives the rewards and
 * credits the objectives. The OpeningSafe deed spans all these steps, and Forget cancels the
 * pending callback if he is taken away.
 */
namespace Velbrand;

// The hero's way to a safe, and the moment in which it opens.
public sealed partial class CollectibleSafe
{
    private const float Near = 2, SecondsPerUnit = 0.05f, StepTime = 0.5f, OpeningTime = 0.8f, OpeningDepth = 10;

    /// <summary>The hero is to open the safe; from afar he walks up first, and then this is called again.</summary>
    public void HandleButtonClick(Node obj) => StartOpening();

    public void OnMoving(Vector2 moveDirection, TouchState touchState, Vector2 deltaPos, JoyStickDirection dir)
    {
        if (touchState == TouchState.Touching && dir == JoyStickDirection.Up && player is { IsPlayerAccessible: true }
            && eventSource is { playerOnCol: true, triggerIcon.Node.IsShown: true })
            HandleButtonClick(Node);
    }

    /// <summary>Opens the safe, and gives the hero its contents.</summary>
    public void HandleCallback()
    {
        // isHacked is set further down, so a second call cannot give the contents twice.
        if (isHacked || player is not { } hero)
            return;
        HidePoint();
        (hero.deed as OpeningSafe)?.Finish();
        hero.SetIdleState();
        hero.IsPlayerAccessible = false;
        // Collect happened at depth 10, so he steps back to his own depth, at the X that the last
        // StartOpening call stored.
        hero.GoToPosition(new Vector3(playerXValue, hero.Node.Position.Y, hero.playerZvalue), hero.SetVelocityZero, StepTime);

        isHacked = true;
        Highlighted = false;
        SetOpen(true);
        Mission.NoteChange(this);

        GiveAll(hero);
        if (id == 1 && unlockObject is not null)
            ShowUnlockedObject(unlockObject);
        CreditObjectives();
        // ShowFound sets this flag during GiveAll, so the rewards must be given before the test.
        // When it is set, Dismissed takes over the flying rewards and the dialogue.
        if (!showingUnlockedWeapon)
        {
            FlyOut();
            StartDialogue();
        }
        ShowLinked(isOpened: true);
    }

    public void ResetCameraMovement() => Mission.cameraController?.resetCameraToDefaultPosition(camDefaultPos, fasterAnimation: true);

    private bool StartOpening()
    {
        // The second call, after the walk, comes with the deed already set, so it passes even if
        // the joystick is blocked. A first call needs a hero who can move.
        if (isHacked || player is not { isInBoxMovingMode: false, playerHoldingBox: false, IsPlayerAccessible: true, IsPlayerInCombatMode: false } hero
            || !(hero.deed is OpeningSafe || hero.CanPlayerMoveUsingJoystick()))
            return false;
        HidePoint();
        eventSource?.disbaleArrowForWeaponUnlockTutorial();

        playerXValue = hero.bounds.Centre.X;
        if (hero.deed is not OpeningSafe)
            hero.Do(new OpeningSafe(hero, this));
        float x = StandPoint();
        float way = x - playerXValue;
        Vector3 target = hero.Node.Position with { X = x };
        // From X 10 to a point at 16 the way is 6, more than 2, so he walks for 6 * 0.05 = 0.3
        // seconds. On arrival the distance is measured afresh, and the pose follows if he is
        // within 2.
        if (MathF.Abs(way) > Near)
        {
            hero.SetWalkAnimationForZuvek(way);
            hero.GoToPosition(target, WalkedUp, MathF.Abs(way) * SecondsPerUnit);
            return true;
        }
        // The wheel is at the right side of the model, which may be turned.
        if (isSideWheelLocker && animatableObject is { } model)
            hero.IsFacingRight = model.LocalRotation.Y == 0;
        hero.TriggerLiftPose(isSideWheelLocker);
        hero.GoToPosition(target with { Z = OpeningDepth }, Collect, StepTime);
        return true;
    }

    /// <summary>In front of the safe, or beside it if its wheel is at the side.</summary>
    private float StandPoint()
    {
        // With the model at X 20 he stands at 19 if it is turned, otherwise at 21.25.
        const float besideLeft = 1, besideRight = 1.25f;
        if (isSideWheelLocker && animatableObject is { } model)
            return model.Position.X + (model.LocalRotation.Y != 0 ? -besideLeft : besideRight);
        // The point is already hidden, but its place is known.
        return eventSource?.Node.Get<BoxCollider>()?.Bounds.Centre.X ?? Node.Position.X;
    }

    private void WalkedUp()
    {
        // StartOpening refuses a hero who is not accessible, so this must come before the call.
        player!.IsPlayerAccessible = true;
        if (StartOpening())
            return;
        // Something interrupted the hero: he may try again.
        (player.deed as OpeningSafe)?.Finish();
        eventSource?.Node.Active = true;
    }

    /// <summary>Something took the hero away from the safe.</summary>
    internal void Forget()
    {
        // Without this the safe would still open, and pay out, after the hero has gone.
        CancelLater(HandleCallback);
        Highlighted = false;
        eventSource?.Node.Active = !isHacked;
    }

    private void Collect()
    {
        player!.IsPlayerAccessible = false;
        animatableObject?.Get<Animator>()?.On = true;
        // Gives 2 or 3 for a treasure safe and 4 or 5 for another, the higher number being for a
        // side wheel.
        player.SetCollectibleAnimationTrigger((isTreauseSafe ? 2 : 4) + (isSideWheelLocker ? 1 : 0));
        if (isTreauseSafe)
            Sound.Play("sfx_chest_open");
        else
            Sound.Play("sfx_door_metal_open", pitch: 1.15f, volume: 0.5f);
        Later(OpeningTime, HandleCallback);
    }

    private void ShowUnlockedObject(Node target)
    {
        if (Mission.cameraController is not { } camera)
            return;
        // Stored before the camera leaves, since ResetCameraMovement returns to this place.
        camDefaultPos = camera.GetCameraPosition();
        camera.GoToPosition(target.Position, null, () => Later(1, ResetCameraMovement), fasterAnimation: true);
    }

    private void CreditObjectives()
    {
        ObjectiveController objectives = Mission.objectiveController;
        objectives.UpdateObjective(ObjectiveType.CollectAllSafes);
        QuestManager.Count(QuesTypes.kBreakSafes);
        if (GetDocuments)
            objectives.UpdateObjective(ObjectiveType.RetrieveDocuments);
        if (secretSafe)
            objectives.UpdateObjective(ObjectiveType.CollectSecretSafe);
        // Comes last, when this safe's objectives are already counted.
        if (levelFinishTrigger)
            Mission.CheckIfLevelFinished();
    }

    private void StartDialogue()
    {
        // A negative index means that the safe has no dialogue.
        if (dialogueIndex >= 0)
            DialogueController.instance?.DisplayDialogue(dialogueIndex, pingOnDisplay, displayDelay, showJumpTutorial ? ShowJump : null, disableHud,
                    hudAppearDelay, darkenScreen);
    }

    private void ShowJump()
    {
        DialogueController.instance?.ShowControlScreen(ControlScreen.jump, jumpHighlight);
        jumpHighlight?.Active = true;
    }
}
