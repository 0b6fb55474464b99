/*
 * Explains one weapon at a time on a shared help screen: the weapon's code selects the texts and
 * one of the tutorial panels. Opening a page hides the previous panel before it shows its own, so
 * that two never overlap.
 */
namespace Velbrand;

// How a weapon works.
public sealed partial class MainMenu
{
    public Label? tutorialWeaponInfoText, weaponname;
    public Node? knifeTutorial, arTutorial, gunTutorial, mineTutorial, shoeTutorial, umbrellaTutorial, grandeTutorial, poisonDartTutorial,
        riffleTutorial;

    /// <summary>
    /// A panel missing from this list would never be hidden by DismissTutorialScreens.
    /// </summary>
    private Node?[] Tutorials =>
    [
        knifeTutorial, arTutorial, gunTutorial, mineTutorial, shoeTutorial, umbrellaTutorial, grandeTutorial, poisonDartTutorial, riffleTutorial,
    ];

    public void showHelpScreenForWeapon(string code)
    {
        Manager.uiManager.CreateScreen("HelpScreen", popPreviousScreen: false);
        string name = GameConstants.GetWeaponNameForObjectCode(code);
        tutorialWeaponInfoText?.Text = Neutral.Upper(GameConstants.GetWeaponInfoForCode(code));
        weaponname?.Text = Neutral.Upper(name);
        DismissTutorialScreens();
        TutorialOf(code)?.Active = true;
        AnalyticsManager.FireAnalyticsEvent($"{name} learn_button", null);
    }

    /// <summary>
    /// Hides just the first shown panel, which suffices while showHelpScreenForWeapon is what
    /// activates them.
    /// </summary>
    public void DismissTutorialScreens() => Array.Find(Tutorials, static panel => panel is { IsShown: true })?.Active = false;

    public void dismissHelpScreen()
    {
        TapSound.Play();
        Manager.uiManager.BackClick();
    }

    /// <summary>
    /// "o59" gives the knife's panel; an unlisted code gives null, and the screen then has texts
    /// but no panel.
    /// </summary>
    private Node? TutorialOf(string code) => code switch
    {
        "o59" => knifeTutorial,
        "o88" => gunTutorial,
        "o90" => riffleTutorial,
        "o93" => poisonDartTutorial,
        "o92" => mineTutorial,
        "o198" => grandeTutorial,
        "o94" => arTutorial,
        "o89" => umbrellaTutorial,
        "o61" => shoeTutorial,
        _ => null,
    };
}
