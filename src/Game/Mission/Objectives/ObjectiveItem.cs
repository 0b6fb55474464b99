namespace Velbrand;

/// <summary>A row in a list of objectives: what to do, how much of it is done, and the star that it is worth.</summary>
public sealed class ObjectiveItem : Component
{
    public Label description = null!;
    /// <summary>Hidden when there is only one thing to do.</summary>
    public Label count = null!;
    public Node star = null!;

    public Objective? Objective { get; private set; }

    public int Number { get; private set; }

    public void Init(Objective data, int no)
    {
        Objective = data;
        Number = no;
        description.Text = LocalizationManager.Instance.Translate(data.description);
        count.Node.Active = data.totalCount != 1;
        count.Text = $"{data.completedCount}/{data.totalCount}";
        star.Active = data.IsDone;
    }
}
