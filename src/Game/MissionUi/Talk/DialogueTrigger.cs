namespace Velbrand;

/// <summary>A zone of the level in which a dialogue begins, once.</summary>
public sealed class DialogueTrigger : Component, IRecorded
{
    private static readonly (int Chapter, int Dialogue)[] onlyForBeginners = [(1, 1), (1, 2), (1, 4), (1, 5), (1, 24), (1, 35), (2, 10)];

    /// <summary>The dialogue's number in the script of the chapter.</summary>
    public int dialogueIndex;

    // How the dialogue is shown.
    public bool ping, disableHUD, darkenScreen;
    public float delayTime, hudAppearDelay;

    /// <summary>Starts the dialogue even while the hero fights.</summary>
    public bool triggerInCombat;

    /// <summary>Starts the dialogue even while another one runs, which then ends.</summary>
    public bool interruptPrevDialogue;
    public bool stopPlayer;

    // What comes with the dialogue; the first one that is set counts.
    public bool showJumpTutorial, enableTrajectory, forceShoot;
    public Node? jumpHighlight;

    /// <summary>Numbers of the guards that the dialogue is about: once they are dead it is not shown.</summary>
    public int[] aboutGuards = [];

    /// <summary>The dialogue is about this camera: unless it was hacked through the glasses, it is not shown.</summary>
    public CCCameraController? hackedCamera;

    public bool triggered;

    private static LevelManager? Mission => LevelManager.Instance;

    /// <summary>Whoever fell where he was to leap, even in a leap that was too short, has seen too little of the lesson: it waits for him.</summary>
    private bool HasNotLeapt => jumpHighlight is { Active: true } && DialogueController.instance is { showingControls: false };

    /// <summary>The player is told to use this weapon: while it is empty he learns nothing from that. Whoever has none is given one.</summary>
    private string? WeaponToUse => forceShoot ? Constants.GUN : enableTrajectory ? Constants.SHOE_KNIFE : null;

    public override void Created()
    {
        Node.Layer = Layers.Trigger;
        GameManager manager = GameManager.Instance;
        if (manager.hardLevelSelected && onlyForBeginners.Contains((manager.currentChapterIndex, dialogueIndex)))
            Node.Active = false;
    }

    public override void TouchBegan(in Contact contact)
    {
        if ((!triggered || HasNotLeapt) && contact.IsHero() && DialogueController.instance is { } player
            && (interruptPrevDialogue || !player.displaying))
            TriggerDialogue();
    }

    public void TriggerDialogue()
    {
        if (Mission is not { playerController: { } hero } mission || DialogueController.instance is not { } player
            || (hero.IsPlayerInCombatMode && !triggerInCombat))
            return;
        if (IsPointless(mission.enemyController) || (WeaponToUse is { } weapon && hero.GetArmoryInSelectedArmories(weapon) is { ammoCount: 0 }))
            return;
        if (showJumpTutorial)
            Ask(player, dialogueIndex, DisplayJumpTutorial);
        else if (enableTrajectory || !forceShoot)
        {
            Ask(player, dialogueIndex);
            if (enableTrajectory && dialogueIndex == Lessons.ShoeKnife)
                player.DialogueEndAction += ShowDashControls;
        }
        else if (mission.enemyController.CheckForcedShootEnemyAlive())
            Ask(player, hero.weaponType == WeaponType.Gun ? Lessons.Shoot : Lessons.TakePistolToShoot);
        if (stopPlayer)
            hero.Halt();
        mission.NoteChange(this);
        triggered = true;
    }

    InteractableType IRecorded.Kind => InteractableType.kDialogueTrigger;

    void IRemembered.Undo() => ResetTrigger();

    void IRecorded.Redo(InteractableObject end) => triggered = true;

    /// <summary>The hero resumes from a checkpoint before this zone.</summary>
    public void ResetTrigger()
    {
        triggered = false;
        ShowMark(false);
    }

    /// <summary>The hero has the boots now, a mark to jump to, and a hand shows the gesture.</summary>
    public void DisplayJumpTutorial()
    {
        DialogueController.instance?.ShowControlScreen(ControlScreen.jump, jumpHighlight);
        ShowMark(true);
        if (Mission?.playerController is not { } hero)
            return;
        hero.HasJumpBoots = true;
        hero.OnJumpEnd -= EndLeap;
        hero.OnJumpEnd += EndLeap;
    }

    /// <summary>For zones followed by a scene of their own: the whole place is visible.</summary>
    public void SnapCamera() => Mission?.cameraController?.SetMinZoomDistance(-80);

    private void EndLeap()
    {
        if (Mission?.playerController is not { } hero || !IsAcross(hero.Node.Place))
            return;
        hero.OnJumpEnd -= EndLeap;
        ShowMark(false);
    }

    /// <summary>On the mark's side of the hole, and not in it.</summary>
    private bool IsAcross(Vector2 place) => jumpHighlight is not { Place: var mark }
        || (place.Y > mark.Y - 1 && MathF.Abs(place.X - mark.X) < MathF.Abs(place.X - Node.Place.X));

    private void ShowMark(bool isShown)
    {
        if (jumpHighlight is not { } mark)
            return;
        mark.Active = isShown;
        Mission?.cameraController?.goal = isShown ? mark.Place : null;
    }

    /// <summary>The shoe knife has been explained: this shows how the hero reaches the guard with it.</summary>
    public void ShowDashControls()
    {
        if (DialogueController.instance is not { } player)
            return;
        player.DialogueEndAction -= ShowDashControls;
        if (!IsPointless(Mission?.enemyController))
            player.ShowDashHint(toTheLeft: false);
    }

    private bool IsPointless(EnemyController? director) => hackedCamera is { arHacked: false }
        || (aboutGuards.Length > 0 && director?.enemiesList.Exists(guard => !guard.isEnemyDied && aboutGuards.Contains(guard.id)) is not true);

    private void Ask(DialogueController player, int dialogue, DialogueController.Callback? atEnd = null) =>
        player.DisplayDialogue(dialogue, ping, delayTime, atEnd, disableHUD || dialogue == Lessons.Shoot && forceShoot, hudAppearDelay, darkenScreen,
            enableTrajectory: enableTrajectory && !showJumpTutorial);
}
