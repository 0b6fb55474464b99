/*
 * Chooses the close-range icon that a guard shows and starts the blow when the stab icon is
 * tapped. EnableStabButton checks hero and guard, keeps the kind of stab in stabIndex, then goes
 * to ShowNearAttackWeapons or OfferStab. A tap reaches OnStabButtonAction, which reads stabIndex
 * to pick StartStealthKill or StartGroundStab, so the index has to last from offer to tap. Icons
 * are shown and hidden through enemyBehaviour, which holds a single offered icon.
 */
namespace Velbrand;

// What the hero can do to a guard at close range: the icons, and how a stealth kill begins.
public sealed partial class EnemyPatrol
{
    private const float StabRange = 16;

    /// <param name="index">A value of <see cref="StabIndex"/>.</param>
    public void EnableStabButton(int index)
    {
        if (player is not { IsPlayerHidden: false, IsActive: true, IsInRopeWalk: false, playerPunchedEnemy: false, IsInLadder: false } hero
            || !isPlayerVisible || vantrelJumpingAway || canFallFromBalcony || isEnemyDied || isCollapsed)
            return;
        // A guard on the floor is measured in space, a clinging hero in the plane. Exactly 16
        // still passes, 16.1 does not. A stab from behind by a hero who is not clinging is not
        // measured here.
        if (index == StabIndex.OnFloor && (hero.Raft is not null || Vector3.Distance(hero.Node.Position, Node.Position) > StabRange)
            || hero.isClinging && Vector2.Distance(hero.Node.Place, Node.Place) > StabRange)
            return;
        if (index == StabIndex.OnFloor && enemyFallDown && timeManager.IsPaused)
            Freeze();
        // Set before the branch below, because OfferStab reads it to decide on the stealth pose.
        stabIndex = index;
        bool isAtEdge = enemyBehaviour.CheckForBalconyEndForKinfeAttack(true);
        if (hero.CanShowHandAction(Constants.KNIFE))
            ShowNearAttackWeapons(false);
        else
            OfferStab(hero, isAtEdge);
        hero.DisbaleGameIconsInMeleeAttack();
        // Last, since it places whichever icon is offered by now.
        enemyBehaviour.CheckAndAdjustWeaponIconPosition();
    }

    /// <summary>Fists, knives, or sometimes a kick over the edge.</summary>
    public void ShowNearAttackWeapons(bool enemyAbovePlayer)
    {
        enemyBehaviour.CheckAndAdjustWeaponIconPosition();
        // An icon that is already up ends the call before the roll, so repeated calls neither swap
        // fist for kick nor reset stabIndex.
        if (player is not { } hero || IsOffered(kickActionButton) || IsOffered(handActionButton)
            || hero.weaponType == WeaponType.ShoeKnife && IsOffered(shoeKnifeButton)
            || hero.weaponType == WeaponType.Knife && IsOffered(knifeButton))
            return;
        // The upper bound is excluded: of the rolls 2 to 7, the three from 5 up allow a kick, half
        // of them.
        bool mayKick = World.Current.Random.Next(2, 8) >= 5;
        stabIndex = StabIndex.None;
        bool isAtEdge = enemyBehaviour.CheckForBalconyEndForKinfeAttack(false);
        if (isAtEdge && mayKick && kickActionButton is not null && !enemyFallDown && !enemyAbovePlayer
            && hero is { isPaused: false, IsPlayerHidden: false, isClinging: false } && hero.weaponType != WeaponType.ShoeKnife)
        {
            timeManager.Pause();
            enemyBehaviour.SetVisibilityStatusForKickActionButton(true);
            // The kick icon is the offered one by now, so it stays; another icon would be taken
            // back.
            enemyBehaviour.DisableStatusForButtons(kickActionButton);
        }
        else if (hero.CanShowHandAction(Constants.KNIFE))
        {
            // Returns without an icon: the knives below are not tried for a hero who can use his
            // hands.
            if (hero.isPaused || enemyAbovePlayer || hero.IsPlayerHidden)
                return;
            EnableOrDisableHandActionButton(true);
            if (hero.IsSneakWalking)
                timeManager.Pause();
        }
        else if (!isPaused && hero.weaponType == WeaponType.ShoeKnife)
            EnableOrDisableShoeKnifeButton(true);
        else if (!isPaused)
            EnableOrDisableKnifeButton(true);
    }

