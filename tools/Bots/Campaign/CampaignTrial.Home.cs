/*
 * Steers the menus between missions: it picks a chapter, collects what the player has earned and
 * buys improvements. Live calls GoTo before a mission, and WaitForMenu and SpendEvening after it.
 * SpendEvening visits the screens in a fixed order and writes the results into the ChapterRow. The
 * helpers rely on the screen that the step before has left open, so each closes its own panels
 * before the next begins.
 */
namespace Velbrand.Bots;

// What the player does between two missions.
internal sealed partial class CampaignTrial
{
    private void GoTo(int chapter, bool isHard)
    {
        // The settings are opened only when the difficulty has to change.
        if (IsHard != isHard)
        {
            menu.Press("settings");
            menu.Press(isHard ? "hardButton" : "easyButton");
            menu.Press("Settings_Panel/stage/back");
        }
        game.Wait(1);
        // Chapters count from 1, the cards of the carousel from 0.
        menu.TurnTo(game.World.FindFirst<CarouselScroll>()!, chapter - 1);
        menu.Press($"Chapter{chapter}/tapToPlay");
        menu.Press("skipButton");
        menu.Press("startButton");
    }

    /// <summary>Also reads the announcements that come first.</summary>
    private void WaitForMenu()
    {
        // Any of four things may come first after a start or a mission, so waiting for the
        // settings button alone could run into the limit of 60 s.
        game.Until(() => menu.Offers("settings") || menu.Sees("HardModePopUp") || menu.Offers("right/button")
            || game.World.FindFirst<LevelUpScreen>() is not null, 60, "waits for the menu");
        game.Wait(2);
        CloseLevelUps();
        if (menu.Offers("right/button"))
            menu.Press("right/button");
        if (!menu.Sees("HardModePopUp"))
            return;
        // The announcement leads through several panels, whose buttons have to be pressed in this
        // order.
        foreach (string button in (string[])["HMInfoPopUp/okay", "HMSettingsInfoPopUp/okay", "Settings_Panel/stage/back", "HMOkButton"])
            menu.Press(button);
    }

    private void CloseLevelUps()
    {
        // Another level-up may follow the one just closed, so the search is repeated until none is
        // found.
        while (game.World.FindFirst<LevelUpScreen>() is { } screen)
        {
            menu.Press(screen.Node.Root.GetBelow<Button>()!.Node.Name);
            game.Wait(1);
        }
    }

    private void SpendEvening(ChapterRow row)
    {
        // Income comes before spending, so that Spend can use all of it. The awards are collected
        // before the finds, since operands are evaluated from left to right.
        row.Awards = Gain(CollectAwards) + Gain(CollectFinds);
        GoHome();
        row.Gifts = Gain(TakeGifts);
        row.Wheel = Gain(TurnWheel);
        for (int i = 0; i < (options.Number("--raids") ?? 0); i++)
            row.Raids += Gain(Raid);
        row.Badges = Gain(SellBadges);
        // GoHome has led to the hideout, and the armory is opened from the campaign menu.
        menu.Press("campaign");
        WaitForMenu();
        row.Bought = Spend();
    }

    private void GoHome()
    {
        menu.Press("hideout");
        game.Wait(3);
        CloseLevelUps();
    }

    /// <summary>
    /// Measures the change in intel, so anything spent inside the action would lower the result.
    /// </summary>
    private static long Gain(Action act)
    {
        long had = Player.intel;
        act();
        return Player.intel - had;
    }

    private void CollectAwards()
    {
        menu.Press("awards");
        game.Wait(0.5f);
        // Stops at a full storage even if awards are left; those can be collected on a later
        // evening.
        while (Player.intel < Player.totalIntelStorage && menu.Offers("Achievements_Panel/collectButton"))
        {
            menu.Press("Achievements_Panel/collectButton");
            game.Wait(0.3f);
        }
        menu.Press("Achievements_Panel/stage/back");
    }

    private void CollectFinds()
    {
        menu.Press("collection");
        for (int owner = 1; owner <= Catalogue.collections.Count; owner++)
        {
            menu.Press($"homeScreen/tab{owner}");
            game.Wait(0.3f);
            if (menu.Offers("collectionsScreen/collectButton"))
                menu.Press("collectionsScreen/collectButton");
            // This leaves the owner's page for the tabs; the press after the loop leaves the panel
            // itself.
            menu.Press("Collectibles_Panel/stage/back");
            game.Wait(0.3f);
        }
        menu.Press("Collectibles_Panel/stage/back");
    }

