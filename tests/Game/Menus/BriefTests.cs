/*
 * Runs the mission brief, a LevelScreen, inside a MainMenuStage and checks its weapon slots, its
 * typed text, its lists of weapons and guards, and the way to the armory and back. A test sets up
 * the player and then calls Open, which stores the level code in the GameManager singleton and has
 * the main menu create the screen. From there it works either through the screen's own click
 * handlers or through taps and drags on nodes, with Pass letting game time run in between.
 * GameManager and Player are shared by stage and screen, so a value has to be written there before
 * the step that depends on it.
 */
namespace Velbrand.Tests;

public sealed class BriefTests : IDisposable
{
    private readonly MainMenuStage menu = new();

    private GameSessionHandler Player => menu.Player;

    public void Dispose() => menu.Dispose();

    [Fact]
    public void Four_weapons_come_along_in_the_order_of_their_slots()
    {
        // Five weapons for four slots, so that one is left over.
        string[] owned = [Constants.KNIFE, Constants.GUN, Constants.GRENADE, Constants.CUFFLINK_MINE, Constants.POISON_DART];
        Player.gameSession!.armoryData.allArmories = [.. owned.Select(static code => new ArmoryModel { objectCode = code, objectLevel = 1 })];
        LevelScreen brief = Open("L5");
        GameManager.Instance.gamePlayType = GamePlayType.PVP;
        brief.NextClick();
        // A click on a slot empties it, so the choices below start from nothing.
        foreach (SelectedArmoryCell slot in brief.selectedArmoryCells)
            slot.OnArmoryClick();
        // Knife, gun, grenade and mine fill slots 0 to 3 in turn; the dart finds no room and its
        // card stays without a slot.
        foreach (string code in owned)
            Card(brief, code).armoryCellClick();
        Assert.Null(Card(brief, Constants.POISON_DART).selectedArmoryCell);

        // A second click on a chosen card takes its weapon out and frees slot 1. The dart goes
        // into that gap, so the result follows the slots and not the order of the clicks.
        Card(brief, Constants.GUN).armoryCellClick();
        Card(brief, Constants.POISON_DART).armoryCellClick();
        GameManager.Instance.gamePlayType = GamePlayType.Campaign;
        brief.StartButtonClick();
        Assert.Equal([Constants.KNIFE, Constants.POISON_DART, Constants.GRENADE, Constants.CUFFLINK_MINE],
            Player.selectedArmories.Select(static weapon => weapon.objectCode));
        Assert.Equal("L5", Player.currentLevel);
    }

    [Fact]
    public void The_typewriter_is_silent_when_the_player_goes_to_his_weapons()
    {
        // IsTyping recognises the sound by the name of its clip, so the stage needs clips from the
        // content folder.
        menu.World.Clips = new(ContentFolder.Find());
        LevelScreen brief = Open("L5");
        menu.Pass(0.2f);
        // Without this check the last one would also pass if the sound had never started.
        Assert.True(IsTyping());
        menu.Tap(brief.LevelInfoPanel.Find("armoryButton"));
        Assert.False(IsTyping());

        bool IsTyping() => menu.World.FindAll<SoundSource>().Exists(static source => source is { IsPlaying: true, Clip.Name: UITextTypeWriter.Sound });
    }