    public void OnStabButtonAction(Node obj)
    {
        if (FreeHero() is not { OnFire: false, inBulletImpact: false } hero || LevelManager.Instance is not { cameraController: { } camera })
            return;
        // Hides the icon but leaves stabIndex alone, unlike DisableStabButton, so the next line
        // can still read it.
        enemyBehaviour.SetVisibilityStatusForStabButton(false);
        if (stabIndex == StabIndex.FromBehind)
            StartStealthKill(hero, camera);
        else
            StartGroundStab(hero);
    }

    public void DisableStabButton()
    {
        // Asked before the icon is hidden, as it would be false afterwards. Without a visible stab
        // icon the index stays as it is.
        if (IsOffered(stabButton))
            stabIndex = StabIndex.None;
        enemyBehaviour.SetVisibilityStatusForStabButton(false);
    }

    public void DisableStealthKillStabButton()
    {
        if (stabIndex != StabIndex.FromBehind)
            return;
        // Cleared here because DisableStabButton does so only while the stab icon shows, and at an
        // edge the kick icon may show instead.
        stabIndex = StabIndex.None;
        DisableStabButton();
        enemyBehaviour.SetVisibilityStatusForKickActionButton(false);
    }

    /// <summary>The hero turns away from the guard's back.</summary>
    public void ForgetQuietKill()
    {
        DisableStealthKillStabButton();
        EnableOrDisableHandActionButton(false);
    }

    /// <summary>
    /// A boss gets the same trigger with damage 0, whatever was passed.
    /// </summary>
    public void EnemyStabbed(string triggerName, int damage) => enemyBehaviour.EnemyStabbed(triggerName, IsBoss ? 0 : damage);

    public void EnemyMeleePunchedByPlayer(int damage) => enemyBehaviour.EnemyMeleePunchedByPlayer(damage);

    private void OfferStab(PlayerControl hero, bool isAtEdge)
    {
        stabButton?.UpdateActivatedSprite(false);
        timeManager.Pause();
        // Has to come before the stab icon is shown below: from then on IsOffered is true and the
        // pose is skipped.
        if (stabIndex == StabIndex.FromBehind && !IsOffered(stabButton) && !hero.isShooting)
        {
            LevelManager.Instance?.cameraController?.stealthAttackEnemy = this;
            hero.TriggerStealthAttackPose(IsFacingRight);
        }
        // At an edge the kick takes the place of the stab, unless the guard has fallen, has no
        // kick icon or the hero has selected the knife.
        if (isAtEdge && kickActionButton is not null && !enemyFallDown && hero.selectedWeapon != Constants.KNIFE)
        {
            if (!IsOffered(kickActionButton))
            {
                enemyBehaviour.SetVisibilityStatusForKickActionButton(true);
                enemyBehaviour.DisableStatusForButtons(kickActionButton);
            }
        }
        else if (!IsOffered(stabButton))
        {
            enemyBehaviour.SetVisibilityStatusForStabButton(true);
            enemyBehaviour.DisableStatusForButtons(stabButton);
        }
        modeIndicator?.HideProgressBar(true);
    }

    private void StartStealthKill(PlayerControl hero, CameraController camera)
    {
        animator.Reset("BulletImpact");
        Arrive();
        End<Startled>();
        CloseUp.Begin(hero, camera, isKick: false);
    }

    private void StartGroundStab(PlayerControl hero)
    {
        animator.On = true;
        if (hero.isClinging)
            hero.ClimbUpAndStab(this);
        else
            hero.StabEnemy(this, stabIndex);
        if (Lessons.IsFirstOpponent(this))
        {
            TutorialTrigger?.Active = false;
            DialogueController.instance?.DismissDialogue(false);
            hero.RemoveCurveLine();
        }
        enemyBehaviour.DisableTutorialArrow(true);
    }

    /// <summary>
    /// A missing icon counts as not offered.
    /// </summary>
    private static bool IsOffered(Clickable? icon) => icon is { Node.IsShown: true };
}
