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
        WeaponUnlockScreen screen = stage.World.Resources.Load<Template>("Prefabs/DevPrefabs/Weapon_Unlock")!.Build().Get<WeaponUnlockScreen>()!;
        List<string> told = [];
        screen.OnDismissAction += (_, found) => told.Add(found);
        screen.UpdateWeaponInfo(code, "name", "new");
        for (int i = 0; i < taps; i++)
        {
            Assert.Empty(told);
            Button top = (screen.WeponTutorialView.IsShown ? screen.WeponTutorialView : screen.Node).Get<Button>()!;
            top.Clicked.Raise();
        }
        stage.Wait(0.04f);
        Assert.Equal([code], told);
        Assert.True(screen.Gone);
    }
}
