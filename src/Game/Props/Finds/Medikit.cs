/*
 * Gives health to the hero or runner who touches it, or hands the hero the pistol when
 * tutorialGunObject is set. TouchBegan deals with the runner first, then sends the hero to Heal or
 * HandOverPistol. Both hide the node through DestroyMediKit, which also registers it for a revive,
 * where Undo fills and shows it again. The pistol's path goes on to the unlock screen, and the
 * dialogue follows when that screen is dismissed.
 */
namespace Velbrand;

/// <summary>Health to pick up. One of them is the pistol of the first chapter instead.</summary>
public sealed class Medikit : Component, IRecorded
{
    private const string WeaponScreen = "Prefabs/DevPrefabs/Weapon_Unlock";
    private const int PistolDialogue = 7;

    public Node? box;
    /// <summary>What is left in the medikit, and how much the hero gets at once.</summary>
    public int LivesAvailable, rewardLives;
    public int id;
    public bool tutorialGunObject;

    private static GameSessionHandler Player => GameManager.Instance.gameSessionHandler;

    /// <summary>
    /// Without master values this is 0, and then LivesAvailable is 0 too, so the hero's touch
    /// leaves the medikit lying there.
    /// </summary>
    private static int Portion => GameManager.Instance.owDataHolder.masterValues?.medikitHealth ?? 0;

    public override void Created() => Node.Layer = Layers.Trigger;

    public override void FirstFrame() => LivesAvailable = rewardLives = Portion;

    public override void TouchBegan(in Contact contact)
    {
        if (!contact.IsHero() || LevelManager.Instance is not { } mission)
            return;
        if (mission.qvPlayerController is { isDead: false } runner && runner.CanCollectLives())
        {
            runner.AddLife(rewardLives);
            runner.ShowHealthAnimation();
            Node.Active = false;
        }
        // A dead or absent hero gets neither health nor pistol; from here on the runner plays no
        // part.
        if (mission.playerController is not { isDead: false } hero)
            return;
        if (tutorialGunObject)
            HandOverPistol(mission, hero);
        else if (hero.CanCollectLives() && LivesAvailable > 0)
            Heal(mission, hero);
    }

    InteractableType IRecorded.Kind => InteractableType.kMedikit;

    void IRemembered.Undo() => ResetMedikit();

    void IRecorded.Redo(InteractableObject end) => Node.Active = false;

    /// <summary>The medikit is full again, after a checkpoint undid its use.</summary>
    public void ResetMedikit()
    {
        Node.Active = true;
        LivesAvailable = rewardLives = Portion;
    }

    public void ReEnableMedikit() => box?.Active = true;

    private void Heal(LevelManager mission, PlayerControl hero)
    {
        // FirstFrame and ResetMedikit fill it with one portion, so a single use empties it: with a
        // portion of 2, 2 - 2 = 0.
        LivesAvailable -= Portion;
        hero.AddLife(rewardLives);
        hero.ShowHealthAnimation();
        hero.showHealthReceivedPopUp(rewardLives);
        if (hero.effectsManager is { } effects)
            hero.StartRoutine(effects.DisableEffects(1.6f));
        DestroyMediKit(mission);
    }

    private void HandOverPistol(LevelManager mission, PlayerControl hero)
    {
        // Stays true when the session has no armoury; the screen then announces the pistol as new.
        bool isNew = true;
        if (Player.gameSession?.armoryData is { } owned)
        {
            // Has to be read before UnlockArmory: afterwards the pistol would no longer count as
            // locked, and the screen would show TL274 even for a first find.
            isNew = owned.IsArmoryLocked(Constants.GUN);
            owned.UnlockArmory(Constants.GUN);
            Player.selectedArmories ??= [];
            // A pistol that the hero already carries keeps its count of used ammunition and is not
            // added a second time.
            if (!hero.IsWeaponSelected(Constants.GUN) && owned.GetArmory(Constants.GUN) is { } pistol)
            {
                pistol.usedAmmoCount = 0;
                Player.selectedArmories.Add(pistol);
                hero.AddWeapon(Constants.GUN);
            }
        }
        DestroyMediKit(mission);
        // Heal does not do this: only the handing over of the pistol is noted as a change here, on
        // top of the registration for a revive.
        mission.NoteChange(this);
        showWeaponUnlockAnimation(mission, isNew);
    }

    private void DestroyMediKit(LevelManager mission)
    {
        Node.Active = false;
        mission.NoteForRevive(this);
    }

    private void showWeaponUnlockAnimation(LevelManager mission, bool isNew)
    {
        DialogueController.instance?.DisableHUD();
        Node? parent = mission.mainDriver?.Node ?? MainCanvas.MainCanvasInstance?.Node;
        // The main driver's node is the preferred parent, with the main canvas as the fallback. If
        // the template or its screen component is missing, no handler is attached and so no
        // dialogue follows.
        if (World.Resources.Load<Template>(WeaponScreen)?.Build(parent: parent).Get<WeaponUnlockScreen>() is not { } screen)
            return;
        LocalizationManager texts = LocalizationManager.Instance;
        screen.UpdateWeaponInfo(Constants.GUN, texts.GetText("TL10"), texts.GetText(isNew ? "TL41" : "TL274"));
        screen.OnDismissAction += OnWeaponUnlockDismissed;
    }

    private void OnWeaponUnlockDismissed(WeaponUnlockScreen screen, string code)
    {
        // Detached before the dialogue starts, so that a second dismissal of the same screen
        // cannot start it again.
        screen.OnDismissAction -= OnWeaponUnlockDismissed;
        TriggerDialogue();
    }

    /// <summary>The dialogue about the find is shown where it lay.</summary>
    private void TriggerDialogue()
    {
        CameraController? camera = LevelManager.Instance?.cameraController;
        // Aims 5 to the right of and 5 above the find, at depth -30: for a find at (10, 2) that is
        // (15, 7, -30). The end of the dialogue releases the camera again.
        camera?.SetMaxZoomDistance(new Vector3(Node.Place + new Vector2(5, 5), -30), null, 0.5f, checkForMovementEnable: false);
        DialogueController.instance?.DisplayDialogue(PistolDialogue, onDialogueEnd: () => camera?.ResetCameraRoaming(), disableHUD: true);
    }
}
