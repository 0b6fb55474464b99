/*
 * Handles the buttons around the campaign map and the story text that unfolds over it. Resetting
 * the tutorial takes two steps: the click only asks, and the answer comes back through
 * ForgetLessons. The story text follows the camera: CameraZoomIn folds it away, and CameraZoomOut
 * unfolds it again with the story that LoadChapter stored.
 */
namespace Velbrand;

// The buttons and texts around the map.
public sealed partial class CampaignLevelsManager
{
    private const float UnfoldTime = 0.5f;

    public void OnTutorialResetClick()
    {
        LocalizationManager texts = LocalizationManager.Instance;
        Manager.uiManager.AlertControllerInstance.Ask(texts.GetText("reset"), texts.GetText("tutorialReset"), texts.GetText("cancel"),
            texts.GetText("okay"), ForgetLessons);
    }

    /// <summary>What is explained only once is explained again. The chapters' own lessons always are.</summary>
    private static void ForgetLessons(bool isYes, bool isBack)
    {
        if (!isYes)
            return;
        GameFiles.Persistent.Delete(SavedFiles.Lessons);
        StabHint.Forget();
        KeyHints.Forget();
    }

    public void OnHomeButtonClick()
    {
        if (Manager.isOfflineMode)
        {
            RaidEntry.GoOnline();
            return;
        }
        Manager.LoadScene(SceneNames.MainMenu, "", LOADED_LEVEL_TYPE.NONE, LoadTime.Usual);
    }

    public void ShowNarrativeView(string text)
    {
        NarrativeView?.Active = true;
        narrativeSlider?.ScaleTo(Vector3.One, UnfoldTime);
        NarrativeText?.Text = Invariant.Upper(text);
    }

    public void DismissNarrativeView()
    {
        // Only the X scale goes to 0, so the text folds sideways.
        narrativeSlider?.ScaleTo(new(0, 1, 1), UnfoldTime);
        NarrativeView?.Active = false;
    }

    public void CloseOffersPanel() => Manager.uiManager.BackClick();

    public void ChapterCompletedHandler(int chapterNo)
    {
        // Counts from 0, as the items of the strip do: with 4 items, 0 to 3 pass and 4 is ignored.
        if (mainMenu?.Get<ChapterMenuHandler>() is not { } menu || chapterNo < 0 || chapterNo >= menu.menuItems.Count)
            return;
        // The strip ignores this while it is still sliding, but the item's animation plays either
        // way.
        menu.MenuButtonClicked(menu.menuItems[chapterNo]);
        menu.menuItems[chapterNo].Node.Get<Animator>()?.Play("ChapteUnlock");
    }

    // The bar has its own buttons.

    public void OnClickedPlusButton(int tempIndex)
    {
    }

    public void PlusButtonAction(int tempIndex, string drivenType)
    {
    }
}
