namespace Velbrand.Bots;

// What must be true after the two presses.
internal sealed partial class DisturbedMenu
{
    /// <summary>The most taps that lead from anywhere to the main menu.</summary>
    private const int LongestWay = 30;

    /// <summary>Buttons that lead out of a screen, the best first. The wheel has no way back before its free spin.</summary>
    private static readonly string[] waysOut =
    [
        "back", "pageBack", "close", "closeButton", "around", "HelpScreen", "WeaponTutorial", "okay", "HMOkButton", "take", "campaign", "quitToMenu", "exitButton",
        "nextSuccessButton", "mainMenu", "menu", "home", "spin",
    ];

    private bool IsHome => game.World.Scenes.Active.Name == SceneNames.MainMenu && !GameManager.Instance.IsLoading
        && menu.Offers("MainMenu/settings") && menu.Offers("MainMenu/hideout");

    /// <summary>The player's intel, and what he has paid for better weapons.</summary>
    private static long Fortune
    {
        get
        {
            GameManager manager = GameManager.Instance;
            return manager.gameSessionHandler.intel + manager.gameSessionHandler.gameSession!.armoryData.allArmories.Sum(weapon =>
                manager.owDataHolder.GetArmory(weapon.objectCode)!.armoryLevelData.Take(weapon.objectLevel - 1).Sum(static level => level.upgradeCost));
        }
    }

    /// <summary>Finds the main menu by taps alone: a touch screen has no back key.</summary>
    private void FindHome()
    {
        List<string> way = [];
        while (!IsHome && !game.World.WantsToQuit)
        {
            game.Until(() => IsHome || menu.Offered.Any(), 60, "nothing answers a tap");
            if (IsHome)
                return;
            if (way.Count == LongestWay)
                throw new StuckException($"does not find back to the menu: {string.Join(", ", way.TakeLast(5))}; there is {string.Join(", ", menu.Offered.Select(NameOf))}");
            Button[] offered = [.. menu.Offered.Where(static button => !leadOut.Contains(button.Node.Name))];
            Button next = offered.Where(static button => waysOut.Contains(button.Node.Name)).MinBy(static button => Array.IndexOf(waysOut, button.Node.Name))
                ?? offered.FirstOrDefault(static button => button.Node.Parent?.Name == "right") ?? offered[chance.Next(offered.Length)];
            way.Add(NameOf(next));
            fingers[0].Tap(next.Node.Area!);
            DisturbDoors();
            game.Wait(1);
            game.Until(static () => !GameManager.Instance.IsLoading, 60, "loads for ever");
        }
    }

    private void CheckMenu()
    {
        if (game.World.Time.Scale != 1)
            Complain($"time runs at {game.World.Time.Scale}");
        string music = string.Join(", ", AudioSources.Instance.music.Where(static track => track is { IsPlaying: true, IsPaused: false }).Select(static track => track.Clip?.Name));
        if (music != "music_main_menu" && GameManager.Instance.gameSessionHandler.userInfo!.musicOn)
            Complain($"the menu's music is {(music.Length > 0 ? music : "silence")}");
        CheckCards();
        menu.Press("MainMenu/settings");
        menu.Press("Settings_Panel/stage/back");
        game.Wait(1);
        if (!IsHome)
            Complain("the settings do not close");
    }

    /// <summary>All open chapters have a card, and the newest is in front as at the start.</summary>
    private void CheckCards()
    {
        CarouselScroll row = game.World.FindAll<CarouselScroll>().Find(static row => row is { isChapterScroll: true, Node.IsShown: true })!;
        while (row.currentIndex > 0)
            Turn("MainMenu/leftButton");
        for (int chapter = 1; chapter <= GameConstants.LAST_CHAPTER && ChapterRow.Level(chapter) is { levelUnlocked: true }; chapter++)
        {
            if (chapter > 1)
                Turn("MainMenu/rightButton");
            if (!menu.Offers($"Chapter{chapter}/tapToPlay"))
                Complain($"chapter {chapter} is open and cannot be played");
        }

        void Turn(string button)
        {
            menu.Press(button);
            game.Wait(0.5f);
        }
    }

    /// <summary>After a power cut everything that the player owned must still be there.</summary>
    private void FailPower()
    {
        var had = new Belongings();
        Stop(isPowerCut: true);
        Start();
        if (had.ChangeTo(found) is { Length: > 0 } change)
            Complain($"after a power cut: {change}");
        // An announcement may lie over the menu, and a new player starts in a mission.
        FindHome();
    }

    /// <summary>Also, every screen must look as it did before.</summary>
    private void CheckFiles()
    {
        MenuScreen[] calm = game.World.WantsToQuit || IsDeleted ? [] : [.. screens.Where(StaysTheSame).Distinct()];
        // What is told only once has been told after the first round.
        foreach (MenuScreen screen in calm)
            Look(screen);
        string[][] looked = [.. calm.Select(Look)];
        FailPower();
        for (int i = 0; i < calm.Length; i++)
            if (MenuLook.Difference(looked[i], Look(calm[i])) is { } difference)
                Complain($"{calm[i].Name} looks different after a new start: {difference}");
    }

    /// <summary>The mission at the end of the evening may have opened another chapter, and the row of cards stays where it was turned to.</summary>
    private bool StaysTheSame(MenuScreen screen) =>
        screen.IsMenu && !screen.Way.Contains("leftButton") && (screens[^1].IsMenu || !screen.Way.Contains("Chapter"));

    /// <summary>Goes to a screen and back by the back key.</summary>
    private string[] Look(MenuScreen screen)
    {
        screen.Reach(game, menu);
        game.Wait(4);
        // The armory remembers the weapon in the middle as long as the program runs.
        if (game.World.FindAll<CarouselScroll>().Find(static row => row is { isChapterScroll: false, Node.IsShown: true }) is { } row
            && menu.Offers(row.leftButton!.Node.Name))
            menu.TurnTo(row, 0);
        string[] look = MenuLook.Of(game.World);
        for (int i = 0; !IsHome; i++)
        {
            if (i == LongestWay)
                throw new StuckException($"the back key does not lead from {screen.Name} to the menu");
            game.World.Touches.PressBack();
            game.Wait(1);
            game.Until(static () => !GameManager.Instance.IsLoading, 60, "loads for ever");
        }
        return look;
    }
}
