/*
 * Picks the text that follows a leap under fire from two flags that the leap lessons set, and
 * clears each flag once it has been answered.
 */
namespace Velbrand;

// The second chapter explains the first hit, or why there was none.
public sealed partial class PlayerControl
{
    private const int DamageTaken = 14, NoDamageTaken = 15;

    public void ShowDamageStep()
    {
        if (!actionFromMidair && !showDamageStep)
        {
            enableCombatTimer = false;
            return;
        }
        // While another text is on the screen this flag stays set, so a later call can still
        // answer it.
        if (actionFromMidair && Teacher is { displaying: false })
        {
            Say(NoDamageTaken);
            actionFromMidair = false;
        }
        if (showDamageStep)
            Say(tookDamage ? DamageTaken : NoDamageTaken);
        showDamageStep = false;
    }

    private void TeachDamage()
    {
        if (showDamageStep && Chapter == 2 && Teacher is { currentDialogueIndex: > 11 })
            ShowDamageStep();
    }
}
