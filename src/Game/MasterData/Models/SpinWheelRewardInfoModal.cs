namespace Velbrand;

/// <summary>The fields of the reward wheel.</summary>
public sealed class SpinWheelRewardInfoModal
{
    public float rewardMultiplier;
    public List<SpinWheelRewardItemInfoModal> rewardsInfo = [];
}

public sealed class SpinWheelRewardItemInfoModal
{
    public enum SpinWheelRewardType
    {
        None = 0,
        Intel = 1,
        Badges = 2,
        AR = 3,
        Knife = 4,
        Pistol = 5,
        ShoeKnife = 6,
        UmbrellaGun = 7,
        AutomaticGun = 8,
        SleepingDart = 9,
        CufflinkMine = 10,
        Grenade = 11,
    }

    public int rewardValue;
    public SpinWheelRewardType rewardType;
}
