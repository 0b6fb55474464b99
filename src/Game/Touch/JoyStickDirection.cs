/*
 * Sorts a stick movement into one of four directions; None is the default value.
 */
namespace Velbrand;

public enum JoyStickDirection
{
    None = 0,
    Left = 1,
    Right = 2,
    Down = 3,
    Up = 4,
}
