/*
 * Plays missions to check what safes, lockers and finds give the hero, and what is kept, saved or
 * taken back when he fails and tries again. The constructor starts Level1; tests for another level
 * call Play again before they look anything up. Most of them skip the walk and the opening by
 * calling HandleCallback on a safe found by name, which grants its contents at once. Tests of a
 * retry first record a checkpoint or snapshot, then change the state, and compare after the hero
 * is created anew.
 */
namespace Velbrand.Tests;

public sealed class SafeTests : IDisposable
{
    private readonly MissionStage stage = new();

    public SafeTests() => stage.Play("Level1", 1);

    public void Dispose() => stage.Dispose();

    [Fact]
    public void What_he_finds_is_noted_once_though_he_walks_over_it_twice()
    {
        BoxCollider zone = FieldStage.Box(FieldStage.Site, new Vector2(4), Layers.Trigger);
        zone.Trigger = true;
        CollectibleObject found = zone.Node.Add<CollectibleObject>();
        found.collectibleType = CollectibleType.C7;
        PictureRenderer look = new Node("look", zone.Node).Add<PictureRenderer>();
        // Two passes over the find: the second one happens before it is gone from the world, so it
        // could be noted again.
        for (int i = 0; i < 2; i++)
        {
            stage.Walk(FieldStage.Site);
            stage.Walk(FieldStage.Site + new Vector2(40, 0));
            // Its picture has to vanish at the first touch, although the object itself lives on
            // for a while.
            Assert.False(look.On);
        }
        // Leaving the mission now would not cost him the find.
        Assert.Equal((false, "C7"), (found.Gone, Assert.Single(stage.Player.gameSession!.allCollections).collectibleCode));
        // Only after this delay is the object gone and the find entered in the catalogue in
        // memory.
        stage.Wait(1.5f);
        Assert.Equal((true, "C7"), (found.Gone, GameManager.Instance.owDataHolder.GetLevel(stage.Player.currentLevel)!.collectiblesCollected));
        Assert.True(stage.World.FindFirst<QuestPopUp>() is { find: { Node.IsShown: true, Sprite: not null } });

        // The mission must not stand still while the whole catalogue is written.
        Assert.Empty(OWDataHolder.LoadSavedData().episodes);
        // Going back to the menu is what leads to the catalogue being written, so the saved data
        // is read again only after that.
        stage.Mission.ReturnToMainMenu();
        stage.Wait(5);
        // Loads from storage instead of asking the manager, whose copy in memory held the find
        // already.
        Assert.Equal("C7", OWDataHolder.LoadSavedData().GetLevel("L1")!.collectiblesCollected);
    }

    [Fact]
    public void A_safe_opens_once_and_shuts_again_when_the_hero_lives_again()
    {
        stage.Mission.HasActiveCheckPoint = true;
        CollectibleSafe safe = Find("safe3");
        Animator model = safe.animatableObject!.Get<Animator>()!;
        safe.HandleCallback();
        // The second call must do nothing: the safe appears a single time among the session's
        // interactables.
        safe.HandleCallback();
        stage.Wait(0.1f);
        Assert.Equal((true, "Open"), (safe.isHacked, model.State));
        Assert.False(safe.eventSource!.Node.Active);
        Assert.Single(stage.Player.levelSession.interactables, static one => one.type == InteractableType.kCollectibleSafe);

        // Puts back the objects without a new hero, so the safe has to reset its flag, its model
        // and its event source by itself.
        stage.Mission.ReviveObjectsAfterCheckpoint();
        stage.Wait(0.1f);
        Assert.Equal((false, "Closed"), (safe.isHacked, model.State));
        Assert.True(safe.eventSource.Node.Active);
    }

    [Fact]
    public void The_hero_walks_up_to_it_and_takes_what_it_holds()
    {
        CollectibleSafe safe = Find("safe3");
        PlayerControl hero = stage.Mission.playerController!;
        // With a single life left, the health from the safe shows up in full in the last check, as
        // 1 plus the reward.
        hero.lifes = 1;
        stage.Walk(new Vector2(60, 40));
        safe.HandleButtonClick(safe.eventSource!.Node);
        // From the tap until the safe is open he must not take other orders.
        Assert.False(hero.IsPlayerAccessible);
        stage.Wait(1);
        // After 1 second he has walked from 60 to 66 and stands before the safe, which is still
        // shut. The opening itself takes the next 2.2 seconds.
        Assert.Equal((66, false), (MathF.Round(stage.Hero.Place.X), safe.isHacked));

        stage.Wait(2.2f);
        Assert.Equal((true, true, false), (safe.isHacked, hero.IsPlayerAccessible, hero.playerCollectingSafe));
        Assert.Equal(1 + safe.healthReward, hero.lifes);
    }

