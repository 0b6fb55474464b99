namespace Velbrand.Tests;

public sealed class BriefTests : IDisposable
{
    private readonly MainMenuStage menu = new();

    private GameSessionHandler Player => menu.Player;

    public void Dispose() => menu.Dispose();

    [Fact]
    public void FourWeaponsComeAlongInTheOrderOfTheirSlots()
    {
        string[] owned = [Constants.KNIFE, Constants.GUN, Constants.GRENADE, Constants.CUFFLINK_MINE, Constants.POISON_DART];
        Player.gameSession!.armoryData.allArmories = [.. owned.Select(static code => new ArmoryModel { objectCode = code, objectLevel = 1 })];
        LevelScreen brief = Open("L5");
        brief.NextClick();
        foreach (SelectedArmoryCell slot in brief.selectedArmoryCells)
            slot.OnArmoryClick();
        foreach (string code in owned)
            Card(brief, code).armoryCellClick();
        Assert.Null(Card(brief, Constants.POISON_DART).selectedArmoryCell);

        Card(brief, Constants.GUN).armoryCellClick();
        Card(brief, Constants.POISON_DART).armoryCellClick();
        brief.StartButtonClick();
        Assert.Equal([Constants.KNIFE, Constants.POISON_DART, Constants.GRENADE, Constants.CUFFLINK_MINE],
            Player.selectedArmories.Select(static weapon => weapon.objectCode));
        Assert.Equal("L5", Player.currentLevel);
    }

    [Theory]
    [InlineData("L1", "")]
    [InlineData("L5", GameConstants.L5Armory)]
    public void TheBriefNamesTheWeaponsOfTheLevel(string level, string expected)
    {
        LevelScreen brief = Open(level);
        menu.Pass(0.1f);
        Assert.Equal(expected, string.Join(',', brief.Node.GetAllBelow<LevelWeaponItem>().Select(static item => item.weaponCode)));
        Assert.False(brief.startButton.Active);
        brief.SkipTypingBrief();
        Assert.True(brief.startButton.Active);
        Assert.Equal(Neutral.Upper(brief.brief[0]), brief.missionBriefText.Text);
    }

    private LevelScreen Open(string level)
    {
        GameManager.Instance.currentLevelCode = level;
        menu.Menu.CreateLevelBriefScreen();
        return menu.Menu.World.FindFirst<LevelScreen>()!;
    }

    private static ArmoryCellV2 Card(LevelScreen brief, string code) =>
        brief.Node.GetAllBelow<ArmoryCellV2>().First(card => card.armoryOWData?.objectCode == code);
}
