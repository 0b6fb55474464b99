/*
 * Saves a guard as the common GridItemModel keys plus three of its own, and reads both groups
 * back; the base part also clears isDamaged.
 */
namespace Velbrand;

/// <summary>A guard posted in the player's base.</summary>
public sealed class EnemyModel : GridItemModel
{
    private static readonly SavedForm<EnemyModel> Form = new SavedForm<EnemyModel>()
        .Name("direction", e => ref e.direction)
        .Flag("patrolStatus", e => ref e.patrolStatus)
        .Vector("parentGridPosition", e => ref e.parentGridPosition);

    public Direction direction;
    public bool patrolStatus = true;
    public Vector3 parentGridPosition;

    public static JsonRecord GetBaseJson1(EnemyModel enemy) => Form.Write(enemy, GetBaseJson(enemy));

    /// <summary>
    /// Fills the guard passed in and returns nothing, so the caller has to create it first.
    /// </summary>
    public static void GetBaseModel1(JsonRecord json, EnemyModel enemy)
    {
        Form.Read(json, enemy);
        GetBaseModel(json, enemy);
    }
}
