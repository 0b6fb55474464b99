/*
 * Switches the hero into and out of a fight through one property, whose setter runs BeginFight or
 * EndFight only when the value changes. Both cross over between music[0] and music[2], tell the
 * weapon slide and raise an event for listeners. The turn begins first on the way in, but ends
 * only after a hovering hero has been sent on his flight.
 */
namespace Velbrand;

// A fight with the hero begins, or is over.
public sealed partial class PlayerControl
{
    private const string FightMusic = "music_combat";

    public bool IsPlayerInCombatMode
    {
        get => inCombatMode;
        set
        {
            // Once true, this stays true here: a later false leaves it as it is.
            isPlayerDetectedAtleaseOnce |= value;
            if (value && !inCombatMode)
                Mission?.mainDriver?.ShowPlayerDetectedText();
            if (inCombatMode == value)
                return;
            // Set before the branches, so listeners to either event already read the new state.
            inCombatMode = value;
            if (value)
                BeginFight();
            else
                EndFight();
        }
    }

    public void disableCombatMode() => IsPlayerInCombatMode = false;

    private void BeginFight()
    {
        Turn?.Begin();
        List<SoundSource> music = AudioSources.Instance.music;
        SoundManager.Instance.PlayMusic(FightMusic, 2);
        // The position is read before music[0] pauses; EndFight resumes that source rather than
        // starting it anew.
        Sound.KeepBeat(music[2], music[0].Position);
        music[0].Pause();
        music[1].Stop();
        Mission?.mainDriver?.weaponSelectionScript?.OpenSlideForCombat(true);
        OnEnterCombatMode?.Invoke();
        SetVelocityZero();
        Mission?.JoyStickController?.TouchEnded();
        if (!IsSneakWalking)
            return;
        // Noted before the sneak walk and the ambush end, because the last test needs the pose
        // from before.
        bool wasAboutToStab = inStealthAttackPose;
        StopSneakWalk();
        // A guard who is raising his gun would begin anew if the world went on before his aim is steady.
        if (Ambush.IsOn && Mission is { enemyController: var guards } && guards.IsAnyEnemyTargetingPlayer())
            guards.Turn.WaitForHero();
        Ambush.End();
        if (!wasAboutToStab)
            return;
        BeIdle();
        IsSneakWalking = false;
    }

    private void EndFight()
    {
        List<SoundSource> music = AudioSources.Instance.music;
        Sound.KeepBeat(music[0], music[2].Position);
        music[2].Stop();
        music[0].Resume();
        isPlayerTargeted = false;
        pauseCamPosition = null;
        if (Mission is { } mission)
        {
            mission.mainDriver?.weaponSelectionScript?.OpenSlideForCombat(false);
            mission.mainDriver?.DisableRedAlertAndDetectedText();
            mission.enemyController.canPlayTargetSound = true;
            // Only a hero about to throw passes on his selected weapon; otherwise it is null.
            if (Hold is Hovering pause && !isShooting && !isInMeleeAttack)
                pause.FlyOn(deed is Throwing ? Weapons.InHand(selectedWeapon) : null, mission.enemyController.IsAnyEnemyTargetingPlayer());
            mission.enemyController.Turn.End();
        }
        DisablePlayerTurnIndicator();
        Lessons.FightIsOver();
        OnExitCombatMode?.Invoke();
        Mission?.cameraController?.ForgetCombatants();
    }
}