    [Fact]
    public void A_weapon_is_dragged_into_a_slot_and_from_one_to_another()
    {
        string[] owned = [Constants.KNIFE, Constants.GUN, Constants.GRENADE];
        Player.gameSession!.armoryData.allArmories = [.. owned.Select(static code => new ArmoryModel { objectCode = code, objectLevel = 1 })];
        LevelScreen brief = Open("L1");
        GameManager.Instance.gamePlayType = GamePlayType.PVP;
        brief.NextClick();
        menu.Pass(0.5f);
        foreach (SelectedArmoryCell slot in brief.selectedArmoryCells)
            menu.Tap(slot.Node);
        AssertSlots(null, null, null, null);
        Put(Constants.GUN, 2);
        AssertSlots(null, null, Constants.GUN, null);
        // A drop on a taken slot replaces what lies there: the knife pushes the gun out of slot 2,
        // and the gun then goes to slot 0.
        Put(Constants.KNIFE, 2);
        Put(Constants.GUN, 0);
        AssertSlots(Constants.GUN, null, Constants.KNIFE, null);
        // A weapon lies in one slot at a time, so the move to slot 1 empties slot 2.
        Put(Constants.KNIFE, 1);
        AssertSlots(Constants.GUN, Constants.KNIFE, null, null);
        // A drop beside the slots, here on a title, leaves them as they were.
        menu.Drag(Card(brief, Constants.KNIFE).Node.Find("front/armoryIcon")!, brief.ArmoryInfoPanel.Find("title")!);
        AssertSlots(Constants.GUN, Constants.KNIFE, null, null);

        void Put(string code, int slot) => menu.Drag(Card(brief, code).Node.Find("front/armoryIcon")!, brief.selectedArmoryCells[slot].Node);

        // Compares the chosen models and the cells on the screen with the same list, so that the
        // two cannot drift apart. Null stands for an empty slot.
        void AssertSlots(params string?[] codes)
        {
            Assert.Equal(codes, brief.selectedArmory.Select(static weapon => weapon?.objectCode));
            Assert.Equal(codes, brief.selectedArmoryCells.Select(static slot => slot.currentArmoryCell?.armoryOWData.objectCode));
        }
    }

    [Fact]
    public void A_small_cell_is_grey_while_its_weapon_lies_in_a_slot()
    {
        Player.gameSession!.armoryData.allArmories = [new() { objectCode = Constants.GUN, objectLevel = 1 }];
        LevelScreen brief = Open("L1");
        // NextClick is not called here, so the test provides the four empty slots itself.
        brief.selectedArmory = new ArmoryModel?[4];
        Node holder = new("cell", brief.Node);
        // The holder stays off until icon and draggController are set, so the cell is complete
        // when it is switched on.
        holder.Active = false;
        ArmoryCell cell = holder.Add<ArmoryCell>();
        (cell.icon, cell.draggController) = (holder.Add<Image>(), holder.Add<Dragable>());
        holder.Active = true;
        cell.Init(GameManager.Instance.owDataHolder.GetArmory(Constants.GUN)!, brief.OnObjectDetected);
        // Hands over the node of slot 1 as if the cell had been dropped there. The gun is then
        // chosen, the icon grey and dragging off; the click below undoes all three.
        cell.OnobjectDetected(brief.selectedArmoryCells[1].Node);
        Assert.Equal((Constants.GUN, true, false), (brief.selectedArmory[1]?.objectCode, cell.icon.Grey, cell.draggController.On));
        cell.armoryCellClick();
        Assert.Equal((null, false, true), (brief.selectedArmory[1]?.objectCode, cell.icon.Grey, cell.draggController.On));
    }

    [Theory]
    [InlineData("L1", "")]
    [InlineData("L5", GameConstants.L5Armory)]
    public void The_brief_names_the_weapons_of_the_level(string level, string expected)
    {
        LevelScreen brief = Open(level);
        menu.Pass(0.1f);
        // The codes are joined in the order of their nodes, so the expected constant has to list
        // them in that order too.
        Assert.Equal(expected, string.Join(',', brief.Node.GetAllBelow<LevelWeaponItem>().Select(static item => item.weaponCode)));
        // The start button waits for the end of the text. Skipping brings both at once.
        Assert.False(brief.startButton.Active);
        brief.SkipTypingBrief();
        Assert.True(brief.startButton.Active);
        Assert.Equal(Invariant.Upper(brief.brief[0]), brief.missionBriefText.Text);
    }

