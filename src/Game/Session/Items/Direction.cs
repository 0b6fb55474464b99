/*
 * Lists the directions that EnemyModel and FloorModel hold; None is the default.
 */
namespace Velbrand;

public enum Direction
{
    None = 0,
    Left = 1,
    Right = 2,
    Up = 3,
    Down = 4,
}
