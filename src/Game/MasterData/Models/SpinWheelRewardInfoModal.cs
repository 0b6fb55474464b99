namespace Velbrand;

/// <summary>The fields of the reward wheel.</summary>
public sealed class SpinWheelRewardInfoModal
{
    private static readonly SavedForm<SpinWheelRewardInfoModal> Form = new SavedForm<SpinWheelRewardInfoModal>()
        .List("rewardsInfo", w => ref w.rewardsInfo, item => item, json => (SpinWheelRewardItemInfoModal)json)
        .Float("rewardMultiplier", w => ref w.rewardMultiplier);

    /// <summary>The factor for the rewards of the bonus spin.</summary>
    public float rewardMultiplier;
    public List<SpinWheelRewardItemInfoModal> rewardsInfo = [];

    public static implicit operator JsonRecord(SpinWheelRewardInfoModal wheel) => Form.Write(wheel);

    public static explicit operator SpinWheelRewardInfoModal(JsonRecord json) => Form.Read(json, new());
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

    public static implicit operator JsonRecord(SpinWheelRewardItemInfoModal item) =>
        new JsonRecord().Put("rewardValue", item.rewardValue).Put("rewardType", item.rewardType.ToString());

    /// <summary>Reads a reward. Throws for an unknown kind, which could not be credited.</summary>
    public static explicit operator SpinWheelRewardItemInfoModal(JsonRecord json) => new()
    {
        rewardValue = json.Int("rewardValue"),
        // The parser alone would take numbers and lists of names too.
        rewardType = Enum.IsDefined(typeof(SpinWheelRewardType), json.Text("rewardType"))
            ? Enum.Parse<SpinWheelRewardType>(json.Text("rewardType")) : throw new FormatException($"the wheel has no reward \"{json.Text("rewardType")}\""),
    };
}
