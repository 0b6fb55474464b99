/*
 * Decides in the first frame whether the step applies, then acts on the hero's first touch and
 * switches its node off. Steps handed to NoteForRevive are switched on again through Undo.
 */
namespace Velbrand;

/// <summary>A step of the lessons in the first two chapters. What it does is in the name of its object.</summary>
public sealed class TutorialTrigger : Component, IRemembered
{
    private const string Alert = "AlertTrigger", Combat = "CombatTrigger", Icon = "IconDisableTrigger";

    private static GameManager Manager => GameManager.Instance;

    private bool IsNamed => Node.Name is Alert or Combat or Icon;

    public override void Created() => Node.Layer = Layers.Trigger;

    public override void FirstFrame()
    {
        bool isWithoutLesson = GameConstants.SKIP_TUTORIAL || Manager.gameSessionHandler.currentLevel == "L1" || Manager.currentLevelCode == "L2";
        // Hard difficulty removes every step. Without lessons, a step stays only if it has one of
        // the three names or its parent has an EnemyPatrol.
        if (Manager.hardLevelSelected || (isWithoutLesson && !IsNamed && Node.Parent?.Get<EnemyPatrol>() is null))
            Node.Active = false;
    }

    public override void TouchBegan(in Contact contact)
    {
        if (contact.Other.Node.Get<PlayerControl>() is not { } hero || LevelManager.Instance is not { } mission)
            return;
        if (IsNamed && Manager.currentLevelCode is "L1" or "L2")
        {
            // Alert and Combat share the else branch, which does nothing while the camera follows
            // no room.
            if (Node.Name == Icon)
                hero.shootLearned = false;
            else if (mission.cameraController?.roomFollow is { } room)
                mission.enemyController.CheckAndAlertAllEnemiesInTheCurrentFloor(room.Node);
            mission.NoteForRevive(this);
        }
        // There is no flag: the inactive node is what keeps the step from acting twice.
        Node.Active = false;
    }

    void IRemembered.Undo() => ResetAfterCheckPoint();

    /// <summary>The hero resumes from a checkpoint before this step.</summary>
    public void ResetAfterCheckPoint() => Node.Active = true;
}