    private void TakeGifts()
    {
        Enter("store");
        game.Wait(1);
        while (menu.Offers("gifts/openButton") || menu.Offers("gifts/buyButton"))
        {
            // Read before the press, which changes what is offered. Only an opened gift shows a
            // pack that has to be taken.
            bool isClosed = menu.Offers("gifts/openButton");
            menu.Press(isClosed ? "gifts/openButton" : "gifts/buyButton");
            if (isClosed)
                menu.Press("SpecialPack/take");
            game.Wait(4);
        }
        menu.Press("OffersPanel/stage/back");
    }

    private void TurnWheel()
    {
        Enter("news");
        menu.Press("wheel/open");
        while (menu.Offers("sheet/spin"))
        {
            menu.Press("sheet/spin");
            game.Wait(8);
        }
        menu.Press("WheelPanel/stage/back");
        menu.Press("NewsPanel/stage/back");
    }

    /// <summary>Badges are good for nothing else.</summary>
    private void SellBadges()
    {
        Enter("store");
        menu.Press("tabs/intel");
        game.Wait(0.5f);
        // Badges are kept when no improvement is left to buy. At a steady price of 50, 120 badges
        // pay for two packs and leave 20. A price of 0 or less ends the loop.
        while (Wish.Next is not null && menu.Offers("pack1/buyButton") && Catalogue.GetPurchaseIntelCostPackOfType(1) is > 0 and var price && price <= Player.badges)
        {
            menu.Press("pack1/buyButton");
            game.Wait(3);
        }
        menu.Press("OffersPanel/stage/back");
    }

    private void Raid()
    {
        Enter("raids");
        menu.Press("startButton");
        WaitForMission();
        // A lost raid changes only the button that leads out. A StuckException is not caught here
        // and ends the campaign in Play.
        string button = "successBtn/menu";
        try
        {
            new Walkthrough(game, LevelOf(GameManager.Instance.CurrentBaseName), "quiet").Play();
        }
        catch (DefeatException)
        {
            button = "failureBtn/menu";
        }
        menu.Press(button);
        WaitForMenu();
        // The next raid or sale enters through the hideout again.
        GoHome();
    }

    /// <summary>Buys improvements, the cheapest first, while the intel lasts.</summary>
    private string Spend()
    {
        List<string> bought = [];
        menu.Press("armory");
        game.Wait(0.5f);
        // Wish.Next is asked anew in each round, because a purchase changes both the levels and
        // the intel.
        while (Wish.Next is { } wish && wish.Price <= Player.intel)
        {
            string name = Catalogue.GetArmory(wish.Weapon)!.objectName;
            long left = Player.intel - wish.Price;
            // Skips the carousel of the chapters and any that is hidden, so the row of weapons on
            // show is found.
            CarouselScroll row = game.World.FindAll<CarouselScroll>().Find(static row => !row.isChapterScroll && row.Node.IsShown)!;
            // Inactive cards are left out, as they would shift the index that TurnTo gets.
            List<Node> cards = [.. row.Node.Get<ScrollView>()!.Content!.Node.Children.Where(static card => card.Active)];
            menu.TurnTo(row, cards.FindIndex(card => card.Name == name));
            menu.Press($"{name}/upgradeButton");
            // An earlier tap would count as a double click.
            game.Wait(0.6f);
            // Both the balance and the level must be right: with 120 intel and a price of 50,
            // exactly 70 must remain. Otherwise the campaign ends here, because going on could
            // repeat the same purchase endlessly.
            if ((Player.intel, Session.armoryData.GetArmoryLevel(wish.Weapon)) != (left, wish.Level))
                throw new StuckException($"wants {name} {wish.Level} for {wish.Price}, and has {Player.intel} in place of {left}");
            bought.Add($"{name} {wish.Level}");
        }
        menu.Press("Armory_Panel/stage/back");
        return string.Join(", ", bought);
    }

    /// <summary>Goes to a room of the hideout and through its door.</summary>
    private void Enter(string room)
    {
        menu.Press($"scrollMenu/{room}");
        menu.Press($"{room}/panel/sheet/open");
    }
}
