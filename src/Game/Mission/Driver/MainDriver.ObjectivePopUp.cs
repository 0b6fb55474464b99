/*
 * Brings the objective display up to date when one objective changes. UpdateObjective writes its
 * name, works out how many are wanted, and sets the stars; a finished objective also gets its row
 * ticked, and ShowObjectives is called.
 */
namespace Velbrand;

// A list of all objectives with their ticks and stars.
public sealed partial class MainDriver
{
    private static readonly Colour doneText = new(0, 1, 0);
    private static readonly Vector2 tickSize = new(47.5f, 30);

    public Node? ObjectivePopUp;
    public Label? ObjectiveText, objectivesTotalCount;
    public Image? objectiveStar1, objectiveStar2, objectiveStar3;
    public Label[] objectiveTexts = [];
    public Image[] objectiveStatus = [];
    public Sprite? tick;

    public void UpdateObjective(Objective objective)
    {
        if (Mission is not { objectiveController: var all } mission)
            return;
        ObjectiveText?.Text = LocalizationManager.Instance.Translate(objective.name);
        // An open kill objective is measured against the enemy list, not its own total: with 3
        // enemies listed, 3 are wanted whatever totalCount says.
        int wanted = objective.objectiveType == ObjectiveType.KillEnemy && !all.IsKillEnemyObjectiveCompleted()
            ? mission.enemyController.enemiesList.Count
            : objective.totalCount;
        if (wanted <= 1)
            objectivesTotalCount?.Text = "";
        Image?[] stars = [objectiveStar1, objectiveStar2, objectiveStar3];
        // Stars beyond levelStars keep the sprite they have; with 2, the third is not touched.
        foreach (Image? star in stars.Take(all.levelStars))
            star?.Sprite = World.Resources.Load<Sprite>("InGame/star_obj");
        if (objective.completedCount < wanted)
            return;
        int row = Array.IndexOf(all.levelObjectives ?? [], objective);
        // IndexOf gives -1 for an objective outside the list, and the two arrays may be shorter
        // than the list. Such an objective gets no tick, but ShowObjectives still runs.
        if (row >= 0 && row < objectiveTexts.Length && row < objectiveStatus.Length)
        {
            objectiveTexts[row].Colour = doneText;
            objectiveStatus[row].Sprite = tick;
            objectiveStatus[row].Area.Size = tickSize;
        }
        ShowObjectives();
    }

    /// <summary>Has no effect, like the next one.</summary>
    public void UpdateObjectiveHint()
    {
    }

    public void SetPopUpObjectivesDescription()
    {
    }
}
