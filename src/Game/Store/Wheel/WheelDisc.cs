namespace Velbrand;

/// <summary>The disc of the reward wheel with its eight fields.</summary>
public sealed class WheelDisc : Component
{
    public const int Fields = 8;

    public Label[] allRewardTexts = [];
    public Image[] allRewardIcons = [];

    /// <summary>The lights over the fields.</summary>
    public Image[] rewardHighlightImages = [];
    public Colour plain, lit;

    /// <summary>The delivered rewards, unless the server has sent eight others.</summary>
    public static SpinWheelRewardInfoModal Rewards => GameManager.Instance.owDataHolder.spinWheelRewardsInfo is { rewardsInfo.Count: Fields } sent
        ? sent : (SpinWheelRewardInfoModal)JsonRecord.Parse(World.Current.Resources.Load<string>("DataFiles/WheelRewards"));

    public override void Created() => Show(Rewards, factor: 1);

    public void Show(SpinWheelRewardInfoModal wheel, float factor)
    {
        for (int i = 0; i < Math.Min(wheel.rewardsInfo.Count, allRewardTexts.Length); i++)
        {
            SpinWheelRewardItemInfoModal reward = wheel.rewardsInfo[i];
            allRewardTexts[i].Text = Invariant.Text(factor * reward.rewardValue);
            allRewardIcons[i].Sprite = PictureOf(reward);
        }
    }

    public void Light(int field, bool isLit)
    {
        rewardHighlightImages[field].Node.Active = isLit;
        allRewardTexts[field].Colour = isLit ? lit : plain;
    }

    /// <summary>Whatever is not intel is paid in badges.</summary>
    public static Sprite? PictureOf(SpinWheelRewardItemInfoModal reward) =>
        World.Current.Resources.Load<Sprite>(reward.rewardType == SpinWheelRewardItemInfoModal.SpinWheelRewardType.Intel
            ? "Sprites/Spin Wheel assets/Intel_glow" : "Sprites/Spin Wheel assets/badges_glow");
}
