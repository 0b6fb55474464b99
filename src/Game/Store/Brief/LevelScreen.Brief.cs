/*
 * Fills the page that introduces a level: title, chapter picture, typed description, weapons and
 * expected guards. setUI runs the whole sequence and starts TypeBrief, which reveals the start
 * button once the text is written; StopTypingBrief cuts that short and shows the full text at
 * once. The handles typing and briefTyping are shared by both ways and are stopped before the text
 * is written anew. ShowWeapons rebuilds the weapon list by copying weaponItem, and the raid page
 * uses it too.
 */
namespace Velbrand;

// The page that tells what the mission is about.
public sealed partial class LevelScreen
{
    private const string WeaponItemName = "WeaponItem";

    public Label missionBriefText = null!, levelNameText = null!;
    public Label? zuvekTextBox, chapterText;
    public Image? chapterPicture;
    public Node? zuvekPortrait;
    public Node startButton = null!, skipButton = null!;

    /// <summary>The entry that all others of the level's weapons are copied from.</summary>
    public Node weaponItem = null!;
    public Node? RecommendedWeaponsPanel;
    public Area? rectWeaponsSlotsPanel;
    public RecomendedWeaponCell[] recomdedWeaponCells = [];
    public RecomededEnemyCell[] recomdedEnemyCells = [];

    /// <summary>Parts of the level's description; the first one is shown.</summary>
    public string[] brief = [];
    public Routine? typing, briefTyping;

    private UITextTypeWriter Writer => missionBriefText.Node.Get<UITextTypeWriter>()!;

    private string FirstPart => LocalizationManager.Instance.Translate(brief.FirstOrDefault() ?? "");

    private void setUI(LevelModel level)
    {
        levelNameText.Text = LocalizationManager.Instance.Translate(level.objectName);
        // The chapter is the code without its leading L: L7 gives 7, and the picture below is then
        // card_07.
        int chapter = Invariant.Int(level.objectCode.TrimStart('L'));
        string mode = Manager.hardLevelSelected ? $" · {LocalizationManager.Instance.GetText("uiHard")}" : "";
        chapterText?.Text = $"{LocalizationManager.Instance.GetText("TL02")} {chapter}{mode}";
        // If the chapter has no picture, the present one stays.
        chapterPicture?.Sprite = World.Resources.Load<Sprite>($"Art/cards/card_{chapter:00}") ?? chapterPicture.Sprite;
        ShowStart(false);
        brief = level.objectDescription.Split('#');
        // A brief that is still being typed would otherwise go on writing into the same label as
        // the new one.
        StopWriter();
        briefTyping = StartRoutine(TypeBrief());
        // Returns at once while the list still holds cells from an earlier call, so a change in
        // the player's weapons shows only after EmptyArmoryList.
        setArmoryUI();
        setRecomdedWeaponsEnemiesUI(level);
        ShowLevelWeapons(level);
    }

    private IEnumerator<Wait> TypeBrief()
    {
        // The inner routine is kept in its own field so that StopWriter can stop the writing as
        // well as the wait for it.
        typing = StartRoutine(Writer.WriteText(FirstPart));
        yield return typing;
        ShowStart(true);
    }

    public void SkipTypingBrief() => StopTypingBrief();

    public void StopTypingBrief()
    {
        StopWriter();
        Writer.WriteTextInstant(FirstPart);
        SoundManager.Instance.Stop(UITextTypeWriter.Sound);
        // Without a level the start button stays hidden.
        ShowStart(levelData is not null);
    }

    private void StopWriter()
    {
        briefTyping?.Stop();
        typing?.Stop();
    }

    public Node GetWeaponItemWithInfo(string weaponCode)
    {
        // The copy is made from an entry that ShowWeapons has switched off, so the caller has to
        // activate it.
        Node item = weaponItem.Copy(weaponItem.Parent);
        item.Find("weaponName")?.Get<Label>()?.Text = GetWeaponNameForObjectCode(weaponCode);
        item.Find("Image/weaponImage")?.Get<Image>()?.Sprite = WeaponPicture.LightOf(weaponCode);
        LevelWeaponItem entry = item.GetOrAdd<LevelWeaponItem>();
        (entry.weaponCode, entry.thisLevelScreen) = (weaponCode, this);
        return item;
    }