    [Fact]
    public void Whoever_reads_about_a_weapon_first_finds_the_whole_brief_and_it_stays()
    {
        LevelScreen brief = Open("L5");
        menu.Pass(0.2f);
        // Only 0.2 s have passed, so the text is still being typed; opening the weapon's panel has
        // to finish it.
        menu.Tap(brief.Node.GetAllBelow<LevelWeaponItem>()[0].Node);
        Assert.True(brief.weaponTutorialPanel!.IsShown);
        // Back closes the panel only. After another 0.2 s the text must still be whole and not be
        // typed afresh.
        menu.Back();
        menu.Pass(0.2f);
        Assert.Equal((Invariant.Upper(brief.brief[0]), true), (brief.missionBriefText.Text, brief.startButton.IsShown));
    }

    /// <summary>What the chapter hands out is his; improved in the armory, it is good enough in the brief.</summary>
    [Fact]
    public void The_armory_is_one_tap_from_the_brief_and_back()
    {
        Player.intel = 1000;
        Player.campaignLevelNumber = 5;
        LevelScreen brief = Open("L5");
        menu.Tap(brief.skipButton);
        RecomendedWeaponCell pistol = brief.recomdedWeaponCells[0];
        // The brief asks for level 2, which the gun has not reached yet; one upgrade is enough to
        // change the colour of this same label.
        Assert.Equal(("2", pistol.tooLow), (pistol.weaponLevelText.Text, pistol.weaponLevelText.Colour));

        // The brief is hidden, not thrown away: the same screen and the same cell are looked at
        // after Back, so the cell has to refresh itself on return.
        menu.Tap(brief.LevelInfoPanel.Find("armoryButton"));
        Assert.False(brief.Node.IsShown);
        menu.World.FindFirst<ArmoryUpgradeScreen>()!.Node.GetAllBelow<ArmoryUpgradeCell>().First(static cell => cell.weaponData?.objectCode == Constants.GUN)
            .ArmoryUpgradeClick();
        menu.Back();
        Assert.True(brief.startButton.IsShown);
        Assert.Equal(pistol.enough, pistol.weaponLevelText.Colour);
        menu.Back();
        Assert.False(brief.Node.IsShown);
    }

    /// <summary>In chapter 8 Lirra was announced as a guard; in 6 and 10 common soldiers took the places of those who are harder to beat.</summary>
    [Theory]
    [InlineData("L1", 4, Constants.NORMAL1)]
    [InlineData("L6", 5, Constants.OSLAN)]
    [InlineData("L8", 3, Constants.ROBOTDOGS)]
    [InlineData("L10", 5, Constants.THESSIN)]
    public void Each_kind_of_guard_is_expected_once_and_the_hardest_in_any_case(string level, int kinds, string hardest)
    {
        // The guards come from the level files of the content folder, so the numbers and names
        // above have to change together with those files.
        menu.World.Resources.Read(static name => LevelTable.Parse(name, new ContentFolder(ContentSource.Root).ReadText($"levels/{name}.json")));
        LevelScreen brief = Open(level);
        string[] faces = [.. brief.recomdedEnemyCells.Where(static cell => cell.Node.IsShown).Select(static cell => cell.enemyIcon.Sprite!.Name)];
        // Both counts must match: for L6, five cells are shown and their five pictures all differ,
        // so no guard appears twice.
        Assert.Equal(kinds, faces.Distinct().Count());
        Assert.Equal(kinds, faces.Length);
        Assert.Contains(faces, face => face.Contains(hardest, StringComparison.Ordinal));
    }

    /// <summary>
    /// CreateLevelBriefScreen takes no level, so currentLevelCode has to be set before the call.
    /// </summary>
    private LevelScreen Open(string level)
    {
        GameManager.Instance.currentLevelCode = level;
        menu.Menu.CreateLevelBriefScreen();
        return menu.Menu.World.FindFirst<LevelScreen>()!;
    }

    /// <summary>
    /// Fails when no card carries the code. The callers go through NextClick before they ask for a
    /// card.
    /// </summary>
    private static ArmoryCellV2 Card(LevelScreen brief, string code) =>
        brief.Node.GetAllBelow<ArmoryCellV2>().First(card => card.armoryOWData?.objectCode == code);
}
