/*
 * Shows a guard's picture and level, or the unknown picture without a level, and hides the cell
 * when it is not needed.
 */
namespace Velbrand;

/// <summary>A guard of the level.</summary>
public sealed class RecomededEnemyCell : Component
{
    public Image enemyIcon = null!;
    public Label enemyLevelText = null!;
    public Node parent = null!;

    public void Init(string code, int levelNo)
    {
        parent.Active = true;
        enemyIcon.Sprite = World.Resources.Load<Sprite>($"InGame/EnemyIcons/{code}_1");
        // The number shown is at least 1, so a level of 0 reads as 1.
        enemyLevelText.Number = Math.Max(levelNo, 1);
    }

    /// <summary>Shows an unknown guard.</summary>
    public void InitUnknown()
    {
        parent.Active = true;
        enemyIcon.Sprite = World.Resources.Load<Sprite>("Art/raid/unknown");
        enemyLevelText.Node.Parent?.Active = false;
    }

    public void Hide() => parent.Active = false;
}
