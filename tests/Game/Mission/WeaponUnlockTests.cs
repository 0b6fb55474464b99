/*
 * Tests the screen that presents a newly found weapon: how many taps it takes to leave it, and
 * what the hero and the back key do while it is open. Each test builds the screen from its
 * template and fills it with UpdateWeaponInfo. The first needs just the level code and the
 * difficulty, set before the screen is built, while the other two run a mission beneath it.
 */
namespace Velbrand.Tests;

public sealed class WeaponUnlockTests : IDisposable
{
    private readonly MissionStage stage = new();

    public void Dispose() => stage.Dispose();

    [Theory]
    [InlineData(Constants.GUN, "L1", false, 2)]
    [InlineData(Constants.GRENADE, "L9", false, 1)]
    [InlineData(Constants.GRENADE, "L5", false, 2)]
    [InlineData(Constants.GRENADE, "L5", true, 1)]
    [InlineData(Constants.ARMOR, "L5", false, 1)]
    public void Taps_lead_through_what_is_new(string code, string level, bool isHard, int taps)
    {
        (stage.Manager.currentLevelCode, stage.Manager.hardLevelSelected) = (level, isHard);
        // The rows show what decides between one tap and two: the gun in L1 and the grenade in L5
        // have a tutorial view to pass, which the hard level, L9 and the armor go without.
        WeaponUnlockScreen screen = stage.World.Resources.Load<Template>("Prefabs/DevPrefabs/Weapon_Unlock")!.Build().Get<WeaponUnlockScreen>()!;
        List<string> told = [];
        screen.OnDismissAction += (_, found) => told.Add(found);
        screen.UpdateWeaponInfo(code, "name", "new");
        for (int i = 0; i < taps; i++)
        {
            // The first tap was still meant for the safe.
            foreach (float pause in (float[])[0.2f, 0.4f])
            {
                // Each view ignores a tap 0.2 s after it came up and takes the one at 0.6 s. With
                // two views the clicks fall at 0.2, 0.6, 0.8 and 1.2 s, and the last one alone
                // dismisses the screen.
                Assert.Empty(told);
                stage.Wait(pause);
                Button top = (screen.WeponTutorialView.IsShown ? screen.WeponTutorialView : screen.Node).Get<Button>()!;
                top.Clicked.Raise();
            }
        }
        stage.Wait(0.04f);
        Assert.Equal([code], told);
        Assert.True(screen.Gone);
    }
    /// <summary>The safe was opened with one hand while the other was still on the stick.</summary>
    [Fact]
    public void The_hero_does_not_walk_on_behind_the_screen()
    {
        stage.Play("Level3", 3);
        stage.ReleaseHero();
        PlayerControl hero = stage.Mission.playerController!;
        var thumb = new Vector2(400, 400);
        stage.World.Touches.Down(1, thumb);
        stage.Wait(0.3f);
        // The thumb moves 90 to the right and is not lifted again, so the stick is still held when
        // the screen opens.
        stage.World.Touches.Move(1, thumb + new Vector2(90, 0));
        stage.Wait(0.2f);
        Assert.True(hero.velocity.X > 0);

        stage.World.Resources.Load<Template>("Prefabs/DevPrefabs/Weapon_Unlock")!.Build().Get<WeaponUnlockScreen>()!
            .UpdateWeaponInfo(Constants.GUN, "name", "new");
        // A moment to come to a halt; from then on he may not move by more than 0.1 in 0.3 s.
        stage.Wait(0.1f);
        float x = hero.Node.Place.X;
        stage.Wait(0.3f);
        Assert.Equal(x, hero.Node.Place.X, 0.1f);
    }

    /// <summary>The pistol of chapter 1 lies on a table, and everything else is hidden while it is shown.</summary>
    [Fact]
    public void The_back_key_pauses_over_the_screen()
    {
        stage.Play("Level3", 3);
        DialogueController.instance!.DisableHUD();
        stage.World.Resources.Load<Template>("Prefabs/DevPrefabs/Weapon_Unlock")!.Build().Get<WeaponUnlockScreen>()!
            .UpdateWeaponInfo(Constants.GUN, "name", "new");
        foreach (bool isPaused in (bool[])[true, false])
        {
            stage.World.Touches.PressBack();
            stage.Wait(0.1f);
            // A pause screen that was never opened and one that is gone both count as not paused;
            // the second press must close what the first opened.
            Assert.Equal(isPaused, stage.Mission.mainDriver!.pauseScreen is { Gone: false });
        }
    }
}
