namespace Velbrand;

// The character's scene: he stops, says his words, and runs, whistles or waits for his end. The ends of his clips drive it.
public sealed partial class NarrativeEnemyBehaviour
{
    public void HandlePause()
    {
        if (isDeathSequenceStarted || player is not { } hero)
            return;
        if (IsScientist)
        {
            UntieScientist();
            return;
        }
        hero.SetVelocityZero();
        Mission?.NoteForRevive(this);
        isDeathSequenceStarted = inIdlePosition = true;
        if (dialogueIndex >= 0)
            DialogueController.instance?.DisplayDialogue(dialogueIndex, ping: true);
        if (IsVillain)
            StepForward(hero);
        else
            SetEnemyAnimationState(AnimationState.Talk);
    }

    public void TalkAnimationFinished()
    {
        switch (CurrentType)
        {
            case ActionType.SpawnDog:
                SetEnemyAnimationState(AnimationState.Whistle);
                break;
            case ActionType.Escape when IsFenwy || IsVillain:
                Leave(IsFenwy ? AnimationState.Walk : AnimationState.Run);
                break;
            case ActionType.Escape when !IsScientist:
                SetEnemyAnimationState(AnimationState.Angry);
                break;
            case ActionType.Death:
                isEnemyPaused = false;
                CheckAndEnablePlayerSelectedWeapon();
                return;
        }
        isEnemyPaused = false;
    }

    public void AngryAnimationFinished()
    {
        if (CurrentType == ActionType.Escape)
            Leave(AnimationState.Run);
        else if (CurrentType == ActionType.SpawnDog)
        {
            SetEnemyAnimationState(AnimationState.Whistle);
            isEnemyPaused = inIdlePosition = true;
        }
    }

    public void PlayWhistleSound() => Sound.Play("sfx_whistle");

    public void WhistleAnimationFinished() => Leave(AnimationState.Run);

    /// <summary>Only a character who is meant to die does.</summary>
    public void Die()
    {
        if (CurrentType != ActionType.Death || isDead)
            return;
        End();
        audioSource?.Stop();
        Cry("sfx_enemy_die3");
        if (IsVillain)
            Mission?.mainDriver?.ShowCutsceneVideo("L10_4", 1.5f, levelEndCutscene: true, 5);
    }

    public void AdjustBloodPoolEffectPosition() => effectsManager?.ShowEffect(EffectType.kBloodPool, true);

    private void Leave(AnimationState how)
    {
        isEnemyPaused = inIdlePosition = false;
        // The hero may have walked past the character meanwhile.
        TargetHeroCharcter();
        Flip();
        SetEnemyAnimationState(how);
    }

    /// <summary>The villain comes to the front, where the hero can reach him.</summary>
    private void StepForward(PlayerControl hero)
    {
        const float time = 0.02f;
        isEnemyPaused = true;
        timeManager.Pause(this);
        hero.PausedByNarratveEnemy = true;
        // The hero may still be in a leap that ends farther away, and cannot come nearer any more.
        scope = float.PositiveInfinity;
        Node.MoveTo(Node.Position with { Z = Depths.Hero }, time).Then(() =>
        {
            animator.On = true;
            SetEnemyAnimationState(AnimationState.Idle);
            isEnemyPaused = false;
            if (Mission?.mainDriver?.weaponSelectionScript is { } bar)
                bar.StartRoutine(bar.UpdateCollectedAmmoWeapon(Constants.GUN));
            CheckAndEnablePlayerSelectedWeapon();
            timeManager.Resume(this);
        });
    }

    /// <summary>A dash may have carried the hero past the villain.</summary>
    private void FaceEachOther()
    {
        if (player is not { deed: OnFoot } hero)
            return;
        IsFacingRight = hero.Node.Place.X > Node.Place.X;
        hero.IsFacingRight = !IsFacingRight;
    }

    private void End()
    {
        player?.UpdatePlayersTurn(false);
        SetVisibilityStatusForShootButton(false);
        SetVisibilityStatusForKnifeButton(false);
        animator.On = true;
        isDead = true;
        boxCollider.On = On = false;
        player?.PausedByNarratveEnemy = false;
        SetEnemyAnimationState(AnimationState.Death);
        Later(0.7f, AdjustBloodPoolEffectPosition);
        Record();
    }

    /// <summary>The character's part is over: a resumed mission does without him.</summary>
    private void Record() => GameManager.Instance.gameSessionHandler.levelSession.AddInterationOfTypeAtPosition(InteractableType.kEnemy, Node, id);

    private static void Say(int dialogue, DialogueController.Callback? then, bool takesScreen = false, bool isDark = false, float delay = 0) =>
        DialogueController.instance?.DisplayDialogue(dialogue, displayDelay: delay, onDialogueEnd: then, disableHUD: takesScreen, darkenScreen: isDark);
}
