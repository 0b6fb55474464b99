/*
 * Explains a weapon with a text and one picture, and holds the lookups of names, descriptions and
 * blueprint types that the screen's pages use. ShowTutorialInfo opens the panel through the UI
 * manager and also writes the weapon's name; showHelpScreenForWeapon just activates the panel.
 * Both leave the text and the picture to ShowHelp.
 */
namespace Velbrand;

// The weapons' names, and how they work.
public sealed partial class LevelScreen
{
    public Node? weaponTutorialPanel;
    public Label? tutorialWeaponInfoText, weaponname;
    public Node? mineTutorial, gunTutorial, arTutorial, riffleTutorial, knifeTutorial, grandeTutorial, shoeTutorial, umbrellaTutorial,
        poisonDartTutorial;

    /// <summary>
    /// A new picture has to be listed here, or it is neither found by ShowHelp nor hidden by
    /// DismissTutorialScreens.
    /// </summary>
    private Node?[] Pictures =>
    [
        mineTutorial, gunTutorial, arTutorial, riffleTutorial, knifeTutorial, grandeTutorial, shoeTutorial, umbrellaTutorial, poisonDartTutorial,
    ];

    public void ShowTutorialInfo(string weaponCode)
    {
        // Without a panel nothing is written, whereas showHelpScreenForWeapon still sets text and
        // picture.
        if (weaponTutorialPanel is null)
            return;
        Manager.uiManager.OpenPanel(weaponTutorialPanel);
        weaponname?.Text = Invariant.Upper(GetWeaponNameForObjectCode(weaponCode));
        ShowHelp(weaponCode);
    }

    public void showHelpScreenForWeapon(string code)
    {
        weaponTutorialPanel?.Active = true;
        ShowHelp(code);
    }

    public void DismissWeaponTutorialPanel()
    {
        DismissTutorialScreens();
        weaponTutorialPanel?.Active = false;
    }

    public void DismissTutorialScreens()
    {
        foreach (Node? picture in Pictures)
            picture?.Active = false;
    }

    public string GetWeaponNameForObjectCode(string code) => GameConstants.GetWeaponNameForObjectCode(code);

    public string GetWeaponInfoForCode(string code) => GameConstants.GetWeaponInfoForCode(code);

    /// <summary>What the hero carries in a level, codes separated by commas.</summary>
    public string GetArmoryForLevelCode(string? levelCode) => GameConstants.ArmoryOf(levelCode) ?? "";

    public BluePrintModel.BluePrintType getBluePrintTypeForString(string type) => BluePrintModel.TypeNamed(type);

    /// <summary>
    /// The four capital letters are settled here; any other string, a small "o" included, goes on
    /// to OWDataRefiner.
    /// </summary>
    public BluePrintModel.BluePrintType GetBluePrintModalForStr(string str) => str switch
    {
        "O" => BluePrintModel.BluePrintType.Orange,
        "B" => BluePrintModel.BluePrintType.Blue,
        "R" => BluePrintModel.BluePrintType.Red,
        "Y" => BluePrintModel.BluePrintType.Yellow,
        _ => OWDataRefiner.GetBluePrintModalForStr(str),
    };

    private void ShowHelp(string code)
    {
        tutorialWeaponInfoText?.Text = Invariant.Upper(GetWeaponInfoForCode(code));
        // The pictures are hidden first, so that the one of the previous weapon does not stay
        // beside the new one.
        DismissTutorialScreens();
        // The node's name must equal the weapon's Help. If none matches, all pictures stay hidden
        // and the text stands alone.
        Array.Find(Pictures, picture => picture?.Name == Weapons.Of(code)?.Help)?.Active = true;
    }
}
