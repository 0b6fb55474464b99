namespace Velbrand;

// Replace by the real ones.
public sealed partial class QuestPopUp : Component
{
    public void ShowQuestPopUp(string description, string intel, string name) => Open.Seam();
}