    [Theory]
    [InlineData(-6)]
    [InlineData(4)]
    public void He_faces_the_wheel_of_a_locker_wherever_he_comes_from(float from)
    {
        // Plays another level in place of the one from the constructor, so the hero and the locker
        // are looked up only afterwards.
        stage.Play("Level3", 3);
        CollectibleSafe locker = stage.World.FindAll<CollectibleSafe>().Find(static safe => safe.isSideWheelLocker)!;
        PlayerControl hero = stage.Mission.playerController!;
        stage.Walk(locker.animatableObject!.Place + new Vector2(from, 0));
        // Turns him towards the locker: right from -6, left from 4. He must end up facing right in
        // both cases, so the second row needs a turn.
        hero.IsFacingRight = from < 0;
        locker.HandleButtonClick(locker.Node);
        stage.Wait(1.2f);
        Assert.Equal(("Hacking", true), (hero.Animator.State, hero.IsFacingRight));
    }

    /// <summary>The base may blow up at that moment.</summary>
    [Fact]
    public void A_safe_that_he_has_only_begun_to_open_is_not_outlined_after_a_retry()
    {
        CollectibleSafe safe = stage.World.FindFirst<CollectibleSafe>()!;
        stage.SendGuardsAway();
        stage.ReleaseHero();
        // The checkpoint is taken before he touches the safe, so after the retry it has to count
        // as untouched.
        stage.Mission.SaveCheckpoint(stage.Hero.Place);
        stage.Walk(safe.eventSource!.Node.Place);
        Assert.True(safe.Highlighted);
        safe.HandleButtonClick(safe.Node);
        // Long enough to begin and far too short to finish, as opening a safe takes seconds.
        stage.Wait(0.1f);
        stage.Mission.CreateNewPlayerFromCheckPoint();
        stage.Wait(0.2f);
        Assert.Equal((false, false), (safe.isHacked, safe.Highlighted));
    }

    [Fact]
    public void The_knife_brings_the_shoe_knife_along()
    {
        // Empties what the mission gave him, so the list at the end contains only what this safe
        // brought.
        stage.Player.selectedArmories.Clear();
        Find("safe1").HandleCallback();
        Assert.Equal(Constants.KNIFE, Dismiss());
        // The second screen shows up only after the first is gone; Dismiss would fail on two at
        // once.
        Assert.Equal(Constants.SHOE_KNIFE, Dismiss());
        Assert.Empty(stage.World.FindAll<WeaponUnlockScreen>());
        Assert.Equal([Constants.KNIFE, Constants.SHOE_KNIFE], stage.Player.selectedArmories.Select(static weapon => weapon.objectCode));
    }

    /// <summary>The card for a door lies under the knife, and nothing else tells him that he has it.</summary>
    [Fact]
    public void The_key_beside_a_weapon_is_shown_among_what_he_carries()
    {
        Find("safe1").HandleCallback();
        // Knife and shoe knife each have their own screen, and both must be tapped away before the
        // key gets its turn.
        Dismiss();
        Dismiss();
        stage.Wait(3);
        Assert.True(stage.Mission.mainDriver!.missionBottomHUD.keyPanel.Active);
    }

    /// <summary>The safe with the mines themselves is elsewhere in the house, and may be opened later or never.</summary>
    [Fact]
    public void Ammunition_for_a_weapon_that_he_does_not_carry_brings_the_weapon()
    {
        stage.Play("Level6", 6);
        Find("safe4").HandleCallback();
        Assert.Contains(stage.Player.selectedArmories, static weapon => weapon.objectCode == Constants.CUFFLINK_MINE);
        // Carrying it is not enough: he must also be able to take it in hand.
        stage.Mission.mainDriver!.weaponSelectionScript!.EquipWeapon(Constants.CUFFLINK_MINE);
        Assert.Equal(Constants.CUFFLINK_MINE, stage.Mission.playerController!.selectedWeapon);
    }

    [Fact]
    public void What_he_found_does_not_lie_over_his_defeat()
    {
        Find("safe1").HandleCallback();
        stage.Mission.LevelFailed();
        // The screen must be gone almost at once, without a tap.
        stage.Wait(0.04f);
        Assert.Empty(stage.World.FindAll<WeaponUnlockScreen>());
    }

