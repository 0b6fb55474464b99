using static Velbrand.SpinWheelRewardItemInfoModal;

namespace Velbrand;

/// <summary>The wheel of the day: one free spin, and a second one with doubled prizes.</summary>
public sealed partial class spinWheel : Component
{
    /// <summary>The field that each of the angles brings to the top.</summary>
    private static readonly int[] fieldOfAngle = [0, 1, 7, 6, 5, 4, 3, 2];

    /// <summary>Where the disc may stop, each equally often.</summary>
    private readonly float[] _sectorsAngles = [15, -30, 75, 120, 175, 225, 255, 300];

    private SpinWheelRewardInfoModal rewards = new();

    /// <summary>The day whose spins are offered.</summary>
    private long day;

    public WheelDisc disc = null!;
    public bool isFreeSpin, doubleRewards;

    /// <summary>Where the disc stops this time.</summary>
    public float randomFinalAngle;

    /// <summary>The last prize of each kind since the wheel was opened.</summary>
    public long purchasedIntel;
    public int purchasedBadges;

    private static GameManager Manager => GameManager.Instance;

    private static GameSessionHandler Player => Manager.gameSessionHandler;

    private static GameSession Session => Player.gameSession!;

    private SpinWheelRewardItemInfoModal? Won => GetRewardForAngle(randomFinalAngle);

    private float Factor => doubleRewards ? rewards.rewardMultiplier : 1;

    public override void Enabled()
    {
        if (Player?.gameSession is null)
            return;
        TurnBack();
        (purchasedIntel, purchasedBadges) = (0, 0);
        OfferSpins();
        ShowRule();
        StartRoutine(AwaitMidnight());
    }

    /// <summary>The prize is credited even if the player leaves while the wheel turns.</summary>
    public override void Disabled()
    {
        if (_isStarted)
            Stop();
    }

    /// <summary>Offers what is left of today's spins.</summary>
    private void OfferSpins()
    {
        day = GameSession.Today;
        Session.NoteDay();
        Player.SaveSoon();
        rewards = WheelDisc.Rewards;
        isFreeSpin = Session.SpinsTaken == 0;
        doubleRewards = false;
        SetUIforSpin(false);
        PutOut();
        ShowSpins();
        dismissButton.Active = !isFreeSpin;
    }

    private IEnumerator<Wait> AwaitMidnight()
    {
        while (true)
        {
            yield return 1;
            if (_isStarted || day == GameSession.Today)
                continue;
            OfferSpins();
            // The last prize may still be read.
            if (rulePage.Active)
                ShowRule();
        }
    }

    public void SetUIforSpin(bool isDoublebonus) => disc.Show(rewards, isDoublebonus ? rewards.rewardMultiplier : 1);

    public void startRotate()
    {
        if (_isStarted || !Session.CanSpin)
            return;
        // Midnight has just passed, and the wheel still offers the spins of the day before.
        if (day != GameSession.Today)
            OfferSpins();
        if (isFreeSpin)
            Turn();
        else
            OfferBonusSpin();
    }

    public void DismissPanel()
    {
        AnalyticsManager.FireAnalyticsEvent("spin_wheel_closed", new() { ["playerLevel"] = Invariant.Text(Player.level) });
        Manager.uiManager.BackClick();
    }

    public SpinWheelRewardItemInfoModal? GetRewardForAngle(float angle) =>
        GetGlowIndexForAngle(angle) is { } field ? rewards.rewardsInfo.ElementAtOrDefault(field) : null;

    public int? GetGlowIndexForAngle(float angle) =>
        Array.IndexOf(_sectorsAngles, angle) is var index and >= 0 ? fieldOfAngle[index] : null;

    /// <summary>The wheel stands still: the player gets what it shows.</summary>
    public void AddRewardsAndUpdateUi()
    {
        if (Won is not { } won)
            return;
        int amount = (int)(won.rewardValue * Factor);
        bool isIntel = won.rewardType == SpinWheelRewardType.Intel;
        if (isIntel)
            purchasedIntel = amount;
        else
            purchasedBadges = amount;
        // A turn that began before midnight takes none of the new day's spins.
        if (day >= GameSession.Today)
            Session.NoteSpin();
        Player.UpdateScore(0, isIntel ? amount : 0, isIntel ? 0 : amount, 0, forceAdd: true);
        AnalyticsManager.FireAnalyticsEvent(doubleRewards ? "spinWheel_paid" : "spinWheel_free", new()
        {
            ["playerLevel"] = Invariant.Text(Player.level),
            ["rewardType"] = won.rewardType.ToString(),
            ["intelReward"] = Invariant.Text(purchasedIntel),
            ["badgesReward"] = Invariant.Text(purchasedBadges),
        });
    }

    /// <summary>The prizes double before the next spin.</summary>
    private void OfferBonusSpin()
    {
        isFreeSpin = doubleRewards = true;
        SetUIforSpin(true);
        PutOut();
        ShowRule();
        ShowSpins();
    }
}