    /// <summary>Unused; without it the slots move down.</summary>
    public void disableRecommendedWeaponsUI()
    {
        RecommendedWeaponsPanel?.Active = false;
        rectWeaponsSlotsPanel?.AnchoredPosition -= new Vector2(0, 75);
    }

    /// <summary>
    /// Start and skip are never shown together. While the text is being typed, skip shows if there
    /// is a level; without one, both are hidden.
    /// </summary>
    private void ShowStart(bool canStart) => (startButton.Active, skipButton.Active) = (canStart, !canStart && levelData is not null);

    /// <summary>
    /// Empty pieces are dropped: "A,,B" gives two weapons, and a level without weapons gives an
    /// empty list, which hides the panel.
    /// </summary>
    private void ShowLevelWeapons(LevelModel level) =>
        ShowWeapons(GetArmoryForLevelCode(level.objectCode).Split(',', StringSplitOptions.RemoveEmptyEntries));

    private void ShowWeapons(IEnumerable<string> codes)
    {
        Node list = weaponItem.Parent!;
        // The name decides what survives: the entry to copy must be called WeaponItem, and
        // whatever is called otherwise is destroyed.
        foreach (Node item in list.Children)
            if (item.Name != WeaponItemName)
                item.Destroy();
        weaponItem.Active = false;
        foreach (string code in codes)
            GetWeaponItemWithInfo(code).Active = true;
        // This goes through the codes a second time after the loop, so the sequence must be one
        // that can be enumerated again.
        list.Parent?.Active = codes.Any();
    }

    /// <summary>The level that the guard has in the chosen mode.</summary>
    private static int LevelOf(GameCharacter guard) =>
        EnemyController.LevelOf((guard.enemyLevel, guard.enemyHardLevel), Manager.hardLevelSelected, ofTemplate: 1);

    /// <summary>
    /// The first guard speaks for the whole group, since the groups are formed by enemy code.
    /// </summary>
    private static bool IsSoldier(IGrouping<string, GameCharacter> kind) => GuardKinds.Of(kind.First().enemyType).Figure == GuardFigure.Soldier;

    private void setRecomdedWeaponsEnemiesUI(LevelModel level)
    {
        RecommendedWeaponsLoader.Fill(recomdedWeaponCells, level.recomedWeapons);
        // Each kind once, at its highest level: otherwise the first guards would take all places. Figures of the story are no guards.
        List<IGrouping<string, GameCharacter>> kinds = [.. GameCharacterModal.Load(level.prefabName)?.characters
            .Where(static character => character is { objectType: CharacterType.kEnemy, actionType: ActionType.None })
            .GroupBy(static guard => OWDataRefiner.getEnemyCode(guard.enemyType)) ?? []];
        // Where places are short, common soldiers give way to dogs, gunners and giants.
        while (kinds.Count > recomdedEnemyCells.Length && kinds.FindLastIndex(IsSoldier) is var last and >= 0)
            kinds.RemoveAt(last);
        // With 4 places and 6 kinds, one of them soldiers, the loop above leaves 5; the first 4
        // are shown and the fifth is left out. Places without a kind are hidden, as all are when
        // the level's characters cannot be loaded.
        for (int i = 0; i < recomdedEnemyCells.Length; i++)
            if (i < kinds.Count)
                recomdedEnemyCells[i].Init(kinds[i].Key, kinds[i].Max(LevelOf));
            else
                recomdedEnemyCells[i].Hide();
    }
}

/// <summary>A weapon that the level hands out; a tap tells how it works.</summary>
public sealed class LevelWeaponItem : Component
{
    public string weaponCode = "";
    public LevelScreen? thisLevelScreen;

    /// <summary>
    /// The tap is bound in the first frame and reads weaponCode when it comes, so the code can be
    /// set after the component is added.
    /// </summary>
    public override void FirstFrame() => Node.Get<Button>()?.Clicked.Add(OnWeaponClicked);

    public void OnWeaponClicked() => thisLevelScreen?.ShowTutorialInfo(weaponCode);
}
