/*
 * Callers reach the dialogues through the static instance, which can be null, so they check it
 * first.
 */
namespace Velbrand;

// Replace by the real ones.
public sealed partial class DialogueController : Component
{
    public static DialogueController? instance;
    public int currentDialogueIndex;

    public void DisableHUD() => Open.Seam();

    public void DismissDialogue(bool showNextStep) => Open.Seam();
}
