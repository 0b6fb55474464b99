namespace Velbrand;

/// <summary>Words that rise from a place and disappear.</summary>
public sealed class RewardTextPopUp : Component
{
    private const float Rise = 7, Seconds = 1;

    public WorldText? text;

    /// <summary>The words always rise equally far and fast, whatever the arguments say.</summary>
    public void updateRewardText(string rewardText, float animationDuration, float distance)
    {
        text ??= Node.GetBelow<WorldText>();
        if (text is null)
            return;
        text.Text = Invariant.Upper(rewardText);
        text.Node.MoveTo(Node.Position + new Vector3(0, Rise, 0), Seconds).Then(() => Node.Destroy());
    }
}
