namespace Velbrand;

/// <summary>Where the lesson about the glasses begins, once. Players of the hard game know it.</summary>
public sealed class ARTutorialTrigger : Component, IRecorded
{
    public bool triggered;

    /// <summary>
    /// The hero has come through leaping or fighting. The lesson begins afterwards, if he is still in this room. If not, he has the glasses all the
    /// same: he may not come back.
    /// </summary>
    private bool isPassed;

    public override void Created() => Node.Layer = Layers.Trigger;

    public override void FirstFrame()
    {
        if (GameManager.Instance.hardLevelSelected)
            Node.Active = false;
    }

    public override void TouchBegan(in Contact contact) => Meet(contact.Hero());

    /// <summary>The hero may have been in a fight when he came.</summary>
    public override void TouchStayed(in Contact contact) => Meet(contact.Hero());

    public override void EachFrame()
    {
        // While a camera sees him he has no time to read.
        if (isPassed && LevelManager.Instance is { playerController: { } hero, mainDriver.detection.incrementDetectionProgress: false }
            && (hero.isDead || hero.CanPlayerEnterArMode()))
        {
            isPassed = false;
            if (World.RoomAt(hero.Node.Place) == World.RoomAt(Node.Place))
                Meet(hero);
            else if (!hero.isDead)
                LevelManager.Instance.mainDriver.aRTutorial.arButton?.Active = true;
        }
        if (!triggered || GlassesView.IsOn || ARTutorial.Running is not { } lesson
            || LevelManager.Instance is not { playerController.IsPlayerInCombatMode: true, mainDriver.inTransitionToArMode: false })
            return;
        lesson.GiveWay();
        triggered = false;
    }

    private void Meet(PlayerControl? hero)
    {
        if (triggered || hero is not { isDead: false } || LevelManager.Instance is not { mainDriver.aRTutorial: { isTaught: true } lesson } mission)
            return;
        isPassed = hero.IsJumping || hero.IsPlayerInCombatMode;
        if (isPassed)
            return;
        if (!lesson.HasTarget)
        {
            // The hero has shot the camera before he could learn to hack it.
            lesson.arButton?.Active = true;
            return;
        }
        // The hero gets out of the lift first.
        if (mission is { playerController.playerInsiderElevator: true,
            singleActionController.CurrentClickableObject: { clickType: ClickableType.kActionElevator } lift })
            lift.PerformClickAction();
        lesson.StartTutorial();
        mission.NoteChange(this);
        triggered = true;
    }

    InteractableType IRecorded.Kind => InteractableType.kARTutorialTrigger;

    void IRemembered.Undo() => ResetTrigger();

    void IRecorded.Redo(InteractableObject end) => triggered = true;

    public void ResetTrigger()
    {
        triggered = false;
        if (LevelManager.Instance is { mainDriver.aRTutorial: { isTaught: true } lesson })
            lesson.ResetTutorial();
    }
}