    /// <summary>He dies while he reads what the weapon can do: the key under it has not been shown yet.</summary>
    [Fact]
    public void After_a_retry_he_is_shown_what_the_safe_holds_once()
    {
        stage.Mission.SaveCheckpoint(stage.Hero.Place);
        CollectibleSafe safe = Find("safe1");
        safe.HandleCallback();
        // The mission is lost while the first screen is still open, so the key was waiting behind
        // it at that moment.
        stage.Mission.LevelFailed();
        stage.Wait(5);
        stage.Mission.CreateNewPlayerFromCheckPoint();
        safe.HandleCallback();
        // The second opening must list the key one time, not a second time on top of what the
        // first opening left waiting.
        Assert.Equal(["Key"], safe.rewardNames);
    }

    [Theory]
    [InlineData(3, 1, 3)]
    [InlineData(0, 2, 2)]
    [InlineData(1, 1, 2)]
    public void Charges_for_the_glasses_never_become_fewer(int left, int given, int expected)
    {
        // The charges he has are the limit less the hacks already made, so a row with 1 left sets
        // the count to 2. The rows fit max(left, min(left + given, 2)), with 2 from the armoury
        // data: 3 stay 3, 0 and 2 give 2, 1 and 1 give 2.
        const int limit = 3;
        stage.Manager.owDataHolder.GetArmory(Constants.AR_GLASSES)!.armoryLevelData = [new ArmoryLevelData { ammoUseLimit = 2 }];
        MainDriver driver = stage.Mission.mainDriver!;
        (driver.ArModeHackLimit, driver.ArModeHackCount) = (limit, limit - left);
        CollectibleSafe safe = Find("safe3");
        safe.ammoRewards = [new CollectibleSafeAmmoReward { objectCode = Constants.AR_GLASSES, count = given }];
        safe.HandleCallback();
        Assert.Equal(expected, driver.GetARAmmoCount());
    }

    /// <summary>The safe holds it again. Meanwhile it has paid for a hack, or not.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_retry_takes_back_the_charge_that_he_found(bool isUsed)
    {
        stage.Play("Level3", 3);
        stage.SendGuardsAway();
        MainDriver driver = stage.Mission.mainDriver!;
        driver.SetARAmmoCount(1);
        // Taken with 1 charge and the safe still shut; this is the state that the retry must bring
        // back.
        stage.Mission.TakeSnapshot();
        Find("safe3").HandleCallback();
        Assert.Equal(2, driver.GetARAmmoCount());
        CCCameraController camera = stage.World.FindFirst<CCCameraController>()!;
        if (isUsed)
        {
            // The hack costs the found charge, leaving 1. Merely subtracting the find at the retry
            // would then give 0, while it would give 1 in the unused case; only restoring the
            // recorded count suits both.
            camera.PerformArHack();
            stage.Wait(camera.GetHackTime() + 0.5f);
        }
        stage.Mission.CreateNewPlayerFromCheckPoint();
        Assert.Equal(1, driver.GetARAmmoCount());
    }

    /// <summary>First he opens the safe and then hacks the camera, the next time the other way round.</summary>
    [Fact]
    public void However_often_he_tries_again_he_has_the_charges_of_the_checkpoint()
    {
        stage.Play("Level3", 3);
        stage.SendGuardsAway();
        MainDriver driver = stage.Mission.mainDriver!;
        CCCameraController camera = stage.World.FindFirst<CCCameraController>()!;
        stage.Mission.TakeSnapshot();
        // Three rounds on one snapshot, in changing order, so that an error that adds up from one
        // retry to the next comes to light.
        foreach (bool isSafeFirst in (bool[])[true, false, true])
        {
            if (isSafeFirst)
                Find("safe3").HandleCallback();
            camera.PerformArHack();
            stage.Wait(camera.GetHackTime() + 0.5f);
            if (!isSafeFirst)
                Find("safe3").HandleCallback();
            stage.Mission.CreateNewPlayerFromCheckPoint();
            Assert.Equal(2, driver.GetARAmmoCount());
        }
    }

    /// <summary>
    /// Names are looked up in the level being played, and First throws if none matches.
    /// </summary>
    private CollectibleSafe Find(string name) => stage.World.FindAll<CollectibleSafe>().First(safe => safe.Node.Name == name);

    /// <summary>Taps the screen away; returns what it showed.</summary>
    private string Dismiss()
    {
        WeaponUnlockScreen screen = Assert.Single(stage.World.FindAll<WeaponUnlockScreen>());
        // Nothing covers the screen, not even a dialogue.
        Assert.Equal(MainCanvas.MainCanvasInstance!.Node.Children[^1], screen.Node);
        // One tap need not close the screen, so taps and short waits alternate until it is gone.
        while (!screen.Gone)
        {
            screen.Dismiss();
            stage.Wait(0.04f);
        }
        return screen.codeReceived;
    }
}
