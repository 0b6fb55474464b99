/*
 * Handles taps on the guard's icons, which CreateButtons connects to these methods. Each handler
 * first checks that hero and guard are able to begin, mostly through FreeHero, and a refused tap
 * leaves the icon up. Then it hides the icon and hands the blow to the hero or to CloseUp. For
 * stab and kick, stabIndex, set when the icon was offered, decides between a close-up from behind
 * and a direct blow.
 */
namespace Velbrand;

// What a tap on one of a guard's icons starts. The icon is hidden first, so that the player cannot strike twice.
public sealed partial class EnemyPatrol
{
    private bool IsOnTheFly => isDashing || isJumping;

    public void OnStabButtonAction(Node obj)
    {
        if (FreeHero() is not { OnFire: false, inBulletImpact: false } hero || LevelManager.Instance is not { cameraController: { } camera })
            return;
        enemyBehaviour.SetVisibilityStatusForStabButton(false);
        if (stabIndex == StabIndex.FromBehind)
            StartStealthKill(hero, camera);
        else
            StartGroundStab(hero);
    }

    public void OnShootButtonAction(Node obj)
    {
        // Has its own conditions instead of FreeHero, so a shot does not depend on CanStrike.
        if (player is not { isInMeleeAttack: false, isInBoxMovingMode: false, IsInAirVent: false, isEnemyStabbed: false } hero
            || GlassesView.IsOn || IsOnTheFly)
            return;
        enemyBehaviour.SetVisibilityStatusForShootButton(false);
        hero.ShootEnemy(this);
    }

    public void OnClickedPoisonDart(Node obj)
    {
        if (canSeePlayerFromGlass || FreeHero() is not { } hero)
            return;
        enemyBehaviour.SetVisibilityStatusForPoisonDartButton(false);
        // The same call as for the gun: nothing here tells the hero which of the two icons was
        // tapped.
        hero.ShootEnemy(this);
    }

    public void OnClickedKnifeButton(Node obj)
    {
        if (FreeHero() is not { OnFire: false } hero)
            return;
        enemyBehaviour.SetVisibilityStatusForKnifeButton(false);
        enemyBehaviour.DisableTutorialArrow(true);
        StabFrom(hero);
    }

    public void OnClickedShoeKnifeButton(Node obj)
    {
        if (FreeHero() is not { OnFire: false } hero)
            return;
        enemyBehaviour.SetVisibilityStatusForShoeKnifeButton(false);
        StabFrom(hero);
    }

    public void OnClickedHandActionButton(Node obj)
    {
        if (FreeHero() is not { } hero)
            return;
        enemyBehaviour.SetVisibilityStatusForHandActionButton(false);
        hero.StartPunchAttack(this, stabIndex);
        // Cleared only after the punch has received it; the other way round the hero would always
        // get None.
        stabIndex = StabIndex.None;
    }

    public void OnClickedKickActionButton(Node obj)
    {
        if (FreeHero() is not { OnFire: false, inBulletImpact: false } hero)
            return;
        enemyBehaviour.SetVisibilityStatusForKickActionButton(false);
        enemyBehaviour.DisableTutorialArrow(true);
        // From behind, the kick is played as a close-up and needs the camera; any other kick goes
        // straight to the hero.
        if (stabIndex != StabIndex.FromBehind)
            hero.KickEnemy(this, stabIndex, false);
        else if (LevelManager.Instance?.cameraController is { } camera)
            CloseUp.Begin(hero, camera, isKick: true);
    }

    private void StartStealthKill(PlayerControl hero, CameraController camera)
    {
        // The guard is brought out of his bullet impact, his walk and his Startled state before
        // the close-up begins.
        animator.Reset("BulletImpact");
        Arrive();
        End<Startled>();
        CloseUp.Begin(hero, camera, isKick: false);
    }

    private void StartGroundStab(PlayerControl hero)
    {
        animator.On = true;
        // A clinging hero has to climb up first, and that way takes no stabIndex.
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
    /// The last argument is true only for a hero in the cling effect below the guard: guard at 10
    /// and hero at 6 gives true, equal heights give false.
    /// </summary>
    private void StabFrom(PlayerControl hero) =>
        hero.StabEnemyWithKnife(this, hero.InClingEffect && Node.Position.Y > hero.Node.Position.Y);

    /// <summary>The hero, if he and this guard can begin something now.</summary>
    private PlayerControl? FreeHero() => player is { CanStrike: true } hero && !IsOnTheFly && !GlassesView.IsOn ? hero : null;
}
