namespace Velbrand;

// Small parts that a guard plays in the story and in the lessons.
public sealed partial class EnemyPatrol
{
    private const int Headquarters = 6;

    public int dialogueIndex => lastWords.Dialogue;

    public bool triggersInProximity => lastWords.WhenNear;

    public bool ping => lastWords.Pings;

    public bool disableHUD => lastWords.HidesHud;

    public bool darkenScreen => lastWords.Darkens;

    public float delayTime => lastWords.Delay;

    public float hudAppearDelay => lastWords.HudDelay;

    /// <summary>What is said over the guard's body when the hero comes near, or has finished with him.</summary>
    public void CheckForStoryDialogue()
    {
        if (!triggersInProximity || deed is not Killed { IsSpokenOver: false } dead || player is { deed: Blow or Recovering } || DialogueController.instance is not { } talk)
            return;
        Vector2 place = Node.Place + new Vector2(0, touchCollider.Offset.Y);
        if (!World.Physics.Find(Probe.Circle(place, touchCollider.Radius), Layers.Hero, out _))
            return;
        dead.IsSpokenOver = true;
        talk.DisplayDialogue(dialogueIndex, ping, delayTime, null, disableHUD, hudAppearDelay);
    }

    /// <summary>The hero has the pass. It counts without the talk about it, which he may cut off or never come near enough to hear.</summary>
    public void infiltrateDialogueComplete()
    {
        if (dialogueIndex == 1 && GameManager.Instance.currentChapterIndex == Headquarters)
            LevelManager.Instance?.objectiveController.UpdateObjective(ObjectiveType.kInfiltrateMordecastHQ);
    }

    /// <summary>The guard's first shot was the first half of the lesson; the second half is to jump over him.</summary>
    public void CombatTutorialOneFinished()
    {
        const float behind = 10;
        DialogueController.instance?.DialogueEndAction -= CombatTutorialOneFinished;
        Say(Lessons.Leap);
        if (player is not { } hero)
            return;
        hero.StartRoutine(hero.FightLesson.SetCombatTutorialFlags(Lessons.Leap, 0));
        hero.trajectoryL1EndPoint = Node.Position - new Vector3(behind, 0, 0);
    }

    /// <summary>The last line of a scene may end the mission.</summary>
    public void ShowMainMenu() => LevelManager.Instance?.ReturnToMainMenu();

    /// <summary>The last lesson is over: guard 2 hands over what he carried, the way out.</summary>
    public void DismissPhoneTutorilStepAction()
    {
        EnemyPatrol? carrier = enemyController.enemiesList.Find(static guard => guard.id == 2);
        // Guard 2 died before the mission was resumed: the other one has it.
        if (carrier is null)
            (carrier = this).propertiesComponent.hasRetinaKey = true;
        carrier.enemyBehaviour.CollectRewards();
    }

    public void CheckAndDisplayMidairTutorialStep()
    {
        if (player is { actionFromMidair: true } hero && enemyController.CheckOnlyOneEnemyAliveInLeve2())
            hero.FightLesson.ShowDamageStep();
    }

    /// <summary>A step that belongs to a blow: forwards, or back from the knife. It never leads into a wall or over an edge.</summary>
    public void StartCinematicJump()
    {
        const float onwards = 3, back = -2, time = 0.1f;
        float step = Side * (player is { isEnemyStabbed: true } hero && hero.enemyToBeStabbed == this ? back : onwards);
        Vector3 knee = Node.Position + new Vector3(0, Knee, 0), end = knee + new Vector3(step, 0, 0);
        if (CheckForGroundOrBalconyLayer(knee, end, Layers.Ground) || CheckForGroundOrBalconyLayer(knee, end, Layers.Clinging)
            || end.X < leftPatrolEndPosition.X || end.X > rightPatrolEndPosition.X)
            return;
        GoToPosition(Node.Position with { X = end.X }, null, time);
    }
}
