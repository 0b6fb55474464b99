namespace Velbrand;

// Opening a chapter, and going into it.
public sealed partial class ChapterBehaviour
{
    private const float UnlockPause = 2;

    public void OnChapterClick()
    {
        if (chapterIndex > GameConstants.LAST_CHAPTER)
            return;
        Choose();
        if (WaitingMission.IsIn(LevelCode))
        {
            mainMenu.ShowResumePopUp();
            return;
        }
        // The checkpoint of another chapter stays until a mission reaches its own: reading a brief costs nothing.
        mainMenu.CreateLevelBriefScreen();
    }

    /// <summary>A card with a padlock says what is missing.</summary>
    public void TellLocked()
    {
        LocalizationManager texts = LocalizationManager.Instance;
        Manager.uiManager.AlertControllerInstance.ShowCommonAlert(texts.GetText("locked"),
            texts.GetText("lockedChapter").Replace("#", Invariant.Text(chapterIndex - 1)), "", texts.GetText("okay"));
    }

    internal void Choose()
    {
        Manager.currentChapterIndex = chapterIndex;
        Manager.currentLevelCode = LevelCode;
        Manager.isInfiniteLevel = false;
        mainMenu.chapterTransform = Node;
    }

    /// <summary>The row glides to the new chapter, and its lock falls.</summary>
    private IEnumerator<Wait> showChapterAnim()
    {
        ScrollView? scroll = Node.GetAbove<ScrollView>();
        CarouselScroll? carousel = Node.GetAbove<CarouselScroll>();
        scroll?.Draggable = false;
        carousel?.SetScrollActive(false);
        lockedChapter.Active = false;
        unlockAnimation.Active = true;
        yield return UnlockPause;
        // The news of a new level lies over the whole menu, and so does a screen that the player has opened meanwhile.
        while (World.FindFirst<LevelUpScreen>() is not null || Manager.uiManager.panelSwitcher.CurrentScreenObject is not null)
            yield return Wait.Frame;

        if (carousel is not null)
            yield return StartRoutine(carousel.SnapToIndex());
        TapSound.Play("sfx_chapter_unlock");
        unlockAnimation.Get<Animator>()?.Play("Unlock");
        unlockedChapter.Active = true;
        yield return UnlockPause;

        unlockAnimation.Active = false;
        scroll?.Draggable = true;
        carousel?.SetScrollActive(true);
        Manager.showChapterUnlockAnimation = false;
        mainMenu.ShowTaps();
    }

    /// <summary>A player who leaves during the last pause has seen the lock fall: the animation is not repeated.</summary>
    public override void Destroyed()
    {
        if (unlockAnimation.Active && unlockedChapter.Active)
            GameManager.Instance?.showChapterUnlockAnimation = false;
    }
}
