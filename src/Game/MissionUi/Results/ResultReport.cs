namespace Velbrand;

/// <summary>The sheet with what was achieved and the grades for it.</summary>
public sealed class ResultReport : Component
{
    public Label enmiesKilledtxt = null!, enmiesKilledRating = null!, computersHackedTxt = null!, computersHackedRating = null!,
        killCount = null!, killRating = null!;
    public Image gameRating = null!;

    /// <summary>Hidden where there is nothing to hack.</summary>
    public Node[] hackRow = [];

    /// <summary>Of the deaths when there were too many.</summary>
    public Colour tooMany;

    public void Show(LevelManager mission, int enemies, int computers, MissionScore score, bool hasComputers)
    {
        enmiesKilledtxt.Text = $"{mission.enemiesKilled}/{enemies}";
        enmiesKilledRating.Text = MissionScore.Grade(score.Kills);
        computersHackedTxt.Text = $"{Math.Max(mission.computersHacked, 0)}/{computers}";
        computersHackedRating.Text = MissionScore.Grade(score.Hacks);
        foreach (Node part in hackRow)
            part.Active = hasComputers;

        int deaths = Math.Min(mission.playerDeathCount, 4);
        killCount.Number = deaths;
        killRating.Text = LocalizationManager.Instance.GetText($"TL{59 + deaths}");
        if (deaths == 4)
            killCount.Colour = killRating.Colour = tooMany;
        gameRating.Sprite = World.Resources.Load<Sprite>(ChapterBehaviour.StampOf(MissionScore.Grade(score.Overall)));
    }
}
