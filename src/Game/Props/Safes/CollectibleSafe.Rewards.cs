/*
 * Gives the hero each reward that the safe's flags and ammoRewards call for. Health, ammunition,
 * documents, drives, keys and the pistol are also noted in two lists, which FlyOut later shows and
 * empties. Weapons, armour and glasses go through ShowFound, which opens a screen and delays the
 * flying rewards until it is dismissed.
 */
namespace Velbrand;

// What the hero takes out of a safe.
public sealed partial class CollectibleSafe
{
    private static GameSessionHandler Player => GameManager.Instance.gameSessionHandler;

    private void GiveAll(PlayerControl hero)
    {
        if (healthReward > 0)
        {
            hero.AddLife(healthReward);
            Note("Health", healthReward);
        }
        // These four weapons go without the reward sound; a grenade, a rifle or armour does not
        // silence it.
        if (!unlocksGun && !unlocksKnife && !unlocksShoeKnife && !unlocksUmbrellaGun)
            Sound.Play("sfx_chest_reward");
        foreach (CollectibleSafeAmmoReward reward in ammoRewards)
        {
            if (reward.count >= 1)
                GiveAmmo(hero, reward);
        }
        // Runs after the ammunition: a weapon that GiveAmmo has just put into the loadout is found
        // there by GiveWeapon and not filled up again.
        GiveWeapons(hero);
        if (GetDocuments)
        {
            hero.AddDocumentKeys(1);
            Note("Document", 1);
        }
        if (GetFlashDrives)
        {
            hero.AddFlashDrives(1);
            Note("Pendrive", 1);
        }
        if (GetKeys)
        {
            hero.AddKeys(1);
            Note("Key", 1);
        }
        if (unlocksArmor)
        {
            string heading = Unlock(Constants.ARMOR);
            hero.AddArmorToPlayer();
            ShowFound(Constants.ARMOR, heading);
        }
        if (unlocksARGlass)
            GiveGlasses();
    }

    private void GiveAmmo(PlayerControl hero, CollectibleSafeAmmoReward reward)
    {
        string code = reward.objectCode;
        int limit = UseLimit(code);
        if (code == Constants.AR_GLASSES)
            GiveCharges(reward.count, limit);
        else
        {
            List<ArmoryModel> loadout = Player.selectedArmories;
            // A weapon missing from the loadout is added first, with no rounds used, so that the
            // ammunition has an owner.
            if (!loadout.Exists(weapon => weapon.objectCode == code) && GameManager.Instance.owDataHolder.GetArmory(code) is { } missing)
            {
                missing.usedAmmoCount = 0;
                loadout.Add(missing);
                hero.AddWeapon(code);
            }
            // Rounds for a weapon without ammunition go to another one.
            if (limit <= 0)
            {
                // Picks any weapon of the loadout at random, or the last reward's code if the
                // loadout is empty. The limit is then read again, because the new weapon may take
                // no ammunition either; in that case nothing is given.
                code = loadout.Count > 0 ? loadout[World.Random.Next(loadout.Count)].objectCode : ammoRewards[^1].objectCode;
                limit = UseLimit(code);
            }
        }
        if (limit < 1)
            return;
        hero.AddAmmo(reward.count, code);
        Note("Ammo-" + code, reward.count);
    }

    /// <summary>Never removes charges, even if the hero has more than the glasses hold.</summary>
    private static void GiveCharges(int count, int limit)
    {
        // With a limit of 5 and 3 charges left, a reward of 4 passes on 2. With 7 charges the room
        // is -2, which becomes 0.
        if (Mission.mainDriver is { } driver)
            driver.ReduceArHackCount(Math.Max(0, Math.Min(count, limit - driver.GetARAmmoCount())));
    }

    private void GiveWeapons(PlayerControl hero)
    {
        if (unlocksGun)
        {
            GiveWeapon(hero, Constants.GUN);
            Note("Pistol", 1);
        }
        if (unlocksKnife)
        {
            GiveWeapon(hero, Constants.KNIFE);
            Mission.mainDriver?.weaponSelectionScript?.RepopulateWeaponSlide();
        }
        if (unlocksShoeKnife)
            GiveWeapon(hero, Constants.SHOE_KNIFE);
        if (unlocksUmbrellaGun)
            GiveWeapon(hero, Constants.UMBRELLAGUN);
        if (unlocksGrenade)
            GiveWeapon(hero, Constants.GRENADE);
        if (unlocksCufflinkMine)
            GiveWeapon(hero, Constants.CUFFLINK_MINE);
        if (unlocksSleepDart)
            GiveWeapon(hero, Constants.POISON_DART);
        if (unlocksRifle)
            GiveWeapon(hero, Constants.AUTOMATIC_RIFFLE);
    }

    private void GiveWeapon(PlayerControl hero, string code)
    {
        // Must run whether or not the weapon is in the loadout, since its result decides if the
        // screen says new or already owned.
        string heading = Unlock(code);
        if (!Player.selectedArmories.Exists(weapon => weapon.objectCode == code) && Player.gameSession?.armoryData.GetArmory(code) is { } owned)
        {
            // Other weapons start full, with no rounds used; the knife's counts stay as they are.
            if (code != Constants.KNIFE)
                (owned.usedAmmoCount, owned.ammoCount) = (0, UseLimit(code));
            if (code == Constants.UMBRELLAGUN)
                owned.armourHealth = GameManager.Instance.owDataHolder.GetArmoryLevelData(code)?.armourHealth ?? 0;
            Player.selectedArmories.Add(owned);
            hero.AddWeapon(code);
        }
        ShowFound(code, heading);
    }

    private void GiveGlasses()
    {
        if (Mission.mainDriver is { } driver)
        {
            driver.IncreaseArHackLimit();
            driver.SetArButtonInteractable(true);
        }
        // The glasses skip Unlock, so their heading is the one for a new find even if he had them.
        ShowFound(Constants.AR_GLASSES, NewlyFound);
    }

    /// <summary>
    /// Both lists grow together: an amount belongs to the name at the same index.
    /// </summary>
    private void Note(string name, long amount)
    {
        rewardNames.Add(name);
        rewards.Add(amount);
    }

    /// <summary>
    /// Missing level data gives 0, which GiveAmmo treats like a weapon without ammunition.
    /// </summary>
    private static int UseLimit(string code) => GameManager.Instance.owDataHolder.GetArmoryLevelData(code)?.ammoUseLimit ?? 0;
}
