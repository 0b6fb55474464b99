/*
 * Each SetView call fills the labels, activates the node and schedules dsiableView, which hides it
 * again.
 */
namespace Velbrand;

/// <summary>Shows one objective with its count for a few seconds.</summary>
public sealed class ObjectiveView : Component
{
    private const float SecondsShown = 5;

    public Label objectiveName = null!;
    public Label totalCount = null!;
    public Label completedCount = null!;
    public Node checkMark = null!;

    public void SetView(Objective objective)
    {
        // A hide still pending from the previous objective would otherwise cut this one short.
        CancelLater(dsiableView);
        Node.Active = true;
        objectiveName.Text = LocalizationManager.Instance.Translate(objective.name);
        // With 2 of 5 done, the labels get "/5" here and 2 below.
        totalCount.Text = $"/{objective.totalCount}";
        completedCount.Number = objective.completedCount;
        checkMark.Active = objective.IsDone;
        Later(SecondsShown, dsiableView);
    }

    public void dsiableView()
    {
        checkMark.Active = false;
        Node.Active = false;
    }
}
