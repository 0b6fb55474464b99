namespace Velbrand;

// The case that a level may award. No level of the campaign does.
public sealed partial class MissionCompleteScene
{
    /// <summary>The case's picture in the panel that is shown with the buttons.</summary>
    public Image? briefCaseImage;

    /// <summary>Has no effect, like the one below.</summary>
    public void AwardRewards()
    {
    }

    public void AwardRewardsForFailure()
    {
    }

    /// <summary>A video ad that pays intel.</summary>
    public void freeVideosButtonAction() => Manager.ShowVideoAd(intelReward: true);

    public BluePrintModel.BluePrintType getBluePrintTypeForString(string? type) => BluePrintModel.TypeNamed(type);

    public Sprite? GetBriefCaseForType(int type) => Briefcases.PictureOf(type);
}
