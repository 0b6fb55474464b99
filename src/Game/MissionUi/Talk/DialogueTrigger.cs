namespace Velbrand;

/// <summary>A zone of the level in which a dialogue begins, once.</summary>
public sealed class DialogueTrigger : Component
{
    private static readonly (int Chapter, int Dialogue)[] onlyForBeginners = [(1, 1), (1, 2), (1, 4), (1, 5), (1, 24), (1, 35), (2, 10)];

    /// <summary>Its number in the script of the chapter.</summary>
    public int dialogueIndex;

    // How it is shown.
    public bool ping, disableHUD, darkenScreen;
    public float delayTime, hudAppearDelay;

    /// <summary>Also while the hero fights.</summary>
    public bool triggerInCombat;

    /// <summary>Also while another dialogue runs, which it ends.</summary>
    public bool interruptPrevDialogue;
    public bool stopPlayer;

    // What comes with it, the first that is set.
    public bool showJumpTutorial, enableTrajectory, forceShoot;
    public Node? jumpHighlight;

    public bool triggered;

    private static LevelManager? Mission => LevelManager.Instance;

    public override void Created()
    {
        Node.Layer = Layers.Trigger;
        GameManager manager = GameManager.Instance;
        if (manager.hardLevelSelected && onlyForBeginners.Contains((manager.currentChapterIndex, dialogueIndex)))
            Node.Active = false;
    }

    public override void TouchBegan(in Contact contact)
    {
        if (!triggered && contact.Other.Node.Tag == Tags.Player && DialogueController.instance is { } player
            && (interruptPrevDialogue || !player.displaying))
            TriggerDialogue();
    }

    public void TriggerDialogue()
    {
        if (Mission is not { playerController: { } hero } mission || DialogueController.instance is not { } player
            || (hero.IsPlayerInCombatMode && !triggerInCombat))
            return;
        if (showJumpTutorial)
            Ask(player, dialogueIndex, DisplayJumpTutorial);
        else if (enableTrajectory || !forceShoot)
            Ask(player, dialogueIndex);
        else if (mission.enemyController.CheckForcedShootEnemyAlive())
            Ask(player, hero.weaponType == WeaponType.Gun ? 25 : 24);
        if (stopPlayer)
            hero.SetVelocityZero();
        mission.NoteChange(Node, InteractableType.kDialogueTrigger);
        triggered = true;
    }

    /// <summary>The hero goes on from a checkpoint before it.</summary>
    public void ResetTrigger()
    {
        triggered = false;
        jumpHighlight?.Active = false;
    }

    /// <summary>He has the boots now, and a mark to jump to.</summary>
    public void DisplayJumpTutorial()
    {
        Mission?.playerController?.HasJumpBoots = true;
        jumpHighlight?.Active = true;
    }

    private void Ask(DialogueController player, int dialogue, DialogueController.Callback? atEnd = null) =>
        player.DisplayDialogue(dialogue, ping, delayTime, atEnd, disableHUD || dialogue == 25 && forceShoot, hudAppearDelay, darkenScreen,
            enableTrajectory: enableTrajectory);
}
