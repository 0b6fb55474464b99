namespace Velbrand;

// The case that a level may hand out. No level of the campaign does.
public sealed partial class MissionCompleteScene
{
    private static readonly string[] cases = ["", "wooden_box", "silver_box", "leather_box", "gold_box", "epic_box"];

    /// <summary>In the panel that is shown with the buttons.</summary>
    public Image? briefCaseImage;

    private bool hasReward;

    public void AwardRewards()
    {
        if (Manager.owDataHolder.GetLevel(Player.currentLevel) is not { badgesRewarded: true })
            hasReward = false;
    }

    public void AwardRewardsForFailure()
    {
    }

    /// <summary>A film that pays intel.</summary>
    public void freeVideosButtonAction() => Manager.ShowVideoAd(intelReward: true);

    public BluePrintModel.BluePrintType getBluePrintTypeForString(string? type) => BluePrintModel.TypeNamed(type);

    /// <param name="type">From 1, the cheapest, to 5.</param>
    public Sprite? GetBriefCaseForType(int type) =>
        World.Resources.Load<Sprite>(type >= 1 && type < cases.Length ? $"Sprites/Store_Icons/{cases[type]}" : "");
}
