namespace Velbrand;

/// <summary>Shows on a page of its own how a weapon works. Stands where the armory is: in the main menu and in the hideout.</summary>
public class WeaponGuide : Component
{
    public Label? tutorialWeaponInfoText, weaponname;
    public Node? knifeTutorial, arTutorial, gunTutorial, mineTutorial, shoeTutorial, umbrellaTutorial, grandeTutorial, poisonDartTutorial,
        riffleTutorial;

    private Node?[] Tutorials =>
    [
        knifeTutorial, arTutorial, gunTutorial, mineTutorial, shoeTutorial, umbrellaTutorial, grandeTutorial, poisonDartTutorial, riffleTutorial,
    ];

    public void showHelpScreenForWeapon(string code)
    {
        GameManager.Instance.uiManager.CreateScreen("HelpScreen", popPreviousScreen: false);
        string name = GameConstants.GetWeaponNameForObjectCode(code);
        tutorialWeaponInfoText?.Text = Invariant.Upper(GameConstants.GetWeaponInfoForCode(code));
        // The glasses are no weapon, but have a page as well.
        weaponname?.Text = GameManager.Instance.owDataHolder.GetArmory(code) is { } entry ? Invariant.Upper(WeaponCell.NameOf(entry)) : "";
        DismissTutorialScreens();
        Array.Find(Tutorials, panel => panel?.Name == Weapons.Of(code)?.Help)?.Active = true;
        AnalyticsManager.FireAnalyticsEvent($"{name} learn_button", null);
    }

    public void DismissTutorialScreens() => Array.Find(Tutorials, static panel => panel is { IsShown: true })?.Active = false;

    public void dismissHelpScreen() => GameManager.Instance.uiManager.BackClick();
}
