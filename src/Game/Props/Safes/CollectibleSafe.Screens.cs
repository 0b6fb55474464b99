namespace Velbrand;

// How the player learns what he found.
public sealed partial class CollectibleSafe
{
    private const string NewlyFound = "TL41", OwnedAlready = "TL274";

    /// <summary>Puts the weapon into the player's armoury; returns the matching heading.</summary>
    private static string Unlock(string code) => Player.gameSession?.armoryData.UnlockArmory(code) is null ? OwnedAlready : NewlyFound;

    private void ShowFound(string code, string headingKey)
    {
        showingUnlockedWeapon = true;
        Node? parent = Mission.mainDriver?.Node ?? MainCanvas.MainCanvasInstance?.Node;
        if (World.Resources.Load<Template>("Prefabs/DevPrefabs/Weapon_Unlock")?.Build(parent: parent).Get<WeaponUnlockScreen>() is not { } screen)
            return;
        LocalizationManager texts = LocalizationManager.Instance;
        screen.UpdateWeaponInfo(code, texts.GetText(Weapons.Of(code)!.Name!), texts.GetText(headingKey));
        screen.OnDismissAction += Dismissed;
    }

    private void Dismissed(WeaponUnlockScreen screen, string code)
    {
        screen.OnDismissAction -= Dismissed;
        screen.Node.Destroy();
        if (code == Constants.KNIFE)
        {
            // The blade in the shoe comes with it.
            if (!Player.selectedArmories.Exists(static weapon => weapon.objectCode == Constants.SHOE_KNIFE))
            {
                GiveWeapon(player!, Constants.SHOE_KNIFE);
                return;
            }
            Unlock(Constants.SHOE_KNIFE);
            FlyOut();
            return;
        }
        FlyOut();
        if (Weapons.Of(code)?.Found is { } told)
            Mission.FireTutorialAnalytics(told);
        if (!GameManager.Instance.hardLevelSelected)
            StartDialogue();
    }

    /// <summary>The reward flies from the safe to the edge of the screen. What lay beside a weapon, often a key, follows the weapon's screen.</summary>
    private void FlyOut()
    {
        const float aside = 10.5f;
        if (rewardNames.Count == 0 || treasureSafeAnimation is not { } shown || Mission.mainDriver is not { } driver)
            return;
        treasureSafeAnimation = null;
        shown.Active = true;
        shown.Attach(driver.canvas.Node);
        var place = new Vector3(Node.Position.X + aside, player!.bounds.Max.Y, 0);
        shown.Get<CollectionAnimations>()?.UpdateAnimationObjects(rewardNames, rewards, driver.arCamera?.ToViewport(place) ?? new Vector3(0.5f), false);
        rewardNames = [];
        rewards = [];
    }
}
