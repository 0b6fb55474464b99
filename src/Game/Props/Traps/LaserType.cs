/*
 * LaserTrap picks the victim's death pose from these beam kinds.
 */
namespace Velbrand;

public enum LaserType
{
    NORMAL = 0,
    GROUND = 1,
    ONOFFVERTICAL = 2,
    CROSS = 3,
    ONOFFHORIZONTAL = 4,
}
