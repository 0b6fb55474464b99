/*
 * Kinds of weapon, which the weapon data may give by these names.
 */
namespace Velbrand;

public enum WeaponType
{
    None = 0,
    Knife = 1,
    Gun = 2,
    ShoeKnife = 3,
    UmbrellaGun = 4,
    Lasso = 5,
    AutomaticRiffle = 6,
    PoisonDart = 7,
    CufflinkMine = 8,
    HandAction = 9,
    Granade = 10,
}
