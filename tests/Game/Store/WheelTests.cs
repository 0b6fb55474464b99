/*
 * Checks the daily wheel: a free spin and a bonus spin a day, the prize at the top, and what
 * happens when the clock jumps or midnight passes. Open brings up the panel, and Spin turns the
 * disc and compares the player's gain with the field at the top, so each test that calls it checks
 * the payment too. After a prize, one tap on the spin button leads on to the bonus and the next
 * tap turns it, which is why a lone tap often stands before Spin. Tests move the clock by writing
 * ServerStartupTime.
 */
namespace Velbrand.Tests;

public sealed class WheelTests : IDisposable
{
    private const long Day = 86400;

    /// <summary>
    /// The wheel's day ends at local midnight, so the date is marked as local before it becomes
    /// seconds; the tests then do not depend on the machine's time zone.
    /// </summary>
    private readonly long midnight = new DateTimeOffset(DateTime.SpecifyKind(new(2027, 1, 15), DateTimeKind.Local)).ToUnixTimeSeconds();

    private readonly MainMenuStage hideout = new(SceneNames.BaseBuilder);

    private GameSessionHandler Player => hideout.Player;

    private spinWheel Wheel => hideout.World.FindFirst<spinWheel>()!;

    public void Dispose() => hideout.Dispose();

    /// <summary>What stands at the top afterwards is what he has got, whatever the dice say.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void It_turns_once_a_day_and_once_more_for_double(int seed)
    {
        // A fixed seed makes each run repeatable, and three seeds vary where the disc stops.
        hideout.World.Random = new(seed);
        ServerTimer.Instance.ServerStartupTime = 1_800_000_000;
        Open();
        Assert.False(Wheel.dismissButton.IsShown);
        Spin();
        hideout.Tap(Wheel.spinButton.Node);
        Spin();
        Assert.False(Wheel.spinButton.Interactable);
        hideout.Tap(Wheel.dismissButton);
        Open();
        // Nothing of the last visit may show on the reopened wheel: the disc is unturned and the
        // amounts are zero, but the spins stay used up.
        Assert.Equal((false, 0, 0L, 0), (Wheel.spinButton.Interactable, Wheel.spinWheelAsset.LocalRotation.Z, Wheel.purchasedIntel, Wheel.purchasedBadges));
        hideout.Back();

        // A day later the free spin is back.
        ServerTimer.Instance.ServerStartupTime += Day;
        Open();
        Spin();
    }

    /// <summary>Whoever leaves the wheel after the free spin must not think that the day's prizes are gone.</summary>
    [Fact]
    public void The_news_page_tells_which_spin_is_left()
    {
        LocalizationManager.Instance.LoadLanguage(GameConstants.ENGLISH);
        // Each round looks at the news page and then takes the spin it announces: the free one,
        // the bonus, and in the last round none, where the name stays and the token is the used
        // one.
        foreach ((string name, bool isLeft) in new[] { ("FREE SPIN", true), ("BONUS SPIN", true), ("BONUS SPIN", false) })
        {
            hideout.Screens.CreateScreen("NewsPanel");
            hideout.Pass(0.1f);
            WheelSpin spin = hideout.World.FindFirst<NewsPanel>()!.wheelSpin;
            Assert.Equal((name, isLeft ? spin.openToken : spin.usedToken), (spin.text.Text, spin.token.Sprite));
            hideout.Back();
            Open();
            // Once the free spin is gone, this tap leads to the bonus; the check after it skips
            // the last round, when the button is dead.
            if (!Wheel.isFreeSpin && Wheel.spinButton.Interactable)
                hideout.Tap(Wheel.spinButton.Node);
            if (Wheel.spinButton.Interactable)
                Spin();
            hideout.Back();
        }
    }

    /// <summary>Today, tomorrow, and back; then a clock that was years ahead is set right.</summary>
    [Fact]
    public void Nobody_wins_by_setting_his_clock_and_nobody_waits_for_years()
    {
        // Going back from day 1 to day 0 gives nothing, nor does going from day 1000 to day 3. Day
        // 4 turns again, so a clock once far ahead costs a day and not years.
        foreach ((int day, bool turns) in new[] { (0, true), (1, true), (0, false), (1, true), (1000, true), (3, false), (4, true) })
        {
            ServerTimer.Instance.ServerStartupTime = 1_800_000_000 + day * Day;
            Open();
            // The day is compared with itself only so that a failure names it.
            Assert.Equal((day, turns), (day, Wheel.spinButton.Interactable));
            if (turns)
                Spin();
            hideout.Back();
        }
    }

