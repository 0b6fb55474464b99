/*
 * Plays the boss's defeat as a scene instead of a death: he stops fighting, talks, then flies out
 * past the right side of the room. The end of one stage starts the next: the dialogue's end calls
 * StartJumpAfterDelay, the flight in Fleeing ends in VantrelDeathSequenceFinished, and a delayed
 * call gives back the controls and the camera. The hero's pause, the taken controls and the saved
 * camera position come from the first stage and are undone in the later ones.
 */
namespace Velbrand;

// The boss never dies in his first fight: he talks and flees.
public sealed partial class EnemyPatrol
{
    public void StartEscapeSequenceForVantrel()
    {
        if (isDeathSequenceStarted || LevelManager.Instance is not { } mission)
            return;
        if (mission.missionCompleted)
        {
            enemyController.RemoveDeadEnemy(this);
            Node.Destroy();
            return;
        }
        timeManager.RemoveAllTimers(Node);
        RemoveModeIndicator();
        DestoryTrajectoryPath();
        enemyBehaviour.EnableOrDisableTurnIndicator(false);
        enemyBehaviour.DisableStatusForButtons(null);
        playerDetected = false;
        enemyController.EndFightIfOver();
        Do(new Fleeing(this));
        ReleaseHero();
        Controls.TakeMoves(this);
        // The animator runs on only if he has a step back to show; otherwise his pose is held.
        animator.On = StepBackToTalk();
        Later(0.5f, StartTalkAnimation);
        Say(3, delay: 0.5f);
        DialogueController.instance?.DialogueEndAction += StartJumpAfterDelay;
        LookAtEscape(mission);
        enemyBehaviour.inivisbleGlassCollider?.Node.Active = false;
    }

    /// <summary>The end of the clip of the boss's speech.</summary>
    public void VantrelTalkCompleted()
    {
        if (isDeathSequenceStarted)
            playerPrevPosition = OutOfRoom(8);
    }

    /// <summary>The speech is over: the boss leaves through the window.</summary>
    public void StartJumpAfterDelay()
    {
        DialogueController.instance?.DialogueEndAction -= StartJumpAfterDelay;
        // The flight reads its goal from playerPrevPosition, so this comes before SetOff. The goal
        // lies to the right of the room, hence the turn to the right below.
        playerPrevPosition = OutOfRoom(5);
        (deed as Fleeing)?.SetOff();
        IsFacingRight = true;
    }

    /// <summary>The boss is out of sight.</summary>
    public void VantrelDeathSequenceFinished()
    {
        if (player is { } hero)
            hero.PausedByNarratveEnemy = false;
        (deed as Airborne)?.Stop();
        Node.Active = false;
        Later(0.5f, ResetCameraZoomAndTriggerDialogue);
    }

    public void ResetCameraZoomAndTriggerDialogue()
    {
        Controls.Give(this);
        LevelManager.Instance?.cameraController?.SetMaxZoomDistance(cameraStartPosition, null, 0.5f, checkForMovementEnable: true);
        // Only the first meeting has a closing talk, whose end removes the boss. Otherwise the
        // sequence stops here and he just stays inactive.
        if (GameManager.Instance.currentChapterIndex != FirstMeeting || DialogueController.instance is not { } talk)
            return;
        talk.DisplayDialogue(4, ping: true, displayDelay: 1, disableHUD: true);
        talk.DialogueEndAction += RemoveVantrel;
    }

    public void RemoveVantrel()
    {
        DialogueController.instance?.DialogueEndAction -= RemoveVantrel;
        if (Gone)
            return;
        enemyController.RemoveDeadEnemy(this);
        Node.Destroy();
    }

    /// <summary>The boss does not talk while he stands on the hero's feet.</summary>
    private bool StepBackToTalk()
    {
        const float near = 6, way = 9, time = 0.4f;
        if (player is not { } hero || MathF.Abs(hero.Node.Place.X - Node.Place.X) >= near || isPaused)
            return false;
        // Away from the hero if the patrol allows it: with the boss at 8 and the hero at 10 he
        // goes to -1, or else to 17, past the hero.
        float aside = hero.Node.Place.X > Node.Place.X ? -way : way;
        if (!IsWithinPatrol(Node.Position.X + aside))
            aside = -aside;
        enemyBehaviour.SetEnemyAnimationState(AnimationState.Dash);
        GoToPosition(Node.Position with { X = Node.Position.X + aside }, null, time);
        return true;
    }

    private Vector3 OutOfRoom(float rise)
    {
        // Without a room collider the boss's own box is used. A right side at 40, a centre at
        // height 10 and a rise of 5 give (45, 15).
        Box room = roomSizeCollider?.Bounds ?? boxCollider.Bounds;
        return new(room.Max.X + 5, room.Centre.Y + rise, Node.Position.Z);
    }

    private void ReleaseHero()
    {
        if (player is not { } hero)
            return;
        if (!hero.isDead)
            hero.EndPauseState(false, hero.usedWeapon ?? "");
        LetGoOfHero();
        hero.PausedByNarratveEnemy = true;
    }

    private void LookAtEscape(LevelManager mission)
    {
        const float near = -25, far = -40, farAway = 45;
        if (mission.cameraController is not { } camera || player is not { } hero)
            return;
        cameraStartPosition = camera.GetCameraPosition();
        float way = Node.Position.X - hero.Node.Position.X;
        // The boss's head in the middle: his speech bubble is above it.
        Vector3 target = new(Node.Position.X, boxCollider.Bounds.Max.Y, near);
        // Too far apart for the near view, so the camera takes the middle from further back: boss
        // at 100, hero at 40, way 60, X 70. The saved position gets the same X, so the camera
        // later returns there.
        if (MathF.Abs(way) > farAway)
        {
            target = target with { X = hero.Node.Position.X + way / 2, Z = far };
            cameraStartPosition.X = target.X;
        }
        camera.SetMaxZoomDistance(target, null, 0.5f, checkForMovementEnable: true);
    }
}
