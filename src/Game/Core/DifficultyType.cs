/*
 * Numbers the difficulties upwards from 1, so an unset value is None.
 */
namespace Velbrand;

public enum DifficultyType
{
    None = 0,
    Easy = 1,
    Medium = 2,
    Hard = 3,
}
