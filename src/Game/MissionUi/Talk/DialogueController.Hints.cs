namespace Velbrand;

// Hands that show how the hero is moved. Only the one that teaches leaps keeps him where he is.
public sealed partial class DialogueController
{
    /// <summary>Seconds until the gesture has been shown often enough, and then until the hint disappears.</summary>
    private const float Demonstration = 2.4f, Rest = 2;

    /// <summary>A player who has walked this far has understood the stick.</summary>
    private const float FirstSteps = 4;

    /// <summary>The hands; their parent has what surrounds them.</summary>
    public Node? movementControl, jumpControl, jumpControlReversed, dashControl;
    public Node? moveTutorialText, moveIdleText, jumpTutorialText, jumpIdleText;

    /// <summary>The hints about the controls are on the screen.</summary>
    public bool showingControls;

    private bool isIdleTutorial, canDismissControls, areHandsReversed;
    private Vector3 jumpTutorialCurveEnd;
    private Vector2 hintPlace;

    /// <summary>A lesson shows how to leap.</summary>
    internal bool ShowsLeap => showingControls && !isIdleTutorial && JumpControl is { Active: true };

    private Node? JumpControl => Manager.IsTrajectoryControlReversed ? jumpControlReversed : jumpControl;

    /// <param name="jumpHighlight">Where the first jump should lead.</param>
    public void ShowControlScreen(ControlScreen screen, Node? jumpHighlight)
    {
        if (movementControl is not { Parent: { } overlay })
            return;
        isIdleTutorial = screen == ControlScreen.both;
        // A hero who hides, rides a lift, pushes a crate or crawls through a vent cannot leap.
        bool isJump = screen == ControlScreen.jump || isIdleTutorial && Mission is { playerController: { HasJumpBoots: true, CanDrag: true } };
        // Under a lesson's arc the stick does nothing.
        movementControl.Active = screen == ControlScreen.movement || isIdleTutorial && Mission is not { playerController.JumpArc.Binds: true };
        dashControl?.Active = screen == ControlScreen.dash;
        jumpControl?.Active = false;
        jumpControlReversed?.Active = false;
        JumpControl?.Active = isJump;
        areHandsReversed = Manager.IsTrajectoryControlReversed;
        Choose(moveTutorialText, moveIdleText, movementControl.Active);
        Choose(jumpTutorialText, jumpIdleText, isJump);
        if (jumpHighlight is not null)
            jumpTutorialCurveEnd = jumpHighlight.Position;
        if (screen is ControlScreen.movement or ControlScreen.jump)
            Mission?.FireTutorialAnalytics(screen == ControlScreen.movement ? "movement_tut" : "jump_tut");

        showingControls = true;
        canDismissControls = false;
        hintPlace = HeroPlace;
        overlay.Active = true;
        CancelLater(DismissControlScreen);
        CancelLater(EnableButtonOnDelay);
        Later(Demonstration, EnableButtonOnDelay);

        void Choose(Node? lesson, Node? reminder, bool isShown)
        {
            lesson?.Active = isShown && !isIdleTutorial;
            reminder?.Active = isShown && isIdleTutorial;
        }
    }

    public void ShowDashHint(bool toTheLeft)
    {
        // The hand is turned round, but not its words.
        bool isTurned = toTheLeft != Manager.IsTrajectoryControlReversed;
        dashControl?.Scale = dashControl.Find("text")!.Scale = new(isTurned ? -1 : 1, 1, 1);
        ShowControlScreen(ControlScreen.dash, null);
    }

    /// <summary>The gesture has been shown: now the next touch ends the hint, or time does.</summary>
    public void EnableButtonOnDelay()
    {
        canDismissControls = true;
        Later(Rest, DismissControlScreen);
    }

    /// <summary>The hero is already leaping: the hint is no longer needed.</summary>
    public void EndJumpHint()
    {
        if (!ShowsLeap)
            return;
        JumpControl!.Active = false;
        DismissControlScreen();
    }

    public void DismissControlScreen()
    {
        CancelLater(DismissControlScreen);
        CancelLater(EnableButtonOnDelay);
        if (!showingControls)
            return;
        showingControls = false;
        if (isIdleTutorial)
            Mission?.inputController.IdleTutorialDismissed();
        else if (JumpControl is { Active: true })
            // The lesson allows only a jump across. Whoever drags as far as the hand does leaps farther than the arc, at any speed.
            Mission?.playerController?.JumpArc.Draw(jumpTutorialCurveEnd, 17.5f, 24, inFight: false, mayLeadFarther: true);
        movementControl?.Parent?.Active = false;
    }

    public override void EachFrame()
    {
        if (showingControls && areHandsReversed != Manager.IsTrajectoryControlReversed)
            TurnHands();
        if (showingControls && (canDismissControls && World.Touches.WentDown
            || movementControl is { Active: true } && HasWalkedOn
            || isIdleTutorial && Mission is { playerController.IsPlayerInCombatMode: true }
            || (isIdleTutorial || ShowsLeap) && Mission is { inputController.GestureState: GestureState.Dragging }
            || Mission?.playerController is { isDashing: true } or { IsInCloseUp: true }))
            DismissControlScreen();
    }

    /// <summary>The player has paused the lesson, and aims the other way round from now on.</summary>
    private void TurnHands()
    {
        areHandsReversed = !areHandsReversed;
        if (jumpControl is { } ahead && jumpControlReversed is { } back)
            (ahead.Active, back.Active) = (back.Active, ahead.Active);
        if (dashControl is { } dash)
            dash.Scale = dash.Find("text")!.Scale = dash.Scale with { X = -dash.Scale.X };
    }

    /// <summary>The hero has left the place where the hint found him.</summary>
    private bool HasWalkedOn => MathF.Abs(HeroPlace.X - hintPlace.X) > FirstSteps;

    private static Vector2 HeroPlace => Mission?.playerController?.Node.Place ?? default;
}
