namespace Velbrand;

/// <summary>The sheet with the results and their grades.</summary>
public sealed class ResultReport : Component
{
    private const float RowShift = 35;

    public Label enmiesKilledtxt = null!, enmiesKilledRating = null!, computersHackedTxt = null!, computersHackedRating = null!,
        killCount = null!, killRating = null!;
    public Image gameRating = null!;

    /// <summary>Hidden when there is nothing to hack; then the other two rows share the space, with one line between them.</summary>
    public Node[] hackRow = [], upperRow = [], lowerRow = [];
    public Node onlyLine = null!;

    /// <summary>Colour of the number of deaths when there were too many.</summary>
    public Colour tooMany;

    public void Show(LevelManager mission, int enemies, int computers, MissionScore score, bool hasComputers)
    {
        enmiesKilledtxt.Text = $"{mission.enemiesKilled}/{enemies}";
        enmiesKilledRating.Text = MissionScore.Grade(score.Kills);
        computersHackedTxt.Text = $"{Math.Max(mission.computersHacked, 0)}/{computers}";
        computersHackedRating.Text = MissionScore.Grade(score.Hacks);
        if (!hasComputers)
            LeaveOutHacks();

        int deaths = Math.Min(mission.playerDeathCount, 4);
        killCount.Number = deaths;
        // A player who has just lost is not told that he was nearly perfect.
        killRating.Text = LocalizationManager.Instance.GetText($"TL{59 + (mission.HasFailed ? 4 : deaths)}");
        if (deaths == 4)
            killCount.Colour = killRating.Colour = tooMany;
        gameRating.Sprite = World.Resources.Load<Sprite>(ChapterBehaviour.StampOf(MissionScore.Grade(score.Overall)));
    }

    private void LeaveOutHacks()
    {
        foreach (Node part in hackRow)
            part.Active = false;
        onlyLine.Active = true;
        foreach (Node part in upperRow)
            part.Area!.AnchoredPosition -= new Vector2(0, RowShift);
        foreach (Node part in lowerRow)
            part.Area!.AnchoredPosition += new Vector2(0, RowShift);
    }
}
