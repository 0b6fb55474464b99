/*
 * Decides which of two icons, gun or knife, the player is offered against this character, and what
 * a tap on each does. CheckAndEnablePlayerSelectedWeapon picks by distance: far away it goes
 * through OfferShot, which has the last words spoken before the first gun icon; close by it shows
 * the knife and starts the scene with HandlePause. CreateIcons has to run first, since it attaches
 * the tap handlers.
 */
namespace Velbrand;

// The hero may shoot the character from afar, or use the knife when he stands in front of him.
public sealed partial class NarrativeEnemyBehaviour
{
    private const int LastWords = 4;

    /// <summary>
    /// Set as the words begin, so that later offers show the gun icon at once instead of repeating
    /// them.
    /// </summary>
    private bool hasSaidLastWords;

    Clickable? ITappable.Icon => shootButton;

    public Clickable CreateWeaponButton(Clickable button, ClickableType type, string weaponSpriteName) => ActionIcons.Create(button, type, weaponSpriteName);

    /// <summary>
    /// Out of reach but closer than scope, the gun is offered; within reach on the same floor, the
    /// knife. If the hero is near but busy or at another height, both icons stay as they are.
    /// </summary>
    public void CheckAndEnablePlayerSelectedWeapon()
    {
        if (player is not { } hero)
            return;
        if (isDead || !isPlayerVisible || !hero.IsActive)
        {
            SetVisibilityStatusForShootButton(false);
            SetVisibilityStatusForKnifeButton(false);
            return;
        }
        float distance = Vector2.Distance(hero.Node.Place, Node.Place);
        bool isFree = hero is { InClingEffect: false, IsPlayerFallDown: false, isShooting: false, isEnemyStabbed: false };
        if (distance > hero.MeleeAttackRange)
        {
            SetVisibilityStatusForKnifeButton(false);
            if (isFree && hero is { IsInLadder: false, IsInRopeWalk: false, IsPlayerHidden: false } && distance < scope)
                OfferShot();
        }
        else if (isFree && MathF.Abs(hero.Node.Position.Y - Node.Position.Y) < SameFloor)
        {
            SetVisibilityStatusForShootButton(false);
            SetVisibilityStatusForKnifeButton(true);
            HandlePause();
        }
    }

    /// <summary>The character has said his last words.</summary>
    public void EnableShootIcon()
    {
        // Undoes the pause and the hidden HUD that OfferShot began.
        isEnemyPaused = false;
        DialogueController.instance?.EnableHUD();
        SetVisibilityStatusForShootButton(true);
    }

    public void SetVisibilityStatusForShootButton(bool status) => CheckAndSetButtonStatus(shootButton, status);

    public void SetVisibilityStatusForKnifeButton(bool status) => CheckAndSetButtonStatus(knifeButton, status);

    public void CheckAndSetButtonStatus(Clickable? button, bool status)
    {
        // Returning when nothing changes makes repeated calls harmless and fires the closing clip
        // only on a real change.
        if (button is null || button.Node.Parent is not { } root || root.Active == status)
            return;
        if (!status)
            button.Node.Get<Animator>()?.Fire("CloseAnim");
        root.Active = button.Node.Active = status;
    }

    public void OnShootButtonAction(Node obj)
    {
        if (player is not { isInMeleeAttack: false, isEnemyStabbed: false } hero || GlassesView.IsOn)
            return;
        SetVisibilityStatusForShootButton(false);
        // For a scientist the tap only closes the icon.
        if (IsScientist)
            return;
        hero.EquipGunForMordecastDeahtSeq(Constants.GUN);
        hero.ShootNarrativeEnemy(this);
    }

    public void OnClickedKnifeButton(Node obj)
    {
        if (player is not { CanStrike: true } hero || GlassesView.IsOn)
            return;
        SetVisibilityStatusForKnifeButton(false);
        // Measured again at the tap, and only horizontally, because the hero may have moved since
        // the icon appeared.
        if (MathF.Abs(hero.Node.Position.X - Node.Position.X) < hero.MeleeAttackRange)
            hero.StabNarrativeEnemyWithKnife(this);
    }

    public void ShowNearAttackWeapons()
    {
        SetVisibilityStatusForKnifeButton(true);
        HandlePause();
    }

    private void CreateIcons()
    {
        if (shootButton is { } shoot)
        {
            // A scientist keeps the button he already has; the handler is attached either way.
            if (!IsScientist)
                shootButton = CreateWeaponButton(shoot, ClickableType.kActionEnemyShoot, "SP_gun");
            shootButton.OnClick += OnShootButtonAction;
        }
        if (knifeButton is { } knife)
        {
            knifeButton = CreateWeaponButton(knife, ClickableType.kActionEnemyKnife, "SP_knife");
            knifeButton.OnClick += OnClickedKnifeButton;
        }
    }

    private void OfferShot()
    {
        if (hasSaidLastWords)
        {
            SetVisibilityStatusForShootButton(true);
            return;
        }
        hasSaidLastWords = isEnemyPaused = true;
        DialogueController.instance?.DisableHUD();
        Say(LastWords, EnableShootIcon);
    }
}
