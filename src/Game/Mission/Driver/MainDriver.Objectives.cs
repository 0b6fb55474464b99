namespace Velbrand;

// The mentor says what is to be done: a panel that slides in from the right for a while.
public sealed partial class MainDriver
{
    public Node campaignObjectivesPopUp = null!;
    public Label dalmerHint = null!, dalmerHint2 = null!;

    /// <summary>The mentor's button.</summary>
    public Node DalmerView = null!;
}
