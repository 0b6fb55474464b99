/*
 * Leads the boss from his landing through his speech into the fight. In chapter 5 the landing
 * subscribes ResetCameraZoom to the end of the dialogue, and the fight waits until the camera is
 * back. In chapter 10 ResetCameraZoom starts the fight at once and sets the objective.
 */
namespace Velbrand;

// The boss has landed in front of the hero: some words, then the fight.
public sealed partial class EnemyPatrol
{
    private const int FirstMeeting = 5, LastMeeting = 10;

    public void VantrelLandingFinished()
    {
        CalculateBounds(0);
        // The camera keeps the speaker in the picture.
        LevelManager.Instance?.cameraController?.AddEnemyToCombatantList(Node);
        Later(1, StartTalkAnimation);
        if (GameManager.Instance.currentChapterIndex != FirstMeeting)
            return;
        Say(2);
        DialogueController.instance?.DialogueEndAction += ResetCameraZoom;
        // The landing height becomes the level to which Drop and
        // CheckAndUpdatePositionOnNormalPath return him.
        initialYPosition = Node.Position.Y;
    }

    public void StartTalkAnimation()
    {
        enemyBehaviour.SetEnemyAnimationState(AnimationState.Talk);
        animator.On = true;
    }

    /// <summary>The boss has finished speaking.</summary>
    public void ResetCameraZoom()
    {
        // Unsubscribed first, or the end of a later dialogue would run this again.
        DialogueController.instance?.DialogueEndAction -= ResetCameraZoom;
        if (GameManager.Instance.currentChapterIndex == LastMeeting)
        {
            End<Challenging>();
            playerDetected = true;
            LevelManager.Instance?.objectiveController.UpdateObjective(ObjectiveType.kKillVantrel);
        }
        else if (LevelManager.Instance?.cameraController is { } camera)
            camera.SetMaxZoomDistance(enemyController.cameraPosition, ResetVantrelAfterCameraZoom, 0.5f, checkForMovementEnable: false);
        else
            ResetVantrelAfterCameraZoom();
    }

    /// <summary>
    /// Runs when the camera move calls back, or directly without a camera, so the fight starts
    /// either way.
    /// </summary>
    public void ResetVantrelAfterCameraZoom()
    {
        if (GameManager.Instance.currentChapterIndex == FirstMeeting)
            player?.PausedByNarratveEnemy = false;
        End<Challenging>();
        playerDetected = true;
        DialogueController.instance?.EnableHUD();
        VantrelNextStateAfterAttack();
    }
}
