namespace Velbrand;

/// <summary>The card of a chapter: locked or not, how well it was played, and the way into its mission.</summary>
public sealed partial class ChapterBehaviour : Component, ICarouselItem
{
    /// <summary>Chapters beside the middle darken less than the carousel's other items, so their text stays readable.</summary>
    private const float FadePart = 0.58f;

    /// <summary>Widths of the chapter's name, which shrinks to make room for the stamp.</summary>
    private const float NameWidth = 344, NameBesideStamp = 258;

    /// <summary>From 1.</summary>
    public int chapterIndex;
    public Node unlockedChapter = null!, lockedChapter = null!, unlockAnimation = null!;
    public Button tapToPlay = null!;
    public Label ChapterTitle = null!;
    public Label? chapterName;
    public Label ratingText = null!;
    public Node badgeIcon = null!, hardBadgeIcon = null!;
    public Image ChapterBorder = null!;
    public Sprite? NormalModeBorder, HardModeBorder;
    public Image? focusFade;
    public bool isLocked, badgeEnabled;

    private MainMenu mainMenu = null!;
    private bool isInFocus;

    private static GameManager Manager => GameManager.Instance;

    private string LevelCode => $"L{chapterIndex}";

    internal LevelModel? Level => CampaignLevels.Level(LevelCode);

    public override void Created()
    {
        mainMenu = Node.GetAbove<MainMenu>()!;
        unlockedChapter.Active = false;
        lockedChapter.Active = true;
        unlockAnimation.Active = false;
        tapToPlay.Node.Active = false;
    }

    public override void FirstFrame()
    {
        CheckAndUpdateChapterLockStatus();
        UpdateChapterBorder();
    }

    public void CheckAndUpdateChapterLockStatus()
    {
        ShowTitle();
        if (CampaignLevels.Episode is not null)
        {
            isLocked = Level is not { levelUnlocked: true };
            ShowRating();
        }
        if (chapterIndex == Manager.OpeningChapter)
        {
            StartRoutine(showChapterAnim());
            return;
        }
        if (GameConstants.CHEAT_BUILD)
            isLocked = false;
        lockedChapter.Active = isLocked;
        unlockedChapter.Active = !isLocked;
        ShowTap();
    }

    /// <summary>Called when the difficulty has changed.</summary>
    public void UpdateBadgeStatus()
    {
        UpdateChapterBorder();
        if (isLocked)
            return;
        ShowTitle();
        if (Level is not null)
            ShowRating();
    }

    public void UpdateChapterBorder() => ChapterBorder.Sprite = Manager.hardLevelSelected ? HardModeBorder : NormalModeBorder;

    public void SetButtonActive(bool status)
    {
        isInFocus = status;
        ShowTap();
        if (!status)
            mainMenu.ClosePopUps();
    }

    public void UpdateFade(Colour colour) => focusFade?.Alpha = colour.A * FadePart;

    /// <summary>Shows the start button on the card in the middle, but not while a lock falls.</summary>
    internal void ShowTap() =>
        tapToPlay.Node.Active = isInFocus && !isLocked && !Manager.showChapterUnlockAnimation && !mainMenu.Covers(Node);

    private void ShowTitle()
    {
        ChapterTitle.Text = $"{LocalizationManager.Instance.GetText("TL02")} {chapterIndex}";
        chapterName?.Text = LocalizationManager.Instance.Translate(Manager.owDataHolder.GetLevel(LevelCode)?.objectName ?? "");
    }

    /// <summary>The grade of the chosen difficulty, if there is one.</summary>
    private void ShowRating()
    {
        bool isHard = Manager.hardLevelSelected;
        string rating = (isHard ? Level?.hardLevelRating : Level?.levelRating) ?? "";
        ratingText.Text = rating;
        ratingText.Node.Active = rating.Length > 0;
        badgeIcon.Active = rating.Length > 0 && !isHard;
        hardBadgeIcon.Active = rating.Length > 0 && isHard;
        badgeEnabled |= rating.Length > 0;
        chapterName?.Node.Area!.Width = rating.Length > 0 ? NameBesideStamp : NameWidth;
        (isHard ? hardBadgeIcon : badgeIcon).Get<Image>()?.Sprite = World.Resources.Load<Sprite>(StampOf(rating));
    }

    /// <summary>The seal of a grade: "A+" is grade_a_plus.</summary>
    internal static string StampOf(string rating) => $"Art/interface/grade_{Invariant.Lower(rating).Replace("+", "_plus")}";
}
