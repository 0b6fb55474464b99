/*
 * Checks the queue of AlertController: alerts wait for each other, every answer goes to the
 * handler of its own alert, and waiting alerts outlive a change of scene. Tests ask through Ask,
 * press buttons on the current view and read the answers list, which also records what was on show
 * when the handler ran.
 */
namespace Velbrand.Tests;

public sealed class AlertTests : IDisposable
{
    private readonly MenuStage stage = new();
    private readonly List<string> answers = [];

    private AlertController Alerts => stage.Screens.alertController;

    /// <summary>
    /// Looked up anew at each read, so after an answer it is the view of the next alert; keep a
    /// reference to go on using the old one.
    /// </summary>
    private AlertView View => Alerts.CurrentAlert!.Get<AlertView>()!;

    public void Dispose() => stage.Dispose();

    [Fact]
    public void Alerts_come_one_after_the_other_and_each_answer_reaches_its_own_asker()
    {
        Ask("a");
        Ask("b");
        Ask("c");
        Assert.Equal("A", View.titleText.Text);
        // Closed by the back key: no handler is called, not even later.
        Alerts.RemoveAlert(false);
        // B is on show now, and its right button is found as the parent of its label. The answers
        // below prove that C is already up when B's handler runs.
        View.rightButtonText.Node.Parent!.Get<Button>()!.Clicked.Raise();
        Assert.Equal("C", View.titleText.Text);
        View.OnLeftButtonClick();
        Assert.Equal(["b True, next C", "c False, next none"], answers);
    }

    [Fact]
    public void A_second_finger_does_not_answer_the_next_alert()
    {
        Ask("a");
        Ask("b");
        AlertView first = View;
        first.OnRightButtonClick();
        // The view of A has been answered, so this second click must neither call A's handler
        // again nor answer B.
        first.OnLeftButtonClick();
        Assert.Equal(["a True, next B"], answers);
        Assert.Equal("B", View.titleText.Text);
    }

    [Theory]
    [InlineData(AlertType.NormalOkAlert, "", "OKAY")]
    [InlineData(AlertType.NormalOkCancelAlert, "CANCLE", "OKAY")]
    [InlineData(AlertType.OnlyMessageAlert, "", "")]
    public void Buttons_follow_the_kind(AlertType type, string left, string right)
    {
        Alerts.ShowCommonAlert("title", "message", type: type);
        // A hidden label counts as empty, whatever text it still holds.
        Assert.Equal((left, right), (Shown(View.leftButtonText), Shown(View.rightButtonText)));

        static string Shown(Label label) => label.Node.IsShown ? label.Text : "";
    }

    [Fact]
    public void An_alert_that_lost_its_scene_is_shown_again_in_the_next()
    {
        Ask("a");
        Ask("b");
        // A was on show and B waiting; in the new scene A has to come back first, still able to
        // reach its handler.
        stage.OpenScene();
        Assert.Equal("A", View.titleText.Text);
        View.OnRightButtonClick();
        Assert.Equal(["a True, next B"], answers);
        // B goes without an answer, which leaves the queue empty but fit for a new alert.
        Alerts.RemoveAndDeQueueAlert();
        stage.World.Frame(0.02f);
        Assert.Null(Alerts.CurrentAlert);
        Ask("c");
        Assert.Equal("C", View.titleText.Text);
    }

    [Fact]
    public void An_alert_of_the_menus_does_not_lie_over_a_mission()
    {
        stage.World.Scenes.Source = static name => Template.Parse(name, "[]");
        Ask("a");
        Open(SceneNames.Mission);
        Assert.Null(Alerts.CurrentAlert);
        // An alert asked during the mission is shown at once, ahead of A, which waits for the main
        // menu.
        Ask("b");
        Assert.Equal("B", View.titleText.Text);
        View.OnRightButtonClick();
        Open(SceneNames.MainMenu);
        Assert.Equal("A", View.titleText.Text);

        void Open(string scene)
        {
            stage.World.Scenes.Load(scene);
            stage.OpenScene();
        }
    }

    private void Ask(string name)
    {
        // The name goes in as lower case and appears as a title in capitals, hence "a" in the
        // answers and "A" in the view.
        Alerts.Ask(name, "sure?", "no", "yes", Answered);

        void Answered(bool isRight, bool isBack) =>
            answers.Add($"{name} {isRight}, next {(Alerts.CurrentAlert is null ? "none" : View.titleText.Text)}");
    }
}
