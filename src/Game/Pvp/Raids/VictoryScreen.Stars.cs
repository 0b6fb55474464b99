namespace Velbrand;

// The report falls on the table, then the lamps over its stars go on, one after the other, again and again.
public sealed partial class VictoryScreen
{
    private const float StarPause = 1, RoundPause = 0.5f, FallTime = 0.2f, FallHeight = 900;
    private const float ScrapsWay = 900, ScrapsTime = 1.6f, ScrapsFade = 0.3f;

    public Area report = null!;

    /// <summary>Called when the player has seen the report.</summary>
    public void EnableButtons()
    {
        (successBtn.Active, failureBtn.Active) = (!isMissionfailed, isMissionfailed);
        // A built-in opponent cannot answer. The exit button takes the place of the first one.
        if (Kind == LOADED_LEVEL_TYPE.PVP && Raids is not { IsBuiltInOpponent: false })
        {
            foreach (Node button in againButtons)
                button.Active = false;
            failureBtn.Find("menu")?.Area!.AnchoredPosition = againButtons[^1].Area!.AnchoredPosition;
        }
        StartRoutine(PlayStarAnimations());
    }

    public void PlayStarEffect(int index)
    {
        if (index < 0 || index >= threeStarEffect.Length)
            return;
        threeStarEffect[index].Active = true;
        if (threeStarEffect[index].Find("scraps") is { } scraps)
            Scatter(scraps);
    }

    /// <summary>Lets scraps of paper rain over the report when all three stars were won.</summary>
    private void Scatter(Node scraps)
    {
        Area paper = scraps.Area!;
        paper.SlideTo(paper.AnchoredPosition - new Vector2(0, ScrapsWay), ScrapsTime).Ease(Ease.Linear).Then(() => scraps.Active = false);
        Later(ScrapsTime - ScrapsFade, () => scraps.Get<Image>()?.FadeTo(0, ScrapsFade));
    }

    public IEnumerator<Wait> PlayStarAnimations()
    {
        int won = Stars, hint = won == 0 ? 1 : 0;
        while (Kind == LOADED_LEVEL_TYPE.PVP)
        {
            yield return RoundPause;
            for (int i = 0; i < AllStars.Length; i++)
            {
                Point(AllStars[i].Node, i < won, hint, isOn: true);
                yield return StarPause;
                Point(AllStars[i].Node, i < won, hint, isOn: false);
            }
        }
    }

    /// <summary>Swings a star that was won. A missing star shows how to win it.</summary>
    private static void Point(Node star, bool isWon, int hint, bool isOn)
    {
        if (isWon)
            star.Get<Animator>()?.On = isOn;
        else
            star.Children[hint].Active = isOn;
    }

    private void Open()
    {
        Vector2 place = report.AnchoredPosition;
        report.AnchoredPosition = place + new Vector2(0, FallHeight);
        report.SlideTo(place, FallTime).Ease(Ease.SineIn);
        StartRoutine(AwaitReader(EnableButtons));
    }
}
