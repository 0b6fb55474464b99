namespace Velbrand.Bots;

// How the player gets back into a mission: from the pause menu, from its end, from the main menu.
public sealed partial class ClumsyPlayer
{
    private readonly List<Button> buttons = [];

    /// <summary>Takes one step on the way back into a mission.</summary>
    private void FindBack()
    {
        if (AnswersQuestion())
        {
            // Such as the one before a mission begins again.
        }
        else if (game.World.FindFirst<MainMenu>() is { } menu && !GameManager.Instance.IsLoading)
            ChooseMission(menu);
        else if (LevelManager.Instance is { missionCompleted: true } && game.World.FindFirst<MissionCompleteScene>() is { } end)
            TapEnd(end);
        else if (chance.Happens(0.1))
            TapButton(static _ => true);
        else if (game.World.Scenes.Active.Name == SceneNames.BaseBuilder && chance.Happens(0.2))
            game.World.Touches.PressBack();
        game.Wait(chance.Between(0.3f, 1.5f));
    }

    private bool AnswersQuestion() => game.World.FindFirst<AlertView>() is { } alert && TapButton(button => IsIn(button.Node, alert.Node));

    private void TapEnd(MissionCompleteScene end)
    {
        if (TapButton(button => IsIn(button.Node, end.Node)))
            Count(end.isMissionfailed ? "taps after a lost mission" : "taps after a won mission");
    }

    /// <summary>Mostly resumes the mission.</summary>
    private void UsePauseMenu(MenuScene pause)
    {
        if (AnswersQuestion())
        {
            // Such as the one before the mission is lost.
        }
        else if (WantsToBeginAgain && TapButton(static button => button.Node.Name == "restart"))
        {
            // A raid cannot be restarted.
        }
        else if (chance.Happens(0.5))
            TapButton(button => IsIn(button.Node, pause.Node));
        else if (chance.Happens(0.3))
            game.World.Touches.PressBack();
        else
            TapButton(static button => button.Node.Name == "resume");
        game.Wait(chance.Between(0.1f, 2));
    }

    private void ChooseMission(MainMenu menu)
    {
        if (game.World.FindFirst<LevelScreen>() is { } brief)
        {
            // The help about a weapon covers the screen.
            if (!TapButton(button => IsIn(button.Node, brief.startButton) || IsIn(button.Node, brief.skipButton) || chance.Happens(0.1)))
                TapButton(static _ => true);
        }
        else if (menu.resumePopUp.Node.IsShown)
            TapButton(button => IsIn(button.Node, menu.resumePopUp.Node));
        else if (game.World.FindFirst<CarouselScroll>() is { } cards)
            ChooseCard(menu, cards);
        else
            game.World.Touches.PressBack();
    }

    private void ChooseCard(MainMenu menu, CarouselScroll cards)
    {
        int wanted = level.Chapter - 1;
        bool isTapped = cards.currentIndex != wanted
            ? TapButton(button => button == (cards.currentIndex < wanted ? cards.rightButton : cards.leftButton))
            : TapButton(button => menu.Node.GetAllBelow<ChapterBehaviour>().Any(card => card.chapterIndex == level.Chapter && card.tapToPlay == button));
        // Another screen covers the cards.
        if (!isTapped)
            game.World.Touches.PressBack();
    }

    /// <summary>Taps one of the visible buttons that match; false when there is none.</summary>
    private bool TapButton(Func<Button, bool> isWanted)
    {
        buttons.Clear();
        foreach (Button button in game.World.FindAll<Button>())
            if (button.Interactable && button.Node.Area is { } area && isWanted(button)
                && game.World.Interface.At(area.ScreenMiddle) is { } top && IsIn(top, button.Node))
                buttons.Add(button);
        if (buttons.Count == 0)
            return false;
        Button chosen = chance.Any(buttons);
        Count($"button {chosen.Node.Name}");
        hands.Tap(chosen.Node.Area!);
        return true;
    }

    private static bool IsIn(Node? node, Node whole)
    {
        while (node is not null && node != whole)
            node = node.Parent;
        return node is not null;
    }
}
