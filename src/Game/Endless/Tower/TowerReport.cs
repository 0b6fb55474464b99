/*
 * Fills the sheet once from the run and the mission, drops it into place, and passes ShowButtons
 * to AwaitReader. The buttons' visibility is also the state that decides whether there is a way
 * back.
 */
namespace Velbrand;

/// <summary>The end of a run: how far the hero came, and a button to try again.</summary>
public sealed class TowerReport : UIBase
{
    private const float AgainTime = 0.5f, FallHeight = 900, FallTime = 0.2f;

    public Label title = null!, kills = null!, time = null!, best = null!, bestCaption = null!, floor = null!;
    public Colour record;
    public Area sheet = null!;
    public Node buttons = null!;

    private static GameManager Manager => GameManager.Instance;

    public override void Created()
    {
        if (Tower.Instance is not { } run || LevelManager.Instance is not { } mission)
            return;
        LocalizationManager texts = LocalizationManager.Instance;
        title.Text = texts.GetText("towerFloorReached").Replace("#", Invariant.Text(run.Reached));
        kills.Number = mission.enemiesKilled;
        // The cast comes first, so fractions are cut off: 125.9 gives 125 / 60 = 2 and 125 % 60 =
        // 5, shown as 2:05. Hours stay in the minutes.
        time.Text = $"{(int)run.Time / 60}:{(int)run.Time % 60:00}";
        best.Number = Tower.Record;
        floor.Number = run.Reached;
        bestCaption.Text = Invariant.Upper(texts.GetText(run.IsNewRecord ? "towerNewBest" : "towerBest"));
        if (run.IsNewRecord)
            best.Colour = record;
        // Read before the sheet is lifted, because the slide has to end at this resting place.
        Vector2 place = sheet.AnchoredPosition;
        sheet.AnchoredPosition = place + new Vector2(0, FallHeight);
        sheet.SlideTo(place, FallTime).Ease(Ease.SineIn);
        buttons.Active = false;
        StartRoutine(AwaitReader(ShowButtons));
    }

    public void PlayAgain() => TowerEntry.Start(AgainTime);

    public void GoToBase() => BackButtonPress();

    /// <summary>
    /// Hiding the buttons in Created therefore withdraws the way back until ShowButtons runs.
    /// </summary>
    public override bool HasWayBack => buttons.Active;

    public override void BackButtonPress() =>
        Manager.LoadScene(SceneNames.BaseBuilder, "", LOADED_LEVEL_TYPE.BASEB_UILDER_EDITOR, LoadTime.Usual);

    private void ShowButtons() => buttons.Active = true;
}
