/*
 * Decides in InTriggerDPS between a burn and direct damage.
 */
namespace Velbrand;

public enum DebuffDamageType
{
    acid = 0,
    fire = 1,
}