    /// <summary>The player looks at the wheel, at a prize, or at the turning disc when the day ends.</summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(1, 0)]
    [InlineData(1, 1)]
    [InlineData(2, 0)]
    public void At_midnight_the_open_wheel_has_both_spins_again(int taken, int turning)
    {
        ServerTimer.Instance.ServerStartupTime = midnight - 60;
        Open();
        for (int i = 0; i < taken; i++)
        {
            // From the second spin on, the bonus has to be called up first.
            if (i > 0)
                hideout.Tap(Wheel.spinButton.Node);
            Spin();
        }
        if (turning > 0)
        {
            // The first tap calls up the bonus and the second sets it turning; no time passes, so
            // the disc is still moving when the day changes.
            hideout.Tap(Wheel.spinButton.Node);
            hideout.Tap(Wheel.spinButton.Node);
        }
        ServerTimer.Instance.ServerStartupTime = midnight;
        // Longer than the 5 seconds that Spin allows for a turn, so a moving disc has come to rest
        // too.
        hideout.Pass(6);

        // Spins of the old day, even one that ended after midnight, do not count for the new one.
        Assert.Equal(0, Player.gameSession!.SpinsTaken);
        Spin();
        hideout.Tap(Wheel.spinButton.Node);
        Spin();
        Assert.False(Wheel.spinButton.Interactable);
    }

    /// <summary>The disc has turned past midnight, and he taps on before the wheel has looked at the clock again.</summary>
    [Fact]
    public void Whoever_spins_on_at_midnight_has_one_spin_left()
    {
        ServerTimer.Instance.ServerStartupTime = midnight - 60;
        Open();
        hideout.Tap(Wheel.spinButton.Node);
        ServerTimer.Instance.ServerStartupTime = midnight;
        // Small steps stop at the first moment when the button answers again.
        while (!Wheel.spinButton.Interactable)
            hideout.Pass(0.02f);
        hideout.Tap(Wheel.spinButton.Node);
        hideout.Tap(Wheel.spinButton.Node);
        hideout.Pass(6);
        // The spin begun after midnight is the first of the new day, so one of two is taken.
        Assert.Equal(1, Player.gameSession!.SpinsTaken);
    }

    [Fact]
    public void Leaving_while_the_wheel_turns_still_gives_the_prize()
    {
        Open();
        (long, int) before = (Player.intel, Player.badges);
        hideout.Tap(Wheel.spinButton.Node);
        hideout.Pass(1);
        // The prize is not paid while the disc turns; leaving must pay it at once and count the
        // spin.
        Assert.Equal(before, (Player.intel, Player.badges));
        hideout.Back();
        Assert.NotEqual(before, (Player.intel, Player.badges));
        Assert.Equal(1, Player.gameSession!.SpinsTaken);
    }

    /// <summary>A server may send a table with weapons, which the wheel does not hand out.</summary>
    [Fact]
    public void What_is_not_intel_is_shown_and_paid_in_badges()
    {
        GameManager.Instance.owDataHolder.spinWheelRewardsInfo = new()
        {
            rewardMultiplier = 2,
            rewardsInfo = [.. Enumerable.Range(1, WheelDisc.Fields).Select(static value => new SpinWheelRewardItemInfoModal
            {
                rewardType = SpinWheelRewardItemInfoModal.SpinWheelRewardType.Pistol, rewardValue = value,
            })],
        };
        Open();
        Assert.All(Wheel.disc.allRewardIcons, static icon => Assert.NotNull(icon.Sprite));
        // Since no field is intel, Spin expects the number in badges and the intel unchanged.
        Spin();
    }

    [Theory]
    [InlineData("Gold")]
    [InlineData("2")]
    [InlineData("Intel, Badges")]
    public void Only_a_name_makes_a_prize(string type)
    {
        JsonRecord prize = new SpinWheelRewardItemInfoModal { rewardType = SpinWheelRewardItemInfoModal.SpinWheelRewardType.AR };
        Assert.Equal(SpinWheelRewardItemInfoModal.SpinWheelRewardType.AR, ((SpinWheelRewardItemInfoModal)prize).rewardType);
        // Enum.Parse would take a number or a list joined by commas, so these must be refused as
        // firmly as an unknown name.
        Assert.Throws<FormatException>(() => (SpinWheelRewardItemInfoModal)prize.Put("rewardType", type));
    }

    private void Open()
    {
        hideout.Screens.CreateScreen("WheelPanel");
        hideout.Pass(0.1f);
    }

    /// <summary>
    /// Works only when the next tap turns the disc, so the bonus must have been called up before.
    /// The amounts are noted first, because the prize is checked as a difference.
    /// </summary>
    private void Spin()
    {
        (long intel, int badges) = (Player.intel, Player.badges);
        hideout.Tap(Wheel.spinButton.Node);
        hideout.Pass(5);
        // The disc's turn moves its labels, so the highest one marks the winning field, and its
        // index also finds the reward and the highlight.
        Label top = Wheel.disc.allRewardTexts.MaxBy(static text => text.Node.Position.Y)!;
        int field = Array.IndexOf(Wheel.disc.allRewardTexts, top);
        bool isIntel = WheelDisc.Rewards.rewardsInfo[field].rewardType == SpinWheelRewardItemInfoModal.SpinWheelRewardType.Intel;
        // The gain is compared with the number on the disc, so a doubled prize must stand there
        // doubled. The other currency must not change.
        Assert.Equal((isIntel ? top.Number : 0, isIntel ? 0 : top.Number), (Player.intel - intel, Player.badges - badges));
        Assert.Equal(top.Number, Wheel.wonAmount.Number);
        Assert.True(Wheel.disc.rewardHighlightImages[field].Node.IsShown);
    }
}
