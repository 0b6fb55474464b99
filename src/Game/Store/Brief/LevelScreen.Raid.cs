namespace Velbrand;

// Before a raid the house is not known yet: the brief shows what can be won there, and the player chooses the weapons.
public sealed partial class LevelScreen
{
    /// <summary>
    /// Seconds until the search can begin. The map's raid button lies where its button does, and whoever taps on that until the brief opens must not
    /// find himself in a house.
    /// </summary>
    private const float LookTime = 1.5f;

    /// <summary>Shown in place of the recommended weapons.</summary>
    public Node? raidGoals;

    /// <summary>The texts of the start buttons, which first look for an opponent.</summary>
    public TextLocalizer[] startTexts = [];

    private static bool IsRaid => Manager.gamePlayType == GamePlayType.PVP;

    private void ShowRaid()
    {
        LocalizationManager texts = LocalizationManager.Instance;
        levelNameText.Text = texts.GetText("raidTitle");
        missionBriefText.Text = texts.GetText("raidBrief");
        chapterText?.Text = texts.GetText("uiRaid");
        chapterPicture?.Sprite = World.Resources.Load<Sprite>("Art/cards/card_raid");
        foreach (TextLocalizer start in startTexts)
            start.TargetID = "searchOpponent";
        (startButton.Active, skipButton.Active) = (false, false);
        Later(LookTime, OfferSearch);
        raidGoals?.Active = true;
        RecommendedWeaponsLoader.Fill(recomdedWeaponCells, null);
        foreach (RecomededEnemyCell enemy in recomdedEnemyCells)
            enemy.InitUnknown();
        setArmoryUI();
        ShowCarried();
        Show(LevelInfoPanel, ArmoryInfoPanel);
    }

    private void OfferSearch() => startButton.Active = true;

    private void ShowCarried() => ShowWeapons(Loadout.Select(static weapon => weapon.objectCode));
}
