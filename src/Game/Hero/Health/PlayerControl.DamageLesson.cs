/*
 * Chooses between two dialogues by tookDamage and two pending flags, actionFromMidair and
 * showDamageStep. TeachDamage gets here only at chapter index 2, once the dialogue index is past
 * 11.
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
        // While another dialogue is displayed this is skipped and actionFromMidair stays set, so a
        // later call can still explain.
        if (actionFromMidair && DialogueController.instance is { displaying: false })
        {
            Explain(NoDamageTaken);
            actionFromMidair = false;
        }
        if (showDamageStep)
            Explain(tookDamage ? DamageTaken : NoDamageTaken);
        showDamageStep = false;
    }

    private void TeachDamage()
    {
        if (showDamageStep && Game.currentChapterIndex == 2 && DialogueController.instance is { currentDialogueIndex: > 11 })
            ShowDamageStep();
    }

    private static void Explain(int dialogue) =>
        DialogueController.instance?.DisplayDialogue(dialogue, ping: false, 0, null, disableHUD: true, 0, darkenScreen: false);
}
